namespace Solvira.UI;

public static partial class Kit
{
    public static Node Text(Words words, TextStyle? style = null, SKColor? color = null, TextAlign align = TextAlign.Left)
    {
        Node node = new("Text");
        words.WriteOn(node, style ?? Theme.Body, color ?? Theme.Ink, align);
        return node;
    }

    /// <summary>A sign of the interface, 48 units wide like a letter of a button.</summary>
    public static Node Symbol(Sign sign, float size = 48, SKColor? color = null) =>
        new("Icon", Place.Middle(size, size)) { new Icon(sign) { Color = color ?? Theme.Ink } };

    /// <summary>A currency or a gain with its number.</summary>
    public static Node Amount(Sign sign, Words number, TextStyle? style = null, SKColor? color = null) =>
        Row(10, Symbol(sign, (style ?? Theme.Label).Size * 1.3f, color), Text(number, style ?? Theme.Label, color));

    /// <summary>Time left, always with the same clock.</summary>
    public static Node Timer(Words left, SKColor? color = null) =>
        Row(10, Symbol(Sign.Clock, 35, color ?? Theme.Quiet), Text(left, Theme.Label, color ?? Theme.Quiet));

    /// <summary>A hollow to write in, with a ring around it while the player does.</summary>
    public static Node Field(string name, TextField field, TextStyle? style = null)
    {
        Node ring = new("Ring") { new Panel { Color = SKColors.Transparent, Radius = 24, StrokeColor = Theme.Calm, StrokeWidth = 5, TakesTouches = false } };
        ring.Active = false;
        field.Label.Style = field.Placeholder.Style = style ?? Theme.Speech;
        field.Label.Color = Theme.Ink;
        field.Placeholder.Color = Theme.Quiet;
        field.Padding = new Padding(36, Gap.M);
        field.FocusChanged += focused => ring.Active = focused;
        return new Node(name) { Surfaces.Well(), field, ring }.High(124);
    }
}
