namespace Solvira.Server.Talk;

/// <summary>What the game knows when a line arrives. Chapter is the last one that the player has finished; Close is the level of affection.</summary>
internal sealed record Moment(DateTime Now, int Chapter = 0, int Close = 1, bool Hungry = false, bool Thirsty = false, string Language = "en");

/// <summary>Something that the player told.</summary>
internal sealed class Fact
{
    public required string Value { get; set; }

    public required string Section { get; set; }

    public DateTime When { get; set; }

    public DateTime? Recalled { get; set; }

    /// <summary>The numbers of the lines that told it.</summary>
    public long[] Lines { get; set; } = [];
}

/// <summary>All that one character keeps of one player: a few kilobytes of JSON.</summary>
internal sealed class Memory
{
    public int Seed { get; set; } = 1;

    public int Turn { get; set; }

    public DateTime Last { get; set; }

    /// <summary>How often each answer was given.</summary>
    public Dictionary<string, int> Used { get; set; } = [];

    public Dictionary<string, Fact> Facts { get; set; } = [];

    /// <summary>How far each thread has been told.</summary>
    public Dictionary<string, int> Threads { get; set; } = [];

    public HashSet<string> Asked { get; set; } = [];

    /// <summary>The line by which each topic came up since the player arrived.</summary>
    public Dictionary<string, string> Lines { get; set; } = [];

    public string? Topic { get; set; }

    /// <summary>The question to which an answer is awaited, or what the character came back to.</summary>
    public string? Pending { get; set; }

    public bool Recalling { get; set; }

    /// <summary>Whether the character's last line ended on a question of any kind.</summary>
    public bool Open { get; set; }

    /// <summary>The section from which the last line came.</summary>
    public string? From { get; set; }

    public string? Thread { get; set; }

    /// <summary>Until this turn the character tells nothing, because the player didn't want to hear it.</summary>
    public int Untold { get; set; }

    public int SinceLead { get; set; }

    public int Noticed { get; set; }

    /// <summary>So many lines during which somebody in danger, or sad, is not entertained.</summary>
    public int Care { get; set; }

    public int Soft { get; set; }

    /// <summary>Begins a new visit: what was just spoken about is over.</summary>
    public void Arrive()
    {
        (Pending, Thread, Topic) = (null, null, null);
        (Care, Soft, SinceLead) = (0, 0, 0);
        Lines.Clear();
    }

    /// <summary>Forgets what a line told, because the player deleted it.</summary>
    public void Forget(long line)
    {
        foreach ((string key, Fact fact) in Facts)
        {
            if (fact.Lines.Contains(line))
                Facts.Remove(key);
        }

        Lines.Clear();
    }
}
