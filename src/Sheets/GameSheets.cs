/*
 * Exports the game's data as sheet files. It finds the classes marked with SheetAttribute in this
 * assembly by reflection, fetches the rows for each from GameRows, turns them column by column
 * into text cells and hands the JSON to SheetFile. SheetSettings.Current must be set first, as
 * SheetFile takes the folder from it.
 */
using System.Reflection;

namespace Solvira.Sheets;

/// <summary>Writes the files of all sheets whose rows the game has.</summary>
public static class GameSheets
{
    /// <summary>Columns whose values have another name in the game.</summary>
    private static readonly Dictionary<string, string> Renamed = new() { ["id"] = "EntryId", ["main_character_position"] = "SpeakingPosition" };

    /// <summary>Columns that authors have for themselves.</summary>
    private static readonly string[] Unused = ["fullscreen_image_id", "sub_character_position"];

    /// <param name="project">The folder of the project, where the scenes stand.</param>
    /// <returns>How many there are.</returns>
    public static int Write(string project)
    {
        var game = new GameRows(project);
        int count = 0;
        foreach (Type sheet in typeof(GameSheets).Assembly.GetTypes().Where(static type => type.IsDefined(typeof(SheetAttribute))))
        {
            object[] rows = [.. game.Of(sheet.Namespace!, sheet.Name)];
            // A sheet without rows is neither written nor counted, so a file that is already there
            // stays as it was.
            if (rows.Length == 0)
                continue;
            // Heads have the form "id:string", which SheetTable splits at the colon. The order of
            // the attribute must be kept, because SheetTable fills its fields by position and not
            // by name.
            var columns = new OrderedDictionary<string, string?[]>(
                SheetAttribute.ColumnsOf(sheet).Select(column => KeyValuePair.Create($"{column.Name}:{TypeOf(column)}", CellsOf(column.Name, rows))));
            SheetFile.Write($"{sheet.Namespace}/{sheet.Name}", new SheetAnswer(new Dictionary<string, OrderedDictionary<string, string?[]>> { [sheet.Name] = columns }).Write());
            count++;
        }

        return count;
    }

    private static string TypeOf(FieldInfo column) => column.FieldType == typeof(string) ? "string" : column.FieldType == typeof(int) ? "int" : "double";

    private static string?[] CellsOf(string column, object[] rows)
    {
        if (Unused.Contains(column))
            return [.. rows.Select(static _ => "")];
        // "item_01_id" is Item01Id in the game.
        string name = Renamed.GetValueOrDefault(column) ?? string.Concat(column.Split('_').Select(static word => char.ToUpperInvariant(word[0]) + word[1..]));
        // The first row's type stands for all rows, so they must share it. A public property wins
        // over a public field of the same name.
        Type type = rows[0].GetType();
        Func<object, object?> valueOf = type.GetProperty(name) is { } property ? property.GetValue : type.GetField(name)!.GetValue;
        return [.. rows.Select(row => Cell(valueOf(row)))];
    }

    /// <summary>
    /// A string is no IEnumerable&lt;string&gt;, so it passes that case and reaches CellTypes. A
    /// list of "a" and "b" becomes "a, b".
    /// </summary>
    private static string Cell(object? value) => value switch
    {
        null => "",
        bool isTrue => isTrue ? "TRUE" : "FALSE",
        IEnumerable<string> words => string.Join(", ", words),
        Enum word => word.ToString(),
        _ => CellTypes.Write(value),
    };
}
