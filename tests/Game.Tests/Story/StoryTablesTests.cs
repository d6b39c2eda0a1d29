/*
 * Checks the story tables as data: their row counts, the match between ids and enum keys, the
 * references from one table to another, and sample quests and rewards. Check holds the rules that
 * the keyed tables share, and the first test applies it to each table. The other tests build on
 * the order of the rows, in which none comes first. The last one plays through scenes and quest
 * groups by their requirements alone, so a broken requirement shows up as a wrong order or a wrong
 * count.
 */
using Solvira.Core.Story.StoryStructs;
using Solvira.Story.Tables;

namespace Solvira.Game.Tests.Story;

public class StoryTablesTests
{
    [Fact]
    public void Every_table_finds_each_row_by_its_id_and_its_key()
    {
        // The first argument is the number of rows, none included, so adding or removing a row
        // means changing it here. Check also uses it as a key that must not exist.
        Check(880, StoryStruct.Map, row => row.StoryId, StoryStruct.EnumToStringId, StoryStruct.StringToEnumId);
        Check(863, StoryReplayGroupStruct.Map, row => row.StoryReplayGroupId, StoryReplayGroupStruct.EnumToStringId, StoryReplayGroupStruct.StringToEnumId);
        Check(862, StoryQuestMainGroupStruct.Map, row => row.QuestMainGroupId, StoryQuestMainGroupStruct.EnumToStringId, StoryQuestMainGroupStruct.StringToEnumId);
        Check(862, StoryQuestMainGroupRewardStruct.Map, row => row.QuestMainGroupId, StoryQuestMainGroupRewardStruct.EnumToStringId, StoryQuestMainGroupRewardStruct.StringToEnumId);
        Check(926, StoryQuestSubGroupStruct.Map, row => row.QuestSubGroupId, StoryQuestSubGroupStruct.EnumToStringId, StoryQuestSubGroupStruct.StringToEnumId);
        Check(6168, StoryQuestStruct.Map, row => row.QuestId, StoryQuestStruct.EnumToStringId, StoryQuestStruct.StringToEnumId);
        Check(111, StoryPrayerStruct.Map, row => row.PrayerId, StoryPrayerStruct.EnumToStringId, StoryPrayerStruct.StringToEnumId);
        Check(34, StorySfxStruct.Map, row => row.SfxId, StorySfxStruct.EnumToStringId, StorySfxStruct.StringToEnumId);
        Check(5, StoryQuestTypeStruct.Map, row => row.QuestTypeId, StoryQuestTypeStruct.EnumToStringId, StoryQuestTypeStruct.StringToEnumId);
        Check(3, StoryQuestRewardTypeStruct.Map, row => row.QuestRewardTypeId, StoryQuestRewardTypeStruct.EnumToStringId, StoryQuestRewardTypeStruct.StringToEnumId);
        Check(5, StoryPremiumItemStruct.Map, row => row.PremiumItemId, StoryPremiumItemStruct.EnumToStringId, StoryPremiumItemStruct.StringToEnumId);
        Check(2, StoryEffectStruct.Map, row => row.EffectId, StoryEffectStruct.EnumToStringId, StoryEffectStruct.StringToEnumId);
        Check(2, StoryHighlightStruct.Map, row => row.HighlightId, StoryHighlightStruct.EnumToStringId, StoryHighlightStruct.StringToEnumId);
        Check(3, StorySystemEventStruct.Map, row => row.SystemEventId, StorySystemEventStruct.EnumToStringId, StorySystemEventStruct.StringToEnumId);
    }

    // Saved games, settings and other classes hold these.
    [Fact]
    public void Keys_keep_their_values()
    {
        // Block is the last of 880 rows counted from zero, hence 879. A row inserted before it
        // would shift this number and make stored numbers point to other rows.
        Assert.Equal(879, (int)StoryStruct.ItemKey.Block);
        // Goes from the number to the id, as a reader of a stored number has to.
        Assert.Equal("story_15_030", StoryStruct.EnumToStringId[(StoryStruct.ItemKey)421]);
        Assert.Equal(862, (int)StoryReplayGroupStruct.ItemKey.StoryReplayGroup31016);
        Assert.Equal(18, (int)StoryQuestMainGroupStruct.ItemKey.Main0113);
        Assert.Equal(580, (int)StoryQuestSubGroupStruct.ItemKey.Main201001);
        Assert.Equal(30, (int)StoryQuestStruct.ItemKey.Main01090101);
        Assert.Equal(96, (int)StoryQuestStruct.ItemKey.Main02200103);
        Assert.Equal(6167, (int)StoryQuestStruct.ItemKey.Main31160108);
        Assert.Equal(101, (int)StoryPrayerStruct.ItemKey.Prayer28012Ena02);
        Assert.Equal(33, (int)StorySfxStruct.ItemKey.DoorOpen);
        Assert.Equal(2, (int)StorySystemEventStruct.ItemKey.ChangeUserGender);
    }

