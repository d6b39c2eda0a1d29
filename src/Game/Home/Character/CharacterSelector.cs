/*
 * Turns requests for a character, a skin or a quality into one figure standing on the home screen.
 * Messages and the loaded status end in Select, which settles on assets that exist, downloads
 * them, loads and lights the figure, and hands it to Show. Each request takes a number from
 * _characterSelectRequestId, and after a wait the code compares its number with the newest one and
 * gives up if they differ. Signing out and destruction raise the number too, which stops work
 * under way. Touches run beside this: they send a message and start a delayed glow.
 */
using System.Text.Json;
using Solvira.Core.UserData;
using Solvira.Home.UI;
using Solvira.UI.Effects;
using Solvira.UI.Widgets;

namespace Solvira.Home.Character;

/// <summary>
/// Shows the chosen character on the home screen, after downloading them where needed, and feels when they are touched.
/// Of choices that overtake each other only the newest appears.
/// </summary>
/// <param name="progressBar">Says how far a download is.</param>
public sealed class CharacterSelector(ProgressBar progressBar) : Component, IPointerDown, IPointerUp
{
    private const string DefaultSkin = "default";
    private const float GlowDelay = .3f;
    private const float FadeTime = .3f;
    /// <summary>
    /// The share of white mixed into the light of the place before it falls on the figure.
    /// </summary>
    private const float Nearness = .35f;

    private IMessageBus? _messageBus;
    private uint _characterSelectRequestId;
    /// <summary>
    /// The request whose figure is being loaded, or 0 when the newest one has finished.
    /// </summary>
    private uint _loadingRequestId;
    private CancellationTokenSource? _touch;
    private Node? _glow;
    private HomeFigure? _figure;

    public string CurrentCharacterId { get; private set; } = "";

    public string CurrentCharacterSkinInitial { get; private set; } = DefaultSkin;

    public QualityLevel LodLevel { get; private set; } = QualityLevel.High;

    /// <summary>Off: the character doesn't feel touches.</summary>
    public bool UseInteract { get; set; }

    /// <summary>
    /// True from the end of the newest request's download until its figure is loaded and lit. If
    /// request 4 is loading when request 5 begins, 4 no longer equals 5 and this turns false until
    /// 5 starts loading as well.
    /// </summary>
    private bool IsLoadingCharacter => _loadingRequestId != 0 && _loadingRequestId == _characterSelectRequestId;

    private WorldSpaceBackground? Surroundings => Stage.Root.GetBelow<WorldSpaceBackground>();

    private static CharacterStatusModel Status => DiContainer.Get<CharacterStatusModel>()!;

    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    public void SelectCharacter(string? characterId, string? skinInitial, QualityLevel quality) => Select(characterId, skinInitial, quality).Forget();

    public void PointerDown(Pointer pointer)
    {
        // Only the pointer with id 0 counts, and touches are ignored while a figure or anything
        // else under the sub loading is on its way.
        if (pointer.Id != 0 || !UseInteract || IsLoadingCharacter || LoadingManager.IsSubLoadingShowing)
            return;
        // The token of an earlier touch is cancelled before it is replaced, since afterwards
        // nothing here could reach it.
        _touch?.Cancel();
        _touch = new();
        Glow(_touch.Token).Forget();
        _messageBus?.Fire(new TouchCharacterMessage { TouchPosition = pointer.Position });
    }

    public void PointerUp(Pointer pointer)
    {
        // Cancels the wait in Glow; a glow that is already visible is hidden below.
        _touch?.Cancel();
        _touch = null;
        _glow?.Active = false;
    }

    protected override void Created()
    {
        _messageBus = DiContainer.Get<IMessageBus>();
        _messageBus?.AddListener<SelectCharacterMessage>(OnSelectCharacter);
        _messageBus?.AddListener<SelectCharacterSkinMessage>(OnSelectCharacterSkin);
        _messageBus?.AddListener<GraphicQualityLevelChangeMessage>(OnQualityChanged);
        _messageBus?.AddListener<CharacterStatusLoaded>(OnStatusLoaded);
        _messageBus?.AddListener<AuthSignOutEvent>(OnSignOut);
        progressBar.Node.Active = false;
    }

    protected override void Started()
    {
        _glow = new Node("Glow", Place.Fill(bottom: Node.Height * .3f)) { ParticleEffects.Sparkles() };
        _glow.Active = false;
        Node.Add(_glow);
        Surroundings?.Changed += ShineOnCharacter;
        // Selects at once from the status model as it stands, without waiting for the next
        // message. The handler reads nothing from the message, so an empty one will do.
        OnStatusLoaded(new());
    }

