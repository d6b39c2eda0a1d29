using System.Net.NetworkInformation;

namespace Solvira.Engine;

/// <summary>What the engine asks of the window and the system. This one stands in where there is no window.</summary>
public class Platform
{
    /// <summary>How often the display shows a new picture, a second.</summary>
    public virtual float RefreshRate => 60;

    /// <summary>No more frames a second than these.</summary>
    public int FrameRateCap { get; set; } = 60;

    /// <summary>How much of the canvas an on-screen keyboard covers. Desks have real ones.</summary>
    public virtual float KeyboardHeight => 0;

    /// <summary>Settings that stay on this device.</summary>
    public Preferences Preferences { get; init; } = new();

    /// <summary>What the player is told at its time.</summary>
    public Notifications Notifications => field ??= new Notifications(Preferences);

    /// <summary>The links that lead into the game.</summary>
    public Links Links { get; init; } = new();

    public virtual string Clipboard { get; set; } = "";

    /// <summary>Copies a picture or video, to be pasted into a message or a folder.</summary>
    public virtual void CopyFile(string path) => Clipboard = path;

    /// <summary>Whether any network is there. Whether a server answers shows only when it is asked.</summary>
    public virtual bool IsNetworkReachable => NetworkInterface.GetIsNetworkAvailable();

    /// <summary>Tells this device from others. It is made up at the first start and says nothing about the machine.</summary>
    public string DeviceId
    {
        get
        {
            if (Preferences.GetText(nameof(DeviceId)) is { Length: > 0 } known)
                return known;
            string id = Guid.NewGuid().ToString("N");
            Preferences.Set(nameof(DeviceId), id);
            Preferences.Save();
            return id;
        }
    }

    /// <summary>Starts typing; input methods show their candidates beside the caret. The area is on the stage.</summary>
    public virtual void StartTextInput(Vector2 caret, float lineHeight)
    {
    }

    public virtual void StopTextInput()
    {
    }

    /// <summary>Opens a web address in the player's browser, or a new mail, and says whether that worked. Others are refused.</summary>
    public bool OpenAddress(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && uri.Scheme is "http" or "https" or "mailto" && Open(uri);

    /// <summary>Shows where a file lies, in the player's file manager.</summary>
    public bool Reveal(string path) => Open(new Uri(Path.GetDirectoryName(Path.GetFullPath(path))!));

    /// <summary>Copies a picture or video to where the player looks for them, and says where; null when that cannot be.</summary>
    public string? SaveForPlayer(string path, string album)
    {
        bool isVideo = Path.GetExtension(path).ToLowerInvariant() is ".mp4" or ".webm" or ".mov";
        if (FolderFor(isVideo) is not { Length: > 0 } home)
            return null;
        try
        {
            string folder = Directory.CreateDirectory(Path.Combine(home, album)).FullName;
            string copy = FreeName(folder, Path.GetFileName(path));
            File.Copy(path, copy);
            return copy;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Platform] {path} could not be copied: {error.Message}");
            return null;
        }
    }

    /// <summary>Shows a square picture by which the player knows the window among others.</summary>
    public virtual void ShowIcon(SKImage picture)
    {
    }

    /// <summary>Opens the sound device. Null: nothing is heard, but every sound runs as if it were.</summary>
    public virtual ISoundOutput? OpenSound(SoundFeed feed) => null;

    /// <summary>Hands an address to whatever program the player has for it.</summary>
    protected virtual bool Open(Uri address) => false;

    /// <summary>The player's own folder for pictures or for videos.</summary>
    protected virtual string? FolderFor(bool videos) => null;

    private static string FreeName(string folder, string name)
    {
        string path = Path.Combine(folder, name);
        for (int i = 2; File.Exists(path); i++)
            path = Path.Combine(folder, $"{Path.GetFileNameWithoutExtension(name)} ({i}){Path.GetExtension(name)}");
        return path;
    }
}
