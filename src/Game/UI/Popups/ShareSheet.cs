/*
 * Offers a text or files to be copied, and the folder of files to be opened. The static Share
 * methods build the args and open the sheet through the window system. The presenter keeps the
 * args in its model, where Copy and Reveal read them, and gives both to the window as button
 * actions. A text is copied on opening, files only on a tap.
 */
namespace Solvira.UI.Popups;

/// <summary>What the player wants others to see: a text, or files.</summary>
public sealed record ShareSheetArgs : IWindowArgs<ShareSheetPresenter>
{
    public string Text { get; init; } = "";

    public IReadOnlyList<string> Files { get; init; } = [];
}

public sealed class ShareSheetModel : WindowModel
{
    public ShareSheetArgs Shared { get; set; } = new();
}

/// <summary>
/// Hands something on: a desktop has a clipboard and folders where a phone lists its programs. A text is copied at once.
/// </summary>
public sealed class ShareSheetPresenter : WindowPresenter<ShareSheetWindow, ShareSheetModel, ShareSheetArgs>
{
    public static void Share(string text) => Share(new ShareSheetArgs { Text = text });

    /// <summary>Shares pictures and videos. Without any, there is nothing to show.</summary>
    public static void Share(IReadOnlyList<string> files)
    {
        if (files.Count > 0)
            Share(new ShareSheetArgs { Files = files });
    }

    protected override void OnInitialize(ShareSheetArgs shared)
    {
        // Set first, because Copy and Reveal read the model.
        Model.Shared = shared;
        View.SetWindowData(Model.Shared, Copy, Reveal);
        // Must follow SetWindowData, which resets the label of the copy button and would wipe out
        // the word that the text was copied.
        if (Model.Shared.Files.Count == 0)
            Copy();
    }

    /// <summary>
    /// Without a window system nothing opens and nothing is copied.
    /// </summary>
    private static void Share(ShareSheetArgs args) => DiContainer.Get<IWindowSystem>()?.Open(args);

    private void Copy()
    {
        Platform platform = Stage.Current.Platform;
        // Files go before text, and the first one is taken: of "a.png" and "b.mp4", "a.png" is
        // copied.
        if (Model.Shared.Files is [var file, ..])
            platform.CopyFile(file);
        else
            platform.Clipboard = Model.Shared.Text;
        View.SayCopied();
    }

    /// <summary>
    /// Needs at least one file. The window keeps this true by hiding the button when there is none.
    /// </summary>
    private void Reveal() => Stage.Current.Platform.Reveal(Model.Shared.Files[0]);
}

/// <summary>Shows what is shared, with a way to copy it and a way to its folder.</summary>
public sealed class ShareSheetWindow : WindowBase, ITemplate
{
    private readonly Label _text = new();
    private readonly Picture _picture = new() { Fit = PictureFit.Inside };
    private readonly Button _copy = new();
    private readonly Button _reveal = new();
    private readonly Label _copyLabel = new();

    public static Node Build()
    {
        var window = new ShareSheetWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Tag(
            Kit.Question((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ShareTitle)),
            new Node("Picture") { window._picture }.High(520),
            Kit.Text(window._text, Theme.Body, Theme.Quiet, TextAlign.Center),
            Kit.Column(Gap.M,
                Kit.Button("Copy", window._copy, window._copyLabel),
                Kit.Button("Reveal", window._reveal, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ShareReveal), Look.Quiet),
                Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ShareClose), Look.Quiet))));
    }

    /// <summary>
    /// Works only on a window from Build, since it switches the nodes that the picture, text and
    /// button were placed on there.
    /// </summary>
    public void SetWindowData(ShareSheetArgs shared, Action copy, Action reveal)
    {
        // The first .png in the list becomes the preview, wherever it stands: "clip.mp4" and
        // "a.png" show the picture of "a.png". The ending is compared with its case.
        string? picture = shared.Files.FirstOrDefault(file => file.EndsWith(".png"));
        _picture.Node.Active = picture != null;
        if (picture != null)
            _picture.Sprite = new Sprite(SKData.Create(picture));
        // Picture and text exclude each other. Without a picture the label shows the shared text,
        // or the file names without their folders, one to a line: "/tmp/clip.mp4" reads
        // "clip.mp4".
        _text.Node.Active = picture == null;
        _text.Text = shared.Files.Count == 0 ? shared.Text : string.Join('\n', shared.Files.Select(Path.GetFileName));
        _reveal.Node.Active = shared.Files.Count > 0;
        _copyLabel.Text = Localized(HomeUIKeys.ShareCopy);
        _copy.Clicked = copy;
        _reveal.Clicked = reveal;
    }

    /// <summary>
    /// The label keeps this wording until SetWindowData runs again.
    /// </summary>
    public void SayCopied() => _copyLabel.Text = Localized(HomeUIKeys.ShareCopied);

    private static string Localized(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);
}
