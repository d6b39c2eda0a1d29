using Solvira.Core.Story;
using Solvira.EventStoryStructs;
using Solvira.Home.Windows.SideStoryQuestPopup;
using Solvira.SideStoryStructs;

namespace Solvira.Home.Windows.StoryReplayPopup;

/// <summary>A story as it can be seen again: its chapters, and in them the groups of scenes that are played together.</summary>
/// <param name="Groups">Who knows them.</param>
/// <param name="Texts">The table with the groups' titles.</param>
internal sealed record ReplayStory(IReplayGroups Groups, string Title, string Texts)
{
    /// <summary>The ids of each chapter's groups.</summary>
    public IReadOnlyDictionary<int, List<string>> Chapters { get; private init; } = new Dictionary<int, List<string>>();

    /// <summary>The chapter of the last scene that was seen, 0 when there is none.</summary>
    public int LatestChapter { get; private init; }

    public static ReplayStory Main
    {
        get
        {
            IStoryManager stories = DiContainer.Get<IStoryManager>()!;
            return new(stories, LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.HomeReplay), "StoryReplay")
            {
                Chapters = stories.GetAllReplayChapterGroups().ToDictionary(static chapter => chapter.Key, static chapter => chapter.Value.ConvertAll(static group => group.StoryReplayGroupId)),
                LatestChapter = stories.GetLatestCompleteStory("story").ChapterNum,
            };
        }
    }

    public static ReplayStory Of(EventStoryType type)
    {
        IEventStoryManager stories = DiContainer.Get<IEventStoryManager>()!;
        return new(stories, EventTexts.Title(type), EventStoryLocalizationTableSelector.GetStoryReplayTableName(type))
        {
            Chapters = stories.GetAllChapterReplayGroupIds(type),
            LatestChapter = ChapterOf(stories.GetLatestCompleteStoryId(type)),
        };
    }

    public static ReplayStory Of(SideStoryType type)
    {
        ISideStoryManager stories = DiContainer.Get<ISideStoryManager>()!;
        return new(stories, SideStoryTexts.Title(type), SideStoryLocalizationTableSelector.GetStoryReplayTableName(type))
        {
            Chapters = stories.GetAllChapterReplayGroupIds(type),
            LatestChapter = ChapterOf(stories.GetLatestCompleteStoryId(type)),
        };
    }

    /// <summary>The story to which a group belongs.</summary>
    public static ReplayStory With(string replayGroupId) =>
        DiContainer.Get<IEventStoryManager>()!.GetEventStoryTypeWithReplayGroupId(replayGroupId) is not EventStoryType.None and var dated ? Of(dated)
        : DiContainer.Get<ISideStoryManager>()!.GetSideStoryTypeWithReplayGroupId(replayGroupId) is not SideStoryType.None and var side ? Of(side)
        : Main;

    public string TitleOf(string replayGroupId) => LanguageSettingHelper.GetLocalizedString(Texts, replayGroupId);

    private static int ChapterOf(string storyId)
    {
        StoryIdentifier.SplitStoryId(storyId, out _, out int chapter, out _, out _);
        return chapter;
    }
}
