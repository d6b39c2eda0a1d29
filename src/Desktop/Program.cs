using Solvira.Desktop;
using Solvira.Engine;

try
{
    Options options = Options.Parse(args);
    if (options.ShowHelp)
    {
        Console.WriteLine(Options.Help);
        return 0;
    }

    Log.Written += static (level, message) => Console.Error.WriteLine($"{level}: {message}");
    var stage = new Stage(Clock.Running(options.Date));
    using var window = new Window(stage, new WindowOptions { Width = options.Size.Width, Height = options.Size.Height, Software = options.Software });
    stage.Scenes.Open(Solvira.Gallery.Gallery.Build(options.Page));
    window.Run();
    stage.Scenes.CloseAll();
    return 0;
}
catch (Exception error) when (error is FormatException or NoDisplayException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
