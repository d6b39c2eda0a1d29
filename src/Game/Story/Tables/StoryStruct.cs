using Solvira.Story.Tables;

namespace Solvira.Core.Story.StoryStructs;

/// <summary>The scenes of the main story in the order in which they are played.</summary>
public static partial class StoryStruct
{
    public static readonly StoryIds<ItemKey> EnumToStringId = new(StoryRoad.Main.Stories.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(StoryRoad.Main.Stories.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = StoryRoad.Main.Stories;

    /// <summary>
    /// A scene waits for the scene before it and for the quests that stand between the two. Nobody ever completes
    /// "block": what requires it is not ready to be played yet.
    /// </summary>
    public sealed class ItemStruct
    {
        public string StoryId { get; init; } = "";

        public int ChapterNum { get; init; }

        public int SceneNum { get; init; }

        public string RequiredStoryId { get; init; } = "";

        public string RequiredQuestMainGroupId { get; init; } = "";
    }
}
