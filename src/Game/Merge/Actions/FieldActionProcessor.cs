using Tavrel.Core.Saves;
using Tavrel.Game.Field;

namespace Tavrel.Game.Actions;

/// <summary>
/// One family of rules. Every gesture passes all of them in the same order, and each finds the board as the one before
/// has left it.
/// </summary>
public abstract class FieldActionProcessorBase
{
    protected IMessageBus MessageBus { get; } = DiContainer.Get<IMessageBus>()!;

    protected IGameSaveService SaveService { get; } = DiContainerGame.Get<IGameSaveService>()!;

    protected FieldLogicModel FieldLogicModel { get; } = DiContainerGame.Get<FieldLogicModel>()!;

    /// <summary>A cell was tapped.</summary>
    public virtual void ProcessClick(FieldCellComponent cell)
    {
    }

    /// <summary>What was dragged from a cell was dropped on something, or on nothing.</summary>
    public virtual void ProcessEndDrag(GridPoint fromPoint, Node? target)
    {
    }

    /// <summary>Something is being dragged over something else.</summary>
    public virtual void CheckMergeableItem(GridPoint fromPoint, Node? target)
    {
    }

    protected IFieldElement? ElementAt(GridPoint point) => FieldLogicModel.FieldElements.GetValueOrDefault(point);

    protected void SaveField() => SaveService.Save(GameSaveType.Field).Forget();
}

/// <summary>Marks the service that turns gestures into actions. Nobody needs to call it.</summary>
public interface IGameFieldActionsService;

/// <summary>Hands every gesture on the board to all rules, one after the other.</summary>
public sealed class GameFieldActionsService : IGameFieldActionsService, IInitializable, IDisposable
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private FieldActionProcessorBase[] _fieldActionProcessors = [];

    public void Initialize()
    {
        _heard.Add<ClickElementMessage>(message => Array.ForEach(_fieldActionProcessors, processor => processor.ProcessClick(message.Cell)));
        _heard.Add<EndDragElementMessage>(message => Array.ForEach(_fieldActionProcessors, processor => processor.ProcessEndDrag(message.FromPoint, message.ToGameObject)));
        _heard.Add<CheckMergeableItemEffectMessage>(message => Array.ForEach(_fieldActionProcessors, processor => processor.CheckMergeableItem(message.FromPoint, message.ToGameObject)));
        _fieldActionProcessors = [new FieldMergeProcessor(), new FieldGenerationProcessor(), new FieldConsumableProcessor(), new FieldBubbleProcessor()];
    }

    public void Dispose() => _heard.Clear();
}
