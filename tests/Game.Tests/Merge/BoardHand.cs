using Solvira.Core;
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

namespace Solvira.Game.Tests.Merge;

/// <summary>
/// A patient player at the board: opens what can be opened, takes what waits, merges towards what the story wants, and taps
/// a generator when there is nothing to merge. Everything goes the way of real gestures.
/// </summary>
internal sealed class BoardHand(Rig rig)
{
    private static FieldLogicModel Board => DiContainerGame.Get<FieldLogicModel>()!;

    private static IMessageBus Bus => DiContainer.Get<IMessageBus>()!;

    private static IConfigsService Configs => DiContainer.Get<IConfigsService>()!;

    private static UserResourceModel Player => DiContainer.Get<UserResourceModel>()!;

    /// <summary>The things that open quests of the story want, the harder ones first.</summary>
    private static List<ElementConfig> Wanted =>
    [
        .. DiContainerGame.Get<IMergeQuestService>()!.CurrentQuests!
            .Where(quest => !DiContainer.Get<IStoryQuestManager>()!.IsQuestCompletedInRun(quest))
            .SelectMany(static quest => new[] { quest.Item01Id, quest.Item02Id, quest.Item03Id })
            .Select(Configs.GetConfigWithName).OfType<ElementConfig>().Distinct().OrderByDescending(LevelOf),
    ];

    /// <summary>Does one thing. False when everything that is wanted lies there.</summary>
    public bool Act()
    {
        if (OpenRegion() || TakeFromStock())
            return true;
        List<ElementConfig> wanted = Wanted;
        ElementConfig? missing = wanted.Find(static element => !Board.FieldElements.Values.Any(lying => lying.ConfigParameters.ElementConfig == element && IsFree(lying) && !lying.InfoParameters.IsBlocked));
        if (missing == null)
            return false;
        if (!MergeTowards(missing, wanted) && !Tap(missing) && !MakeRoom(wanted))
            throw new InvalidOperationException($"Nobody can make {missing.Name}. On the board: {string.Join(", ", Board.FieldElements.Values.Select(static element => element.InfoParameters.Name))}");
        return true;
    }

    private static int LevelOf(ElementConfig element) => Configs.GetEvolutionByElement(element)?.LevelOf(element) ?? 0;

    private static bool IsFree(IFieldElement element) =>
        element.InfoParameters is { IsBubbled: false } info && Board.CellComponents[info.LogicPosition] is { IsInLockedRegion: false };

    private bool OpenRegion()
    {
        RegionLockBase? open = rig.Stage.Root.GetAll<RegionLockBase>().Find(static region => region.CanUnlockRegion());
        if (open == null)
            return false;
        rig.InFrame(open.OnRegionLockClicked);
        rig.Advance(.1);
        return true;
    }

    private bool TakeFromStock()
    {
        if (DiContainerGame.Get<IElementsStockService>()!.GetNext() == null || DiContainerGame.Get<IGameFieldService>()!.GetFreeCell() == null)
            return false;
        rig.Tap("StockButton");
        rig.Advance(.6);
        return true;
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
        rig.InFrame(() => DiContainerGame.Get<IElementService>()!.TrySell(junk));
        rig.Advance(.1);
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
        rig.InFrame(() => Bus.Fire(new EndDragElementMessage { FromPoint = pair.Dragged.InfoParameters.LogicPosition, ToGameObject = target, Position = target.WorldCenter }));
        return true;
    }

    /// <summary>Taps the best generator for something, and waits when it is empty or the player tired.</summary>
    private bool Tap(ElementConfig missing)
    {
        EvolutionData chain = Configs.GetEvolutionByElement(missing)!;
        IFieldElement? generator = Board.AllGenerators
            .Where(generator => IsFree(generator) && generator.GeneratorParameters != null && DiContainerGame.Get<IEvolutionsService>()!.GetGenerates(generator.ConfigParameters.ElementConfig).Exists(product => chain.LevelOf(product) > 0))
            .MaxBy(static generator => (generator.GeneratorParameters!.AvailableToDrop.Value > 0, generator.ConfigParameters.Level));
        if (generator == null || DiContainerGame.Get<IGameFieldService>()!.GetFreeCell() == null)
            return false;
        while (Player.Energy.Value < 1 || generator.GeneratorParameters!.AvailableToDrop.Value < 1)
            Rest();
        FieldCellComponent cell = Board.CellComponents[generator.InfoParameters.LogicPosition];
        rig.InFrame(() => Bus.Fire(new ClickElementMessage { Cell = cell }));
        rig.InFrame(() => Bus.Fire(new ClickElementMessage { Cell = cell }));
        return true;
    }

    private void Rest()
    {
        rig.Clock.Advance(600);
        rig.Advance(.2);
    }
}
