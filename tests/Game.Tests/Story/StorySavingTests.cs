/*
 * Runs the story and quest services of a whole game against its test server, and checks the
 * answers, the messages on the bus, the player's resources and the progress fetched afterwards. A
 * test hands its own list or callback to the service, lets the rig run, then compares what was
 * collected. Skip carries one request through its confirmation popup and returns the answer.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core.Messages.Auth;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.UI.Popups;

namespace Solvira.Game.Tests.Story;

/// <summary>How completed scenes and quests reach the server.</summary>
public sealed class StorySavingTests : StoryTest
{
    private IStoryService Service => Get<IStoryService>();

    private UserResourceModel Resources => Get<UserResourceModel>();

    [Fact]
    public void A_scene_that_the_server_could_not_hear_of_counts_and_is_told_later()
    {
        List<bool> answers = [];
        List<NetworkFailureEvent> failures = Hear<NetworkFailureEvent>();
        StopServer();
        Do(() => Service.SaveStoryProgress(StoryStruct.Map["story_01_001"], answers.Add));
        Assert.Equal([false], answers);
        Assert.Empty(failures); // The story says it in its own words.
        // The answer was false, yet the scene already counts on the device, so the next one is on
        // offer while the server is still down.
        Assert.Equal("story_01_002", Stories.GetAvailableStory()!.StoryId);
        RestartServer();
        Do(() => Service.FetchUserStoryProgress());
        Assert.Equal(["story_01_001"], Progress.GetAllCompletedStoryIds());
    }

    [Fact]
    public void What_makes_no_sense_is_refused_without_asking_the_server()
    {
        List<bool> answers = [];
        Do(() => Service.SaveStoryProgress(StoryStruct.Map["block"], answers.Add));
        Do(() => Service.SaveQuestProgress(StoryQuestStruct.Map["none"], answers.Add));
        Rig.ExpectErrors("Story progress save failed.", "Quest progress save failed.");
        Do(() => Service.SaveStoryProgress(StoryStruct.Map["story_01_001"], answers.Add));
        Do(() => Service.SaveStoryProgress(StoryStruct.Map["story_01_001"], answers.Add));
        // In order: block and none are refused, the first save of story_01_001 succeeds, and
        // saving the same scene again is refused.
        Assert.Equal([false, false, true, false], answers);
    }

    [Fact]
    public void Skipped_quests_are_paid_and_completed_together()
    {
        List<StoryQuestCompleteMessage> completed = Hear<StoryQuestCompleteMessage>();
        StoryQuestSubGroupStruct.ItemStruct subGroup = StoryQuestSubGroupStruct.Map["main_01_01_01"];
        GoTo(StoryPoint.Before("story_01_011") with { Quests = ["main_01_01_01_01"] });
        // This try is confirmed just like the later one; the 100 diamonds added in between turn
        // the answer from false to true.
        Assert.False(Skip(subGroup));
        Assert.Empty(completed);

        int coins = Resources.Coin.Value;
        Rig.InFrame(() => Resources.AddDiamond(100, DiamondSpendType.LoginReward));
        int diamonds = Resources.Diamond.Value;
        Assert.True(Skip(subGroup));
        Assert.Equal(["main_01_01_01_02", "main_01_01_01_03"], completed.Select(message => message.Quest!.QuestId));
        Rig.Until(() => Resources.Coin.Value > coins);
        Do(() => Service.FetchUserStoryProgress());
        Assert.Equal(diamonds - 100, Resources.Diamond.Value);
        // One quest was set by GoTo and two were skipped.
        Assert.Equal(3, Progress.GetAllCompletedQuestIds().Count);
    }

    private bool Skip(StoryQuestSubGroupStruct.ItemStruct subGroup)
    {
        // Null means that no answer has come yet, which false could not express.
        bool? answer = null;
        Rig.InFrame(() => Get<IStoryQuestService>().RequestSkipSubGroup(subGroup, skipped => answer = skipped).Forget());
        Rig.Until(() => Windows.IsWindowOpened<ConfirmPopupPresenter>());
        Rig.Advance(.5);
        Rig.Tap("ConfirmButton");
        Rig.Until(() => answer != null);
        Rig.Advance(.5);
        // A confirmation left open would at once satisfy the wait for the popup in the next call.
        Windows.CloseWindowAll();
        Rig.Advance(.5);
        return answer!.Value;
    }
}