    protected override void Destroyed()
    {
        // Makes a Select that is still waiting stop at its next comparison, before it adds a
        // figure to this node.
        _characterSelectRequestId++;
        _touch?.Cancel();
        _messageBus?.RemoveListener<SelectCharacterMessage>(OnSelectCharacter);
        _messageBus?.RemoveListener<SelectCharacterSkinMessage>(OnSelectCharacterSkin);
        _messageBus?.RemoveListener<GraphicQualityLevelChangeMessage>(OnQualityChanged);
        _messageBus?.RemoveListener<CharacterStatusLoaded>(OnStatusLoaded);
        _messageBus?.RemoveListener<AuthSignOutEvent>(OnSignOut);
    }

    private void OnSelectCharacter(SelectCharacterMessage message) => SelectCharacter(message.CharacterId, message.SkinInitial, LodLevel);

    private void OnSelectCharacterSkin(SelectCharacterSkinMessage message) => SelectCharacter(message.CharacterId, message.SkinInitial, LodLevel);

    private void OnQualityChanged(GraphicQualityLevelChangeMessage message) =>
        SelectCharacter(CurrentCharacterId, CurrentCharacterSkinInitial, message.QualityLevel);

    private void OnStatusLoaded(CharacterStatusLoaded message) => SelectCharacter(Status.CharacterId, Status.SkinInitial, Settings.GraphicQualityLevel);

    private void OnSignOut(AuthSignOutEvent message) => _characterSelectRequestId++;

    private async Task Select(string? characterId, string? skinInitial, QualityLevel quality)
    {
        characterId = string.IsNullOrEmpty(characterId) ? ConstCharacterId.Default : characterId;
        skinInitial = string.IsNullOrEmpty(skinInitial) ? DefaultSkin : skinInitial;
        // The current values are set below before anything is awaited, so asking again for a look
        // that is still loading ends here and doesn't start it twice.
        if ((characterId, skinInitial, quality) == (CurrentCharacterId, CurrentCharacterSkinInitial, LodLevel))
            return;
        (CurrentCharacterId, CurrentCharacterSkinInitial, LodLevel) = FindExisting(characterId, skinInitial, quality);
        string key = AddressableKeyFormatter.GetCharacterSkinAssetKey(CurrentCharacterId, CurrentCharacterSkinInitial, LodLevel);
        // The number must be taken before the first wait: from here on, older requests see that
        // they are overtaken.
        uint request = ++_characterSelectRequestId;
        await LoadingManager.ShowSubLoading(() => Download(key, request));
        if (request != _characterSelectRequestId)
            return;

        Analytics.LogEvent("select_character");
        Analytics.LogEvent("select_character_" + characterId);
        HomeFigure? figure = null;
        // From here IsLoadingCharacter holds back touches, as the figure on the screen is about to
        // be replaced.
        _loadingRequestId = request;
        await LoadingManager.ShowSubLoading(async () =>
        {
            figure = await Load(key);
            // Nobody may be there any more to stand in the light.
            if (figure != null && request == _characterSelectRequestId)
                await Shine(figure);
        });
        // An overtaken request leaves _loadingRequestId alone, because a newer request may have
        // written its own number there already.
        if (request != _characterSelectRequestId)
            return;
        _loadingRequestId = 0;
        if (figure == null)
        {
            CurrentCharacterId = ""; // Choosing the same character again tries again.
            return;
        }

        Show(figure);
        // Not awaited, so the figure is shown without waiting for its sounds.
        FetchVoice(CurrentCharacterId).Forget();
    }

    /// <summary>What the content has: at least the first character as everybody knows him.</summary>
    private static (string CharacterId, string SkinInitial, QualityLevel Quality) FindExisting(string characterId, string skinInitial, QualityLevel quality)
    {
        // Exists and Report read the parameters as they are at the moment of the call, so each
        // step changes one and asks again. With ("ethan", "x-mas-2025", a lower quality) the order
        // is: as asked, the same skin in high quality, the default skin in high quality, and last
        // the default character, which is returned without being checked.
        if (Exists())
            return (characterId, skinInitial, quality);
        Report(" Attempting to fallback to high quality.");
        quality = QualityLevel.High;
        if (Exists())
            return (characterId, skinInitial, quality);
        Report(" Attempting to fallback to default skin.");
        skinInitial = DefaultSkin;
        if (Exists())
            return (characterId, skinInitial, quality);
        Report("");
        return (ConstCharacterId.Default, skinInitial, quality);

        bool Exists() => AddressablesUtil.IsKeyExist(AddressableKeyFormatter.GetCharacterSkinAssetKey(characterId, skinInitial, quality));

        void Report(string next) => Logger.LogError(
            $"Character asset not found for characterId: {characterId}, skinInitial: {skinInitial}, quality: {quality}{(next == "" ? "" : ".")}{next}");
    }

