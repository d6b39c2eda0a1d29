namespace Solvira.Home.Dialogue;

/// <summary>Says what the Enter key does while it doesn't send.</summary>
public sealed class DialogueSubmitToggle(Node onOffObject)
{
    public void OnToggleValueChanged(bool isOn) => onOffObject.Active = !isOn;
}
