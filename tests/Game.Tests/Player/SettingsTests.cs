/*
 * Drives the settings popup as a player does, by taps, for language changes and for deleting the
 * account. The language test walks through home before and after the changes and uses Foreign to
 * search the visible labels for texts left over from another language. The account test makes the
 * same deletion fail and then succeed by stopping and restarting the server.
 */
using Solvira.Core.Helpers;
using Solvira.Core.Localization;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Game.Tests.Home;
using Solvira.Home.Windows;
using Solvira.Net;
using Solvira.UI.Loading;
using Solvira.UI.Popups;

namespace Solvira.Game.Tests.Player;

public sealed class SettingsTests : HomeTest
{
    private static readonly string[] Tabs = ["language_and_sound", "game_settings", "notification", "account"];

    private static UserSettingsData Settings => Get<UserSettingsData>();

    [Fact]
    public void Four_taps_lead_from_home_to_another_language_and_every_text_changes()
    {
        // Visits the screens before any change, without checking them, so that their texts exist
        // already and have to be replaced later.
        LookAround(null);
        Open();
        Rig.Tap("language_and_sound");
        // The reversed order has to end with English, because the last LookAround checks against
        // that language.
        foreach (SystemLanguage language in Enum.GetValues<SystemLanguage>().Except([SystemLanguage.Unknown]).Reverse())
        {
            Rig.Tap($"language/Grid/{language}");
            Assert.Equal(language, Settings.Language);
            foreach (string tab in Tabs)
            {
                Rig.Tap(tab);
                Rig.Advance(.2);
                Rig.Picture($"settings-{tab}-{language}").Dispose();
            }

            // Goes back to the tab that holds the language buttons, which the next round taps.
            Rig.Tap("language_and_sound");
            Assert.Empty(Foreign(language));
        }

        // What was there before must have changed with the rest.
        Rig.Tap("CloseButton");
        Rig.Advance(.5);
        LookAround(SystemLanguage.English);
    }

    [Fact]
    public void An_account_is_left_only_when_the_server_has_deleted_it()
    {
        string user = Get<IApiRepository>().GetUserId();
        Open();
        Rig.Tap("account");
        StopServer();
        Delete();
        Rig.Until(() => Windows.IsWindowOpened<MessagePopupPresenter>(), 60);
        Rig.Advance(.5);
        // The failed deletion must leave the player signed in. Only the second attempt, with the
        // server back, may sign out and lead to the title.
        Assert.True(Get<IAuthManager>().IsSignedIn);
        RestartServer();
        Rig.Tap("CloseButton");
        Rig.Advance(.5);

        Delete();
        Rig.Until(() => !Get<IAuthManager>().IsSignedIn);
        Rig.Until(() => Rig.Stage.Scenes.Active?.Name == nameof(SceneType.Title));
        Rig.Advance(1);
        Rig.InFrame(Get<IAuthManager>().SignInAnonymously);
        Assert.NotEqual(user, Get<IApiRepository>().GetUserId());
    }

    /// <summary>
    /// Only taps and does not wait for a result, since the callers expect different ones: a message
    /// or a sign-out.
    /// </summary>
    private void Delete()
    {
        Rig.Tap("DeleteAccountButton");
        Rig.Advance(.5);
        Rig.Tap("ConfirmButton");
    }

    /// <summary>
    /// With null the screens are only visited, not checked. The buttons are tapped in this order
    /// because ExitButton has to come last, to lead back out.
    /// </summary>
    private void LookAround(SystemLanguage? language)
    {
        foreach (string button in new[] { "SwitchButton", "CharacterSkinSelectTab", "CharacterBackgroundSelectTab", "ExitButton" })
        {
            Rig.Until(() => !LoadingManager.IsSubLoadingShowing);
            Rig.Tap(button);
            Rig.Advance(1);
            Assert.Empty(language == null ? [] : Foreign(language.Value));
        }
    }

    /// <summary>Visible texts that only another language's table would say.</summary>
    private IEnumerable<string> Foreign(SystemLanguage language)
    {
        string code = LanguageSettingHelper.GetLocaleCodeFor(language);
        TextTable table = TextTables.Find(nameof(LOCALIZATION_DATA_TABLE.HomeUI))!;
        HashSet<string> own = [.. table.Keys.Select(key => table.Find(key, code)!)];
        // Texts that the language shares with another are taken out, so a word spelled alike in
        // both does not count as foreign. Labels are compared as a whole: a text put together at
        // run time matches no table entry and is not reported.
        HashSet<string> others = [.. TableLanguage.All.SelectMany(other => table.Keys.Select(key => table.Find(key, other.LocaleCode)!)).Except(own)];
        return Rig.Stage.Root.GetAll<Label>().Where(static label => label.IsActive).Select(label => label.Text).Where(others.Contains);
    }

    private void Open()
    {
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing);
        Rig.Tap("MoreButton");
        Rig.Advance(.5);
        Rig.Tap("home_settings");
        Rig.Until(() => Windows.IsWindowOpened<SettingsPopupPresenter>());
        Rig.Advance(.5);
    }
}
