/*
 * Provides the dark overlay for long work, the turning of spinners, and a bridge from bus messages
 * to LoadingManager. LoadingManager builds the overlay when it is first due and from then on
 * switches its node on and off. The bridge holds at most one piece of work, from a show message to
 * the next hide message or to its own end.
 */
namespace Solvira.UI.Loading;

/// <summary>Covers everything while longer work is under way.</summary>
public sealed class SubLoadingScreen : Component, ITemplate
{
    /// <summary>
    /// The ring looks the same at every angle, so the dot on its rim is what makes the turning
    /// visible.
    /// </summary>
    public static Node Build() => new("SubLoadingScreen")
    {
        new Canvas { Layer = SortingLayer.Tutorial, Order = 1000 },
        new Panel { Color = Theme.Shade.WithAlpha(128) },
        new SubLoadingScreen(),
        new Node("Spinner", Place.Middle(120, 120))
        {
            new Panel { Color = SKColors.Transparent, Radius = 60, StrokeColor = Theme.OnDark, StrokeWidth = 14 },
            new Spinner(),
            new Node("Gap", Place.Top(-8, 40, 40)) { new Panel { Color = Theme.Main, Radius = 20 } },
        },
    };
}

/// <summary>Turns its node clockwise.</summary>
public sealed class Spinner : Component
{
    /// <summary>Turns a second.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>
    /// Scaled by the time of the frame, so that the pace does not hang on the frame rate: at Speed
    /// 1 and a Delta of .02 the node turns by 7.2 degrees.
    /// </summary>
    protected override void Update() => Node.Rotation -= 360 * Speed * Stage.Clock.Delta;
}

/// <summary>Lets work that is announced by messages block the input and show the overlay.</summary>
public sealed class SubLoadingEventWrapper : Component
{
    private IMessageBus? _messageBus;
    private IDisposable? _work;

    protected override void Started()
    {
        _messageBus = DiContainer.Get<IMessageBus>();
        _messageBus?.AddListener<ShowSubLoadingScreen>(OnShow);
        _messageBus?.AddListener<HideSubLoadingScreen>(OnHide);
    }

    protected override void Destroyed()
    {
        _messageBus?.RemoveListener<ShowSubLoadingScreen>(OnShow);
        _messageBus?.RemoveListener<HideSubLoadingScreen>(OnHide);
        // If the component goes before the hide message comes, the input would otherwise stay
        // blocked by work that nobody ends.
        _work?.Dispose();
    }

    /// <summary>
    /// A show message while work is held starts nothing, so one hide message is enough however many
    /// shows came before.
    /// </summary>
    private void OnShow(ShowSubLoadingScreen message) => _work ??= LoadingManager.Begin(true);

    private void OnHide(HideSubLoadingScreen message)
    {
        _work?.Dispose();
        // Emptied so that the next show message begins new work.
        _work = null;
    }
}
