/*
 * Runs a real window on SDL's dummy driver, so that system events take their whole way to the
 * stage. Tests queue events with Push and let the window take them with Play, or with Run for
 * quitting, and then check pixels, clicks, text or the lifecycle. The window measures 540 by 960,
 * half of the stage each way, which is why stage coordinates appear halved in the events.
 */
using SDL;
using Solvira.Testing;
using static SDL.SDL3;

namespace Solvira.Engine.Tests;

/// <summary>A real window on a display that exists only in memory, and what the system tells it.</summary>
public sealed class WindowTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly Window _window;

    public WindowTests()
    {
        // The driver is chosen when SDL's video starts, so the hint must come before the window.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy"u8);
        _window = new Window(_rig.Stage, new WindowOptions { Width = 540, Height = 960 });
    }

    public void Dispose()
    {
        // The window works on the rig's stage and therefore goes first.
        _window.Dispose();
        _rig.Dispose();
    }

    /// <summary>
    /// The tighter side sets the scale and the rest is shared out evenly. At 1920 by 960 the canvas
    /// is 540 wide, which leaves (1920 − 540) / 2 = 690 at the left. Scale counts in pixels, so
    /// density 2 doubles it.
    /// </summary>
    [Theory]
    [InlineData(540, 960, 1, .5f, 0, 0)]
    [InlineData(1920, 960, 1, .5f, 690, 0)]
    [InlineData(540, 2000, 1, .5f, 0, 520)]
    [InlineData(1080, 1920, 2, 1, 0, 0)]
    public void The_canvas_fits_in_the_middle_of_any_shape_and_scale(int width, int height, float density, float scale, float left, float top)
    {
        Vector2 canvas = _rig.Stage.Size;
        CanvasFit fit = CanvasFit.Inside(width, height, canvas, density);
        Assert.Equal(new CanvasFit(scale, left, top, density), fit);
        // Window positions are pixels divided by the density, and the middle of the window must
        // meet the middle of the stage both ways.
        Assert.Equal(canvas / 2, fit.ToStage(width / density / 2, height / density / 2, canvas));
        Assert.Equal(new Vector2(width, height) / density / 2, fit.ToWindow(canvas / 2, canvas));
    }

    [Fact]
    public unsafe void The_window_shows_what_the_rig_takes_pictures_of_and_touches_follow_its_size()
    {
        int taps = 0;
        _rig.Stage.Root.Add(new Node("Button", Place.TopLeft(100, 100, 300, 200)) { new Panel { Color = SKColors.Teal, Radius = 40 }, new Button(() => taps++) });
        _rig.Advance(.01);
        _window.Show();
        SDL_Surface* surface = SDL_GetWindowSurface(_window.Handle);
        using SKBitmap picture = _rig.Picture("window");
        // Compares the raw bytes, row padding included, so both pictures must agree in size and
        // pixel layout as well.
        Assert.Equal(new Span<byte>((void*)surface->pixels, surface->pitch * surface->h), picture.GetPixelSpan());

        Assert.False(_rig.Stage.NeedsDraw);
        Push(new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED });
        Play();
        Assert.True(_rig.Stage.NeedsDraw);

        SDL_SetWindowSize(_window.Handle, 1000, 480);
        // The new size has to be taken in before the touches. It gives a scale of .25 and a left
        // margin of (1000 − 270) / 2 = 365, so the press lands at (240, 200) from the stage's
        // upper left corner, inside the button.
        Play();
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 365 + 60, 50));
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 365 + 60, 50));
        Play();
        Assert.Equal(1, taps);
    }

    [Fact]
    public unsafe void A_change_is_painted_where_it_shows_and_nowhere_else()
    {
        var panel = new Panel { Color = SKColors.Teal };
        _rig.Stage.Root.Add(new Node("Turned", Place.BottomLeft(200, 300, 400, 200)) { panel });
        // The panel turns about its lower left corner (200, 300) and then covers x from 0 to 200
        // and y from 300 to 700.
        panel.Node.Rotation = 90;
        _rig.Advance(.01);
        _window.Show();

        // The panel forgets to say that all of it changed.
        panel.Color = SKColors.Red;
        _rig.Stage.NeedsDraw = false;
        // The rectangle is in the panel's own coordinates. Once turned it covers y from 300 to
        // 400, so the point at 350 is painted anew and the one at 450 keeps the old colour.
        panel.Invalidate(new SKRect(0, 0, 100, 200));
        _window.Show();
        // Its left quarter lies below the others.
        Assert.Equal((SKColors.Red, SKColors.Teal), (At(100, 350), At(100, 450)));
        Assert.False(_rig.Stage.NeedsDraw);

        SKColor At(int x, int y)
        {
            SDL_Surface* surface = SDL_GetWindowSurface(_window.Handle);
            // The stage counts y upwards from the bottom and the surface in rows from the top, at
            // half the size. The pitch is in bytes, so it is divided by the 4 bytes of a pixel.
            SKColor color = ((uint*)surface->pixels)[(1920 - y) / 2 * surface->pitch / 4 + x / 2];
            return color.WithAlpha(255);
        }
    }

    [Fact]
    public void A_tapped_field_gets_the_letters_of_the_same_frame_and_each_syllable_once()
    {
        var field = new TextField();
        _rig.Stage.Root.Add(new Node("Field", Place.Middle(400, 200)) { field });
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 270, 480));
        // The press at the field's middle is still in the queue, so a single step has to focus the
        // field and then give it this syllable.
        Write("한", false);
        Write("구", true);
        Assert.Equal(("한", "한구"), (field.Text, field.Label.Text));
        _rig.Advance(1);
        // Tapping keeps the syllable in work, and the input method sends it once more.
        Push(Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 270, 480));
        Play();
        // The tap has already kept this syllable, so this one is dropped; the next is new and is
        // written.
        Write("구", false);
        Write("요", false);
        Assert.Equal("한구요", field.Text);
    }

    [Fact]
    public void Each_finger_is_a_pointer_and_one_that_the_system_takes_away_does_not_click()
    {
        List<string> clicked = [];
        foreach (string side in (string[])["Left", "Right"])
            _rig.Stage.Root.Add(new Node(side, side == "Left" ? Place.Left(0, 540, 600) : Place.Right(0, 540, 600)) { new Button(() => clicked.Add(side)) });
        // SDL gives finger positions as fractions of the window, so .2 lies in the left half and
        // .8 in the right.
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 7, .2f);
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 8, .8f);
        Play();
        Assert.Equal((true, "Left"), (_rig.Stage.Pointers.Primary.IsDown, _rig.Stage.Pointers.Primary.Over?.Name));
        Touch(SDL_EventType.SDL_EVENT_FINGER_CANCELED, 7, .2f);
        Touch(SDL_EventType.SDL_EVENT_FINGER_UP, 8, .8f);
        Play();
        // The first finger was the primary pointer and was taken away, so its button stays silent,
        // while the second finger clicks on its own.
        Assert.Equal(["Right"], clicked);
        Assert.Null(_rig.Stage.Pointers.Primary.Over);

        static void Touch(SDL_EventType type, ulong finger, float x) =>
            Push(new SDL_Event { tfinger = new() { type = type, fingerID = (SDL_FingerID)finger, x = x, y = .5f } });
    }

    [Fact]
    public void Minimising_pauses_and_quitting_waits_for_saves_on_the_main_thread()
    {
        List<string> heard = [];
        Lifecycle life = _rig.Stage.Lifecycle;
        life.PauseChanged += paused => heard.Add(paused ? "paused" : "resumed");
        life.Quitting += () => life.FinishFirst(Save());
        Push(new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED });
        Push(new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_RESTORED });
        Push(new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT });
        _rig.Clock.Advance(.01);
        // Run returns after quitting, so the events must be in the queue before it. The task given
        // to FinishFirst holds the end back until "saved" has been heard.
        _window.Run();
        Assert.Equal(["paused", "resumed", "saved"], heard);

        async Task Save()
        {
            int thread = Environment.CurrentManagedThreadId;
            await Task.Delay(50);
            // After the delay the method has to go on in the thread that runs the window, and not
            // in one from the pool.
            Assert.Equal(thread, Environment.CurrentManagedThreadId);
            heard.Add("saved");
        }
    }

    [Fact]
    public void What_was_copied_last_is_on_the_clipboard_also_after_a_picture_that_is_gone()
    {
        // The test makes no file of this name. Whatever comes of the copy, the text set afterwards
        // must win.
        _window.CopyFile("gone.png");
        _window.Clipboard = "한 통의 편지";
        Assert.Equal("한 통의 편지", _window.Clipboard);
    }

    private static SDL_Event Button(SDL_EventType type, float x, float y) => new() { button = new() { type = type, button = 1, x = x, y = y } };

    private unsafe void Write(string text, bool composing)
    {
        // SDL reads text up to a zero byte, which GetBytes does not add by itself. The array is
        // pinned because the event holds just its address.
        fixed (byte* letters = System.Text.Encoding.UTF8.GetBytes(text + '\0'))
        {
            Push(composing
                ? new SDL_Event { edit = new() { type = SDL_EventType.SDL_EVENT_TEXT_EDITING, text = letters, start = -1 } }
                : new SDL_Event { text = new() { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = letters } });
            // The letters must be read before they move.
            Play();
        }
    }

    /// <summary>
    /// SDL copies the event into its queue, so the address of the parameter need not outlive the
    /// call.
    /// </summary>
    private static unsafe void Push(SDL_Event happened) => Assert.True(SDL_PushEvent(&happened));

    /// <summary>
    /// Moves the clock first, so that the step which handles the queued events also sees time pass.
    /// </summary>
    private void Play()
    {
        _rig.Clock.Advance(.01);
        _window.Step();
    }
}
