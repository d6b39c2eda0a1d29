using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.Purchase;

namespace Solvira.Server;

/// <summary>Quests that the player pays for instead of doing them. The diamonds go and the quests are completed in one step, or neither.</summary>
internal static class QuestSkips
{
    /// <summary>The quests of the main story by their sub groups, whose ids they begin with.</summary>
    private static readonly ILookup<string, string> Quests = Tables.Lines("quests.csv").Select(static cells => cells[0])
        .Where(static id => id.Split('_').Length > 3).ToLookup(static id => id[..^3]);

    /// <param name="call">The player who pays.</param>
    /// <param name="body">Names the sub group and the round in its metadata.</param>
    public static void Pay(Call call, PostDiamondSpendRequest body)
    {
        string subGroup = Metadata(body, "quest_sub_group_id") is { ValueKind: JsonValueKind.String } id ? id.GetString()! : "";
        int round = Metadata(body, "round") is { ValueKind: JsonValueKind.Number } number && number.TryGetInt32(out int value) ? value : 0;
        Refuse.Unless(Quests.Contains(subGroup) && round >= 0, "There are no such quests.");
        if (body.amount != -PriceOf(subGroup))
            throw new Refusal(StatusCodes.Status409Conflict, $"{subGroup} costs {PriceOf(subGroup)}.");
        int completed = Quests[subGroup].Sum(quest => Progress.Complete(call, quest, round, quest: true));
        // Whoever asks again because an answer was lost has paid already.
        if (completed > 0 && !Diamonds.TryPay(call, -body.amount))
            throw new Refusal(StatusCodes.Status409Conflict, "There are not enough diamonds.");
    }

    /// <summary>Later chapters are dearer. The tutorial stands before the first.</summary>
    private static int PriceOf(string subGroup) => 90 + 10 * (subGroup.StartsWith("tutorial", StringComparison.Ordinal) ? 0 : int.Parse(subGroup.Split('_')[1]));

    private static JsonElement? Metadata(PostDiamondSpendRequest body, string name) => body.metadata?.GetValueOrDefault(name) as JsonElement?;
}
