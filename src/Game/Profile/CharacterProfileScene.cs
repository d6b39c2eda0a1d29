/*
 * Runs the scene that shows what is known about a character, with a row of faces to choose from.
 * The root binds the scene's own service and registers its windows, and the canvas builds the
 * nodes, subscribes and then loads the current character. Choosing a face asks for its keywords,
 * which come back as a message and fill the category widgets, while its picture comes from a small
 * cache or from the status service. Either answer may arrive after another face was chosen, so
 * both are compared with SelectedId before they are shown.
 */
using Solvira.Core.CharacterProfile;
using Solvira.CharacterProfile.Windows;
using Solvira.CharacterProfile.Windows.GiftImageViewer;
using Solvira.CharacterProfile.Windows.GiftVideoPlayer;
using Solvira.Core.UserData;
using Solvira.Memories.CharacterList;
using Solvira.Memories.Services;
using Solvira.Memories.Viewers;
using Solvira.Memories.Widgets;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Popups;
using Solvira.UI.Widgets;

namespace Solvira.CharacterProfile;

/// <summary>The services of the character profile, which end with it.</summary>
public static class DiContainerCharacterProfile
{
    public const string kNamespace = "CharacterProfile";

    private static readonly SceneBindings Bindings = new(kNamespace);

    /// <summary>
    /// Finds something only between the root's OnInstall, which registers the service, and its
    /// Destroyed, which clears the bindings.
    /// </summary>
    public static T? Get<T>() where T : class => Bindings.Get<T>();

    public static DiHandler RegisterInterfacesFor<T>() where T : class => Bindings.RegisterInterfacesFor<T>();

    public static void Clear() => Bindings.Clear();
}

/// <summary>Binds what only the profile needs.</summary>
public sealed class CharacterProfileRoot : DiRoot
{
    protected override void OnInstall() => DiContainerCharacterProfile.RegisterInterfacesFor<GiftHistoryService>().AsSingleton();

    /// <summary>
    /// The windows are tied to the root's Lifetime, so that they are registered only as long as the
    /// scene exists.
    /// </summary>
    protected override void Run()
    {
        Analytics.LogEvent("character_progile_scene_open");
        WindowStorage.Register<NoButtonMessagePopupPresenter, NoButtonMessagePopupWindow>(WindowName.NoButtonMessagePopup, SortingLayers.Modal, true, Lifetime);
        WindowStorage.Register<IllustSelectPopupPresenter, IllustSelectPopupWindow>(WindowName.IllustSelectPopup, SortingLayers.Popup, true, Lifetime);
        WindowStorage.Register<GiftImageViewerPresenter, GiftImageWindow>(WindowName.GiftImageViewer, SortingLayers.Popup, true, Lifetime);
        WindowStorage.Register<GiftVideoPlayerPresenter, GiftVideoWindow>(WindowName.GiftVideoPlayer, SortingLayers.Popup, true, Lifetime);
    }

    protected override void Destroyed() => DiContainerCharacterProfile.Clear();
}

/// <summary>What the player has found out about somebody, below a portrait that they can choose.</summary>
public sealed class CharacterProfileCanvas : Component
{
    private readonly CharacterToggleController _toggleController = new();
    private readonly Label _characterNameText = new();
    private readonly Label _diamonds = new();
    private readonly Portrait _portrait = new();
    private readonly ScrollView _scrollRect = new();
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    /// <summary>By character, empty for the first portrait.</summary>
    private readonly Dictionary<string, string> _latestSavedImageUrl = [];

    /// <summary>
    /// Build goes by position: the first widget stands alone, the next three share a grid and the
    /// rest follow below, so moving an entry means checking those ranges. The names are also the
    /// keys under which OnKeywordsLoaded finds each widget's keywords, and the order decides which
    /// unclaimed keyword ScrollToReward finds first.
    /// </summary>
    private readonly CategoryWidget[] _widgets =
    [
        // What is known first stands first.
        new CategoryWidgetStandard("background", "red"),
        new CategoryWidgetSimple("hobby"), new CategoryWidgetSimple("personality"), new CategoryWidgetSimple("tendency"),
        new CategoryWidgetStandard("likes", "purple"), new CategoryWidgetStandard("dislikes", "yellow"), new CategoryWidgetStandard("specialty", "pink"),
    ];

