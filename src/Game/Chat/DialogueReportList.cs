/*
 * Lists the reports on a character's conversations page by page and orders new ones for diamonds.
 * The presenter fetches a page, sorts it and adds its rows to the window, whose scrolling near the
 * bottom asks for the next page. An order goes from the confirmation through the loading screen
 * and a refresh of the player's resources to a reaction to the answer. Two flags keep each of
 * these flows from running twice at once, and after each wait the presenter checks that the window
 * still stands before it adds rows.
 */
using System.Globalization;
using Solvira.ApiTypes.Chat;
using Solvira.Core.UserData;
using Solvira.Home.UI;
using Solvira.Home.Windows.DialogueReportDetail;
using Solvira.Net;
using Solvira.Store;
using Solvira.UI;
using Solvira.UI.Popups;

namespace Solvira.Home.Windows.DialogueReportList;

public sealed record DialogueReportListArgs : IWindowArgs<DialogueReportListPresenter>
{
    public string CharacterId { get; set; } = "";
}

public sealed class DialogueReportListModel : WindowModel
{
    /// <summary>Every report fetched so far.</summary>
    public List<ReportListItem> AllReports { get; set; } = [];

    public int CurrentPage { get; set; }

    /// <summary>
    /// This is not sent with the request. It only serves to judge whether the last page was full,
    /// so it has to match the number of reports the server puts on a page.
    /// </summary>
    public int ItemsPerPage { get; set; } = 10;

    public string CharacterId { get; set; } = "";
}

/// <summary>Shows what was made of the conversations with a character, and has a new report written.</summary>
public sealed class DialogueReportListPresenter : WindowPresenter<DialogueReportListWindow, DialogueReportListModel, DialogueReportListArgs>
{
    private bool _isLoading;
    private bool _isOrdering;
    /// <summary>
    /// Set only while an order runs, and null again once its screen has been taken down.
    /// </summary>
    private Node? _activeLoadingScreen;

    private static IApiRepository ApiRepository => DiContainer.Get<IApiRepository>()!;

    private static IWindowUtils WindowUtils => DiContainer.Get<IWindowUtils>()!;

    /// <summary>
    /// Read anew at each use, so the confirmation and the order each take the price that the store
    /// config holds at that moment.
    /// </summary>
    private static int DiamondCostToCreateReport => DiContainer.Get<IStoreConfigService>()!.DialogueReportPrice;

    protected override void OnInitialize(DialogueReportListArgs args)
    {
        Model.CharacterId = args.CharacterId;
        // Pages count from 1. LoadNextPage multiplies by this number and would misjudge a full
        // page if it began at 0.
        Model.CurrentPage = 1;
        View.CreateNewReportButton.Clicked = OnCreateNewReportClicked;
        View.TryAgain.Clicked = () => FetchAndRefreshList().Forget();
        View.OnScrolledToBottom += LoadNextPage;
        FetchAndRefreshList().Forget();
    }

    /// <summary>
    /// Ends the subscription made in OnInitialize, so scrolling can't start a fetch for a closed
    /// window.
    /// </summary>
    protected override void OnDestroyWindow() => View.OnScrolledToBottom -= LoadNextPage;

