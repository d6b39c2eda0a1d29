using System.Text.RegularExpressions;

namespace Solvira.Engine;

/// <summary>The player's folder cannot be written. The message is for the player.</summary>
public sealed class UnwritableFolderException(string path, Exception cause)
    : Exception($"Solvira keeps your progress in {path}, but cannot write there ({cause.Message}).", cause);

/// <summary>Where everything that belongs to a player lies on this machine. Each profile has a folder of its own.</summary>
public sealed partial class PlayerFolder
{
    private PlayerFolder(string path) => Path = path;

    public string Path { get; }

    /// <summary>Finds or makes the folder of a profile.</summary>
    /// <param name="home">The folder of all profiles; without it, the one that the system reserves for programs.</param>
    public static PlayerFolder Open(string profile = "default", string? home = null)
    {
        if (!Name().IsMatch(profile))
            throw new FormatException($"\"{profile}\" cannot be the name of a profile. Letters, digits, - and _ can.");
        home ??= System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Solvira");
        string path = System.IO.Path.Combine(home, profile);
        try
        {
            string probe = System.IO.Path.Combine(path, "probe");
            SafeFile.Write(probe, []);
            System.IO.File.Delete(probe);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new UnwritableFolderException(path, error);
        }

        return new PlayerFolder(path);
    }

    public string File(string name) => System.IO.Path.Combine(Path, name);

    [GeneratedRegex(@"\A[\w-]{1,40}\z")]
    private static partial Regex Name();
}
