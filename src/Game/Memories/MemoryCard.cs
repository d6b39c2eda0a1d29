/*
 * Draws one memory as a card that can be given another memory later. Show fills it and may be
 * called again at any time: the film sign and the bookmark are renewed at each call, the texts and
 * the picture only for a different entry. Pictures load on their own, and one that arrives after
 * the card has moved on is dropped. Taps and bookmark changes go out through Tapped and Marked,
 * together with the entry shown.
 */
using Solvira.ApiTypes.Gift;
using Solvira.Net;
using Solvira.UI;

namespace Solvira.Memories.Widgets;

/// <summary>A memory on its string: the picture, whose gift it was and when, and a bookmark.</summary>
internal sealed class MemoryCard : Component
{
    public const float Width = 488;
    public const float Height = 660;

    /// <summary>
    /// Takes no touches, so that a tap on the picture can reach the button of the card.
    /// </summary>
    private readonly Picture _picture = new() { Fit = PictureFit.Cover, TakesTouches = false };
    private readonly Label _theme = new() { Wraps = false, Ellipsis = true };
    private readonly Label _time = new() { Wraps = false };
    private readonly Icon _bookmark = new(Sign.MarkOpen);
    private readonly Toggle _toggle = new();
    private readonly Node _film;
    /// <summary>
    /// Null until the first Show. Tapped and Marked hand it on as if it were set, so a card must be
    /// filled before the player can touch it.
    /// </summary>
    private GiftHistoryEntry? _entry;

    private MemoryCard()
    {
        _film = new("Film", Place.TopRight(34, 34, 72, 72)) { new Panel { Color = Theme.Shade.Strong(.66f), Radius = 36, TakesTouches = false }, Kit.Symbol(Sign.Film, 42, Theme.OnDark) };
        // Runs for the player's own change, not for Show, which sets the toggle without notice.
        // The icon changes at once, before anybody has confirmed the bookmark; calling Show with
        // the same entry and the former value puts it back.
        _toggle.Changed = marked =>
        {
            ShowBookmark(marked);
            Marked?.Invoke(_entry!, marked);
        };
    }

    public Action<GiftHistoryEntry>? Tapped { get; set; }

    public Action<GiftHistoryEntry, bool>? Marked { get; set; }

    public static Node Build()
    {
        var card = new MemoryCard();
        return new Node("Memory")
        {
            card,
            new Panel { Color = Theme.Card, Radius = 12, Texture = Theme.FinePaper, Shadow = Surfaces.Shade(.16f, 6, 9) },
            new Button(() => card.Tapped?.Invoke(card._entry!)),
            new Node("Frame", Place.TopRow(20, 508, 20, 20))
            {
                new Panel { Color = Theme.Well, Radius = 8, TakesTouches = false },
                new Mask { Radius = 8 },
                new Node("Picture") { card._picture },
            },
            card._film,
            Kit.Text(card._theme, Theme.Label with { Size = 34 }).At(Place.TopRow(542, 46, 24, 104)),
            Kit.Text(card._time, Theme.Tiny, Theme.Quiet).At(Place.TopRow(594, 40, 24, 104)),
            new Node("Bookmark", Place.BottomRight(6, 12, 104, 104)) { card._toggle, new Node("Icon", Place.Middle(48, 48)) { card._bookmark } },
        };
    }

    public void Show(GiftHistoryEntry entry, bool marked)
    {
        // These steps stand before the comparison because a bookmark may change while the entry
        // stays the same. Leaving early after them spares the card a flicker and a second loading
        // of its picture.
        _film.Active = entry.ContainsVideo;
        _toggle.SetWithoutNotify(marked);
        ShowBookmark(marked);
        if (entry == _entry)
            return;
        // Must be set before ShowPicture starts, which compares against it to see whether its
        // picture is still wanted.
        _entry = entry;
        Node.Name = "Memory_" + entry.job_id;
        _theme.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, entry.gift_id!);
        // The clock has twelve hours: 21:41 reads "09:41 PM" in an English culture. A timestamp
        // that cannot be read leaves the line empty.
        _time.Text = LocalTimeOf(entry) is { } time ? $"{time:yyyy-MM-dd}  {time:hh:mm tt}" : "";
        // Emptied first, so the former memory's picture does not stand above the new text while
        // loading, or for good if none arrives.
        _picture.Sprite = null;
        ShowPicture(entry).Forget();
    }

    /// <summary>When a memory was made, by the player's clock.</summary>
    internal static DateTime? LocalTimeOf(GiftHistoryEntry entry) =>
        ServerTime.TryParse(entry.timestamp, out DateTime time) ? time : null;

    private void ShowBookmark(bool marked) => (_bookmark.Sign, _bookmark.Color) = marked ? (Sign.Mark, Theme.Gold) : (Sign.MarkOpen, Theme.Quiet);

    private async Task ShowPicture(GiftHistoryEntry entry)
    {
        Sprite? picture = await ImageLoader.LoadSprite(MemoryFiles.SmallPictureOf(entry));
        // The card may show something else by now.
        if (IsAlive && entry == _entry)
            _picture.Sprite = picture;
    }
}
