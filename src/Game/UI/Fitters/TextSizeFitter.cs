/*
 * Sizes a box to its label's text, measured within the width of a container. Fit runs when the
 * component is enabled, if so set, at the end of a frame in which the label was laid out, and when
 * a bound or the offset changes. Only a real change of size goes further, to the layout groups
 * above and then to OnResized.
 */
namespace Solvira.UI.Fitters;

/// <summary>Makes a box follow its text while it is being written, and the groups around it with it.</summary>
public sealed class TextSizeFitter : Component
{
    private Vector2 _sizeMin;
    private Vector2 _sizeMax = new(float.MaxValue);
    private Vector2 _sizeOffset;

    public required Node ResizeRect { get; init; }

    public required Label TextComponent { get; init; }

    /// <summary>Its width bounds the text.</summary>
    public required Node ContainerRect { get; init; }

    public bool FitOnEnabled { get; set; }

    public bool FitOnPreRender { get; set; } = true;

    public bool FitWidth { get; set; }

    public bool FitHeight { get; set; }

    public bool UpdateParentLayoutGroupsOnFit { get; set; }

    /// <summary>How many levels, from the box itself upwards; -1 for all.</summary>
    public int UpdateParentLayoutGroupsMaxCount { get; set; } = -1;

    public Vector2 SizeMin { get => _sizeMin; set => Change(ref _sizeMin, value); }

    public Vector2 SizeMax { get => _sizeMax; set => Change(ref _sizeMax, value); }

    public Vector2 SizeOffset { get => _sizeOffset; set => Change(ref _sizeOffset, value); }

    public float Width => ResizeRect.Width;

    public float Height => ResizeRect.Height;

    public Action<Vector2>? OnResized { get; set; }

    public void Fit() => Fit(TextComponent.Text);

    public void Fit(string text)
    {
        // A call made while any of these is inactive is dropped, not kept for later.
        if (!IsActive || !TextComponent.IsActive || !ResizeRect.ActiveInTree || !ContainerRect.ActiveInTree)
            return;
        Vector2 before = ResizeRect.Size;
        // The offset comes before the bounds, and the maximum wins over the minimum: a text 180
        // wide with offset 20 and maximum 150 gives 150.
        Vector2 size = Vector2.Min(Vector2.Max(TextComponent.Measure(text, ContainerRect.Width) + SizeOffset, SizeMin), SizeMax);
        if (FitWidth)
            ResizeRect.SetWidth(size.X);
        if (FitHeight)
            ResizeRect.SetHeight(size.Y);
        // Also ends the circle in which a resize lays out the text and so asks for another fit.
        if (ResizeRect.Size == before)
            return;
        if (UpdateParentLayoutGroupsOnFit)
            RebuildParents();
        OnResized?.Invoke(ResizeRect.Size);
    }

    protected override void OnEnabled()
    {
        TextComponent.LaidOut += OnLaidOut;
        if (FitOnEnabled)
            Fit();
    }

    protected override void OnDisabled() => TextComponent.LaidOut -= OnLaidOut;

    private void OnLaidOut(Label label)
    {
        if (FitOnPreRender)
            Run(async ended =>
            {
                await Wait.EndOfFrame(ended);
                Fit();
            });
    }

    private void RebuildParents()
    {
        int left = UpdateParentLayoutGroupsMaxCount;
        // Counts levels, not groups: 2 visits the box and its parent, 0 visits nothing, and -1
        // never reaches zero on the way to the top.
        for (Node? node = ResizeRect; node != null && left-- != 0; node = node.Parent)
        {
            if (node.Get<Group>() != null)
                node.RebuildLayout();
        }
    }

    private void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        // While inactive the value is only stored, and the next Fit uses it.
        if (IsActive)
            Fit();
    }
}
