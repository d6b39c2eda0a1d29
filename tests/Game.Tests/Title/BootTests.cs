/*
 * Plays the way from the title to the home screen in a whole game with its own server, through
 * restarts, lost connections, refused versions and signing out. Most tests make a PlayedGame, tap
 * what a player would tap and wait with the rig until the expected screen is reached. Where the
 * moment or the number of requests matters, a test listens to the log, whose texts are therefore
 * part of what is tested.
 */
using Solvira.Core;
using Solvira.Core.Helpers;
using Solvira.Core.Messages.Auth;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Title;
using Solvira.UI.Loading;

namespace Solvira.Game.Tests.Title;

public sealed class BootTests
{
    [Fact]
    public void A_new_player_chooses_once_and_the_next_start_asks_nothing()
    {
        using var game = new PlayedGame();
        game.Rig.Until(() => game.Rig.CanTap("GuestLogin"));
        game.Rig.Picture("title").Dispose();
        game.Rig.Tap("GuestLogin");
        game.Rig.Until(() => game.Rig.CanTap("ConfirmButton"));
        game.Rig.Advance(.5);
        game.Rig.Picture("title-download").Dispose();
        game.Rig.Tap("ConfirmButton");
        game.Rig.Until(() => game.IsAtHome);
        game.Rig.Advance(.5);
        game.Rig.Picture("home").Dispose();
        string? player = DiContainer.Get<IAuthManager>()!.GetUserId();

        game.Restart();
        // Also stops at a login or download question, so that an unwanted one fails the next check
        // directly instead of running into the limit of the wait.
        game.Rig.Until(() => game.IsAtHome || game.Rig.CanTap("GuestLogin") || game.Rig.CanTap("ConfirmButton"));
        Assert.True(game.IsAtHome);
        Assert.Equal(player, DiContainer.Get<IAuthManager>()!.GetUserId());
    }

    [Fact]
    public void Without_a_proper_catalogue_the_game_goes_on_with_the_one_it_knows()
    {
        using var game = new PlayedGame();
        game.Arrive();
        game.SpoilCatalogue();
        game.Restart();
        // A close button would mean that the spoiled catalogue led to an error message, which the
        // next check then refuses.
        game.Rig.Until(() => game.IsAtHome || game.Rig.CanTap("CloseButton"));
        Assert.True(game.IsAtHome);
    }

    [Fact]
    public async Task A_title_that_is_listed_but_not_painted_is_no_picture_yet()
    {
        string folder = Directory.CreateTempSubdirectory("solvira").FullName;
        // Writes a catalogue that names a bundle and two pictures, but no bundle file beside it.
        File.WriteAllBytes(Path.Combine(folder, Catalogue.FileName), new Catalogue([new Bundle("title")], [new Asset("Title/board", "title"), new Asset("Title/dawn", "title")]).Write());
        Assert.False(await TitleArt.Open(folder));
        Assert.Null(TitleArt.Find("Title/dawn"));
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Before_the_first_start_the_title_is_painted_and_a_failure_costs_one_tap()
    {
        int attempts = 0;
        // Set before the game is made, so that its very first start meets this painter. The first
        // attempt throws after a second, and the next one succeeds.
        TitleArt.Paint = async progress =>
        {
            progress.Report(.5);
            await Wait.Seconds(1);
            if (++attempts == 1)
                throw new InvalidDataException("The paint has run out.");
        };
        using var game = new PlayedGame();
        game.Rig.Until(() => game.Rig.CanTap("CloseButton"));
        Assert.Equal(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, "boot_not_painted"), game.Question);
        game.Rig.Picture("title-unpainted").Dispose();
        game.Rig.Advance(.5);
        game.Rig.Tap("CloseButton");
        game.Arrive();
        // One attempt failed and the tap led to exactly one more.
        Assert.Equal(2, attempts);
    }

    [Fact]
    public void Who_signs_out_and_plays_as_a_guest_again_finds_everything_as_it_was()
    {
        using var game = new PlayedGame();
        game.Arrive();
        IAuthManager auth = DiContainer.Get<IAuthManager>()!;
        UserResourceModel resources = DiContainer.Get<UserResourceModel>()!;
        // Until the resources have been set for the first time, the coins read below would be no
        // valid starting point.
        game.Rig.Until(() => resources.IsFirstSetCalled);
        (string? player, int coins) = (auth.GetUserId(), resources.Coin.Value);
        game.Rig.InFrame(() => resources.AddCoin(70));
        game.Rig.InFrame(auth.SignOut);
        game.Rig.InFrame(() => resources.AddCoin(1000)); // belongs to nobody
        game.Rig.InFrame(SceneLoader.LoadTitleScene);
        Assert.Null(auth.GetUserId());
        game.Rig.Until(() => game.Rig.CanTap("GuestLogin"));
        game.Arrive();
        // The 70 coins added before signing out have survived, and the 1000 added while nobody was
        // signed in have not.
        game.Rig.Until(() => resources.Coin.Value == coins + 70);
        Assert.Equal(player, auth.GetUserId());
    }

