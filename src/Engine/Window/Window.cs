using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Solvira.Engine;

/// <summary>How the window opens.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "Solvira";

    public int Width { get; init; } = 540;

    public int Height { get; init; } = 960;

    /// <summary>Paints on the processor even when there is a graphics card.</summary>
    public bool Software { get; init; }
}

/// <summary>There is no display, or it refuses a window. The message is for the player.</summary>
public sealed class NoDisplayException(string message) : Exception(message);

/// <summary>The window on the player's screen: shows a stage, brings it the input, and keeps its frames coming.</summary>
public sealed unsafe class Window : Platform, IDisposable
{
    /// <summary>How long the last saves may take when the player leaves.</summary>
    private const double LongestFarewell = 5;

    /// <summary>A minimised game only has to keep up with its server.</summary>
    private const int PausedFrameRate = 10;

    private readonly Stage _stage;
    private readonly WindowEvents _events;
    private readonly IScreen _screen;

    public Window(Stage stage, WindowOptions options)
    {
        _stage = stage;
        // The game draws what an input method is working on; the system shows its candidates.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoDisplayException($"Solvira needs a display to play on, and there is none ({SDL_GetError()}).");
        _screen = options.Software ? new SoftwareScreen(options) : GlScreen.TryOpen(options) ?? (IScreen)new SoftwareScreen(options);
        _events = new WindowEvents(stage, this);
        stage.Platform = this;
        Log.Info($"[Window] {_screen.Description}");
    }

    public override float RefreshRate
    {
        get
        {
            SDL_DisplayMode* mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_screen.Window));
            return mode == null || mode->refresh_rate <= 0 ? base.RefreshRate : mode->refresh_rate;
        }
    }

    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    /// <summary>Where the canvas lies in the window.</summary>
    internal CanvasFit Fit
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_screen.Window, &width, &height);
            return CanvasFit.Inside(width, height, _stage.Size, SDL_GetWindowPixelDensity(_screen.Window));
        }
    }

    /// <summary>Plays until the player leaves.</summary>
    public void Run()
    {
        double next = 0;
        var clock = Stopwatch.StartNew();
        double? leftAt = null;
        while (leftAt == null || (_stage.Lifecycle.HasLastWork && clock.Elapsed.TotalSeconds - leftAt < LongestFarewell))
        {
            _events.Read();
            _stage.Frame();
            if (_stage.NeedsDraw && !_stage.Lifecycle.IsPaused)
                Show();
            if (_stage.Lifecycle.IsQuitting)
                leftAt ??= clock.Elapsed.TotalSeconds;
            double rate = _stage.Lifecycle.IsPaused ? PausedFrameRate : Math.Min(FrameRateCap, RefreshRate);
            next = Math.Max(next + 1 / rate, clock.Elapsed.TotalSeconds);
            SDL_DelayNS((ulong)((next - clock.Elapsed.TotalSeconds) * 1e9));
        }
    }

    /// <summary>Paints the stage now.</summary>
    public void Show()
    {
        CanvasFit fit = Fit;
        SKCanvas canvas = _screen.Begin();
        canvas.Clear(Backdrop);
        int state = canvas.Save();
        canvas.Translate(fit.Left, fit.Top);
        canvas.Scale(fit.Scale);
        canvas.ClipRect(new SKRect(0, 0, _stage.Size.X, _stage.Size.Y));
        _stage.Draw(canvas);
        canvas.RestoreToCount(state);
        _screen.End();
    }

    public override void StartTextInput(Vector2 caret, float lineHeight)
    {
        CanvasFit fit = Fit;
        Vector2 top = fit.ToWindow(caret + new Vector2(0, lineHeight), _stage.Size);
        var area = new SDL_Rect { x = (int)top.X, y = (int)top.Y, w = 1, h = (int)(lineHeight * fit.Scale / fit.Density) };
        SDL_SetTextInputArea(_screen.Window, &area, 0);
        if (!SDL_TextInputActive(_screen.Window))
            SDL_StartTextInput(_screen.Window);
    }

    public override void StopTextInput() => SDL_StopTextInput(_screen.Window);

    public void Dispose()
    {
        _screen.Dispose();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    internal void ToggleFullScreen()
    {
        bool full = (SDL_GetWindowFlags(_screen.Window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        SDL_SetWindowFullscreen(_screen.Window, !full);
    }

    /// <summary>Beside the canvas: the dark of the game's own shadows.</summary>
    private static SKColor Backdrop => new(0x22, 0x19, 0x26);
}
