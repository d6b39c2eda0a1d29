/*
 * Builds the three kinds of row for the side story popup: stories, chapters and the open quest
 * group. Each row is a component that puts itself on the node it builds and passes itself to its
 * click callback, so the receiver can read its type and state. The shared base class offers the
 * managers, the gauge and the common row layout. Locks and progress come from the managers when a
 * row is built, so a page has to be rebuilt to show later changes.
 */
using System.Globalization;
using Solvira.Core.Story;
using Solvira.Home.Character;
using Solvira.Home.Windows.StoryQuestPopup;
using Solvira.SideStoryStructs;
using Solvira.UI;

namespace Solvira.Home.Windows.SideStoryQuestPopup;

/// <summary>A row of the popup.</summary>
public abstract class SideStoryQuestPopupObject(SideStoryType sideStoryType) : Component
{
    public SideStoryType SideStoryType => sideStoryType;

    protected static ISideStoryManager Stories => DiContainer.Get<ISideStoryManager>()!;

    protected static ISideStoryQuestManager Groups => DiContainer.Get<ISideStoryQuestManager>()!;

    protected static ISideStoryQuestService Quests => DiContainer.Get<ISideStoryQuestService>()!;

    /// <summary>
    /// The share is a fraction from 0 to 1, and the number is the text shown with it.
    /// </summary>
    private protected static Node Progress(float share, string number) => Kit.Progress(new Gauge { Value = share }, new Label(number));

    /// <summary>A dot while something can be ticked off.</summary>
    private protected Node Row(Node row, bool notifies, Action click)
    {
        // Named after the concrete class, so the rows of stories and of chapters differ.
        row.Name = GetType().Name;
        row.Get<HorizontalGroup>()!.Align = Align.Middle;
        row.Add(this);
        row.Add(new Button(click));
        if (notifies)
            row.Add(Kit.Badge());
        return row;
    }
}

/// <summary>A story, and whose it is. It is locked until the player has met them.</summary>
public sealed class SideStorySelectItem(SideStoryType sideStoryType, Action<SideStorySelectItem> clicked) : SideStoryQuestPopupObject(sideStoryType)
{
    public CharacterLock Lock { get; } = new();

    internal Node Build()
    {
        string owner = Stories.OwnerCharacterMap[SideStoryType];
        // Must precede the picture below, whose mark reads IsLocked.
        Lock.UpdateLockState(owner);
        var portrait = new Picture { Fit = PictureFit.Cover, TakesTouches = false };
        // The sprite is set by a callback, so the row can be returned before its portrait is
        // there.
        AddressablesUtil.LoadAsset<Sprite>(owner + "_thumbnail", sprite => portrait.Sprite = sprite);
        Node picture = new("Portrait", Place.Middle(200, 240))
        {
            new Panel { Color = Theme.Well, Radius = 24 },
            new Mask { Radius = 24 },
            new Node("Picture") { portrait },
            new StandingMark { Standing = Lock.IsLocked ? Standing.Locked : Standing.Normal, Radius = 24 },
        };
        // Progress of the story as a whole, unlike the chapter rows, which pass their chapter
        // number. A share of .376 is shown as 38%.
        float share = Groups.GetMainGroupProgress(SideStoryType, -1);
        Node words = Kit.Column(
            Gap.S,
            Kit.Text(SideStoryTexts.Title(SideStoryType), Theme.Title),
            Kit.Text((LOCALIZATION_DATA_TABLE.CharacterName, owner), Theme.Small, Theme.Quiet),
            Progress(share, $"{MathF.Round(share * 100)}%"));
        return Row(Kit.Entry(picture, words), Quests.IsCompletableQuestExists(SideStoryType), () => clicked(this));
    }
}

/// <summary>A chapter of a story. The first is open with the story, each other one when the scenes before it were seen.</summary>
public sealed class SideStoryChapterSelectItem(SideStoryType sideStoryType, int chapterNum, Action<SideStoryChapterSelectItem> clicked) : SideStoryQuestPopupObject(sideStoryType)
{
    public int ChapterNum => chapterNum;

