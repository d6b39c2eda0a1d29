/*
 * Shows the story groups that can be played again and hands a chosen one to OnClickReplay. Build
 * wires three tabs: the main story goes straight to ShowStory, while events and side stories pass
 * through ShowList, whose rows lead there. ShowStory doesn't fill the list itself: it initialises
 * the chapter strip, whose callback runs ShowChapter at once and again when another chapter comes
 * to the middle. ShowList and ShowChapter share _list, so both empty it before they add rows.
 */
using Solvira.Core.Story;
using Solvira.EventStoryStructs;
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Home.Windows.StoryReplayPopup;

/// <summary>
/// The main story, the events and the stories of single people, each behind its tab. The latter two begin with a list of
/// them. A story shows one chapter at a time, and of that the groups of scenes.
/// </summary>
public sealed class StoryReplayPopupWindow : WindowBase, ITemplate
{
    /// <summary>Above the middle of the screen. The longest list reaches as far below it.</summary>
    private const float TopEdge = 845;

    private readonly Label _title = new(), _progressText = new();
    private readonly Gauge _progress = new();
    private readonly ScrollView _list = new();
    private readonly StoryReplayPopupMagneticChapterScroll _chapters = new();
    private readonly ToggleGroup _tabs = new();
    private Node _chapterStrip = null!, _head = null!, _back = null!;
    /// <summary>
    /// Draws again the list from which the open story was chosen, or null for the main story.
    /// ShowList leaves an old value here, but hides the button that would use it.
    /// </summary>
    private Action? _goBack;

    /// <summary>The scenes, and the group to which they belong.</summary>
    public event Action<IReadOnlyList<string>, string>? OnClickReplay;