    /// <summary>Fetches the present page. One that failed is asked for again.</summary>
    private async Task FetchAndRefreshList()
    {
        // Scrolling can ask many times in a row. The flag is set before the first await, so a
        // further call returns here until the page has come or failed.
        if (_isLoading)
            return;
        _isLoading = true;
        View.ShowState(ReportListState.Loading);
        ReportListItem[]? page = null;
        try
        {
            // The id of the last report fetched goes along with the page number, and it is null
            // for the first page. An answer without reports leaves the page null and counts as
            // failed.
            page = (await ApiRepository.GetDialogueReportList(Model.CharacterId, Model.CurrentPage, Model.AllReports.LastOrDefault()?.report_id))?.reports;
        }
        catch (HttpRequestException error)
        {
            Log.Warning("[DialogueReport] A page of reports did not come. " + error.Message);
        }

        // Cleared before the checks below, so that a try after a failure gets past the guard at
        // the top.
        _isLoading = false;
        if (!IsValid)
            return;
        if (page == null)
        {
            // CurrentPage and AllReports stay as they are, so the button to try again asks for the
            // very same page.
            View.ShowState(ReportListState.Failed);
            return;
        }

        // Newest first, but only within this page. The stamps are compared as text, which matches
        // their order in time as long as they share one format and offset. Reports without a stamp
        // come last.
        ReportListItem[] sorted = [.. page.OrderByDescending(static report => report.timestamp, StringComparer.Ordinal)];
        Model.AllReports.AddRange(sorted);
        foreach (ReportListItem report in sorted)
            View.Add(report, OnItemViewClicked);
        // The rows in the view decide, not the size of the page, so an empty later page doesn't
        // bring up the note that there are no reports.
        View.ShowState(View.Count == 0 ? ReportListState.Empty : ReportListState.Ready);
    }

    private void LoadNextPage()
    {
        // Fewer reports than full pages would hold means that the end is reached or a page failed.
        // Ten after page 1 lead on to page 2, while 15 after page 2 are below 20 and stop here.
        // When page 2 fails, 10 are below 20 too, so only the button asks again.
        if (_isLoading || Model.AllReports.Count < Model.CurrentPage * Model.ItemsPerPage)
            return;
        Model.CurrentPage++;
        FetchAndRefreshList().Forget();
    }

    private void OnItemViewClicked(ReportListItem itemData)
    {
        Log.Info("View clicked for report ID: " + itemData.report_id);
        WindowSystem.OpenWindow<DialogueReportDetailPresenter>(false, false, new DialogueReportDetailArgs { ReportId = itemData.report_id ?? "" });
    }

    /// <summary>
    /// Nothing is ordered until the player confirms the price shown here.
    /// </summary>
    private void OnCreateNewReportClicked() => WindowSystem.Open(new ConfirmPopupArgs
    {
        DataTable = LOCALIZATION_DATA_TABLE.DialogueReport,
        StringKey = DialogueReportKeys.ConfirmCreateReport,
        ConfirmIcon = DiContainer.Get<IConfigsService>()!.GetCurrencyIcon(CurrencyType.Hard),
        ConfirmIconAmount = DiamondCostToCreateReport,
        OnConfirm = () => CreateNewReport().Forget(),
    });

    /// <summary>Has a report written, one at a time.</summary>
    private async Task CreateNewReport()
    {
        // The confirmation can outlast the window or be given while an order still runs, and both
        // are dropped here.
        if (_isOrdering || !IsValid)
            return;
        _isOrdering = true;
        _activeLoadingScreen = View.Node.With(DialogueReportLoadingScreen.Build());
        // A failed request comes back as null and not as an exception, so the steps below still
        // run and the loading screen is taken down.
        ConversationReportResponse? answer = await Order();
        // What the server took shows, whatever became of the report.
        await RefreshResources();
        await CompleteAndHideLoadingScreenAsync();
        // Cleared before the reaction, so a message popup left open doesn't block the next order.
        _isOrdering = false;
        await React(answer);
    }

    private async Task<ConversationReportResponse?> Order()
    {
        // Built once, outside the repeated call, so each attempt sends the same character, price
        // and language.
        var order = new ConversationReportRequest
        {
            character_id = Model.CharacterId,
            diamond_price = DiamondCostToCreateReport,
            language = DiContainer.Get<UserSettingsData>()!.Language.ToString(),
        };
        try
        {
            // An order whose answer is lost is asked about again, and paid once.
            return await PostId.Insist(() => ApiRepository.PostDialogueReport(order));
        }
        catch (HttpRequestException error)
        {
            Log.Warning("[DialogueReport] Report request failed: " + error.Message);
            return null;
        }
    }

