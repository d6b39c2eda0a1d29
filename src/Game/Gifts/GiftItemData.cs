using System.Globalization;
using Solvira.ApiTypes.Gift;
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Gift;

/// <summary>A gift as the game offers it.</summary>
/// <param name="GiftId">Also the key of its name.</param>
/// <param name="RequiredStoryKey">The scene after which it can be given.</param>
/// <param name="PeriodStart">A day or a moment by the player's clock, or empty.</param>
/// <param name="PeriodEnd">The same. A day counts to its last moment.</param>
public sealed record GiftItemData(string GiftId, StoryStruct.ItemKey RequiredStoryKey = default, string PeriodStart = "", string PeriodEnd = "")
{
    public DateTime? StartDate => Parse(PeriodStart);

    public DateTime? EndDate => Parse(PeriodEnd) is not { } end ? null : end.TimeOfDay == TimeSpan.Zero ? end.AddDays(1).AddTicks(-1) : end;

    public bool IsInPeriod
    {
        get
        {
            DateTime now = Stage.Current.Clock.Now;
            return !(StartDate > now) && !(EndDate < now);
        }
    }

    internal static GiftItemData From(GiftListing gift) =>
        new(gift.gift_id!, StoryStruct.StringToEnumId.GetValueOrDefault(gift.story ?? ""), gift.from ?? "", gift.until ?? "");

    private static DateTime? Parse(string period)
    {
        if (string.IsNullOrWhiteSpace(period))
            return null;
        if (DateTime.TryParse(period, CultureInfo.InvariantCulture, out DateTime time))
            return time;
        Log.Error($"[Gift] 선물 노출 기간을 해석할 수 없습니다: '{period}'");
        return null;
    }
}
