/*
 * Samples a function at every fourth pixel each way, blurs the samples and reads them back
 * smoothly at full size. Field holds one number a sample, and ColorField runs three of them side
 * by side for red, green and blue. Callers build, then blur, then read through the indexer.
 * Blurring works in place and returns the same object, so reading must wait until it is done.
 */
namespace Solvira.Studio.Places;

/// <summary>Soft values over a picture, kept at a quarter of its size: blurs, shadows and light in the air.</summary>
internal sealed class Field
{
    public const int Step = 4;

    private float[] _values, _other;
    private readonly int _width, _height;

    /// <param name="valueAt">Answers for a pixel of the full picture.</param>
    public Field(int width, int height, Func<int, int, float> valueAt)
    {
        _width = width / Step;
        _height = height / Step;
        _values = new float[_width * _height];
        _other = new float[_width * _height];
        // valueAt runs on several threads at once, so it may read shared data but not change it.
        Parallel.For(0, _height, y =>
        {
            for (int x = 0; x < _width; x++)
                _values[y * _width + x] = valueAt(x * Step, y * Step);
        });
    }

    /// <summary>Blurs by so many of its own pixels, more evenly the more often.</summary>
    public Field Blurred(int radius, int times)
    {
        for (int i = 0; i < times; i++)
        {
            // Rows are averaged into _other, then columns back into _values, so the result is in
            // _values after each round. Repeated box blurs come close to a bell curve.
            Parallel.For(0, _height, y => Average(_values, _other, y * _width, 1, _width, radius));
            Parallel.For(0, _width, x => Average(_other, _values, x, _width, _height, radius));
        }

        return this;
    }

    /// <summary>The value at a pixel of the full picture, smooth between those that were kept.</summary>
    public float this[int x, int y]
    {
        get
        {
            // A sample stands for the middle of its 4 by 4 block, hence 1.5: x = 7 gives 1.375,
            // sample 1 plus .375 of the way to sample 2. The limit of 1.001 below the size keeps
            // at + 1 and the row below inside the array, and needs at least two samples each way.
            float column = Math.Clamp((x - 1.5f) / Step, 0, _width - 1.001f), row = Math.Clamp((y - 1.5f) / Step, 0, _height - 1.001f);
            int left = (int)column, top = (int)row, at = top * _width + left;
            column -= left;
            row -= top;
            float high = _values[at] + (_values[at + 1] - _values[at]) * column;
            float low = _values[at + _width] + (_values[at + _width + 1] - _values[at + _width]) * column;
            return high + (low - high) * row;
        }
    }

    private static void Average(float[] from, float[] to, int start, int step, int count, int radius)
    {
        // A running sum makes the cost independent of radius; ends repeat the border value. For 3,
        // 6, 9 and radius 1 the sums are 12, 18, 24, giving 4, 6, 8. from and to must differ, as
        // values leaving the window are read after their place was written.
        float sum = 0;
        for (int i = -radius; i <= radius; i++)
            sum += from[start + Math.Clamp(i, 0, count - 1) * step];
        for (int i = 0; i < count; i++)
        {
            to[start + i * step] = sum / (2 * radius + 1);
            sum += from[start + Math.Min(i + radius + 1, count - 1) * step] - from[start + Math.Max(i - radius, 0) * step];
        }
    }
}

/// <summary>Soft colours over a picture.</summary>
internal sealed class ColorField
{
    private readonly Field _red, _green, _blue;

    public ColorField(int width, int height, Func<int, int, Vector3> colorAt)
    {
        // Colours are worked out once and kept, so that the costly colorAt doesn't run again for
        // each channel.
        var colors = new Vector3[width / Field.Step * (height / Field.Step)];
        int stride = width / Field.Step;
        Parallel.For(0, height / Field.Step, y =>
        {
            for (int x = 0; x < stride; x++)
                colors[y * stride + x] = colorAt(x * Field.Step, y * Field.Step);
        });
        _red = Part(color => color.X);
        _green = Part(color => color.Y);
        _blue = Part(color => color.Z);

        Field Part(Func<Vector3, float> part) => new(width, height, (x, y) => part(colors[y / Field.Step * stride + x / Field.Step]));
    }

    public ColorField Blurred(int radius, int times)
    {
        _red.Blurred(radius, times);
        _green.Blurred(radius, times);
        _blue.Blurred(radius, times);
        return this;
    }

    public Vector3 this[int x, int y] => new(_red[x, y], _green[x, y], _blue[x, y]);
}
