/*
 * Tests who stands on the home screen, from the mood that needs bring about to missing content and
 * old background names. Characters are chosen through a message on the bus or directly on the
 * CharacterSelector, and backgrounds through ICharacterBackgroundService. Settle then waits until
 * loading and fading are over, and the tests read the result from the scene or the server. Errors
 * that a test provokes are taken out of the log with ExpectErrors after they have occurred.
 */
using Solvira.Core.Messages.Character;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Home;
using Solvira.Home.Character;
using Solvira.Home.UI;
using Solvira.Net;
using Solvira.UI.Loading;

namespace Solvira.Game.Tests.Home;

/// <summary>Who stands on the home screen, in what and where.</summary>
public sealed class CharacterTests : HomeTest
{
    private CharacterSelector Selector => Rig.Stage.Root.GetBelow<CharacterSelector>()!;

    private string Place => Rig.Stage.Root.GetBelow<WorldSpaceBackground>()!.GetBackgroundAddress();

    /// <summary>Everybody who is there, without those who are just fading.</summary>
    private string[] Shown => [.. Selector.Node.Children.Where(child => child.Get<HomeFigure>() != null).Select(child => child.Name)];

    /// <summary>
    /// One need at 29 is enough for hunger, even with the other at 95. At 30 that ends, and the
    /// step from 90 to 91 turns Idle into Happy.
    /// </summary>
    [Theory]
    [InlineData(29, 95, "Hungry")]
    [InlineData(95, 29, "Hungry")]
    [InlineData(30, 90, "Idle")]
    [InlineData(30, 91, "Happy")]
    public void Need_shows(float thirst, float hunger, string mood)
    {
        CommonStatusModel needs = Get<CommonStatusModel>();
        // Both needs change in one frame, so no mood in between is left over from a half-made
        // change.
        Rig.InFrame(() => (needs.Thirst.Value, needs.Hunger.Value) = (thirst, hunger));
        Assert.Equal(mood, $"{Rig.Stage.Root.GetBelow<CharacterAnimation>()!.Mood}");
        // The animator follows the mood with a delay, and its state names only begin with the
        // mood, so the prefix is awaited.
        Rig.Until(() => Rig.Stage.Root.GetBelow<CharacterAnimation>()!.Node.Get<Animator>()!.State.Name.StartsWith(mood));
    }

    [Fact]
    public void Of_two_quick_choices_only_the_second_appears()
    {
        // Both messages fall into the same frame, so the second choice comes before the first can
        // have finished loading.
        Rig.InFrame(() =>
        {
            Select("zeki");
            Select("momo");
        });
        Settle();
        Assert.Equal(["momo"], Shown);
        Assert.Equal("Backgrounds/prayer-room_default_01_default", Place);
    }

    [Fact]
    public void What_content_lacks_is_replaced_by_what_it_has()
    {
        Rig.InFrame(() => Selector.SelectCharacter("zeki", "pyjamas", QualityLevel.Low));
        Settle();
        // Neither the clothes nor the low quality exist for zeki, so both fall back and the
        // selector reports what is really shown.
        Assert.Equal(("zeki", "default", QualityLevel.High), (Selector.CurrentCharacterId, Selector.CurrentCharacterSkinInitial, Selector.LodLevel));
        Rig.ExpectErrors("fallback to high quality", "fallback to default skin");

        Rig.InFrame(() => Selector.SelectCharacter("nobody", "default", QualityLevel.High));
        Settle();
        // For an unknown character there is nothing to fall back to but another one, and ethan
        // takes the place of zeki.
        Assert.Equal(["ethan"], Shown);
        Rig.ExpectErrors("fallback to high quality", "fallback to default skin", "nobody");
    }

    [Fact]
    public void Whoever_could_not_come_can_be_called_again()
    {
        StopServer();
        Rig.InFrame(() => Select("zeki"));
        Settle();
        // The content of zeki can't be fetched without the server, so ethan stays where he was
        // instead of leaving an empty screen.
        Assert.Equal(["ethan"], Shown);
        Rig.ExpectErrors([.. Rig.Errors]);
        RestartServer();
        // Repeats the very same choice. It would do nothing if the failed try were remembered as
        // the current character or as a lasting failure.
        Rig.InFrame(() => Select("zeki"));
        Settle();
        Assert.Equal(["zeki"], Shown);
    }

    [Fact]
    public void A_place_whose_picture_is_missing_is_not_chosen_in_place_of_another()
    {
        ICharacterBackgroundService places = Get<ICharacterBackgroundService>();
        Do(() => places.ChangeBackground("barracks_default_01_default", true));
        Settle();
        // The barracks are already stored on the server, so an unknown name that was saved, or
        // replaced by a default, would show up in the check below.
        Do(() => places.ChangeBackground("nowhere", true));
        Settle();
        Assert.Equal("barracks_default_01_default", Rig.Await(() => Get<IApiRepository>().GetCharacterImage("ethan"))!.background_id);
    }

    /// <summary>
    /// An old id becomes place, variant, number and a last part. Underscores within the place turn
    /// into hyphens, a missing variant becomes "default" and a missing number "01", so
    /// "barren_land_dawn" gives "barren-land_dawn_01_default". An unknown name ends in the prayer
    /// room.
    /// </summary>
    [Theory]
    [InlineData("bedroom_midnight", "bedroom_midnight_01_default")]
    [InlineData("prayer_room", "prayer-room_default_01_default")]
    [InlineData("storeroom_02", "storeroom_default_02_default")]
    [InlineData("contaminated_river", "contaminated-river_default_01_default")]
    [InlineData("barren_land_dawn", "barren-land_dawn_01_default")]
    [InlineData("cafe_interior_evening", "cafe-interior_evening_01_default")]
    [InlineData("nowhere", "prayer-room_default_01_default")]
    public void Places_are_found_under_the_names_they_had(string id, string shown)
    {
        Do(() => Get<ICharacterBackgroundService>().ChangeBackground(id));
        Assert.Equal("Backgrounds/" + shown, Place);
    }

    private void Select(string characterId) => Bus.Fire(new SelectCharacterMessage { CharacterId = characterId, SkinInitial = "default" });

    private void Settle()
    {
        // The limit of 30 seconds leaves time for content that is fetched from the server, and the
        // second after it lets whoever is leaving fade out, so that Shown is stable.
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing, 30);
        Rig.Advance(1);
    }
}
