namespace Solvira.Story.Tables;

/// <summary>Makes the rows of tables that hold nothing but ids.</summary>
internal static class IdRows
{
    public static OrderedDictionary<string, TRow> Of<TRow>(Func<string, TRow> create, params string[] ids)
    {
        OrderedDictionary<string, TRow> rows = [];
        foreach (string id in ids)
            rows.Add(id, create(id));
        return rows;
    }
}
