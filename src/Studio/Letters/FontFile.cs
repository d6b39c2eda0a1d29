/*
 * Builds a small TrueType font in memory from chosen letters of a typeface. The glyphs get new
 * numbers, 0 for the missing glyph and then the letters in ascending order, and shapes, places,
 * widths and the letter map all rely on that one order. Outlines come from GlyphOutline, each
 * table is written through BigEndian, and Pack joins the tables behind a directory and balances
 * the checksum last.
 */
using System.Text;

namespace Solvira.Studio.Letters;

/// <summary>A small font with a few letters of a large one. It keeps the names, the author and the licence of its source.</summary>
internal static class FontFile
{
    /// <summary>
    /// Magic is a fixed number that the format wants in "head"; Balance is what the finished file
    /// must add up to, which Pack brings about.
    /// </summary>
    private const uint Magic = 0x5F0F3CF5, Balance = 0xB1B0AFBA;

    /// <summary>Writes the letters that the typeface has.</summary>
    public static byte[] Write(SKTypeface typeface, IEnumerable<int> letters)
    {
        int units = typeface.UnitsPerEm;
        // At a size equal to the units per em, one pixel is one font unit, so paths and widths
        // need no scaling.
        using var font = new SKFont(typeface, units) { Hinting = SKFontHinting.None, LinearMetrics = true };
        // Ascending and without doubles, because Letters joins neighbours into runs and Style
        // takes the first and last. Style also needs at least one letter to be found.
        int[] found = [.. letters.Distinct().Order().Where(letter => font.GetGlyph(letter) != 0)];
        ushort[] glyphs = [0, .. found.Select(letter => font.GetGlyph(letter))];
        float[] widths = font.GetGlyphWidths(glyphs);

        BigEndian shapes = new(), places = new(), steps = new();
        for (int i = 0; i < glyphs.Length; i++)
        {
            places.Long((uint)shapes.Length);
            using SKPath path = font.GetGlyphPath(glyphs[i]) ?? new();
            var outline = new GlyphOutline(path);
            shapes.Append(outline.Write());
            // Left is only known once Write has run, so this has to follow the shape.
            steps.Short((int)MathF.Round(widths[i]), outline.Left);
        }

        // One place more than there are glyphs, since a shape ends where the next begins. Shapes
        // of 40, 0 and 24 bytes give 0, 40, 40, 64; equal neighbours mean a blank.
        places.Long((uint)shapes.Length);
        SKFontMetrics metrics = font.Metrics;
        int ascent = (int)MathF.Round(-metrics.Ascent), descent = (int)MathF.Round(metrics.Descent), weight = typeface.FontWeight;
        return Pack(new()
        {
            ["OS/2"] = Style(weight, ascent, descent, found),
            ["cmap"] = Letters(found),
            ["glyf"] = shapes.ToArray(),
            ["head"] = Head(units, weight >= 600),
            ["hhea"] = Table(table =>
            {
                table.Long(0x00010000);
                table.Short(ascent, -descent, 0, (int)widths.Max(), 0, 0, (int)widths.Max(), 1, 0, 0, 0, 0, 0, 0, 0, glyphs.Length);
            }),
            ["hmtx"] = steps.ToArray(),
            ["loca"] = places.ToArray(),
            ["maxp"] = Table(table =>
            {
                table.Long(0x00010000);
                table.Short(glyphs.Length, 1000, 100, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0);
            }),
            ["name"] = typeface.GetTableData(0x6E616D65),
            ["post"] = Table(table => table.Long(0x00030000, 0, 0, 0, 0, 0, 0, 0)),
        });
    }

    private static byte[] Table(Action<BigEndian> write)
    {
        var table = new BigEndian();
        write(table);
        return table.ToArray();
    }

    private static byte[] Head(int units, bool isBold) => Table(table =>
    {
        // The third number, at byte 8, stays zero until Pack puts the balance there.
        table.Long(0x00010000, 0x00010000, 0, Magic);
        table.Short(0b1011, units);
        table.Long(0, 0, 0, 0);
        // The 1 before the last 0 declares places of four bytes, as Write stores them.
        table.Short(0, -units, units, units, isBold ? 1 : 0, 6, 2, 1, 0);
    });

    /// <summary>Runs of letters that follow each other, as do their shapes.</summary>
    private static byte[] Letters(int[] letters) => Table(table =>
    {
        List<(int First, int Last, int Glyph)> runs = [];
        for (int i = 0; i < letters.Length; i++)
        {
            // Letters 65, 66, 67, 97 become the runs (65, 67, glyph 1) and (97, 97, glyph 4); a
            // reader finds 66 as 1 + 66 - 65 = 2.
            if (runs.Count > 0 && runs[^1].Last == letters[i] - 1)
                runs[^1] = runs[^1] with { Last = letters[i] };
            else
                runs.Add((letters[i], letters[i], i + 1));
        }

        table.Short(0, 1, 3, 10);
        table.Long(12);
        table.Short(12, 0);
        table.Long((uint)(16 + 12 * runs.Count), 0, (uint)runs.Count);
        foreach (var (first, last, glyph) in runs)
            table.Long((uint)first, (uint)last, (uint)glyph);
    });

    private static byte[] Style(int weight, int ascent, int descent, int[] letters) => Table(table =>
    {
        table.Short(4, ascent / 2, weight, 5, 0, 650, 700, 0, 140, 650, 700, 0, 480, 50, 260, 0);
        table.Append(new byte[10]);
        table.Long(0, 0, 0, 0);
        table.Append(Encoding.ASCII.GetBytes("GOOG"));
        // The bold bit uses the same limit of 600 that Write hands to Head, so both tables agree.
        // The last letter is capped because the field has 16 bits.
        table.Short(weight >= 600 ? 0x20 : 0x40, letters[0], Math.Min(letters[^1], 0xFFFF), ascent, -descent, 0, ascent, descent);
        table.Long(0, 0);
        table.Short(540, 730, 0, 32, 1);
    });

    private static byte[] Pack(SortedDictionary<string, byte[]> tables)
    {
        var file = new BigEndian();
        // Ten tables give power 3, a search range of 128, a rest of 32 and a first offset of 172.
        int power = (int)Math.Log2(tables.Count), offset = 12 + 16 * tables.Count;
        file.Long(0x00010000);
        file.Short(tables.Count, 16 << power, power, 16 * tables.Count - (16 << power));
        foreach (var (name, table) in tables)
        {
            file.Append(Encoding.ASCII.GetBytes(name));
            file.Long(BigEndian.Sum(table), (uint)offset, (uint)table.Length);
            // Rounds up as Align does below: 54 bytes take 56, while the directory keeps the true
            // length.
            offset += (table.Length + 3) / 4 * 4;
        }

        int head = 0;
        foreach (var (name, table) in tables)
        {
            if (name == "head")
                head = file.Length;
            file.Append(table);
            file.Align(4);
        }

        byte[] bytes = file.ToArray();
        var balance = new BigEndian();
        // Summed while the field is still zero, so adding the difference makes the whole file come
        // to Balance.
        balance.Long(unchecked(Balance - BigEndian.Sum(bytes)));
        balance.ToArray().CopyTo(bytes, head + 8);
        return bytes;
    }
}
