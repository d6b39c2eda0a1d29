/*
 * Runs the program from its arguments to its exit code: 0 when it ends as meant, 1 after an
 * expected error, which is shown to the player. Help and waiting for reminders end early;
 * everything else goes through Play, which puts together clock, game, stage and window, runs them,
 * and may then leave a program behind for reminders. What Play opens is disposed in reverse order,
 * so the log outlives the window and the game.
 */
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

    Log.Written += static (level, message) => Console.Error.WriteLine(LogFile.Format(level, message));
    PlayerFolder folder = PlayerFolder.Open(options.Profile);
    if (options.Remind)
    {
        await Reminders.Wait(folder);
        return 0;
    }

    return Play(options, folder);
}
catch (Exception error) when (error is FormatException or IOException or UnauthorizedAccessException or NoDisplayException or UnwritableFolderException)
{
    Window.Apologise(error.Message);
    return 1;
}

// Apart, so that who only waits loads nothing of the game.
static int Play(Options options, PlayerFolder folder)
{
    using IDisposable? claim = options.Gallery ? null : Links.Claim(folder, options.Link);
    if (claim == null && !options.Gallery)
        return 0;
    // Returns once the program left behind is gone, before this one opens the same preferences
    // file.
    Reminders.End(folder);
    using var log = new LogFile(folder.File("log.txt"));
    Clock clock = Clock.Running(options.Date);
    using Game? game = options.Gallery ? null : new Game(options, folder, clock);
    var stage = new Stage(clock);
    using var window = new Window(stage, new WindowOptions { Width = options.Size.Width, Height = options.Size.Height, Software = options.Software })
    {
        Preferences = new Preferences(folder.File("preferences")),
        Links = new Links(options.Link),
    };
    if (game == null)
        stage.Scenes.Open(Solvira.Gallery.Gallery.Build(options.Page));
    else
    {
        LinkHandler.Register();
        Reminders.Use(stage);
        game.Open(stage);
    }

    if (options.ToHome)
        stage.Scenes.Keep(new Node("Arrival") { new Arrival() });
    if (options.FirstFrame)
    {
        stage.Frame();
        window.Show();
        // Counts from the start of the process, so loading the runtime is included.
        TimeSpan taken = TimeProvider.System.GetLocalNow() - System.Diagnostics.Process.GetCurrentProcess().StartTime;
        Console.WriteLine($"{taken.TotalSeconds:0.00} s");
        return 0;
    }

    window.Run();
    // Scenes close while the game and its server still live; those are disposed on return.
    stage.Scenes.CloseAll();
    if (game != null)
        Reminders.StayBehind(options, folder);
    return 0;
}
