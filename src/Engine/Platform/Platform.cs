namespace Solvira.Engine;

/// <summary>What the engine asks of the window and the system. This one stands in where there is no window.</summary>
public class Platform
{
    /// <summary>How often the display shows a new picture, a second.</summary>
    public virtual float RefreshRate => 60;

    /// <summary>No more frames a second than these.</summary>
    public int FrameRateCap { get; set; } = 60;

    /// <summary>Settings that stay on this device.</summary>
    public Preferences Preferences { get; init; } = new();

    public virtual string Clipboard { get; set; } = "";

    /// <summary>Starts typing; input methods show their candidates beside the caret. The area is on the stage.</summary>
    public virtual void StartTextInput(Vector2 caret, float lineHeight)
    {
    }

    public virtual void StopTextInput()
    {
    }

    /// <summary>Opens an address in the player's browser or mail program and says whether that worked.</summary>
    public virtual bool OpenAddress(string address) => false;

    /// <summary>Opens the sound device. Null: nothing is heard, but every sound runs as if it were.</summary>
    public virtual ISoundOutput? OpenSound(SoundFeed feed) => null;
}
