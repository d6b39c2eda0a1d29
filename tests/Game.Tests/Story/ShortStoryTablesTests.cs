/*
 * Checks the generated tables of events and side stories against figures and ids written down
 * here, without playing anything. Selectors turn an initial with "-story" or "-quest" into a
 * table, and the tests compare counts, order and the references between tables. The last test
 * needs a Rig, because the date selectors take no time and go by the clock that it sets.
 */
using Solvira.EventStoryStructs;
using Solvira.SideStoryStructs.Vive8zoStoryStructs;
using Solvira.Testing;

namespace Solvira.Game.Tests.Story;

/// <summary>The tables of side stories and events, as their files tell them.</summary>
public class ShortStoryTablesTests
{
    /// <summary>
    /// Each row holds an event's initial, its number of scenes and its number of quests.
    /// </summary>
    [Theory]
    [InlineData("x-mas-2025", 9, 32)]
    [InlineData("c2601", 9, 32)]
    [InlineData("v2602", 14, 43)]
    [InlineData("t2603", 10, 34)]
    [InlineData("f2604", 13, 47)]
    [InlineData("o2605", 10, 34)]
    [InlineData("r2606", 11, 38)]
    [InlineData("u2607", 13, 40)]
    [InlineData("r2608", 9, 32)]
    [InlineData("h2610", 13, 40)]
    public void Scenes_and_quests_of_an_event_take_turns(string initial, int scenes, int quests)
    {
        IStoryStruct stories = EventStorySelector.GetStoryStruct(initial + "-story")!;
        IStoryQuestMainGroupStruct groups = EventStoryQuestSelector.GetStoryQuestMainGroupStruct(initial + "-quest")!;
        IStoryQuestSubGroupStruct subGroups = EventStoryQuestSelector.GetStoryQuestSubGroupStruct(initial + "-quest")!;
        IStoryQuestStruct all = EventStoryQuestSelector.GetStoryQuestStruct(initial + "-quest")!;
        // Stories and quests have one row more than they count, at index 0. Groups have such a row
        // too, but stand only between scenes: 9 scenes make 10 story rows and 9 group rows, 8 of
        // them real.
        Assert.Equal((scenes + 1, scenes, scenes, quests + 1), (stories.Map.Count, groups.Map.Count, subGroups.Map.Count, all.Map.Count));
        Assert.Equal(groups.Map.Keys, EventStoryQuestSelector.GetStoryQuestMainGroupRewardStruct(initial + "-quest")!.Map.Keys);
        StoryItemStruct last = stories.Map.GetAt(scenes).Value;
        // With 9 scenes the last one requires x-mas-2025-story_01_008 and x-mas-2025-quest_01_08.
        // The first, at index 1, requires nothing.
        Assert.Equal(($"{initial}-story_01_{scenes - 1:000}", $"{initial}-quest_01_{scenes - 1:00}"), (last.RequiredStoryId, last.RequiredQuestMainGroupId));
        Assert.Equal(("none", "none"), (stories.Map.GetAt(1).Value.RequiredStoryId, stories.Map.GetAt(1).Value.RequiredQuestMainGroupId));
        // Walking the groups in order and splitting their lists of quests must give the quest
        // table again, in the same order, with none missing or listed twice.
        Assert.Equal(all.Map.Keys.Skip(1), groups.Map.Values.Skip(1).SelectMany(group => subGroups.Map[group.QuestSubGroupIds].QuestIds.Split(", ")));
        // Single throws unless exactly one quest asks for the event's skin.
        Assert.Equal(1, all.Map.Values.Single(quest => quest.QuestTypeId == "purchase-skin_" + initial).Amount);
        // Asking again gives another object, so callers do not share one table.
        Assert.NotSame(stories, EventStorySelector.GetStoryStruct(initial + "-story"));
    }

