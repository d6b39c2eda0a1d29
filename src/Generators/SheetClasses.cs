/*
 * Turns the lines of sheets.txt into C# source while the project is compiled. Initialize hands the
 * file's lines to Write, which reads them twice through Read: first for the columns of each sheet,
 * then for the families, each of which becomes one namespace and one generated file. WriteClass
 * adds a class for each sheet of a family.
 */
using System.Text;
using Microsoft.CodeAnalysis;

namespace Solvira.Generators;

/// <summary>Writes a class for each sheet that sheets.txt lists, with a field for each of its columns.</summary>
[Generator]
public sealed class SheetClasses : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // The file is found by its name alone, in whatever folder, but the project must pass it to
        // the compiler as an additional file.
        IncrementalValuesProvider<(string Name, string Source)> families = context.AdditionalTextsProvider
            .Where(static file => Path.GetFileName(file.Path) == "sheets.txt")
            .SelectMany(static (file, cancellation) => Write([.. file.GetText(cancellation)!.Lines.Select(static line => line.ToString())]));
        context.RegisterSourceOutput(families, static (output, family) => output.AddSource(family.Name + ".g.cs", family.Source));
    }

    /// <summary>
    /// With "Item: Id Price:int" and "Game.Data = Item Shop/Item", the namespace Game.Data gets the
    /// classes Item and Shop, both with the columns Id and Price.
    /// </summary>
    private static IEnumerable<(string Name, string Source)> Write(string[] lines)
    {
        // The space in the sign matters: it keeps "Price:int" from being taken for a name and its
        // columns. A sheet described twice makes ToDictionary throw.
        var columns = Read(lines, ": ").ToDictionary(static set => set.Name, static set => set.Words);
        foreach ((string family, string[] sheets) in Read(lines, " = "))
        {
            var source = new StringBuilder();
            // Generated code doesn't take over the project's nullable setting, and the "string?"
            // fields need it.
            source.AppendLine("#nullable enable").AppendLine($"namespace {family};");
            foreach (string[] sheet in sheets.Select(static sheet => sheet.Split('/')))
            {
                // The part after the slash names the columns, the part before it the class. A name
                // without a slash serves as both.
                if (!columns.TryGetValue(sheet.Last(), out string[] known))
                    throw new FormatException($"sheets.txt doesn't say which columns {family} has in {sheet.Last()}.");
                WriteClass(source, sheet[0], known);
            }

            yield return (family, source.ToString());
        }
    }

    /// <summary>The lines that have this sign between a name and what belongs to it.</summary>
    private static IEnumerable<(string Name, string[] Words)> Read(string[] lines, string sign) =>
        from line in lines
        let place = line.IndexOf(sign, StringComparison.Ordinal)
        where place > 0 && !line.StartsWith("//")
        select (line.Substring(0, place), line.Substring(place + sign.Length).Split([' '], StringSplitOptions.RemoveEmptyEntries));

    private static void WriteClass(StringBuilder source, string sheet, string[] columns)
    {
        // "Price:int" splits into a name and a type; a plain "Id" has no second part and becomes a
        // "string?" field.
        string[][] fields = [.. columns.Select(static column => column.Split(':'))];
        source.AppendLine();
        source.AppendLine($"/// <summary>A row of the sheet {sheet}.</summary>");
        // Lists the names alone, without types, in the order of sheets.txt.
        source.AppendLine($"[Solvira.Sheets.Sheet({string.Join(", ", fields.Select(static field => $"\"{field[0]}\""))})]");
        source.AppendLine($"public sealed class {sheet} : Solvira.Sheets.SheetTable<{sheet}>").AppendLine("{");
        foreach (string[] field in fields)
            source.AppendLine($"    public {(field.Length > 1 ? field[1] : "string?")} {field[0]};");
        // Each class gets members named after itself, such as ItemMap and ItemList, which pass on
        // what the base class SheetTable holds.
        source.AppendLine($"    public static System.Collections.Generic.Dictionary<string, {sheet}> {sheet}Map => RowsByKey;");
        source.AppendLine($"    public static System.Collections.Generic.List<{sheet}> {sheet}List => Rows;");
        source.AppendLine("}");
    }
}