    private static async Task<HomeFigure?> Load(string key)
    {
        string? model = await AddressablesUtil.LoadAsset<string>(key);
        Sprite? sheet = await AddressablesUtil.LoadAsset<Sprite>(key + ".picture");
        // A figure needs both its description and its picture; if either is missing, the result is
        // null and Select clears the current id.
        if (model != null && sheet != null)
            return new(JsonSerializer.Deserialize<HomeModel>(model, JsonSerializerOptions.Web)!, sheet);
        Logger.LogError("Failed to load character. key: " + key);
        return null;
    }

    /// <summary>People stand in the light of their place, a little brighter than it, as they are so near.</summary>
    private async Task Shine(HomeFigure figure)
    {
        PlaceLight light = await PlaceLight.At(Surroundings?.GetBackgroundAddress() ?? "");
        await figure.Light(light with { Color = light.Color.Mix(SKColors.White, Nearness) });
    }

    private void ShineOnCharacter()
    {
        // The light of the place can change before the first figure exists or after it was
        // destroyed.
        if (_figure is { IsAlive: true })
            Shine(_figure).Forget();
    }

    /// <summary>Whoever is touched should answer at once.</summary>
    private static async Task FetchVoice(string characterId)
    {
        string key = AddressableKeyFormatter.GetCharacterTouchSoundsKey(characterId);
        if (await AddressablesUtil.GetDownloadSize(key) > 0)
            await AddressablesUtil.DownloadAsset(key);
    }

    private async Task Download(string key, uint request)
    {
        progressBar.Node.Active = false;
        // The request is compared again because asking for the size takes time; an overtaken one
        // must not show the bar.
        if (await AddressablesUtil.GetDownloadSize(key) == 0 || request != _characterSelectRequestId)
            return;
        bool isDone = false;
        progressBar.SetValue(0);
        progressBar.Node.Active = true;
        // The download reports its end through a callback, which the wait below turns into
        // something awaitable. The callback's argument is ignored; whether the figure can be had
        // is settled in Load.
        AddressablesUtil.DownloadAsset(key, status => progressBar.SetValue(status.Percent), _ => isDone = true);
        await Wait.Until(() => isDone);
        // If a newer request came meanwhile, the bar is its to show or hide.
        if (request == _characterSelectRequestId)
            progressBar.Node.Active = false;
    }

    /// <summary>The new one already stands there while the old one fades, so that the room is never empty.</summary>
    private void Show(HomeFigure figure)
    {
        // Listed before the new character is added, or it would fade out with the old ones. The
        // glow is left out because it serves every figure.
        Node[] before = [.. Node.Children.Where(child => child != _glow)];
        var character = new Node(CurrentCharacterId) { CharacterAnimation.MakeAnimator(), new CharacterAnimation(), figure, new Life(figure, LodLevel) };
        character.Pivot = new(.5f, 0);
        // Must be set before ShineOnCharacter, which lights whatever is stored here.
        _figure = figure;
        ShineOnCharacter(); // The place may have changed meanwhile.
        Node.Add(character);
        // Behind the old figures, which fade away in front of it, and behind the glow.
        character.MoveToBack();
        foreach (Node gone in before)
        {
            // A fading figure stays for another .3 seconds and must not catch touches meant for
            // the new one.
            gone.LetsTouchesThrough = true;
            gone.FadeTo(0, FadeTime).OnComplete(() => gone.Destroy());
        }

        // Only a figure that replaces nobody fades in; otherwise the fading old one already makes
        // the change soft.
        if (before.Length > 0)
            return;
        character.Alpha = 0;
        character.FadeTo(1, FadeTime);
    }

    private async Task Glow(CancellationToken end)
    {
        // The glow appears only after the finger has rested for .3 seconds.
        await Wait.Seconds(GlowDelay, end);
        _glow?.Active = true;
    }
}
