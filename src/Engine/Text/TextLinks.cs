namespace Solvira.Engine;

/// <summary>Makes the links of the label beside it answer taps. Touches beside a link fall through.</summary>
public sealed class TextLinks(Action<string>? clicked = null) : Component, IHitArea, IPointerClick
{
    /// <summary>Receives the link's id.</summary>
    public Action<string>? Clicked { get; set; } = clicked;

    public bool Covers(Vector2 local) => Node.Get<Label>()?.LinkAt(local) != null;

    public void PointerClick(Pointer pointer)
    {
        if (Node.InteractableInTree && Node.Get<Label>()?.LinkAt(Node.ToLocal(pointer.Position)) is { } link)
            Clicked?.Invoke(link.Id);
    }
}
