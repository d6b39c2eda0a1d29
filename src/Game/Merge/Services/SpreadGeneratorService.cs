/*
 * Lets generators with spread parameters drop products on the free cells around them, batch by
 * batch. ProcessSpreadGenerator takes one generator and fills what room there is; SpawnCount
 * remembers how much of the batch is out, so a crowded generator can go on from there in a later
 * call. Messages that may make room lead to TryAgain, which runs the same method for each
 * generator marked ready. A full batch ends the round: count and timer start over, and after its
 * last round the generator leaves the board.
 */
using Solvira.UI.Effects;
using Tavrel.Game.Field;
using Tavrel.Game.Rules;

namespace Tavrel.Game.Services;

/// <summary>Lets some generators drop things around themselves, a batch each round, until their life is over.</summary>
public interface ISpreadGeneratorService
{
    /// <summary>Drops as much of a batch that is due as there is room for.</summary>
    void ProcessSpreadGenerator(IFieldElement generator);
}

/// <inheritdoc/>
public sealed class SpreadGeneratorService : ISpreadGeneratorService, IInitializable, IDisposable
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    /// <summary>
    /// Generators that TryAgain is working on. Dropping and removing fire messages that can lead
    /// back into TryAgain, and this keeps the same generator from being started twice.
    /// </summary>
    private readonly HashSet<IFieldElement> _processing = [];

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IEffectsFactory EffectsFactory { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IFieldElementFactory FieldElementFactory { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IBubbleManager BubbleManager { get; set; } = null!;

    public void Initialize()
    {
        _heard.Add<SwapElementsMessage>(_ => TryAgain());
        _heard.Add<RelocateElementMessage>(_ => TryAgain());
        _heard.Add<RemoveElementMessage>(message =>
        {
            if (message.CanSpreadGenerator)
                TryAgain();
        });
        _heard.Add<MergeElementsMessage>(_ => TryAgain());
        _heard.Add<SplitElementMessage>(_ => TryAgain());
        _heard.Add<RegionUnlockMessage>(_ => TryAgain());
    }

    public void Dispose() => _heard.Clear();

    /// <summary>
    /// Call it only when a batch is due: the remaining time decides about the message below, but
    /// does not hold back the drop.
    /// </summary>
    public void ProcessSpreadGenerator(IFieldElement generator)
    {
        if (generator.SpreadGeneratorParameters is not { } spread)
            return;
        GridPoint point = generator.InfoParameters.LogicPosition;
        if (spread.RemainSpawnTime.Value <= 0 && spread.SpawnCount == 0)
            MessageBus.Fire(new CheckEnableGeneratorMessage { GeneratorPoint = point, IsEnable = true });
        ElementGeneratorSettings settings = generator.ConfigParameters.ElementConfig.GeneratorSettings;
        // Asks only for the rest of the batch: with a DropCount of 5 and 2 already out, at most 3
        // cells.
        Drop(generator, spread, FindFreeNeighbours(point, settings.DropCount - spread.SpawnCount));
        if (spread.SpawnCount > 0 && spread.SpawnCount == settings.DropCount)
            FinishRound(generator, spread, settings);
    }

    /// <summary>Something has changed on the board: there may be room now for what is due.</summary>
    private void TryAgain()
    {
        // Walks over a copy, because a generator that ends its last round is removed during the
        // loop.
        foreach (IFieldElement generator in FieldLogicModel.AllGenerators.ToArray())
        {
            // The mark in _processing is set last, so only a generator that passed the other tests
            // gets it. A nested call that finds the mark skips on without reaching the finally,
            // and the outer call's mark stays.
            if (generator.SpreadGeneratorParameters is not { IsReadyToProcess: true } spread
                || spread.Stack >= generator.ConfigParameters.ElementConfig.GeneratorSettings.Stack
                || FieldLogicModel.CellComponents.GetValueOrDefault(generator.InfoParameters.LogicPosition) is { IsInLockedRegion: true }
                || !_processing.Add(generator))
                continue;
            try
            {
                ProcessSpreadGenerator(generator);
                spread.IsReadyToProcess = false;
            }
            finally
            {
                _processing.Remove(generator);
            }
        }
    }

    /// <summary>
    /// Looks at the three by three cells around the centre. Positions beyond the board have no cell
    /// and fall out; the centre falls out because the generator itself stands there.
    /// </summary>
    private List<GridPoint> FindFreeNeighbours(GridPoint center, int most)
    {
        List<GridPoint> free = [];
        for (int row = center.X - 1; row <= center.X + 1; row++)
        {
            for (int column = center.Y - 1; column <= center.Y + 1; column++)
            {
                GridPoint point = new(row, column);
                if (FieldLogicModel.CellComponents.GetValueOrDefault(point) is { IsInLockedRegion: false }
                    && !FieldLogicModel.FieldElements.ContainsKey(point)
                    && !BubbleManager.IsPositionPendingReward(point))
                    free.Add(point);
            }
        }

        free.Shuffle();
        // Shuffled before the cut, so chance decides which cells are used. The clamp turns a
        // negative wish into none and a wish for 6 with 4 free into 4.
        return free[..Math.Clamp(most, 0, free.Count)];
    }

    private void Drop(IFieldElement generator, SpreadGeneratorParameters spread, List<GridPoint> cells)
    {
        IReadOnlyList<GeneratableFieldElement> products = generator.ProduceParameters!.Elements;
        if (cells.Count == 0 || products.Count == 0)
            return;
        // One kind of thing for the whole batch.
        ElementConfig product = (WeightedChoice.Pick(products, static product => product.Possibility) ?? products[^1]).Config;
        Vector2 from = FieldLogicModel.GetPosition(generator.InfoParameters.LogicPosition);
        // Each cell is reserved just before it is filled, and one that refuses is skipped without
        // being counted, so SpawnCount matches what was created.
        foreach (GridPoint cell in cells.Where(FieldLogicModel.TryReservePosition))
        {
            spread.SpawnCount++;
            MessageBus.Fire(new CreateElementMessage { NewElement = FieldElementFactory.CreateFieldElement(product, cell, false), FromPosition = from, ToPoint = cell });
        }
    }

    /// <summary>
    /// The state is reset before any message goes out, so a listener already sees the new round.
    /// With a Stack of 3, the third full batch removes the generator.
    /// </summary>
    private void FinishRound(IFieldElement generator, SpreadGeneratorParameters spread, ElementGeneratorSettings settings)
    {
        GridPoint point = generator.InfoParameters.LogicPosition;
        (spread.SpawnCount, spread.IsReadyToProcess) = (0, false);
        spread.RemainSpawnTime.Value = settings.ChargeTime;
        if (++spread.Stack == settings.Stack)
        {
            // The smoke needs the presenter, so it is made before the removal.
            if (FieldLogicModel.CellComponents.GetValueOrDefault(point)?.FieldElementPresenter is { } shown)
                EffectsFactory.CreateEffect<PoofSmokeEffectWithPresenter>(shown, null, null);
            MessageBus.Fire(new RemoveElementMessage { RemoveAtPoint = point });
        }

        MessageBus.Fire(new SpreadGeneratorTimerMessage { GeneratorPoint = point });
        MessageBus.Fire(new CheckEnableGeneratorMessage { GeneratorPoint = point, IsEnable = false });
    }
}
