using System.Diagnostics;
using System.Globalization;
using Solvira.Core.Helpers;
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Benchmarks;

/// <summary>The tables of the main story, which are built when they are first used.</summary>
internal static class TableRows
{
    private static readonly Lazy<(double Time, long Bytes)> Built = new(Build);

    public static IEnumerable<Row> All =>
    [
        new("the main story's tables, all built", "30 ms", () => Built.Value.Time.ToString("0 ms", CultureInfo.InvariantCulture)),
        new("memory that they take", "20 MB", () => (Built.Value.Bytes / 1e6).ToString("0.0 MB", CultureInfo.InvariantCulture)),
    ];

    private static (double Time, long Bytes) Build()
    {
        // The title has shown texts by then, and with them come the parts of the framework that read tables.
        LanguageSettingHelper.GetAllKeys("HomeUI");
        long before = GC.GetTotalMemory(true);
        var watch = Stopwatch.StartNew();
        object[] tables =
        [
            StoryStruct.Map, StoryReplayGroupStruct.Map, StoryQuestMainGroupStruct.Map, StoryQuestMainGroupRewardStruct.Map,
            StoryQuestSubGroupStruct.Map, StoryQuestStruct.Map, StoryQuestTypeStruct.Map, StoryQuestRewardTypeStruct.Map,
            StoryPremiumItemStruct.Map, StoryEffectStruct.Map, StoryHighlightStruct.Map, StorySystemEventStruct.Map,
            StoryPrayerStruct.Map, StorySfxStruct.Map,
        ];
        watch.Stop();
        long bytes = GC.GetTotalMemory(true) - before;
        GC.KeepAlive(tables);
        return (watch.Elapsed.TotalMilliseconds, bytes);
    }
}
