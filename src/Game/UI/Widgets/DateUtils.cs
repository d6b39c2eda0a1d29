using System.Globalization;
using Solvira.Core.Localization;
using Solvira.Core.UserData;

namespace Solvira.UI.Widgets;

public static class DateUtils
{
    /// <summary>A day as notices show it: "March 05, 2026" in English, else "2026.03.05".</summary>
    public static string ToLocalDate(DateTime date)
    {
        bool english = DiContainer.Get<UserSettingsData>()?.Language == SystemLanguage.English;
        return date.ToString(english ? "MMMM dd, yyyy" : "yyyy.MM.dd", CultureInfo.CurrentCulture);
    }
}