    private async Task React(ConversationReportResponse? answer)
    {
        switch (answer)
        {
            // A lost request and a generation that failed on the server get the same message.
            case null or { status: "generation-failed" }:
                await WindowUtils.OpenMessagePopupWindowWithKey(HomeUIKeys.ReportGenerationFailed, LOCALIZATION_DATA_TABLE.HomeUI);
                break;
            case { status: "not-enough-diamonds" }:
                await WindowUtils.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughDiamonds, 0, null);
                break;
            case { status: "not-enough-chat-history" }:
                await WindowUtils.OpenMessagePopupWindowWithKey(HomeUIKeys.NotEnoughChatHistory, LOCALIZATION_DATA_TABLE.HomeUI);
                break;
            // Success is a report without a status. If the window has closed meanwhile, no case
            // matches and nothing is shown.
            case { status: null, report: { } report } when IsValid:
                // The new report goes into the view but not into AllReports, so it shifts neither
                // the full-page count nor the id that the next request carries.
                View.Add(report, OnItemViewClicked, atTop: true);
                View.ShowState(ReportListState.Ready);
                break;
            // Must stay below the known statuses, since it matches each of them too. An unknown
            // status is only logged.
            case { status: not null }:
                Log.Warning("Unknown status: " + answer.status);
                break;
        }
    }

    private static async Task RefreshResources()
    {
        try
        {
            await DiContainer.Get<IUserResourceService>()!.FetchUserResources();
        }
        catch (HttpRequestException error)
        {
            // Caught here so that a failed refresh doesn't keep CreateNewReport from hiding the
            // loading screen and reacting to the answer.
            Log.Warning("User resources fetch failed. " + error.Message);
        }
    }

    private async Task CompleteAndHideLoadingScreenAsync()
    {
        // The screen may be gone along with the window. Only a living one is waited for until it
        // has completed, and then its node is destroyed.
        if (_activeLoadingScreen?.Get<DialogueReportLoadingScreen>() is { IsAlive: true } screen)
            await screen.CompleteAsync();
        _activeLoadingScreen?.Destroy();
        _activeLoadingScreen = null;
    }
}

public enum ReportListState
{
    Loading,
    Ready,
    Empty,
    Failed,
}

public sealed class DialogueReportListWindow : WindowBase, ITemplate
{
    /// <summary>
    /// The vertical position is 0 at the bottom, so this asks for the next page within the last
    /// twentieth of the scroll range.
    /// </summary>
    private const float NearBottom = .05f;

    private readonly Node _loading = Kit.Loading();
    private readonly Node _empty = Note(DialogueReportKeys.NoReportYet);
    private readonly Node _failed;

    public DialogueReportListWindow()
    {
        // Built in the constructor because it needs the TryAgain button, and a field initializer
        // can't refer to another member of the instance.
        _failed = Kit.Column(Gap.M, Note(DialogueReportKeys.NotLoaded), Kit.Button("TryAgainButton", TryAgain, (LOCALIZATION_DATA_TABLE.DialogueReport, DialogueReportKeys.TryAgain), Look.Quiet));
        ScrollRect.Scrolled = () =>
        {
            // A list without rows never asks for more. With rows, each scroll step near the bottom
            // raises the event, so the listener has to put up with repeats.
            if (Count > 0 && ScrollRect.NormalizedPosition.Y <= NearBottom)
                OnScrolledToBottom?.Invoke();
        };
    }

    public event Action? OnScrolledToBottom;

    public Button CreateNewReportButton { get; } = new();

    public Button TryAgain { get; } = new();

    public ScrollView ScrollRect { get; } = new();

    public Node ContentTransform => ScrollRect.Content;

    /// <summary>How many reports are shown.</summary>
    public int Count => ContentTransform.Children.Count - 3;

