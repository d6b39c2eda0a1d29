/*
 * Builds a page around one VideoPlayer, shared by the switches, the buttons and Desk. When Desk
 * starts, it has a sample film made in the background and opens it. Player events end up as text
 * in the News label, while each update copies position, time and play state from the player to the
 * controls. One button opens an address where nothing answers, to show how a failure is reported.
 */
using Win32Exception = System.ComponentModel.Win32Exception;

namespace Solvira.Gallery;

/// <summary>A film with all that a player can do to it, and what comes of an address that leads nowhere.</summary>
internal static class VideoPage
{
    public static Node Build()
    {
        // Looping is on from the start, in agreement with the switch below, whose IsOn is set to
        // true.
        var player = new VideoPlayer { Loop = true };
        var desk = new Desk(player);
        return Samples.Page("Video",
            new Node("Screen") { desk, new LayoutElement { MinHeight = 668 }, Surfaces.Well(), new Node("Film", Place.Fill(8, 8, 8, 8)) { player } },
            Kit.Row(Gap.M, Kit.Slider("Position", desk.Position).Wide(), Kit.Text(desk.Time, Theme.Label, Theme.Quiet)),
            Kit.Evenly(Gap.M,
                Kit.Button("Play", new Button(desk.PlayOrPause), desk.Next),
                Kit.Button("Nowhere", new Button(() => player.Open("http://127.0.0.1:9/film.mp4")), "Open nothing", Look.Quiet),
                Kit.Button("Film", new Button(desk.Open), "Open the film", Look.Quiet)),
            Kit.Card(
                Kit.Switch("Loop", new Toggle(on => player.Loop = on) { IsOn = true }, "Begins again at its end"),
                Kit.Switch("Muted", new Toggle(on => player.Muted = on), "Is silent")),
            Samples.Heading("What it reports"),
            Kit.Card(Kit.Text(desk.News, Theme.Small, Theme.Quiet)));
    }

    private sealed class Desk : Component
    {
        private readonly VideoPlayer _player;

        public Desk(VideoPlayer player)
        {
            _player = player;
            // The slider holds a share from 0 to 1 and not seconds, because the length isn't known
            // until a film is prepared: .25 of a film of 8 seconds seeks to 2.
            Position = new Slider(share => player.Time = share * player.Length);
            player.Prepared += () => Say($"Prepared: {player.PictureSize.X} x {player.PictureSize.Y}, {player.Length:0.0} s");
            player.Ended += () => Say("Ended");
            // The event hands over its message as a string, so Say can take it directly.
            player.Failed += Say;
        }

        public Slider Position { get; }

        public Label Time { get; } = new("0.0 s");

        public Label Next { get; } = new("Play");

        public Label News { get; } = new("Filming a balloon");

        /// <summary>
        /// Serves both the start of the page and the Film button, and has the film made anew each
        /// time.
        /// </summary>
        public void Open() => Run(async _ =>
        {
            try
            {
                // Task.Run moves the making of the film to the thread pool, so the page keeps
                // running meanwhile.
                _player.OpenFile(await Task.Run(SampleFilm.Shoot));
            }
            catch (Win32Exception)
            {
                // The player says what is missing.
                _player.OpenFile("balloon.mp4");
            }
        });

        public void PlayOrPause()
        {
            if (_player.IsPlaying)
                _player.Pause();
            else
                _player.Play();
        }

        protected override void Started() => Open();

        protected override void Update()
        {
            // Avoids dividing by zero while no length is known. Setting without notifying keeps
            // this from seeking the player in every update.
            Position.SetWithoutNotify(_player.Length > 0 ? (float)(_player.Time / _player.Length) : 0);
            Time.Text = $"{_player.Time:0.0} s";
            Next.Text = _player.IsPlaying ? "Pause" : "Play";
        }

        private void Say(string news) => News.Text = news;
    }
}
