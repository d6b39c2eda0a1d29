using System.Runtime.CompilerServices;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Solvira.Server;

/// <summary>
/// A statement written as an interpolated text. Every hole becomes a parameter, so that what a player sends can never
/// become a part of the statement.
/// </summary>
[InterpolatedStringHandler]
internal readonly struct Sql(int literalLength, int formattedCount)
{
    private readonly StringBuilder _text = new(literalLength + formattedCount * 3);
    private readonly List<object> _values = new(formattedCount);

    public string Text => _text.ToString();

    public IReadOnlyList<object> Values => _values;

    public void AppendLiteral(string text) => _text.Append(text);

    public void AppendFormatted<T>(T value)
    {
        _text.Append('$').Append(_values.Count);
        _values.Add(value switch
        {
            null => DBNull.Value,
            DateTimeOffset moment => moment.ToUnixTimeMilliseconds(),
            _ => value,
        });
    }
}

/// <summary>Reads the columns of a row in the words of the game.</summary>
internal static class RowExtensions
{
    public static string? Text(this SqliteDataReader row, int column) => row.IsDBNull(column) ? null : row.GetString(column);

    /// <summary>A number as the wire takes it. A sum may have grown beyond that.</summary>
    public static int Int(this SqliteDataReader row, int column) => (int)Math.Clamp(row.GetInt64(column), int.MinValue, int.MaxValue);

    public static bool Flag(this SqliteDataReader row, int column) => row.GetInt64(column) != 0;

    public static float Float(this SqliteDataReader row, int column) => (float)row.GetDouble(column);

    public static DateTimeOffset Time(this SqliteDataReader row, int column) =>
        DateTimeOffset.FromUnixTimeMilliseconds(row.GetInt64(column));

    public static DateTimeOffset? TimeOrNone(this SqliteDataReader row, int column) => row.IsDBNull(column) ? null : row.Time(column);
}