    public static Node Build()
    {
        var window = new DialogueReportListWindow { CloseButton = new Button() };
        // The three notes become children of the content here, and Count takes away exactly three:
        // 13 children mean 10 reports. Another fixed child would need Count changed with it.
        Node list = Kit.List(window.ScrollRect, Gap.S, window._loading, window._empty, window._failed);
        Node create = Kit.Button("CreateButton", window.CreateNewReportButton, (LOCALIZATION_DATA_TABLE.DialogueReport, DialogueReportKeys.CreateNewReport));
        Node popup = Kit.Popup(window, Kit.Sheet((LOCALIZATION_DATA_TABLE.DialogueReport, DialogueReportKeys.ConversationReportList), window.CloseButton, create, list));
        // It is opened without a blackout, and the chat's own buttons would stand out beside it.
        popup.Find("Outside")!.Add(new Panel { Color = Theme.Shade.Strong(.6f) });
        return popup;
    }

    public void Add(ReportListItem report, Action<ReportListItem> view, bool atTop = false)
    {
        var row = new DialogueReportListItemView();
        row.OnViewClicked += view;
        Node node = ContentTransform.With(row.Build());
        // The back is the first place among the children and so the top of the list. The notes go
        // to the front, which is the end.
        if (atTop)
            node.MoveToBack();
        row.SetData(report);
        // What is said of the list as a whole stands below it.
        foreach (Node note in (Node[])[_loading, _empty, _failed])
            note.MoveToFront();
    }

    /// <summary>
    /// At most one note is visible at a time. Ready hides all three, and the rows stay in every
    /// state, so a later page loads or fails below those already shown.
    /// </summary>
    public void ShowState(ReportListState state) =>
        (_loading.Active, _empty.Active, _failed.Active) = (state == ReportListState.Loading, state == ReportListState.Empty, state == ReportListState.Failed);

    private static Node Note(string key) => Kit.Text((LOCALIZATION_DATA_TABLE.DialogueReport, key), Theme.Body, Theme.Quiet, TextAlign.Center).High(200);
}

/// <summary>A report in the list.</summary>
public sealed class DialogueReportListItemView : Component
{
    private readonly Picture _characterImage = new();
    private readonly Label _titleText = new() { ReadsTags = false };
    private readonly Label _dateText = new();
    /// <summary>
    /// Starts as an empty item, so the button never hands on null, even before SetData.
    /// </summary>
    private ReportListItem _data = new();

    public event Action<ReportListItem>? OnViewClicked;

    /// <summary>A time as the player's clock shows it, or the text itself if it is none.</summary>
    public static string FormatTimestamp(string? isoTimestamp) =>
        DateTimeOffset.TryParse(isoTimestamp, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out DateTimeOffset time)
            ? TimeZoneInfo.ConvertTime(time, Stage.Current.Clock.LocalTimeZone).ToString("yyyy.MM.dd HH:mm", CultureInfo.InvariantCulture)
            : isoTimestamp ?? "";

    public void SetData(ReportListItem data)
    {
        _data = data;
        _titleText.Text = data.title ?? "";
        // A stamp of 10:00 UTC shows as 12:00 on a clock two hours ahead. Text that can't be read
        // stays unchanged, and null becomes an empty label.
        _dateText.Text = FormatTimestamp(data.timestamp);
        // The picture is set by a callback once the sprite has loaded. Without a character id
        // nothing is loaded and the face stays plain.
        if (!string.IsNullOrEmpty(data.character_id))
            AddressablesUtil.LoadAsset<Sprite>(AddressableKeyFormatter.GetCharacterThumbnailImageKey(data.character_id), sprite => _characterImage.Sprite = sprite);
    }

    internal Node Build()
    {
        // The button reads _data when it is pressed, so the row may be built first and filled
        // afterwards, as the window's Add does.
        Node entry = Kit.Entry(
            Kit.Face(_characterImage, Theme.Well, 120),
            Kit.Column(Gap.XS, Kit.Text(_titleText, Theme.Name), Kit.Text(_dateText, Theme.Small, Theme.Quiet)),
            Kit.Button("ViewButton", new Button(() => OnViewClicked?.Invoke(_data)), (LOCALIZATION_DATA_TABLE.DialogueReport, DialogueReportKeys.View), Look.Calm, 100));
        entry.Get<HorizontalGroup>()!.Align = Align.Middle;
        entry.Add(this);
        return entry;
    }
}
