/*
 * Pairs tabs with pages, opens one page at a time for the selected character, and switches between
 * choosing and trying on. Created pairs them and subscribes to buttons, messages and page
 * requests; OnEnabled then takes over the present character, without whom no page opens. A page's
 * request for another mode comes back through OnSelectModeChangeRequested, which refills the pages
 * and shows the fitting buttons. Disabling the canvas starts SaveChoice, which makes the selected
 * character present before the pages save.
 */
using Solvira.Core.UserData;
using Solvira.UI.Audio;

namespace Solvira.Home.Character;

/// <summary>
/// Where the player chooses who stands on the home screen, in what and where. While it is open everything is shown at
/// once; when it closes, the choice is saved.
/// </summary>
public sealed partial class CharacterCanvas : View
{
    /// <summary>
    /// The order is that of the tabs in the tree, and its first entry is what OpenFirstPage opens.
    /// </summary>
    private readonly OrderedDictionary<CharacterCanvasPageButton, CharacterCanvasPage> _pages = [];
    private IMessageBus? _messageBus;
    /// <summary>
    /// The mode requested last; it decides what a click beside the pages does.
    /// </summary>
    private CharacterSelectMode _selectMode;
    /// <summary>
    /// Taken from the status service when the canvas is shown, then replaced by each
    /// SelectCharacterMessage. While it is empty PageOpen does nothing.
    /// </summary>
    private string _selectedCharacterId = "";

    public required Node PageRect { get; init; }

    public required Node PageButtonRect { get; init; }

    /// <summary>Shown only while something is tried on.</summary>
    public required Node PreviewObj { get; init; }

    public required Button ExitButton { get; init; }

    public required Button RevertButton { get; init; }

    public required Button StoreButton { get; init; }

    /// <summary>Everything beside the pages.</summary>
    public Button? EmptyAreaButton { get; init; }

    /// <summary>On: the first page opens each time the canvas is shown.</summary>
    public bool PageIndexToZeroWithEnable { get; init; } = true;

    private static ICharacterStatusService Status => DiContainer.Get<ICharacterStatusService>()!;

    /// <summary>Finds out which tab opens which page.</summary>
    public void InitializePages()
    {
        _pages.Clear();
        List<CharacterCanvasPage> pages = PageRect.GetAll<CharacterCanvasPage>();
        List<CharacterCanvasPageButton> buttons = PageButtonRect.GetAll<CharacterCanvasPageButton>();
        // All pages and tabs go off first, so a tab without a page, or a page without a tab, stays
        // hidden.
        pages.ForEach(static page => page.SetActive(false));
        buttons.ForEach(static button => button.SetActive(false));
        foreach (CharacterCanvasPageButton button in buttons.Where(static button => button.ObjectType != CharacterCanvasObjectType.None))
        {
            // The first tab of a type wins; a second one stays hidden and gets no listener.
            if (_pages.Keys.Any(other => other.ObjectType == button.ObjectType))
            {
                Logger.LogWarning($"ObjectType already exist. ObjectType: {button.ObjectType}");
                continue;
            }

            if (pages.Find(page => page.ObjectType == button.ObjectType) is not { } page)
                continue;
            // Without this, calling InitializePages again would leave old listeners in place, and
            // one click would open the page more than once.
            button.RemoveAllListeners();
            button.AddListener(() =>
            {
                AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
                PageOpen(page, CharacterSelectMode.Default);
            });
            button.SetActive(true);
            _pages.Add(button, page);
        }
    }

    public void PageOpen(CharacterCanvasPage? page, CharacterSelectMode selectMode)
    {
        if (_selectedCharacterId == "" || page == null)
            return;
        foreach (var (button, other) in _pages)
        {
            other.SetActive(other == page);
            if (other != page)
                continue;
            // Sets the toggle without notifying; otherwise its listener would call PageOpen again.
            button.Choose();
            // Only a CharacterOwnerPage is filled. For other pages the cast gives null, and Fill
            // does nothing.
            Fill(other as CharacterOwnerPage, selectMode, _selectedCharacterId);
        }
    }

    public void OnSelectModeChangeRequested(CharacterCanvasObjectType objectType, CharacterSelectMode selectMode)
    {
        _selectMode = selectMode;
        PreviewObj.Active = selectMode == CharacterSelectMode.Preview;
        if (selectMode is CharacterSelectMode.Default or CharacterSelectMode.Preview)
            ShowButtons(selectMode == CharacterSelectMode.Preview);
        else
            Logger.LogWarning($"Undefined select mode. selectMode: {selectMode}");
        foreach (var (button, page) in _pages)
        {
            // While something is tried on, the character and skin tabs are hidden, so the player
            // can't switch to them before reverting. The background tab stays.
            bool isOfCharacter = button.ObjectType is CharacterCanvasObjectType.CharacterSelect or CharacterCanvasObjectType.CharacterSkinSelect;
            button.SetActive(!isOfCharacter || selectMode == CharacterSelectMode.Default);
            // Uses the page's own character, which a preview leaves unchanged, so going back to
            // Default restores what the page showed before. A page not filled yet passes an empty
            // id, which its SetPageEvent has to accept.
            if (page is CharacterOwnerPage owner)
                Fill(owner, selectMode, owner.SettingCharacterId);
        }
    }

