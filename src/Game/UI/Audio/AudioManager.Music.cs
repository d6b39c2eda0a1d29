/*
 * Runs one playlist at a time on the single music source, as an asynchronous loop that loads a
 * track, waits for its end, pauses and goes on. Starting a playlist or stopping the music raises a
 * shared request number; a loop carries the number it began with, checks it after its waits and
 * gives up once it differs. A second shared flag holds the loop still while the application is
 * paused, until ResumeBgmIfPaused clears it.
 */
namespace Solvira.UI.Audio;

/// <summary>Music: playlists that go on by themselves until another one begins.</summary>
public sealed partial class AudioManager
{
    /// <summary>A track counts as over when this little is left of it.</summary>
    private const double EndTolerance = .05;

    /// <summary>
    /// Set when the application's pause silences playing music. While it is true, neither the end
    /// of a track nor the time between two tracks is counted.
    /// </summary>
    private bool _isBgmPaused;
    private int _bgmPlaybackRequestId;

    /// <summary>Plays all tracks whose names begin with the scene's.</summary>
    public void PlaySceneBGM(string sceneName, bool random, bool loop, float interval) =>
        PlayBGMPlaylist([.. Enum.GetValues<BGMType>().Where(track => IsOf(track, sceneName))], random, loop, interval);

    /// <summary>Plays the theme of the current character.</summary>
    public void PlayCharacterThemeBGM(bool random, bool loop) =>
        PlayCharacterThemeBGM(_characterStatus.Value.CharacterId, random, loop, 1);

    public void PlayCharacterThemeBGM(string characterId, bool random, bool loop, float interval)
    {
        string theme = "Theme" + characterId;
        // The rest of the name must be digits, so that an id which begins another character's id
        // doesn't draw in that one's tracks. "Ena" finds ThemeEna01 by its rest "01"; "E" would
        // leave "na01" and finds nothing.
        BGMType[] tracks = [.. Enum.GetValues<BGMType>().Where(track => IsOf(track, theme) && IsNumber(track.ToString()[theme.Length..]))];
        Logger.Log($"AudioManager. PlayCharacterThemeBGM. characterId: {characterId}, found bgms: {string.Join(", ", tracks)}");
        PlayBGMPlaylist(tracks, random, loop, interval);
    }

    public void PlayBGMPlaylist(BGMType track, bool random, bool loop, float interval) => PlayBGMPlaylist([track], random, loop, interval);

    /// <summary>Plays tracks one after the other with a pause of real seconds between them, in place of the present music.</summary>
    public void PlayBGMPlaylist(IReadOnlyList<BGMType>? tracks, bool random, bool loop, float interval)
    {
        // Leaving before the request number changes lets the present music play on.
        if (tracks is not { Count: > 0 })
        {
            Logger.LogWarning("AudioManager. BGM playlist is empty.");
            return;
        }

        _isBgmPaused = false;
        _bgmPlaybackRequestId++;
        StopCurrentBgmPlayback();
        // The loop gets its own copy, because shuffling reorders the array in place.
        PlayBgmPlaylistAsync([.. tracks], random, loop, Math.Max(0, interval), _bgmPlaybackRequestId).Forget();
    }

    public void StopBGM()
    {
        Logger.Log("AudioManager. StopBGM");
        // Raised before the check for playing music, so that a playlist which is still loading, or
        // resting between two tracks, ends too.
        _bgmPlaybackRequestId++;
        if (_componentAudioSource is not { IsPlaying: true, Clip: { } clip })
            return;
        Logger.Log("AudioManager Stop BGM. name: " + clip.Name);
        StopCurrentBgmPlayback();
    }

    private static bool IsOf(BGMType track, string name) => track.ToString().StartsWith(name, StringComparison.OrdinalIgnoreCase);

    private static bool IsNumber(string text) => text.Length > 0 && text.All(char.IsAsciiDigit);

