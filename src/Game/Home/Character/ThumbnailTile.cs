/*
 * Draws one thumbnail: a picture with its frame, lock, badges and glow, and two lines of text
 * below. The constructor prepares the parts that depend on other fields, and Build stacks them all
 * behind one button. The setters then change those same parts in place, so a tile can be given new
 * content without being built again.
 */
using Solvira.UI;
using Solvira.UI.Widgets;

namespace Solvira.Home.Character;

/// <summary>How anything to choose looks on the character canvas: its picture, its name, and what opens it.</summary>
internal sealed class ThumbnailTile
{
    /// <summary>How large it shows what otherwise covers the stage.</summary>
    public const float ShareOfStage = .25f;

    private const float Width = 262;
    private const float PictureHeight = 378;
    private const float Radius = 28;

    private readonly Label _name = new();
    private readonly Label _reason = new();
    private readonly Label _price = new();
    private readonly Node _priceRect;
    /// <summary>
    /// Of the two edges one is shown at a time. The constructor hides this one, so a tile starts
    /// unselected.
    /// </summary>
    private readonly Node _selected = Frame(Theme.Calm, 9);
    private readonly Node _unselected = Frame(Theme.OnDark.Strong(.5f), 3);
    private readonly Node _glow = new("Glow") { new Panel { Color = Theme.Card, Radius = Radius, Shadow = new(Theme.Calm.Strong(.7f), 0, 10) } };

    /// <summary>
    /// LockImages hands over its present colour as the locked one, so that property must be read
    /// before anything turns the shade transparent.
    /// </summary>
    private readonly Panel _lockShade = new() { Color = Theme.Shade.Strong(.42f), Radius = Radius, TakesTouches = false };

    public ThumbnailTile()
    {
        // Made here because a field initializer cannot refer to other instance fields, such as
        // _price here and _lockShade below.
        _priceRect = new Node("Price", Place.BottomRow(14, 58, 14, 14))
        {
            new Panel { Color = Theme.Shade.Strong(.78f), Radius = 26, TakesTouches = false },
            Kit.Text(_price, Theme.Tiny, Theme.OnDark, TextAlign.Center).At(Place.Fill(10, 2, 10, 2)),
        };
        LockObj = new("Lock") { _lockShade, Kit.Symbol(Sign.Lock, 60, Theme.OnDark) };
        // The lock is not in this list: it stays as built until something opens it.
        _glow.Active = _priceRect.Active = _selected.Active = PreviewObj.Active = false;
    }

    public Picture Picture { get; } = new() { Fit = PictureFit.Cover, TakesTouches = false };

    public Node LockObj { get; }

    /// <summary>Says that it is only tried on.</summary>
    public Node PreviewObj { get; } = new("Preview", Place.TopRow(14, 58, 14, 14))
    {
        new Panel { Color = Theme.Main, Radius = 26, TakesTouches = false },
        Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.TryingOn), Theme.Tiny, Theme.OnDark, TextAlign.Center).At(Place.Fill(10, 2, 10, 2)),
    };

    /// <summary>What a lock switches by itself.</summary>
    public ImageStruct[] LockImages =>
    [
        new(_lockShade, SKColors.Transparent, _lockShade.Color),
        new(LockObj.GetBelow<Icon>()!, SKColors.Transparent, Theme.OnDark),
    ];

    public void SetName(string name) => _name.Text = name;

    /// <summary>What opens it, or what else is to be said about it.</summary>
    public void SetReason(string reason) => _reason.Text = reason;

    public void SetPriceText(string text) => _price.Text = text;

    /// <summary>
    /// Switches the whole badge, shade and text together, so a text may be set while it is hidden.
    /// </summary>
    public void SetActivePriceText(bool active) => _priceRect.Active = active;

    public void SetActiveGlowEffect(bool active) => _glow.Active = active;

    public void SetSelectedUI(bool isSelected) => (_selected.Active, _unselected.Active) = (isSelected, !isSelected);

    public Node Build(string name, Action clicked, Component thumbnail)
    {
        // Listed from back to front: the glow lies behind the picture, the edges and badges above
        // it.
        Node face = new("Face", Place.Top(0, Width, PictureHeight))
        {
            _glow,
            new Node("Frame") { new Panel { Color = Theme.Well, Radius = Radius }, new Mask { Radius = Radius }, new Node("Picture") { Picture } },
            LockObj,
            _unselected,
            _selected,
            _priceRect,
            PreviewObj,
        };
        // Of the height of 466 the picture takes the upper 378. The 88 below hold the reason, from
        // 0 to 36 above the bottom, and the name, from 36 to 80.
        return new(name, Place.Middle(Width, 466))
        {
            new Button(clicked) { Face = face },
            thumbnail,
            face,
            Kit.Text(_name, Theme.Label, align: TextAlign.Center).At(Place.BottomRow(36, 44)),
            Kit.Text(_reason, Theme.Tiny, Theme.Quiet, TextAlign.Center).At(Place.BottomRow(0, 36)),
        };
    }

    /// <summary>
    /// Lies 1 outside the face on each side, and its radius grows by the same 1, from 28 to 29, so
    /// the corners stay parallel. The fill is transparent to let the picture through.
    /// </summary>
    private static Node Frame(SKColor color, float width) => new("Edge", Place.Fill(-1, -1, -1, -1))
    {
        new Panel { Color = SKColors.Transparent, StrokeColor = color, StrokeWidth = width, Radius = Radius + 1, TakesTouches = false },
    };
}
