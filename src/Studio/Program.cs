using Solvira.Studio;
using Solvira.Studio.Board;
using Solvira.Studio.Painting;

const string Usage = """
    build [LABEL or KEY ...]      makes what the words name, or everything
    sheet people|items|places [PART OF A KEY]
                                  draws all pictures of a kind on one page, build/sheets/KIND.png
    show KEY ...                  puts single files into build/show
    """;

string root = FindRoot();
var workshop = new Workshop(Path.Combine(root, "content"), Path.Combine(root, "build", "content"));
switch (args)
{
    case ["build", .. string[] words]:
        workshop.Make(workshop.BundlesOf(words), new ProgressLines());
        return 0;
    case ["sheet", string kind, .. string[] parts]:
        Sheet(kind, parts);
        return 0;
    case ["show", .. string[] keys]:
        Show(keys);
        return 0;
    case ["board", .. string[] words]:
        return BoardCommands.Run(words, Path.Combine(root, "content", "board"));
    default:
        Console.Error.WriteLine($"{Usage}\n{BoardCommands.Usage}");
        return 2;
}

void Sheet(string kind, string[] parts)
{
    var pictures = workshop.Products
        .Where(product => product.Craft[0].Equals(kind, StringComparison.OrdinalIgnoreCase) && parts.All(product.Key.Contains))
        .AsParallel().AsOrdered()
        .Select(product => (product.Key, Picture: SKBitmap.Decode(workshop.MakeFile(product))))
        .Where(entry => entry.Picture != null).ToList();
    string file = Path.Combine(root, "build", "sheets", $"{kind}.png");
    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    File.WriteAllBytes(file, Pictures.Png(ContactSheet.Of(pictures)));
    Console.WriteLine($"{pictures.Count} pictures in {file}");
}

void Show(string[] keys)
{
    string folder = Path.Combine(root, "build", "show");
    Directory.CreateDirectory(folder);
    foreach (Product product in workshop.Products.Where(product => keys.Contains(product.Key)))
        File.Copy(workshop.MakeFile(product), Path.Combine(folder, product.Key.Replace('/', '_')), true);
}

// The project's folder, from wherever the program is started inside it.
static string FindRoot()
{
    for (DirectoryInfo? folder = new(Environment.CurrentDirectory); folder != null; folder = folder.Parent)
    {
        if (File.Exists(Path.Combine(folder.FullName, "content", "bundles.txt")))
            return folder.FullName;
    }

    throw new DirectoryNotFoundException("Start this inside the project: there is no folder \"content\" here.");
}

internal sealed class ProgressLines : IProgress<MakingProgress>
{
    public void Report(MakingProgress value) => Console.WriteLine($"{value.Done}/{value.Total} {value.Key}");
}
