using Solvira.Core;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Testing;
using Tavrel.Core.FieldElements;
using Tavrel.Core.Services;
using Tavrel.Game;
using Tavrel.Game.Field;
using Tavrel.Game.Field.RegionLocks;
using Tavrel.Game.Helpers;
using Tavrel.Game.Messages;
using Tavrel.Game.Services;
using Tavrel.Game.UI.Orders;

namespace Solvira.Game.Tests.Merge;

/// <summary>
/// A patient player at the board: opens what can be opened, takes what waits, merges towards what the story wants, and taps
/// a generator when there is nothing to merge. Neighbours get what is left over. Everything goes the way of real gestures, takes
/// as long as people take, and nothing may get lost on the way.
/// </summary>
internal sealed class BoardHand
{
    private const double Look = .5, Merging = 1.2;

    private readonly Rig _rig;

    /// <param name="rig">Plays the game.</param>
    /// <param name="before">Who played before the game was started again.</param>
    public BoardHand(Rig rig, BoardHand? before = null)
    {
        (_rig, Left, Taps) = (rig, before?.Left ?? [], before?.Taps ?? 0);
        Bus.AddListener<StoryQuestCompleteMessage>(done => Give(ThingsOf(done.Quest!)));
        Bus.AddListener<NpcOrderClaimedMessage>(claimed => Give(claimed.Order.ElementsToClaim));
        Bus.AddListener<StoryQuestMainGroupCompleteMessage>(done => Left.AddRange(
            from reward in DiContainer.Get<IStoryQuestManager>()!.GetQuestMainGroupRewardItemSet(done.MainGroup!).QuestMainGroupRewardItems
            let thing = Configs.GetConfigWithName(reward.ItemId)
            where thing != null
            from one in Enumerable.Repeat(thing, reward.Amount)
            select one));
    }

    /// <summary>Whether there is no energy left.</summary>
    public bool IsTired { get; private set; }

    public int Taps { get; private set; }

    /// <summary>What the player must still have.</summary>
    private List<ElementConfig> Left { get; set; }

    private static FieldLogicModel Board => DiContainerGame.Get<FieldLogicModel>()!;

    private static IMessageBus Bus => DiContainer.Get<IMessageBus>()!;

    private static IConfigsService Configs => DiContainer.Get<IConfigsService>()!;

    private static UserResourceModel Player => DiContainer.Get<UserResourceModel>()!;

    /// <summary>The things that open quests of the story want, the harder ones first.</summary>
    private static List<ElementConfig> Wanted =>
    [
        .. DiContainerGame.Get<IMergeQuestService>()!.CurrentQuests!
            .Where(quest => !DiContainer.Get<IStoryQuestManager>()!.IsQuestCompletedInRun(quest))
            .SelectMany(ThingsOf).Distinct().OrderByDescending(LevelOf),
    ];

    /// <summary>Everything but what spends itself.</summary>
    private static List<ElementConfig> Owned => [.. All.Where(static thing => thing is not { IsGenerator: true, GeneratorSettings.GeneratorType: GeneratorType.Spread })];

    private static IEnumerable<ElementConfig> All =>
    [
        .. Board.FieldElements.Values.Where(static element => !element.InfoParameters.IsBubbled).Select(static element => element.ConfigParameters.ElementConfig),
        .. DiContainerGame.Get<ElementsStockServiceModel>()!.Elements,
        .. DiContainerGame.Get<InventoryServiceModel>()!.InventoryElements.Select(static element => element.ConfigParameters.ElementConfig),
    ];

    /// <summary>Does one thing. False when everything that is wanted lies there, or the player is tired.</summary>
    public bool Act()
    {
        Give(Owned);
        Assert.Empty(Left.Select(static thing => thing.Name));
        bool acted = OpenRegion() || TakeFromStock() || Work();
        Count();
        return acted;
    }

    /// <summary>Remembers what there is.</summary>
    public void Count() => Left = Owned;

