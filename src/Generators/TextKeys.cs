/*
 * Reads the text tables while the project is compiled and turns their keys into constants.
 * Initialize picks the files, Write builds one static class for each, Keys finds the keys among
 * the lines, and Name makes an identifier of each key. The constant's value stays the key exactly
 * as the table has it.
 */
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Solvira.Generators;

/// <summary>
/// Writes a class of constants for each table of texts, so that the compiler finds a key that no table has:
/// "exit_game_message" in HomeUI.txt becomes HomeUIKeys.ExitGameMessage.
/// </summary>
[Generator]
public sealed class TextKeys : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Only .txt files directly inside a folder named "text" count; those in its subfolders are
        // passed over.
        IncrementalValuesProvider<(string Table, string Source)> classes = context.AdditionalTextsProvider
            .Where(static file => Path.GetFileName(Path.GetDirectoryName(file.Path)) == "text" && file.Path.EndsWith(".txt"))
            .Select(static (file, cancellation) => Write(Path.GetFileNameWithoutExtension(file.Path), file.GetText(cancellation)));
        // The name of the output comes from the table alone, and Roslyn refuses the same name
        // twice, so table names must be unique across folders.
        context.RegisterSourceOutput(classes, static (output, found) => output.AddSource(found.Table + "Keys.g.cs", found.Source));
    }

    private static (string Table, string Source) Write(string table, SourceText? text)
    {
        var source = new StringBuilder();
        source.AppendLine("namespace Solvira.Core.Helpers.LocalizationTableKeys;").AppendLine();
        source.AppendLine($"/// <summary>The keys of the table {table}.</summary>");
        source.AppendLine($"public static class {table}Keys").AppendLine("{");
        foreach (string key in Keys(text))
            source.AppendLine($"    public const string {Name(key)} = \"{key}\";");
        return (table, source.AppendLine("}").ToString());
    }

    /// <summary>The first line of each block.</summary>
    private static IEnumerable<string> Keys(SourceText? text)
    {
        bool inBlock = false;
        foreach (string line in text?.Lines.Select(line => line.ToString().Trim()) ?? [])
        {
            // Skipped before inBlock is touched, so a comment neither starts a block nor ends one.
            if (line.StartsWith("//"))
                continue;
            if (line.Length > 0 && !inBlock)
                yield return line;
            // Only a blank line ends a block. For the lines "a", "Hello", blank, "b", the keys are
            // "a" and "b", since "Hello" comes while inBlock is true.
            inBlock = line.Length > 0;
        }
    }

    /// <summary>
    /// Two keys of a table must not differ only in their signs: "exit_game" and "exit-game" would
    /// both become ExitGame, which doesn't compile.
    /// </summary>
    private static string Name(string key)
    {
        var name = new StringBuilder();
        bool upper = true;
        foreach (char letter in key)
        {
            if (char.IsLetterOrDigit(letter))
                name.Append(upper ? char.ToUpperInvariant(letter) : letter);
            // Any sign that is dropped makes the next letter a capital. Other letters keep their
            // case, so "HP_max" becomes HPMax.
            upper = !char.IsLetterOrDigit(letter);
        }

        // An identifier can't start with a digit, so "2nd_try" becomes _2ndTry. The key must hold
        // at least one letter or digit for name[0] to exist.
        return char.IsDigit(name[0]) ? "_" + name : name.ToString();
    }
}
