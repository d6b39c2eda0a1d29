/*
 * Writes the game's tables out as sheet files, loads each file through its sheet class and
 * compares some of the results with the game's own data. The classes are found by reflection from
 * the file paths, so a new table is covered without a change here. Loading can log an error
 * instead of throwing, which is why Errors is checked last.
 */
using System.Collections;
using System.Reflection;
using Solvira.Core.Helpers;
using Solvira.Core.Story.StoryStructs;
using Solvira.EventStoryStructs;
using Solvira.Studio;
using Tavrel.Core.Services;

namespace Solvira.Sheets.Tests;

public sealed class GameSheetsTests : SheetTest
{
    [Fact]
    public void All_tables_of_the_game_load_as_sheets()
    {
        int written = GameSheets.Write(Workshop.FindProject(AppContext.BaseDirectory)!);

        string[] files = Directory.GetFiles(Folder, "*.json", SearchOption.AllDirectories);
        Assert.Equal(written, files.Length);
        foreach (string file in files)
        {
            string name = Path.ChangeExtension(Path.GetRelativePath(Folder, file), null);
            // Folders stand for namespaces: StoryConfigs/HighlightStruct.json belongs to the class
            // StoryConfigs.HighlightStruct.
            Type sheet = typeof(GameSheets).Assembly.GetType(name.Replace(Path.DirectorySeparatorChar, '.'))!;
            // GetList is a static method inherited from the table's base class, and reflection
            // finds those only with FlattenHierarchy.
            var rows = (ICollection)sheet.GetMethod("GetList", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!.Invoke(null, null)!;
            Assert.True(rows.Count > 0, name);
        }

        Assert.Equal(StoryQuestStruct.Map.Keys, StoryConfigs.QuestStruct.GetDictionary().Keys);
        Assert.Equal(new ConfigsService().GetConfigs().Count(), MergeGameItemConfig.MergeItemList.MergeItemListList.Count);
        Assert.Equal(LanguageSettingHelper.GetAllKeys("HomeUI"), LocalizationConfig.HomeUI.HomeUIMap.Keys);
        Assert.Equal(EventStorySelector.GetStoryStruct("h2610-story")!.Map.Keys, HappyHalloween2610StoryConfigs.StoryStruct.StoryStructMap.Keys);
        Assert.Equal(LanguageSettingHelper.GetAllKeys("HappyHalloween2610StoryDialogue"), HappyHalloween2610StoryConfigs.Dialogue.DialogueMap.Keys);
        Assert.Equal(1.5, StoryConfigs.HighlightStruct.HighlightStructMap["game_play_button"].radius_multiplier);
        Assert.Empty(Errors);
    }
}
