/*
 * Paints people and animals from the recipes of a PeopleBook and cuts smaller pictures from the
 * results. Paint picks the path for a person or an animal and finishes the sheet with Varnish and
 * the view's light; PaintGroups and PaintLittle call it and dispose of the figures they got.
 * Thumbnail, Tile and LittleHead leave the painting they are given undisposed, so one painting can
 * serve several cuts. Their crop numbers are pixels of a particular source: a full portrait for
 * the first two, the result of PaintLittle for the last.
 */
using Solvira.Studio.Painting;

namespace Solvira.Studio.People;

/// <summary>Turns "who, feeling, view" into a picture on a transparent ground.</summary>
internal sealed class PortraitPainter(PeopleBook book)
{
    private static readonly SKSizeI Size = new(Figure.Width, Figure.Height);

    public SKBitmap Paint(string who, string emotion, View view)
    {
        using SKBitmap sheet = Pictures.Sheet(Size.Width, Size.Height);
        using var canvas = new SKCanvas(sheet);
        if (book.IsAnimal(who))
            PaintAnimal(canvas, who, emotion, view);
        else
            PaintPerson(canvas, who, emotion, view);
        return Varnish.Over(sheet, book.Light(view.Light));
    }

    /// <summary>Head and shoulders on a square.</summary>
    public static SKBitmap Thumbnail(SKBitmap portrait)
    {
        const int side = 256, width = 600;
        // The crop starts 24 pixels above the figure, within 0 to 400: a top of 150 gives 126, a
        // top of 10 gives 0.
        float top = Math.Clamp(Pictures.Bounds(portrait).Top - 24, 0, 400);
        return Pictures.Compose(side, side, SKColors.Transparent, canvas => canvas.Put(portrait, SKRect.Create(210, top, width, width), new(0, 0, side, side)));
    }

    /// <summary>Somebody down to the hips, to show clothes.</summary>
    public static SKBitmap Tile(SKBitmap portrait)
    {
        const int width = 360, height = 480;
        // The crop follows the top of the head, so tall and short people sit alike in the tile.
        // Both sides shrink by about .45: 800 to 360 and 1066 to 480.
        float top = Math.Max(0, Pictures.Bounds(portrait).Top - 20);
        return Pictures.Compose(width, height, SKColors.Transparent, canvas => canvas.Put(portrait, SKRect.Create(112, top, 800, 1066), new(0, 0, width, height)));
    }

    /// <summary>Friends side by side, with their hands to themselves; those at the sides stand behind and look to the middle.</summary>
    public IEnumerable<SKBitmap> PaintGroups(string skin, params string[][] groups)
    {
        (string Who, bool LooksRight)[] views = [.. groups.SelectMany(Views).Distinct()];
        // Each pairing of person and direction is painted once, even when several groups show it.
        // Nothing is painted until the caller begins to read the sequence.
        var figures = views.SelectAtOnce(view => (View: view, Picture: Paint(view.Who, "happy", new(skin, "ease", view.LooksRight))))
            .ToDictionary(figure => figure.View, figure => figure.Picture);
        foreach (string[] group in groups)
            yield return Group([.. Views(group).Select(figure => figures[figure])]);
        // Later groups draw on the same figures, so they are freed only after the last group. The
        // caller has to read the sequence to its end for this to run.
        foreach (SKBitmap figure in figures.Values)
            figure.Dispose();

        // In a group of four the limit is 1.5, so places 0 and 1 look right; in a group of five it
        // is 2, and the middle one does not look right.
        static IEnumerable<(string Who, bool LooksRight)> Views(string[] group) => group.Select((who, place) => (who, place < (group.Length - 1) / 2f));
    }

    private static SKBitmap Group(SKBitmap[] figures)
    {
        const int width = 1040, height = 520;
        float middle = (figures.Length - 1) / 2f;
        return Pictures.Compose(width, height, SKColors.Transparent, canvas =>
        {
            // Four figures stand 195 apart, six stand 130 apart, so larger groups overlap more.
            float step = (width - 260f) / figures.Length;
            // The outermost are painted first, so those nearer the middle cover them.
            foreach (var (place, figure) in figures.Index().OrderByDescending(figure => Math.Abs(figure.Index - middle)))
            {
                // For the first of four, place - middle is -1.5: the size is 520 - 27 = 493 and
                // left is 520 - 292.5 - 246.5 = -19. Such a square may reach over the edge of the
                // sheet.
                float size = 520 - 18 * Math.Abs(place - middle), left = width / 2f + (place - middle) * step - size / 2;
                canvas.Put(figure, SKRect.Create(0, 30, 1024, 1024), SKRect.Create(left, height - size, size, size));
            }
        });
    }

    /// <summary>A little figure that is mostly head, down to the hips.</summary>
    public SKBitmap PaintLittle(string who)
    {
        const int width = 512, height = 576;
        using SKBitmap figure = Paint(who, "happy", new(Stance: "ease", Head: 1.7f));
        SKRectI box = Pictures.Bounds(figure);
        // The crop of 864 x 972 has the proportions of 512 x 576, so the figure isn't distorted.
        float top = Math.Max(0, box.Top - 16);
        return Pictures.Compose(width, height, SKColors.Transparent, canvas => canvas.Put(figure, SKRect.Create(80, top, 864, 972), new(0, 0, width, height)));
    }

    /// <summary>The head of the little figure on a square.</summary>
    public static SKBitmap LittleHead(SKBitmap little)
    {
        // The upper 512 x 512 is the full width of what PaintLittle returns, here halved.
        const int side = 256;
        return Pictures.Compose(side, side, SKColors.Transparent, canvas => canvas.Put(little, SKRect.Create(0, 0, 512, 512), new(0, 0, side, side)));
    }

    /// <summary>The jackdaw that sits on the board of the title.</summary>
    public SKBitmap PaintJackdaw()
    {
        using SKBitmap sheet = Pictures.Sheet(460, 640);
        using var canvas = new SKCanvas(sheet);
        // Moves the origin on which the animal is drawn into this smaller sheet.
        canvas.Translate(236, 300);
        new Animal(new(canvas), book.Animals, book.Mood("default", "momo-animal")).Paint("jackdaw");
        return Varnish.Over(sheet, book.Light("day"));
    }

    private void PaintPerson(SKCanvas canvas, string who, string emotion, View view)
    {
        try
        {
            var figure = new Figure(new(canvas), book, who, book.Mood(emotion, who), view);
            // A head of 1.7 moves the figure down by .7 * 420 = 294, a head of 1 not at all. Since
            // the shift comes before the rotation, the pivot moves along with the figure.
            canvas.Translate(0, (view.Head - 1) * 420); // A large head needs room above.
            canvas.RotateDegrees(figure.Lean, Size.Width / 2f, Size.Height);
            figure.Paint();
        }
        catch (Exception mistake) when (mistake is KeyNotFoundException or FormatException)
        {
            // Adds who and which skin to a mistake in the recipes and keeps the first exception
            // inside. Other kinds of exception pass through unchanged.
            throw new FormatException($"{who} in \"{view.Skin}\": {mistake.Message}", mistake);
        }
    }

    private void PaintAnimal(SKCanvas canvas, string who, string emotion, View view)
    {
        if (view.LooksRight)
            canvas.Scale(-1, 1, Size.Width / 2f, 0);
        new Animal(new(canvas), book.Animals, book.Mood(emotion, who)).Paint(who);
    }
}
