/*
 * Shows one gift as a list entry and decides where a press of its button leads. Build creates the
 * node and attaches the view to it; Init must follow, because the gift id and the web check come
 * from the data it stores. SetNoChatHistory may later turn the press into a guide. Otherwise a
 * press goes through AskToSend before OnClickItem is raised, and the sending is left to whoever
 * listens.
 */
using Solvira.ApiTypes.Gift;
using Solvira.Core.Gift;
using Solvira.Core.UserData;
using Solvira.Home.Tutorial;
using Solvira.Home.Windows.Gift;
using Solvira.UI;
using Solvira.UI.Popups;

namespace Solvira.Home.Windows.GiftV2;

/// <summary>A gift of the list. It is only given away after the player has said so.</summary>
public class GiftItemV2View : GiftEntry
{
    private const string GoogleProvider = "google";
    private const string GuestProvider = "guest";

    /// <summary>
    /// Empty means that no conversation is missing; any other value is the character whom the guide
    /// is about.
    /// </summary>
    private string _noChatHistoryCharacterId = "";

    private protected GiftItemV2View()
    {
    }

    /// <summary>The player wants to give it.</summary>
    public event Action<GiftItemV2View>? OnClickItem;

    public GiftItemData? ItemData { get; private set; }

    /// <summary>
    /// False before Init, so an entry without data is treated as an ordinary gift.
    /// </summary>
    public bool IsWebGift => ItemData != null && GiftStruct.IsWebGift(ItemData.GiftId);

    public static Node Build()
    {
        var view = new GiftItemV2View();
        Node entry = view.BuildEntry();
        entry.Add(view);
        return entry;
    }

    public virtual void Init(GiftItemData data, GiftItemDetail detail)
    {
        ItemData = data;
        SetGift(data.GiftId, detail);
        SetEnd(data.EndDate);
        if (!IsWebGift)
            return;
        SetOtherLabel(Text(HomeUIKeys.GiftWebLinkLabel), true);
        ItemButton.Get<ButtonLook>()!.Look = Look.Quiet;
    }

    /// <summary>From now on the entry only says that the player must talk to somebody first.</summary>
    public void SetNoChatHistory(string characterId) => _noChatHistoryCharacterId = characterId;

    public void SetItemButtonTag(string tag) => ItemButton.Tag = tag;

    protected override async void OnClickItemButton()
    {
        // An open tutorial is told to complete first, before any popup, guide or question of this
        // press appears.
        if (WindowSystem.IsWindowOpened<TutorialPresenter>())
            DiContainer.Get<IMessageBus>()!.Fire<CompleteTutorialImmediatelyMessage>();
        // The web check comes first, so a web gift opens its own route even when a character id
        // was stored.
        if (IsWebGift)
            OpenChatWebService();
        else if (_noChatHistoryCharacterId != "")
            await DiContainer.Get<IGiftSendService>()!.ShowNoChatHistoryGuide(_noChatHistoryCharacterId);
        else
            await AskToSend(() => OnClickItem?.Invoke(this), RetryClickItemButton);
    }

    private void RetryClickItemButton()
    {
        // AskToSend holds this as a callback and may run it much later, when the entry has been
        // destroyed or hidden; then the press is not repeated.
        if (IsAlive && IsActive)
            OnClickItemButton();
    }

    private static void OpenChatWebService()
    {
        switch (DiContainer.Get<IAuthManager>()!.Provider)
        {
            case GoogleProvider:
                WindowSystem.Open(new ConfirmPopupArgs
                {
                    StringKey = HomeUIKeys.ConfirmToOpenGiftWebPage,
                    OnConfirm = static () => Stage.Current.Platform.OpenAddress(GiftStruct.ChatWebServiceUrl),
                }).Forget();
                break;
            case GuestProvider:
                WindowSystem.Open(new ConfirmPopupArgs
                {
                    StringKey = HomeUIKeys.ChatOnWebGuestGuide,
                    OnConfirm = static () => WindowSystem.OpenWindowOnce<SettingsPopupPresenter>(true, true, null),
                }).Forget();
                break;
            default:
                WindowSystem.Open(new MessagePopupArgs { Message = Text(HomeUIKeys.ChatOnWebGoogleOnly) }).Forget();
                break;
        }
    }
}
