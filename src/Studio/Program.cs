/*
 * Runs the studio's command line: it opens the workshop of the current folder, then Run picks a
 * command by the shape of the arguments. The local functions share workshop and root, which are
 * set before Run is called. Mistakes in recipes or words travel up as exceptions, and Mistakes
 * turns them into plain lines. The exit code is 0 for success, 1 for mistakes and 2 for a command
 * that nobody knows.
 */
using Solvira.Engine;
using Solvira.Studio;
using Solvira.Studio.Board;
using Solvira.Studio.Chat;
using Solvira.Studio.Keepsakes;
using Solvira.Studio.Painting;
using Solvira.Studio.Stories;

// The chat and board commands are absent here because the default case of Run appends their own
// usage texts.
const string Usage = """
    build [LABEL or KEY ...]      makes what the words name, or everything
    sheet people|items|places [PART OF A KEY]
                                  draws all pictures of a kind on one page, build/sheets/KIND.png
    show KEY ...                  puts single files into build/show
    missing                       lists what the game asks for and nobody can make yet
    story                         reads all scenes, lists mistakes, and says which scene comes next
    keepsakes PERSON              draws what twenty gifts to somebody bring on one page
    serve [LABEL ...]             makes what a game orders, and the labels ahead
    """;

Memory.Keep();
// Whoever makes a product of several parts finds help at once, though all processors are busy.
ThreadPool.SetMinThreads(2 * Environment.ProcessorCount, Environment.ProcessorCount);
_ = Task.Run(Grain.Prepare); // Meanwhile the recipes are read.
// Answered before the workshop is opened, so it needs no content folder. It matches only when the
// word stands alone.
if (args is [KeepsakeProgram.Word])
    return KeepsakeProgram.Serve();
// Declared outside the try block because the local functions below capture both; they must be
// assigned before any of those is called.
Workshop workshop;
string root;
try
{
    // Only a bare "build" shows progress while the workshop opens. A null result becomes an
    // exception that the catch below reports.
    workshop = Workshop.OfProject(Environment.CurrentDirectory, args is ["build"] ? new ProgressLines() : null) ?? throw new DirectoryNotFoundException("Start this inside the project: there is no folder \"content\" here.");
    // Two levels above the output: /p/a/b gives /p.
    root = Path.GetFullPath(Path.Combine(workshop.Output, "..", ".."));
    return Run(args);
}
catch (Exception error) when (error is FormatException or KeyNotFoundException or AggregateException or DirectoryNotFoundException)
{
    // Parallel work wraps its failures in an AggregateException, hence that type in the filter.
    // Kinds not listed there, when thrown bare, end the program with their trace.
    Console.Error.WriteLine(Mistakes.Of(error));
    return 1;
}

int Run(string[] args)
{
    switch (args)
    {
        case ["build", .. string[] words]:
            // Each word is tried alone, because together a word that matches nothing would go
            // unnoticed beside one that matches. This happens before anything is made.
            if (words.FirstOrDefault(word => !workshop.BundlesOf([word]).Any()) is { } unknown)
                throw Unknown(unknown);
            workshop.Make(workshop.BundlesOf(words), new ProgressLines());
            // Only after a full build; a partial one leaves the cache as it is.
            if (words.Length == 0)
                new BundleCache(Path.Combine(workshop.Output, "bundles")).ClearUnused(workshop.Catalogue.Bundles);
            return 0;
        case ["sheet", string kind, .. string[] parts]:
            Sheet(kind, parts);
            return 0;
        case ["show", .. string[] keys]:
            Show(keys);
            return 0;
        case ["serve", .. string[] labels]:
            new OrderDesk(workshop).Open(labels);
            return 0;
        case ["missing"]:
            foreach (var (key, otherwise) in workshop.Missing)
                Console.WriteLine(otherwise == "" ? key : $"{key}: {otherwise}");
            return 0;
        case ["keepsakes", string who]:
            Console.WriteLine(KeepsakeCommands.Run(workshop, root, who, 20));
            return 0;
        case ["story"]:
            return ReadStory();
        case ["chat", .. string[] words]:
            return ChatCommands.Run(words, Path.Combine(root, "content"));
        case ["board", .. string[] words]:
            return BoardCommands.Run(words, Path.Combine(root, "content", "board"));
        default:
            Console.Error.WriteLine($"{Usage}\n{ChatCommands.Usage}\n{BoardCommands.Usage}");
            return 2;
    }
}

