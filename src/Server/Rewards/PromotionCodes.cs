/*
 * Turns a promotion code that a player enters into a special reward, if today lies within the
 * code's days. The codes come from the grants in the settings. SpecialRewards.Issue keeps a player
 * from getting the same one twice, and the reward it returns still has to be claimed there.
 */
using Solvira.ApiTypes.User;

namespace Solvira.Server;

/// <summary>Codes from links and letters, each good for one special reward.</summary>
internal static class PromotionCodes
{
    public static void Map(Endpoints endpoints) => endpoints.Post<PromotionCodeRequest, PromotionCodeResponse>("/user/promotion-code", Register);

    private static PromotionCodeResponse Register(Call call, PromotionCodeRequest body)
    {
        // A missing text stays null, which equals no code and so ends as "invalid".
        PromotionCode? code = call.Settings.Grants.PromotionCodes.FirstOrDefault(
            code => code.Code.Equals(body.promotion_code?.Trim(), StringComparison.OrdinalIgnoreCase));
        if (code == null)
            return new() { status = "invalid" };
        DateOnly today = DateOnly.FromDateTime(call.Now.UtcDateTime);
        var answer = new PromotionCodeResponse { start_date = Start(code.From), end_date = Start(code.To) };
        // By the UTC date, From and To both still count.
        if (today < code.From)
            answer.status = "not-started";
        else if (today > code.To)
            answer.status = "ended";
        else
        {
            // The source takes its spelling from the settings, so "abc" and " ABC" count as the
            // same code.
            answer.reward = SpecialRewards.Issue(
                call, "promotion " + code.Code, "promotion", code.Energy, code.Coin, code.Diamond, code.DialogueTicket, code.Element);
            answer.status = answer.reward == null ? "already-issued" : "issued";
        }

        return answer;
    }

    private static DateTime Start(DateOnly day) => day.ToDateTime(TimeOnly.MinValue, DateTimeKind.Utc);
}
