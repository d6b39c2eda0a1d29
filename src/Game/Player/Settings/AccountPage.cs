/*
 * Builds the account page of the settings and carries out what its buttons ask. Build puts
 * together the id row, the version, the links and the account buttons, and the clicks lead back
 * into the private methods here. Signing out and deleting both end in Leave, which clears the
 * stored preferences and puts the settings away before the auth manager is told. Slow work runs
 * under a loading display and passes its outcome out through a captured flag. Results reach the
 * player through Tell, except that a finished sign-out or deletion shows no message.
 */
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Popups;
using Solvira.UI.Widgets;

namespace Solvira.Home.Windows;

/// <summary>Whose game this is, where help and other players are, and the ways out.</summary>
/// <param name="windowSystem">Opens what the page asks and says.</param>
/// <param name="leave">Puts the settings away at once.</param>
internal sealed class AccountPage(IWindowSystem windowSystem, Action leave)
{
    /// <summary>
    /// The provider id under which the account service is asked whether it offers Google and what
    /// to call it.
    /// </summary>
    private const string Google = "google.com";

    /// <summary>
    /// Stays null unless Build added the button. LinkToGoogle is wired to that button alone, so it
    /// can rely on the field being set.
    /// </summary>
    private Node? _linkToGoogleButton;

    private static IAuthManager AuthManager => DiContainer.Get<IAuthManager>()!;

    private static string UserId => DiContainer.Get<IApiRepository>()!.GetUserId();

