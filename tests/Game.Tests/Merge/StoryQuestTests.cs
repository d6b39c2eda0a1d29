/*
 * Plays the merge board against the story's quests: which cards stand in front, when a hand-in
 * takes things, and how the last one leads to the home scene. A test gets a run's quests from
 * Reach, lays the wanted things on free cells with Bring, then taps buttons by name and waits on
 * the rig. Count and Wishes measure what lies on the board, and _cheers counts the congratulations
 * heard since the constructor subscribed. The Home prefab has to be defined before the last quest
 * is handed in, as that opens the scene.
 */
using Solvira.Core;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.Utils;
using Solvira.UI.Windows;
using Tavrel.Core.FieldElements;
using Tavrel.Game.Messages;
using Tavrel.Game.UI.Quests;

namespace Solvira.Game.Tests.Merge;

/// <summary>What the story wants from the board.</summary>
public sealed class StoryQuestTests : BoardTest
{
    private int _cheers;

    public StoryQuestTests() => Bus.AddListener<QuestCompletedCongratsMessage>(_ => _cheers++);

    /// <summary>
    /// Evaluated anew on every use, so it shows the cards as they stand now; sibling index gives
    /// their order on screen.
    /// </summary>
    private IEnumerable<StoryQuestItemComponent> Cards =>
        Rig.Stage.Root.GetAll<StoryQuestItemComponent>().OrderBy(static card => card.Node.SiblingIndex);

    [Fact]
    public void Quests_whose_things_are_there_stand_in_front_in_their_order()
    {
        StoryQuestStruct.ItemStruct[] quests = Reach("main_03_01");
        Assert.Equal(quests, Cards.Select(static card => card.Quest));
        Bring(quests[1]);
        Bring(quests[3]);
        Rig.Picture("board-quests");
        // Quests 1 and 3 have their things, so they move ahead of 0 and 2, while each pair keeps
        // its story order.
        Assert.Equal([quests[1], quests[3], quests[0], quests[2]], Cards.Select(static card => card.Quest));
    }

    [Fact]
    public void Things_are_taken_once_the_quest_is_saved_and_the_last_one_leads_home()
    {
        // With two of the quests done, index 2 is the only one still open, which Cards.Single()
        // below relies on.
        StoryQuestStruct.ItemStruct quest = Reach("main_01_01", done: 2)[2];
        PrefabUtils.Define(nameof(SceneType.Home), static () => new Node());
        Bring(quest);
        int things = Count(quest);
        // Another device was faster: the story doesn't take it a second time.
        Progress.SetUserQuestState(quest.QuestId, StoryState.Completed);
        Rig.Tap("HandInButton");
        Rig.Advance(1);
        Assert.Equal(things, Count(quest));
        Assert.Equal(0, _cheers);

        // Reopening the quest lets the same things be handed in after all; the balance is read
        // before the tap so that the reward can be told apart.
        Progress.SetUserQuestState(quest.QuestId, StoryState.InProgress);
        int coins = Player.Coin.Value;
        int reward = Cards.Single().RewardCoinAmount;
        Rig.Tap("HandInButton");
        Rig.Until(() => _cheers > 0);
        Rig.Picture("board-thanks");
        // This quest asks for two things, so exactly two leave the board.
        Assert.Equal((things - 2, true), (Count(quest), Progress.IsQuestCompletedInRun(quest.QuestId)));
        Rig.Until(() => Player.Coin.Value == coins + reward);
        Rig.Until(static () => SceneLoader.GetCurrentSceneType() == SceneType.Home);
    }

    [Fact]
    public void The_list_of_all_quests_hands_them_in_and_closes_after_the_last()
    {
        StoryQuestStruct.ItemStruct[] quests = Reach("main_01_01", done: 1);
        PrefabUtils.Define(nameof(SceneType.Home), static () => new Node());
        Bring(quests[2]);
        Rig.Tap("QuestIconButton");
        Rig.Advance(1);
        Rig.Picture("board-quest-list");
        StoryMergeQuestItem[] rows = [.. Rig.Stage.Root.GetAll<StoryMergeQuestItem>().OrderBy(static row => row.Node.SiblingIndex)];
        // The quest whose things are there comes first, the open one next, and the one done
        // beforehand last.
        Assert.Equal([quests[2], quests[1], quests[0]], rows.Select(static row => row.Quest));
        Assert.Equal([(true, false), (false, false), (false, true)], rows.Select(static row => (row.CanComplete, row.IsCompleted)));

        int things = Count(quests[2]);
        Rig.Tap("CompleteButton");
        // The row objects were fetched before the tap, so this waits for the very same row to turn
        // completed.
        Rig.Until(() => rows[0].IsCompleted);
        Rig.Advance(1);
        Rig.Picture("board-quest-list-done");
        Assert.Equal(things - Wishes(quests[2]).Length, Count(quests[2]));
        Bring(quests[1]);
        Rig.Tap("CompleteButton");
        Rig.Until(static () => !DiContainer.Get<IWindowSystem>()!.IsWindowOpenedAny());
        Rig.Until(static () => SceneLoader.GetCurrentSceneType() == SceneType.Home);
    }

    /// <summary>Lays what a quest asks for on free cells.</summary>
    private void Bring(StoryQuestStruct.ItemStruct quest)
    {
        foreach (string id in Wishes(quest))
        {
            // Searched again for each id, so that the cell just filled is passed over. First
            // throws if no unlocked cell is free.
            GridPoint free = Board.CellComponents.Values.First(static cell => !cell.IsInLockedRegion && !Board.FieldElements.ContainsKey(cell.Point)).Point;
            Put(id, free.X, free.Y);
        }

        Rig.Advance(.5);
    }

    /// <summary>
    /// A quest may leave one of its two ids empty; then the array has one entry.
    /// </summary>
    private static string[] Wishes(StoryQuestStruct.ItemStruct quest) => [.. new[] { quest.Item01Id, quest.Item02Id }.Where(static id => id != "")];

    /// <summary>
    /// Counts matching things wherever they lie, also those not laid by Bring, so callers compare a
    /// count before with one after.
    /// </summary>
    private static int Count(StoryQuestStruct.ItemStruct quest) => Board.FieldElements.Values.Count(element => Wishes(quest).Contains(element.InfoParameters.Name));
}
