using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Solvira.Studio.Painting;

/// <summary>The light of a place, as it falls on a finished figure.</summary>
internal sealed record Lighting
{
    /// <summary>Multiplies red, green and blue at the upper left.</summary>
    public float[] Near { get; init; } = [1.04f, 1.03f, 1];

    /// <summary>The same at the lower right.</summary>
    public float[] Far { get; init; } = [.84f, .83f, .92f];

    /// <summary>The colour of the light from behind, which creeps around the right edge.</summary>
    public float[] Rim { get; init; } = [1, .88f, .72f];

    public float RimStrength { get; init; } = .55f;

    public float RimWidth { get; init; } = 4.5f;

    /// <summary>How much darker the dark parts turn, 0 to 1.</summary>
    public float Depth { get; init; }
}

/// <summary>The last pass over a painted figure: hand-cut wobble, pigment clouds, paper grain and the light of the place.</summary>
internal static class Varnish
{
    /// <summary>The height for which widths and wobble are measured.</summary>
    private const float MeasuredHeight = 1536;

    /// <param name="figure">Painted on a transparent ground.</param>
    public static SKBitmap Over(SKBitmap figure, Lighting light)
    {
        using SKBitmap outline = Outline(figure, light);
        return Over(figure, light, outline);
    }

    /// <summary>Finishes a piece of a figure. The outline of the whole catches the light from behind.</summary>
    public static SKBitmap Over(SKBitmap piece, Lighting light, SKBitmap outline)
    {
        SKBitmap finished = Paper.Take(piece.Info);
        new Pass(piece, finished, outline, light).Run();
        return finished;
    }

