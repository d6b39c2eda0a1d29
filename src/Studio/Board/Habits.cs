namespace Solvira.Studio.Board;

/// <summary>How somebody plays: when he sits down (hours of the day), for how many minutes, and whether he spends coins.</summary>
internal sealed record Habits(string Name, double[] Sittings, double Minutes, double FirstMinutes, bool SpendsCoins = true)
{
    public static readonly Habits Relaxed = new("Relaxed", [8, 13, 19], 15, 42);
    public static readonly Habits Thrifty = Relaxed with { Name = "Relaxed, never spends a coin", SpendsCoins = false };
    public static readonly Habits Eager = new("Eager", [7.5, 10, 12.5, 15, 17.5, 20, 22.5], 60, 60);
}

/// <summary>How many seconds things take. Holding a generator drops ten items in two seconds; people look around more than that.</summary>
internal static class Seconds
{
    public const double Tap = 0.5;
    public const double Merge = 1.2;
    public const double HandIn = 3;
    public const double Claim = 12;
    public const double Scene = 55;
    public const double Chat = 60;
    public const double Gift = 45;
    public const double Order = 3;
    public const double Hour = 3600;
    public const double Day = 86400;
}

/// <summary>What one chapter was like.</summary>
internal sealed class ChapterLog(double started)
{
    public double Finished { get; set; } // in days

    public double Days => Finished - started;

    public double Minutes { get; set; }

    public double Energy { get; set; } // spent

    public int Taps { get; set; }

    public int Orders { get; set; }

    public int FullBoards { get; set; }

    public int Sittings { get; set; }

    public int IdleSittings { get; set; } // without a finished quest

    public double LongestPause { get; set; } // days between two finished quests

    public int Coins { get; set; }

    public int Diamonds { get; set; }

    public int LowestCoins { get; set; } = int.MaxValue;
}