void Sheet(string kind, string[] parts)
{
    // Pictures are made in parallel, yet AsOrdered keeps the order of Products on the page. The
    // kind ignores case, the parts do not, and every part must occur in the key. Files that cannot
    // be decoded are dropped.
    var pictures = workshop.Products
        .Where(product => product.Craft[0].Equals(kind, StringComparison.OrdinalIgnoreCase) && parts.All(product.Key.Contains))
        .AsParallel().AsOrdered()
        .Select(product => (product.Key, Picture: SKBitmap.Decode(workshop.MakeFile(product))))
        .Where(entry => entry.Picture != null).ToList();
    if (pictures.Count == 0)
        throw Unknown(string.Join(' ', [kind, .. parts]));
    // The parts are not in the name, so "sheet items cup" replaces the page of "sheet items".
    string file = Path.Combine(root, "build", "sheets", $"{kind}.png");
    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    File.WriteAllBytes(file, Pictures.Png(ContactSheet.Of(pictures)));
    Console.WriteLine($"{pictures.Count} pictures in {file}");
}

void Show(string[] keys)
{
    string folder = Path.Combine(root, "build", "show");
    Directory.CreateDirectory(folder);
    foreach (string key in keys)
    {
        // The key must match exactly. Files copied before an unknown key stay in the folder.
        Product product = workshop.Products.FirstOrDefault(product => product.Key == key) ?? throw Unknown(key);
        // Slashes become underscores to keep one flat folder: a/b.png is copied as a_b.png, over
        // any earlier copy.
        File.Copy(workshop.MakeFile(product), Path.Combine(folder, key.Replace('/', '_')), true);
    }
}

static KeyNotFoundException Unknown(string words) => new($"Nothing that can be made is called \"{words}\".");

int ReadStory()
{
    var check = new StoryCheck(Path.Combine(root, "content"), workshop.Products.Select(product => product.Key).ToHashSet());
    string[] slips = [.. check.Slips], toWrite = [.. check.ToWrite];
    foreach (string slip in slips)
        Console.WriteLine(slip);
    Console.WriteLine(toWrite.Length == 0 ? "All scenes are written." : $"{toWrite.Length} scenes are still to write, {toWrite[0]} first.");
    // Only slips count as failure; scenes still to write do not.
    return slips.Length == 0 ? 0 : 1;
}

/// <summary>What is wrong in the recipes.</summary>
internal static class Mistakes
{
    /// <summary>Mistakes in recipes say where they are; where the program found them helps nobody.</summary>
    public static string Of(Exception error)
    {
        // Flatten brings nested aggregates down to one list, so the types can be tested below.
        IEnumerable<Exception> mistakes = error is AggregateException all ? all.Flatten().InnerExceptions : [error];
        // Expected kinds show only their message, others their full text with the trace. Distinct
        // prints a mistake once when several products run into it.
        return string.Join('\n', mistakes.Select(mistake => mistake is FormatException or KeyNotFoundException or DirectoryNotFoundException ? mistake.Message : mistake.ToString()).Distinct());
    }
}

/// <summary>One line that counts, or a line now and then where the output goes into a file.</summary>
internal sealed class ProgressLines : IProgress<MakingProgress>
{
    /// <summary>
    /// With output into a file and 120 to make, lines appear at 50, 100 and 120.
    /// </summary>
    private const int Seldom = 50;

    public void Report(MakingProgress value)
    {
        string text = $"Making the content: {value.Done} of {value.Total}";
        // The carriage return makes each report overwrite the last on a console, and only the
        // final one ends the line.
        if (!Console.IsOutputRedirected)
            Console.Write(value.Done == value.Total ? $"\r{text}\n" : $"\r{text}");
        else if (value.Done % Seldom == 0 || value.Done == value.Total)
            Console.WriteLine(text);
    }
}
