/*
 * Lets the player share an invitation link and claim a reward for friends who came by one. The
 * presenter hands its actions to the window, asks the server for the list of friends and passes it
 * to SetFriends, which builds an entry for each. A tap on an entry's button goes back through
 * ClaimRewardAction to the presenter with the friend's code. Server work runs inside TellFailure,
 * so that a lost connection ends in a message to the player.
 */
using Solvira.ApiTypes.User;
using Solvira.Core.UserData;
using Solvira.Home.Character;
using Solvira.Net;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Popups;
using Solvira.UI.Widgets;

namespace Solvira.Home.Windows;

/// <summary>Sends links to friends, and collects a reward for each friend who came and stayed for a while.</summary>
public sealed class InviteFriendsPresenter : WindowPresenter<InviteFriendsWindow, WindowModel>
{
    private static IApiRepository Api => DiContainer.Get<IApiRepository>()!;

    private static IWindowUtils WindowUtils => DiContainer.Get<IWindowUtils>()!;

    protected override void OnInitialize(IWindowArgs? args)
    {
        View.InviteAction = () => TellFailure(Invite).Forget();
        View.ClaimRewardAction = code => TellFailure(() => ClaimReward(code)).Forget();
        TellFailure(ShowFriends).Forget();
    }

    /// <summary>
    /// Only an HttpRequestException is turned into a popup; other exceptions pass through to the
    /// caller's Forget.
    /// </summary>
    private static async Task TellFailure(Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Invitations failed. " + error.Message);
            await WindowUtils.OpenMessagePopupWindowWithKey(HomeUIKeys.ServerNetworkError, LOCALIZATION_DATA_TABLE.HomeUI);
        }
    }

    private static async Task Invite()
    {
        Analytics.LogEvent("send_invitation_url");
        // Asks the server for a code at each tap, before the share sheet opens; if that fails,
        // nothing is shared.
        string link = $"{InviteLink.BaseUrl}?code={(await Api.GetNewInviteCode())!.code}";
        ShareSheetPresenter.Share($"{LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.InvitationMessage)}\n\n{link}");
    }

    private async Task ShowFriends()
    {
        List<InvitedUserInfo> friends = (await Api.GetInvitedUserList())!.invited ?? [];
        // The answer may come after the window has closed, and then there is no view to fill.
        if (IsValid)
            View.SetFriends(friends);
    }

    private async Task ClaimReward(string code)
    {
        // InvitedFriendEntry sends "" for a friend without a code, and such a claim stops here
        // before it reaches the server.
        if (code == "")
        {
            Log.Error("Invalid invite code");
            return;
        }

        Analytics.LogEvent("claim_invite_reward");
        string status = (await Api.ClaimInviteReward(code))!.status ?? "";
        if (status != "success")
        {
            // Here the status itself is the text that the player reads, unlike the success
            // message, which comes from the table.
            await WindowUtils.OpenMessagePopupWindow(status);
            return;
        }

        await WindowUtils.OpenMessagePopupWindowWithKey(HomeUIKeys.InviteRewardClaimedSuccess, LOCALIZATION_DATA_TABLE.HomeUI);
        await DiContainer.Get<IUserResourceService>()!.FetchUserResources();
        // Loads the list anew, so that the entry just claimed is rebuilt from what the server now
        // says.
        await ShowFriends();
    }
}

public sealed class InviteFriendsWindow : WindowBase, ITemplate
{
    private static readonly string[] Hosts = [ConstCharacterId.Ethan, ConstCharacterId.Zeki];

    private readonly Picture _popupMainImageHolder = new();
    private readonly Node _friends = Kit.Column(Gap.S);
    private Node _friendsList = null!;

    public Action? InviteAction { get; set; }

    /// <summary>Gets the code of an invitation.</summary>
    public Action<string>? ClaimRewardAction { get; set; }

    public static Node Build()
    {
        var window = new InviteFriendsWindow { CloseButton = new Button() };
        window._friendsList = Kit.List(new ScrollView(), Gap.S, window._friends);
        // Stays hidden until SetFriends has at least one entry to show.
        window._friendsList.Active = false;
        return Kit.Popup(window, Kit.Sheet(
            (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.InviteTitle),
            window.CloseButton,
            Kit.Card(Speech.Build(window._popupMainImageHolder, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.InviteDescription))),
            Kit.Button("InviteButton", new Button(window.OnInviteTap), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.InviteSend)),
            window._friendsList));
    }

    public void SetFriends(IEnumerable<InvitedUserInfo> friends)
    {
        _friends.DestroyChildren();
        // The lambda reads ClaimRewardAction at the tap and not while the entry is built, so an
        // action set later is still found.
        foreach (InvitedUserInfo friend in friends)
            _friends.Add(InvitedFriendEntry.Build(friend, code => ClaimRewardAction?.Invoke(code)));
        _friendsList.Active = _friends.Children.Count > 0;
    }

    public void OnInviteTap()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.Send);
        InviteAction?.Invoke();
    }

    protected override void Started()
    {
        base.Started();
        // One of the hosts is drawn at random each time the window starts; the picture is filled
        // in once the sprite is there.
        AddressablesUtil.LoadAsset<Sprite>(Hosts[Random.Shared.Next(Hosts.Length)] + "_sd_dialogue", host => _popupMainImageHolder.Sprite = host);
    }
}

/// <summary>A friend who came by a link, and how far they are.</summary>
internal static class InvitedFriendEntry
{
    public static Node Build(InvitedUserInfo friend, Action<string> claim)
    {
        // Can be tapped only if the reward is available and not yet claimed.
        var button = new Button { Interactable = friend is { available: true, claimed: false } };
        button.Clicked = () =>
        {
            AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
            // Locked before the claim is sent, so that a second tap cannot send it again while the
            // server is still answering.
            button.Interactable = false;
            claim(friend.code ?? "");
        };
        // The cast cuts off the fraction: a progress of .999 reads 99%, so 100% does not appear
        // too early. The label of the button depends on claimed alone, so a friend still under way
        // has the same label as one whose reward is ready.
        return Kit.Entry(
            Kit.Slot(new("Thing") { Kit.Symbol(Sign.People, 56) }, 96),
            Kit.Column(Gap.XS, Kit.Text(TextTags.Escape(friend.user_name ?? ""), Theme.Name), Kit.Text($"{(int)(friend.progress * 100)}%", Theme.Label, Theme.Quiet)),
            Kit.Button("ClaimButton", button, (LOCALIZATION_DATA_TABLE.StoreUI, friend.claimed ? StoreUIKeys.AfterReceive : StoreUIKeys.BeforeReceive), Look.Calm, 96));
    }
}