    /// <summary>The blurred shape at half size: where it falls off toward the right, the rim lights up.</summary>
    public static SKBitmap Outline(SKBitmap figure, Lighting light)
    {
        using SKImage image = SKImage.FromPixels(figure.Info, figure.GetPixels());
        using SKBitmap small = Pictures.Compose(figure.Width / 2, figure.Height / 2, SKColors.Transparent, canvas =>
            canvas.DrawImage(image, canvas.DeviceClipBounds, SKSamplingOptions.Default));
        using SKMaskFilter blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, light.RimWidth / 4);
        using var paint = new SKPaint { MaskFilter = blur };
        using var soft = new SKBitmap();
        small.ExtractAlpha(soft, paint, out SKPointI corner);
        using SKPixmap shape = soft.PeekPixels();
        var outline = new SKBitmap(new SKImageInfo(small.Width, small.Height, SKColorType.Alpha8, SKAlphaType.Premul));
        shape.ReadPixels(outline.Info, outline.GetPixels(), outline.RowBytes, -corner.X, -corner.Y);
        return outline;
    }

    private readonly ref struct Pass(SKBitmap figure, SKBitmap finished, SKBitmap outline, Lighting light)
    {
        private readonly ReadOnlySpan<uint> _from = MemoryMarshal.Cast<byte, uint>(figure.GetPixelSpan());
        private readonly Span<uint> _to = MemoryMarshal.Cast<byte, uint>(finished.GetPixelSpan());
        private readonly ReadOnlySpan<byte> _outline = outline.GetPixelSpan();
        private readonly int _width = figure.Width, _height = figure.Height, _outlineStride = outline.RowBytes, _rimStep = (int)light.RimWidth / 3;
        private readonly Vector4 _near = InOrder(light.Near), _far = InOrder(light.Far), _rim = InOrder(light.Rim),
            _brightness = InOrder([.3f, .6f, .1f]);
        private readonly float _measure = MeasuredHeight / figure.Height;

        public void Run()
        {
            for (int y = 0; y < _height; y++)
            {
                var (left, right) = Painted(y);
                for (int x = Math.Max(2, left - 2); x <= Math.Min(_width - 3, right + 2); x++)
                    _to[y * _width + x] = Pixel(x, y);
            }
        }

        /// <summary>Red, green and blue as pixels hold them.</summary>
        private static Vector4 InOrder(float[] color) => Pictures.BlueFirst ? new(color[2], color[1], color[0], 0) : new(color[0], color[1], color[2], 0);

        /// <summary>From where to where there is paint near a row.</summary>
        private (int Left, int Right) Painted(int y)
        {
            int left = _width, right = -1;
            for (int i = Math.Max(0, y - 2); i <= Math.Min(_height - 1, y + 2); i++)
            {
                ReadOnlySpan<uint> row = _from.Slice(i * _width, _width);
                int first = row.IndexOfAnyExcept(0u);
                if (first < 0)
                    continue;
                left = Math.Min(left, first);
                right = Math.Max(right, row.LastIndexOfAnyExcept(0u));
            }

            return (left, right);
        }

        private uint Pixel(int x, int y)
        {
            // No hand cuts a straight edge: each pixel comes from a place nearby.
            float fromX = x + (Grain.Cloud[Grain.At(x * 1.7f, y * 1.7f)] - 128) * .0118f;
            float fromY = Math.Clamp(y + (Grain.Cloud[Grain.At(x * 1.7f + 170, y * 1.7f + 90)] - 128) * .0118f, 0, _height - 1.01f);
            int column = (int)fromX, row = (int)fromY, at = row * _width + column;
            uint a = _from[at], b = _from[at + 1], c = _from[at + _width], d = _from[at + _width + 1];
            if ((a | b | c | d) == 0)
                return 0;

            float partX = fromX - column;
            Vector4 color = Vector4.Lerp(Vector4.Lerp(Parts(a), Parts(b), partX), Vector4.Lerp(Parts(c), Parts(d), partX), fromY - row);
            float alpha = color.W, brightness = Vector4.Dot(color, _brightness) / Math.Max(1, alpha);
            float surface = 1 + (Grain.Paper[Grain.At(x * .9f, y * .9f)] - 128) * .0003f + (Grain.Cloud[Grain.At(x * .8f, y * .8f)] - 128) * .00028f;
            color *= Vector4.Lerp(_near, _far, Distance(x, y)) * surface * (1 - light.Depth * (1 - brightness));
            color += (new Vector4(alpha) - color) * _rim * RimAt(x, y, column, row);
            return Pixel(Vector4.Clamp(color, Vector4.Zero, new(alpha)) with { W = alpha });
        }

        private static Vector4 Parts(uint pixel) =>
            Vector128.ConvertToSingle(Vector128.WidenLower(Vector128.WidenLower(Vector128.CreateScalarUnsafe(pixel).AsByte())).AsInt32()).AsVector4();

        private static uint Pixel(Vector4 parts)
        {
            Vector128<int> whole = Vector128.ConvertToInt32(parts.AsVector128());
            Vector128<short> half = Vector128.Narrow(whole, whole);
            return Vector128.Narrow(half.AsUInt16(), half.AsUInt16()).AsUInt32().ToScalar();
        }

        /// <summary>0 at the upper left, where the light comes from, 1 at the lower right.</summary>
        private float Distance(int x, int y)
        {
            float share = Math.Clamp(((x * .3f + y * .7f) * _measure - 300) * (1 / 1050f), 0, 1);
            return share * share * (3 - 2 * share);
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static int FallAt(ReadOnlySpan<byte> line, int middle, int step) =>
            line[Math.Max(0, middle - step)] - line[Math.Min(line.Length - 1, middle + step)];

        // Called for every pixel from a loop that is optimised long before this would be.
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private float RimAt(int x, int y, int column, int row)
        {
            int middle = column / 2;
            ReadOnlySpan<byte> line = _outline.Slice(Math.Min(_height / 2 - 1, row / 2) * _outlineStride, _width / 2);
            float fall = FallAt(line, middle, _rimStep);
            if (column % 2 == 1)
                fall = (fall + FallAt(line, middle + 1, _rimStep)) / 2;
            float rim = fall / 190;
            return rim < .05f ? 0 : Math.Min(1, rim) * light.RimStrength * Math.Clamp((Grain.Cloud[Grain.At(x * .6f, y * .6f)] - 20) * .008f, 0, 1);
        }
    }
}
