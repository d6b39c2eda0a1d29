using Solvira.ApiTypes.Story;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Home.Windows.StoryQuestPopup;
using Solvira.Net;

namespace Solvira.Game.Tests.Story;

/// <summary>The list of the story's quests, and what a finished group brings.</summary>
public sealed class QuestPopupTests : StoryTest
{
    private UserResourceModel Resources => Get<UserResourceModel>();

    [Fact]
    public void Open_quests_lead_to_where_they_are_done()
    {
        StoryQuestMainGroupStruct.ItemStruct group = Reach(done: false);
        Open();
        Rig.Picture("quests-open");
        StoryQuestShortcutMessage? asked = null;
        Bus.AddListener<StoryQuestShortcutMessage>(message => asked = message);
        Rig.Tap("ShortcutButton");
        Rig.Until(() => asked != null && !Windows.IsWindowOpened<StoryQuestPopupPresenter>());
        Assert.Equal(group.QuestMainGroupId, asked!.StoryQuest!.QuestMainGroupId);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_finished_group_pays_once_also_when_the_server_hears_of_it_late(bool isConnected)
    {
        StoryQuestMainGroupStruct.ItemStruct group = Reach(done: true);
        StoryQuestMainGroupRewardItemSet reward = Get<IStoryQuestManager>().GetQuestMainGroupRewardItemSet(group);
        int experience = Resources.Experience.Value;
        Open();
        Rig.Picture("quests-done");
        if (!isConnected)
            StopServer();
        Vector2 button = Rig.Find("CompleteButton").WorldCenter;
        Rig.Tap(button);
        Rig.Tap(button);
        Rig.Until(() => Get<IStoryQuestManager>().IsQuestMainGroupCompleted(group) && !Windows.IsWindowOpened<StoryQuestPopupPresenter>(), 60);
        if (!isConnected)
        {
            RestartServer();
        }

        UserStoryProgressResponse told = Rig.Await(() => Get<ResourcePosts>().Fetch(Get<IApiRepository>().GetStoryProgress))!;
        Assert.Contains(group.QuestMainGroupId, told.completed_quests!);
        Assert.Equal(experience + reward.Experience, Rig.Await(Get<IApiRepository>().GetUserResources)!.exp);
        Assert.Equal(experience + reward.Experience, Resources.Experience.Value);
    }

    [Fact]
    public void The_names_of_gifts_stand_out() =>
        Assert.Equal("<size=36><color=#00808C><cspace=-2>[tea]</cspace></color></size> for Ena", MainQuestPageSubGroupItem.MarkGifts("tea for Ena", ["tea", "cake"]));

    private StoryQuestMainGroupStruct.ItemStruct Reach(bool done)
    {
        StoryQuestMainGroupStruct.ItemStruct group = StoryQuestMainGroupStruct.Map["main_01_05"];
        StoryStruct.ItemStruct next = StoryStruct.Map.Values.First(story => story.RequiredQuestMainGroupId == group.QuestMainGroupId);
        StoryPoint point = StoryPoint.Before(next.StoryId);
        string[] own = [.. StoryQuestStruct.Map.Values.Where(quest => quest.QuestMainGroupId == group.QuestMainGroupId).Select(quest => quest.QuestId)];
        GoTo(point with { Quests = [.. point.Quests.Where(id => id != group.QuestMainGroupId && (done || !own.Skip(1).Contains(id)))] });
        return group;
    }

    private void Open()
    {
        Rig.InFrame(() => Get<IStoryWindowUtils>().TryOpenQuestPopup());
        Rig.Until(() => Windows.IsWindowOpened<StoryQuestPopupPresenter>());
        Rig.Advance(.6);
    }
}
