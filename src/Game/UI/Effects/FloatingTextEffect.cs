/*
 * Shows a text at a node's position, moves it up while it fades and removes it at the end. Setup
 * builds the text node and puts it into the scene, Start builds the tween sequence for it, and the
 * end of the sequence calls Finish. The text is a node of its own, so the target itself is neither
 * moved nor faded.
 */
namespace Solvira.UI.Effects;

/// <summary>A short text that rises from something. Its size counts as in the board's world: 10 are one unit high.</summary>
public sealed class FloatingTextEffectParameters : IEffectParameters
{
    public string? OverriddenName => null;

    public string Text { get; init; } = "";

    public SKColor Color { get; set; } = SKColors.White;

    public float FontSize { get; set; } = 4;

    /// <summary>Seconds.</summary>
    public float Duration { get; set; } = 1.5f;
}

/// <summary>Lets a text rise from something and fade.</summary>
public sealed class FloatingTextEffect : BaseEffect
{
    private const int SortingOrder = FieldRenderSortingOrders.BoardOverlay;

    private Node? _textObject;
    private float _duration;
    private Tween? _sequence;

    public override void Setup(Node target, IEffectParameters? effectParameters, Action? finishedCallback)
    {
        base.Setup(target, effectParameters, finishedCallback);
        if (effectParameters is not FloatingTextEffectParameters parameters)
            return;
        _duration = parameters.Duration;
        // The default FontSize of 4 gives .4 of a WorldUnit, and the box below is twice as high as
        // that.
        float size = parameters.FontSize * WorldUnit / 10;
        var text = new Node("FloatingTextEffect", Place.Middle(6 * WorldUnit, 2 * size))
        {
            new Canvas { Order = SortingOrder },
            new Label(parameters.Text)
            {
                Style = Theme.Button with { Size = size, Outline = new(Theme.Ink, size / 10) },
                Color = parameters.Color,
                Align = TextAlign.Center,
                ReadsTags = false,
            },
        };
        text.LetsTouchesThrough = true;
        _textObject = EffectScene.Put(target.Stage!, text, target.WorldPosition);
    }

    public override void Start()
    {
        base.Start();
        if (_textObject == null)
            return;
        // Measured from where the target is now, so the text aims at one WorldUnit above it even
        // if the target moved after Setup.
        float rise = Target.WorldPosition.Y + WorldUnit - _textObject.WorldPosition.Y;
        // The fade waits for the first half: with 1.5 seconds, the text stays opaque for .75 and
        // fades during the other .75.
        _sequence = new Sequence()
            .Append(_textObject.MoveTo(_textObject.Position + new Vector2(0, rise), _duration, Ease.OutCubic))
            .Join(_textObject.FadeTo(0, _duration / 2, Ease.InCubic).After(_duration / 2))
            .OnComplete(Finish);
    }

    public override void Update()
    {
    }

    protected override void OnFinished()
    {
        _sequence?.Kill();
        _textObject?.Destroy();
    }
}