    private static ICharacterStatusService CharacterStatus => DiContainer.Get<ICharacterStatusService>()!;

    private static ICharacterProfileService Profile => DiContainer.Get<ICharacterProfileService>()!;

    /// <summary>
    /// Empty as long as no face is selected. ShowImage and OnKeywordsLoaded then accept any
    /// character, which lets the first one loaded in Started appear.
    /// </summary>
    private string SelectedId => _toggleController.SelectedToggle?.CharId ?? "";

    public static Node Build()
    {
        var canvas = new CharacterProfileCanvas();
        canvas._scrollRect.Content = Kit.Column(
            Gap.M,
            canvas._portrait.Build(canvas.OnClickResetButton, canvas.OnClickBaseImageRect),
            canvas._widgets[0].Build(),
            Kit.Grid(3, Gap.S, [.. canvas._widgets[1..4].Select(static widget => widget.Build())]));
        // These widgets hide themselves until they get keywords, so all of them can be added up
        // front.
        foreach (CategoryWidget widget in canvas._widgets[4..])
            canvas._scrollRect.Content.Add(widget.Build());
        canvas._scrollRect.Content.Add(new ContentFitter());
        canvas._scrollRect.Content.Get<VerticalGroup>()!.Padding = new Padding(Gap.L, Gap.M, Gap.L, Gap.XL);
        Node balance = Kit.Amount(Sign.Diamond, canvas._diamonds, Theme.Label with { Size = 36 }, Theme.OnDark);
        balance.GetBelow<Icon>()!.Node.Tag = RewardTargetModel.TAG_DIAMOND_ICON;
        balance.Get<HorizontalGroup>()!.Align = Align.Middle;
        return new(nameof(SceneType.CharacterProfile))
        {
            new CharacterProfileRoot(),
            new Panel { Color = Theme.Sheet, Texture = Theme.Paper },
            canvas,
            new Node("Profile", Place.Fill(top: 330))
            {
                new Node("View") { canvas._scrollRect, canvas._scrollRect.Content.At(Place.TopRow(0, 0)) },
                PageEdge.Build(canvas._scrollRect),
            },
            Kit.Disc("BackButton", new Button(OnClickBackButton), Sign.Back).At(Place.TopLeft(Gap.L, 36, 96, 96)),
            Kit.Text(canvas._characterNameText, Theme.Display with { Size = 60 }).At(Place.TopRow(36, 96, 166, 290)),
            balance.On(Surfaces.Glass(38), new Padding(Gap.M, 0)).At(Place.TopRight(Gap.L, 46, 210, 76)),
            CharacterToggleController.Build(canvas._toggleController, Badge, named: false).At(Place.TopRow(176, CharacterToggle.Size, Gap.L, Gap.L)),
        };
    }

    protected override void Started()
    {
        // Subscribed before anything is loaded, because the keywords come back only as a message
        // and an early one would be missed.
        _heard.Add<CharacterProfileKeywordsLoadedMessage>(OnKeywordsLoaded);
        _heard.Add<CharacterProfileImageChangedMessage>(message => ShowImage(message.CharacterId, message.ImageUrl ?? ""));
        _heard.Follow(DiContainer.Get<UserResourceModel>()!.Diamond, diamonds => _diamonds.Text = $"{diamonds:N0}");
        _toggleController.OnToggleSelectedEvent += characterId => OnToggleSelected(characterId).Forget();
        _toggleController.OnToggleSelectedOverlap += ScrollToReward;
        string current = CharacterStatus.CharacterId;
        // Without a current character nothing is loaded, but the handlers above are already
        // attached, so choosing a face still works.
        if (current == "")
        {
            Log.Error("Character status is not loaded");
            return;
        }

        ShowName(current);
        Profile.LoadProfileKeywords(current);
        ShowImage(current, CharacterStatus.ImageUrl ?? "");
    }

