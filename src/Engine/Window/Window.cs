using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Solvira.Engine;

/// <summary>How the window opens.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "Solvira";

    /// <summary>0: as large as the display comfortably shows.</summary>
    public int Width { get; init; }

    /// <summary>0: as large as the display comfortably shows.</summary>
    public int Height { get; init; }

    /// <summary>Paints on the processor even when there is a graphics card.</summary>
    public bool Software { get; init; }
}

/// <summary>There is no display, or it refuses a window. The message is for the player.</summary>
public sealed class NoDisplayException(string message) : Exception(message);

/// <summary>The window on the player's screen: shows a stage, brings it the input, and keeps its frames coming.</summary>
public sealed unsafe class Window : Platform, IDisposable
{
    /// <summary>Behind everything: the dark of the game's own shadows.</summary>
    public static readonly SKColor Backdrop = new(0x22, 0x19, 0x26);

    /// <summary>How long the last saves may take when the player leaves.</summary>
    private static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(5);

    /// <summary>No frame takes that long: the machine must have slept.</summary>
    private static readonly TimeSpan Sleep = TimeSpan.FromSeconds(10);

    private const int SmallestSide = 160;

    private readonly Stage _stage;
    private readonly WindowEvents _events;
    private readonly IScreen _screen;
    private readonly GCHandle _self;
    private readonly Surroundings _surroundings = new();
    private bool _isShown;

