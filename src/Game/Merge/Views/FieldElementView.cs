/*
 * Builds the node tree of an element and switches its signs on and off. Build puts the picture
 * into a body node and the shadow beside it, and signs are added to the body as well, so that they
 * share its movement. Show makes a sign when it is first wanted, and afterwards only turns the
 * kept node on or off. Derived views add their lasting parts through Furnish, which Build calls
 * once the picture is in place.
 */
using Solvira.UI;
using Solvira.UI.Effects;

namespace Tavrel.Core.FieldElements;

/// <summary>What the player sees of an element: its picture, and the signs that stand on it.</summary>
public class FieldElementView : View
{
    /// <summary>
    /// Shared by the tick and the book, which would cover each other if both were active.
    /// </summary>
    private static readonly Place Corner = Place.BottomRight(0, 0, 40, 40);

    private readonly Node _shadow = new("Shadow", Place.Bottom(-16, 124, 60)) { new Picture(ElementArt.Shadow) { TakesTouches = false } };
    private readonly Label _uses = new();
    private FieldElementIconComponent? _iconComponent;
    /// <summary>
    /// This and the sign nodes below are null until Show builds them, so code that touches one
    /// directly has to allow for null.
    /// </summary>
    private Node? _blocker;
    private Node? _bubbleContainer;
    private Node? _mergeableEffect;
    private Node? _checkbox;
    private Node? _storyQuestCheckbox;
    private Node? _maxLevelIcon;
    private Node? _consumableEffect;
    private Node? _consumableUsesIcon;

    public FieldElementView() => Body = new ElementBody(_shadow);

    public event Action? ResetStateEvent;

    public FieldElementAnimationController AnimationController { get; } = new();

    /// <summary>What moves as if it had weight.</summary>
    public ElementBody Body { get; }

    /// <summary>How much of the cell the picture takes.</summary>
    protected virtual float IconScale => .9f;

    /// <summary>
    /// Looked up on first use and then kept, because the icon lies below the view's node only after
    /// Build has put the tree together.
    /// </summary>
    private FieldElementIconComponent Icon => _iconComponent ??= Node.GetBelow<FieldElementIconComponent>()!;

    public static Node Build(FieldElementView view, ElementConfig config)
    {
        // GetIconComponent returns a builder, and the second pair of brackets calls it to make the
        // icon node.
        Node body = new("Body") { view.Body, config.GetIconComponent()() };
        // Runs after the icon was added, so what a derived view adds comes later among the body's
        // children than the picture.
        view.Furnish(body);
        return new("FieldElement")
        {
            new Canvas(),
            view,
            new Animator(FieldElementAnimationController.States),
            view.AnimationController,
            view._shadow,
            body,
        };
    }

    public override void Initialize()
    {
        base.Initialize();
        // The finger finds the cell below.
        Node.LetsTouchesThrough = true;
    }

    /// <summary>
    /// Changes nothing by itself: the presenter listens and sets its State to idle. Without a
    /// listener the call has no effect.
    /// </summary>
    public void ResetState() => ResetStateEvent?.Invoke();

    public void Lock(bool isLocked)
    {
        Icon.SetBlocked(isLocked);
        Show(ref _blocker, isLocked, static () => Sheet("Blocker", ElementArt.Tape, 4));
    }

    public void ShowBubble(bool show)
    {
        // The call with false matters too, as it gives the picture its normal size: .9 of the
        // cell, or 1 for a generator.
        Icon.SetImageScale(show ? .6f : IconScale);
        Show(ref _bubbleContainer, show, static () => Sheet("BubbleContainer", ElementArt.Bubble, 2));
    }

    public void ShowMergeableEffect(bool show)
    {
        // The negative margin lets the glow reach 10 beyond the body on each side.
        Show(ref _mergeableEffect, show, static () => Sheet("MergeableEffect", ElementArt.Glow, -10));
        // Keeps the glow behind the picture. If it was never shown there is no node, and the step
        // is skipped.
        _mergeableEffect?.MoveToBack();
        if (show)
            Body.Push(new(5, 5));
    }

    public void ShowCheckbox(bool show) => Show(ref _checkbox, show, static () => Badge("Checkbox", Corner, Sign.Check, Theme.Good));

    public void ShowStoryQuestIcon(bool show) => Show(ref _storyQuestCheckbox, show, static () => Badge("StoryQuestCheckbox", Corner, Sign.Book, Theme.Main));

    public void ShowMaxLevelIcon(bool show) => Show(ref _maxLevelIcon, show, static () => Badge("MaxLevelIcon", Place.TopRight(0, 0, 36, 36), Sign.Experience, Theme.Gold));

    public void ShowConsumableEffect(bool show) =>
        Show(ref _consumableEffect, show, static () => new("ConsumableEffect", Place.Fill(14, 14, 14, 14)) { ParticleEffects.Glints(4) });

    /// <summary>
    /// The label exists from the start and is only placed here, so SetConsumableUses may be called
    /// before the sign is built.
    /// </summary>
    public void ShowConsumableUsesIcon(bool show) => Show(ref _consumableUsesIcon, show, () => new("ConsumableUsesIcon", Place.BottomLeft(0, 0, 40, 40))
    {
        new Panel { Color = Theme.Calm, Radius = 20, TakesTouches = false },
        Kit.Text(_uses, Theme.Tiny, Theme.OnDark, TextAlign.Center),
    });

    public void SetConsumableUses(int remainingUses) => _uses.Text = $"{remainingUses}";

    /// <summary>A small round sign at the edge of a thing.</summary>
    internal static Node Badge(string name, Place place, Sign sign, SKColor color) => new(name, place)
    {
        new Panel { Color = color, Radius = 20, StrokeColor = Theme.Card, StrokeWidth = 3, TakesTouches = false },
        new Node("Sign", Place.Fill(8, 8, 8, 8)) { new Icon(sign) { Color = Theme.OnDark } },
    };

    /// <summary>Adds what elements of this kind always carry.</summary>
    protected virtual void Furnish(Node body) { }

    /// <summary>Builds a sign when it is shown first: most elements carry none.</summary>
    protected void Show(ref Node? sign, bool show, Func<Node> build)
    {
        // Builds on the first true only; further calls find the field filled and reuse the node.
        if (show)
            sign ??= Body.Node.With(build());
        // Hiding a sign that was never shown leaves the field null and builds nothing.
        sign?.Active = show;
    }

    /// <summary>
    /// One margin serves all four sides: 4 insets the tape, 2 the bubble. The picture takes no
    /// touches, so that they reach the cell.
    /// </summary>
    private static Node Sheet(string name, Sprite sprite, float margin) =>
        new(name, Place.Fill(margin, margin, margin, margin)) { new Picture(sprite) { TakesTouches = false } };
}
