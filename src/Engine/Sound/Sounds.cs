namespace Solvira.Engine;

/// <summary>Fetches mixed sound and makes it heard.</summary>
public interface ISoundOutput : IDisposable
{
    /// <summary>Seconds of sound fetched so far. It stands still when the device hangs.</summary>
    double Played { get; }

    /// <summary>The device from which sound comes.</summary>
    string? Name { get; }
}

/// <summary>Fills pairs of left and right, 44,100 a second, with the next stretch of sound.</summary>
public delegate void SoundFeed(Span<float> pairs);

/// <summary>
/// Everything that sounds on a stage. Positions follow the clock, never the device: the game goes on in the same way
/// without a sound card, and a lost output that is found again joins in where the sounds are by then.
/// </summary>
public sealed class Sounds
{
    private readonly Stage _stage;
    private readonly Mixer _mixer = new();
    private readonly List<SoundSource> _playing = [];
    private ISoundOutput? _output;
    private string? _deviceName;
    private bool _tried;

    internal Sounds(Stage stage)
    {
        _stage = stage;
        stage.Lifecycle.FocusChanged += LookForOutput;
    }

    /// <summary>The system changed something about the output. True: sound now comes out of another device.</summary>
    public event Action<bool>? OutputChanged;

    /// <summary>Scales all sources that do not ignore it.</summary>
    public float MasterVolume
    {
        get => _mixer.MasterVolume;
        set => _mixer.MasterVolume = Math.Clamp(value, 0, 1);
    }

    /// <summary>The device from which sound comes, or null when there is none.</summary>
    public string? DeviceName => _output?.Name;

    /// <summary>Seconds of sound that the output has taken. While sounds play, it stands still only when the output hangs.</summary>
    public double OutputTime => _output?.Played ?? _stage.Clock.UnscaledTime;

    /// <summary>Silences the device and lets it go.</summary>
    public void StopOutput()
    {
        _output?.Dispose();
        _output = null;
        _mixer.Clear();
        _playing.ForEach(source => source.LeaveMixer());
    }

    /// <summary>Opens the device anew; what plays is heard from where it is by now.</summary>
    public void StartOutput()
    {
        Open();
        _playing.ForEach(source => source.JoinMixer());
    }

    /// <summary>The window calls this when the system reports that a device came, went or changed.</summary>
    public void CheckOutput()
    {
        string? before = _deviceName;
        _deviceName = _output?.Name;
        OutputChanged?.Invoke(_deviceName != before);
    }

    /// <summary>Plays samples from any origin. Null without an output.</summary>
    internal Voice? Play(Func<ISamples> open, Action<Voice> prepare)
    {
        if (!_tried)
            Open();
        if (_output == null)
            return null;
        var voice = new Voice(open());
        prepare(voice);
        _mixer.Play(voice);
        return voice;
    }

    internal void Joined(SoundSource source)
    {
        _playing.Remove(source);
        _playing.Add(source);
    }

    internal void Left(SoundSource source) => _playing.Remove(source);

    /// <summary>A machine that had nothing to play on may have by now.</summary>
    private void LookForOutput(bool focused)
    {
        if (focused && _tried && _output == null)
            StartOutput();
    }

    private void Open()
    {
        _tried = true;
        _output ??= _stage.Platform.OpenSound(_mixer.Fill);
        _deviceName = _output?.Name;
    }
}