    public Window(Stage stage, WindowOptions options)
    {
        _stage = stage;
        // The game draws what an input method is working on; the system shows its candidates.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_APP_NAME, options.Title);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoDisplayException($"Solvira needs a display to play on, and there is none ({SDL_GetError()}).");
        _screen = Open(options.Width > 0 && options.Height > 0 ? options : FitDisplay(options));
        SDL_SetWindowMinimumSize(Handle, SmallestSide, SmallestSide);
        _self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Watch, GCHandle.ToIntPtr(_self));
        _events = new WindowEvents(stage, this);
        stage.Platform = this;
        Log.Info($"[Window] {_screen.Description}");
    }

    public override float RefreshRate
    {
        get
        {
            SDL_DisplayMode* mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(Handle));
            return mode == null || mode->refresh_rate <= 0 ? base.RefreshRate : mode->refresh_rate;
        }
    }

    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    internal SDL_Window* Handle => _screen.Window;

    /// <summary>Where the canvas lies in the window.</summary>
    internal CanvasFit Fit
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(Handle, &width, &height);
            return CanvasFit.Inside(width, height, _stage.Size, SDL_GetWindowPixelDensity(Handle));
        }
    }

    private bool IsVisible => (SDL_GetWindowFlags(Handle) & (SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) == 0;

    private double FrameRate
    {
        get
        {
            // Where the display sets the pace, resting to the moment would now and then miss a picture.
            float display = RefreshRate;
            return _screen.WaitsForDisplay && FrameRateCap > display - 1 ? display * 1.1 : Math.Min(FrameRateCap, display);
        }
    }

    /// <summary>Tells the player why there is no game. On Windows and a Mac nobody sees what a program with a window writes.</summary>
    public static void Apologise(string reason)
    {
        Console.Error.WriteLine(reason);
        if (!OperatingSystem.IsLinux())
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Solvira", reason, null);
    }

    /// <summary>Plays until the player leaves.</summary>
    public void Run()
    {
        using PosixSignalRegistration ended = QuitOn(PosixSignal.SIGTERM), interrupted = QuitOn(PosixSignal.SIGINT);
        // The player started the game again, or followed a link: it belongs in front.
        Links.Activated += _ => SDL_RaiseWindow(Handle);
        var pace = new FramePace(_stage);
        DateTimeOffset last = TimeProvider.System.GetUtcNow();
        while (!_stage.Lifecycle.IsQuitting)
        {
            Step();
            bool moves = _stage.NeedsDraw && (IsVisible || !_isShown);
            if (moves)
                Show();
            pace.Rest(moves || _stage.Pointers.AnyDown, FrameRate);
            DateTimeOffset now = TimeProvider.System.GetUtcNow();
            if (now - last > Sleep)
                _events.ReportSleep();
            last = now;
        }

        SayFarewell();
    }

    /// <summary>Brings in what happened to the window, and plays one frame.</summary>
    internal void Step()
    {
        _events.Read();
        _stage.Frame();
    }

    /// <summary>Paints the stage now.</summary>
    public void Show()
    {
        if (!_isShown)
        {
            // The first picture takes longest, and nobody should look at an empty window meanwhile.
            _isShown = true;
            Paint();
            SDL_ShowWindow(Handle);
            _stage.NeedsDraw = true;
        }

        Paint();
    }

    public override void CopyFile(string path)
    {
        if (!ClipboardFile.Copy(Path.GetFullPath(path)))
            base.CopyFile(path);
    }

    public override void StartTextInput(Vector2 caret, float lineHeight)
    {
        CanvasFit fit = Fit;
        Vector2 top = fit.ToWindow(caret + new Vector2(0, lineHeight), _stage.Size);
        var area = new SDL_Rect { x = (int)top.X, y = (int)top.Y, w = 1, h = (int)(lineHeight * fit.Scale / fit.Density) };
        SDL_SetTextInputArea(Handle, &area, 0);
        if (!SDL_TextInputActive(Handle))
            SDL_StartTextInput(Handle);
    }

    public override void StopTextInput() => SDL_StopTextInput(Handle);

    public override void ShowIcon(SKImage picture)
    {
        using var pixels = new SKBitmap(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        picture.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        SDL_Surface* surface = SDL_CreateSurfaceFrom(pixels.Width, pixels.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(Handle, surface);
        SDL_DestroySurface(surface);
    }

    public override ISoundOutput? OpenSound(SoundFeed feed) => SoundDevice.Open(feed);

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(_self));
        _self.Free();
        _surroundings.Dispose();
        _screen.Dispose();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    protected override bool Open(Uri address) => SDL_OpenURL(address.AbsoluteUri);

    protected override string FolderFor(bool videos) =>
        Environment.GetFolderPath(videos ? Environment.SpecialFolder.MyVideos : Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify);

    internal void ToggleFullScreen()
    {
        bool full = (SDL_GetWindowFlags(Handle) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        SDL_SetWindowFullscreen(Handle, !full);
    }

    /// <summary>Paints what changed, where the screen still holds the rest.</summary>
    private void Paint()
    {
        CanvasFit fit = Fit;
        SKCanvas canvas = _screen.Begin(out bool holdsLast);
        SKRectI all = canvas.DeviceClipBounds, changed = all;
        bool changedAll = _stage.NeedsDraw && _stage.Changed == _stage.Everything;
        int state = canvas.Save();
        if (holdsLast && _stage.NeedsDraw && !changedAll)
        {
            canvas.ClipRect(fit.ToPixels(_stage.Changed));
            changed = canvas.DeviceClipBounds;
        }

        canvas.Clear(Backdrop);
        if (fit.HasRoom)
            _surroundings.Draw(canvas, fit, _stage);
        canvas.Translate(fit.Left, fit.Top);
        canvas.Scale(fit.Scale);
        canvas.ClipRect(new SKRect(0, 0, _stage.Size.X, _stage.Size.Y));
        _stage.Draw(canvas);
        canvas.RestoreToCount(state);
        if (fit.HasRoom && _surroundings.Follow(canvas.Surface, fit, _stage, changedAll))
        {
            changed = all;
            canvas.Save();
            canvas.ClipRect(fit.ToPixels(new SKRect(0, 0, _stage.Size.X, _stage.Size.Y)), SKClipOperation.Difference);
            _surroundings.Draw(canvas, fit, _stage);
            canvas.Restore();
        }

        _screen.End(changed);
    }

    private static IScreen Open(WindowOptions options)
    {
        const SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        return (options.Software ? null : GlScreen.TryOpen(options, flags)) ?? (IScreen)new SoftwareScreen(options, flags);
    }

    /// <summary>Nine tenths of the height that the system's own bars leave, in the canvas's shape.</summary>
    private WindowOptions FitDisplay(WindowOptions options)
    {
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free))
            free = new SDL_Rect { w = 1920, h = 1080 };
        float scale = .9f * MathF.Min(free.h / _stage.Size.Y, free.w / _stage.Size.X);
        return options with { Width = (int)(_stage.Size.X * scale), Height = (int)(_stage.Size.Y * scale) };
    }

    /// <summary>Some systems keep the loop waiting while the player drags the window's edge. The picture follows all the same.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint self, SDL_Event* e)
    {
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 != 0)
        {
            var window = (Window)GCHandle.FromIntPtr(self).Target!;
            window._stage.NeedsDraw = true;
            window.Show();
        }

        return true;
    }

    /// <summary>Whoever ends the program from outside, as the system does at its own end, gets a proper farewell too.</summary>
    private PosixSignalRegistration QuitOn(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = true;
        _stage.Scheduler.Post(_stage.Lifecycle.Quit);
    });

    /// <summary>Picture and sound are gone at once; the last saves may take a while.</summary>
    private void SayFarewell()
    {
        SDL_HideWindow(Handle);
        _stage.Sounds.StopOutput();
        var patience = Stopwatch.StartNew();
        while (_stage.Lifecycle.HasLastWork && patience.Elapsed < LongestFarewell)
        {
            Step();
            Thread.Sleep(5);
        }
    }
}
