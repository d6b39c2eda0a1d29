using Solvira.Benchmarks;

// ./bench measures everything, ./bench WORD only the rows whose names contain the word.
Row[] rows = [.. FrameRows.All, .. HomeRows.All, .. StoreRows.All, .. MergeRows.All, .. BoardWindowRows.All, .. StoryRows.All, .. TableRows.All, .. StartRows.All, .. ServerRows.All, .. RecipeRows.All, .. ProjectRows.All];
Console.WriteLine($"{"",-58}{"today",14}   keep within");
foreach (Row row in rows.Where(row => args.All(word => row.What.Contains(word, StringComparison.OrdinalIgnoreCase))))
    Console.WriteLine($"{row.What,-58}{Measure(row),14}   {row.Budget}");

// One subject that is broken must not hide the others.
static string Measure(Row row)
{
    try
    {
        return row.Measure() ?? "not there yet";
    }
    catch (Exception error)
    {
        Console.Error.WriteLine($"{row.What}: {error}");
        return "failed";
    }
}
