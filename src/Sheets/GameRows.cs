/*
 * Finds the rows of a sheet in the game's own tables, by the names of its document and the sheet.
 * The constructor has to run first: it reads the project's scenes into _lines and hands its texts
 * to TextTables, where OfTexts looks them up. Of then goes by the document's name to the
 * characters, backgrounds, board, texts, main story, side story or an event. In the stories, the
 * dialogue is picked from _lines by the start of the story's id, while the other sheets are maps
 * that the game's types hold.
 */
using System.Text;
using Solvira.Core.Localization;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.EventStoryStructs;
using Solvira.SideStoryStructs;
using Solvira.SideStoryStructs.Vive8zoStoryStructs;
using Solvira.Story.Tables;
using Solvira.Studio;
using EventQuestTypes = Solvira.EventStoryStructs.StoryQuestTypeStruct;
using MainQuestTypes = Solvira.Core.Story.StoryStructs.StoryQuestTypeStruct;
using SideQuestTypes = Solvira.SideStoryStructs.StoryQuestTypeStruct;

namespace Solvira.Sheets;

/// <summary>The rows by which the game itself is played. What a column of a sheet holds is a member of them with the same name.</summary>
internal sealed class GameRows
{
    /// <summary>
    /// Stories and Texts are whole names of the main documents and endings of the others, so Of
    /// must try the exact names before it tests for an ending. For an event, "AbLocalizationConfig"
    /// with the sheet "Quest" reads the table "AbQuest" first, then takes from "EventQuest" the
    /// keys that the first lacks.
    /// </summary>
    private const string Stories = "StoryConfigs", Texts = "LocalizationConfig", Scenes = "Stories/Configs/", Titles = "Texts/";

    /// <summary>
    /// Lines of all stories together, in the order of their scenes' keys; LinesOf separates them
    /// again.
    /// </summary>
    private readonly List<StoryDialogueEntry> _lines = [];

    public GameRows(string project)
    {
        // The path must lead to a project, as null isn't handled. Sorting by ordinal key gives the
        // lines the same order whatever the order of the products or the language of the device.
        foreach (Product product in Workshop.OfProject(project)!.Products.OrderBy(static product => product.Key, StringComparer.Ordinal))
        {
            // Only products under these two prefixes are made; others are passed over. A text
            // table gets its key without the prefix as its name, so "Texts/Ab" becomes "Ab", the
            // form in which OfTexts asks for it.
            if (product.Key.StartsWith(Scenes, StringComparison.Ordinal))
                _lines.AddRange(StoryConfig.Read(Encoding.UTF8.GetString(product.Make())).Entries);
            else if (product.Key.StartsWith(Titles, StringComparison.Ordinal))
                TextTables.Add(TextTable.Parse(product.Key[Titles.Length..], Encoding.UTF8.GetString(product.Make())));
        }
    }

    /// <summary>Nothing for a sheet that the game has no table for.</summary>
    public IEnumerable<object> Of(string document, string sheet) => document switch
    {
        "CharacterConfig" => sheet == "CharacterStruct" ? CharacterStruct.Map.Values : CharacterSkinStruct.Map.Values,
        "BackgroundConfig" => BackgroundStruct.Map.Values,
        "MergeGameItemConfig" => BoardRows.Of(sheet),
        Texts => OfTexts(sheet == "MergeGame" ? "MergeGameUI" : sheet),
        Stories => OfMainStory(sheet),
        "Vive8zo" + Stories => OfVive8zo(sheet),
        "Vive8zo" + Texts => OfTexts("Vive8zo" + sheet),
        // What all events say in the same words stands in EventCommon.
        _ when document.EndsWith(Texts, StringComparison.Ordinal) => OfTexts(document[..^Texts.Length] + sheet, "Event" + sheet),
        _ => EventStoryRow.All.FirstOrDefault(row => row.Texts + Stories == document) is { } row ? OfEvent(row.Initial, sheet) : [],
    };

    /// <summary>The texts of a table, and those of the others that it doesn't replace.</summary>
    private static IEnumerable<object> OfTexts(params string[] tables) => tables
        .Select(TextTables.Find).OfType<TextTable>()
        .SelectMany(static table => table.Keys.Select(key => (Key: key, Table: table)))
        .DistinctBy(static text => text.Key)
        .Select(static text => new
        {
            LocaleID = text.Key,
            KR = text.Table.FindExact(text.Key, STSTEM_LANGUAGE_CODE.Korean.Code),
            EN = text.Table.FindExact(text.Key, STSTEM_LANGUAGE_CODE.English.Code),
            JP = text.Table.FindExact(text.Key, STSTEM_LANGUAGE_CODE.Japanese.Code),
            CN = text.Table.FindExact(text.Key, STSTEM_LANGUAGE_CODE.ChineseSimplified.Code),
            TW = text.Table.FindExact(text.Key, STSTEM_LANGUAGE_CODE.ChineseTraditional.Code),
        });

