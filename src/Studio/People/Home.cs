/*
 * Turns one painted character into movable pieces, stores them, and composes them into sample
 * frames. The constructor paints the resting figure first, then other moods from which it takes
 * single sheets as replacements; each sheet is finished, cropped and given a pivot and a parent.
 * The order of Pieces is the paint order from back to front, and Frame depends on it. Save writes
 * the pictures with a JSON description, while Moments drives Frame with small periodic movements.
 */
using System.Text.Json;

namespace Solvira.Studio.People;

/// <summary>A figure in movable pieces: a program can make it breathe, blink, look around and shift its weight without painting again.</summary>
internal sealed class Home
{
    /// <summary>One picture. It turns around its pivot and follows its parent; "instead" names the piece it may replace. Turn, X and Y are how far it may go to either side.</summary>
    public sealed record Piece(string Name, string File, int Left, int Top, float PivotX, float PivotY, string Parent, string Instead,
        string Inside, float Turn, float X, float Y)
    {
        /// <summary>
        /// Being internal, the bitmap is left out by the JSON serializer, so pieces.json carries
        /// only the public values.
        /// </summary>
        internal SKBitmap Picture { get; init; } = null!;
    }

    public List<Piece> Pieces { get; } = [];

    public Home(Portrait book, string character, View view)
    {
        // Has to run before the calls of Take: Add reads its figure for the pivots of replacements
        // too, so an exchanged arm turns around the same joint as the resting one.
        var still = Paint("default", view, m => m);
        foreach (var (name, sheet) in still.Sheets)
            Add(Pieces.Count, name, sheet, still.Whole, "");
        // other mouths, lids and arms for the same places
        Take("default", view, "closed", m => m with { Lids = "closed" }, "lashes");
        // The suffix becomes part of the piece's name, such as "lashes-happy", and Moments asks
        // for these names literally.
        Take("happy", view with
        {
            Stance = "lively"
        }, "happy", m => m with { Lids = "joy" }, "lashes", "mouth", "arm-left", "arm-right");
        Take("worried", view with
        {
            Stance = "hungry"
        }, "hungry", m => m with { Smile = -.5f, Skew = 0, Open = .16f, Wide = .7f }, "mouth", "arm-left", "arm-right");

        void Take(string emotion, View other, string suffix, Func<Mood, Mood> change, params string[] names)
        {
            var (sheets, whole, _) = Paint(emotion, other, change);
            // The place is one behind the last piece whose name was painted earlier in this
            // stance. Arms don't count, as they change places between stances. If only the body
            // came before, the place follows the body; if nothing did, FindLastIndex gives -1 and
            // the piece goes to 0, the very back.
            for (int i = 0; i < sheets.Count; i++)
                if (names.Contains(sheets[i].Name))     // it lies where this stance has it, perhaps before the body instead of behind
                    Add(1 + Pieces.FindLastIndex(p => sheets.Take(i).Any(s => s.Name == p.Name && !s.Name.StartsWith("arm"))),
                        sheets[i].Name + "-" + suffix, sheets[i].Picture, whole, sheets[i].Name);
        }

        (List<(string Name, SKBitmap Picture)> Sheets, SKBitmap Whole, Figure Figure) Paint(string emotion, View other, Func<Mood,
            Mood> change)
        {
            List<(string Name, SKBitmap Picture)> sheets = [];
            // Next captures g before it exists, so it is filled in below, before book.Paint can
            // call back.
            Gouache g = null!;
            // Repeating the current name goes on with the same sheet. Coming back to a name after
            // another one starts a new sheet above: "loose", "hair", "loose" ends as "loose",
            // "hair", "loose-over".
            void Next(string name)
            {
                if (sheets.Count > 0 && sheets[^1].Name == name)
                    return;
                while (sheets.Any(s => s.Name == name))
                    name += "-over";        // the same cloth once more, above something else
                sheets.Add((name, Portrait.Sheet()));
                g.Next(sheets[^1].Picture);
            }

            // This first sheet is not in the list, so anything painted before the first name is
            // announced does not become a piece.
            using var start = new SKCanvas(Portrait.Sheet());
            g = new Gouache(start);
            // the head stays where it is, whatever the mood
            var figure = book.Paint(g, character, emotion, other, Next, m => change(m) with { Tilt = 0, Nod = 0, Shoulders = 0 },
                upright: true);
            // All sheets stacked in order give the complete picture, which Finish receives next to
            // each single sheet.
            var whole = Portrait.Sheet();
            using var all = new SKCanvas(whole);
            foreach (var (_, sheet) in sheets)
                all.DrawBitmap(sheet, 0, 0, SKSamplingOptions.Default);
            return (sheets, whole, figure);
        }

        void Add(int place, string name, SKBitmap sheet, SKBitmap whole, string instead)
        {
            var picture = Gouache.Finish(sheet, book.Light(view.Light), whole);
            var box = Sheets.Bounds(picture);
            // A sheet with nothing on it yields no piece, so a name may be absent from Pieces;
            // Frame copes with that.
            if (box.IsEmpty)
                return;
            // A replacement takes joint, parent and limits from the piece it stands in for:
            // "arm-left-happy" is treated as "arm-left".
            string kind = instead == "" ? name : instead;
            var f = still.Figure;
            int way = view.Right ? -1 : 1;
            // The last case catches the body and every name not listed. The body is the root with
            // an empty parent; the others hang on it and turn around the same point at the lower
            // edge.
            var (parent, pivot, turn, x, y) = kind switch
            {
                "arm-left" => ("body", f.B(330, 656), 3f, 0f, 0f),
                "arm-right" => ("body", f.B(690, 656), 3f, 0f, 0f),
                "head" => ("body", f.FromHead(20, 150), 5, 4, 6),
                "brow-near" => ("head", f.FromHead(10, -10), 14, 0, 10),
                "brow-far" => ("head", f.FromHead(-75, -10), 14, 0, 10),
                "pupils" => ("head", f.FromHead(-40, 14), 0, 7, 4),
                "braid" => ("head", f.FromHead(126 * way, 80), 4, 0, 0),
                "hair-back" => ("head", f.FromHead(110, 0), 3, 0, 0),
                "mouth" or "lashes" or "eyes" or "hair" or "hair-over" or "glasses" => ("head", f.FromHead(0, 0), 0, 0, 0),
                "loose" or "collar" => ("body", f.B(510, 600), 1.2f, 0, 3),
                "back" => ("body", f.B(510, 700), 1, 0, 3),
                _ => (name == "body" ? "" : "body", new SKPoint(510, Portrait.Height), 1, 6, 4),
            };

            // Drawing at minus the box's corner moves the content to 0,0. Left and Top keep that
            // corner, so Frame can put the piece back where it was.
            var cut = new SKBitmap(box.Width, box.Height);
            using (var canvas = new SKCanvas(cut))
                canvas.DrawBitmap(picture, -box.Left, -box.Top, SKSamplingOptions.Default);
            Pieces.Insert(place, new(name, name + ".png", box.Left, box.Top, pivot.X, pivot.Y, parent, instead, kind == "pupils" ? "eyes"
                : "", turn, x, y)
            {
                Picture = cut
            });
        }
    }

