/*
 * Builds a page around one looping SoundSource, which Build creates and hands to all controls.
 * Sliders and switches write straight to the source, or to the stage's master volume, through
 * callbacks. Desk works the other way as well: in each update it reads the source and refreshes
 * the position slider, the time, the play button's label and the output line. The note keys play
 * their own short clips through the same source, on top of the music.
 */
namespace Solvira.Gallery;

/// <summary>A music box with every knob that a sound has, and notes that ring over it.</summary>
internal static class SoundPage
{
    /// <summary>
    /// C and C' are 12 tones apart, as the semitones of an octave are; Tune.Note turns each tone
    /// into the samples of a clip.
    /// </summary>
    private static readonly (string Name, int Tone)[] Notes = [("C", 3), ("D", 5), ("E", 7), ("G", 10), ("A", 12), ("C'", 15)];

    public static Node Build()
    {
        // Loop is set here and again as IsOn on the switch below; the two must agree, or the
        // switch would start out showing the wrong state.
        var source = new SoundSource { Clip = new SoundClip("Music box", Tune.Write()), Loop = true };
        var desk = new Desk(source);
        return Samples.Page("Sound",
            new Node("Music box")
            {
                source,
                desk,
                new VerticalGroup(),
                Kit.Card(
                    Kit.Row(Gap.M, Kit.Text("Music box", Theme.Name).Wide(), Kit.Text(desk.Time, Theme.Label, Theme.Quiet)),
                    Kit.Slider("Position", desk.Position),
                    Kit.Evenly(Gap.M,
                        Kit.Button("Play", new Button(desk.PlayOrPause), desk.Next),
                        Kit.Button("Stop", new Button(source.Stop), "Stop", Look.Quiet))),
            },
            Kit.Card(
                Kit.Switch("Loop", new Toggle(on => source.Loop = on) { IsOn = true }, "Begins again at its end"),
                Kit.Switch("Ignores master", new Toggle(on => source.IgnoresMasterVolume = on), "Ignores the master volume")),
            Kit.Card(
                Knob("Volume", 0, 1, 1, value => source.Volume = value),
                Knob("Pitch", .5f, 2, 1, value => source.Pitch = value),
                Knob("Master volume", 0, 1, 1, value => source.Stage.Sounds.MasterVolume = value)),
            Samples.Heading("Played once, over everything else"),
            Keys(source),
            Samples.Heading("The output"),
            Kit.Row(Gap.M, Kit.Text(desk.Output, Theme.Small, Theme.Quiet).Wide(), Kit.Button("Restart", new Button(desk.Restart), "Restart the output", Look.Quiet, 96)));
    }

    private static Node Knob(string name, float min, float max, float value, Action<float> turn)
    {
        var slider = new Slider(turn) { Min = min, Max = max };
        // Set without notifying, so turn doesn't run while the page is being built. That matters
        // for the master volume, whose callback goes through source.Stage.
        slider.SetWithoutNotify(value);
        return Kit.Row(Gap.M, Kit.Text(name, Theme.Label).Sized(260), Kit.Slider(name, slider).Wide());
    }

    private static Node Keys(SoundSource source)
    {
        Node keys = Kit.Evenly(Gap.S);
        foreach ((string name, int tone) in Notes)
        {
            // Made once per key, outside the click handler, so repeated taps reuse the same clip.
            // Being declared inside the loop, it is a separate variable for each button.
            var clip = new SoundClip(name, Tune.Note(tone));
            keys.Add(Kit.Button(name, new Button(() => source.PlayOnce(clip)), name, Look.Calm));
        }

        return keys;
    }

    /// <summary>
    /// A common minimum width for the names lets the sliders beside them start at the same X.
    /// Returns the node so that the call can be chained.
    /// </summary>
    private static Node Sized(this Node node, float width)
    {
        node.Add(new LayoutElement { MinWidth = width });
        return node;
    }

    /// <summary>Shows where the music is, and puts it elsewhere.</summary>
    private sealed class Desk : Component
    {
        private readonly SoundSource _source;

        public Desk(SoundSource source)
        {
            _source = source;
            // The slider counts in seconds, with the clip's length as its end, so the source must
            // have its clip before a Desk is made.
            Position = new Slider(value => source.Position = value) { Max = (float)source.Clip!.Length };
        }

        public Slider Position { get; }

        public Label Time { get; } = new("0.0 s");

        public Label Next { get; } = new("Play");

        public Label Output { get; } = new();

        public void PlayOrPause()
        {
            if (_source.IsPlaying)
                _source.Pause();
            else
                _source.Play();
        }

        public void Restart()
        {
            // Stops first, so that StartOutput opens the output anew instead of meeting one that
            // is still running.
            Stage.Sounds.StopOutput();
            Stage.Sounds.StartOutput();
        }

        protected override void Update()
        {
            // Without notifying, as the slider's callback would otherwise seek the source to its
            // own position in every update.
            Position.SetWithoutNotify((float)_source.Position);
            Time.Text = $"{_source.Position:0.0} s";
            // Taken from the source's state and not from the taps, so it is also right after Stop
            // or when an unlooped clip runs out.
            Next.Text = _source.IsPlaying ? "Pause" : "Play";
            Output.Text = Stage.Sounds.DeviceName is { } name ? "Heard through " + name : "There is no output yet; positions follow the clock";
        }

        /// <summary>
        /// The master volume belongs to the stage and would outlast this page, so it goes back to 1
        /// when the page is closed.
        /// </summary>
        protected override void Destroyed() => Stage.Sounds.MasterVolume = 1;
    }
}
