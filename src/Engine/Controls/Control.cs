namespace Solvira.Engine;

/// <summary>Something to touch that can be switched off, by itself or with a subtree.</summary>
public abstract class Control : Component
{
    /// <summary>The control's own switch.</summary>
    public bool Interactable { get; set => Set(ref field, value); } = true;

    /// <summary>Whether the control reacts: neither it nor its node nor a parent is switched off.</summary>
    public bool Reacts => Interactable && Node.InteractableInTree;

    /// <summary>Something changed on which the control's look depends.</summary>
    protected virtual void ShowState()
    {
    }

    /// <summary>Changes a setting and refreshes the control when it differs.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (IsActive)
            ShowState();
    }
}
