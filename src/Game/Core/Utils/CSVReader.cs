using System.Globalization;
using System.Text.RegularExpressions;

namespace Solvira.Core.Utils;

/// <summary>Reads tables of comma-separated values whose first line names the columns.</summary>
public static partial class CSVReader
{
    /// <summary>One record a line, by column name: whole numbers, numbers and text. Lines without a first cell are left out.</summary>
    public static List<Dictionary<string, object>> Parse(string text)
    {
        string[] lines = LineBreak().Split(text);
        List<Dictionary<string, object>> records = [];
        if (lines.Length <= 1)
            return records;
        string[] columns = Comma().Split(lines[0]);
        foreach (string line in lines.Skip(1))
        {
            string[] cells = Comma().Split(line);
            if (cells[0].Length > 0)
                records.Add(columns.Zip(cells).ToDictionary(pair => pair.First, pair => Value(pair.Second)));
        }

        return records;
    }

    private static object Value(string cell)
    {
        string text = cell.Trim('"').Replace("\\", "");
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int whole))
            return whole;
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : text;
    }

    [GeneratedRegex(",(?=(?:[^\"]*\"[^\"]*\")*(?![^\"]*\"))")]
    private static partial Regex Comma();

    [GeneratedRegex("\r\n|\n\r|\n|\r")]
    private static partial Regex LineBreak();
}