    protected override void Destroyed() => _heard.Clear();

    private static void OnClickBackButton()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        SceneLoader.UnloadScene(SceneType.CharacterProfile);
    }

    /// <summary>Tells on a face that something can be claimed there.</summary>
    private static void Badge(CharacterToggle toggle)
    {
        Node badge = Kit.Badge();
        var symbol = new CharacterKeywordsCollectRewardNotifySymbol { CharacterId = toggle.CharId };
        badge.Add(symbol);
        toggle.Node.Add(badge);
        // Called last, when the symbol knows its character and already hangs below the face.
        symbol.SetActive();
    }

    private void ShowName(string characterId) => _characterNameText.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, characterId);

    private async Task OnToggleSelected(string characterId)
    {
        ShowName(characterId);
        Profile.LoadProfileKeywords(characterId);
        AudioManager.Instance?.PlayCharacterThemeBGM(characterId, false, false, 1);
        // An empty entry counts as known too: it stands for the first portrait and saves asking
        // the service again. Entries come from ShowImage, and so also from image change messages.
        if (!_latestSavedImageUrl.TryGetValue(characterId, out string? url))
            url = await CharacterStatus.GetCharacterImageUrl(characterId);
        // The scene may have been left while the address was fetched.
        if (IsAlive)
            ShowImage(characterId, url);
    }

    private void ShowImage(string characterId, string url)
    {
        // Stored before the check, so a late answer is not lost. If A and then B is chosen and A's
        // address arrives last, it is kept for A's next turn while B's portrait stays.
        _latestSavedImageUrl[characterId] = url;
        if (SelectedId == "" || SelectedId == characterId)
            _portrait.Show(characterId, url).Forget();
    }

    private void OnKeywordsLoaded(CharacterProfileKeywordsLoadedMessage message)
    {
        // Drops keywords of a character who is no longer the selected one.
        if (SelectedId != "" && message.CharacterId != SelectedId)
            return;
        // A category missing from the message gets an empty list, which hides its widget and
        // removes the former character's keywords.
        foreach (CategoryWidget widget in _widgets)
            widget.SetKeywords(message.CharacterId, message.Categories.GetValueOrDefault(widget.Category) ?? []);
        // Back to the top first, so that the new character does not start at the former one's
        // position when nothing waits to be claimed.
        _scrollRect.Offset = Vector2.Zero;
        ScrollToReward();
    }

    /// <summary>Glides to the first keyword that waits to be claimed. A finger on the page stops it.</summary>
    private void ScrollToReward()
    {
        // The search goes through the widgets in their order and through each one's keywords in
        // theirs. If none is both unlocked and unclaimed, the page stays where it is.
        if (_widgets.SelectMany(static widget => widget.Items).FirstOrDefault(static item => item is { Unlocked: true, Claimed: false }) is { } item)
            Run(async end =>
            {
                // What was just built lies in its place only after a frame.
                await Wait.Frame(2, end);
                _scrollRect.ScrollTo(item.Node, margin: Gap.XL);
            });
    }

    /// <summary>
    /// The character is read when the player confirms, not when the popup opens. The portrait is
    /// not redrawn here; it follows when an image change message arrives.
    /// </summary>
    private void OnClickResetButton() => DiContainer.Get<IWindowSystem>()!.OpenOnce(new ConfirmPopupArgs
    {
        StringKey = HomeUIKeys.MessageResetCharacterProfileImage,
        OnConfirm = () => CharacterStatus.ResetCharacterImageUrl(SelectedId).Forget(),
    });

    private void OnClickBaseImageRect() => DiContainer.Get<IWindowSystem>()!.OpenOnce(new IllustSelectPopupArgs { CharacterId = SelectedId });
}
