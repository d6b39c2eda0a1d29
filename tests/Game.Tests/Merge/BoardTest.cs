using Solvira.Core;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Testing;
using Solvira.UI.Windows;
using Tavrel.Core.FieldElements;
using Tavrel.Core.Services;
using Tavrel.Game;
using Tavrel.Game.Field;
using Tavrel.Game.Messages;

namespace Solvira.Game.Tests.Merge;

/// <summary>A test that plays the merge board: the whole game with its server, and a new guest at the table.</summary>
public abstract class BoardTest : GameTest
{
    protected BoardTest() => Enter();

    protected static IMessageBus Bus => DiContainer.Get<IMessageBus>()!;

    protected static IConfigsService Configs => DiContainer.Get<IConfigsService>()!;

    protected static UserResourceModel Player => DiContainer.Get<UserResourceModel>()!;

    protected static UserStoryModel Progress => DiContainer.Get<UserStoryModel>()!;

    protected static FieldLogicModel Board => DiContainerGame.Get<FieldLogicModel>()!;

    protected static FieldCellComponent Cell(int row, int column) => Board.CellComponents[new(row, column)];

    protected static IFieldElement? ElementAt(int row, int column) => Board.FieldElements.GetValueOrDefault(new(row, column));

    protected static string? NameAt(int row, int column) => ElementAt(row, column)?.InfoParameters.Name;

    /// <summary>Ends the game as a power cut would, and starts it again after some time.</summary>
    /// <param name="pause">How long nobody plays.</param>
    /// <param name="onNewDevice">Whether only the account comes along.</param>
    /// <param name="whileAway">What happens before it starts again.</param>
    protected void Restart(TimeSpan pause = default, bool onNewDevice = false, Action? whileAway = null)
    {
        End(pause);
        whileAway?.Invoke();
        if (onNewDevice)
        {
            File.Delete(Path.Combine(Folder, "preferences"));
            foreach (string entry in Directory.GetFileSystemEntries(ClientFolder).Where(static entry => Path.GetFileName(entry) != "accounts"))
                Directory.Move(entry, entry + ".old");
        }

        Enter();
    }

    /// <summary>Leaves the board for home, and comes back to it.</summary>
    /// <param name="atHome">What happens there.</param>
    protected void Reopen(Action atHome)
    {
        Rig.InFrame(() =>
        {
            atHome();
            Rig.Stage.Scenes.Open(new Node("Home"));
        });
        OpenBoard();
        Rig.Advance(.5);
    }

    /// <summary>Plays the story up to a group of quests, and opens the board.</summary>
    protected StoryQuestStruct.ItemStruct[] Reach(string group, int done = 0)
    {
        StoryQuestStruct.ItemStruct[] quests = [.. StoryQuestStruct.Map.Values.Where(quest => quest.QuestMainGroupId == group)];
        StoryPoint point = StoryPoint.Before(StoryStruct.Map.Values.First(story => story.RequiredQuestMainGroupId == group).StoryId);
        Reopen(() =>
        {
            Progress.SetCompletedStoryIds(point.Stories, [.. point.Quests.Where(id => !id.StartsWith(group, StringComparison.Ordinal)), .. quests.Take(done).Select(static quest => quest.QuestId)]);
            Bus.Fire<UserStoryProgressLoadedMessage>();
        });
        return quests;
    }

    /// <summary>Lets the game save everything, and waits until the server has it.</summary>
    protected void Save() => Rig.Await(async () =>
    {
        await DiContainerGame.Get<IGameSaveService>()!.SaveAllNow();
        return true;
    });

    /// <summary>Waits until the server knows what the player has.</summary>
    protected void Settle() => Rig.Await(() => DiContainer.Get<ResourcePosts>()!.Fetch(static () => Task.FromResult(true)));