    public Node Build()
    {
        // Only a guest gets the link button, and only if the account service offers Google. This
        // is decided once, when the page is built.
        bool isGuest = AuthManager.Provider == "guest";
        Node page = Kit.Column(Gap.M, Kit.Card(Player(), Line(), Version()), Ways());
        IAccountService accounts = DiContainer.Get<IAccountService>()!;
        if (isGuest && accounts.Offers(Google))
            page.Add(_linkToGoogleButton = Kit.Button("LinkToGoogleButton", new Button(LinkToGoogle), string.Format(
                LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.LinkToGoogleAccount), accounts.NameOf(Google))));
        page.Add(Kit.Evenly(
            Gap.M,
            Kit.Button("SignOutButton", new Button(AskToSignOut), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.SignOut), Look.Quiet, 104),
            Kit.Button("DeleteAccountButton", new Button(AskToDelete), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.DeleteAccount), Look.Quiet, 104)));
        return page;
    }

    /// <summary>
    /// The settings presenter subscribes this to AuthFailedEvent. The player reads a fixed text
    /// about linking, and the event's own message goes only to the log.
    /// </summary>
    public void OnAuthFailed(AuthFailedEvent message)
    {
        Log.Warning("Auth failed: " + message.Message);
        Tell(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.LinkToGoogleAccountFailed);
    }

    private static Node Line() => new("Line", Place.TopRow(0, 2)) { new Panel { Color = Theme.Line.Strong(.5f), TakesTouches = false } };

    private static Node Version() => Kit.Row(
        Gap.M,
        Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.Version)).Wide(),
        Kit.Text(ApiSettings.Current.AppVersion, Theme.Label, Theme.Quiet)).High(96);

    /// <summary>The whole row copies the number.</summary>
    private Node Player()
    {
        Node row = Kit.Row(
            Gap.M,
            Kit.Column(0, Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.AccountId)), Kit.Text(UserId, Theme.Small, Theme.Quiet)).Wide(),
            Kit.Symbol(Sign.Copy, 48, Theme.Quiet)).High(128);
        row.Name = "AccountButton";
        row.Add(new Button(Copy));
        return row;
    }

    /// <summary>Those whose address is not known lead nowhere and are left out.</summary>
    private Node Ways()
    {
        // The local functions below add to this card in the order of the calls, so that order is
        // the order on screen.
        Node card = Kit.Card();
        Add(HomeUIKeys.Faq, FAQLink.Current, "settings_click_faq");
        Add(HomeUIKeys.FollowUsOnX, TwitterLink.CurrentFollowLink, null);
        Add(HomeUIKeys.Community, SupportLink.Community, "settings_click_discord");
        // The user id goes into this address while the page is being built, not at the click.
        Add(HomeUIKeys.BugReport, SupportLink.ReportProblem(UserId), "settings_click_bug_report");
        AddEntry(HomeUIKeys.CleanAssets, AskToClear);
        return card;

        void Add(string name, string address, string? report)
        {
            if (address != "")
                AddEntry(name, () => Open(address, report));
        }

        void AddEntry(string name, Action open)
        {
            // A line goes above every entry but the first one really added. If the FAQ address is
            // empty, the next entry comes first and has no line over it; four entries shown have
            // three lines.
            if (card.Children.Count > 0)
                card.Add(Line());
            Node entry = Kit.Row(Gap.M, Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, name)).Wide(), Kit.Symbol(Sign.Next, 40, Theme.Quiet)).High(104);
            entry.Name = name;
            entry.Add(new Button(open));
            card.Add(entry);
        }
    }

    private static void Open(string address, string? report)
    {
        // Null means that no event is logged for this way out, as for following on X.
        if (report != null)
            Analytics.LogEvent(report);
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        Stage.Current.Platform.OpenAddress(address);
    }

    private void Copy()
    {
        Analytics.LogEvent("copy_account_id");
        Stage.Current.Platform.Clipboard = UserId;
        Tell(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.AccountIdCopied);
    }

    private void LinkToGoogle()
    {
        Analytics.LogEvent("tap_link_to_google");
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        // The callback runs once the link has succeeded. Failures that come as an AuthFailedEvent
        // are answered in OnAuthFailed.
        AuthManager.LinkWithGoogleAccount(() =>
        {
            // Hidden by hand, because the page is not built again after linking.
            _linkToGoogleButton!.Active = false;
            // SignOut is passed as the close action, so the player can read the message first and
            // is signed out when it closes.
            Tell(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.LinkToGoogleAccountSuccess, SignOut);
        });
    }

    private void AskToSignOut()
    {
        Analytics.LogEvent("tap_sign_out");
        // Asked anew at the tap instead of reusing the answer from Build, since linking can change
        // the provider while the page is open. A guest must confirm first; others are signed out
        // at once.
        if (AuthManager.Provider == "guest")
        {
            windowSystem.OpenOnce(new ConfirmPopupArgs { StringKey = HomeUIKeys.ConfirmGuestSignOut, OnConfirm = SignOut });
            return;
        }

        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        SignOut();
    }

    private void SignOut()
    {
        Leave();
        AuthManager.SignOut();
    }

    private void AskToDelete()
    {
        Analytics.LogEvent("tap_delete_account");
        // Confirming expects a plain action, so the task is started and not awaited; Delete itself
        // must tell the player about a failure.
        windowSystem.OpenOnce(new ConfirmPopupArgs { StringKey = HomeUIKeys.DeleteAccountMessage, OnConfirm = () => Delete().Forget() });
    }

    /// <summary>Nothing here is forgotten before the server has deleted the account.</summary>
    private async Task Delete()
    {
        // The loading display gives back no result, so the lambda writes it here. It stays false
        // unless the server call came through.
        bool isDeleted = false;
        await LoadingManager.ShowSubLoading(async () => isDeleted = await TryDelete());
        // On failure the preferences, the account and the open settings all stay as they are, and
        // the player can try again.
        if (!isDeleted)
        {
            Tell(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.DeleteAccountFailed);
            return;
        }

        Leave();
        AuthManager.ForgetAccount();

        // Turns only an HttpRequestException into false. Any other exception passes on through
        // Delete.
        static async Task<bool> TryDelete()
        {
            try
            {
                await DiContainer.Get<IApiRepository>()!.DeleteUserAccount();
                return true;
            }
            catch (HttpRequestException error)
            {
                Log.Warning("The account could not be deleted. " + error.Message);
                return false;
            }
        }
    }

    /// <summary>
    /// Shared by sign-out and deletion. It must come before the call to the auth manager, so that
    /// the player's preferences and the settings window are gone by then.
    /// </summary>
    private void Leave()
    {
        DiContainer.Get<UserSettingsData>()!.ClearPlayerPrefs();
        leave();
    }

    private void AskToClear() => windowSystem.OpenOnce(new ConfirmPopupArgs
    {
        DataTable = LOCALIZATION_DATA_TABLE.SystemMessage,
        StringKey = SystemMessageKeys.ClearUnusedAssets,
        OnConfirm = () => Clear().Forget(),
    });

    private async Task Clear()
    {
        bool isClear = false;
        // Cleaning reports its outcome as a bool, which picks between the two messages below.
        await LoadingManager.ShowSubLoading(async () => isClear = await AddressablesUtil.CleanUnusedBundlesAsync());
        Tell(LOCALIZATION_DATA_TABLE.SystemMessage, isClear ? SystemMessageKeys.ClearUnusedAssetsCompleted : SystemMessageKeys.ClearUnusedAssetsFailed);
    }

    /// <summary>
    /// Does not wait for the message to be closed. Whatever must follow the closing belongs in
    /// onClose, not after the call.
    /// </summary>
    private void Tell(LOCALIZATION_DATA_TABLE table, string key, Action? onClose = null) =>
        windowSystem.Open(new MessagePopupArgs { Message = LanguageSettingHelper.GetLocalizedString(table, key), OnClose = onClose }).Forget();
}
