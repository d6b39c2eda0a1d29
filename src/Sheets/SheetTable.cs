using System.Reflection;
using Solvira.Engine;

namespace Solvira.Sheets;

/// <summary>
/// A row of a sheet; the class itself has all of them, in order and by their keys. It reads them from the sheet's file
/// when they are first wanted, or from the authors' document on the web, and writes single rows back there.
/// </summary>
public abstract class SheetTable<T> where T : SheetTable<T>, new()
{
    private static readonly FieldInfo[] Columns = SheetAttribute.ColumnsOf(typeof(T));
    private static readonly string Document = typeof(T).Namespace!;
    private static readonly string Sheet = typeof(T).Name;
    private static readonly string FullName = $"{Document}/{Sheet}";

    private static bool _isLoaded;

    /// <summary>Hears of the rows that the web service sent, or of nothing when a cell could not be read.</summary>
    public delegate void OnLoadedFromGoogleSheets(List<T>? loadedList, Dictionary<string, T>? loadedDictionary);

    /// <summary>Each load brings a new list; who has the old one keeps it.</summary>
    protected static List<T> Rows { get; private set; } = [];

    protected static Dictionary<string, T> RowsByKey { get; private set; } = [];

    public static List<T> GetList()
    {
        Load();
        return Rows;
    }

    public static Dictionary<string, T> GetDictionary()
    {
        Load();
        return RowsByKey;
    }

    /// <summary>Reads the sheet's file, if there is one. A sheet with an unreadable cell counts as loaded: it is read again only by force.</summary>
    public static void Load(bool forceReload = false)
    {
        if ((_isLoaded && !forceReload) || SheetFile.Read(FullName) is not { } text)
            return;
        Take(SheetAnswer.Parse(text), forceReload);
        _isLoaded = true;
    }

    /// <summary>Reads this sheet out of a document. Its columns fill the fields in order, whatever they are called.</summary>
    /// <param name="jsonObject">Sheets by name, each with its columns: cells below a head like "order:int".</param>
    /// <param name="forceReload">Whether the rows replace those that are already there.</param>
    /// <returns>The new rows, or nothing when a cell could not be read.</returns>
    public static (List<T>? List, Dictionary<string, T>? Dictionary) CommonLoad(
        IReadOnlyDictionary<string, OrderedDictionary<string, string?[]>> jsonObject, bool forceReload)
    {
        if (!jsonObject.TryGetValue(Sheet, out OrderedDictionary<string, string?[]>? sheet))
            throw new KeyNotFoundException($"{FullName}: the document has no sheet of this name.");
        (string Head, string Type, string?[] Cells)[] columns = [.. sheet.Select(static column => (column.Key, TypeOf(column.Key), column.Value))];
        List<T> rows = [];
        Dictionary<string, T> rowsByKey = [];
        if (columns.Length == 0)
            return (rows, rowsByKey);
        for (int i = 0; i < columns[0].Cells.Length; i++)
        {
            var row = new T();
            foreach ((int j, (string head, string type, string?[] cells)) in columns.Index())
            {
                try
                {
                    object? value = CellTypes.Read(type, cells[i]);
                    Columns[j].SetValue(row, value);
                }
                catch (ValueParseException error)
                {
                    Log.Error("<color=red>[Sheets] Value Parse Failed!</color>");
                    Log.Error($"{FullName}, \"{head}\", row {i + 1}", error);
                    return (null, null);
                }
                catch (Exception cause)
                {
                    // What is no type of a cell could only be an enumeration, and no sheet has any.
                    throw new KeyNotFoundException($"{FullName}, \"{head}\", row {i + 1}: there is no enumeration {type.Replace("Enum<", "").Replace(">", "")}. {cause.Message}", cause);
                }
            }

            rows.Add(row);
            string key = (string?)Columns[0].GetValue(row) ?? throw new ArgumentException($"{FullName}, row {i + 1}: the key is missing.");
            if (!rowsByKey.TryAdd(key, row))
                throw new ArgumentException($"{FullName}, row {i + 1}: the key \"{key}\" is there twice.");
        }

        if (forceReload || !_isLoaded)
            (Rows, RowsByKey, _isLoaded) = (rows, rowsByKey, true);
        return (rows, rowsByKey);
    }

    /// <summary>Reads the sheet from the authors' document.</summary>
    /// <param name="onLoaded">Hears of the rows in any case.</param>
    /// <param name="updateCurrentData">Whether they replace those that are already there.</param>
    public static void LoadFromGoogle(OnLoadedFromGoogleSheets? onLoaded, bool updateCurrentData = false)
    {
        bool isAsked = SheetService.Read(IdOf(SheetSettings.Current.DocumentIds, Document), OnError, answer =>
        {
            (List<T>? rows, Dictionary<string, T>? rowsByKey) = Take(answer, updateCurrentData);
            onLoaded?.Invoke(rows, rowsByKey);
        });
        if (!isAsked)
            Log.Info($"[Sheets] {FullName} is not read: another request is in progress.");
    }

    /// <summary>Writes a row into the authors' document. Each of its texts must be there, if only empty.</summary>
    public static void Write(T data, Action<SheetAnswer>? onWriteCallback = null)
    {
        string[] cells = [.. Columns.Select(column => CellTypes.Write(column.GetValue(data) ?? throw new ArgumentException($"{FullName}: {column.Name} is missing.")))];
        SheetSettings settings = SheetSettings.Current;
        string sheetId = IdOf(settings.SheetIds, settings.SheetIds.ContainsKey(FullName) ? FullName : Sheet);
        if (!SheetService.Write(IdOf(settings.DocumentIds, Document), sheetId, cells, OnError, onWriteCallback))
            Log.Error($"[Sheets] {FullName}: the row \"{cells[0]}\" is not written, because another request is in progress.");
    }

    public static void OnError(Exception e) => Log.Error($"[Sheets] {FullName}", e);

    private static (List<T>? List, Dictionary<string, T>? Dictionary) Take(SheetAnswer answer, bool forceReload) =>
        CommonLoad(answer.JsonObject ?? throw new KeyNotFoundException($"{FullName}: \"jsonObject\" is missing."), forceReload);

    /// <summary>"order : int" is "int".</summary>
    private static string TypeOf(string head) => head.Replace(" ", "").Split(':') is [_, var type, ..]
        ? type
        : throw new IndexOutOfRangeException($"{FullName}: the column \"{head}\" doesn't say what it holds, as in \"order:int\".");

    private static string IdOf(IReadOnlyDictionary<string, string> ids, string name) =>
        ids.TryGetValue(name, out string? id) ? id : throw new KeyNotFoundException($"{FullName}: nobody has said which id {name} has.");
}
