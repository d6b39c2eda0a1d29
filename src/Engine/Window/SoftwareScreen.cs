/*
 * Lets Skia paint on the processor into the surface that SDL keeps for the window, without a
 * buffer between. Begin wraps that memory and keeps the wrapper as long as the memory stays the
 * same; End then sends only the painted rectangle to the display. Window uses it when asked to, or
 * when GlScreen finds no usable card.
 */
using SDL;
using static SDL.SDL3;

namespace Solvira.Engine;

/// <summary>Paints on the processor, straight into the window's own memory.</summary>
internal sealed unsafe class SoftwareScreen : IScreen
{
    private SKSurface? _surface;
    private nint _pixels;
    private (int Width, int Height) _size;

    public SoftwareScreen(WindowOptions options, SDL_WindowFlags flags)
    {
        // Must be set before the window's surface is first fetched, or SDL may route it through
        // the graphics card.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        Window = SDL_CreateWindow(options.Title, options.Width, options.Height, flags);
        if (Window == null)
            throw new NoDisplayException($"The display refuses a window ({SDL_GetError()}).");
    }

    public SDL_Window* Window { get; }

    public string Description => "painting on the processor";

    public bool WaitsForDisplay => false;

    public SKCanvas Begin(out bool holdsLast)
    {
        SDL_Surface* memory = SDL_GetWindowSurface(Window);
        if (memory == null)
            throw new NoDisplayException($"The window has no surface ({SDL_GetError()}).");
        // SDL may replace the memory, for instance after a resize. Only the same address and size
        // prove that the last picture is still there; otherwise all is painted again.
        holdsLast = _surface != null && memory->pixels == _pixels && _size == (memory->w, memory->h);
        if (holdsLast)
            return _surface!.Canvas;
        _surface?.Dispose();
        _pixels = memory->pixels;
        _size = (memory->w, memory->h);
        // Skia borrows the memory and does not free it. The pitch counts the bytes of a row, which
        // may be more than width times pixel size.
        _surface = SKSurface.Create(new SKImageInfo(memory->w, memory->h, ColorsOf(memory->format), SKAlphaType.Opaque), memory->pixels, memory->pitch)
            ?? throw new NoDisplayException("The window's memory cannot be painted on.");
        return _surface.Canvas;
    }

    public void End(SKRectI changed)
    {
        var area = new SDL_Rect { x = changed.Left, y = changed.Top, w = changed.Width, h = changed.Height };
        SDL_UpdateWindowSurfaceRects(Window, &area, 1);
    }

    public void Dispose()
    {
        // The wrapper goes first, because the memory under it belongs to the window.
        _surface?.Dispose();
        SDL_DestroyWindow(Window);
    }

    /// <summary>
    /// SDL names the channels from the highest bit, Skia by their order in memory. On a
    /// little-endian machine XRGB 0x00112233 lies as 33 22 11 00, which is blue, green, red:
    /// Bgra8888.
    /// </summary>
    private static SKColorType ColorsOf(SDL_PixelFormat format) => format switch
    {
        SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_RGB565 => SKColorType.Rgb565,
        _ => throw new NoDisplayException($"Solvira cannot paint on a display with {format}. Sixteen million colours would do."),
    };
}
