using Solvira.Core.UserData;

namespace Solvira.UI.Audio;

/// <summary>
/// Plays the music and the short effects of the whole game, and keeps them going when the player looks away or puts on
/// headphones. Music follows its own volume; effects and voices follow the master volume.
/// </summary>
public sealed partial class AudioManager : Component
{
    private const int AudioRecoveryMaxAttempts = 3;
    private const double StallThreshold = .05;

    private static readonly Dictionary<SfxSoundType, string> AddressableSfxMap = new()
    {
        [SfxSoundType.Button] = "Sounds/Button",
        [SfxSoundType.ButtonClick] = "Sounds/ui_button_click",
        [SfxSoundType.CloseButton] = "Sounds/Close Button",
        [SfxSoundType.Send] = "Sounds/send_sound",
        [SfxSoundType.Selection] = "Sounds/Selection",
        [SfxSoundType.StageClear] = "Sounds/stage_clear",
        [SfxSoundType.ChapterClear] = "Sounds/chapter_clear",
        [SfxSoundType.Merge] = "Sounds/merge",
        [SfxSoundType.Throw] = "Sounds/throw",
    };

    private readonly SoundSource? _componentAudioSource;
    private readonly SoundSource[] _sfxSources;
    private readonly Lazy<IMessageBus> _messageBus = new(() => DiContainer.Get<IMessageBus>()!);
    private readonly Lazy<UserSettingsData> _settings = new(() => DiContainer.Get<UserSettingsData>()!);
    private readonly Lazy<ICharacterStatusService> _characterStatus = new(() => DiContainer.Get<ICharacterStatusService>()!);
    private bool _isRecoveringAudio;
    private bool _isCheckingStall;
    private long _lastEffectFrame = -1;

    /// <param name="music">What plays the music, on the same node.</param>
    /// <param name="poolSize">How many effects sound at once.</param>
    public AudioManager(SoundSource? music, int poolSize = 5)
    {
        _componentAudioSource = music;
        _sfxSources = [.. Enumerable.Range(0, poolSize).Select(_ => new SoundSource())];
    }

    /// <summary>The one manager, or null before the game has begun.</summary>
    public static AudioManager? Instance { get => field is { IsAlive: true } ? field : null; private set; }

    /// <summary>Puts the manager on the stage, where it outlives the scenes.</summary>
    public static void Install(Stage stage)
    {
        var music = new SoundSource();
        stage.Scenes.Keep(new Node("AudioManager") { music, new AudioManager(music) });
    }

    /// <param name="type">The sound.</param>
    /// <param name="pitch">How high it is, and how fast: 2 is an octave more.</param>
    public void PlaySfxSound(SfxSoundType type, float pitch = 1)
    {
        if (!AddressableSfxMap.TryGetValue(type, out string? key))
        {
            Logger.LogWarning($"SFX not found. type: {type}");
            return;
        }

        // What a button does often has a sound of its own, and two windows that open together need only one.
        if (type == SfxSoundType.ButtonClick && _lastEffectFrame == Stage.Clock.Frame)
            return;
        _lastEffectFrame = Stage.Clock.Frame;
        AddressablesUtil.LoadAsset<SoundClip>(key, clip =>
        {
            // Before the first download there is nothing to hear, and nothing wrong.
            if (clip == null)
                Logger.LogWarning($"SFX is not here yet. type: {type}");
            else
                PlaySfxSound(clip, pitch);
        });
    }

    public void PlaySfxSound(SoundClip? clip, float pitch = 1)
    {
        if (clip == null)
        {
            Logger.LogError("AudioClip is NULL.");
            return;
        }

        if (GetPlayableSource() is not { } source)
            return;
        source.Clip = clip;
        source.Pitch = pitch;
        source.Play();
        Logger.Log("AudioManager. PlaySFX => " + clip.Name);
    }

    public void StopSfx(SoundClip? clip)
    {
        foreach (SoundSource source in _sfxSources)
        {
            if (clip != null && source.Clip == clip)
                source.Stop();
        }
    }

    public void StopAllSfx()
    {
        foreach (SoundSource source in _sfxSources)
            source.Stop();
    }

    /// <summary>Sets and keeps the volume of everything but the music.</summary>
    public void SetSystemVolume(float volume)
    {
        Stage.Sounds.MasterVolume = volume;
        _settings.Value.SetSystemVolume(volume);
    }