    [Fact]
    public void Lists_lead_from_groups_to_every_quest_in_order()
    {
        // Flattens the lists in table order. The none row has to list none itself, or the result
        // would lack the first key of the sub group table.
        List<string> subGroups = [.. StoryQuestMainGroupStruct.Map.Values.SelectMany(row => row.QuestSubGroupIds.Split(", "))];
        // Comparing whole sequences catches a sub group that is missing, listed twice or out of
        // order, which a comparison of sets would partly miss.
        Assert.Equal(StoryQuestSubGroupStruct.Map.Keys, subGroups);
        Assert.Equal(StoryQuestStruct.Map.Keys, subGroups.SelectMany(id => StoryQuestSubGroupStruct.Map[id].QuestIds.Split(", ")));
        Assert.Equal(StoryQuestMainGroupStruct.Map.Keys, StoryQuestMainGroupRewardStruct.Map.Keys);
        // The last two scenes belong to no replay group; all the others appear once and in table
        // order.
        Assert.Equal(StoryStruct.Map.Keys.SkipLast(2), StoryReplayGroupStruct.Map.Values.SelectMany(row => row.StoryIds.Split(", ")));
    }

    [Fact]
    public void Every_name_of_another_row_exists()
    {
        Assert.All(StoryStruct.Map.Values, row => Assert.Contains(row.RequiredStoryId, StoryStruct.Map));
        // The last scene, block, is left out because its required group need not be a row of the
        // table.
        Assert.All(StoryStruct.Map.Values.SkipLast(1), row => Assert.Contains(row.RequiredQuestMainGroupId, StoryQuestMainGroupStruct.Map));
        Assert.All(StoryQuestMainGroupStruct.Map.Values, row => Assert.Contains(row.RequiredStoryId, StoryStruct.Map));
        Assert.All(StoryQuestStruct.Map.Values, row =>
        {
            Assert.Contains(row.QuestTypeId, StoryQuestTypeStruct.Map);
            // A quest names its main group directly and through its sub group, and both ways must
            // lead to the same one.
            Assert.Equal(row.QuestMainGroupId, StoryQuestSubGroupStruct.Map[row.QuestSubGroupId].QuestMainGroupId);
            // Compares each quest with the first one of its sub group, so that a sub group holds a
            // single type of quest.
            Assert.Equal(row.QuestTypeId, StoryQuestStruct.Map[StoryQuestSubGroupStruct.Map[row.QuestSubGroupId].QuestIds.Split(", ")[0]].QuestTypeId);
        });
        // Skips none, then cuts six characters after the seven of the prefix: an id that begins
        // with prayer_28_012 leads to story_28_012.
        Assert.All(StoryPrayerStruct.Map.Keys.Skip(1), id => Assert.Contains($"story_{id[7..13]}", StoryStruct.Map));
    }

    /// <summary>
    /// An unused slot reads none with amount 0. The none quest itself is made up of such slots.
    /// </summary>
    [Theory]
    [InlineData("none", "none", "none", 0, "none", 0)]
    [InlineData("tutorial_02_01_01", "tutorial_game_merge", "Beverage_Item1_Lv3_SmallWaterBottle", 1, "none", 0)]
    [InlineData("main_01_01_01_01", "game_merge", "Beverage_Item1_Lv2_PaperCup", 1, "Beverage_Item2_Lv2_CoffeeMix", 1)]
    [InlineData("main_03_16_01_01", "character_chat", "anyone", 3, "none", 0)]
    [InlineData("main_05_12_01_01", "send_gift", "any", 1, "none", 0)]
    public void Quests_ask_for_something(string id, string type, string first, int firstAmount, string second, int secondAmount)
    {
        StoryQuestStruct.ItemStruct quest = StoryQuestStruct.Map[id];
        Assert.Equal((type, first, firstAmount, second, secondAmount), (quest.QuestTypeId, quest.Item01Id, quest.Amount01, quest.Item02Id, quest.Amount02));
        // These samples ask for two things at most, so the third and fourth slots have to be
        // empty.
        Assert.Equal(("none", 0, "none", 0), (quest.Item03Id, quest.Amount03, quest.Item04Id, quest.Amount04));
    }

