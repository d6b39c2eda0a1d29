using Solvira.Engine;
using Solvira.Sheets;
using Solvira.Studio;

// Writes the game's own tables as the sheets in which authors know them.
if (Workshop.FindProject(Environment.CurrentDirectory) is not { } project)
{
    Console.Error.WriteLine("Start this inside the project: there is no folder \"content\" here.");
    return 1;
}

Log.Written += static (level, message) =>
{
    if (level != LogLevel.Info)
        Console.Error.WriteLine(message);
};
SheetSettings.Current = new() { Folder = args.FirstOrDefault() ?? Path.Combine(project, "build", "spreadsheets") };
Console.WriteLine($"{GameSheets.Write(project)} sheets in {SheetSettings.Current.Folder}");
return 0;
