/*
 * Turns the keys of the notice table into notices, each made of a header key and a body key.
 * NoticeKeyInfo takes a key apart into name, number, date and extension; All sorts these and joins
 * neighbours two by two. Nothing but the order makes a pair, so the keys of one notice must end up
 * next to each other.
 */
using System.Globalization;

namespace Solvira.Home.Windows.NoticePopup;

/// <summary>A notice: what stands above it, and what it says.</summary>
public readonly record struct NoticeStruct
{
    public NoticeStruct(NoticeKeyInfo header, NoticeKeyInfo body)
    {
        (HeaderKeyInfo, BodyKeyInfo) = (header, body);
        // Only a warning: the pair is made all the same.
        if (header.Date != body.Date)
            Log.Warning($"Key is not pair. headerKey: {header.Key}, bodyKey: {body.Key}");
    }

    public NoticeKeyInfo HeaderKeyInfo { get; }

    public NoticeKeyInfo BodyKeyInfo { get; }

    public string HeaderText => HeaderKeyInfo.Text;

    public string BodyText => BodyKeyInfo.Text;

    /// <summary>All notices, the newest first. Of the same day, the highest number comes first; the table decides the rest.</summary>
    public static IEnumerable<NoticeStruct> All(IEnumerable<string> keys)
    {
        // A name without a number counts as 1 and so comes after "name-2" of the same day. Header
        // and body both have ExtensionOrder 0, and the sort is stable, so the header comes first
        // only where the table lists it first.
        NoticeKeyInfo[] infos =
        [
            .. keys.Select(static key => new NoticeKeyInfo(key))
                .OrderByDescending(static info => info.Date)
                .ThenByDescending(static info => info.InitialNum == int.MaxValue ? 1 : info.InitialNum)
                .ThenBy(static info => info.ExtensionOrder),
        ];
        if (infos.Length % 2 == 1)
            Log.Warning("Unpaired key is exist.");
        // An odd key at the end is left out. One further up shifts each pair after it by one.
        for (int i = 0; i + 1 < infos.Length; i += 2)
            yield return new NoticeStruct(infos[i], infos[i + 1]);
    }

    /// <summary>What a key says: "name-2_2026-03-05_header".</summary>
    public readonly record struct NoticeKeyInfo
    {
        public NoticeKeyInfo(string key)
        {
            // "name-2_2026-03-05_header" gives the number 2, the fifth of March and "header". A
            // missing part leaves an empty extension or the default date, and a number that can't
            // be read becomes 0, which sorts below a name without one.
            string[] parts = key.Split('_');
            string[] name = parts[0].Split('-');
            (Key, Initial, Extension) = (key, parts[0], parts.ElementAtOrDefault(2) ?? "");
            if (name.Length > 1)
                InitialNum = int.TryParse(name[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;
            if (DateTime.TryParse(parts.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out DateTime date))
                Date = date;
        }

        public string Key { get; }

        public string Initial { get; }

        /// <summary>The greatest number there is, for a name without one.</summary>
        public int InitialNum { get; } = int.MaxValue;

        public DateTime Date { get; }

        public string Extension { get; }

        public int ExtensionOrder => Extension is "header" or "body" ? 0 : int.MaxValue;

        public string Text => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.Notice, Key);
    }
}
