/*
 * Shows a popup that features the event whose clothes are back and lists the weeks of the return.
 * The presenter has the model build the weeks from the announced event, then hands finished texts
 * to the window, which knows nothing of events or dates. Taps travel back through the window's two
 * events: one leads to the skin store, the other to a message that the week is not on sale. The
 * order of the weeks comes from kInitialsByRank and their dates from EventStoryDateSelector.
 */
using System.Globalization;
using Solvira.EventStoryStructs;
using Solvira.UI;

namespace Solvira.Home.Windows;

/// <param name="CurrentInitial">The event whose clothes are back.</param>
public sealed record SkinReturnPopupArgs(string CurrentInitial) : IWindowArgs<SkinReturnPopupPresenter>;

/// <summary>
/// Where a week stands, measured either against the clock or against the announced week.
/// </summary>
public enum SkinReturnSaleState
{
    Upcoming = 0,
    OnSale = 1,
    Ended = 2,
}

/// <summary>A week in which an event's clothes are back.</summary>
public sealed record SkinReturnWeek(int Number, string Initial, EventStoryDateSelector.EventPeriod Period, SkinReturnSaleState State);

/// <summary>
/// Holds the weeks for the presenter. SetWeeks must run first, and CurrentWeek stays null if the
/// announced event is not in the list.
/// </summary>
public sealed class SkinReturnPopupModel : WindowModel
{
    /// <summary>
    /// The place in this list is the week's number, the first being week 1.
    /// GetSaleStateFromCurrentWeek takes earlier entries for ended and later ones for upcoming, so
    /// the order has to follow the dates.
    /// </summary>
    private static readonly string[] kInitialsByRank = ["c2601", "f2604", "t2603", "v2602"];

    public IReadOnlyList<SkinReturnWeek> Weeks { get; private set; } = [];

    public SkinReturnWeek? CurrentWeek { get; private set; }

    /// <summary>The event whose clothes are back at that time, or null.</summary>
    public static string? FindOnSaleInitial(DateTime now) =>
        Array.Find(kInitialsByRank, initial => GetSaleState(EventStoryDateSelector.GetSkinReturnPeriod(initial), now) == SkinReturnSaleState.OnSale);

    /// <summary>
    /// Both ends belong to the sale: a time equal to StartDate or to EndDate is still OnSale.
    /// </summary>
    public static SkinReturnSaleState GetSaleState(EventStoryDateSelector.EventPeriod period, DateTime now) =>
        now < period.StartDate ? SkinReturnSaleState.Upcoming : period.EndDate < now ? SkinReturnSaleState.Ended : SkinReturnSaleState.OnSale;

    /// <summary>
    /// With week 2 current, week 1 is Ended, 2 is OnSale, 3 and 4 are Upcoming.
    /// </summary>
    public static SkinReturnSaleState GetSaleStateFromCurrentWeek(int number, int currentNumber) =>
        number < currentNumber ? SkinReturnSaleState.Ended : number == currentNumber ? SkinReturnSaleState.OnSale : SkinReturnSaleState.Upcoming;

    /// <summary>Puts the weeks around the one that was announced, whatever the clock says by now.</summary>
    public void SetWeeks(DateTime now, string currentInitial)
    {
        // IndexOf gives -1 for an unknown event, which makes this 0, a number that no week has.
        // The third entry gives 3.
        int current = Array.IndexOf(kInitialsByRank, currentInitial) + 1;
        Weeks = [.. kInitialsByRank.Select((initial, i) =>
        {
            EventStoryDateSelector.EventPeriod period = EventStoryDateSelector.GetSkinReturnPeriod(initial);
            return new SkinReturnWeek(i + 1, initial, period, current > 0 ? GetSaleStateFromCurrentWeek(i + 1, current) : GetSaleState(period, now));
        })];
        // For 0 this asks for the element at -1, which ElementAtOrDefault answers with null
        // instead of throwing.
        CurrentWeek = Weeks.ElementAtOrDefault(current - 1);
    }
}

/// <summary>Announces that an event's clothes are back for a week, and leads to them.</summary>
public sealed class SkinReturnPopupPresenter : WindowPresenter<SkinReturnPopupWindow, SkinReturnPopupModel, SkinReturnPopupArgs>
{
    /// <summary>
    /// Set by the first tap and not reset, so a second tap before the scene changes does nothing.
    /// </summary>
    private bool _isSkinStoreOpening;

