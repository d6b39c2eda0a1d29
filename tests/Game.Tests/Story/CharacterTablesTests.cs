/*
 * Checks the static tables of characters, skins, backgrounds and stories against each other,
 * without starting the game. Ids in one table have to lead to rows in another, and lists inside a
 * field are separated by a comma and a space. The tests share no state and can run in any order.
 */
using Solvira.Core.Story.StoryStructs;
using Solvira.Story.Tables;

namespace Solvira.Game.Tests.Story;

public class CharacterTablesTests
{
    [Fact]
    public void Characters_skins_and_backgrounds_belong_together()
    {
        // These totals have to be changed together with the tables whenever a row is added or
        // removed.
        Assert.Equal((28, 66, 60), (CharacterStruct.Map.Count, CharacterSkinStruct.Map.Count, BackgroundStruct.Map.Count));
        // A character with no skin initials cannot be played and is left out of the checks below.
        IEnumerable<CharacterStructItem> playable = CharacterStruct.Map.Values.Where(character => character.SkinInitials != "");
        Assert.Equal(["ethan", "zeki", "momo", "diego", "master", "ena", "vive8zo"], playable.Select(character => character.CharacterId));
        Assert.All(playable, character =>
        {
            Assert.Contains(character.CharacterId, BackgroundStruct.Map[character.DefaultBackgroundImageId].SelectableCharacterIds.Split(", "));
            // A skin's key is its initial, a dot and the character's id, in the form of
            // u2607.ethan.
            Assert.All(character.SkinInitials.Split(", "), initial => Assert.Contains($"{initial}.{character.CharacterId}", CharacterSkinStruct.Map));
        });
        // Every listed skin was found above, so equal totals mean that no skin is left without a
        // character.
        Assert.Equal(CharacterSkinStruct.Map.Count, playable.Sum(character => character.SkinInitials.Split(", ").Length));
    }

    [Fact]
    public void What_opens_with_the_story_names_its_scene()
    {
        Assert.All(CharacterStruct.Map.Values, character => Assert.Contains(character.ChatUnlockRequiredStoryId, StoryStruct.Map));
        // A background may have no required story, and empty ones are skipped. For characters the
        // field must always name a story.
        Assert.All(
            BackgroundStruct.Map.Values.Select(background => background.RequiredStoryId).Where(story => story != ""),
            story => Assert.Contains(story, StoryStruct.Map));
        Assert.Equal("story_05_001", CharacterSkinStruct.Map[CharacterSkinStruct.DefaultDiego].SkinUnlockRequiredStoryId);
        Assert.Equal("", CharacterSkinStruct.Map[CharacterSkinStruct.C2601Diego].SkinUnlockRequiredStoryId);
        Assert.Equal("", CharacterSkinStruct.Map[CharacterSkinStruct.DefaultEna].SkinUnlockRequiredStoryId);
    }

    [Fact]
    public void A_background_is_described_by_its_id()
    {
        BackgroundStructItem background = BackgroundStruct.Map[BackgroundStruct.PrayerRoomDefault01XMas2025];
        Assert.Equal(("prayer-room", "default"), (background.BackgroundInitial, background.BackgroundTimeInitial));
        Assert.Equal((1, "x-mas-2025"), (background.BackgroundLevel, background.SkinInitial));
        Assert.Equal(("", "x-mas-2025"), (background.RequiredStoryId, background.RequiredPurchaseSkinInitial));
        Assert.Equal("ethan, zeki, momo, diego", background.SelectableCharacterIds);
    }
}
