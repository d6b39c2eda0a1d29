namespace Solvira.Server.Talk;

/// <summary>When something may be said, as authors write it: "night", "close 2", "before 30", "says milk|sugar", "ko chapter 22".</summary>
/// <param name="Kind">The first word.</param>
/// <param name="Argument">What follows it.</param>
/// <param name="Language">The only language in which it is asked, or null.</param>
internal sealed record Condition(string Kind, string Argument, string? Language)
{
    private static readonly string[] Kinds =
        ["morning", "day", "evening", "night", "hungry", "thirsty", "close", "new", "chapter", "before", "knows", "unknown", "asks", "says", "gift", "notes"];

    private readonly int _number = int.TryParse(Argument, out int number) ? number : 0;
    private readonly string[] _words = Kind is "says" or "gift" ? Argument.Split('|') : [];

    /// <summary>Whether it ties something to a part of the story.</summary>
    public bool IsOfStory => Language == null && Kind is "chapter" or "before";

    /// <summary>How well something fits for which this holds: best is what takes up the player's own words.</summary>
    public int Weight => Kind switch
    {
        "asks" => 0,
        "says" or "gift" => 4,
        _ => 1,
    };

    /// <summary>Reads a condition; null when the text is none.</summary>
    public static Condition? Read(string text)
    {
        string[] words = text.Split(' ', 2);
        if (Script.Languages.Contains(words[0]) && words.Length > 1)
            return Read(words[1]) is { } inner ? inner with { Language = words[0] } : null;
        return Kinds.Contains(words[0]) ? new(words[0], words.ElementAtOrDefault(1) ?? "", null) : null;
    }

    public bool Holds(Turn turn)
    {
        Moment moment = turn.Moment;
        int hour = moment.Now.Hour;
        return (Language != null && Language != turn.Language) || Kind switch
        {
            "morning" => hour is >= 5 and < 11,
            "day" => hour is >= 11 and < 17,
            "evening" => hour is >= 17 and < 22,
            "night" => hour is >= 22 or < 5,
            "hungry" => moment.Hungry,
            "thirsty" => moment.Thirsty,
            "close" => moment.Close >= _number,
            "new" => moment.Close <= 1,
            "chapter" => moment.Chapter >= _number,
            "before" => moment.Chapter < _number,
            "knows" => turn.Memory.Facts.ContainsKey(Argument),
            "unknown" => !turn.Memory.Facts.ContainsKey(Argument),
            // Whether somebody is safe may be asked again.
            "asks" => Argument == "safe" || !turn.Memory.Asked.Contains(Argument),
            "says" => _words.Any(turn.Says),
            "gift" => _words.Contains(turn.Gift),
            _ => true,
        };
    }
}
