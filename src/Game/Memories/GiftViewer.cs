using Solvira.ApiTypes.Gift;
using Solvira.Memories.Services;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Popups;

namespace Solvira.Memories.Viewers;

/// <summary>The memory that a viewer shows.</summary>
public abstract record GiftViewerArgs : IWindowArgs
{
    public required GiftHistoryEntry Entry { get; init; }

    /// <summary>Who got the gift.</summary>
    public string CharacterId { get; init; } = "";
}

/// <summary>Under which names a viewer reports what the player does, and what each report adds.</summary>
internal sealed record ViewerReports(string Open, string Share, string Save, string Delete, string Convert = "")
{
    public Parameter[] Details { get; init; } = [];
}

/// <summary>
/// Shows a memory in full, and lets the player keep it elsewhere, show it to others, or part with it. Both scenes have a
/// viewer for pictures and one for films.
/// </summary>
public abstract class GiftViewerPresenter<TWindow, TArgs> : WindowPresenter<TWindow, WindowModel, TArgs>
    where TWindow : GiftViewerWindow
    where TArgs : GiftViewerArgs
{
    private protected abstract ViewerReports Reports { get; }

    /// <summary>The history of the scene to which the viewer belongs.</summary>
    protected abstract IGiftHistoryService History { get; }

    protected static IWindowUtils WindowUtils => DiContainer.Get<IWindowUtils>()!;

    protected GiftHistoryEntry Entry { get; private set; } = null!;

    protected string CharacterId { get; private set; } = "";

    /// <summary>The names of what is saved and shared.</summary>
    protected abstract IEnumerable<string> Files { get; }

    protected override void OnInitialize(TArgs args)
    {
        Analytics.LogEvent(Reports.Open);
        (Entry, CharacterId) = (args.Entry, args.CharacterId);
        View.ShareButtonAction = () => Share().Forget();
        View.DownloadButtonAction = () => Save().Forget();
        View.DeleteButtonAction = AskToDelete;
    }

    protected static Task Tell(string key) => WindowUtils.OpenMessagePopupWindowWithKey(key, LOCALIZATION_DATA_TABLE.HomeUI);

    private void Report(string name)
    {
        if (Reports.Details.Length > 0)
            Analytics.LogEvent(name, Reports.Details);
        else
            Analytics.LogEvent(name);
    }

    private async Task Save()
    {
        Report(Reports.Save);
        bool isSaved = false;
        await Fetch(async () => isSaved = await MemoryFiles.Save(Entry, Files));
        await Tell(isSaved ? HomeUIKeys.GiftMemorySavedToAlbum : HomeUIKeys.FailedToSaveGiftMemory);
    }

    private async Task Share()
    {
        Report(Reports.Share);
        IReadOnlyList<string> files = [];
        await Fetch(async () => files = await MemoryFiles.Download(Entry, Files));
        if (files.Count == 0)
            await Tell(HomeUIKeys.FailedToShareGiftMemory);
        else
            ShareSheetPresenter.Share(files);
    }

    /// <summary>Does something with files of the server. The player is told by whoever asks.</summary>
    private static Task Fetch(Func<Task> work) => LoadingManager.ShowSubLoading(async () =>
    {
        try
        {
            await work();
        }
        catch (Exception error) when (error is HttpRequestException or IOException or UnauthorizedAccessException or OperationCanceledException)
        {
            Log.Warning("The files of a memory could not be fetched. " + error.Message);
        }
    });

    private void AskToDelete()
    {
        Analytics.LogEvent(Reports.Delete);
        WindowSystem.Open(new ConfirmPopupArgs { StringKey = HomeUIKeys.ConfirmToDeleteGiftMemory, OnConfirm = () => Delete().Forget() }).Forget();
    }

    private async Task Delete()
    {
        Analytics.LogEvent(Reports.Delete + "_confirmed");
        if (!await History.DeleteGiftItem(Entry))
        {
            await Tell(HomeUIKeys.FailedToDeleteGiftMemory);
            return;
        }

        await WindowSystem.Open(new MessagePopupArgs
        {
            Message = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.GiftMemoryIsDeleted),
            OnClose = () =>
            {
                if (IsValid)
                    WindowSystem.CloseWindow(this);
            },
        });
    }
}

/// <summary>A memory that fills the screen, with dark discs over it. A tap on it takes them away, and brings them back.</summary>
public abstract class GiftViewerWindow : WindowBase
{
    private Node[] _panels = [];

    public Action? ShareButtonAction { get; set; }

    public Action? DownloadButtonAction { get; set; }

    public Action? DeleteButtonAction { get; set; }

    /// <param name="memory">Takes no touches itself.</param>
    /// <param name="below">What stands beside the buttons at the lower edge.</param>
    private protected Node Dress(Node memory, params ReadOnlySpan<Node> below)
    {
        CloseButton = new Button();
        Node top = new("TopPanel", Place.TopRow(0, 240))
        {
            new Panel { Color = Theme.Shade.Strong(.4f), ColorBelow = Theme.Shade.Strong(0), TakesTouches = false },
            Kit.Disc("CloseButton", CloseButton, Sign.Back, dark: true).At(Place.TopLeft(Gap.L, 36, 96, 96)),
            Kit.Disc("DeleteButton", new Button(() => Tap(DeleteButtonAction)), Sign.Bin, dark: true).At(Place.TopRight(Gap.L, 36, 96, 96)),
        };
        Node row = Kit.Row(
            Gap.M,
            Kit.Disc("DownloadButton", new Button(() => Tap(DownloadButtonAction)), Sign.Save, dark: true, size: 110).At(Place.Middle(110, 110)),
            Kit.Disc("ShareButton", new Button(() => Tap(ShareButtonAction)), Sign.Share, dark: true, size: 110).At(Place.Middle(110, 110)));
        row.Get<HorizontalGroup>()!.Align = Align.Middle;
        foreach (Node part in below)
            row.Add(part);
        Node bottom = new("BottomPanel", Place.BottomRow(0, 320))
        {
            new Panel { Color = Theme.Shade.Strong(0), ColorBelow = Theme.Shade.Strong(.5f), TakesTouches = false },
            row.At(Place.BottomRow(56, 128, Gap.L, Gap.L)),
        };
        _panels = [top, bottom];
        return new(GetType().Name)
        {
            this,
            new Panel { Color = Theme.Shade },
            new Node("Memory") { new Button(OnImageTap), memory },
            top,
            bottom,
        };
    }

    private protected static void Tap(Action? action)
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.Button);
        action?.Invoke();
    }

    private void OnImageTap()
    {
        foreach (Node panel in _panels)
            panel.Active = !panel.Active;
    }
}