    /// <summary>
    /// Asked anew at each read, so a click goes by the present state even if the drawn sign is
    /// older. Chapter 3, for example, opens when the scenes of chapter 2 are completed.
    /// </summary>
    public bool IsLocked => chapterNum == 1 ? !Stories.IsSideStoryContinuable(SideStoryType) : !Stories.IsChapterCompleted(SideStoryType, chapterNum - 1);

    /// <summary>
    /// Goes by the quest groups, whereas IsLocked goes by the scenes. A chapter can therefore have
    /// opened the next one and still not count as completed here.
    /// </summary>
    public bool IsCompleted => Groups.IsChapterCompleted(SideStoryType, chapterNum);

    internal Node Build()
    {
        Groups.GetMainGroupProgress(SideStoryType, chapterNum, out int completed, out int total);
        string title = string.Format(CultureInfo.CurrentCulture, LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ChapterNumber), chapterNum);
        // A chapter without groups shows an empty gauge, as 0 / 0 would not give a number. The
        // lock wins over the check mark when both would apply.
        Node row = Kit.Row(
            Gap.M,
            Kit.Column(Gap.XS, Kit.Text(title, Theme.Name), Progress(total == 0 ? 0 : (float)completed / total, $"{completed} / {total}")).Wide(),
            Kit.Symbol(IsLocked ? Sign.Lock : IsCompleted ? Sign.Check : Sign.Next, 40, Theme.Quiet));
        return Row(row.On(Surfaces.Card(), new Padding(Gap.M, Gap.S)).High(148), Quests.IsCompletableQuestExists(SideStoryType, chapterNum), () => clicked(this));
    }
}

/// <summary>What the next scene waits for.</summary>
public sealed class SideStoryQuestListItem(SideStoryType sideStoryType, StoryQuestMainGroupItemStruct questMainGroup, Action<SideStoryQuestListItem> clicked) : SideStoryQuestPopupObject(sideStoryType)
{
    private readonly QuestCompleteButton _button = new();

    public StoryQuestMainGroupItemStruct QuestMainGroup => questMainGroup;

    /// <summary>
    /// Called by Build with the stored state, and from outside once the group has been saved, so
    /// the button changes without a new row.
    /// </summary>
    public void SetState(bool isCompleted, bool isCompletable) => _button.SetState(isCompleted, isCompletable);

    internal Node Build()
    {
        string id = questMainGroup.QuestMainGroupId;
        Quests.GetQuestProgress(id, out int current, out int total);
        Quests.GetQuestState(id, out bool completed, out bool canComplete);
        // The group takes its title from its first quest. First throws on an empty sequence, so a
        // group needs at least one quest.
        string firstQuest = Groups.GetQuestSubGroups(id)!.SelectMany(static group => Groups.GetQuests(group.QuestSubGroupId)!).First().QuestTypeId;
        _button.Clicked += () => clicked(this);
        Node row = Kit.Row(Gap.M, Kit.Text($"{SideStoryTexts.TitleOfQuest(SideStoryType, firstQuest)} ({current}/{total})").Wide(), _button.Build());
        row.Get<HorizontalGroup>()!.Align = Align.Middle;
        // Does by hand what Row does elsewhere, because here the click belongs to the complete
        // button and not to the whole row.
        row.Add(this);
        SetState(completed, canComplete);
        return row.On(Surfaces.Card(), new Padding(Gap.M, Gap.M));
    }
}

/// <summary>What is said of a side story outside its scenes.</summary>
internal static class SideStoryTexts
{
    public static string Title(SideStoryType type) => Of(type, "title");

    /// <summary>
    /// The key is built from the quest type: a type "abc" is looked up as "quest-title_abc".
    /// </summary>
    public static string TitleOfQuest(SideStoryType type, string questTypeId) => Of(type, "quest-title_" + questTypeId);

    /// <summary>
    /// Each story names its own table, so the same key gives a different text for each type.
    /// </summary>
    private static string Of(SideStoryType type, string key) => LanguageSettingHelper.GetLocalizedString(SideStoryLocalizationTableSelector.GetCommonTableName(type), key);
}
