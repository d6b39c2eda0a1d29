namespace Solvira.Engine;

/// <summary>A text in the node's rectangle.</summary>
public sealed class Label : Graphic, ILayoutElement
{
    private static readonly SKTypeface Regular = SKTypeface.FromFamilyName("Noto Sans CJK KR");
    private static readonly SKTypeface Strong = SKTypeface.FromFamilyName("Noto Sans CJK KR", SKFontStyle.Bold);

    public Label(string text = "")
    {
        Text = text;
        TakesTouches = false;
    }

    public string Text { get; set => Change(ref field, value); } = "";

    public TextStyle Style { get; set => Change(ref field, value); } = TextStyle.Default;

    public TextAlign Align { get; set => Change(ref field, value); }

    public VerticalAlign VerticalAlign { get; set => Change(ref field, value); } = VerticalAlign.Middle;

    /// <summary>Off: the text stays on one line unless it has line breaks of its own.</summary>
    public bool Wraps { get; set => Change(ref field, value); } = true;

    public Vector2 PreferredSize(float availableWidth)
    {
        using SKFont font = MakeFont();
        List<string> lines = Lines(font, availableWidth);
        return new(lines.Max(line => font.MeasureText(line)), lines.Count * Style.Size * Style.LineHeight);
    }

    protected internal override void Draw(Painter painter)
    {
        using SKFont font = MakeFont();
        List<string> lines = Lines(font, painter.Size.X);
        float lineHeight = Style.Size * Style.LineHeight;
        float y = (painter.Size.Y - lines.Count * lineHeight) * Share((int)VerticalAlign) + lineHeight / 2 + Style.Size * .36f;
        foreach (string line in lines)
        {
            float x = (painter.Size.X - font.MeasureText(line)) * Share((int)Align);
            painter.Canvas.DrawText(line, x, y, SKTextAlign.Left, font, painter.Fill(Color));
            y += lineHeight;
        }
    }

    private static float Share(int place) => place / 2f;

    private SKFont MakeFont() => new(Style.Bold ? Strong : Regular, Style.Size) { Subpixel = true, Hinting = SKFontHinting.None };

    private List<string> Lines(SKFont font, float width)
    {
        List<string> lines = [];
        foreach (string paragraph in Text.Split('\n'))
        {
            string line = "";
            foreach (string word in paragraph.Split(' '))
            {
                string longer = line.Length == 0 ? word : line + " " + word;
                if (Wraps && line.Length > 0 && font.MeasureText(longer) > width)
                {
                    lines.Add(line);
                    longer = word;
                }

                line = longer;
            }

            lines.Add(line);
        }

        return lines;
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (HasNode)
            Node.MarkLayout();
    }
}