    [Fact]
    public void Selectors_know_nothing_but_whole_initials()
    {
        // Null, empty, a missing suffix, the id of a group and a capital letter all give null
        // instead of an exception.
        Assert.All<string?>([null, "", "v2602", "v2602-quest_01_01", "V2602-quest"], id => Assert.Null(EventStoryQuestSelector.GetStoryQuestStruct(id)));
        Assert.Equal(EventStoryRow.All.Select(row => row.Initial + "-story"), EventStorySelector.AllEventStoryInitials);
        Assert.Equal(EventStoryRow.All.Select(row => row.Initial + "-quest"), EventStoryQuestSelector.AllEventQuestInitials);
        // The enum's first value stands for no event. The others have to follow the order of the
        // rows.
        Assert.Equal(Enum.GetValues<EventStoryType>().Skip(1), EventStoryRow.All.Select(row => row.Type));
        StoryQuestItemStruct gift = EventStoryQuestSelector.GetStoryQuestStruct("v2602-quest")!.Map["v2602-quest_01_13_01_03"];
        Assert.Equal(("v2602-quest_01_13", "v2602-quest_01_13_01", "send-gift", 1), (gift.QuestMainGroupId, gift.QuestSubGroupId, gift.QuestTypeId, gift.Amount));
    }

    [Fact]
    public void The_side_story_holds_back_its_second_chapter()
    {
        var scenes = new Vive8zoStoryStruct();
        Assert.Equal((48, 46, 45, 46, 136), (scenes.Map.Count, new Vive8zoStoryReplayGroupStruct().Map.Count, new Vive8zoStoryQuestMainGroupStruct().Map.Count,
            new Vive8zoStoryQuestSubGroupStruct().Map.Count, new Vive8zoStoryQuestStruct().Map.Count));
        // The order counts here: the second chapter's scene comes after the whole first chapter,
        // and "block" closes the table.
        Assert.Equal(["vive8zo-story_01_045", "vive8zo-story_02_001", "block"], scenes.Map.Keys.TakeLast(3));
        // The scene waits for "block" and not for a quest group, so finishing the first chapter's
        // quests does not open it.
        Assert.Equal(("block", "none"), (scenes.Map["vive8zo-story_02_001"].RequiredStoryId, scenes.Map["vive8zo-story_02_001"].RequiredQuestMainGroupId));
        SideStoryStructs.StoryQuestItemStruct quest = new Vive8zoStoryQuestStruct().Map["vive8zo-quest_01_14_01_03"];
        // An order has three places for items. One that is not used holds "none" and 0.
        Assert.Equal(("vive8zo-order", "Beverage_Item2_Lv3_Milk", 1, "Food_Item1_Lv1_Crackers", 1, "none", 0),
            (quest.QuestTypeId, quest.Item01Id, quest.Amount01, quest.Item02Id, quest.Amount02, quest.Item03Id, quest.Amount03));
    }

    [Fact]
    public void Events_last_to_the_end_of_their_last_day_and_their_clothes_come_back_for_a_week()
    {
        // One second before midnight the event still runs. The step of one second reaches 12
        // January, when it has ended.
        using var rig = new Rig(new(2026, 1, 11, 23, 59, 59, TimeSpan.Zero));
        Assert.Equal((true, false), (EventStoryDateSelector.IsEventActive(EventStoryType.Xmas2025), EventStoryDateSelector.IsEventEnded("x-mas-2025")));
        rig.Advance(1);
        Assert.Equal((false, true), (EventStoryDateSelector.IsEventOrReturnActive(EventStoryType.Xmas2025), EventStoryDateSelector.IsEventEnded("x-mas-2025")));
        // From here on the later clock counts. 8 November lies after the event but within the sale
        // that starts on 6 November, so only the check that includes returns is true.
        using var later = new Rig(new(2026, 11, 8, 12, 0, 0, TimeSpan.Zero));
        Assert.Equal((false, true), (EventStoryDateSelector.IsEventActive(EventStoryType.Custom2601), EventStoryDateSelector.IsEventOrReturnActive(EventStoryType.Custom2601)));
        Assert.Equal(new DateTime(2026, 11, 6), EventStoryDateSelector.GetSkinSalePeriod(EventStoryType.Custom2601).StartDate);
    }
}
