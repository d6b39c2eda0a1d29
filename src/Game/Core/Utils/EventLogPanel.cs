/*
 * Appends a line to the label for each EventLogMessage on the bus and for each tap, listening from
 * Started until Destroyed.
 */
namespace Solvira.Core.Utils;

/// <summary>Lists debug messages and touches over the game.</summary>
public sealed class EventLogPanel(Label text) : Component, IPointerClick
{
    private IMessageBus? _messageBus;

    public void PointerClick(Pointer pointer) => OnScreenTap();

    public void OnScreenTap()
    {
        Pointer touch = Stage.Pointers.Primary;
        text.Text += $"OnScreenTap: touch={(touch.IsDown ? 1 : 0)}, position={touch.Position}\n";
    }

    protected override void Started()
    {
        // Kept in a field so that Destroyed leaves the same bus; without a bus, only taps are
        // listed.
        _messageBus = DiContainer.Get<IMessageBus>();
        _messageBus?.AddListener<EventLogMessage>(OnEventLogMessage);
    }

    protected override void Destroyed() => _messageBus?.RemoveListener<EventLogMessage>(OnEventLogMessage);

    private void OnEventLogMessage(EventLogMessage message) => text.Text += $"[{Stage.Clock.Now:HH:mm:ss}] {message.Message}\n";
}
