using Solvira.Studio;

const string Usage = """
    build [LABEL or KEY ...]     makes what the words name, or everything
    """;

string root = FindRoot();
var workshop = new Workshop(Path.Combine(root, "content"), Path.Combine(root, "build", "content"));
switch (args)
{
    case ["build", .. string[] words]:
        workshop.Make(workshop.BundlesOf(words), new ProgressLines());
        return 0;
    default:
        Console.Error.WriteLine(Usage);
        return 2;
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
