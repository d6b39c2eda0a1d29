/*
 * Plays a small generated film and checks what the player tells of it and shows. The constructor
 * puts the player on the rig's stage and collects its events in one list, where a failure stands
 * as its own message. The player's work takes time, so the tests wait for conditions with the
 * rig's Until and not for fixed times.
 */
using System.Diagnostics;
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public sealed class VideoTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly VideoPlayer _player = new();
    private readonly List<string> _heard = [];

    public VideoTests()
    {
        _player.Prepared += () => _heard.Add("prepared");
        _player.Ended += () => _heard.Add("ended");
        _player.Failed += _heard.Add;
        _rig.Stage.Root.Add(new Node("Video", Place.Top(0, 400, 400)) { _player });
    }

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void A_film_plays_pauses_and_goes_to_any_place()
    {
        string film = Path.Combine(AppContext.BaseDirectory, "film.mp4");
        // One second of blue, then one of red, 64 by 32 pixels: the colour in the middle tells
        // which half is showing, and the length must be 2.
        string[] blueThenRed = ["-v", "error", "-y", "-f", "lavfi", "-i", "color=blue:s=64x32:r=10:d=1[a];color=red:s=64x32:r=10:d=1[b];[a][b]concat", "-pix_fmt", "yuv420p", film];
        try
        {
            // Where ffmpeg cannot be started this throws, and the test ends early.
            Process.Start("ffmpeg", blueThenRed).WaitForExit();
        }
        catch (System.ComponentModel.Win32Exception)
        {
            // Without the program there is only its message to see.
            return;
        }

        _player.OpenFile(film);
        _rig.Until(() => _player.IsPrepared);
        Assert.Equal((new Vector2(64, 32), 2), (_player.PictureSize, _player.Length));
        _player.Play();
        _rig.Until(() => _player.Time > .5);
        Assert.True(Middle().Blue > 200);
        _player.Pause();
        _rig.Advance(3);
        Assert.InRange(_player.Time, .5, 1);

        _player.Time = 1.5;
        // The player is still paused, so setting the time must by itself bring up the picture of
        // that place.
        _rig.Until(() => Middle().Red > 200);
        Assert.Equal(1.5, _player.Time);
        _player.Play();
        _rig.Until(() => !_player.IsPlaying);
        Assert.Equal(["prepared", "ended"], _heard);
        _player.Loop = true;
        _player.Play();
        // At the end of a looped film "ended" is heard as well, and the player goes on.
        _rig.Until(() => _heard.Count == 3);
        Assert.True(_player.IsPlaying);
    }

    [Fact]
    public void A_file_that_is_no_film_is_said_once()
    {
        string file = Path.Combine(AppContext.BaseDirectory, "no-film.mp4");
        File.WriteAllText(file, "Once upon a time");
        // Looping must not make the player try the broken file again; the extra second below gives
        // a second message time to show up.
        _player.Loop = true;
        _player.OpenFile(file);
        _rig.Until(() => _heard.Count > 0);
        _rig.Advance(1);
        Assert.Single(_heard);
        Assert.False(_player.IsPrepared);
    }

    [Theory]
    [InlineData("")]
    [InlineData("-i")]
    [InlineData("file:///etc/passwd")]
    [InlineData("concat:a|b")]
    public void Only_web_addresses_lead_to_films(string address)
    {
        _player.Open(address);
        _rig.Until(() => _heard.Count > 0);
        // The failure arrives as an event, not as an exception from Open, and quotes the address
        // as it was given.
        Assert.Equal($"\"{address}\" is not the address of a video.", _heard[0]);
        Assert.False(_player.IsPrepared);
    }

    private SKColor Middle()
    {
        using SKBitmap picture = _rig.Picture("video", 108);
        // The picture is a tenth of the stage's size, so the node, 400 square at the top, has its
        // middle at (54, 20).
        return picture.GetPixel(54, 20);
    }
}
