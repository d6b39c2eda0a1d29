/*
 * Draws one row in the list of a quest group: a ring with a check mark, the title, icons of what
 * is missing and a skip button. Build has to run before Init, because it makes the skip button
 * that Init switches on or off. Init reads the state from the quest manager, so progress made
 * afterwards shows up after another Init. A click on skip hands the row itself to the listener,
 * which finds the quests to skip through SubGroup.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.UI;

namespace Solvira.Home.Windows.StoryQuestPopup;

/// <summary>One thing to do. What the board asks for can be skipped for diamonds.</summary>
public sealed class MainQuestPageSubGroupItem : Component
{
    private readonly Label _title = new();
    private readonly Panel _ring = new() { Color = SKColors.Transparent, Radius = 30, StrokeColor = Theme.Line, StrokeWidth = 5 };
    private readonly Node _completeMark = Kit.Symbol(Sign.Check, 40, Theme.OnDark);
    private readonly Node _things = Kit.Row(Gap.XS);
    private Node _skipButton = null!;

    public event Action<MainQuestPageSubGroupItem>? OnClickSkip;

    public StoryQuestSubGroupStruct.ItemStruct SubGroup { get; private set; } = null!;

    /// <summary>
    /// The state as Init last read it; it does not follow the manager by itself.
    /// </summary>
    public bool SubGroupCompleted { get; private set; }

    private static IStoryQuestManager StoryQuestManager => DiContainer.Get<IStoryQuestManager>()!;

    public void OnClickSkipButton() => OnClickSkip?.Invoke(this);

    public void Init(StoryQuestMainGroupStruct.ItemStruct mainGroup, StoryQuestSubGroupStruct.ItemStruct subGroup)
    {
        SubGroup = subGroup;
        SubGroupCompleted = StoryQuestManager.IsQuestSubGroupCompletedInRun(subGroup);
        StoryQuestTypeStruct.ItemKey type = StoryQuestManager.GetQuestType(subGroup);
        string title = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.QuestDescription, subGroup.QuestSubGroupId + "_title");
        // The guard on the first arm comes before the types, so a finished subgroup is struck
        // through whatever its type, and chat counts or marked gift names appear just on open
        // ones.
        _title.Text = type switch
        {
            _ when SubGroupCompleted => $"<s>{title}</s>",
            StoryQuestTypeStruct.ItemKey.CharacterChat => title + ChatCount(mainGroup, subGroup),
            StoryQuestTypeStruct.ItemKey.SendGift => MarkGifts(title, LanguageSettingHelper.GetAllGiftsName()),
            _ => title,
        };
        _title.Color = SubGroupCompleted ? Theme.Quiet : Theme.Ink;
        (_ring.Color, _ring.StrokeWidth) = SubGroupCompleted ? (Theme.Good, 0) : (SKColors.Transparent, 5);
        _completeMark.Active = SubGroupCompleted;
        // An open GameMerge shows its things and the skip button, an open TutorialGameMerge shows
        // the things without the button, and a finished subgroup or another type shows neither.
        bool asksForThings = !SubGroupCompleted && type is (StoryQuestTypeStruct.ItemKey.GameMerge or StoryQuestTypeStruct.ItemKey.TutorialGameMerge);
        _things.Active = asksForThings;
        _skipButton.Active = asksForThings && type == StoryQuestTypeStruct.ItemKey.GameMerge;
        // Runs even when nothing is asked for, so that a second Init on the same row leaves no
        // icons of the previous subgroup behind.
        _things.DestroyChildren();
        if (asksForThings)
            ShowThings(subGroup);
    }

    internal Node Build()
    {
        // The button calls the public OnClickSkipButton, so a call from code and a click by the
        // player end in the same event.
        _skipButton = Kit.Button("SkipButton", new Button(OnClickSkipButton), (LOCALIZATION_DATA_TABLE.SystemMessage, SystemMessageKeys.StorySkip), Look.Quiet, 96);
        // Some errands ask for six things, so these stand below the title.
        Node row = Kit.Row(Gap.M, new("State", Place.Middle(60, 60)) { _ring, _completeMark }, Kit.Column(Gap.XS, Kit.Text(_title), _things).Wide(), _skipButton.At(Place.MiddleRow(96)));
        row.Get<HorizontalGroup>()!.Align = Align.Middle;
        row.Add(this);
        return row.On(Surfaces.Card(), new Padding(Gap.M, 14)).High(124);
    }

    /// <summary>Lets the names of gifts stand out.</summary>
    internal static string MarkGifts(string title, IEnumerable<string> names) =>
        LanguageSettingHelper.MarkNames(title, names, static name => $"<size=36><color=#00808C><cspace=-2>[{name}]</cspace></color></size>");

    /// <summary>What is still missing, as it looks on the board.</summary>
    private void ShowThings(StoryQuestSubGroupStruct.ItemStruct subGroup)
    {
        // Quests that are already done are left out, and a missing quest list counts as empty. An
        // item without a config is passed over without a log entry. An item that two open quests
        // ask for gets two slots, as nothing merges them.
        IConfigsService configs = DiContainer.Get<IConfigsService>()!;
        foreach (StoryQuestItemSet.StoryQuestItem item in (StoryQuestManager.GetQuests(subGroup) ?? [])
            .Where(static quest => !StoryQuestManager.IsQuestCompletedInRun(quest))
            .SelectMany(static quest => StoryQuestManager.GetQuestItemSet(quest).QuestItems))
        {
            if (configs.GetConfigWithName(item.ItemId) is { } thing)
                _things.Add(Kit.Slot(thing.GetIconComponent()(), 84));
        }
    }

    /// <summary>Lines to anybody count; how many are known already.</summary>
    private static string ChatCount(StoryQuestMainGroupStruct.ItemStruct mainGroup, StoryQuestSubGroupStruct.ItemStruct subGroup)
    {
        // The pattern looks at the first quest alone. A null or empty list, or a first quest for a
        // particular character, gives no count and leaves the title as it is.
        if (StoryQuestManager.GetQuests(subGroup) is not [{ Item01Id: "anyone" } quest, ..])
            return "";
        int count = DiContainer.Get<ICharacterChatCountService>()!.GetCachedCharacterChatCount(quest.Item01Id, mainGroup.RequiredQuestMainGroupId);
        // Begins with a space because it is put straight behind the title: 3 known lines of 10
        // give " (3/10)". The count is not capped at the amount.
        return $" ({count}/{quest.Amount01})";
    }
}
