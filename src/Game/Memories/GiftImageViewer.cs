/*
 * Shows the picture of a memory and offers to have a film made of it for diamonds. The presenter
 * sets the price and the convert action, then starts loading without waiting for it. The window
 * puts up the small picture while the large one is on its way and answers whether the large one
 * came. If it did not, a message opens, and closing that closes the viewer too. A conversion
 * passes through a confirmation before ImageToVideo sends it.
 */
using Solvira.Store;
using Solvira.UI;
using Solvira.UI.Popups;

namespace Solvira.Memories.Viewers;

/// <summary>Shows a picture, and turns it into a film for diamonds.</summary>
public abstract class GiftImageViewerBase<TArgs> : GiftViewerPresenter<GiftImageWindow, TArgs>
    where TArgs : GiftViewerArgs
{
    /// <summary>
    /// At most one file, the first picture. Without one the list is empty, and saving or sharing
    /// then ends in the message that it failed.
    /// </summary>
    protected override IEnumerable<string> Files => Entry.GetFirstImageFile() is { } picture ? [picture] : [];

    private static int Price => DiContainer.Get<IStoreConfigService>()!.VideoConversionPrice;

    protected override void OnInitialize(TArgs args)
    {
        // Must come first: it sets Entry, from which ShowPicture takes its addresses.
        base.OnInitialize(args);
        View.SetPrice(Price);
        View.ConvertToVideoAction = AskToConvert;
        ShowPicture().Forget();
    }

    private async Task ShowPicture()
    {
        // IsValid is read only after the wait, so a viewer closed in the meantime opens no message
        // about a picture nobody is looking at.
        if (await View.SetImage(MemoryFiles.SmallPictureOf(Entry), MemoryFiles.PictureOf(Entry)) || !IsValid)
            return;
        WindowSystem.OpenOnce(new MessagePopupArgs
        {
            Message = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ImageLoadingFailed),
            OnClose = () => WindowSystem.CloseWindowOnly(this),
        });
    }

    private void AskToConvert()
    {
        Analytics.LogEvent(Reports.Convert);
        WindowSystem.Open(new ConfirmPopupArgs
        {
            StringKey = HomeUIKeys.ConfirmToMakeLivewallpaper,
            ConfirmIcon = Sign.Diamond,
            ConfirmIconAmount = Price,
            OnConfirm = () => ImageToVideo.Convert(CharacterId, Entry.gift_id!, MemoryFiles.PictureOf(Entry), Price).Forget(),
        }).Forget();
    }
}

public sealed class GiftImageWindow : GiftViewerWindow, ITemplate
{
    private readonly Picture _image = new() { Fit = PictureFit.Cover, TakesTouches = false };
    private readonly Label _price = new();
    private readonly Node _choice;

    /// <summary>
    /// The buttons look up their actions when tapped, not when built, so CancelAction and
    /// ConfirmAction may be set later. Until then a tap only makes its sound.
    /// </summary>
    private GiftImageWindow() => _choice = Kit.Evenly(
        Gap.M,
        Kit.Button("CancelButton", new Button(() => Tap(CancelAction)), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupNotNow), Look.Quiet),
        Kit.Button("ConfirmButton", new Button(() => Tap(ConfirmAction)), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.UseAsPortrait)));

    public Action? ConvertToVideoAction { get; set; }

    public Action? CancelAction { get; set; }

    public Action? ConfirmAction { get; set; }

    /// <summary>Whether the player is choosing a portrait.</summary>
    public bool IsChoice
    {
        set
        {
            // While a portrait is being chosen, ConfirmButton is the main button and ConvertButton
            // steps back to the quiet look.
            _choice.Active = value;
            // A screen has one next step.
            Node.Find("ConvertButton")!.Get<ButtonLook>()!.Look = value ? Look.Quiet : Look.Main;
        }
    }

    public static Node Build()
    {
        var window = new GiftImageWindow();
        Node convert = Kit.Button(
            "ConvertButton",
            new Button(() => Tap(window.ConvertToVideoAction)),
            Look.Main,
            120,
            Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.MakeLivewallpaper), Theme.Button),
            Kit.Symbol(Sign.Diamond),
            Kit.Text(window._price, Theme.Button));
        Node viewer = window.Dress(new Node("Picture") { window._image }, new Node("Space", Place.Middle(84, 0)), convert.Wide());
        // Works only after Dress, which creates the BottomPanel that is looked up here.
        viewer.Find("BottomPanel")!.Add(window._choice.At(Place.BottomRow(208, 128, Gap.L, Gap.L)));
        window._choice.Active = false;
        return viewer;
    }

    public void SetPrice(int diamonds) => _price.Text = $"{diamonds}";

    /// <summary>Shows the small picture until the large one is there. False when there is none.</summary>
    public async Task<bool> SetImage(string small, string large)
    {
        // The large picture is asked for first. If it is there at once, the small one is skipped;
        // otherwise both load side by side.
        Task<Sprite?> loading = ImageLoader.LoadSprite(large);
        if (!loading.IsCompleted)
            _image.Sprite = await ImageLoader.LoadSprite(small);
        Sprite? picture = await loading;
        // If the large picture is missing, the small one stays. The answer speaks of the large one
        // alone, even when the window has gone by then.
        if (IsAlive && picture != null)
            _image.Sprite = picture;
        return picture != null;
    }
}
