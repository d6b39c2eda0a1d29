namespace Solvira.UI;

/// <summary>How much a button asks to be pressed.</summary>
public enum Look
{
    /// <summary>The next step; one a screen.</summary>
    Main,

    /// <summary>The same action repeated in a list.</summary>
    Calm,

    /// <summary>A way out, or an aside.</summary>
    Quiet,

    /// <summary>Says why not.</summary>
    Off,
}

public static partial class Kit
{
    /// <summary>A button that says what happens.</summary>
    public static Node Button(string name, Button button, Words words, Look look = Look.Main, float height = 120) =>
        Button(name, button, look, height, Text(words, height < 110 ? Theme.SmallButton : Theme.Button, align: TextAlign.Center));

    /// <summary>A button whose label is its price.</summary>
    public static Node Price(string name, Button button, Sign currency, Words price, Look look = Look.Main, float height = 120) =>
        Button(name, button, look, height, Symbol(currency), Text(price, height < 110 ? Theme.SmallButton : Theme.Button));

    /// <summary>A button with anything on it.</summary>
    public static Node Button(string name, Button button, Look look, float height, params ReadOnlySpan<Node> label)
    {
        float radius = MathF.Min(34, height * .34f);
        Panel edge = new() { Radius = radius };
        Panel surface = new() { Radius = radius };
        Node face = Fill(new Node("Face") { surface, new HorizontalGroup { Spacing = 10, Padding = new Padding(Gap.M, 4), Align = Align.Middle } }, label);
        var room = new VerticalGroup();
        var paint = new ButtonLook(button, edge, surface, room) { Look = look };
        button.Face = face;
        button.AlphaWhenOff = 1;
        button.StateChanged = paint.Paint;
        face.Add(new LayoutElement { MinHeight = height - ButtonLook.Edge, FlexibleHeight = 1 });
        return new Node(name) { edge, room, button, paint, face };
    }

    /// <summary>A round button with one sign; the finger gets 96 units whatever is drawn.</summary>
    public static Node Disc(string name, Button button, Sign sign, bool dark = false, float size = 96)
    {
        Node face = new("Face", Place.Middle(size, size))
        {
            new Panel { Color = dark ? Theme.Shade.Strong(.66f) : Theme.Card, Radius = size / 2, Shadow = dark ? null : Surfaces.Shade(.26f, 5, 8) },
            Symbol(sign, size * .56f, dark ? Theme.OnDark : Theme.Ink),
        };
        button.Face = face;
        return new(name, Place.Middle(96, 96)) { button, face };
    }

    public static Node Close(Button button)
    {
        Node face = new("Face", Place.Middle(72, 72)) { new Panel { Color = Theme.Well, Radius = 36 }, Symbol(Sign.Close, 40) };
        button.Face = face;
        return new("CloseButton", Place.TopRight(20, 20, 96, 96)) { new LayoutElement { Ignored = true }, button, face };
    }

    /// <summary>Something waits: a number where it can be counted, else a dot. It sits on the upper right corner of its parent.</summary>
    public static Node Badge(Words? count = null)
    {
        float size = count == null ? 34 : 54;
        Node badge = new("Badge", Place.At(Vector2.One, size, size, size * .2f, size * .2f))
        {
            new LayoutElement { Ignored = true, MinWidth = size },
            new Panel { Color = Theme.Alert, Radius = size / 2, StrokeColor = Theme.OnDark, StrokeWidth = 4, TakesTouches = false },
        };
        if (count == null)
            return badge;
        badge.Add(new ContentFitter { Width = true, Height = false });
        badge.Add(new HorizontalGroup { Padding = new Padding(20, 0), Align = Align.Middle });
        badge.Add(Text(count.Value, Theme.Tiny, Theme.OnDark, TextAlign.Center));
        return badge;
    }
}

/// <summary>Paints a button: those that ask to be pressed stand on a darker edge, the others lie flat.</summary>
public sealed class ButtonLook(Button button, Panel edge, Panel surface, VerticalGroup room) : Component
{
    internal const float Edge = 7;

    /// <summary>What the button looks like while it reacts. Switched off, it always looks so.</summary>
    public Look Look
    {
        get;
        set
        {
            field = value;
            if (IsActive)
                Paint();
        }
    }

    internal void Paint()
    {
        Look look = button.Reacts ? Look : Look.Off;
        (SKColor color, SKColor ink) = look switch
        {
            Look.Main => (Theme.Main, Theme.OnDark),
            Look.Calm => (Theme.Calm, Theme.OnDark),
            Look.Quiet => (Theme.Well, Theme.Ink),
            _ => (Theme.Well.Strong(.7f), Theme.Quiet),
        };
        bool stands = look is Look.Main or Look.Calm;
        edge.Color = stands ? color.Mix(SKColor.Parse("#2f2547"), .34f) : SKColors.Transparent;
        edge.Shadow = stands ? Surfaces.Shade(.22f, 6, 8) : null;
        surface.Color = color;
        surface.Texture = stands ? Theme.FinePaper : null;
        room.Padding = new Padding(0, 0, 0, stands ? Edge : 0);
        button.Depth = stands ? Edge - 2 : 0;
        foreach (Label label in surface.Node.GetAll<Label>())
            label.Color = ink;
        foreach (Icon icon in surface.Node.GetAll<Icon>())
            icon.Color = ink;
    }
}
