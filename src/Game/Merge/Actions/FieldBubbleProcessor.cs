/*
 * Passes a tap on a bubbled element to the element service, from the second tap on.
 */
using Tavrel.Game.Field;
using Tavrel.Game.Services;

namespace Tavrel.Game.Actions;

/// <summary>Lets a bubble pop when it is tapped again.</summary>
public sealed class FieldBubbleProcessor : FieldActionProcessorBase
{
    private readonly IElementService _elementService = DiContainerGame.Get<IElementService>()!;

    public override void ProcessClick(FieldCellComponent cell)
    {
        // FieldMergeProcessor runs earlier and has already counted this tap, so the first arrives
        // here as 1 and the second as 2.
        if (cell.IsDragging || cell.FieldElementPresenter?.GetModel() is not { ClicksCount: >= 2 } || ElementAt(cell.Point) is not { InfoParameters.IsBubbled: true } element)
            return;
        MessageBus.Fire<ResetHintsMessage>();
        _elementService.TryRemoveBubble(element);
    }
}
