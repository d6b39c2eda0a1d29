/*
 * Slides notifications in from the top edge, one at a time. The platform's Shown event fills a
 * queue, and Update takes the next one only when _shown is empty. Time, a tap and a withdrawal all
 * end in Leave, which empties _shown once the card has slid out. Everything runs on unscaled time,
 * so a slowed or halted game clock does not hold a card back.
 */
namespace Solvira.UI.Popups;

/// <summary>Shows notifications above everything else: one after the other, each until it was read or tapped away.</summary>
public sealed class NotificationBanner : Component
{
    private const float Hidden = 300;
    private const float Margin = 24;
    private const float ReadingTime = 6;

    private readonly Queue<Notification> _coming = new();
    private readonly Label _title = new();
    private readonly Label _text = new();
    private readonly Node _card;
    private Notification? _shown;
    private double _nextLook;
    /// <summary>
    /// The unscaled time at which the shown card goes. Positive infinity means that it is already
    /// on its way out.
    /// </summary>
    private double _leaves;

    private NotificationBanner()
    {
        Node words = Kit.Column(0, Kit.Text(_title, Theme.Name), Kit.Text(_text, Theme.Small, Theme.Quiet)).Wide();
        _card = Kit.Row(Gap.M, Kit.Symbol(Sign.Notice, 56, Theme.Calm), words).On(Surfaces.Card(), new Padding(Gap.L, Gap.M)).At(Place.Top(0, 1000, 0));
        _card.Name = "Card";
        _card.Add(new ContentFitter());
        _card.Add(new Button(Leave));
        _card.Position = new(0, Hidden);
    }

    public static void Install(Stage stage)
    {
        var banner = new NotificationBanner();
        // The highest order in this layer puts the card above the overlay of SubLoadingScreen,
        // which has order 1000 in the same one.
        stage.Scenes.Keep(new Node("Notifications") { new Canvas { Layer = SortingLayer.Tutorial, Order = short.MaxValue }, banner, banner._card });
    }

    protected override void Created()
    {
        Stage.Platform.Notifications.Shown += _coming.Enqueue;
        Stage.Platform.Notifications.Withdrawn += Withdraw;
    }

    protected override void Update()
    {
        Clock clock = Stage.Clock;
        if (clock.UnscaledTime >= _nextLook)
        {
            // Looks about once a second instead of in each frame. As _nextLook starts at 0, the
            // first Update looks at once.
            _nextLook = clock.UnscaledTime + 1;
            Stage.Platform.Notifications.Look(clock.Now);
        }

        if (_shown != null && clock.UnscaledTime >= _leaves)
            Leave();
        if (_shown == null && _coming.TryDequeue(out Notification? next))
            Show(next);
    }

    private void Show(Notification notification)
    {
        _shown = notification;
        // The slide of .28 seconds counts as reading time: a card shown at 10 leaves at 16.
        _leaves = Stage.Clock.UnscaledTime + ReadingTime;
        _title.Text = notification.Title;
        _text.Text = notification.Text;
        _card.MoveTo(new(0, -Margin), .28f, Ease.OutBack).InRealTime();
    }

    private void Leave()
    {
        // A second tap or a withdrawal during the slide must not start another one.
        if (double.IsPositiveInfinity(_leaves))
            return;
        _leaves = double.PositiveInfinity;
        // Cleared only at the end of the slide; otherwise Update would show the next notification
        // on a card that is still moving away.
        _card.MoveTo(new(0, Hidden), .16f, Ease.InCubic).InRealTime().OnComplete(() => _shown = null);
    }

    private void Withdraw(int id)
    {
        if (_shown?.Id == id)
            Leave();
    }
}