    /// <summary>Takes off what was only tried on.</summary>
    public void RevertPage() => OnSelectModeChangeRequested(CharacterCanvasObjectType.None, CharacterSelectMode.Default);

    public void OnClickRevertButton()
    {
        Logger.Log("On Revert Button Clicked.");
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        RevertPage();
    }

    public void OnClickStoreButton()
    {
        Logger.Log("On Store Button Clicked.");
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        // The store scene depends on the skin selected on the page, so it is read before
        // RevertPage fills the page anew.
        if (_pages.Values.OfType<PageOfSelectCharacterSkin>().FirstOrDefault() is { } skins)
            SceneLoader.LoadScene(SceneLoader.GetSkinStoreSceneType(skins.GetSelectedSkinEventStoryType()));
        RevertPage();
    }

    public void OnClickEmptyArea()
    {
        // A click beside the pages first takes off what is tried on; only outside a preview does
        // it act like the exit button.
        if (_selectMode == CharacterSelectMode.Preview)
            OnClickRevertButton();
        else
            ExitButton.Click();
    }

    protected override void Created()
    {
        _messageBus = DiContainer.Get<IMessageBus>();
        _messageBus?.AddListener<SelectCharacterMessage>(OnSelectCharacterMessageReceived);
        _messageBus?.AddListener<SceneLoadedMessage>(OnSceneLoadedMessageReceived);
        PreviewObj.Active = false;
        // Must come before the lines below, which count the pages and subscribe to them.
        InitializePages();
        ShowButtons(false);
        // With a single page there is nothing to switch between, so the tab row is hidden.
        PageButtonRect.Active = _pages.Count > 1;
        foreach (CharacterCanvasPage page in _pages.Values)
            page.OnSelectModeChangeRequested += OnSelectModeChangeRequested;
        RevertButton.Clicked += OnClickRevertButton;
        StoreButton.Clicked += OnClickStoreButton;
        EmptyAreaButton?.Clicked += OnClickEmptyArea;
    }

    protected override void OnEnabled()
    {
        // Read on every showing, and before a page opens, because PageOpen needs it.
        _selectedCharacterId = Status.CharacterId;
        if (PageIndexToZeroWithEnable)
            OpenFirstPage();
    }

    protected override void Started()
    {
        // With the option off, the first page is opened here and not on each showing.
        if (!PageIndexToZeroWithEnable)
            OpenFirstPage();
    }

    /// <summary>
    /// Nothing waits for the save: the canvas is hidden while it is still running.
    /// </summary>
    protected override void OnDisabled() => SaveChoice().Forget();

    protected override void Destroyed()
    {
        base.Destroyed();
        _messageBus?.RemoveListener<SelectCharacterMessage>(OnSelectCharacterMessageReceived);
        _messageBus?.RemoveListener<SceneLoadedMessage>(OnSceneLoadedMessageReceived);
    }

    /// <summary>
    /// Any mode other than Preview and Default leaves the page untouched, as does a null page.
    /// </summary>
    private static void Fill(CharacterOwnerPage? page, CharacterSelectMode selectMode, string characterId)
    {
        if (selectMode == CharacterSelectMode.Preview)
            page?.SetPageAsPreview(characterId);
        else if (selectMode == CharacterSelectMode.Default)
            page?.SetPage(characterId);
    }

    private void ShowButtons(bool isPreview)
    {
        ExitButton.Node.Active = !isPreview;
        RevertButton.Node.Active = StoreButton.Node.Active = isPreview;
    }

    private void OpenFirstPage()
    {
        if (_pages.Count > 0)
            PageOpen(_pages.GetAt(0).Value, CharacterSelectMode.Default);
    }

    /// <summary>The character becomes the present one, and each page saves what was chosen for them.</summary>
    private async Task SaveChoice()
    {
        // Copied because the field can change during the waits below, and all pages must be
        // compared with the same character.
        string chosen = _selectedCharacterId;
        if (chosen == "")
        {
            await Status.GetCharacterStatus(ConstCharacterId.Default);
            return;
        }

        // Comes before the pages save, so that the character is already the present one by then;
        // skipped if they are present anyway.
        if (Status.CharacterId != chosen)
            await Status.GetCharacterStatus(chosen);
        foreach (CharacterOwnerPage page in _pages.Values.OfType<CharacterOwnerPage>())
        {
            // A page that was never opened, or was last filled for another character, has nothing
            // to save for this one. Its ids are cleared all the same, so the next showing doesn't
            // save leftovers.
            if (page.SettingCharacterId == chosen)
                await page.SaveData();
            page.ClearCharacterId();
        }
    }

    /// <summary>
    /// Doesn't refill the open page. The new id counts from the next PageOpen on, and when the
    /// canvas closes.
    /// </summary>
    private void OnSelectCharacterMessageReceived(SelectCharacterMessage message) => _selectedCharacterId = message.CharacterId;

    private void OnSceneLoadedMessageReceived(SceneLoadedMessage message) => RevertAfterFrame().Forget();

    private async Task RevertAfterFrame()
    {
        // Lets one frame pass after the scene has loaded before the pages are refilled; the wait
        // is bound to the component's lifetime.
        await Wait.Frame(1, Lifetime);
        RevertPage();
    }
}