    public static Node Build()
    {
        var window = new StoryReplayPopupWindow { CloseButton = new Button() };
        var main = new Toggle(isOn => window.Open(isOn, () => window.ShowStory(ReplayStory.Main, null))) { Group = window._tabs };
        var events = new Toggle(isOn => window.Open(isOn, window.ShowEvents)) { Group = window._tabs };
        var side = new Toggle(isOn => window.Open(isOn, window.ShowSideStories)) { Group = window._tabs };
        window._chapterStrip = window._chapters.Build();
        window._back = Kit.Disc("BackButton", new Button(() => window._goBack?.Invoke()), Sign.Back);
        window._head = Kit.Row(Gap.M, window._back, Kit.Progress(window._progress).Wide().At(Place.MiddleRow(22)), Kit.Text(window._progressText, Theme.Label, Theme.Quiet));
        window._head.Get<HorizontalGroup>()!.Align = Align.Middle;
        Node sheet = Kit.Sheet(window._title, window.CloseButton, window._chapterStrip, window._head, Kit.List(window._list, Gap.S));
        sheet.Add(window._tabs);
        // The lists differ in length, and their tabs must stay where the finger is.
        Node popup = Kit.Popup(window, Kit.Tabbed(
            sheet.At(new Place(new(.5f), new(.5f), new(.5f, 1), new(0, TopEdge), new(1000, 0))),
            Kit.Tab("MainTab", main, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QuestTabStory)),
            Kit.Tab("EventTab", events, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QuestTabEvents)),
            Kit.Tab("SideTab", side, (LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.TabPeople))));
        // Must come after the strip, the head and the back button are assigned: this tab's
        // callback runs ShowStory, which uses all three.
        main.IsOn = true;
        return popup;
    }

    /// <summary>
    /// A toggle also reports being switched off. Ignoring that keeps the tab being left from
    /// drawing over the one just chosen.
    /// </summary>
    private void Open(bool isOn, Action show)
    {
        if (isOn)
            show();
    }

    /// <summary>The event that began last stands on top.</summary>
    private void ShowEvents() => ShowList(
        HomeUIKeys.QuestTabEvents, EventStoryRow.All.OrderByDescending(static row => row.Event.StartDate).Select(static row => ReplayStory.Of(row.Type)), ShowEvents);

    private void ShowSideStories() => ShowList(
        HomeUIKeys.SideStories, Enum.GetValues<SideStoryType>().Where(static type => type != SideStoryType.None).Select(ReplayStory.Of), ShowSideStories);

    /// <summary>
    /// Counts run over all chapters of a story. The caller passes itself as goBack, so going back
    /// builds the list anew, with fresh counts.
    /// </summary>
    private void ShowList(string title, IEnumerable<ReplayStory> stories, Action goBack)
    {
        _title.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, title);
        // The back button sits in the head and vanishes with it.
        _chapterStrip.Active = _head.Active = false;
        Clear();
        foreach (ReplayStory story in stories)
        {
            (int seen, int all) = Count(story, story.Chapters.Values.SelectMany(static groups => groups));
            _list.Content.Add(Row("StoryItem", Kit.Text(story.Title, Theme.Name), $"{seen} / {all}", Sign.Next, () => ShowStory(story, goBack)));
        }
    }

    private void ShowStory(ReplayStory story, Action? goBack)
    {
        (_title.Text, _goBack) = (story.Title, goBack);
        _head.Active = true;
        _back.Active = goBack != null;
        // The strip deals in positions, not chapter numbers, so this array translates between
        // them: with chapters 1, 2 and 4, index 2 means chapter 4.
        int[] chapters = [.. story.Chapters.Keys];
        _chapterStrip.Active = chapters.Length > 1;
        // Needed even while the strip is hidden, since its first callback is what draws the rows.
        // A latest chapter that isn't among the keys gives -1, which becomes 0, the first chapter.
        _chapters.Init(chapters, Math.Max(0, Array.IndexOf(chapters, story.LatestChapter)), index => ShowChapter(story, chapters[index]));
    }

    private void ShowChapter(ReplayStory story, int chapter)
    {
        Clear();
        (int seen, int all) = Count(story, story.Chapters[chapter]);
        // Without the cast this would be integer division: 3 of 12 must give .25, not 0.
        _progress.Value = (float)seen / all;
        _progressText.Text = $"{seen:00}/{all:00}";
        foreach (string group in story.Chapters[chapter])
            _list.Content.Add(GroupRow(story, group));
    }

    /// <summary>
    /// One check decides the title, colour, sign and click together, so a locked group shows
    /// question marks and can't be pressed. Its number stays readable: chapter 2, group 3 is shown
    /// as 02-03.
    /// </summary>
    private Node GroupRow(ReplayStory story, string group)
    {
        story.Groups.SplitReplayStoryGroupId(group, out _, out int chapter, out int number);
        bool canReplay = story.Groups.IsAvailableStoryReplayGroupId(group);
        return Row(
            "SceneGroupItem",
            Kit.Text(canReplay ? story.TitleOf(group) : "??????", color: canReplay ? Theme.Ink : Theme.Quiet),
            $"{chapter:00}-{number:00}",
            canReplay ? Sign.Again : Sign.Lock,
            canReplay ? () => OnClickReplay?.Invoke(story.Groups.GetReplayStoryIds(group), group) : null);
    }

    /// <summary>
    /// Without a click the row gets no button at all, and so makes no sound either.
    /// </summary>
    private static Node Row(string name, Node words, string number, Sign sign, Action? click)
    {
        Node row = Kit.Row(Gap.M, words.Wide(), Kit.Text(number, Theme.Label, Theme.Quiet), Kit.Symbol(sign, 40, Theme.Quiet)).On(Surfaces.Card(), new Padding(Gap.M, Gap.S)).High(112);
        row.Name = name;
        row.Get<HorizontalGroup>()!.Align = Align.Middle;
        if (click != null)
        {
            row.Add(new Button(() =>
            {
                AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
                click();
            }));
        }

        return row;
    }

    private static (int Seen, int All) Count(ReplayStory story, IEnumerable<string> groups)
    {
        // Copied to an array because the sequence is needed twice, for the seen groups and for the
        // total.
        string[] all = [.. groups];
        return (all.Count(story.Groups.IsAvailableStoryReplayGroupId), all.Length);
    }

    private void Clear()
    {
        _list.Content.DestroyChildren();
        // Otherwise a short list could open scrolled to where a longer one was left.
        _list.Offset = Vector2.Zero;
    }
}
