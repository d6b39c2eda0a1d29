namespace Solvira.Engine;

/// <summary>Plays one clip at a time. It falls silent when its node is switched off or destroyed.</summary>
public sealed class SoundSource : Component
{
    private Voice? _voice;
    private bool _runs;
    private double _position;
    private double _since;

    /// <summary>What is played. Another clip ends the present one.</summary>
    public SoundClip? Clip
    {
        get;
        set
        {
            if (field == value)
                return;
            Stop();
            field = value;
        }
    }

    public bool Loop { get; set => Turn(ref field, value); }

    public float Volume { get; set => Turn(ref field, value); } = 1;

    /// <summary>Speed and height of the sound.</summary>
    public float Pitch { get; set => Turn(ref field, Math.Clamp(value, .01f, 10)); } = 1;

    /// <summary>On: only <see cref="Volume"/> counts, as for music, which has a slider of its own.</summary>
    public bool IgnoresMasterVolume { get; set => Turn(ref field, value); }

    /// <summary>Whether the clip runs: neither paused, nor stopped, nor at its end.</summary>
    public bool IsPlaying => _runs && (Loop || Position < Clip?.Length);

    /// <summary>Seconds into the clip.</summary>
    public double Position
    {
        get
        {
            if (!_runs || Clip is not { Length: > 0 } clip)
                return _position;
            double position = _position + (Stage.Clock.UnscaledTime - _since) * Pitch;
            return Loop ? position % clip.Length : Math.Min(position, clip.Length);
        }

        set
        {
            bool playing = IsPlaying;
            Stop();
            _position = Math.Clamp(value, 0, Clip?.Length ?? 0);
            if (playing)
                Run();
        }
    }

    /// <summary>Plays the clip: from its start, or from where it was paused or put.</summary>
    public void Play()
    {
        if (Clip == null || !IsActive)
            return;
        if (_runs)
            Stop();
        Run();
    }

    /// <summary>Plays a clip over whatever else this source plays, once and to its end.</summary>
    public void PlayOnce(SoundClip clip)
    {
        if (IsActive)
            Stage.Sounds.Play(clip.Open, TurnKnobs);
    }

    /// <summary>Holds the clip where it is.</summary>
    public void Pause()
    {
        if (!IsPlaying)
            return;
        Anchor();
        _runs = false;
        LeaveMixer();
    }

    /// <summary>Ends the clip; the next time it begins at its start.</summary>
    public void Stop()
    {
        _runs = false;
        _position = 0;
        LeaveMixer();
        if (HasNode && Node.Stage is { } stage)
            stage.Sounds.Left(this);
    }

    protected override void OnDisabled() => Stop();

    /// <summary>Sounds from the present position on.</summary>
    internal void JoinMixer()
    {
        LeaveMixer();
        if (!IsPlaying)
            return;
        double position = Position;
        _voice = Stage.Sounds.Play(Clip!.Open, voice =>
        {
            TurnKnobs(voice);
            voice.Loop = Loop;
            voice.Begin(position);
        });
    }

    internal void LeaveMixer()
    {
        _voice?.IsStopped = true;
        _voice = null;
    }

    private void Run()
    {
        _since = Stage.Clock.UnscaledTime;
        _runs = true;
        Stage.Sounds.Joined(this);
        JoinMixer();
    }

    /// <summary>Reckons from now on: what happened before keeps the pitch that it had.</summary>
    private void Anchor()
    {
        _position = Position;
        _since = Stage.Clock.UnscaledTime;
    }

    private void Turn<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        if (IsPlaying)
            Anchor();
        else if (_runs)
            Stop();
        field = value;
        if (_voice == null)
            return;
        _voice.Loop = Loop;
        TurnKnobs(_voice);
    }

    private void TurnKnobs(Voice voice)
    {
        voice.Volume = Volume;
        voice.Pitch = Pitch;
        voice.IgnoresMasterVolume = IgnoresMasterVolume;
    }
}
