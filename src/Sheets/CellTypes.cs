using System.Globalization;
using System.Numerics;

namespace Solvira.Sheets;

/// <summary>Turns cells into values, by the type that stands above their column, and back. Numbers look the same on every device.</summary>
internal static class CellTypes
{
    private static readonly Dictionary<string, Func<string?, object?>> Readers = new()
    {
        ["string"] = Text,
        ["String"] = Text,
        ["int"] = Whole<int>,
        ["Int"] = Whole<int>,
        ["Int32"] = Whole<int>,
        ["long"] = Whole<long>,
        ["Long"] = Whole<long>,
        ["short"] = Whole<short>,
        ["Short"] = Whole<short>,
        ["byte"] = Whole<byte>,
        ["Byte"] = Whole<byte>,
        ["uint"] = Whole<uint>,
        ["UInt"] = Whole<uint>,
        ["ulong"] = Whole<ulong>,
        ["ULong"] = Whole<ulong>,
        ["ushort"] = Whole<ushort>,
        ["float"] = Fraction<float>,
        ["Float"] = Fraction<float>,
        ["double"] = Fraction<double>,
        ["Double"] = Fraction<double>,
    };

    /// <exception cref="ValueParseException">The cell holds no value of this type.</exception>
    public static object? Read(string type, string? cell) => Readers[type](cell);

    public static string Write(object value) => value as string ?? ((IFormattable)value).ToString("G15", CultureInfo.InvariantCulture);

    private static string? Text(string? cell) => cell;

    private static object Whole<T>(string? cell) where T : INumberBase<T> => Number<T>(cell, NumberStyles.Integer);

    private static object Fraction<T>(string? cell) where T : INumberBase<T> => Number<T>(cell, NumberStyles.Float);

    private static object Number<T>(string? cell, NumberStyles styles) where T : INumberBase<T> =>
        T.TryParse(cell, styles, CultureInfo.InvariantCulture, out T? value) && T.IsFinite(value) ? value : throw new ValueParseException(cell, typeof(T));
}

/// <summary>A cell that doesn't hold what its column promises.</summary>
public sealed class ValueParseException(string? cell, Type type) : Exception($"Parse Faield => {cell} To {type.Name}");
