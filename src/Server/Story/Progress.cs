using Solvira.ApiTypes.Story;

namespace Solvira.Server;

/// <summary>Which scenes and quests the player has completed, when, and in which round through the story.</summary>
internal static class Progress
{
    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/story/user-progress", Read);
        endpoints.Post("/story/story-complete/{id}", call => Complete(call, Refuse.Text(call["id"]), call.Number("round"), quest: false));
        endpoints.Post("/story/quest-complete/{id}", call => Complete(call, Refuse.Text(call["id"]), call.Number("round"), quest: true));
    }

    /// <summary>When something was completed in a round; null when it wasn't.</summary>
    public static DateTimeOffset? CompletedAt(Call call, string id, int round) => call.Data.First(
        $"SELECT completed FROM completions WHERE player = {call.Player} AND id = {id} AND round = {round}", row => row.TimeOrNone(0));

    /// <summary>The scene of the main story up to which the player has come in any round, or an empty text.</summary>
    public static string LastScene(Call call) => call.Data.Value<string>(
        $"SELECT max(id) FROM completions WHERE player = {call.Player} AND quest = 0 AND id GLOB 'story_*'") ?? "";

    private static UserStoryProgressResponse Read(Call call)
    {
        List<(string Id, int Round, bool Quest)> all = call.Data.List(
            $"SELECT id, round, quest FROM completions WHERE player = {call.Player} ORDER BY completed, id",
            row => (row.GetString(0), row.Int(1), row.Flag(2)));
        int latest = all.Count == 0 ? 0 : all.Max(completion => completion.Round);
        return new()
        {
            completed_stories = [.. all.Where(completion => !completion.Quest).Select(completion => completion.Id).Distinct()],
            completed_quests = [.. all.Where(completion => completion.Quest).Select(completion => completion.Id).Distinct()],
            latest_round = latest,
            round_stories = InRound(quest: false),
            round_quests = InRound(quest: true),
        };

        // Round 0 is the first time through, which the two lists above tell.
        List<string> InRound(bool quest) =>
            [.. all.Where(completion => latest > 0 && completion.Round == latest && completion.Quest == quest).Select(completion => completion.Id)];
    }

    /// <summary>Remembers that something was completed. Answers 1, or 0 when it was known.</summary>
    public static int Complete(Call call, string id, int round, bool quest)
    {
        // The first time counts: chats and gifts are counted from it.
        int added = call.Data.Execute($"INSERT OR IGNORE INTO completions VALUES ({call.Player}, {id}, {round}, {quest}, {call.Now})");
        if (added > 0 && quest && round == 0)
            SpecialPackages.Earn(call, id);
        return added;
    }
}
