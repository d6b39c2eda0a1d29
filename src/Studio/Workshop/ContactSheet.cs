/*
 * Draws pictures into a grid of cards, row by row, each fitted whole into its card, with a small
 * copy in the lower right corner and its name below. Short cuts names that are wider than a card.
 */
using Solvira.Studio.Painting;

namespace Solvira.Studio;

/// <summary>All pictures of a kind on one page, each with its name and a small copy: what nobody looks at gets worse.</summary>
internal static class ContactSheet
{
    private const int Side = 200, Gap = 10, Text = 22, Small = 56;

    private static readonly SKColor[] Cards = [new(0xffd9cdb4), new(0xffa9b8a4), new(0xffd8b08c), new(0xff9fb0b8), new(0xffc9a9a0)];

    public static SKBitmap Of(IReadOnlyList<(string Name, SKBitmap Picture)> pictures)
    {
        // Ten pictures give the root of 15, rounded up to 4 columns, and (10 + 3) / 4 = 3 rows. At
        // least one column keeps the division valid for an empty list.
        int columns = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(pictures.Count * 1.5f)), 1, 12), rows = (pictures.Count + columns - 1) / columns;
        return Pictures.Compose(columns * (Side + Gap) + Gap, rows * (Side + Text + Gap) + Gap, new(0xfff3ead8), canvas =>
        {
            using var font = new SKFont(SKTypeface.Default, 13);
            using var ink = new SKPaint { Color = new(60, 44, 52), IsAntialias = true };
            for (int i = 0; i < pictures.Count; i++)
            {
                SKRect card = SKRect.Create(Gap + i % columns * (Side + Gap), Gap + i / columns * (Side + Text + Gap), Side, Side);
                using var ground = new SKPaint { Color = Cards[i % Cards.Length] };
                canvas.DrawRect(card, ground);
                SKBitmap picture = pictures[i].Picture;
                canvas.Put(picture, picture.Info.Rect, card.AspectFit(picture.Info.Size));
                SKRect corner = SKRect.Create(card.Right - Small, card.Bottom - Small, Small, Small);
                canvas.Put(picture, picture.Info.Rect, corner.AspectFit(picture.Info.Size));
                canvas.DrawText(Short(pictures[i].Name, font), card.Left, card.Bottom + 16, SKTextAlign.Left, font, ink);
            }
        });
    }

    /// <summary>The end of a key tells its pictures apart.</summary>
    private static string Short(string name, SKFont font)
    {
        string end = name;
        // Takes one letter from the front each time. The old "…" must go first, or it would be cut
        // and put back forever.
        while (font.MeasureText(end) > Side)
            end = "…" + end.TrimStart('…')[1..];
        return end;
    }
}
