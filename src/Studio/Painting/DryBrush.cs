namespace Solvira.Studio.Painting;

/// <summary>A shape in black on a part of a picture, to be gone over with a brush.</summary>
/// <param name="inks">The colour of the brush as pixels, for each share that it covers.</param>
internal readonly ref struct Mask(Span<uint> pixels, SKRectI box, ReadOnlySpan<uint> inks)
{
    private readonly Span<uint> _pixels = pixels;

    public SKRectI Box => box;

    public ReadOnlySpan<uint> Inks { get; } = inks;

    public Span<uint> Row(int y) => _pixels.Slice(y * box.Width, box.Width);

    /// <summary>How much of a pixel the shape covers.</summary>
    public static int Cover(uint pixel) => (int)(pixel >> 24);
}

/// <summary>Turns clean masks into the marks of a real brush.</summary>
internal static class DryBrush
{
    private static readonly byte[] Hairs = [.. Grain.Streak.Select(value => (byte)(255 * Smooth(.55f, 1, value / 255f)))];

    /// <summary>Streaks nibble at the edge of a soft mask, then the edge is tightened.</summary>
    public static void Dry(Mask mask, Bristles bristles, float side)
    {
        Span<int> reach = stackalloc int[256];
        Span<byte> edge = stackalloc byte[256];
        float blend = Math.Max(.04f, bristles.Blend * .5f);
        for (int i = 0; i < 256; i++)
        {
            float cover = i / 255f;
            reach[i] = (int)(256 * bristles.Rough * Smooth(0, .12f, cover) * (1 - Smooth(.93f, 1, cover)));
            edge[i] = (byte)(255 * Smooth(.5f - blend, .5f + blend, cover));
        }

        var streaks = new GrainWalk(-bristles.Angle * side, 1);
        for (int y = 0; y < mask.Box.Height; y++)
        {
            Span<uint> row = mask.Row(y);
            int start = bristles.Around ? 0 : row.IndexOfAnyExcept(0u);
            int end = bristles.Around ? row.Length - 1 : row.LastIndexOfAnyExcept(0u);
            if (start < 0)
                continue;
            streaks.StartAt(mask.Box.Left + start, mask.Box.Top + y);
            for (int x = start; x <= end; x++, streaks.Step())
            {
                int cover = bristles.Around ? 255 - Mask.Cover(row[x]) : Mask.Cover(row[x]);
                if (cover is not (0 or 255))
                    cover = edge[Math.Clamp(cover + ((Grain.Streak[streaks.Index] - 128) * reach[cover] >> 8), 0, 255)];
                row[x] = mask.Inks[cover];
            }
        }
    }

    /// <summary>Leaves only the marks that single hairs of a broad brush draw through a flat colour.</summary>
    public static void Comb(Mask mask, float angle)
    {
        var streaks = new GrainWalk(-angle, 1.7f);
        for (int y = 0; y < mask.Box.Height; y++)
        {
            Span<uint> row = mask.Row(y);
            int start = row.IndexOfAnyExcept(0u), end = row.LastIndexOfAnyExcept(0u);
            if (start < 0)
                continue;
            streaks.StartAt(mask.Box.Left + start, mask.Box.Top + y);
            for (int x = start; x <= end; x++, streaks.Step())
                row[x] = mask.Inks[Mask.Cover(row[x]) * Hairs[streaks.Index] >> 8];
        }
    }

    private static float Smooth(float from, float to, float value)
    {
        float share = Math.Clamp((value - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }

    /// <summary>Walks through a grain tile along a turned row, in whole numbers because it does so for every pixel.</summary>
    private ref struct GrainWalk
    {
        private readonly float _sine, _cosine, _unit;
        private readonly int _stepX, _stepY;
        private int _x, _y;

        public GrainWalk(float degrees, float coarseness)
        {
            (_sine, _cosine) = MathF.SinCos(degrees * MathF.PI / 180);
            _unit = 65536 / coarseness;
            _stepX = (int)(_cosine * _unit);
            _stepY = (int)(_sine * _unit);
        }

        public readonly int Index => (_y >> 16 & Grain.Size - 1) * Grain.Size + (_x >> 16 & Grain.Size - 1);

        public void StartAt(float x, float y)
        {
            _x = (int)((x * _cosine - y * _sine) * _unit);
            _y = (int)((x * _sine + y * _cosine) * _unit);
        }

        public void Step()
        {
            _x += _stepX;
            _y += _stepY;
        }
    }
}