    /// <summary>
    /// The types of quests share one class name in three namespaces, so each story method must use
    /// its own alias from the top: main, side or event. A sheet that isn't listed gives no rows.
    /// </summary>
    private IEnumerable<object> OfMainStory(string sheet) => sheet switch
    {
        "Dialogue" => LinesOf("story"),
        "StoryStruct" => StoryStruct.Map.Values,
        "StoryReplayGroupStruct" => StoryReplayGroupStruct.Map.Values,
        "QuestMainGroupStruct" => StoryQuestMainGroupStruct.Map.Values,
        "QuestMainGroupRewardStruct" => StoryQuestMainGroupRewardStruct.Map.Values,
        "QuestSubGroupStruct" => StoryQuestSubGroupStruct.Map.Values,
        "QuestStruct" => StoryQuestStruct.Map.Values,
        "QuestTypeStruct" => MainQuestTypes.Map.Values,
        "QuestRewardTypeStruct" => StoryQuestRewardTypeStruct.Map.Values,
        "EffectStruct" => StoryEffectStruct.Map.Values,
        "HighlightStruct" => StoryHighlightStruct.Map.Values,
        "PrayerStruct" => StoryPrayerStruct.Map.Values,
        "PremiumItemStruct" => StoryPremiumItemStruct.Map.Values,
        "SfxStruct" => StorySfxStruct.Map.Values,
        "SystemEventStruct" => StorySystemEventStruct.Map.Values,
        _ => [],
    };

    /// <summary>
    /// Here the maps belong to instances, so one is created for the sheet that is asked for; the
    /// quest types are read from the class itself.
    /// </summary>
    private IEnumerable<object> OfVive8zo(string sheet) => sheet switch
    {
        "Dialogue" => LinesOf(SideStorySelector.Vive8zoStoryInitial),
        "StoryStruct" => new Vive8zoStoryStruct().Map.Values,
        "StoryReplayGroupStruct" => new Vive8zoStoryReplayGroupStruct().Map.Values,
        "QuestMainGroupStruct" => new Vive8zoStoryQuestMainGroupStruct().Map.Values,
        "QuestMainGroupRewardStruct" => new Vive8zoStoryQuestMainGroupRewardStruct().Map.Values,
        "QuestSubGroupStruct" => new Vive8zoStoryQuestSubGroupStruct().Map.Values,
        "QuestStruct" => new Vive8zoStoryQuestStruct().Map.Values,
        "QuestTypeStruct" => SideQuestTypes.Map.Values,
        _ => [],
    };

    /// <summary>
    /// An initial "ab" leads to "ab-story", "ab-story-replay-group" and "ab-quest". The selectors
    /// must know every event in EventStoryRow.All, because a null from them would fail at Map. Only
    /// the selector of the requested sheet is called.
    /// </summary>
    private IEnumerable<object> OfEvent(string initial, string sheet) => sheet switch
    {
        "Dialogue" => LinesOf(initial + "-story"),
        "StoryStruct" => EventStorySelector.GetStoryStruct(initial + "-story")!.Map.Values,
        "StoryReplayGroupStruct" => EventStorySelector.GetStoryReplayGroupStruct(initial + "-story-replay-group")!.Map.Values,
        "QuestMainGroupStruct" => EventStoryQuestSelector.GetStoryQuestMainGroupStruct(initial + "-quest")!.Map.Values,
        "QuestMainGroupRewardStruct" => EventStoryQuestSelector.GetStoryQuestMainGroupRewardStruct(initial + "-quest")!.Map.Values,
        "QuestSubGroupStruct" => EventStoryQuestSelector.GetStoryQuestSubGroupStruct(initial + "-quest")!.Map.Values,
        "QuestStruct" => EventStoryQuestSelector.GetStoryQuestStruct(initial + "-quest")!.Map.Values,
        "QuestTypeStruct" => EventQuestTypes.Map.Values,
        _ => [],
    };

    /// <summary>
    /// The underscore ends the initial, so "story" takes "story_1" but neither "story2_1" nor
    /// "ab-story_1".
    /// </summary>
    private IEnumerable<StoryDialogueEntry> LinesOf(string initial) => _lines.Where(line => line.StoryId.StartsWith(initial + "_", StringComparison.Ordinal));
}
