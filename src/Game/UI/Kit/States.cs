namespace Solvira.UI;

/// <summary>What a thing on a tile is to the player.</summary>
public enum Standing
{
    Normal,
    Chosen,
    Claimable,

    /// <summary>The picture stays visible; what opens it stands below.</summary>
    Locked,
    UsedUp,
}

public static partial class Kit
{
    /// <summary>How far something is; the number stands beside it once.</summary>
    public static Node Progress(Gauge gauge, float height = 22)
    {
        Node fill = new("Fill") { new Panel { Radius = height / 2, Texture = Theme.FinePaper } };
        gauge.Fill = fill;
        return new("Progress", Place.Fill()) { gauge, new LayoutElement { MinHeight = height }, new Panel { Color = Theme.Line, Radius = height / 2 }, fill };
    }

    /// <summary>How far something is, with its number. Below each other, all bars end at the same place.</summary>
    public static Node Progress(Gauge gauge, Label number)
    {
        Node words = Text(number, Theme.Label, Theme.Quiet, TextAlign.Right);
        words.Add(new LayoutElement { MinWidth = 116 });
        Node row = Row(Gap.M, Progress(gauge).Wide().At(Place.MiddleRow(22)), words);
        row.Get<HorizontalGroup>()!.Align = Align.Middle;
        return row;
    }

    /// <summary>Pale rows where the rows will be. They wait a moment, so that a quick answer does not flicker.</summary>
    public static Node Loading(int rows = 3)
    {
        Node list = new("Loading") { new Patience(), new VerticalGroup { Spacing = Gap.S } };
        for (int i = 0; i < rows; i++)
        {
            Node row = new("Row", Place.TopRow(0, 162))
            {
                new Panel { Color = Theme.Card, Radius = 22 },
                new Node("Picture", Place.Left(20, 90, 90)) { new Panel { Color = Theme.Well, Radius = 16 } },
                new Node("Name", Place.TopRow(50, 18, 130, Gap.L)) { new Panel { Color = Theme.Well, Radius = 9 } },
                new Node("Line", Place.TopRow(88, 18, 130, 84)) { new Panel { Color = Theme.Well, Radius = 9 } },
            };
            row.Alpha = MathF.Max(.1f, .65f - i * .18f);
            list.Add(row);
        }

        return list;
    }

    /// <summary>Nothing to show: one painted thing, one sentence, and the button that changes it. An error looks the same.</summary>
    public static Node Empty(Picture thing, Words words, Node? button = null)
    {
        Node empty = new("Empty")
        {
            new VerticalGroup { Padding = new Padding(26, 64, 26, 26), Spacing = Gap.M },
            new Node("Thing", Place.Middle(160, 160)) { thing },
            Text(words, align: TextAlign.Center),
            Space(),
        };
        if (button != null)
            empty.Add(button);
        return empty;
    }
}

/// <summary>Fills a bar: gold on the way, green when it is full.</summary>
public sealed class Gauge : Component
{
    public float Value
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            if (IsActive)
                Show();
        }
    }

    /// <summary>The colour of the bar; left out, it turns from gold to green when it is full.</summary>
    public SKColor? Color { get; set; }

    internal Node? Fill { get; set; }

    protected override void OnEnabled() => Show();

    protected override void Resized() => Show();

    private void Show()
    {
        if (Fill == null)
            return;
        Fill.Active = Value > 0;
        // Never shorter than high, or its round ends would be cut.
        float share = Node.Width > 0 ? MathF.Max(Value, MathF.Min(1, Node.Height / Node.Width)) : Value;
        Fill.AnchorMax = new(share, 1);
        Fill.Get<Panel>()!.Color = Color ?? (Value >= 1 ? Theme.Good : Theme.Gold);
    }
}

/// <summary>Shows on a tile what it is to the player.</summary>
public sealed class StandingMark : Component
{
    private Node? _mark;
    private Tween? _bounce;

    public Standing Standing
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (IsActive)
                Show();
        }
    }

    /// <summary>What fades when it is used up; left out, the whole tile.</summary>
    public Node? Thing { get; set; }

    public float Radius { get; set; } = 28;

    protected override void OnEnabled() => Show();

    protected override void OnDisabled() => _bounce?.Kill();

    private void Show()
    {
        _mark?.DestroyNow();
        _mark = Standing switch
        {
            Standing.Chosen => Ring(Theme.Calm, 9),
            Standing.Claimable => Ring(Theme.Gold, 6),
            Standing.Locked => Padlock(),
            _ => null,
        };
        if (_mark != null)
            Node.Add(_mark);
        (Thing ?? Node).Alpha = Standing == Standing.UsedUp ? .4f : 1;
        _bounce?.Kill();
        Node.Scale = Vector2.One;
        if (Standing == Standing.Claimable)
            _bounce = Node.Change(2, share => Node.Scale = new(1 + .1f * Swell(share * 2)), Ease.Linear).Repeat();
    }

    /// <summary>Grows twice for half a second, and rests for one.</summary>
    private static float Swell(float seconds) => seconds < 1 ? MathF.Pow(MathF.Sin(seconds * 2 * MathF.PI), 2) : 0;

    private Node Ring(SKColor color, float width) => new("Ring", Place.Fill(-1, -1, -1, -1))
    {
        new LayoutElement { Ignored = true },
        new Panel { Color = SKColors.Transparent, StrokeColor = color, StrokeWidth = width, Radius = Radius + 1, TakesTouches = false },
    };

    private Node Padlock() => new("Lock")
    {
        new LayoutElement { Ignored = true },
        new Panel { Color = Theme.Shade.Strong(.52f), Radius = Radius, TakesTouches = false },
        new Node("Disc", Place.Middle(76, 76)) { new Panel { Color = Theme.Shade.Strong(.5f), Radius = 38, TakesTouches = false } },
        Kit.Symbol(Sign.Lock, 50, Theme.OnDark),
    };
}

/// <summary>Shows its node only when the wait grows long.</summary>
internal sealed class Patience : Component
{
    protected override void OnEnabled()
    {
        Node.Alpha = 0;
        Node.FadeTo(1, .2f).After(.3f);
    }
}
