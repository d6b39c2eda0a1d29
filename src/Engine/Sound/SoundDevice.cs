/*
 * Plays the feed's sound on the default output through an SDL audio stream. Open builds the object
 * and lets Start set up SDL; if that fails, it disposes of the half-built object and returns null.
 * From then on SDL pulls: it calls the static Fetch, which finds the object through a GC handle
 * and passes on to the instance Fetch. SDL does this on a thread of its own, so the feed must bear
 * being called there, and the count behind Played goes through Interlocked.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Solvira.Engine;

/// <summary>The system's sound device. It follows the player's choice of a default device by itself.</summary>
public sealed unsafe class SoundDevice : ISoundOutput
{
    private readonly SoundFeed _feed;
    private readonly GCHandle _self;
    private SDL_AudioStream* _stream;
    private float[] _pairs = [];
    private long _played;

    private SoundDevice(SoundFeed feed)
    {
        _feed = feed;
        // Keeps this object alive and gives native code a value that stays good when the collector
        // moves it, until Dispose frees it.
        _self = GCHandle.Alloc(this);
    }

    public double Played => Interlocked.Read(ref _played) / (double)Mixer.Rate;

    public string? Name => SDL_GetAudioDeviceName(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK);

    private static bool HasCard => Directory.Exists("/proc/asound") && Directory.GetDirectories("/proc/asound", "card*").Length > 0;

    /// <summary>Null when the machine has nothing that can play.</summary>
    public static SoundDevice? Open(SoundFeed feed)
    {
        var device = new SoundDevice(feed);
        if (device.Start())
            return device;
        Log.Warning($"[SoundDevice] The game is silent: {SDL_GetError()}");
        device.Dispose();
        return null;
    }

    public void Dispose()
    {
        // The stream goes before the handle, because a callback that is still running looks the
        // object up through it.
        if (_stream != null)
            SDL_DestroyAudioStream(_stream);
        _stream = null;
        _self.Free();
        // The next start asks the system anew what there is.
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>
    /// SDL counts in bytes, and a moment is two floats: 4096 bytes more are 512 moments.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fetch(nint self, SDL_AudioStream* stream, int additional, int total) =>
        ((SoundDevice)GCHandle.FromIntPtr(self).Target!).Fetch(stream, additional / (2 * sizeof(float)));

    private bool Start()
    {
        // ALSA fills the console with complaints where it finds no card.
        if (OperatingSystem.IsLinux() && !HasCard)
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pipewire,pulseaudio"u8);
        else
            SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return false;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
        _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fetch, GCHandle.ToIntPtr(_self));
        // A stream opened this way starts paused, so nothing is fetched until it is resumed.
        return _stream != null && SDL_ResumeAudioStreamDevice(_stream);
    }

    private void Fetch(SDL_AudioStream* stream, int moments)
    {
        if (moments <= 0)
            return;
        // The buffer only grows, so that most calls allocate nothing; the slice below hides any
        // surplus.
        if (_pairs.Length < 2 * moments)
            _pairs = new float[2 * moments];
        Span<float> pairs = _pairs.AsSpan(0, 2 * moments);
        _feed(pairs);
        fixed (float* data = pairs)
            SDL_PutAudioStreamData(stream, (nint)data, pairs.Length * sizeof(float));
        Interlocked.Add(ref _played, moments);
    }
}