    private bool Work()
    {
        List<ElementConfig> wanted = Wanted;
        if (Serve(wanted) || UseUp())
            return true;
        ElementConfig? missing = wanted.Find(static element => !Board.FieldElements.Values.Any(lying => lying.ConfigParameters.ElementConfig == element && IsFree(lying) && !lying.InfoParameters.IsBlocked));
        if (missing == null)
            return false;
        if (!MergeTowards(missing, wanted) && !Tap(missing) && !MakeRoom(wanted) && !IsTired)
            throw new InvalidOperationException($"Nobody can make {missing.Name}. On the board: {Lying}");
        return !IsTired;
    }

    private void Give(IEnumerable<ElementConfig> things)
    {
        foreach (ElementConfig thing in things)
            Left.Remove(thing);
    }

    private static string Lying => string.Join(", ", Board.FieldElements.Values.Select(static element => element.InfoParameters.Name));

    private static IEnumerable<ElementConfig> ThingsOf(StoryQuestStruct.ItemStruct quest) =>
        new[] { quest.Item01Id, quest.Item02Id, quest.Item03Id }.Select(Configs.GetConfigWithName).OfType<ElementConfig>();

    private static int Worth(IEnumerable<ElementConfig> things) => things.Sum(static thing => 1 << Math.Max(0, LevelOf(thing) - 1));

    private static int LevelOf(ElementConfig element) => Configs.GetEvolutionByElement(element)?.LevelOf(element) ?? 0;

    private static bool IsFree(IFieldElement element) =>
        element.InfoParameters is { IsBubbled: false } info && Board.CellComponents[info.LogicPosition] is { IsInLockedRegion: false };

    private bool OpenRegion()
    {
        RegionLockBase? open = _rig.Stage.Root.GetAll<RegionLockBase>().Find(static region => region.CanUnlockRegion());
        if (open == null)
            return false;
        _rig.InFrame(open.OnRegionLockClicked);
        _rig.Advance(.1);
        return true;
    }

    private bool TakeFromStock()
    {
        if (DiContainerGame.Get<IElementsStockService>()!.GetNext() == null || DiContainerGame.Get<IGameFieldService>()!.GetFreeCell() == null || !_rig.CanTap("StockButton"))
            return false;
        _rig.Tap(_rig.Find("StockButton").WorldCenter); // A window that opens in this moment takes the tap.
        _rig.Advance(.6);
        return true;
    }

    /// <summary>Gives a neighbour what no quest will need.</summary>
    private bool Serve(List<ElementConfig> wanted)
    {
        NpcOrderItemComponent? order = _rig.Stage.Root.GetAll<NpcOrderItemComponent>()
            .Find(card => card.NpcOrder.IsCompleted && !card.NpcOrder.ElementsToClaim.Any(thing => wanted.Exists(other => Configs.GetEvolutionByElement(other)!.LevelOf(thing) > 0)));
        if (order == null)
            return false;
        _rig.InFrame(order.ClaimCompletedOrder);
        _rig.Advance(1);
        return true;
    }

    /// <summary>Coins, energy and the like come out of bubbles.</summary>
    private bool UseUp()
    {
        IFieldElement? gift = Board.FieldElements.Values.FirstOrDefault(static element =>
            IsFree(element) && !element.InfoParameters.IsBlocked && element.ConfigParameters.ElementConfig.CommonSettings is { IsConsumable: true, IsTool: false });
        if (gift != null)
            Tap(gift);
        return gift != null;
    }

    /// <summary>Merges two equal things of the same chain, or two generators. What is wanted as it is stays.</summary>
    private bool MergeTowards(ElementConfig missing, List<ElementConfig> wanted)
    {
        EvolutionData chain = Configs.GetEvolutionByElement(missing)!;
        return Merge(Board.FieldElements.Values.Where(element =>
            element.ConfigParameters.ElementConfig is var config && (config.IsGenerator || (chain.LevelOf(config) is > 0 and var level && level < chain.LevelOf(missing))) && !IsSpare(config, wanted)));
    }