    public void Save(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var p in Pieces)
            Sheets.Save(p.Picture, Path.Combine(folder, p.File));
        File.WriteAllText(Path.Combine(folder, "pieces.json"), JsonSerializer.Serialize(new
        {
            Portrait.Width,
            Portrait.Height,
            Pieces
        }, new JsonSerializerOptions(JsonSerializerDefaults.Web) { WriteIndented = true }));
    }

    // ---------- proof that it lives ----------
    public record struct Move(float Turn = 0, float X = 0, float Y = 0, float Stretch = 1);

    /// <summary>Puts the pieces together for one moment. "moves" tells what each piece does, "worn" which replacements are shown.</summary>
    public SKBitmap Frame(IReadOnlyDictionary<string, Move> moves, params string[] worn) =>
        Sheets.Compose(Portrait.Width, Portrait.Height, SKColors.Transparent, canvas =>
    {
        SKMatrix Place(string name)
        {
            if (Pieces.FirstOrDefault(p => p.Name == name) is not { } p)
                return SKMatrix.Identity;
            // For a struct, new() gives all zeros and not the defaults of the parameters, so a
            // piece without a move arrives with Stretch 0, which is read as 1 below. Replacements
            // look up the move of the piece they replace.
            var m = moves.GetValueOrDefault(p.Instead == "" ? name : p.Instead, new());
            // Read from right to left for a point: pivot to the origin, stretch, turn, then back
            // with the shift added. With a pivot at the bottom edge, Stretch 1.006 raises a point
            // 500 above it by 3.
            var own = SKMatrix.CreateTranslation(p.PivotX + m.X, p.PivotY
                + m.Y).PreConcat(SKMatrix.CreateRotationDegrees(m.Turn)).PreConcat(SKMatrix.CreateScale(1, m.Stretch == 0 ? 1
                : m.Stretch)).PreConcat(SKMatrix.CreateTranslation(-p.PivotX, -p.PivotY));
            return p.Parent == "" ? own : Place(p.Parent).PreConcat(own);
        }

        // An ordinary piece is hidden only if a worn replacement for it exists, so a worn name
        // without a piece hides nothing.
        foreach (var p in Pieces.Where(p => p.Instead == "" ? !Pieces.Any(other => other.Instead == p.Name && worn.Contains(other.Name))
            : worn.Contains(p.Name)))
        {
            using var paint = new SKPaint { BlendMode = p.Inside == "" ? SKBlendMode.SrcOver : SKBlendMode.SrcATop };
            using var image = SKImage.FromBitmap(p.Picture);
            // The eyes open a layer of their own and the pupils close it. SrcATop colours only
            // pixels already filled in that layer, so the pupils must come right after the eyes in
            // Pieces; with the skin in the same layer they would not be cut.
            if (p.Name == "eyes")
                canvas.SaveLayer();
            canvas.Save();
            var m = Place(p.Name);
            canvas.Concat(in m);
            canvas.DrawImage(image, p.Left, p.Top, new SKSamplingOptions(SKFilterMode.Linear), paint);
            canvas.Restore();
            if (p.Inside != "")
                canvas.Restore();       // pupils end at the white of the eye
        }
    });

    /// <summary>Eight moments each of idling, being hungry and being happy.</summary>
    public IEnumerable<(string Name, SKBitmap Picture)> Moments()
    {
        for (int i = 0; i < 8; i++)
        {
            // Both curves return to their start after eight steps, so the series loops. wave peaks
            // at i 2, breath at i 4. The blink lasts one frame, i 3, just before the gaze shifts.
            float t = i / 8f, wave = MathF.Sin(t * MathF.Tau), breath = (1 - MathF.Cos(t * MathF.Tau)) / 2;
            yield return ($"idle {i + 1}", Frame(new Dictionary<string, Move>
            {
                ["body"] = new(wave * .5f, wave * 3, 0, 1 + breath * .006f),
                ["arm-left"] = new(breath * 1.2f),
                ["arm-right"] = new(-breath * 1.2f),
                ["head"] = new(-wave * 1.6f, 0, -breath * 3),
                ["pupils"] = new(0, i is 4 or 5 or 6 ? 6 : -3, i is 4 or 5 ? 1 : 0),
                ["braid"] = new(wave * 2),
                ["hair-back"] = new(wave * 2),
                ["loose"] = new(wave),
            }, i == 3 ? ["lashes-closed"] : []));
        }

        for (int i = 0; i < 8; i++)
        {
            // The arm trembles twice per loop while one sigh sinks the head from 3 to 6, deepest
            // at i 4.
            float t = i / 8f, wave = MathF.Sin(t * MathF.Tau * 2), sigh = (1 - MathF.Cos(t * MathF.Tau)) / 2;
            string[] worn = ["mouth-hungry", "arm-left-hungry", "arm-right-hungry"];
            yield return ($"hungry {i + 1}", Frame(new Dictionary<string, Move>
            {
                ["body"] = new(-.5f, 0, 0, 1 - sigh * .006f),
                ["arm-left"] = new(wave * 1.5f),
                ["head"] = new(-2 - sigh * 2, 0, 3 + sigh * 3),
                ["pupils"] = new(0, -2, 4),
                ["brow-near"] = new(12, 0, -5),
                ["brow-far"] = new(-12, 0, -5),
                ["braid"] = new(2),
            }, i == 5 ? [.. worn, "lashes-closed"] : worn));
        }

        for (int i = 0; i < 8; i++)
        {
            // The absolute sine makes two hops per loop, highest at i 2 and 6, where the body
            // rises by 10 and stretches to 1.008; it is back down at i 0 and 4.
            float t = i / 8f, hop = MathF.Abs(MathF.Sin(t * MathF.Tau)), wave = MathF.Sin(t * MathF.Tau * 2);
            string[] worn = ["mouth-happy", "arm-left-happy", "arm-right-happy"];
            yield return ($"happy {i + 1}", Frame(new Dictionary<string, Move>
            {
                ["body"] = new(wave * .8f, wave * 4, -hop * 10, 1 + hop * .008f),
                ["arm-left"] = new(wave * 3),
                ["arm-right"] = new(-wave * 2),
                ["head"] = new(wave * 3, 0, -hop * 3),
                ["brow-near"] = new(0, 0, -7),
                ["brow-far"] = new(0, 0, -7),
                ["braid"] = new(-wave * 4),
                ["hair-back"] = new(-wave * 3),
                ["loose"] = new(-wave * 1.2f),
            }, i is 2 or 3 or 6 ? [.. worn, "lashes-happy"] : worn));
        }
    }
}
