/*
 * Asks after a replay whether to see the scenes again or go on, and goes on by itself after a few
 * seconds if the next group was seen before. The presenter finds the story and the next group,
 * fills the window and leads both buttons to Replay. The window keeps the countdown: Update adds
 * up time while AutoPlayActive is set and then raises OnClickNext, the same event as the button.
 * Without a next group, or once closing starts, the countdown is off.
 */
using Solvira.Home.Windows.StoryReplayPopup;
using Solvira.UI;

namespace Solvira.Home.Windows.StoryReplayAskPopup;

public sealed record StoryReplayAskPopupArgs(string ReplayGroupId) : IWindowArgs<StoryReplayAskPopupPresenter>;

/// <summary>After scenes were seen again: once more, or on to the next? Who has seen the next ones too need not even answer.</summary>
public sealed class StoryReplayAskPopupPresenter : WindowPresenter<StoryReplayAskPopupWindow, WindowModel, StoryReplayAskPopupArgs>
{
    protected override void OnInitialize(StoryReplayAskPopupArgs args)
    {
        var story = ReplayStory.With(args.ReplayGroupId);
        string next = story.Groups.GetNextStoryReplayGroup(args.ReplayGroupId);
        // The id alone is not enough, since the next group may exist without having been seen, and
        // then it must not be offered.
        bool hasNext = story.Groups.IsAvailableStoryReplayGroupId(next);
        story.Groups.SplitReplayStoryGroupId(args.ReplayGroupId, out _, out int chapter, out int group);
        View.SetChapterText(chapter, group);
        View.SetTitleText(story.TitleOf(args.ReplayGroupId));
        View.SetNext(hasNext);
        View.OnClickReplay += () => Replay(args.ReplayGroupId);
        View.OnClickNext += () => Replay(next);

        // Closes this window before the scenes start. The id comes from the caller, so both
        // buttons and the countdown share this path.
        void Replay(string id)
        {
            WindowSystem.CloseWindow(this);
            story.Groups.ReplayStoryGroup(id).Forget();
        }
    }
}

public sealed class StoryReplayAskPopupWindow : WindowBase, ITemplate
{
    /// <summary>
    /// In seconds, compared with the sum of the clock's deltas.
    /// </summary>
    private const float AutoPlayCheckTime = 5;

    private readonly Label _chapterText = new(), _titleText = new(), _messageText = new(), _autoPlayCheckText = new();
    private Node _nextStoryButton = null!, _countdown = null!;
    private float _timer;

    public event Action? OnClickReplay;

    public event Action? OnClickNext;

    /// <summary>Whether the next scenes begin by themselves after a while.</summary>
    public bool AutoPlayActive { get; private set; }

    public static Node Build()
    {
        var window = new StoryReplayAskPopupWindow { CloseButton = new Button() };
        // Stops the countdown as soon as closing starts, so that it cannot run out and begin the
        // next scenes while the window is on its way out.
        window.CloseStartEvent += () => window.AutoPlayActive = false;
        window._countdown = Kit.Text(window._autoPlayCheckText, Theme.Small, Theme.Quiet, TextAlign.Center);
        window._nextStoryButton = Kit.Button("NextButton", new Button(() => window.OnClickNext?.Invoke()), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.StoryReplayNext));
        Node tag = Kit.Tag(
            Kit.Column(Gap.S, Kit.Text(window._chapterText, Theme.Label, Theme.Quiet, TextAlign.Center), Kit.Question(window._titleText)),
            Kit.Column(Gap.S, Kit.Text(window._messageText, align: TextAlign.Center), window._countdown),
            Kit.Column(
                Gap.M,
                window._nextStoryButton,
                Kit.Button("ReplayButton", new Button(() => window.OnClickReplay?.Invoke()), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.StoryReplayAgain), Look.Quiet)));
        tag.Add(Kit.Close(window.CloseButton));
        return Kit.Popup(window, tag);
    }

    public void SetChapterText(int chapterNum, int groupNum) => _chapterText.Text = $"{Text(HomeUIKeys.StoryChapter)} {chapterNum}-{groupNum}";

    public void SetTitleText(string text) => _titleText.Text = $"<{text}>";

    /// <summary>Offers the next scenes, or says that there are none.</summary>
    public void SetNext(bool exists)
    {
        _messageText.Text = Text(exists ? HomeUIKeys.StoryReplayAskNextStory : HomeUIKeys.StoryReplayEndThanks);
        // One value sets the button, the countdown line and the automatic start, so they cannot
        // disagree: a countdown does not run without a button for the same step.
        _nextStoryButton.Active = _countdown.Active = AutoPlayActive = exists;
        // Writes the line at once, so that it does not stay blank until the first Update.
        ShowSeconds();
    }

    /// <remarks>Shown again, it counts from the beginning.</remarks>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Sets back the time alone. Whether the countdown runs is still up to AutoPlayActive,
        // which SetNext decides.
        _timer = 0;
    }

    protected override void Update()
    {
        if (!AutoPlayActive)
            return;
        _timer += Stage.Clock.Delta;
        // Comes before the check, so that the last frame still shows the end of the countdown.
        ShowSeconds();
        if (_timer < AutoPlayCheckTime)
            return;
        // Cleared before the event is raised, otherwise the next Update would find the time still
        // over the limit and raise it again.
        AutoPlayActive = false;
        OnClickNext?.Invoke();
    }

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);

    /// <summary>
    /// Rounds to the nearest second: after 1.2 seconds 3.8 are left and "4" is shown. The last
    /// frame usually overshoots, say to 5.02, and Max keeps that at 0 instead of a negative number.
    /// </summary>
    private void ShowSeconds() => _autoPlayCheckText.Text = LanguageSettingHelper.SwitchTextKey(
        Text(HomeUIKeys.StoryAutoPlayMessage), new Dictionary<string, string> { ["second"] = $"{MathF.Round(Math.Max(0, AutoPlayCheckTime - _timer))}" });
}
