/*
 * Tests the character profile, where known keywords can be traded for diamonds, and the file names
 * under which memories are kept on the device. The constructor opens the profile scene over the
 * home screen and waits until keywords are there, so the tests can tap at once. The theory about
 * names needs none of that and calls MemoryFiles directly.
 */
using Solvira.ApiTypes.Gift;
using Solvira.CharacterProfile;
using Solvira.Core.Messages.CharacterProfile;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Game.Tests.Home;
using Solvira.Memories;
using Solvira.UI.Loading;

namespace Solvira.Game.Tests.Gifts;

public class ProfileTests : HomeTest
{
    public ProfileTests()
    {
        Rig.InFrame(() => SceneLoader.LoadScene(SceneType.CharacterProfile));
        Rig.Until(() => Keywords.Any());
        Rig.Advance(1);
    }

    /// <summary>
    /// Entries without an id are passed over, as they hold no keyword.
    /// </summary>
    private IEnumerable<KeywordInfo> Keywords => Rig.Stage.Root.GetAll<KeywordInfo>().Where(static keyword => keyword.KeywordId != "");

    [Fact]
    public void What_is_known_is_worth_a_diamond_once_and_what_is_not_gives_a_hint()
    {
        int diamonds = Get<UserResourceModel>().Diamond.Value;
        List<CharacterProfileKeywordRewardsClaimedMessage> claimed = Hear<CharacterProfileKeywordRewardsClaimedMessage>();
        // Exactly one keyword is unlocked at this point, which leaves no doubt about whose
        // "ClaimButton" is tapped below.
        KeywordInfo known = Assert.Single(Keywords, static keyword => keyword.Unlocked);
        Assert.Contains(Keywords.First(static keyword => !keyword.Unlocked).Node.GetAll<Label>(), static label => label.Text == "???");
        Rig.Tap("ClaimButton");
        Rig.Until(() => claimed.Count > 0 && !LoadingManager.IsSubLoadingShowing);
        Assert.Equal((diamonds + 1, true), (Get<UserResourceModel>().Diamond.Value, known.Claimed));
        Assert.False(Rig.CanTap("ClaimButton"));
        Rig.Tap("BackButton");
        Rig.Until(() => !SceneLoader.IsSceneLoadedAsAdditive(SceneType.CharacterProfile));
    }

    /// <summary>
    /// Folders and colons drop out of the gift's name, so "../../x" becomes "x" and "a:b" becomes
    /// "ab". The time is cut to the minute, 21:41:30 to 2141. Of the server's file name only the
    /// ending is used, and ".bashrc" gives way to ".png".
    /// </summary>
    [Theory]
    [InlineData("lantern", "picture.png", "lantern-2026-03-04-2141.png")]
    [InlineData("../../x", "../../../.bashrc", "x-2026-03-04-2141.png")]
    [InlineData("a:b", "C:\\film.mp4", "ab-2026-03-04-2141.mp4")]
    public void Names_of_the_server_lead_to_no_other_folder(string gift, string name, string expected) =>
        Assert.Equal(expected, MemoryFiles.LocalNameOf(new GiftHistoryEntry { gift_id = gift, timestamp = "2026-03-04T21:41:30Z" }, name));
}
