using Solvira.Benchmarks;

// ./bench measures everything, ./bench WORD only the rows whose names contain the word.
Row[] rows = [.. FrameRows.All, .. TableRows.All, .. StartRows.All, .. ServerRows.All];
Console.WriteLine($"{"",-58}{"today",14}   keep within");
foreach (Row row in rows.Where(row => args.All(word => row.What.Contains(word, StringComparison.OrdinalIgnoreCase))))
    Console.WriteLine($"{row.What,-58}{row.Measure() ?? "not there yet",14}   {row.Budget}");