    [Theory]
    [InlineData("none", 0, "")]
    [InlineData("tutorial_03", 20, "")]
    [InlineData("main_01_12", 25, "merge_item Food_Generator_Lv2_DeliveryBox 1, premium_item coin 3000")]
    [InlineData("main_05_15", 60, "premium_item energy 30, merge_item Seed_Generator_Lv1_TornFeedBag 2, merge_item Stationery_Item2_Lv4_Ruler 1, merge_item Clothing_Item1_Lv3_Blouse 1")]
    public void Groups_pay_their_rewards(string id, int experience, string rewards)
    {
        // The four numbered column triples become one array, so that they can be filtered and
        // joined in slot order.
        StoryQuestMainGroupRewardStruct.ItemStruct row = StoryQuestMainGroupRewardStruct.Map[id];
        (string Type, string Id, int Amount)[] slots =
        [
            (row.Item01TypeId, row.Item01Id, row.Amount01), (row.Item02TypeId, row.Item02Id, row.Amount02),
            (row.Item03TypeId, row.Item03Id, row.Amount03), (row.Item04TypeId, row.Item04Id, row.Amount04),
        ];
        Assert.Equal(experience, row.Exp);
        // An unused slot has the type none but an empty id, unlike the quests, where the id reads
        // none. A slot that is filled in part differs from that and stays in the text, so it fails
        // the comparison.
        Assert.Equal(rewards, string.Join(", ", slots.Where(slot => slot != ("none", "", 0)).Select(slot => $"{slot.Type} {slot.Id} {slot.Amount}")));
    }

    [Fact]
    public void The_story_can_be_played_from_beginning_to_end()
    {
        // Both ways of writing "no requirement" count as done from the start. That opens the first
        // scene and also keeps the none rows from being played.
        HashSet<string> done = ["none", ""];
        List<string> played = [];
        // A scene that is open goes before any group, and a group is tried when no scene is open.
        // Each pass adds a new id to done, so the loop ends once nothing more opens.
        while ((NextStory() ?? NextGroup()) is { } next)
        {
            done.Add(next);
            played.Add(next);
        }

        // After story_01_002 no scene is open until tutorial_01 is done, which is why the group
        // stands between the second and the third scene.
        Assert.Equal(
            ["story_01_001", "story_01_002", "tutorial_01", "story_01_003", "tutorial_02", "story_01_004", "story_01_005", "story_01_006", "story_01_007", "tutorial_03"],
            played.Take(10));
        // Of the 880 rows, none was done from the start and two more never open, which leaves 877.
        Assert.Equal(877, played.Count(StoryStruct.Map.ContainsKey));
        // All 862 groups but none are reached.
        Assert.Equal(861, played.Count(StoryQuestMainGroupStruct.Map.ContainsKey));

        // Takes the first row in table order that is not yet done and has both its scene and its
        // group requirement met. Null means that no scene is open now.
        string? NextStory() => StoryStruct.Map.Values
            .FirstOrDefault(row => !done.Contains(row.StoryId) && done.Contains(row.RequiredStoryId) && done.Contains(row.RequiredQuestMainGroupId))?.StoryId;

        string? NextGroup() => StoryQuestMainGroupStruct.Map.Values
            .FirstOrDefault(row => !done.Contains(row.QuestMainGroupId) && done.Contains(row.RequiredStoryId) && done.Contains(row.RequiredQuestMainGroupId))?.QuestMainGroupId;
    }

    /// <summary>
    /// Holds one table to the shared rules: the expected size, enum names made from the row ids,
    /// rows stored under their own id, and lookups that agree in both directions. The order of rows
    /// and the order of enum values must match, because sequences are compared.
    /// </summary>
    private static void Check<TKey, TRow>(int count, IReadOnlyDictionary<string, TRow> rows, Func<TRow, string> idOf, StoryIds<TKey> ids, StoryKeys<TKey> keys)
        where TKey : struct, Enum
    {
        Assert.Equal(count, rows.Count);
        Assert.Equal(rows.Keys.Select(StoryKeysTests.NameOf), Enum.GetNames<TKey>());
        Assert.Equal(rows.Keys, rows.Values.Select(idOf));
        Assert.Equal(rows.Keys, Enum.GetValues<TKey>().Select(key => ids[key]));
        Assert.Equal(Enum.GetValues<TKey>(), rows.Keys.Select(id => keys[id]));
        // The key with the value 0 must be none, so a key that was never set means no row.
        Assert.Equal("none", ids[default]);
        Assert.Equal(default, keys.GetValueOrDefault("None"));
        // A miss in GetValueOrDefault looks just like none, whose key is the default. The throw
        // shows that None with a capital letter is really not found.
        Assert.Throws<KeyNotFoundException>(() => keys["None"]);
        // With keys counted from zero, count is the first number past the last row, such as 880
        // for the scenes. TryGetValue must answer false there and not throw.
        Assert.False(ids.TryGetValue((TKey)Enum.ToObject(typeof(TKey), count), out _));
    }
}
