/*
 * Records which story popups the home screen asks for after a window has closed, and in what
 * order. The three services that could open such popups are replaced by proxies, which write each
 * question into Asked and say yes only to the one named in _due. Close fires the closing messages
 * without opening a window and lets the queue run. The tests then compare the list, or see whether
 * the screen still answers. Asked and _due are static and shared by the proxies, so the
 * constructor resets them before each test.
 */
using System.Reflection;
using Solvira.Core;
using Solvira.Core.Story;
using Solvira.Home.Story;
using Solvira.Home.Tutorial;
using Solvira.Home.Windows;
using Solvira.Home.Windows.NoticePopup;
using Solvira.Home.Windows.SideStoryQuestPopup;
using Solvira.Home.Windows.StoryQuestPopup;
using Solvira.Home.Windows.V2602EventPopup;
using Solvira.UI.Popups;
using Solvira.UI.Windows;

namespace Solvira.Game.Tests.Home;

/// <summary>Whom the home screen asks for a popup when a window has closed, and in what order.</summary>
public sealed class PopupQueueTests : HomeTest
{
    /// <summary>What is asked after every window.</summary>
    private const string General = "side:AlertPopup main:AvailableStory side:AvailableStory event:AvailableStory";

    private static readonly List<string> Asked = [];
    /// <summary>
    /// The one question to be answered with yes, written as it appears in Asked. Empty means that
    /// none is due, and "failure" makes each question throw.
    /// </summary>
    private static string _due = "";

    public PopupQueueTests()
    {
        Asked.Clear();
        _due = "";
        // Announcements and tutorials have times of their own.
        WindowStorage.Drop<SkinReturnPopupPresenter>();
        WindowStorage.Drop<NoticePopupPresenter>();
        WindowStorage.Drop<TutorialPresenter>();
        Answer<IStoryWindowUtils>("main");
        Answer<ISideStoryWindowUtils>("side");
        Answer<IEventStoryWindowUtils>("event");
    }

    /// <summary>
    /// A row names the closed window and the questions that follow the general ones. They are
    /// written as service, method without its TryOpen, and the event in brackets if one was passed.
    /// </summary>
    [Theory]
    [InlineData(typeof(SettingsPopupPresenter), "")]
    [InlineData(
        typeof(LoginRewardsPresenter),
        "main:QuestPopupWhenLastCompletedStoryExists main:QuestPopupWhenComplatableQuestMainGroupExists "
        + "side:QuestPopupWhenLastCompletedStoryExists side:QuestPopupWhenCompletableQuestExists "
        + "event:QuestPopupWhenLastCompletedStoryExists event:EventOrQuestPopupWhenCompletableQuestExists")]
    [InlineData(
        typeof(NoticePopupPresenter),
        "main:QuestPopupWhenLastCompletedStoryExists main:AvailableStory side:QuestPopupWhenLastCompletedStoryExists side:AvailableStory "
        + "event:QuestPopupWhenLastCompletedStoryExists event:AvailableStory")]
    [InlineData(
        typeof(StoryPresenter),
        "event:EventOrQuestPopupWhenLastCompletedStoryExists side:QuestPopupWhenLastCompletedStoryExists main:QuestPopupWhenLastCompletedStoryExists")]
    [InlineData(typeof(StoryQuestPopupPresenter), "main:AvailableStory event:AvailableStory")]
    [InlineData(typeof(SideStoryQuestPopupPresenter), "side:AvailableStory")]
    [InlineData(typeof(V2602EventPopupPresenter), "event:AvailableStory(Valentine2602)")]
    public void Every_kind_of_window_has_its_followers(Type closed, string followers)
    {
        // Needs a presenter with a public constructor without parameters, as does each type in the
        // rows.
        Close((IWindowPresenter)Activator.CreateInstance(closed)!);
        // The trim is for the row without followers, which would otherwise end in a space.
        Assert.Equal($"{General} {followers}".TrimEnd(), string.Join(' ', Asked));
    }

    [Fact]
    public void The_first_that_is_due_ends_the_queue()
    {
        _due = "side:AvailableStory";
        // Both windows close in one frame and still cause a single round of questions, which stops
        // at the third.
        Close(new StoryPresenter(), new StoryQuestPopupPresenter());
        Assert.Equal(["side:AlertPopup", "main:AvailableStory", "side:AvailableStory"], Asked);

        Asked.Clear();
        // Message and confirm popups start no questions, even while a story is due.
        Close(new MessagePopupPresenter());
        Close(new ConfirmPopupPresenter());
        Assert.Empty(Asked);
    }

    [Fact]
    public void A_failure_on_the_way_leaves_no_dead_button()
    {
        _due = "failure";
        Close(new SettingsPopupPresenter());
        Rig.ExpectErrors("failure");
        // Reset before the tap, so that later questions are answered again and do not throw.
        _due = "";
        // The button works only if the failed queue has not left the screen locked.
        Rig.Tap("SwitchButton");
        Assert.True(Home.CharacterCanvas.Active);
    }

    /// <summary>
    /// Expects one logged error for each window, so a test that closes none or several needs no
    /// change here.
    /// </summary>
    private void Close(params IWindowPresenter[] windows)
    {
        Rig.InFrame(() => Array.ForEach(windows, window => Bus.Fire(new CloseWindowMessage { Presenter = window })));
        Rig.Advance(.1);
        // The window system never saw these windows.
        Rig.ExpectErrors([.. windows.Select(static _ => "Couldn't find layer")]);
    }

    private static void Answer<T>(string name) where T : class
    {
        DiContainer.Drop<T>();
        // The created object implements T and derives from Answers, but the compiler cannot see
        // the second from T, hence the way over object. T has to be an interface, and Answers must
        // not be sealed.
        T answers = DispatchProxy.Create<T, Answers>();
        ((Answers)(object)answers).Name = name;
        DiContainer.Register<T>().AsSingleton(answers);
    }

    /// <summary>Stands for whatever opens popups of the stories, and says that one of them is due.</summary>
    public class Answers : DispatchProxy
    {
        /// <summary>
        /// Set after creation, because DispatchProxy creates the object without arguments.
        /// </summary>
        public string Name { get; set; } = "";

        protected override object? Invoke(MethodInfo? method, object?[]? values)
        {
            if (_due == "failure")
                throw new InvalidOperationException(_due);
            string type = values is [EventStoryType one] ? $"({one})" : "";
            // TryOpenAvailableStory called on the event service with Valentine2602 becomes
            // "event:AvailableStory(Valentine2602)". A method with a name shorter than the prefix
            // would throw here.
            string asked = $"{Name}:{method!.Name["TryOpen".Length..]}{type}";
            Asked.Add(asked);
            // The replaced methods return either bool or Task<bool>, and a result of another type
            // would fail in the proxy.
            return method.ReturnType == typeof(bool) ? asked == _due : Task.FromResult(asked == _due);
        }
    }
}