    /// <summary>Merges anything, or sells the least of what nobody wants.</summary>
    private bool MakeRoom(List<ElementConfig> wanted)
    {
        if (DiContainerGame.Get<IGameFieldService>()!.GetFreeCell() != null)
            return false;
        if (Merge(Board.FieldElements.Values.Where(element => !IsSpare(element.ConfigParameters.ElementConfig, wanted))))
            return true;
        IFieldElement? junk = Board.FieldElements.Values
            .Where(element => IsFree(element) && !element.InfoParameters.IsBlocked && !element.ConfigParameters.ElementConfig.IsGenerator && !wanted.Contains(element.ConfigParameters.ElementConfig))
            .MinBy(static element => element.ConfigParameters.Level);
        if (junk == null)
            return false;
        _rig.InFrame(() => DiContainerGame.Get<IElementService>()!.TrySell(junk));
        _rig.Advance(.1);
        return true;
    }

    /// <summary>Whether there is only one of something that is wanted as it is.</summary>
    private static bool IsSpare(ElementConfig config, List<ElementConfig> wanted) =>
        wanted.Contains(config) && Board.FieldElements.Values.Count(element => element.ConfigParameters.ElementConfig == config && IsFree(element)) < 3;

    private bool Merge(IEnumerable<IFieldElement> candidates)
    {
        var pair = candidates.Where(element => IsFree(element) && element.GetNextInEvolution() != null)
            .GroupBy(static element => element.ConfigParameters.ElementConfig)
            .Select(static group => (Dragged: group.FirstOrDefault(static element => !element.InfoParameters.IsBlocked), All: group))
            .Where(static pair => pair.Dragged != null && pair.All.Count() > 1)
            .OrderByDescending(static pair => pair.Dragged!.ConfigParameters.Level)
            .Select(static pair => (pair.Dragged, Other: pair.All.First(other => other != pair.Dragged)))
            .FirstOrDefault();
        if (pair.Dragged == null)
            return false;
        Node target = Board.CellComponents[pair.Other.InfoParameters.LogicPosition].Node;
        int owned = Worth(Owned);
        _rig.InFrame(() => Bus.Fire(new EndDragElementMessage { FromPoint = pair.Dragged.InfoParameters.LogicPosition, ToGameObject = target, Position = target.WorldCenter }));
        Assert.InRange(Worth(Owned), owned, int.MaxValue);
        Pass(Merging);
        return true;
    }

    /// <summary>Taps the best generator for something, and waits when it is empty.</summary>
    private bool Tap(ElementConfig missing)
    {
        EvolutionData chain = Configs.GetEvolutionByElement(missing)!;
        IFieldElement? generator = Board.AllGenerators
            .Where(generator => IsFree(generator) && generator.GeneratorParameters != null && DiContainerGame.Get<IEvolutionsService>()!.GetGenerates(generator.ConfigParameters.ElementConfig).Exists(product => chain.LevelOf(product) > 0))
            .MaxBy(static generator => (generator.GeneratorParameters!.AvailableToDrop.Value > 0, generator.ConfigParameters.Level));
        if (generator == null || DiContainerGame.Get<IGameFieldService>()!.GetFreeCell() == null)
            return false;
        IsTired = Player.Energy.Value < 1;
        if (IsTired)
            return false;
        while (generator.GeneratorParameters!.AvailableToDrop.Value < 1)
            Pass(30);
        Tap(generator);
        Taps++;
        return true;
    }

    /// <summary>The first tap selects, the second does something.</summary>
    private void Tap(IFieldElement element)
    {
        FieldCellComponent cell = Board.CellComponents[element.InfoParameters.LogicPosition];
        _rig.InFrame(() => Bus.Fire(new ClickElementMessage { Cell = cell }));
        _rig.InFrame(() => Bus.Fire(new ClickElementMessage { Cell = cell }));
        Pass(Look);
    }

    /// <summary>Lets the time go by that a person would take.</summary>
    private void Pass(double seconds)
    {
        _rig.Clock.Advance(seconds);
        _rig.Advance(.02);
    }
}
