/*
 * Opens the quest popup with a group either open or ready to hand in, and checks where its buttons
 * lead and what they pay. Reach sets the story to the right point, Open shows the popup, and the
 * tests then tap as a player would. The payment test compares the server's figures with the
 * game's, with the connection kept, lost for a while, or lost and followed by a restart. A last
 * test checks how gift names are marked in quest titles.
 */
using Solvira.ApiTypes.Story;
using Solvira.ApiTypes.User;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Home.Windows.StoryQuestPopup;
using Solvira.Net;
using Tavrel.Core.Saves;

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
        // The shortcut has to do both: send its message and close the popup.
        Rig.Until(() => asked != null && !Windows.IsWindowOpened<StoryQuestPopupPresenter>());
        Assert.Equal(group.QuestMainGroupId, asked!.StoryQuest!.QuestMainGroupId);
    }

    /// <summary>
    /// The three cases of main_03_01 are: server there all along, server gone and back while the
    /// game runs, and server gone with the game restarted. The last is repeated with another group.
    /// </summary>
    [Theory]
    [InlineData("main_03_01", true, false)]
    [InlineData("main_03_01", false, false)]
    [InlineData("main_03_01", false, true)]
    [InlineData("main_02_19", false, true)]
    public void A_finished_group_pays_once_also_when_the_server_hears_of_it_late(string id, bool isConnected, bool isSwitchedOff)
    {
        StoryQuestMainGroupStruct.ItemStruct group = Reach(done: true, id);
        // The promised totals are what the player holds now plus the reward, so they have to be
        // worked out before the button is tapped.
        StoryQuestMainGroupRewardItemSet reward = Get<IStoryQuestManager>().GetQuestMainGroupRewardItemSet(group);
        (int Experience, int Energy, int Tickets) promised = (Resources.Experience.Value + reward.Experience, Resources.Energy.Value + Amount("energy"), Resources.DialogueTicket.Value + Amount("dialogue_ticket"));
        Open();
        Rig.Picture("quests-done");
        if (!isConnected)
            StopServer();
        // The place is looked up once, because the button may be gone after the first tap. The
        // second tap must not pay again.
        Vector2 button = Rig.Find("CompleteButton").WorldCenter;
        Rig.Tap(button);
        Rig.Tap(button);
        Rig.Until(() => Get<IStoryQuestManager>().IsQuestMainGroupCompleted(group) && !Windows.IsWindowOpened<StoryQuestPopupPresenter>(), 60);
        if (isSwitchedOff)
            Restart(default);
        else if (!isConnected)
            RestartServer();

        UserStoryProgressResponse told = Rig.Await(() => Get<ResourcePosts>().Fetch(Get<IApiRepository>().GetStoryProgress))!;
        Assert.Contains(group.QuestMainGroupId, told.completed_quests!);
        UserResourcesResponse paid = Rig.Await(Get<IApiRepository>().GetUserResources)!;
        // Equality catches both a lost and a doubled payment, here on the server and in the next
        // line in the game.
        Assert.Equal(promised, (paid.exp, paid.energy, paid.dialogue_ticket));
        Assert.Equal(promised, (Resources.Experience.Value, Resources.Energy.Value, Resources.DialogueTicket.Value));
        int things = reward.QuestMainGroupRewardItems.Where(static one => one.RewardType == StoryQuestRewardTypeStruct.ItemKey.MergeItem).Sum(static one => one.Amount);
        // Merge items are paid into the stock, one element for each piece. No saved stock counts
        // as 0, which is right for a group that gives none.
        Assert.Equal(things, Rig.Await(() => Get<IApiRepository>().LoadGameData<ElementsStockData>("elements-stock"))?.Elements?.Length ?? 0);

        // Adds up the rows of one item, and gives 0 when the reward has none.
        int Amount(string item) => reward.QuestMainGroupRewardItems.Where(one => one.ItemId == item).Sum(static one => one.Amount);
    }

    /// <summary>
    /// Round brackets are short for the markup around a gift. "tea cake" is marked as one although
    /// "tea" and "cake" come first in the list, and the cake inside a tag stays as it is.
    /// </summary>
    [Theory]
    [InlineData("tea for Ena", "(tea) for Ena")]
    [InlineData("tea, tea cake and <color=cake>", "(tea), (tea cake) and <color=cake>")]
    public void The_names_of_gifts_stand_out(string title, string marked) => Assert.Equal(
        marked.Replace("(", "<size=36><color=#00808C><cspace=-2>[").Replace(")", "]</cspace></color></size>"),
        MainQuestPageSubGroupItem.MarkGifts(title, ["tea", "cake", "tea cake"]));

    /// <summary>
    /// Starts just before the scene that requires the group, then takes the group's own id out, so
    /// that it is not handed in yet. With done false, its quests other than the first are taken out
    /// as well, which leaves the group open.
    /// </summary>
    private StoryQuestMainGroupStruct.ItemStruct Reach(bool done, string id = "main_01_05")
    {
        StoryQuestMainGroupStruct.ItemStruct group = StoryQuestMainGroupStruct.Map[id];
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
