/*
 * Tells of an event around one gift and the day it ends. The presenter passes the gift's id and
 * the date to the model, which fills the localized texts, and then copies the results to the
 * shared OutsideNoticeWindow. It sets no confirm text, so the window shows no confirm button.
 */
using System.Globalization;
using Solvira.Core.UserData;

namespace Solvira.Home.Windows.SNSEventPopup;

public sealed record SNSEventPopupArgs(string GiftId, DateTime EndDate) : IWindowArgs<SNSEventPopupPresenter>;

public sealed class SNSEventPopupModel : WindowModel
{
    public string HeaderText01 { get; private set; } = "";

    public string BodyText { get; private set; } = "";

    public void SetHeaderText01(string giftId) => HeaderText01 = Fill(HomeUIKeys.SnsEventPopupHeader01, giftId, "");

    /// <summary>
    /// The gift's name has to be filled in before the names are marked, or it would not be in the
    /// text to be found.
    /// </summary>
    public void SetBodyText(DateTime endDate, string giftId) => BodyText = DecorateGiftString(Fill(
        HomeUIKeys.SnsEventPopupBody, giftId, endDate.ToString(GetDateFormatForLocale(LanguageSettingHelper.CurrentLocaleCode), CultureInfo.InvariantCulture)));

    /// <summary>A day of the year. Only English names its months.</summary>
    public static string GetDateFormatForLocale(string localeCode)
    {
        // For the fifth of March the results are "3월 5일", "3月5日" and "Mar 5". Plain "en" matches
        // no case and reaches the return without a warning; an unknown code gets the same format
        // after one. The invariant culture used by SetBodyText keeps the month in English.
        switch (localeCode)
        {
            case "ko-KR":
                return "M월 d일";
            case "ja-JP" or "zh-CN" or "zh-TW":
                return "M月d日";
            case not "en":
                Log.Warning("Undefined locale code. code: " + localeCode);
                break;
        }

        return "MMM d";
    }

    /// <summary>Lets the names of gifts stand out.</summary>
    public static string DecorateGiftString(string text) =>
        LanguageSettingHelper.MarkNames(text, LanguageSettingHelper.GetAllGiftsName(), static name => $"<color=#00808C>『{name}』</color>");

    private static string Fill(string key, string giftId, string endDate) => LanguageSettingHelper.SwitchTextKey(
        LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key),
        new Dictionary<string, string> { ["gift"] = LanguageSettingHelper.GetGiftName(giftId), ["end-date"] = endDate });
}

/// <summary>Tells of an event around one gift that takes place on the game's account.</summary>
public sealed class SNSEventPopupPresenter : WindowPresenter<OutsideNoticeWindow, SNSEventPopupModel, SNSEventPopupArgs>
{
    protected override void OnInitialize(SNSEventPopupArgs args)
    {
        // Noted on opening, so it counts however the player leaves the window.
        DiContainer.Get<UserSettingsData>()!.SetLatestDateWhenSNSEventPopupOpened();
        Model.SetHeaderText01(args.GiftId);
        Model.SetBodyText(args.EndDate, args.GiftId);
        // The model's texts are empty until its setters have run, so the view is filled after
        // them.
        View.SetHeaderText01(Model.HeaderText01);
        View.SetBodyText(Model.BodyText);
        View.SetPicture(AddressableKeyFormatter.GetGiftItemIconImageKey(args.GiftId), true);
    }
}
