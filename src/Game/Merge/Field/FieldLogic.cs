namespace Tavrel.Game.Field;

/// <summary>Marks the service that keeps the board's model in step. Nobody needs to call it.</summary>
public interface IFieldLogic;

/// <summary>
/// Changes what lies on the board as the messages say. It hears them before the board's view, and trusts them: whoever
/// sends something to a taken cell has emptied it first.
/// </summary>
public sealed class FieldLogic : IFieldLogic, IInitializable, IDisposable
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    private Dictionary<GridPoint, IFieldElement> Elements => FieldLogicModel.FieldElements;

    public void Initialize()
    {
        _heard.Add<CreateElementMessage>(message => Put(message.NewElement, message.ToPoint));
        _heard.Add<RemoveElementMessage>(message => Elements.Remove(message.RemoveAtPoint));
        _heard.Add<SwapElementsMessage>(Swap);
        _heard.Add<SplitElementMessage>(message =>
        {
            Put(message.SplitElement1);
            Put(message.SplitElement2);
        });
        _heard.Add<MergeElementsMessage>(message => Put(message.NewElement));
        _heard.Add<RelocateElementMessage>(message =>
        {
            if (Elements.Remove(message.From, out IFieldElement? moved))
                Put(moved, message.To);
        });
    }

    public void Dispose() => _heard.Clear();

    private void Swap(SwapElementsMessage message)
    {
        if (!Elements.Remove(message.From, out IFieldElement? moved))
            return;
        if (Elements.TryGetValue(message.To, out IFieldElement? other))
            Put(other, message.From);
        Put(moved, message.To);
    }

    private void Put(IFieldElement element) => Put(element, element.InfoParameters.LogicPosition);

    private void Put(IFieldElement element, GridPoint point)
    {
        element.InfoParameters.LogicPosition = point;
        Elements[point] = element;
    }
}
