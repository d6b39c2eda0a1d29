namespace Solvira.Server;

/// <summary>What players come to own by playing; content/server/README.md explains the table.</summary>
internal sealed record Grants
{
    public required IReadOnlyList<CharacterGrant> Characters { get; init; }

    public required IReadOnlyList<string> EventDays { get; init; }

    public required int SkipAdsPerWeek { get; init; }

    public required int NewbieHours { get; init; }

    public required int ChapterHours { get; init; }

    public required int LastChapter { get; init; }

    public required InvitationReward Invitation { get; init; }

    public required IReadOnlyList<PromotionCode> PromotionCodes { get; init; }
}

/// <param name="BonusDiamond">What comes with a character who joins by <paramref name="BonusUntil"/>.</param>
internal sealed record CharacterGrant(string Character, int LoginDays = 0, string? Completed = null, int BonusDiamond = 0, DateOnly? BonusUntil = null);

/// <param name="TooEarly">What the player is told before the friend has played that far, in each language.</param>
/// <param name="Taken">What the player is told who comes twice.</param>
internal sealed record InvitationReward(
    int Scenes, int AcceptDays, int Diamond, int DialogueTicket, int SkipAds, IReadOnlyDictionary<string, string> TooEarly, IReadOnlyDictionary<string, string> Taken);

internal sealed record PromotionCode(
    string Code, DateOnly From, DateOnly To, int Energy = 0, int Coin = 0, int Diamond = 0, int DialogueTicket = 0, string? Element = null);
