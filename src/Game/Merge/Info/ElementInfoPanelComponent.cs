/*
 * Keeps the row below the board in step with the selected item. Messages from the bus set the
 * selected element, and UpdatePanel then offers it to each ElementInfo, which shows or hides its
 * own part. Afterwards the panel settles what the parts can't know of each other, such as who
 * gives up room. An item that was just sold is a special state: it is no longer on the field, yet
 * stays selected so that the sale can be undone.
 */
using Solvira.UI;
using Tavrel.Game.Field;
using Tavrel.Game.Windows.ElementInfo;

namespace Tavrel.Game.UI.Info;

/// <summary>Says below the board what is selected, and what can be done with it.</summary>
public sealed class ElementInfoPanelComponent : Component
{
    internal const float Height = 124;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly Node _idle;
    private readonly Node _infoButton;
    private readonly ElementCommonInfo _common = new();
    private readonly ElementSellInfo _sell = new();
    private readonly ElementUndoSellInfo _undoSell = new();
    private readonly ElementSpeedUpChargingInfo _charging = new();
    private readonly ElementInfo[] _elementInfos;
    private IFieldElement? _selectedElement;
    /// <summary>
    /// True while the selected element is a sold one. It goes together with _selectedElement, so
    /// both are set and reset in one step.
    /// </summary>
    private bool _isInUndoSellState;

    private ElementInfoPanelComponent(Node idle)
    {
        _idle = idle;
        // The button and the infos are made here, but the infos get their nodes only in Build.
        _infoButton = Kit.Disc("ItemInfoButton", new Button(OnItemInfoClicked), Sign.Info, size: 76);
        // From left to right.
        _elementInfos = [_common, new ElementBubbleInfo(), new ElementOpenInfo(), new ElementSpeedUpOpeningInfo(), _charging, new ElementUnlockInfo(), _undoSell, new ElementBoosterInfo(), _sell];
    }

    private static FieldLogicModel FieldLogicModel => DiContainerGame.Get<FieldLogicModel>()!;

    /// <param name="idle">Shown while nothing is selected.</param>
    public static Node Build(Node idle)
    {
        var panel = new ElementInfoPanelComponent(idle);
        Node row = Kit.Row(Gap.S, [idle, panel._infoButton, .. panel._elementInfos.Select(static info => info.Build())]).On(Surfaces.Card(), new Padding(Gap.M, 6, 6, 6));
        row.Add(panel);
        // Has to come after the row is built, because Clear reaches for the node that each info
        // joined in its Build.
        panel.ResetSelection();
        return row;
    }

    public void OnItemInfoClicked()
    {
        if (_selectedElement != null)
            DiContainer.Get<IWindowSystem>()!.Open(new ElementInfoArgs(_selectedElement.ConfigParameters.ElementConfig)).Forget();
    }

    protected override void Started()
    {
        _heard.Add<SelectedElementMessage>(message => Select(message.Point));
        _heard.Add<ResetSelectionMessage>(_ => ResetSelection());
        // Compares positions, not elements. A removal at the sold item's cell that is heard after
        // ShowUndoSellPanelMessage therefore closes the undo offer as well.
        _heard.Add<RemoveElementMessage>(message =>
        {
            if (_selectedElement?.InfoParameters.LogicPosition == message.RemoveAtPoint)
                ResetSelection();
        });
        _heard.Add<GeneratorOpenStartMessage>(message => UpdatePanel(message.GeneratorPoint));
        _heard.Add<GeneratorOpenedMessage>(message => UpdatePanel(message.GeneratorPoint));
        _heard.Add<GeneratorRestoredMessage>(message => UpdatePanel(message.GeneratorPoint));
        _heard.Add<CheckGeneratorMessage>(message => UpdatePanel(message.GeneratorPoint));
        _heard.Add<UnlockElementMessage>(message => UpdatePanel(message.Element.InfoParameters.LogicPosition));
        _heard.Add<ShowUndoSellPanelMessage>(message =>
        {
            (_isInUndoSellState, _selectedElement) = (true, message.Element);
            UpdatePanel(message.Point);
        });
    }

    protected override void Destroyed() => _heard.Clear();

    private void Select(GridPoint point)
    {
        // Must be left before UpdatePanel runs, or the new item would be treated as a sold one.
        _isInUndoSellState = false;
        _selectedElement = FieldLogicModel.FieldElements.GetValueOrDefault(point);
        if (_selectedElement == null)
            ResetSelection();
        else
            UpdatePanel(point);
    }

    private void UpdatePanel(GridPoint point)
    {
        // Generator messages arrive for other cells too, and only the one whose cell holds the
        // selected element may refresh the panel. A sold item has left its cell, so that test is
        // skipped for it.
        if (_selectedElement == null || !(_isInUndoSellState || FieldLogicModel.FieldElements.GetValueOrDefault(point) == _selectedElement))
            return;
        (_idle.Active, _infoButton.Active) = (false, true);
        // TrySetup sets each part's visibility anew, so the exceptions below only hold if they
        // come after this loop.
        foreach (ElementInfo info in _elementInfos)
            info.TrySetup(_selectedElement);
        if (!_isInUndoSellState)
            _undoSell.Clear();
        // Both need the room of the name.
        if (!_isInUndoSellState && !_charging.Node.Active)
            return;
        // Reached for a sold item or a generator that is charging. For the latter, selling is not
        // offered until a later refresh finds the charging part hidden.
        _common.Clear();
        _sell.Clear();
    }

    private void ResetSelection()
    {
        (_isInUndoSellState, _selectedElement) = (false, null);
        foreach (ElementInfo info in _elementInfos)
            info.Clear();
        (_idle.Active, _infoButton.Active) = (true, false);
    }
}
