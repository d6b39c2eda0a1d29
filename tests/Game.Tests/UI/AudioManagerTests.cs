/*
 * Runs the audio manager against a simulated stage whose clock moves only when a test advances it,
 * so playlists, pauses and volumes can be checked without a real sound device. The constructor
 * packs silent two-second tracks into a bundle, connects the asset system to that folder, fills
 * the container and only then installs the manager. The tests then drive the static manager
 * instance through posted frames and read the music source on its node and the effect sources on
 * that node's children. Since container, asset connection and manager are static, Dispose takes
 * them down after each test.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using Solvira.Core;
using Solvira.Core.Messages.Settings;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Testing;
using Solvira.UI.Audio;

namespace Solvira.Game.Tests.UI;

public sealed class AudioManagerTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly string _content = Directory.CreateTempSubdirectory("solvira-content-").FullName;
    private readonly FakePlatform _platform = new();
    /// <summary>
    /// Sits on the manager's own node, whereas the effect sources sit one on each child node.
    /// </summary>
    private readonly SoundSource _music;
    private readonly SoundSource[] _effects;

    public AudioManagerTests()
    {
        // The fake must be in place before the manager is installed, so that sound is opened
        // through it and counted.
        _rig.Stage.Platform = _platform;
        Pack("Home01", "Home02", "Store01", "ThemeZeki01", "ThemeVive8zo01");
        AddressablesUtil.Connect(_content, null);
        _rig.Await(AddressablesUtil.InitializeAsync);
        DiContainer.Clear();
        DiContainer.RegisterInterfacesFor<MessageBus>().AsSingleton();
        DiContainer.RegisterInterfacesFor<Zeki>().AsSingleton();
        DiContainer.Register<UserSettingsData>().AsSingleton(new UserSettingsData());
        AudioManager.Install(_rig.Stage);
        _music = Audio.Node.Get<SoundSource>()!;
        _effects = [.. Audio.Node.Children.Select(node => node.Get<SoundSource>()!)];
        // This is the .3 that the first test expects on the music source.
        Audio.SetComponentVolume(.3f);
        _rig.Advance(.1);
    }

    private static AudioManager Audio => AudioManager.Instance!;

    public void Dispose()
    {
        Audio.Node.DestroyNow();
        DiContainer.Clear();
        AddressablesUtil.Connect(_content, null);
        Directory.Delete(_content, true);
        _rig.Dispose();
    }

    [Fact]
    public void A_playlist_goes_from_track_to_track_and_begins_anew()
    {
        // The lower-case name must still find the Home tracks.
        Play(() => Audio.PlaySceneBGM("home", false, true, 1));
        Hear("Home01");
        Assert.Equal((.3f, true), (_music.Volume, _music.IgnoresMasterVolume));
        // Each track lasts two seconds.
        _rig.Advance(2.5);
        // At 2.5 seconds the two-second track is over and the next has not begun, so there is a
        // silent gap between tracks.
        Assert.False(_music.IsPlaying);
        Hear("Home02");
        _rig.Advance(2.5);
        // Only two Home tracks are packed, so after the second the list wraps round to the first.
        Hear("Home01");

        // This scene is expected to play the Home music, although a Store track is packed too.
        Play(() => Audio.PlaySceneBGM("SkinStore", false, true, 1));
        Hear("Home01");
        Play(() => Audio.PlayCharacterThemeBGM(false, false));
        // The theme is chosen by the current character, which the Zeki service below reports as
        // "zeki".
        Hear("ThemeZeki01");
        _rig.Until(() => _music.Clip == null);
        // Five seconds outlast a track and a gap, so a playlist that survived the theme would have
        // set a clip again.
        _rig.Advance(5);
        Assert.Null(_music.Clip);
    }

    [Fact]
    public void Other_music_ends_a_playlist_for_good()
    {
        Play(() => Audio.PlaySceneBGM("Home", false, true, 1));
        Hear("Home01");
        Play(() => Audio.PlaySceneBGM("Store", false, true, 1));
        Hear("Store01");
        // Store01 lasts two seconds, so hearing it after 3.5 means that it was started again and
        // that the Home list did not move on to Home02.
        _rig.Advance(3.5);
        Hear("Store01");
        Audio.StopBGM();
        _rig.Advance(5);
        Assert.False(_music.IsPlaying);
    }

    [Fact]
    public void A_sixth_effect_takes_over_the_source_nearest_to_its_end()
    {
        // Clip 1 lasts one second and the others four. Clips start .1 seconds apart, so when clip
        // 5 comes at .5, clip 1 has .6 seconds left and clip 0 still has 3.5. Clip 5 therefore
        // replaces clip 1 in the second source.
        SoundClip[] clips = [.. Enumerable.Range(0, 7).Select(i => new SoundClip($"{i}", Wav(i == 1 ? 1 : 4)))];
        for (int i = 0; i < 6; i++)
        {
            Audio.PlaySfxSound(clips[i]);
            _rig.Advance(.1);
        }

        Assert.Equal(["0", "5", "2", "3", "4"], _effects.Select(source => source.Clip!.Name));
        // Stopping clip 2 frees the third source. Clip 6 must go there and not cut off clip 0,
        // which is now the nearest to its end.
        Audio.StopSfx(clips[2]);
        Audio.PlaySfxSound(clips[6]);
        Assert.Same(clips[6], _effects[2].Clip);
        // A null clip is reported as an error and does not throw.
        Audio.PlaySfxSound((SoundClip?)null);
        _rig.ExpectErrors("AudioClip is NULL.");
    }

    [Fact]
    public void Each_slider_changes_its_own_sounds()
    {
        IMessageBus bus = DiContainer.Get<IMessageBus>()!;
        bus.Fire(new AudioVolumeChangeEvent { AudioType = AudioType.SystemAudio, Volume = .2f });
        bus.Fire(new AudioVolumeChangeEvent { AudioType = AudioType.ComponentAudio, Volume = .7f });
        // Fired last, so that a character volume of .9 leaking into the master or music volume
        // would show in the checks below.
        bus.Fire(new AudioVolumeChangeEvent { AudioType = AudioType.CharacterAudio, Volume = .9f });
        Assert.Equal((.2f, .7f), (_rig.Stage.Sounds.MasterVolume, _music.Volume));
        var settings = DiContainer.Get<UserSettingsData>()!;
        Assert.Equal((.2f, .7f), (settings.SystemVolume, settings.ComponentVolume));
    }

    [Fact]
    public void Music_waits_for_the_player_and_only_a_hung_output_is_restarted()
    {
        Play(() => Audio.PlaySceneBGM("Home", false, true, 1));
        Hear("Home01");
        _rig.Advance(.5);
        Play(() => _rig.Stage.Lifecycle.ReportFocus(false));
        double position = _music.Position;
        _rig.Advance(10);
        // Ten seconds without focus must not move the music on, for the track lasts only two.
        Assert.Equal(position, _music.Position, .001);
        Play(() => _rig.Stage.Lifecycle.ReportFocus(true));
        _rig.Advance(.5);
        // The tolerance of .02 covers the extra .01 second that Play advances.
        Assert.Equal(position + .5, _music.Position, .02);
        // The output's played time went on while focus was away, so it counts as alive and is not
        // opened a second time.
        Assert.Equal(1, _platform.Opened);

        // From here the output reports no progress, so coming back from a pause must open it anew
        // and keep the music playing.
        _platform.Hangs = true;
        Play(() => _rig.Stage.Lifecycle.ReportPause(true));
        Play(() => _rig.Stage.Lifecycle.ReportPause(false));
        _rig.Advance(.5);
        Assert.Equal(2, _platform.Opened);
        Assert.True(_music.IsPlaying);
    }

    /// <summary>Begins work in a frame, as the game does.</summary>
    private void Play(Action action)
    {
        _rig.Stage.Scheduler.Post(action);
        _rig.Advance(.01);
    }

    /// <summary>
    /// Waits for the track instead of checking at once, since loading and gaps take time. The slash
    /// before the name keeps a longer name with the same ending from matching.
    /// </summary>
    private void Hear(string track) => _rig.Until(() => _music.IsPlaying && _music.Clip!.Name.EndsWith($"/{track}.mp3"));

    private void Pack(params string[] tracks)
    {
        string folder = Path.Combine(_content, "bundles");
        Directory.CreateDirectory(folder);
        string archive = Path.Combine(folder, "new");
        string[] keys = [.. tracks.Select(track => $"Assets/AddressableAssets/UI/Audio/BGM/{track}.mp3")];
        // The archive has to be closed before it is described and moved, because a zip writes its
        // directory of entries only on closing.
        using (ZipArchive zip = ZipFile.Open(archive, ZipArchiveMode.Create))
        {
            foreach (string key in keys)
            {
                using Stream entry = zip.CreateEntry(key, CompressionLevel.NoCompression).Open();
                entry.Write(Wav(2));
            }
        }

        // The final file name comes from the bundle's description, which needs the finished
        // archive, hence the temporary name "new".
        Bundle bundle = Bundle.Of("music", archive);
        File.Move(archive, Path.Combine(folder, bundle.File));
        File.WriteAllBytes(Path.Combine(_content, Catalogue.FileName), new Catalogue([bundle], [.. keys.Select(key => new Asset(key, "music"))]).Write());
    }

    /// <summary>Seconds of silence.</summary>
    private static byte[] Wav(int seconds)
    {
        // At 1000 samples a second, one channel and 8 bits a sample, a second is 1000 bytes, so
        // two seconds make 2000 bytes after the 44-byte header.
        const int rate = 1000;
        byte[] file = new byte[44 + rate * seconds];
        "RIFF    WAVEfmt "u8.CopyTo(file);
        file[16] = 16;
        // Marks the data as plain PCM with one channel. Both fields are little-endian 16-bit
        // numbers, so setting the low byte is enough.
        file[20] = file[22] = 1;
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), rate);
        file[34] = 8;
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), rate * seconds);
        return file;
    }

    /// <summary>
    /// Supplies only the character's id; the methods throw, so a test cannot come to depend on them
    /// unnoticed.
    /// </summary>
    private sealed class Zeki : ICharacterStatusService
    {
        public string CharacterId => "zeki";

        public string? ImageUrl => null;

        public Task GetDefaultCharacterStatus(bool forceRefresh) => throw new NotSupportedException();

        public Task GetCharacterStatus(string characterId) => throw new NotSupportedException();

        public Task RefreshCharacterStatus() => throw new NotSupportedException();

        public Task<string> GetCharacterImageUrl(string characterId) => throw new NotSupportedException();

        public Task SetCharacterImageUrl(string characterId, string imageUrl) => throw new NotSupportedException();

        public Task ResetCharacterImageUrl(string characterId) => throw new NotSupportedException();
    }

    private sealed class FakePlatform : Platform, ISoundOutput
    {
        public int Opened { get; private set; }

        public bool Hangs { get; set; }

        /// <summary>
        /// Follows the stage's clock while healthy and stays at zero when hung, which is how a
        /// stalled device looks to its user.
        /// </summary>
        public double Played => Hangs ? 0 : Stage.Current.Clock.UnscaledTime;

        public string? Name => "Loudspeakers";

        public override ISoundOutput OpenSound(SoundFeed feed)
        {
            Opened++;
            return this;
        }

        /// <summary>
        /// Does nothing because OpenSound hands out this same object each time, so it has to stay
        /// usable after being disposed.
        /// </summary>
        public void Dispose()
        {
        }
    }
}
