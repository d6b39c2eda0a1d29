/*
 * Turns the command line into one immutable record that Program, Game and Reminders read. Parse
 * walks the arguments from left to right, copies the record with each option it meets, and hands
 * texts that need checking to the small parsers below it. Whatever cannot be read throws a
 * FormatException, whose message Program shows to the player before it ends with 1. Profile is
 * worked out when it is read, so --scene changes its default wherever it stands among the
 * arguments.
 */
using System.Globalization;

namespace Solvira.Desktop;

/// <summary>What the program was started with.</summary>
internal sealed record Options
{
    /// <summary>
    /// Written by hand apart from Parse: a new option needs a line here, a case in the switch and,
    /// if it takes a value, a place in the list that steps over values.
    /// </summary>
    public const string Help = """
        Solvira

          --gallery [PAGE]     explore what the engine can do
          --size WIDTHxHEIGHT  size of the window
          --profile NAME       play as another player of this machine
          --scene NAME         go straight to a scene, as in MergeGame, or to one of the story, as in story_01_014
          --server ADDRESS     play on a server elsewhere, as in http://192.168.0.7:5080
          --date yyyy-MM-dd    play as if today were this day
          --software           paint without the graphics card
          --first-frame        say how long the first picture took, and end
          --to-home            go to the home screen, say how long that took, and end
          --remind             wait without a window for what the player is to be reminded of
          --help               show this text
        """;

    public bool ShowHelp { get; private init; }

    public bool Gallery { get; private init; }

    public string? Page { get; private init; }

    /// <summary>0 x 0: as large as the display comfortably shows.</summary>
    public (int Width, int Height) Size { get; private init; }

    /// <summary>Whoever goes straight to a scene does so as another player: their own progress must not have holes.</summary>
    public string Profile { get => field ?? (Scene == null ? "default" : "rehearsal"); private init; }

    public string? Scene { get; private init; }

    /// <summary>The server to play on; without one, the game brings its own.</summary>
    public string? Server { get; private init; }

    /// <summary>The link that opened the program, or an empty text.</summary>
    public string Link { get; private init; } = "";

    /// <summary>
    /// Null means the real day. With a date set, no program stays behind for reminders.
    /// </summary>
    public DateTimeOffset? Date { get; private init; }

    public bool Software { get; private init; }

    public bool FirstFrame { get; private init; }

    public bool ToHome { get; private init; }

    public bool Remind { get; private init; }

    /// <exception cref="FormatException">An option is unknown or its value cannot be read. The message says which.</exception>
    public static Options Parse(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            string name = args[i];
            // The next argument counts as a value unless it begins with two dashes; after the last
            // argument there is none. So "--gallery --software" opens the gallery without a page.
            string? value = i + 1 < args.Length && !args[i + 1].StartsWith("--") ? args[i + 1] : null;
            options = name switch
            {
                "--help" => options with { ShowHelp = true },
                "--gallery" => options with { Gallery = true, Page = value },
                "--profile" => options with { Profile = Needed(name, value) },
                "--scene" => options with { Scene = Needed(name, value) },
                "--server" => options with { Server = ParseServer(Needed(name, value)) },
                "--size" => options with { Size = ParseSize(Needed(name, value)) },
                "--date" => options with { Date = ParseDate(Needed(name, value)) },
                "--first-frame" => options with { FirstFrame = true },
                Reminders.Option => options with { Remind = true },
                "--to-home" => options with { ToHome = true },
                "--software" => options with { Software = true },
                _ when name.Contains("://") => options with { Link = name },
                _ => throw new FormatException($"There is no option {name}. --help lists all of them."),
            };
            // Steps over the value just used: with "--size 540x960 --software", i goes from 0 to 1
            // and the loop moves on to 2. A word after an option without a value is read as an
            // argument of its own.
            if (value != null && name is "--gallery" or "--profile" or "--scene" or "--server" or "--size" or "--date")
                i++;
        }

        return options;
    }

    private static string Needed(string name, string? value) => value ?? throw new FormatException($"{name} needs a value.");

    /// <summary>
    /// Query, fragment and closing slashes are cut off, because Game appends "/content/" to the
    /// result. Schemes other than http and https are refused.
    /// </summary>
    private static string ParseServer(string value) =>
        Uri.TryCreate(value, UriKind.Absolute, out Uri? address) && address.Scheme is "http" or "https"
            ? address.GetLeftPart(UriPartial.Path).TrimEnd('/')
            : throw new FormatException($"'{value}' is no address of a server. Write it as in http://192.168.0.7:5080.");

    private static (int Width, int Height) ParseSize(string value)
    {
        // Only a small x divides: 540x960 gives 540 and 960, while 540X960 stays one piece and is
        // refused. Zero is refused too, as 0 x 0 stands for a size that was not given.
        string[] sides = value.Split('x');
        return sides.Length == 2 && int.TryParse(sides[0], out int width) && int.TryParse(sides[1], out int height) && width > 0 && height > 0
            ? (width, height)
            : throw new FormatException($"'{value}' is no size. Write it as in 540x960.");
    }

    /// <summary>The chosen day at the present time of day.</summary>
    private static DateTimeOffset ParseDate(string value) =>
        DateTime.TryParseExact(value, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime day)
            ? new DateTimeOffset(day + TimeProvider.System.GetLocalNow().TimeOfDay)
            : throw new FormatException($"'{value}' is no day. Write it as in 2026-12-24.");
}
