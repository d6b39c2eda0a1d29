using Solvira.Core.Tutorial;
using Solvira.Core.Tutorial.Config;
using Solvira.UI;

namespace Solvira.Home.Tutorial;

/// <summary>Somebody says one sentence, and a hand, a ring or a hole in the dark shows what it is about.</summary>
public sealed class TutorialWindow : WindowBase, ITemplate
{
    private const float DefaultHighlightRadiusMultiplier = 2;

    /// <summary>Up to here from the lower edge the words would cover what they are about.</summary>
    private const float WordsReach = 460;

    /// <summary>Above the board's information bar, and above all that one can choose from at home.</summary>
    private const float Low = 148, AboveMenu = 560;

    private readonly Label _messageText = new() { Balanced = true };
    private readonly Picture _iconImage = new();
    private readonly Spotlight _dim = new() { Color = SKColors.Black.WithAlpha(204), Softness = 70 };
    private readonly List<(Node Icon, Func<Vector2>? Place)> _icons = [];
    private Node _messagePanel = null!;
    private Node _goOn = null!;
    private Node _screenTouch = null!;
    private Node _pointers = null!;
    private Node? _highlighted;
    private float _radiusMultiplier;
    private float? _messageHeight;

    /// <summary>The player taps to go on.</summary>
    public event Action? OnTargetClicked;

    /// <summary>The control in the hole is gone.</summary>
    public event Action? TargetLost;

    /// <summary>Whether the words leave the menu of the home screen free.</summary>
    public bool IsOverMenu { get; set; }

    public static Node Build()
    {
        var window = new TutorialWindow();
        window._goOn = Kit.Symbol(Sign.Next, 40, Theme.Quiet);
        window._messagePanel = Kit.Row(Gap.M, Kit.Face(window._iconImage, Theme.Well, 150), Kit.Text(window._messageText, Theme.Body with { Size = 42 }).Wide(), window._goOn)
            .On(Surfaces.Card(40), new Padding(Gap.M, Gap.M, Gap.L, Gap.M))
            .At(Place.Bottom(0, 1000, 0));
        window._messagePanel.Add(new ContentFitter());
        window._pointers = new("Pointers");
        window._screenTouch = new("ScreenTouchButton") { new Button(() => window.OnTargetClicked?.Invoke()) };
        Node dim = new("Dim") { window._dim, new TapBeside(() => window.OnTargetClicked?.Invoke()) };
        (dim.Active, window._screenTouch.Active) = (false, false);
        return new(nameof(TutorialWindow)) { window, dim, window._pointers, window._messagePanel, window._screenTouch };
    }

    public void ShowTutorialStep(TutorialStep step)
    {
        _messageHeight = step.MessageHeight;
        _messageText.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.MergeGameTutorial, step.StepId);
        AddressablesUtil.LoadAsset<Sprite>(step.IconSprite, face => _iconImage.Sprite = face);
    }

    /// <summary>Whether a tap anywhere goes on.</summary>
    public void SetScreenTouchButtonActive(bool active) => (_screenTouch.Active, _goOn.Active) = (active, active);

    /// <summary>Darkens everything but a round hole over a control, which can be pressed through it.</summary>
    public void SetHighlight(Node target, float radiusMultiplier)
    {
        (_highlighted, _radiusMultiplier) = (target, radiusMultiplier > 0 ? radiusMultiplier : DefaultHighlightRadiusMultiplier);
        _dim.Node.Active = true;
        PlaceHole(target);
    }

    public void HideHighlight()
    {
        _highlighted = null;
        _dim.Node.Active = false;
    }

    /// <summary>Shows a pointer that stays on its place while the screen changes. Without a place somebody else moves it.</summary>
    public Node SetUpIcon(TutorialAnimationType type, Func<Vector2>? place = null)
    {
        Node icon = _pointers.With(TutorialPointers.Build(type));
        _icons.Add((icon, place));
        return icon;
    }

    public void ClearIcons()
    {
        foreach ((Node icon, _) in _icons)
            icon.Destroy();
        _icons.Clear();
    }

    protected override void Update()
    {
        if (_highlighted is { ActiveInTree: false })
            TargetLost?.Invoke();
        if (_highlighted != null)
            PlaceHole(_highlighted);
        foreach ((Node icon, Func<Vector2>? place) in _icons)
            icon.Position = place?.Invoke() ?? icon.Position;
        PlaceWords();
    }

    private void PlaceHole(Node target)
    {
        _dim.Center = _dim.Node.ToLocal(target.WorldCenter);
        _dim.HoleSize = new(_radiusMultiplier * MathF.Max(target.Width, target.Height));
    }

    /// <summary>The words stand below the board, or above it when they would cover what they are about.</summary>
    private void PlaceWords()
    {
        bool isAbove = !IsOverMenu && _icons.Exists(icon => icon.Icon.Position.Y < WordsReach - Node.Height / 2);
        _messagePanel.AnchorMin = _messagePanel.AnchorMax = _messagePanel.Pivot = new(.5f, isAbove ? 1 : 0);
        _messagePanel.Position = new(0, isAbove ? -150 : _messageHeight ?? (IsOverMenu ? AboveMenu : Low));
    }

    /// <summary>A tap on the dark goes on, so that nobody is locked in.</summary>
    private sealed class TapBeside(Action tapped) : Component, IPointerClick
    {
        public void PointerClick(Pointer pointer) => tapped();
    }
}
