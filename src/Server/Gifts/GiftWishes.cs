using Solvira.Studio.Keepsakes;

namespace Solvira.Server;

/// <summary>Decides what a picture shows: who gave what to whom, and how they stand with each other.</summary>
internal static class GiftWishes
{
    public static Keepsake Imagine(Call call, string character, string gift) =>
        new(character, gift, "cafe-interior", "evening", Random.Shared.Next()) { LooksUp = true };
}
