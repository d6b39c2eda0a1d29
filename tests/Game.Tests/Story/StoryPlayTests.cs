using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Home.Story;
using Solvira.UI.Popups;

namespace Solvira.Game.Tests.Story;

public sealed class StoryPlayTests : StoryTest
{
    private static readonly Vector2 Somewhere = new(540, 1000);

    private readonly List<string> _heard = [];

    private string Line => Rig.Find("DialogueBox").GetAll<Label>()[0].Text;

    [Fact]
    public void The_first_scene_plays_from_its_first_line_to_its_last()
    {
        Start();
        Rig.Picture("story-first").Dispose();
        List<string> lines = [];
        while (!Progress.GetAllCompletedStoryIds().Contains("story_01_001"))
        {
            lines.Add(Line);
            Rig.Tap(Somewhere);
            Rig.Advance(.5);
            Rig.Tap(Somewhere);
            Rig.Advance(.5);
        }

        Assert.StartsWith("Five years ago", lines[0]);
    }

    /// <summary>Plays the next scene, without voices.</summary>
    private void Start()
    {
        Bus.AddListener<StoryStartedEvent>(message => _heard.Add(message.StoryId));
        Rig.InFrame(() => Stories.StartAvailableStory().Forget());
        Rig.Until(() => Windows.IsWindowOpened<ConfirmPopupPresenter>());
        Rig.Advance(.5);
        Rig.Tap("CloseButton");
        Rig.Until(() => Windows.IsWindowOpened<StoryPresenter>());
        Rig.Advance(1);
    }
}