    [Fact]
    public void Who_lost_the_connection_at_home_comes_back_by_the_title()
    {
        using var game = new PlayedGame();
        game.Arrive();
        game.Rig.Advance(1);
        game.StopServer();
        // With the server stopped, this fetch fails and brings up the message that the first
        // PutAway closes.
        game.Rig.InFrame(() => LoadingManager.ShowSubLoading(DiContainer.Get<IUserResourceService>()!.FetchUserResources).Forget());
        PutAway();
        game.Rig.Until(() => !game.IsAtHome);
        // A second message has to be closed after the game has left home; the server is still down
        // until then.
        PutAway();
        game.RestartServer();
        game.Rig.Until(() => game.IsAtHome || game.Rig.CanTap("CloseButton"));
        Assert.True(game.IsAtHome, game.Question);

        void PutAway()
        {
            game.Rig.Until(() => game.Rig.CanTap("CloseButton"));
            game.Rig.Advance(.5);
            game.Rig.Tap("CloseButton");
        }
    }

    /// <summary>
    /// The limit is inclusive: 179 seconds away cause no request, 180 cause one.
    /// </summary>
    [Theory]
    [InlineData(179, 0)]
    [InlineData(180, 1)]
    public void After_three_minutes_away_the_game_looks_what_happened_at_the_server(int seconds, int fetches)
    {
        using var game = new PlayedGame();
        game.Arrive();
        game.Rig.Advance(1);
        int asked = 0;
        // Counting begins after the arrival, so the requests of the start are not included.
        Log.Written += Count;
        game.Rig.InFrame(() => game.Rig.Stage.Lifecycle.ReportFocus(false));
        game.Rig.Clock.Advance(seconds);
        game.Rig.InFrame(() => game.Rig.Stage.Lifecycle.ReportFocus(true));
        game.Rig.Advance(1);
        // What the game is just sending goes first.
        game.Rig.Until(() => asked >= fetches);
        // The log is shared by the whole process and would go on calling Count after this test.
        Log.Written -= Count;
        // For 179 seconds the wait above is met at once, so it is this comparison that shows that
        // no request was sent.
        Assert.Equal(fetches, asked);

        void Count(LogLevel level, string message) => asked += message.StartsWith("[ApiClient] GET") && message.EndsWith("/user/resources") ? 1 : 0;
    }

    /// <summary>
    /// An outdated version and a ban keep the player out. A version that cannot be read is
    /// reported, but the player comes in after closing the message.
    /// </summary>
    [Theory]
    [InlineData("0.9.0", false, "new_version_elsewhere", false)]
    [InlineData("1.4.0", true, "user_login_ban", false)]
    [InlineData("from the future", false, "version_unreadable", true)]
    public void Who_may_not_come_in_is_told_why(string version, bool banned, string answer, bool comesIn)
    {
        using var game = new PlayedGame(version);
        // Plays the part of whoever decides on a ban: the listener marks the sign-in message
        // itself, and the game reads the mark from it.
        if (banned)
            DiContainer.Get<IMessageBus>()!.AddListener<AuthSignInEvent>(message => message.LoginBan = true);
        game.Rig.Until(() => game.Rig.CanTap("CloseButton") || game.Answer());
        Assert.Equal(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, answer), game.Question);
        game.Rig.Advance(.5);
        game.Rig.Tap("CloseButton");
        // For a player who must stay out, the wait below is met at once. These five seconds give
        // the game time to go home wrongly.
        game.Rig.Advance(5);
        game.Rig.Until(() => game.IsAtHome == comesIn || game.Answer());
        if (!banned && !comesIn)
        {
            // There is always something to tap.
            game.Rig.Tap("StartButton");
            game.Rig.Until(() => game.Rig.CanTap("CloseButton"));
        }

        // A ban is the one case here that closes the game; an outdated version leaves the player
        // at the title.
        Assert.Equal(banned, game.Rig.Stage.Lifecycle.IsQuitting);
    }

    /// <summary>
    /// Each name is the text that the boot writes to the log behind "[Boot] ", and the server stops
    /// at that moment. Renaming a step in the log without changing it here would leave the server
    /// running. The last three steps no longer need the server and expect no tap.
    /// </summary>
    [Theory]
    [InlineData("StartUp")]
    [InlineData("ChooseAccount")]
    [InlineData("SignIn")]
    [InlineData("Admit")]
    [InlineData("LoadCharacterStatus")]
    [InlineData("UpdateCatalog")]
    [InlineData("ComputeDownloadSize")]
    [InlineData("ConfirmDownload")]
    [InlineData("Download")]
    [InlineData("LoadStoryProgress", 0)] // everything has come before
    [InlineData("SetFonts", 0)]
    [InlineData("LoadHomeScene", 0)]
    public void A_server_that_vanishes_on_the_way_costs_the_player_one_tap(string step, int expected = 1)
    {
        using var game = new PlayedGame();
        Log.Written += StopServer;
        int taps = 0;
        // The condition does the player's work as well: on an error message it checks the text,
        // starts the server again, taps and returns false, so that the wait goes on. Each message
        // is counted, so a second one for the same loss would fail the test.
        game.Rig.Until(() =>
        {
            if (!game.Rig.CanTap("CloseButton"))
                return game.IsAtHome || game.Answer();
            Assert.Equal(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, "server_network_error"), game.Question);
            game.RestartServer();
            game.Rig.Advance(.5);
            game.Rig.Tap("CloseButton");
            game.Rig.Advance(.5);
            taps++;
            return false;
        }, 30);
        Assert.Equal(expected, taps);

        void StopServer(LogLevel level, string message)
        {
            if (message != "[Boot] " + step)
                return;
            // Taken off before stopping, because a retry may log the same step again and would
            // otherwise stop the restarted server too.
            Log.Written -= StopServer;
            game.StopServer();
        }
    }
}
