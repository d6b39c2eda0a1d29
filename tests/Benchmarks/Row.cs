namespace Solvira.Benchmarks;

/// <summary>One line of the table of budgets.</summary>
/// <param name="What">What is measured.</param>
/// <param name="Budget">What it must keep within, in the unit of the measurement.</param>
/// <param name="Measure">Measures it, or answers null where its subject does not exist yet.</param>
internal sealed record Row(string What, string Budget, Func<string?> Measure);
