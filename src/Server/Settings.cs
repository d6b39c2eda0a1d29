using System.Text.Json;
using System.Text.Json.Serialization;

namespace Solvira.Server;

/// <summary>The rules that are the server's to set. content/server/settings.json has the values and says why.</summary>
internal sealed record Settings
{
    private static readonly JsonSerializerOptions Format = new()
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public required StartSettings Start { get; init; }

    public required int ExperiencePerLevel { get; init; }

    public required double ThirstDays { get; init; }

    public required double HungerDays { get; init; }

    public required int SessionDays { get; init; }

    public required int AnswerDays { get; init; }

    public required int LongestDocument { get; init; }

    public required int MostDocuments { get; init; }

    public required int GenderChangeDays { get; init; }

    public required string OldestVersion { get; init; }

    /// <summary>What the merge board's own settings say.</summary>
    public BoardRules Board { get; } = BoardRules.Load();

    public static Settings Load()
    {
        using Stream file = typeof(Settings).Assembly.GetManifestResourceStream("settings.json")!;
        return JsonSerializer.Deserialize<Settings>(file, Format)!;
    }
}

/// <summary>What a new player begins with.</summary>
internal sealed record StartSettings(int Energy, int Coin, int Diamond, int DialogueTicket, int SkipAds, string Character, double Need);