    /// <summary>Empties the board and opens all of it.</summary>
    protected void Clear()
    {
        Rig.InFrame(() =>
        {
            foreach (GridPoint point in Board.FieldElements.Keys.ToArray())
                Bus.Fire(new RemoveElementMessage { RemoveAtPoint = point, CanSpreadGenerator = false });
            foreach (Tavrel.Game.Field.RegionLocks.RegionLockBase parcel in Rig.Stage.Root.GetAll<Tavrel.Game.Field.RegionLocks.RegionLockBase>().ToArray())
                parcel.UnlockRegion().Forget();
        });
        Rig.Advance(.1);
    }

    /// <summary>Lays something on a free cell.</summary>
    protected IFieldElement Put(string name, int row, int column, bool blocked = false)
    {
        GridPoint cell = new(row, column);
        IFieldElement element = DiContainerGame.Get<IGameFieldService>()!.CreateNewElement(Configs.GetConfigWithName(name)!, cell, blocked);
        Rig.InFrame(() => Bus.Fire(new CreateElementMessage { NewElement = element, ToPoint = cell }));
        return element;
    }

    /// <summary>Lays the same thing on every free cell.</summary>
    protected void Fill(string name)
    {
        foreach (GridPoint point in Board.CellComponents.Keys.Except(Board.FieldElements.Keys).ToArray())
            Put(name, point.X, point.Y);
    }

    protected void Tap(int row, int column)
    {
        Rig.Tap(Cell(row, column).Node.WorldCenter);
        Rig.Advance(.5);
    }

    protected void Drag((int Row, int Column) from, (int Row, int Column) to)
    {
        Rig.Drag(Cell(from.Row, from.Column).Node.WorldCenter, Cell(to.Row, to.Column).Node.WorldCenter);
        Rig.Advance(.5);
    }

    protected void CloseWindows()
    {
        Rig.InFrame(DiContainer.Get<IWindowSystem>()!.CloseWindowAll);
        Rig.Advance(.5);
    }

    /// <summary>Every cell shows what lies in it, at rest and in its middle, and nothing else is shown.</summary>
    protected void AssertSound()
    {
        Rig.InFrame(Bus.Fire<ResetHintsMessage>);
        Assert.All(Board.FieldElements, static element => Assert.Equal(element.Key, element.Value.InfoParameters.LogicPosition));
        Assert.All(Board.CellComponents.Values, static cell =>
        {
            IFieldElement? element = Board.FieldElements.GetValueOrDefault(cell.Point);
            Assert.Equal(element == null, cell.FieldElementPresenter == null);
            if (element == null)
                return;
            Node shown = cell.FieldElementPresenter!.RectTransform;
            Assert.EndsWith(element.InfoParameters.Name, shown.Name);
            Assert.Equal((cell.ObjectContainer, true), (shown.Parent, shown.Position.Length() < .1f && Vector2.Distance(shown.Scale, Vector2.One) < .01f));
        });
        Assert.Equal(Board.FieldElements.Count, Rig.Stage.Root.GetAll<FieldElementView>().Count());
    }

    protected override void End(TimeSpan pause = default)
    {
        // The items of these tests have no names.
        Forgive("tableName: MergeGameItem");
        base.End(pause);
    }

    private void Enter()
    {
        File.WriteAllBytes(Path.Combine(Folder, Catalogue.FileName), new Catalogue([], []).Write());
        Start(Folder, false);
        ConfigsContainer settings = ConfigsReader.Read();
        LevelConfig level = settings.LevelConfig;
        ((ConfigsService)Configs).Use(settings with { LevelConfig = level with { EvolutionsScheme = new([.. level.EvolutionsScheme.Evolution, .. TestItems.Chains]) } });
        Rig.Stage.Scenes.Open(new Node("Home"));
        Do(CoreRoot.Instance!.StartUp);
        IAuthManager player = DiContainer.Get<IAuthManager>()!;
        if (!player.IsSignedIn)
            Rig.InFrame(player.SignInAnonymously);
        Rig.Until(() => Player.IsFirstSetCalled);
        OpenBoard();
    }

    private void OpenBoard()
    {
        bool isThere = false;
        Bus.AddListener<FieldCreatedMessage>(_ => isThere = true);
        Rig.InFrame(() => SceneLoader.LoadScene(SceneType.MergeGame));
        Rig.Until(() => isThere);
    }
}
