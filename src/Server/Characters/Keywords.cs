using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.Chat;

namespace Solvira.Server;

/// <summary>What a character's profile knows by now. Each keyword has one reward, which the game pays when it is claimed.</summary>
internal static class Keywords
{
    /// <summary>By character and category, each keyword with the scene that tells it.</summary>
    private static readonly Lazy<Dictionary<string, Dictionary<string, Dictionary<string, string>>>> All =
        new(() => Tables.Load<Dictionary<string, Dictionary<string, Dictionary<string, string>>>>("keywords.json"));

    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/chat/profile-keywords/{character}", call => new ProfileKeywordsResponse { categories = Read(call, call["character"]) });
        endpoints.Post<ClaimProfileKeywordRewardRequest>("/chat/claim-profile-keyword-rewards", Claim);
    }

    private static Dictionary<string, List<ProfileKeyword>> Read(Call call, string character)
    {
        HashSet<string> claimed = [.. call.Data.List(
            $"SELECT keyword FROM keywords WHERE player = {call.Player} AND character = {character}", row => row.GetString(0))];
        HashSet<string> stories = [.. call.Data.List(
            $"SELECT DISTINCT id FROM completions WHERE player = {call.Player} AND quest = 0", row => row.GetString(0))];
        return All.Value.GetValueOrDefault(character, []).ToDictionary(
            category => category.Key, category => category.Value.Select(keyword => Show(keyword.Key, keyword.Value)).ToList());

        ProfileKeyword Show(string keyword, string story) => new()
        {
            keyword_id = keyword,
            story_id = story,
            unlocked = story.Length == 0 || stories.Contains(story),
            claimed = claimed.Contains(keyword),
        };
    }

    private static void Claim(Call call, ClaimProfileKeywordRewardRequest body)
    {
        string character = Refuse.Text(body.character_id);
        IEnumerable<ProfileKeyword> all = Read(call, character).Values.SelectMany(category => category);
        ProfileKeyword? keyword = all.FirstOrDefault(keyword => keyword.keyword_id == body.keyword_id);
        if (keyword is not { unlocked: true, claimed: false })
            throw new Refusal(StatusCodes.Status409Conflict, "There is no reward for this keyword.");
        call.Data.Execute($"INSERT INTO keywords VALUES ({call.Player}, {character}, {keyword.keyword_id}, {call.Now})");
    }
}
