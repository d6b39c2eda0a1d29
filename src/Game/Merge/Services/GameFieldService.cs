/*
 * Builds the board once the game is loaded and finds free cells on it. LoadedGameMessage leads to
 * CreateField, which announces the finished board with FieldCreatedMessage. Both searches rest on
 * IsFree, which reads the shared FieldLogicModel and the rewards still pending in BubbleManager.
 */
using Tavrel.Game.Field;

namespace Tavrel.Game.Services;

/// <inheritdoc cref="IGameFieldService"/>
public sealed class GameFieldService : IGameFieldService, IInitializable, IDisposable
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IFieldElementFactory FieldElementFactory { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IFieldFactory FieldFactory { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private GameServiceModel GameServiceModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IBubbleManager BubbleManager { get; set; } = null!;

    public void Initialize() => _heard.Add<LoadedGameMessage>(_ => CreateField());

    public void Dispose() => _heard.Clear();

    /// <summary>
    /// Gives a random free cell, or null when the board is full. The column order is drawn once and
    /// reused for each shuffled row.
    /// </summary>
    public GridPoint? GetFreeCell()
    {
        int[] columns = ListExtensions.GenerateShuffledArray(FieldLogicModel.FieldWidth);
        foreach (int row in ListExtensions.GenerateShuffledArray(FieldLogicModel.FieldHeight))
        {
            foreach (int column in columns)
            {
                if (IsFree(new(row, column)))
                    return new(row, column);
            }
        }

        return null;
    }

    public GridPoint? GetNearestFreeCell(GridPoint generatorPosition, GridPoint? fromPoint = null)
    {
        GridPoint? nearest = null;
        int shortest = int.MaxValue;
        for (int row = 0; row < FieldLogicModel.FieldHeight; row++)
        {
            for (int column = 0; column < FieldLogicModel.FieldWidth; column++)
            {
                GridPoint cell = new(row, column);
                int distance = cell.DistanceTo(generatorPosition);
                // fromPoint counts as free even while something lies there, so an element can keep
                // its own cell. Because of >=, the first of two equally near cells wins: rows are
                // scanned from 0 upwards, so (1, 2) is kept over (2, 1).
                if (distance >= shortest || !(cell == fromPoint || (IsFree(cell) && FieldLogicModel.IsPositionAvailable(cell))))
                    continue;
                (nearest, shortest) = (cell, distance);
            }
        }

        return nearest;
    }

    public IFieldElement CreateNewElement(ElementConfig config, GridPoint point, bool blocked) =>
        FieldElementFactory.CreateFieldElement(config, point, blocked);

    /// <summary>
    /// Expects an entry in CellComponents for the cell asked about, so the board has to be set up
    /// before either search runs.
    /// </summary>
    private bool IsFree(GridPoint cell) =>
        !FieldLogicModel.FieldElements.ContainsKey(cell)
        && !FieldLogicModel.CellComponents[cell].IsInLockedRegion
        && !BubbleManager.IsPositionPendingReward(cell);

    private void CreateField()
    {
        FieldPresenter field = FieldFactory.CreateField(GameServiceModel.MainCanvas);
        field.Initialize();
        field.CreateRegionLocks();
        // Sent last, so that listeners find the field initialized and its region locks in place.
        MessageBus.Fire<FieldCreatedMessage>();
    }
}
