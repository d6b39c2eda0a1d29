using Solvira.Core;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.Utils;
using Solvira.SideStoryStructs;
using Solvira.UI.Windows;
using Tavrel.Game.UI.Quests;

namespace Solvira.Game.Tests.Merge;

/// <summary>What a side story wants from the board.</summary>
public sealed class SideStoryQuestTests : BoardTest
{
    private string[] Cards => [.. Rig.Stage.Root.GetAll<SideStoryQuestItemComponent>().OrderBy(static card => card.Node.SiblingIndex).Select(static card => card.QuestId)];

    [Fact]
    public void Things_leave_the_board_once_they_are_paid_and_the_last_quest_leads_home()
    {
        PrefabUtils.Define(nameof(SceneType.Home), static () => new Node());
        Reopen(static () =>
        {
            DiContainer.Drop<ISideStoryQuestManager>();
            DiContainer.Drop<ISideStoryQuestService>();
            DiContainer.RegisterInterfacesFor<Errands>().AsSingleton();
        });
        Clear();
        Assert.Equal(["d", "c", "b", "a"], Cards);
        Put("Soap1", 3, 1);
        Put("Soap2", 3, 2);
        Put("Soap4", 3, 4);
        Rig.Advance(.1);
        Rig.Picture("board-side-quests");
        Assert.Equal(["d", "b", "c", "a"], Cards);
        // Cards that have changed places take no touches yet.
        Rig.Advance(.5);

        Rig.Tap("HandInButton");
        Rig.Advance(1);
        Assert.Equal(("Soap4", null), (NameAt(3, 4), NameAt(3, 2)));
        Rig.Tap("HandInButton");
        Put("Soap3", 3, 3);
        Rig.Advance(1);
        Rig.Tap("HandInButton");
        Rig.Advance(.2);
        Assert.Equal(["a"], Cards);
        Put("Soap5", 3, 5);
        Rig.Advance(.5);
        Rig.Tap("HandInButton");
        Rig.Until(static () => SceneLoader.GetCurrentSceneType() == SceneType.Home);
    }

    /// <summary>Four errands for soap. The first asks for two pieces.</summary>
    private sealed class Errands : ISideStoryQuestManager, ISideStoryQuestService
    {
        private static readonly StoryQuestItemStruct[] Quests =
        [
            new() { QuestId = "a", QuestTypeId = "vive8zo-order", Item01Id = "Soap1", Item04Id = "Soap5" },
            new() { QuestId = "b", QuestTypeId = "vive8zo-order", Item01Id = "Soap2", Item02Id = "none" },
            new() { QuestId = "c", QuestTypeId = "vive8zo-order", Item01Id = "Soap3" },
            new() { QuestId = "d", QuestTypeId = "vive8zo-order", Item01Id = "Soap4" },
            new() { QuestId = "e", QuestTypeId = "talk" },
        ];

        private readonly HashSet<string> _done = ["e"];

        public IReadOnlyList<StoryQuestSubGroupItemStruct> GetQuestSubGroups(string mainGroupId) => [new() { QuestSubGroupId = "group" }];

        public IReadOnlyList<StoryQuestItemStruct> GetQuests(string subGroupId) => Quests;

        public bool IsQuestCompleted(string questId) => _done.Contains(questId);

        public string GetCurrentQuestMainGroupId(SideStoryType sideStoryType) => "group";

        public void GetQuestState(string mainGroupId, out bool completed, out bool canComplete) => (completed, canComplete) = (false, _done.Count == Quests.Length);

        public Task RequestCompleteSideStoryQuest(StoryQuestItemStruct quest, Action<bool>? callback)
        {
            _done.Add(quest.QuestId);
            Bus.Fire(new SideStoryQuestCompleteMessage { QuestId = quest.QuestId });
            callback?.Invoke(true);
            return Task.CompletedTask;
        }
    }
}