    /// <summary>Sets and keeps the volume of the music.</summary>
    public void SetComponentVolume(float volume)
    {
        _componentAudioSource?.Volume = volume;
        _settings.Value.SetComponentVolume(volume);
    }

    protected override void Created()
    {
        Instance = this;
        for (int i = 0; i < _sfxSources.Length; i++)
            Node.Add(new Node($"SFX_{i:D2}") { _sfxSources[i] });
    }

    protected override void Started()
    {
        ApplySystemAudioSettings();
        _messageBus.Value.AddListener<AudioVolumeChangeEvent>(OnAudioVolumeChange);
        Stage.Sounds.OutputChanged += OnAudioConfigurationChanged;
        Stage.Lifecycle.FocusChanged += OnApplicationFocus;
        Stage.Lifecycle.PauseChanged += OnApplicationPause;
        // A button that doesn't sink is only an area, like the whole screen while somebody speaks.
        Stage.Tapped = button =>
        {
            if (button.Face != null)
                PlaySfxSound(SfxSoundType.ButtonClick);
        };
    }

    protected override void Destroyed()
    {
        StopBGM();
        StopAllSfx();
        if (!_messageBus.IsValueCreated)
            return;
        _messageBus.Value.RemoveListener<AudioVolumeChangeEvent>(OnAudioVolumeChange);
        Stage.Sounds.OutputChanged -= OnAudioConfigurationChanged;
        Stage.Lifecycle.FocusChanged -= OnApplicationFocus;
        Stage.Lifecycle.PauseChanged -= OnApplicationPause;
        Stage.Tapped = null;
    }

    private void ApplySystemAudioSettings() => Stage.Sounds.MasterVolume = _settings.Value.SystemVolume;

    private void OnAudioVolumeChange(AudioVolumeChangeEvent message)
    {
        if (message.AudioType == AudioType.ComponentAudio)
            SetComponentVolume(message.Volume);
        else if (message.AudioType == AudioType.SystemAudio)
            SetSystemVolume(message.Volume);
    }

    /// <summary>A source that is silent, or else the one that is nearest to its end.</summary>
    private SoundSource? GetPlayableSource()
    {
        if (_sfxSources.Length == 0)
        {
            Logger.LogError("Sfx AudioSource not found.");
            return null;
        }

        return Array.Find(_sfxSources, source => !source.IsPlaying)
            ?? _sfxSources.MaxBy(source => source.Position / source.Clip!.Length);
    }

    private void OnApplicationFocus(bool focused) => OnApplicationPause(!focused);

    private void OnApplicationPause(bool paused)
    {
        if (!paused)
        {
            ResumeBgmIfPaused();
            VerifyAudioResumeAndRecover().Forget();
        }
        else if (_componentAudioSource is { IsPlaying: true } music)
        {
            _isBgmPaused = true;
            music.Pause();
        }
    }

    private void OnAudioConfigurationChanged(bool deviceWasChanged)
    {
        if (deviceWasChanged)
            RecoverAudioOutput("DeviceChanged");
    }

    /// <summary>Restarts an output that takes no sound any more. It gets two moments to show that it does.</summary>
    private async Task VerifyAudioResumeAndRecover()
    {
        if (_componentAudioSource?.Clip == null || _isCheckingStall)
            return;
        _isCheckingStall = true;
        try
        {
            for (int i = 0; i < 2; i++)
            {
                double before = Stage.Sounds.OutputTime;
                await Wait.RealSeconds(3 * StallThreshold, Lifetime);
                if (Stage.Sounds.OutputTime - before >= StallThreshold)
                    return;
            }

            RecoverAudioOutput("StallDetected");
        }
        finally
        {
            _isCheckingStall = false;
        }
    }

    private void RecoverAudioOutput(string reason)
    {
        if (_isRecoveringAudio)
            return;
        _isRecoveringAudio = true;
        for (int attempt = 1; attempt <= AudioRecoveryMaxAttempts; attempt++)
        {
            try
            {
                Stage.Sounds.StopOutput();
                Stage.Sounds.StartOutput();
                ResumeBgmIfPaused();
                ApplySystemAudioSettings();
                break;
            }
            catch (Exception error)
            {
                Logger.LogWarning($"[AudioManager] Recover attempt {attempt} failed ({reason}): {error.Message}");
            }
        }

        _isRecoveringAudio = false;
    }
}
