/*
 * Checks playback against the Rig's clock and the samples that would reach a loudspeaker.
 * FakePlatform keeps the feed it is given when the sound output opens, and Hear pulls samples from
 * it on demand. Clock and samples are therefore moved separately: Advance moves the position, Hear
 * fetches sound. Clips are made in memory by Wav.
 */
using System.Buffers.Binary;
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public class SoundTests
{
    private readonly Rig _rig = new();
    private readonly FakePlatform _platform = new();
    private readonly SoundSource _source;

    public SoundTests()
    {
        // The platform has to be in place before a sound is played, or the output would be opened
        // elsewhere and Hear would have no feed.
        _rig.Stage.Platform = _platform;
        _source = _rig.Stage.Root.With(new SoundSource());
    }

    [Fact]
    public void A_clip_runs_with_the_clock()
    {
        _source.Clip = Tone(2);
        _source.Play();
        _rig.Advance(.5);
        Assert.Equal(.5, _source.Position, .001);
        _source.Pitch = 2;
        _rig.Advance(.25);
        // A quarter second at double pitch covers half a second of the clip: .5 + .5 = 1.
        Assert.Equal(1, _source.Position, .001);

        _source.Pause();
        _rig.Advance(5);
        Assert.False(_source.IsPlaying);
        Assert.Equal(1, _source.Position, .001);

        _source.Play();
        _rig.Advance(.6);
        Assert.False(_source.IsPlaying);
        // From 1, .6 s at pitch 2 would lead to 2.2, so the position stops at the clip's end.
        // Turning Loop on afterwards does not start it again.
        Assert.Equal(2, _source.Position, .001);
        _source.Loop = true;
        Assert.False(_source.IsPlaying);

        _source.Play();
        _rig.Advance(1.25);
        Assert.True(_source.IsPlaying);
        // 1.25 s at pitch 2 make 2.5 s, and wrapping at 2 leaves .5.
        Assert.Equal(.5, _source.Position, .001);
        _source.Node.Active = false;
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void Volumes_scale_what_is_heard()
    {
        _source.Clip = Tone(1);
        _source.Volume = .5f;
        _source.Play();
        // A sample of 16384 out of 32768 is .5, and the source's volume halves it.
        Assert.Equal(.25f, _platform.Hear(.1), .01);
        _rig.Stage.Sounds.MasterVolume = .1f;
        // Hear returns the loudest moment, so a short stretch is thrown away to keep the change of
        // volume out of the next measurement.
        _platform.Hear(.01);
        Assert.Equal(.025f, _platform.Hear(.1), .01);
        _source.IgnoresMasterVolume = true;
        _platform.Hear(.01);
        Assert.Equal(.25f, _platform.Hear(.1), .01);
        _source.Stop();
        _platform.Hear(.01);
        Assert.Equal(0, _platform.Hear(.1));
    }

    [Fact]
    public void A_lost_output_joins_in_again_where_the_sound_is_by_then()
    {
        // Silence for a second, then a tone.
        _source.Clip = new SoundClip("late", Wav([.. new short[44100], .. Enumerable.Repeat((short)16384, 44100)]));
        _source.Play();
        Assert.Equal(0, _platform.Hear(.5));
        _rig.Stage.Sounds.StopOutput();
        _rig.Advance(1.2);
        Assert.True(_source.IsPlaying);
        _rig.Stage.Sounds.StartOutput();
        _platform.Hear(.01);
        // By the clock the clip is at 1.2 s, inside the tone. Had it resumed at .5 s, where the
        // output was lost, this would be silence.
        Assert.Equal(.5f, _platform.Hear(.1), .01);
    }

    [Fact]
    public void Only_another_device_counts_as_one()
    {
        List<bool> heard = [];
        _rig.Stage.Sounds.OutputChanged += heard.Add;
        _rig.Stage.Sounds.StartOutput();
        _rig.Stage.Sounds.CheckOutput();
        _platform.DeviceName = "Headphones";
        _rig.Stage.Sounds.CheckOutput();
        // Three calls bring two events: false while the name is the same, true once it has
        // changed.
        Assert.Equal([false, true], heard);
    }

    private static SoundClip Tone(int seconds) => new("tone", Wav(Enumerable.Repeat((short)16384, 44100 * seconds)));

    private static byte[] Wav(IEnumerable<short> samples)
    {
        byte[] data = [.. samples.SelectMany(BitConverter.GetBytes)];
        // A WAV header of 44 bytes comes before the samples: 16 bit, one channel, 44100 a second.
        // The RIFF size holds spaces, and byte rate and block align stay zero, so the clip must
        // load without them.
        byte[] file = new byte[44 + data.Length];
        "RIFF    WAVEfmt "u8.CopyTo(file);
        file[16] = 16;
        file[20] = file[22] = 1;
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), 44100);
        file[34] = 16;
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), data.Length);
        data.CopyTo(file, 44);
        return file;
    }

    private sealed class FakePlatform : Platform
    {
        private SoundFeed? _feed;

        public string DeviceName { get; set; } = "Loudspeakers";

        public override ISoundOutput OpenSound(SoundFeed feed)
        {
            _feed = feed;
            return new Device(this);
        }

        /// <summary>Fetches a stretch of sound and says how loud its loudest moment is.</summary>
        public float Hear(double seconds)
        {
            // The feed fills pairs of left and right, so .1 s takes 4410 * 2 values.
            float[] pairs = new float[(int)(44100 * seconds) * 2];
            _feed!(pairs);
            return pairs.Max(Math.Abs);
        }

        private sealed class Device(FakePlatform platform) : ISoundOutput
        {
            public double Played => 0;

            public string? Name => platform.DeviceName;

            public void Dispose()
            {
            }
        }
    }
}
