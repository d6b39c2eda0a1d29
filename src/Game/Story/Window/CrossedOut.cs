using Solvira.UI;

namespace Solvira.Home.Story;

/// <summary>
/// Crosses passages of a text out by hand, with a bar for each line that they run over. They stay readable: here, crossing
/// out is how people underline.
/// </summary>
/// <param name="text">Its links named <see cref="Id"/> are crossed out.</param>
internal sealed class CrossedOut(Label text) : Graphic
{
    public const string Id = "st";

    /// <summary>Seconds for a bar.</summary>
    private const float Pace = .15f;

    private static readonly SKColor Ink = SKColor.Parse("#8c3a44").Strong(.62f);

    private double _begun;

    /// <summary>Where the bars lie, in the text's own space.</summary>
    public List<SKRect> Bars { get; } = [];

    private float Written => (float)(Stage.Clock.Time - _begun) / Pace;

    /// <summary>Draws the bars anew, from left to right, one after the other.</summary>
    public void Write() => _begun = Stage.Clock.Time;

    protected override void Created()
    {
        TakesTouches = false;
        text.LaidOut += Measure;
    }

    protected override void Destroyed() => text.LaidOut -= Measure;

    protected override void Update()
    {
        if (Written <= Bars.Count + 1)
            Invalidate();
    }

    protected override void Draw(Painter painter)
    {
        painter.Canvas.Save();
        painter.Canvas.Translate(Node.Pivot.X * painter.Size.X, (1 - Node.Pivot.Y) * painter.Size.Y);
        for (int i = 0; i < Bars.Count && i < Written; i++)
            DrawBar(painter, Bars[i], Math.Min(1, Written - i), i);
        painter.Canvas.Restore();
    }

    /// <summary>A stroke that a hand draws: never quite straight, a little longer than the words.</summary>
    private static void DrawBar(Painter painter, SKRect bar, float share, int seed)
    {
        float end = bar.Left + bar.Width * share;
        using var stroke = new SKPathBuilder();
        stroke.MoveTo(bar.Left - 8, bar.Top + Tremble(1));
        stroke.LineTo(bar.MidX * share + bar.Left * (1 - share), bar.Top + Tremble(2));
        stroke.LineTo(end + 9, bar.Top + Tremble(3));
        stroke.LineTo(end + 5, bar.Bottom + Tremble(4));
        stroke.LineTo(bar.MidX * share + bar.Left * (1 - share), bar.Bottom + Tremble(5));
        stroke.LineTo(bar.Left - 5, bar.Bottom + Tremble(6));
        stroke.Close();
        using SKPath path = stroke.Detach();
        painter.Canvas.DrawPath(path, painter.Fill(Ink));

        float Tremble(int corner) => (Noise.Perlin(seed * 7.3f, corner * 1.7f) - .5f) * 9;
    }

    private void Measure(Label label)
    {
        Bars.Clear();
        float thickness = label.FontSize / 6;
        foreach (TextLink link in label.Links)
        {
            if (link.Id != Id)
            {
                Log.Info("Undefined link: " + link.Id);
                continue;
            }

            foreach (IGrouping<int, TextCharacter> line in Enumerable.Range(link.First, link.Count).Select(label.GetCharacter).GroupBy(static character => character.Line))
            {
                float middle = (line.First().Min.Y + line.First().Max.Y) / 2;
                // Painting counts downwards.
                Bars.Add(new SKRect(line.First().Min.X, -middle - thickness / 2, line.Last().Max.X, -middle + thickness / 2));
            }
        }
    }
}
