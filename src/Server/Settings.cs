/*
 * Holds the limits, amounts and times that the server's rules work with, read from settings.json
 * by Load. The required properties must be given a value there, while Store, Grants and Board have
 * no setter and load themselves as a Settings is created. Code that handles a call reaches them
 * through call.Settings, as Ads and Invitations do.
 */
using Solvira.Store;

namespace Solvira.Server;

/// <summary>The rules that are the server's to set. content/server/settings.json has the values and says why.</summary>
internal sealed record Settings
{
    public required StartSettings Start { get; init; }

    public required IReadOnlyList<string> Characters { get; init; }

    public required int ExperiencePerLevel { get; init; }

    public required int MostDiamondsAtOnce { get; init; }

    /// <summary>
    /// TicketRewards refuses a claim for less than 1 or more than this. It bounds the amount asked
    /// for; what is paid comes from the reward tables.
    /// </summary>
    public required int MostTicketsAtOnce { get; init; }

    public required int MostItemsAtOnce { get; init; }

    public required IReadOnlyDictionary<PaymentMethod, int> CooltimeMinutes { get; init; }

    /// <summary>
    /// Ads measures this from two separate times: ad_watched for the wait shown to the game, and
    /// ad_rewarded for rewards given without a session.
    /// </summary>
    public required int AdRestSeconds { get; init; }

    public required int AdEnergy { get; init; }

    public required int DailyEnergy { get; init; }

    public required int DailyEnergyWithAd { get; init; }

    public required double DailyEnergyHours { get; init; }

    public required int AutoMergeDailySeconds { get; init; }

    public required double ThirstDays { get; init; }

    public required double HungerDays { get; init; }

    public required double AffectionPerLine { get; init; }

    public required int GenderChangeDays { get; init; }

    public required int ChatPage { get; init; }

    public required int GiftPage { get; init; }

    public required int SessionDays { get; init; }

    public required int AnswerDays { get; init; }

    public required int MostConnections { get; init; }

    public required int MostConnectionsOfOne { get; init; }

    public required int MostSocketsOfOne { get; init; }

    public required int SilentSeconds { get; init; }

    public required int LongestDocument { get; init; }

    public required int MostDocuments { get; init; }

    public required string OldestVersion { get; init; }

    public required string NewVersionPage { get; init; }

    public StoreListings Store { get; } = StoreListings.Load();

    /// <summary>
    /// The initializer reads a file of its own, so an error in grants.json makes creating the
    /// Settings fail too.
    /// </summary>
    public Grants Grants { get; } = Tables.Load<Grants>("grants.json");

    /// <summary>What the merge board's own settings say.</summary>
    public BoardRules Board { get; } = BoardRules.Load();

    public static Settings Load() => Tables.Load<Settings>("settings.json");
}

/// <summary>What a new player begins with.</summary>
internal sealed record StartSettings(int Energy, int Coin, int Diamond, int DialogueTicket, int SkipAds, string Character, double Need);