    private void StopCurrentBgmPlayback() => _componentAudioSource?.Clip = null;

    /// <summary>False as soon as somebody asked for other music.</summary>
    private bool IsBgmPlaybackValid(int requestId) => IsAlive && _componentAudioSource is { IsAlive: true } && requestId == _bgmPlaybackRequestId;

    private async Task PlayBgmPlaylistAsync(BGMType[] tracks, bool random, bool loop, float interval, int requestId)
    {
        bool played;
        do
        {
            // If no track of a round could start, this stays false and ends the loop, which would
            // otherwise go round without ever waiting for a track.
            played = false;
            if (random)
                Random.Shared.Shuffle(tracks);
            for (int i = 0; i < tracks.Length; i++)
            {
                if (!await StartBgmPlaybackAsync(tracks[i], requestId))
                    continue;
                played = true;
                if (!await WaitForPlaylistTrackEndAsync(requestId))
                    return;
                // Three tracks without looping have two pauses; with looping the last one is
                // followed by a pause as well.
                if (loop || i < tracks.Length - 1)
                    await WaitForPlaylistIntervalAsync(interval, requestId);
            }
        }
        while (played && loop && IsBgmPlaybackValid(requestId));

        // A replaced loop must not clear the clip, which by now may belong to newer music.
        if (IsBgmPlaybackValid(requestId))
            StopCurrentBgmPlayback();
    }

    private async Task<bool> StartBgmPlaybackAsync(BGMType track, int requestId)
    {
        if (!IsBgmPlaybackValid(requestId))
            return false;
        Logger.Log($"AudioManager. PlayBGM - {track}");
        SoundClip? clip = await AddressablesUtil.LoadAsset<SoundClip>($"Assets/AddressableAssets/UI/Audio/BGM/{track}.mp3");
        // Other music may have been asked for during loading; without this second check the late
        // clip would take its place.
        if (!IsBgmPlaybackValid(requestId))
            return false;
        if (clip == null)
        {
            Logger.LogWarning($"AudioManager. BGM not found. bgm: {track}");
            return false;
        }

        SoundSource music = _componentAudioSource!;
        music.Clip = clip;
        // The playlist does the repeating. A source that looped by itself would not fall silent,
        // and the next track would not come.
        music.Loop = false;
        music.IgnoresMasterVolume = true;
        music.Volume = _settings.Value.ComponentVolume;
        music.Play();
        return true;
    }

    private async Task<bool> WaitForPlaylistTrackEndAsync(int requestId)
    {
        if (_componentAudioSource?.Clip is not { } clip)
            return false;
        // The request is checked first, because HasEnded relies on the source being there.
        await Wait.Until(() => !IsBgmPlaybackValid(requestId) || (!_isBgmPaused && HasEnded(clip)));
        return IsBgmPlaybackValid(requestId);
    }

    private bool HasEnded(SoundClip clip)
    {
        SoundSource music = _componentAudioSource!;
        // Silence alone is not the end: a 60-second track that is silent at 30 was interrupted,
        // while at 59.96 it is within the tolerance and over.
        return music.Clip != clip || (!music.IsPlaying && (music.Position <= 0 || music.Position + EndTolerance >= clip.Length));
    }

    private async Task WaitForPlaylistIntervalAsync(float interval, int requestId)
    {
        for (double waited = 0; waited < interval && IsBgmPlaybackValid(requestId);)
        {
            await Wait.Frame();
            // Unscaled time keeps the pause in real seconds, whatever the speed of the game.
            if (!_isBgmPaused)
                waited += Stage.Current.Clock.UnscaledDelta;
        }
    }

    private void ResumeBgmIfPaused()
    {
        if (_componentAudioSource is not { Clip: { } clip } music)
            return;
        // Between two tracks the last one is over and stays so.
        if (_isBgmPaused || (!music.IsPlaying && !HasEnded(clip)))
            music.Play();
        _isBgmPaused = false;
    }
}
