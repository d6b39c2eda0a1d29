/*
 * Tests the paged gift history against a real server whose database is filled directly. Make
 * writes numbered memories, and Read fetches the next page through the history service and notes
 * its ids in _seen, which the tests then search for gaps and repeats. The service keeps its place
 * between calls, so the order of Read, deletions and Make is what is being tested. The last test
 * opens the Memories scene instead and scrolls its gallery to the end.
 */
using Microsoft.Data.Sqlite;
using Solvira.ApiTypes.Gift;
using Solvira.Core;
using Solvira.Core.Utils;
using Solvira.Game.Tests.Story;
using Solvira.Memories;
using Solvira.Memories.Services;
using Solvira.Memories.Widgets;

namespace Solvira.Game.Tests.Gifts;

/// <summary>Reads more memories than a page holds, while they change.</summary>
public class GiftHistoryTests : StoryTest
{
    private readonly IGiftHistoryService _history;
    private readonly List<string> _seen = [];

    public GiftHistoryTests()
    {
        // The tests use the service without loading the Memories scene, so it is registered here
        // before it is asked for.
        DiContainer.RegisterInterfacesFor<GiftHistoryService>().AsSingleton();
        _history = Get<IGiftHistoryService>();
        Make(0, 70);
    }

    [Fact]
    public void Nothing_is_missing_or_appears_twice_while_pages_shift()
    {
        IReadOnlyList<GiftHistoryEntry> page = Read();
        // Three go, two others come in front of them.
        foreach (GiftHistoryEntry entry in page.Take(3))
            Assert.True(Rig.Await(() => _history.DeleteGiftItem(entry)));
        // Numbers 100 and 101 are newer than 69 and so come first. With three gone and two added,
        // the unread memories move up by one place, and a page counted by position alone would
        // skip one.
        Make(100, 2);
        while (!_history.IsPageEnd)
            Read();
        Assert.Distinct(_seen);
        // A superset is enough, because the two late memories may or may not turn up. The three
        // deleted ones were seen on the first page.
        Assert.Superset(Enumerable.Range(0, 70).Select(Name).ToHashSet(), _seen.ToHashSet());
    }

    [Fact]
    public void A_page_that_failed_is_asked_for_again()
    {
        Read();
        StopServer();
        Assert.Throws<HttpRequestException>(Read);
        // A failed page must not look like the end, or the loop below would stop without reading
        // the rest.
        Assert.False(_history.IsPageEnd);
        RestartServer();
        while (!_history.IsPageEnd)
            Read();
        Assert.Equal(70, _seen.Distinct().Count());
    }

    [Fact]
    public void A_long_gallery_is_made_of_no_more_than_a_short_one()
    {
        // Together with the 70 of the constructor this makes 500 memories.
        Make(100, 430);
        Rig.InFrame(() => SceneLoader.LoadScene(SceneType.Memories));
        Rig.Until(() => Rig.Stage.Root.GetBelow<MemoryCard>() != null);
        ScrollView view = Rig.Stage.Root.Find("Gallery")!.GetBelow<ScrollView>()!;
        Rig.Until(() =>
        {
            // The range grows with each page that arrives, so the view is pushed to its new end
            // until no page is left.
            view.Offset = view.Range;
            return DiContainerMemories.Get<IGiftHistoryService>()!.IsPageEnd;
        }, 30);
        Rig.InFrame(() => view.Offset = view.Range);
        Rig.Advance(.1);
        Assert.NotNull(Rig.Stage.Root.Find("Memory_" + Name(0)));
        // At most 16 cards serve 500 memories, so cards have to be reused while scrolling.
        Assert.InRange(Rig.Stage.Root.GetAll<MemoryCard>().Count, 4, 16);
    }

    /// <summary>
    /// Pads to three digits, so 7 becomes "memory007".
    /// </summary>
    private static string Name(int number) => $"memory{number:000}";

    private IReadOnlyList<GiftHistoryEntry> Read()
    {
        IReadOnlyList<GiftHistoryEntry> page = Rig.Await(() => _history.LoadNextGiftHistory("ethan"));
        _seen.AddRange(page.Select(static entry => entry.job_id!));
        return page;
    }

    /// <summary>Writes memories into the server's database, each newer than the one before.</summary>
    private void Make(int first, int count)
    {
        using var data = new SqliteConnection($"Data Source={Path.Combine(Folder, "server", "server.db")}");
        data.Open();
        using SqliteTransaction all = data.BeginTransaction();
        // One transaction holds all rows, so the server sees the whole batch or none of it.
        foreach (int number in Enumerable.Range(first, count))
        {
            using SqliteCommand insert = data.CreateCommand();
            insert.Transaction = all;
            // The aggregate max(id) yields a single row however many players there are, so each
            // insert adds one memory, owned by the player with the highest id. The number doubles
            // as the time, which makes higher numbers newer.
            insert.CommandText = "INSERT INTO memories (id, player, character, gift, wish, files, made) SELECT $id, max(id), 'ethan', 'bread', '{}', '[]', $made FROM players";
            insert.Parameters.AddWithValue("$id", Name(number));
            insert.Parameters.AddWithValue("$made", number);
            insert.ExecuteNonQuery();
            Directory.CreateDirectory(Path.Combine(Folder, "server", "memories", Name(number)));
        }

        all.Commit();
    }
}
