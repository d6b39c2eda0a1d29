/*
 * Plays the merge board at random, ends the game at an arbitrary point and checks that what is
 * found after the restart equals one moment recorded before it. Watch writes a snapshot from Now
 * into _seen at each frame's end while Act performs one random deed per turn; IsThen then compares
 * the state found with those snapshots and allows for purchases still under way. The second test
 * takes no snapshots by frame: it damages one saved file at a time while the game is away and
 * expects the same belongings each time. The fixture's Save, Settle and Restart must frame each
 * round in the order used here, or old moments mix with new ones.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Tavrel.Core.FieldElements;
using Tavrel.Core.Services;
using Tavrel.Game;
using Tavrel.Game.Messages;
using Tavrel.Game.Services;

namespace Solvira.Game.Tests.Merge;

/// <summary>
/// Ends the game by force in the middle of play, again and again, and damages what it has saved. SOLVIRA_KILLS=1000 tries it
/// as often as it takes to trust it.
/// </summary>
public sealed class KillTests : BoardTest
{
    /// <summary>
    /// Buy sends these figures and IsThen reckons with them, so both sides stay in step when one is
    /// changed.
    /// </summary>
    private const int EnergyPrice = 20, EnergyBought = 100;

    /// <summary>
    /// Read once for the class; text that is not a whole number makes int.Parse throw. It is the
    /// number of rounds in the first test, and twice this number limits the second.
    /// </summary>
    private static readonly int Kills = int.Parse(Environment.GetEnvironmentVariable("SOLVIRA_KILLS") ?? "6");

    /// <summary>
    /// The fixed seed gives the same run of draws each time, which helps to repeat a failure.
    /// </summary>
    private readonly Random _chance = new(7);

    /// <summary>What the player had at the end of each frame since the last start.</summary>
    private readonly List<Belongings> _seen = [];

    /// <summary>
    /// Stories whose saving was reported as done. The set is not emptied between rounds, so a story
    /// told in round 0 must still be known after the last one.
    /// </summary>
    private readonly HashSet<string> _told = [];

    private static IElementService Shop => DiContainerGame.Get<IElementService>()!;

    private static IInventoryService Inventory => DiContainerGame.Get<IInventoryService>()!;

    private static IElementsStockService Stock => DiContainerGame.Get<IElementsStockService>()!;

    /// <summary>
    /// Each round notes the moments, does some deeds, restarts without saving and looks for the
    /// state found among those moments. A mixture, such as a new purse with an old board, matches
    /// none of them.
    /// </summary>
    [Fact]
    public void Whenever_the_game_dies_the_player_finds_a_moment_that_was()
    {
        Clear();
        // More than comes back by itself.
        Rig.InFrame(static () => Player.AddEnergy(5000));
        Save();
        for (int kill = 0; kill < Kills; kill++)
        {
            // 100 diamonds cover five purchases at 20, so deeds that cost something stay possible
            // over many rounds.
            if (Player.Diamond.Value < 100)
                Rig.InFrame(static () => Player.AddDiamond(400, DiamondSpendType.QuestReward));
            // On a full board nothing could be created or taken out of the inventory, and those
            // deeds would do nothing.
            if (DiContainerGame.Get<IGameFieldService>()!.GetFreeCell() == null)
                Clear();
            Settle();
            _seen.Clear();
            Rig.InFrame(() => Watch().Forget());
            // Here paid is the index of the oldest moment that may still be found, and bought
            // counts the purchases that were begun.
            int paid = 0, bought = 0;
            for (int deeds = _chance.Next(1, 12); deeds > 0; deeds--)
            {
                bool isPaid = false;
                // The purse is read before and after the deed within one call, so a difference
                // comes from what the deed did at once and not from a later answer.
                Rig.InFrame(() =>
                {
                    (int, int, int) purse = Now().Purse;
                    bought += Act();
                    isPaid = purse != Now().Purse;
                });
                // What was paid for may not be lost: with five moments noted, paid becomes 4 and
                // the first four no longer count.
                if (isPaid)
                    paid = _seen.Count - 1;
                // The random pause, below .06, lets the end of the game fall at different points
                // of a save that is still running.
                Rig.Advance(_chance.NextDouble() * .06);
            }

            Restart();
            Settle();
            Belongings found = Now();
            Assert.True(_seen.Skip(paid).Any(moment => IsThen(found, moment, bought)), $"After kill {kill} there is\n{found}\nbut before it there was\n{string.Join('\n', _seen.Skip(paid).Distinct())}");
            Assert.Empty(_told.Except(Progress.GetAllCompletedStoryIds()));
        }
    }

    [Fact]
    public void Whatever_file_is_damaged_the_player_comes_home_as_the_same()
    {
        // The coins and the restart come before the snapshot, so that it shows a state which has
        // already been through one loading.
        Rig.InFrame(static () => Player.AddCoin(77));
        Save();
        Restart();
        Belongings before = Now();
        // Listed once and sorted, so that a number keeps pointing to the same file although
        // restarts may change the folder.
        string[] files = [.. Directory.GetFiles(Folder, "*", SearchOption.AllDirectories).Where(static file => Path.GetFileName(file) != Catalogue.FileName).Order()];
        // Guards against a test that passes because it found next to nothing to damage.
        Assert.True(files.Length > 9, string.Join('\n', files));
        // Three turns for each file would be complete, but twice Kills is the limit: 6 kills allow
        // 12 restarts, while 10 files would need 30.
        for (int i = 0; i < Math.Min(files.Length * 3, Kills * 2); i++)
        {
            string file = files[i % files.Length];
            Restart(whileAway: () =>
            {
                // The damage is an empty file, the first half or garbage. With 10 files the first
                // one is emptied at i = 0, filled with garbage at i = 10 and halved at i = 20. A
                // file that has gone since the listing is left alone.
                if (File.Exists(file))
                    File.WriteAllBytes(file, ((i / files.Length + i) % 3) switch { 0 => [], 1 => File.ReadAllBytes(file)[..((int)new FileInfo(file).Length / 2)], _ => "[null]\0\u0001 garbage"u8.ToArray() });
            });
            // The file name stands on both sides only so that a failure tells which file it was.
            Assert.Equal((file, before), (file, Now()));
        }
    }

    /// <summary>
    /// A purchase can be complete at the server before any frame has shown it. From 200 diamonds
    /// and 5000 energy with two bought, 200/5000, 180/5100 and 160/5200 are accepted, as long as
    /// everything else is equal.
    /// </summary>
    private static bool IsThen(Belongings found, Belongings moment, int bought) => Enumerable.Range(0, bought + 1).Any(times => found == moment with
    {
        Diamonds = moment.Diamonds - times * EnergyPrice,
        Energy = moment.Energy + times * EnergyBought,
    });

    /// <summary>
    /// Lists are joined into strings because the record then compares them by content. Board and
    /// quests are sorted, as their order means nothing here; inventory and stock are not, so a
    /// changed order there counts as a difference.
    /// </summary>
    private static Belongings Now() => new(
        Player.Diamond.Value,
        Player.Coin.Value,
        Player.Energy.Value,
        string.Join(' ', Board.FieldElements.Values.Select(static element => $"{element.InfoParameters.LogicPosition}{element.InfoParameters.Name}{(element.InfoParameters.IsBlocked ? "!" : "")}").Order()),
        string.Join(' ', DiContainerGame.Get<InventoryServiceModel>()!.InventoryElements.Select(static element => element.InfoParameters.Name)),
        string.Join(' ', DiContainerGame.Get<ElementsStockServiceModel>()!.Elements.Select(static element => element.Name)),
        DiContainerGame.Get<InventoryServiceModel>()!.InventorySize,
        string.Join(' ', Progress.GetAllCompletedQuestIds().Order()));

    /// <summary>
    /// The first moment is noted before any waiting, so _seen has an entry before the first deed.
    /// The loop has no end of its own, which is why the caller does not await it.
    /// </summary>
    private async Task Watch()
    {
        _seen.Add(Now());
        while (true)
        {
            await Wait.EndOfFrame();
            _seen.Add(Now());
        }
    }

    /// <summary>Does something that a player could do. Answers 1 when it was a purchase at the server.</summary>
    private int Act()
    {
        // Picks at random among those that fit, or gives null, which makes the case that asked
        // fall through to default.
        IFieldElement? Any(Func<IFieldElement, bool> fits) => Board.FieldElements.Values.Where(fits).OrderBy(_ => _chance.Next()).FirstOrDefault();

        // A case whose condition fails ends in default, so a board without a fitting element still
        // gets a deed. Only the purchase returns 1, because its outcome may be unknown when the
        // game ends.
        switch (_chance.Next(9))
        {
            case 0 when Any(static element => element.InfoParameters.IsBlocked) is { } blocked:
                Shop.TryUnlock(blocked);
                return 0;
            case 1 when Any(static element => element.InfoParameters is { IsBlocked: false, Name: "Soap2" }) is { } sold:
                Shop.TrySell(sold);
                return 0;
            case 2 when Any(static element => element.InfoParameters is { IsBlocked: false, Name: "Soap2" }) is { } split:
                Shop.TrySplit(split);
                return 0;
            case 3 when Any(static element => !element.InfoParameters.IsBlocked) is { } kept:
                // Adding and removing happen in one call, so no snapshot at a frame's end can
                // catch the element in both places or in neither.
                Inventory.Add(kept);
                Bus.Fire(new RemoveElementMessage { RemoveAtPoint = kept.InfoParameters.LogicPosition, CanSpreadGenerator = false });
                return 0;
            case 4 when DiContainerGame.Get<InventoryServiceModel>()!.InventoryElements.FirstOrDefault() is { } taken && DiContainerGame.Get<IGameFieldService>()!.GetFreeCell() is { } cell:
                Inventory.Remove(taken);
                Bus.Fire(new CreateElementMessage { NewElement = taken, ToPoint = cell });
                return 0;
            case 5:
                Buy().Forget();
                return 1;
            case 6 when StoryQuestStruct.Map.Values.FirstOrDefault(static quest => quest.QuestId.StartsWith("main_", StringComparison.Ordinal) && !Progress.IsQuestCompletedInRun(quest.QuestId)) is { } quest:
                // Chosen before the request, but taken off the board only in the callback, so that
                // the quest and its price belong together.
                IFieldElement? given = Any(static element => !element.InfoParameters.IsBlocked);
                DiContainer.Get<IStoryQuestService>()!.RequestCompleteQuest(quest, null, () =>
                {
                    if (given != null)
                        Bus.Fire(new RemoveElementMessage { RemoveAtPoint = given.InfoParameters.LogicPosition, CanSpreadGenerator = false });
                }).Forget();
                return 0;
            case 7 when StoryStruct.Map.Values.FirstOrDefault(static story => story.StoryId.StartsWith("story_", StringComparison.Ordinal) && !Progress.IsStoryCompletedInRun(story.StoryId)) is { } story:
                DiContainer.Get<IStoryService>()!.SaveStoryProgress(story, saved =>
                {
                    // Only a confirmed story is demanded after the restart; one whose saving was
                    // cut short may be missing.
                    if (saved)
                        _told.Add(story.StoryId);
                }).Forget();
                return 0;
            default:
                // Soap2 is what selling and splitting look for, so this case supplies them.
                // Without a free cell nothing happens.
                if (DiContainerGame.Get<IGameFieldService>()!.GetFreeCell() is { } free)
                    Bus.Fire(new CreateElementMessage { NewElement = DiContainerGame.Get<IGameFieldService>()!.CreateNewElement(Configs.GetConfigWithName("Soap2")!, free, _chance.Next(2) == 0), ToPoint = free });
                return 0;
        }
    }

    private static async Task Buy()
    {
        try
        {
            await DiContainer.Get<IUserResourceService>()!.TryBuy(DiamondSpendType.Energy, EnergyPrice, new() { energy = EnergyBought });
        }
        catch (HttpRequestException)
        {
            // The game ended first.
        }
    }

    /// <summary>All that a player would miss.</summary>
    private sealed record Belongings(int Diamonds, int Coins, int Energy, string Board, string Inventory, string Stock, int Slots, string Quests)
    {
        public (int, int, int) Purse => (Diamonds, Coins, Energy);
    }
}