    protected override void OnInitialize(SkinReturnPopupArgs args)
    {
        Model.SetWeeks(Stage.Current.Clock.Now, args.CurrentInitial);
        // Without a current week there is nothing to feature, so the method leaves before filling
        // the view or hooking its events.
        if (Model.CurrentWeek is not { } current)
        {
            Log.Error($"SkinReturnPopupPresenter: invalid current week '{args.CurrentInitial}'.");
            CloseLater().Forget();
            return;
        }

        View.SetFeatured(WeekText(HomeUIKeys.SkinReturnPopupFeaturedLabel, current), TitleOf(current), DatesOf(current));
        // The window only adds cards and does not clear them, so this must run once for each
        // window.
        foreach (SkinReturnWeek week in Model.Weeks)
            View.AddWeekCard(WeekText(HomeUIKeys.SkinReturnPopupRankLabel, week), TitleOf(week), DatesOf(week), StatusOf(week), week.State == SkinReturnSaleState.OnSale);
        AddressablesUtil.LoadAsset<Sprite>(current.Initial + "_all", View.SetPreviewImage);
        View.OnViewSkinsButtonClicked += ViewSkins;
        View.OnNotOnSaleWeekCardClicked += static () =>
            DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindowWithKey(HomeUIKeys.SkinReturnPopupNotOnSale, LOCALIZATION_DATA_TABLE.HomeUI).Forget();
    }

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);

    private static string WeekText(string key, SkinReturnWeek week)
    {
        // The number goes in under both names, so a text may use either placeholder.
        string number = week.Number.ToString(CultureInfo.InvariantCulture);
        return LanguageSettingHelper.SwitchTextKey(Text(key), new Dictionary<string, string> { ["rank"] = number, ["week"] = number });
    }

    private static string TitleOf(SkinReturnWeek week) =>
        LanguageSettingHelper.GetLocalizedString(EventStoryLocalizationTableSelector.GetCommonTableName(TypeOf(week)), "title");

    /// <summary>
    /// The invariant culture keeps the digits and separators the same in every language: 3 to 10
    /// June reads "06.03~06.10".
    /// </summary>
    private static string DatesOf(SkinReturnWeek week) => string.Create(CultureInfo.InvariantCulture, $"{week.Period.StartDate:MM.dd}~{week.Period.EndDate:MM.dd}");

    private static string StatusOf(SkinReturnWeek week) => Text(week.State switch
    {
        SkinReturnSaleState.OnSale => HomeUIKeys.SkinReturnPopupStatusOnSale,
        SkinReturnSaleState.Ended => HomeUIKeys.SkinReturnPopupStatusEnded,
        _ => HomeUIKeys.SkinReturnPopupStatusUpcoming,
    });

    private static EventStoryType TypeOf(SkinReturnWeek week) => EventStoryDateSelector.GetEventStoryType(week.Initial);

    /// <summary>
    /// Called while the window is still being initialized, so it lets a frame pass before closing
    /// it.
    /// </summary>
    private async Task CloseLater()
    {
        await Wait.Frame();
        WindowSystem.CloseWindowOnly(this);
    }

    /// <summary>
    /// Reached from the button and from the card on sale. It is hooked only after CurrentWeek was
    /// found, which is why the "!" below holds.
    /// </summary>
    private void ViewSkins()
    {
        if (_isSkinStoreOpening)
            return;
        _isSkinStoreOpening = true;
        Analytics.LogEvent("skin_return_popup_open_skin_store");
        WindowSystem.CloseWindow(this);
        SceneLoader.LoadScene(SceneLoader.GetSkinStoreSceneType(TypeOf(Model.CurrentWeek!)));
    }
}

/// <summary>The clothes that are back, and below them the four weeks of the return.</summary>
public sealed class SkinReturnPopupWindow : WindowBase, ITemplate
{
    private readonly Picture _previewImage = new() { Fit = PictureFit.Cover, TakesTouches = false };
    private readonly Label _featuredLabelText = new();
    private readonly Label _featuredThemeNameText = new();
    private readonly Label _featuredDatesText = new();
    private readonly Node _weekCards = Kit.Grid(2, Gap.S);

    public event Action? OnViewSkinsButtonClicked;

    public event Action? OnNotOnSaleWeekCardClicked;

    /// <summary>
    /// The labels, the picture and the grid are fields placed in the tree here, so the setters
    /// below can fill them after building.
    /// </summary>
    public static Node Build()
    {
        var window = new SkinReturnPopupWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Sheet(
            window._featuredThemeNameText,
            window.CloseButton,
            Kit.Row(Gap.M, Kit.Text(window._featuredLabelText, Theme.Label, Theme.Quiet).Wide(), Kit.Text(window._featuredDatesText, Theme.Label, Theme.Quiet)),
            new Node("Preview")
            {
                new LayoutElement { PreferredHeight = 460 },
                new Panel { Color = Theme.Well, Radius = 28 },
                new Mask { Radius = 28 },
                new Node("Clothes") { window._previewImage },
            },
            window._weekCards,
            Kit.Button("ViewSkinsButton", new Button(window.ViewSkins), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.SkinReturnPopupView))));
    }

    public void SetFeatured(string label, string themeName, string dates) =>
        (_featuredLabelText.Text, _featuredThemeNameText.Text, _featuredDatesText.Text) = (label, themeName, dates);

    /// <summary>
    /// A null sprite leaves the picture as it was.
    /// </summary>
    public void SetPreviewImage(Sprite? sprite) => _previewImage.Sprite = sprite ?? _previewImage.Sprite;

    /// <summary>
    /// isOnSale decides the colour of the status, the mark on the card and what a tap does.
    /// </summary>
    public void AddWeekCard(string rank, string themeName, string dates, string status, bool isOnSale)
    {
        Node card = Kit.Card(
            Kit.Row(Gap.S, Kit.Text(rank, Theme.Tiny, Theme.Quiet).Wide(), Kit.Text(status, Theme.Tiny, isOnSale ? Theme.Calm : Theme.Quiet)),
            Kit.Text(themeName, Theme.Label),
            Kit.Text(dates, Theme.Small, Theme.Quiet));
        card.Name = "WeekCard";
        card.Get<VerticalGroup>()!.Padding = new Padding(Gap.M, Gap.S);
        card.Add(new StandingMark { Standing = isOnSale ? Standing.Chosen : Standing.Normal });
        // A card on sale acts like the button below the cards. Both handlers read their event at
        // the time of the tap, so the presenter may hook them after adding the cards, as it does.
        card.Add(new Button(isOnSale ? ViewSkins : () => OnNotOnSaleWeekCardClicked?.Invoke()));
        _weekCards.Add(card);
    }

    /// <summary>
    /// Does nothing while nobody listens, as when the presenter left early.
    /// </summary>
    private void ViewSkins() => OnViewSkinsButtonClicked?.Invoke();
}
