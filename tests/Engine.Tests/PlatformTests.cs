/*
 * Checks what the engine does with files, addresses and other processes: preferences, saved
 * pictures, notifications, the claim on a player folder and the log. Each test works in a
 * temporary folder of its own, which Dispose deletes with its contents. Saving is checked by
 * opening a second object on the same path, as a new start of the game would. Desk stands in for
 * the system, so no browser opens and no real picture folder is touched.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public sealed class PlatformTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("solvira-platform-").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void Preferences_survive_a_damaged_file()
    {
        // The folder "new" does not exist yet, so Save has to create it.
        string path = Path.Combine(_folder, "new", "preferences");
        var preferences = new Preferences(path);
        // Quotes, a line break and Korean letters have to be escaped or encoded so that the value
        // still fits on one line of the file.
        preferences.Set("Name", "지우 \"J\"\n2");
        preferences.Set("Volume", .3f);
        preferences.Set("Shown", 1);
        preferences.Save();
        preferences.Set("Shown", 2);
        // The 2 was set after Save, so a fresh reader still finds 1.
        Assert.Equal(1, new Preferences(path).GetInt("Shown"));

        string[] lines = File.ReadAllLines(path);
        // The file is emptied, filled with zero characters, or cut off after two lines. Shown must
        // still be 1 each time, with the copy beside the file to fall back on.
        foreach (string damage in new[] { "", "\0\0", lines[0] + "\n" + lines[1] + "\n" })
        {
            File.WriteAllText(path, damage);
            Assert.Equal(1, new Preferences(path).GetInt("Shown"));
        }

        File.WriteAllText(path, $"{lines[1]}\n\0\0 what is this\n{lines[3]}\n{lines[2][..5]}");
        // With the copy gone, the reader has to rescue what it can line by line. Name and Volume
        // are on whole lines and survive; the line cut to five characters is lost, so Shown takes
        // the default 7.
        File.Delete(path + ".copy");
        var left = new Preferences(path);
        Assert.Equal("지우 \"J\"\n2", left.GetText("Name"));
        Assert.Equal(.3f, left.GetFloat("Volume"));
        Assert.Equal(7, left.GetInt("Shown", 7));
        left.Save();
        // Text that could not be understood is set aside in a file of its own, so saving does not
        // wipe it out.
        Assert.Contains("what is this", File.ReadAllText(path + ".unreadable"));
    }

    [Theory]
    [InlineData("https://example.com/a?b=c", true)]
    [InlineData("mailto:help@example.com", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("-help", false)]
    public void Only_web_addresses_and_mails_are_opened(string address, bool opens) =>
        Assert.Equal(opens, new Desk(_folder).OpenAddress(address));

    [Fact]
    public void Saved_pictures_and_videos_replace_nothing()
    {
        string picture = Path.Combine(_folder, "gift.png");
        File.WriteAllText(picture, "");
        File.WriteAllText(Path.ChangeExtension(picture, "mp4"), "");
        var desk = new Desk(_folder);
        Assert.Equal(Path.Combine(_folder, "Pictures", "Solvira", "gift.png"), desk.SaveForPlayer(picture, "Solvira"));
        // The name is taken by the first save, so the second gets a number instead of overwriting
        // it.
        Assert.Equal(Path.Combine(_folder, "Pictures", "Solvira", "gift (2).png"), desk.SaveForPlayer(picture, "Solvira"));
        Assert.Equal(Path.Combine(_folder, "Videos", "Solvira", "gift.mp4"), desk.SaveForPlayer(Path.ChangeExtension(picture, "mp4"), "Solvira"));
        Assert.Null(desk.SaveForPlayer(Path.Combine(_folder, "missing.png"), "Solvira"));
    }

    [Fact]
    public void Notifications_wait_for_their_moment_from_start_to_start()
    {
        var preferences = new Preferences(Path.Combine(_folder, "preferences"));
        DateTime noon = new(2026, 1, 5, 12, 0, 0);
        var first = new Notifications(preferences);
        first.Look(noon);
        first.Plan(new(1, "energy", "Full", "", noon.AddHours(1)));
        // The daily time lies 20 hours back, at 16:00 the day before, so its next turn is 16:00
        // today, four hours after noon.
        first.Plan(new(2, "login", "Come in", "", noon.AddHours(-20), Daily: true));
        first.Plan(new(3, "coin", "Coins", "", noon.AddHours(9)));
        first.Cancel(3);

        List<string> shown = [];
        // The plans come from the file alone. The test never calls Save, so Plan and Cancel must
        // have stored them.
        var second = new Notifications(new Preferences(Path.Combine(_folder, "preferences")));
        second.Shown += notification => shown.Add(notification.Title);
        second.Look(noon);
        Assert.Empty(shown);
        second.Look(noon.AddHours(1));
        second.Look(noon.AddHours(3));
        Assert.Equal(["Full"], shown);
        second.Look(noon.AddHours(4));
        Assert.Equal(["Full", "Come in"], shown);
        // Once shown, the daily one moves on by 24 hours: 4 + 24 = 28. The first is used up and
        // the third was cancelled.
        Assert.Equal(noon.AddHours(28), Assert.Single(second.Waiting).Time);
    }

    [Fact]
    public void A_second_start_hands_its_link_to_the_first_and_waits_while_that_starts_or_ends()
    {
        using var rig = new Rig();
        PlayerFolder folder = PlayerFolder.Open("player", _folder);
        IDisposable? first = Links.Claim(folder, "");
        Assert.NotNull(first);
        // Claim blocks while another holds the folder without listening yet, so it runs on a
        // thread of its own.
        Task<IDisposable?> second = Task.Run(() => Links.Claim(folder, "solvira://?code=1"));
        Thread.Sleep(50);
        Assert.False(second.IsCompleted);

        List<string> heard = [];
        var links = new Links();
        links.Activated += heard.Add;
        using var quits = new CancellationTokenSource();
        Task listening = links.Listen(folder, rig.Stage.Scheduler, quits.Token);
        Assert.Null(rig.Await(() => second));
        // Null means that the link was handed to the holder and this start should end.
        Assert.Null(Links.Claim(folder, ""));
        rig.Until(() => heard.Count == 2);
        // The two links may arrive in either order, so they are sorted before comparing.
        Assert.Equal(["", "solvira://?code=1"], heard.Order());
        using (IDisposable? another = Links.Claim(PlayerFolder.Open("another", _folder), ""))
            Assert.NotNull(another);

        quits.Cancel();
        rig.Until(() => listening.IsCanceled);
        Task<IDisposable?> third = Task.Run(() => Links.Claim(folder, "solvira://"));
        Thread.Sleep(50);
        // The first no longer listens but still holds the folder. The newcomer waits until that
        // claim is disposed, and then gets its own.
        Assert.False(third.IsCompleted);
        first.Dispose();
        rig.Await(() => third)!.Dispose();
    }

    [Fact]
    public void A_folder_that_cannot_be_written_is_said_plainly()
    {
        // A file bearing the folder's name keeps the folder from being created, whatever rights
        // the user has.
        File.WriteAllText(Path.Combine(_folder, "taken"), "");
        Exception error = Assert.Throws<UnwritableFolderException>(() => PlayerFolder.Open("taken", _folder));
        Assert.StartsWith($"Solvira keeps your progress in {Path.Combine(_folder, "taken")}, but cannot write there", error.Message);
        Assert.Throws<FormatException>(() => PlayerFolder.Open("../x", _folder));
    }

    [Fact]
    public void The_log_has_a_line_a_message_and_rolls()
    {
        string path = Path.Combine(_folder, "log.txt");
        using (new LogFile(path, 400))
        {
            // A line has about 42 characters, so 20 of them come to some 850 and pass the limit of
            // 400.
            for (int i = 0; i < 20; i++)
                Log.Warning($"Message {i}");
        }

        // Logging after the file is closed must not throw.
        Log.Info("Too late");
        // What others log meanwhile may have rolled it once more.
        string[] lines = [.. File.ReadAllLines(path + ".old"), .. File.ReadAllLines(path)];
        Assert.Matches(@"^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\.\d{3} Warning Message 19$", lines.Last(static line => line.Contains("Message")));
        // The file is rolled only after reaching its limit, so the old one is at least 400 long
        // and at most a few lines more.
        Assert.InRange(new FileInfo(path + ".old").Length, 400, 600);
    }

    private sealed class Desk(string folder) : Platform
    {
        protected override bool Open(Uri address) => true;

        protected override string FolderFor(bool videos) => Path.Combine(folder, videos ? "Videos" : "Pictures");
    }
}
