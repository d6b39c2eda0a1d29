namespace Solvira.Engine.Tests;

public sealed class PlatformTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("solvira-platform-").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void Preferences_survive_a_damaged_file()
    {
        string path = Path.Combine(_folder, "new", "preferences");
        var preferences = new Preferences(path);
        preferences.Set("Name", "지우 \"J\"\n2");
        preferences.Set("Volume", .3f);
        preferences.Set("Shown", 1);
        preferences.Save();
        preferences.Set("Shown", 2);
        Assert.Equal(1, new Preferences(path).GetInt("Shown"));

        string[] lines = File.ReadAllLines(path);
        File.WriteAllText(path, $"{lines[0]}\n\0\0 what is this\n{lines[2]}\n{lines[1][..5]}");
        var left = new Preferences(path);
        Assert.Equal("지우 \"J\"\n2", left.GetText("Name"));
        Assert.Equal(.3f, left.GetFloat("Volume"));
        Assert.Equal(7, left.GetInt("Shown", 7));
    }
}
