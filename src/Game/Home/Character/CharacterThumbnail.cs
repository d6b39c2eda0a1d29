/*
 * Shows one selectable character as a tile and carries out the choice when it is tapped. The
 * presenter passes the id and picture to the view, which sets up the tile and its lock; the lock
 * then decides whether a price or a reason is shown. A tap travels from the tile through
 * ClickAction to the presenter, which explains the lock or downloads the character and fires a
 * SelectCharacterMessage. Each presenter hears that message too, and so the highlight moves
 * without the tiles knowing of each other.
 */
using Solvira.Home.Tutorial;
using Solvira.Home.UI;
using Solvira.Story.Tables;
using Solvira.UI.Popups;

namespace Solvira.Home.Character;

public sealed class CharacterThumbnailModel : Model
{
    public string CharacterId = "";
}

/// <summary>A character to choose.</summary>
public sealed class CharacterThumbnailView : View
{
    private readonly ThumbnailTile _tile = new();
    private readonly DialogueCharacterLock _lock;

    /// <summary>
    /// Field initializers run before the constructor body, so the tile and its lock images exist by
    /// the time the lock takes them.
    /// </summary>
    private CharacterThumbnailView() => _lock = new(_tile.LockImages);

    public Action? ClickAction { get; set; }

    public string CharacterId { get; private set; } = "";

    public bool IsLocked => _lock.IsLocked;

    public bool IsLockedByStory => _lock.IsLockedByStory;

    public bool IsLockedByPurchase => _lock.IsLockedByPurchase;

    public static Node Build()
    {
        var view = new CharacterThumbnailView();
        Node node = view._tile.Build("CharacterThumbnail", view.OnClick, view);
        node.Add(view._lock);
        return node;
    }

    public void SetData(string characterId, Sprite? thumbnail)
    {
        CharacterId = characterId;
        _tile.Picture.Sprite = thumbnail;
        _tile.SetName(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, characterId));
        // An empty id has no lock state to look up, so the tile gets its picture and name and the
        // lock stays as it was.
        if (characterId == "")
            return;
        // The lock must change to this character before it is asked about the story, or the reason
        // would belong to the one before.
        _lock.ChangeCharacterImmediately(characterId);
        _tile.SetReason(_lock.IsLockedByStory ? UnlockHint.Chapter(CharacterStruct.Map[characterId].ChatUnlockRequiredStoryId) : "");
    }

    public void SetPriceText(string text)
    {
        _tile.SetPriceText(text);
        // An empty text hides the price, which is how callers take it away.
        _tile.SetActivePriceText(text != "");
    }

    public void SetActiveGlowEffect(bool active) => _tile.SetActiveGlowEffect(active);

    public void SetSelectedUI(bool isSelected) => _tile.SetSelectedUI(isSelected);

    public void OnClick() => ClickAction?.Invoke();
}

/// <summary>Chooses a character when they are tapped, after downloading them, or says why they can't be had.</summary>
public sealed class CharacterThumbnailPresenter : Presenter<CharacterThumbnailView, CharacterThumbnailModel>
{
    private const int CharacterTab = 1;

    private readonly IMessageBus _messageBus = DiContainer.Get<IMessageBus>()!;
    private readonly IWindowSystem _windowSystem = DiContainer.Get<IWindowSystem>()!;

    public CharacterThumbnailPresenter()
    {
        _messageBus.AddListener<SelectCharacterMessage>(OnSelectCharacterMessage);
        _messageBus.AddListener<PurchaseCharacterMessage>(OnPurchaseCharacterMessage);
    }

    public void SetData(string characterId, Sprite? thumbnail)
    {
        Model.CharacterId = characterId;
        View.SetData(characterId, thumbnail);
        // Must follow the view's SetData, which brings the lock up to date. A story lock outranks
        // a purchase lock, so the price is shown only if buying is all that is missing.
        View.SetPriceText(View is { IsLockedByPurchase: true, IsLockedByStory: false } ? UnlockHint.HowToEarn(characterId) : "");
        View.ClickAction += () => OnThumbnailClick().Forget();
    }

    public void SetSelectedUI(bool isSelected)
    {
        View.SetActiveGlowEffect(isSelected);
        View.SetSelectedUI(isSelected);
    }

    protected override void OnDispose()
    {
        _messageBus.RemoveListener<SelectCharacterMessage>(OnSelectCharacterMessage);
        _messageBus.RemoveListener<PurchaseCharacterMessage>(OnPurchaseCharacterMessage);
    }

    /// <summary>
    /// Compares rather than just switching on, so the same message lights the chosen tile and
    /// darkens the former one.
    /// </summary>
    private void OnSelectCharacterMessage(SelectCharacterMessage message) => SetSelectedUI(message.CharacterId == Model.CharacterId);

    private void OnPurchaseCharacterMessage(PurchaseCharacterMessage message)
    {
        if (message.CharacterId == Model.CharacterId)
            View.SetPriceText("");
    }

    private async Task OnThumbnailClick()
    {
        if (_windowSystem.IsWindowOpened<TutorialPresenter>())
            _messageBus.Fire<CompleteTutorialImmediatelyMessage>();
        Analytics.LogEvent("on_character_thumbnail_click");
        if (View.IsLocked)
        {
            Analytics.LogEvent("on_character_thumbnail_click_locked");
            TellWhyLocked();
            return;
        }

        // Kept in a local, so the skin, the download and the message all speak of the character
        // who was tapped, whatever the model holds after the waits.
        string characterId = Model.CharacterId == "" ? ConstCharacterId.Default : Model.CharacterId;
        string skinInitial = "";
        await LoadingManager.ShowSubLoading(async () => skinInitial = await DiContainer.Get<ICharacterSkinService>()!.GetCharacterSkinInitial(characterId));
        // The replacement serves both the download key and the message, so listeners never get an
        // empty skin from here.
        skinInitial = skinInitial == "" ? "default" : skinInitial;
        string modelKey = CharacterDownload.ModelKeyOf(characterId, skinInitial);
        if (!AddressablesUtil.IsKeyExist(modelKey))
        {
            Logger.LogError("Download key not found: " + modelKey);
            return;
        }

        // The choice is announced from the callback handed to the download, and not right after
        // the tap. If the key is missing, the method has already returned and nothing is chosen.
        await CharacterDownload.Bring<DownloadCharacterAsset>(modelKey, characterId, "character_download", () =>
            _messageBus.Fire(new SelectCharacterMessage { CharacterId = characterId, SkinInitial = skinInitial }));
    }

    private void TellWhyLocked()
    {
        // With no story lock, a purchase is what is wanted, so the player goes to the store's
        // character tab. If both locks apply, the story is explained first.
        if (!View.IsLockedByStory)
        {
            SceneLoader.LoadScene(SceneType.Store, CharacterTab);
            return;
        }

        // Takes the second part between underscores and drops the word: "ethan_chapter3_1" gives
        // "chapter3" and then "3". An id without an underscore gives an empty chapter.
        string chapter = CharacterStruct.Map[Model.CharacterId].ChatUnlockRequiredStoryId.Split('_').ElementAtOrDefault(1) ?? "";
        _windowSystem.OpenOnce(new MessagePopupArgs
        {
            Message = UnlockHint.Explain(SystemMessageKeys.CharacterLockMessage, chapter.Replace("chapter", "")),
        });
    }
}
