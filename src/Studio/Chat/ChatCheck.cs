using Solvira.Server.Talk;

namespace Solvira.Studio.Chat;

/// <summary>Reads what a character can say in the chat, and finds where they would fall silent.</summary>
/// <param name="sources">The folder with all recipes.</param>
/// <param name="character">Whose texts to read.</param>
internal sealed class ChatCheck(string sources, string character)
{
    private const int Chapters = 31;

    /// <summary>Sections without which a character does well.</summary>
    private static readonly string[] Optional = ["care-bye", "care-back", "bad-news", "my-wish", "note"];

    public Companion Companion { get; } = new(ScriptReader.Read(character, folder => Files(Path.Combine(sources, "chat", folder))));

    /// <summary>Everybody who can talk.</summary>
    public static IEnumerable<string> Characters(string sources) => Directory.GetFiles(Path.Combine(sources, "chat", "voices"), "*.txt")
        .Select(static file => Path.GetFileNameWithoutExtension(file)).Where(static name => name != "everybody").Order(StringComparer.Ordinal);

    /// <summary>All mistakes, each with its place.</summary>
    public IEnumerable<string> Slips =>
    [
        .. Companion.Script.Unanswered.Except(Optional).Select(name => $"{character}: nothing is said to \"{name}\"."),
        .. Companion.Script.Sections.SelectMany(SlipsOf).Select(slip => $"{character}, {slip}"),
    ];

    private static IEnumerable<(string, IEnumerable<string>)> Files(string folder) =>
        Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal).Select(static file => (file, File.ReadLines(file)));

    private IEnumerable<string> SlipsOf(Section section)
    {
        foreach (Server.Talk.Answer answer in section.Parts.Values.SelectMany(static part => part))
        {
            if (answer.Asks is { } question && Companion.Script.Find(question) == null)
                yield return $"{answer.Id}: nobody wrote the question \"{question}\".";
        }

        // What quotes the player depends on them, and is quoted in some languages only.
        if (section.Part("").All(static answer => answer.Texts.Values.First().Contains('{')))
            yield break;
        string[] languages = [.. Script.Languages.Where(language => section.Parts.Values.Any(part => part.All(answer => !answer.Texts.ContainsKey(language))))];
        if (languages.Length > 0)
            yield return $"{section.Name}: nothing in {string.Join(", ", languages)}.";
        if (section.Kind is SectionKind.Question or SectionKind.Thread)
            yield break;
        // Not everybody is there from the first chapter on. But whoever has spoken goes on.
        int[] silent = [.. Enumerable.Range(0, Chapters + 1).SkipWhile(IsSilent).Where(IsSilent)];
        if (silent.Length > 0)
            yield return $"{section.Name}: silent after chapters {string.Join(", ", silent)}.";

        bool IsSilent(int chapter) => !Companion.CanSay(section, new(new(2026, 5, 1, 15, 0, 0), chapter));
    }
}
