/*
 * Turns the lines of a layout into text blobs, bars and pictures once, in the constructor, and
 * Draw only replays them. Letters pass through one shared builder: Allocate gathers runs as long
 * as their colour stays the same, and Flush closes them into a blob. Places come from the layout,
 * so blobs are drawn at 0, 0 and another text or number of visible characters needs another
 * instance. Dispose releases the blobs, the builder and the blur.
 */
namespace Solvira.Engine;

/// <summary>The letters of a layout as they are drawn: all of them, or as many as have been typed.</summary>
internal sealed class TextInk : IDisposable
{
    private const float BarThickness = .06f;
    private const float StrikeHeight = .3f;
    private const float UnderlineDepth = .13f;

    private readonly TextLayout _layout;
    private readonly List<(SKTextBlob Letters, SKColor? Color)> _letters = [];
    private readonly List<(SKRect Bar, SKColor? Color)> _bars = [];
    private readonly List<(Sprite Picture, SKRect Area)> _pictures = [];
    private readonly SKTextBlobBuilder _builder = new();
    private readonly SKMaskFilter? _blur;
    /// <summary>
    /// Colour of the runs that wait in the builder. Null stands for the colour that Draw receives.
    /// </summary>
    private SKColor? _color;
    private SKRect _bounds;

    public TextInk(TextLayout layout, int visible)
    {
        _layout = layout;
        foreach (Line line in layout.Lines)
        {
            // Lines that typing hasn't reached add no letters, but their room still counts for the
            // bounds.
            AddLine(line, visible);
            var room = SKRect.Create(line.Left, line.Top, line.Width, line.Height);
            // The first line replaces the empty rectangle, since a union with it would stretch the
            // bounds to the origin.
            _bounds = _bounds.IsEmpty ? room : SKRect.Union(_bounds, room);
        }

        // Allocate flushes only when the colour changes, so the runs of the last colour still wait
        // in the builder.
        Flush();
        // Room for outlines, shadows and letters that lean out of their line.
        _bounds.Inflate(layout.Lines[0].Size, layout.Lines[0].Size);
        // A shadow without blur leaves the filter null and is drawn with sharp edges.
        if (layout.Shaped.Style.Shadow is { Blur: > 0 } shadow)
            _blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shadow.Blur);
    }

    public void Draw(Painter painter, SKColor color)
    {
        TextStyle style = _layout.Shaped.Style;
        float opacity = painter.Opacity * color.Alpha / 255;
        // Without outline and shadow no such layers lie on top of each other, so the cost of a
        // separate picture is saved.
        if (opacity == 1 || (style.Outline == null && style.Shadow == null))
        {
            DrawAll(painter, color);
            return;
        }

        // Letters, outline and shadow fade as one picture.
        int state = painter.Canvas.SaveLayer(_bounds, painter.Fade(opacity));
        painter.Enter(painter.Size, 1);
        // The layer already fades by the whole opacity. Were the colour's alpha kept here, text at
        // alpha .5 would end at .25.
        DrawAll(painter, color.WithAlpha(255));
        painter.Canvas.RestoreToCount(state);
    }

    public void Dispose()
    {
        foreach ((SKTextBlob letters, _) in _letters)
            letters.Dispose();
        _builder.Dispose();
        _blur?.Dispose();
    }

    /// <summary>
    /// Paints from back to front: shadow, outline, letters, bars, pictures. A strike therefore lies
    /// over its letters.
    /// </summary>
    private void DrawAll(Painter painter, SKColor color)
    {
        SKCanvas canvas = painter.Canvas;
        if (_layout.Shaped.Style.Shadow is { } shadow)
        {
            SKPaint paint = painter.Fill(shadow.Color);
            paint.MaskFilter = _blur;
            canvas.Translate(0, shadow.Down);
            DrawShape(canvas, paint);
            canvas.Translate(0, -shadow.Down);
            // The paint comes from the painter. A filter left on it would blur whatever is filled
            // with it next.
            paint.MaskFilter = null;
        }

        if (_layout.Shaped.Style.Outline is { } outline)
        {
            // Half of the line disappears below the letters.
            SKPaint paint = painter.Stroke(outline.Color, outline.Width * 2);
            paint.StrokeJoin = SKStrokeJoin.Round;
            DrawShape(canvas, paint);
            paint.StrokeJoin = SKStrokeJoin.Miter;
        }

        foreach ((SKTextBlob letters, SKColor? own) in _letters)
            canvas.DrawText(letters, 0, 0, painter.Fill(Tint(color, own)));
        foreach ((SKRect bar, SKColor? own) in _bars)
            canvas.DrawRect(bar, painter.Fill(Tint(color, own)));
        // A picture keeps its own colours and takes only the alpha of the text's colour.
        foreach ((Sprite picture, SKRect area) in _pictures)
            canvas.DrawImage(picture.Image, area, Painter.Smooth, painter.Fade(painter.Opacity * color.Alpha / 255f));
    }

    /// <summary>A colour from a tag fades with the text.</summary>
    private static SKColor Tint(SKColor color, SKColor? own) =>
        own is { } tag ? tag.WithAlpha((byte)(tag.Alpha * color.Alpha / 255)) : color;

    /// <summary>
    /// Draws letters and bars with one paint, so colours from tags don't reach shadow or outline.
    /// Pictures have neither.
    /// </summary>
    private void DrawShape(SKCanvas canvas, SKPaint paint)
    {
        foreach ((SKTextBlob letters, _) in _letters)
            canvas.DrawText(letters, 0, 0, paint);
        foreach ((SKRect bar, _) in _bars)
            canvas.DrawRect(bar, paint);
    }

    private void AddLine(Line line, int visible)
    {
        List<Cell> cells = _layout.Shaped.Cells;
        // Whichever comes first ends the line. For cells 10 to 20 cut at 15, 12 visible characters
        // draw 10 and 11; with 5 visible the end lies before the start and the loop doesn't run.
        int end = Math.Min(line.CutAt < 0 ? line.End : line.CutAt, visible);
        for (int first = line.First; first < end;)
        {
            int next = first + 1;
            // A run can go on over several lines, so only its cells within this line are taken
            // together.
            while (next < end && cells[next].Run == cells[first].Run)
                next++;
            AddRun(line, first, next);
            first = next;
        }

        // The dots appear once everything before the cut has been typed.
        if (line.CutAt >= 0 && visible >= line.CutAt)
            AddEllipsis(line);
    }

    /// <summary>
    /// Expects at least one cell, all of the same run and line.
    /// </summary>
    private void AddRun(Line line, int first, int end)
    {
        List<Cell> cells = _layout.Shaped.Cells;
        TextRun run = _layout.Shaped.Runs[cells[first].Run];
        float left = _layout.LeftOf(first), right = _layout.RightOf(end - 1);
        float size = run.Format.Size * _layout.Scale;
        if (run.Format.Picture is { } picture)
        {
            // The layout fixed the width, and the height follows from the picture's proportions:
            // 20 wide for a picture of 40 by 80 gives 40. It is centred in the line.
            float height = (right - left) * picture.Size.Y / picture.Size.X;
            _pictures.Add((picture, SKRect.Create(left, line.Top + (line.Height - height) / 2, right - left, height)));
        }

        if (run.Format.Struck)
            AddBar(left, right, line.Baseline - StrikeHeight * size, size, run.Format.Color);
        if (run.Format.Underlined)
            AddBar(left, right, line.Baseline + UnderlineDepth * size, size, run.Format.Color);
        // Tabs and control characters have no glyphs but can be underlined or struck, so this
        // comes after the bars.
        if (run.Glyphs == null)
            return;
        // The glyphs of neighbouring cells follow each other in the run. Cells with glyphs 4 to 5
        // and 5 to 7 need room for 3.
        SKRawRunBuffer<SKPoint> buffer = Allocate(run, run.Format.Color, cells[end - 1].GlyphEnd - cells[first].Glyph, new(left, line.Baseline), right);
        int filled = 0;
        // Each cell starts where the layout put it, which brings in the letter spacing that its
        // width contains.
        for (int i = first; i < end; i++)
            filled = Fill(buffer, filled, run, cells[i], new(_layout.LeftOf(i), line.Baseline));
    }

    /// <summary>The dots take the colour of the last letter before them.</summary>
    private void AddEllipsis(Line line)
    {
        // Never null here: the layout shapes the dots before it sets CutAt on a line.
        ShapedText dots = _layout.Ellipsis!;
        Cell cell = dots.Cells[0];
        TextRun run = dots.Runs[0];
        SKColor? color = line.CutAt > line.First ? _layout.Shaped.Runs[_layout.Shaped.Cells[line.CutAt - 1].Run].Format.Color : null;
        float right = line.Left + line.Width;
        // The line's width includes the dots, so they are set back from its right end. Left 10,
        // width 90 and dots of 12 put them at 88.
        var place = new SKPoint(right - cell.Width * _layout.Scale, line.Baseline);
        Fill(Allocate(run, color, cell.GlyphEnd, place, right), 0, run, cell, place);
    }

    private void AddBar(float left, float right, float middle, float size, SKColor? color)
    {
        // The bar lies evenly around its middle: at size 50 it is 3 thick, 1.5 to each side.
        float half = size * BarThickness / 2;
        _bars.Add((new SKRect(left, middle - half, right, middle + half), color));
    }

    private SKRawRunBuffer<SKPoint> Allocate(TextRun run, SKColor? color, int glyphs, SKPoint start, float right)
    {
        // A blob is drawn with one paint, so other colours need a new one. Flush stores the old
        // colour and must run before it is replaced.
        if (_color != color)
            Flush();
        _color = color;
        float size = run.Format.Size * _layout.Scale;
        // A generous box, as glyphs may reach beyond their widths. Size 20 on a baseline at 100
        // spans 60 to 120.
        var bounds = new SKRect(start.X - size, start.Y - 2 * size, right + size, start.Y + size);
        return _builder.AllocateRawPositionedRun(run.Face!.At(size), glyphs, bounds);
    }

    /// <summary>
    /// Writes the cell's glyphs from index filled on and returns the next free index, which the
    /// caller passes in for the next cell.
    /// </summary>
    private int Fill(SKRawRunBuffer<SKPoint> buffer, int filled, TextRun run, Cell cell, SKPoint place)
    {
        GlyphRun glyphs = run.Glyphs!;
        float size = run.Format.Size * run.Face!.Scale * _layout.Scale;
        for (int i = cell.Glyph; i < cell.GlyphEnd; i++, filled++)
        {
            buffer.Glyphs[filled] = glyphs.Glyphs[i];
            // Pens count from the start of the run, so the pen of the cell's first glyph is
            // subtracted to make them relative to the cell's place.
            buffer.Positions[filled] = new(
                place.X + (glyphs.Pens[i] - glyphs.Pens[cell.Glyph] + glyphs.Offsets[i].X) * size,
                place.Y + glyphs.Offsets[i].Y * size);
        }

        return filled;
    }

    /// <summary>Everything of one colour is drawn in one go.</summary>
    private void Flush()
    {
        // Build empties the builder and returns null when nothing was gathered, as before the
        // first run.
        if (_builder.Build() is { } letters)
            _letters.Add((letters, _color));
    }
}
