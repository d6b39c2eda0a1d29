using System.Globalization;
using Solvira.Core.Localization;
using Solvira.EventStoryStructs;

namespace Solvira.Core.Story.EventStory;

/// <summary>What is said of an event outside its scenes: in its own words, or in those that all events share.</summary>
internal static class EventTexts
{
    private const string Shared = "EventCommon", QuestTitle = "quest-title_", Clothes = "purchase-skin";

    public static string Title(EventStoryType type) => Of(type, "title");

    /// <summary>What a quest asks for. Each event has a type of quest of its own for its clothes; they ask for the same.</summary>
    public static string TitleOfQuest(EventStoryType type, string questTypeId) =>
        Of(type, QuestTitle + (questTypeId.StartsWith(Clothes, StringComparison.Ordinal) ? Clothes : questTypeId));

    /// <summary>How its clothes are earned.</summary>
    public static string Caution(EventStoryType type) =>
        LanguageSettingHelper.SwitchTextKey(Of(type, EventCommonKeys.PurchaseCautionBody), new Dictionary<string, string> { ["title"] = Title(type) });

    /// <summary>From when to when it lasts, or its clothes are back: "07.24(Fri) ~ 08.23(Sun) 23:59".</summary>
    public static string Period(EventStoryType type)
    {
        (DateTime start, DateTime end) = EventStoryDateSelector.GetSkinSalePeriod(type);
        var culture = CultureInfo.GetCultureInfo(LanguageSettingHelper.CurrentLocaleCode);
        return start == default || end == default ? "" : $"{start.ToString("MM.dd(ddd)", culture)} ~ {end.ToString("MM.dd(ddd) HH:mm", culture)}";
    }

    private static string Of(EventStoryType type, string key)
    {
        string own = EventStoryLocalizationTableSelector.GetCommonTableName(type);
        return LanguageSettingHelper.GetLocalizedString(TextTables.Find(own)?.Contains(key) == true ? own : Shared, key);
    }
}
