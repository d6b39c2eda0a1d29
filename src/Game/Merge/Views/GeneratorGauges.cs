/*
 * Draws the two gauges of a generator: a clock for the time it waits and a battery for what it
 * holds. Each is started with a bindable value, subscribes its Show to it and lets go of the value
 * it followed before. The nodes begin inactive, and disabling one ends its subscription, so it has
 * to be started again to follow anything. GaugeArt paints their sprites in memory.
 */
using Solvira.UI;

namespace Tavrel.Core.FieldElements;

/// <summary>A clock that runs full while a generator rests.</summary>
public sealed class GeneratorTimerComponent(Picture fill) : Component
{
    /// <summary>
    /// Null while the clock follows nothing.
    /// </summary>
    private Bindable<float>? _remainChargeTime;
    private float _remainFullTime;

    public static Node Build()
    {
        var fill = new Picture(GaugeArt.Disc(Theme.Gold)) { FillFrom = FillFrom.Clockwise, TakesTouches = false };
        Node timer = new("Timer", GaugeArt.Place)
        {
            new Picture(GaugeArt.Disc(Theme.Shade)) { TakesTouches = false },
            new GeneratorTimerComponent(fill),
            new Node("Fill", Place.Fill(5, 5, 5, 5)) { fill },
            new Node("Clock", Place.Fill(9, 9, 9, 9)) { new Icon(Sign.Clock) { Color = Theme.OnDark } },
        };
        timer.Active = false;
        return timer;
    }

    /// <summary>Follows a time that runs out, and hides when it has.</summary>
    public void StartTimer(Bindable<float> remaining, float full)
    {
        // Nothing is left to wait for, so the call changes nothing: a hidden clock stays hidden,
        // and a running one keeps the value it follows.
        if (remaining.Value <= 0)
            return;
        Node.Active = true;
        // The presenter's checks may start the clock again with the same value; without this step
        // Show would be subscribed twice, or two values would drive one picture.
        _remainChargeTime?.Unsubscribe(Show);
        // Set before the subscription, because Show divides by it.
        _remainFullTime = full;
        _remainChargeTime = remaining;
        remaining.Subscribe(Show, true);
    }

    protected override void OnDisabled()
    {
        // HideTimer and a time that has run out both end here, so a hidden clock no longer
        // listens.
        _remainChargeTime?.Unsubscribe(Show);
        _remainChargeTime = null;
        _remainFullTime = 0;
    }

    /// <summary>
    /// With 30 of 120 seconds left the fill is 1 - .25 = .75, which is step 90 of 120. At 29.7
    /// seconds the product is 90.3 and rounds to 90 again, so the amount stays the same.
    /// </summary>
    private void Show(float remaining)
    {
        if (remaining <= 0)
            Node.Active = false;
        else
            // Steps that can be seen: the picture of a still board is not drawn anew.
            fill.FillAmount = MathF.Round((1 - remaining / _remainFullTime) * 120) / 120;
    }
}

/// <summary>A battery that shows in five steps how much a generator holds.</summary>
public sealed class GeneratorBatteryComponent(Picture battery) : Component
{
    /// <summary>
    /// Painted once and shared by the batteries. The index is the level, 0 to 4, so the count has
    /// to agree with the upper limit in LevelOf.
    /// </summary>
    private static readonly Sprite[] BatterySprites = [.. Enumerable.Range(0, 5).Select(static level => GaugeArt.Battery(level, Theme.Gold))];
    private static readonly Sprite[] BatteryBoosterSprites = [.. Enumerable.Range(0, 5).Select(static level => GaugeArt.Battery(level, SKColor.Parse("#b58cf0")))];

    private Sprite[] _currentBatterySprites = BatterySprites;
    private Bindable<int>? _currentCapacity;
    private int _fullCapacity;

    public static Node Build()
    {
        var battery = new Picture { TakesTouches = false };
        Node node = new("Battery", GaugeArt.Place) { battery, new GeneratorBatteryComponent(battery) };
        node.Active = false;
        return node;
    }

    /// <summary>Follows what a generator holds.</summary>
    public void StartBatteryState(Bindable<int> current, int full)
    {
        // Unlike the clock, the battery has no early return: one that holds 0 is shown as empty.
        Node.Active = true;
        _currentCapacity?.Unsubscribe(Show);
        // Has to be known before Show runs, since the level is worked out from it.
        _fullCapacity = full;
        _currentCapacity = current;
        current.Subscribe(Show, true);
    }

    public void SetBatteryBoosterMode(bool booster)
    {
        _currentBatterySprites = booster ? BatteryBoosterSprites : BatterySprites;
        // The held amount does not change with the mode, so nothing else would prompt a redraw.
        // Before the battery is started only the set is exchanged, and the next Show uses it.
        if (_currentCapacity != null)
            Show(_currentCapacity.Value);
    }

    protected override void OnDisabled()
    {
        // The chosen sprite set is kept, so booster mode outlasts a time of being hidden.
        _currentCapacity?.Unsubscribe(Show);
        _currentCapacity = null;
        _fullCapacity = 0;
    }

    /// <summary>0 for empty, then a step for each quarter that has begun.</summary>
    internal static int LevelOf(int current, int full) => full <= 0 || current <= 0 ? 0 : Math.Min(4, (int)Math.Ceiling(4f * current / full));

    /// <summary>
    /// Holding 3 of 10 gives 1.2, rounded up to level 2; 12 of 10 would give 5 and is held at 4,
    /// which keeps the index inside the array.
    /// </summary>
    private void Show(int current) => battery.Sprite = _currentBatterySprites[LevelOf(current, _fullCapacity)];
}

/// <summary>What the gauges of generators are painted with.</summary>
internal static class GaugeArt
{
    private const int Size = 96;

    /// <summary>Both gauges stand in the same corner; the clock covers the battery.</summary>
    public static readonly Place Place = Place.BottomRight(-2, -2, 46, 46);

    public static Sprite Disc(SKColor color) => Paint((canvas, paint) =>
    {
        paint.Color = color;
        canvas.DrawCircle(Size / 2f, Size / 2f, Size / 2f, paint);
    });

    /// <summary>A bolt that fills from below.</summary>
    public static Sprite Battery(int level, SKColor color) => Paint((canvas, paint) =>
    {
        paint.Color = Theme.Shade;
        canvas.DrawCircle(Size / 2f, Size / 2f, Size / 2f, paint);
        // Moves the origin to the middle of the disc, so the clip below counts from there.
        canvas.Translate(Size / 2f, Size / 2f);
        canvas.Scale(1.15f);
        using SKPath bolt = SKPath.ParseSvgPathData(Sign.Energy.Layers[0].Path);
        // The whole bolt is drawn faintly first, so that the empty part stays visible above the
        // filled one.
        paint.Color = Theme.OnDark.WithAlpha(70);
        canvas.DrawPath(bolt, paint);
        // The y axis points down, so the upper edge rises by 15 a level: 30 at level 0, which
        // leaves nothing, 0 at level 2 for the lower half, and -30 at level 4 for the full height.
        canvas.ClipRect(new SKRect(-30, 30 - 15 * level, 30, 30));
        paint.Color = color;
        canvas.DrawPath(bolt, paint);
    });

    private static Sprite Paint(Action<SKCanvas, SKPaint> paint)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(Size, Size));
        using var brush = new SKPaint { IsAntialias = true };
        paint(surface.Canvas, brush);
        // The snapshot stays usable after the surface is disposed on return.
        return new Sprite(surface.Snapshot());
    }
}
