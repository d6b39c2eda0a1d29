/*
 * Shows the window's pictures through OpenGL, with Skia painting straight into the window's
 * framebuffer. TryOpen builds window, context and Skia in that order, and takes them down again
 * when one of them fails, so that Window can turn to SoftwareScreen. After that each picture is a
 * Begin, the painting, and an End that swaps the buffers.
 */
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Solvira.Engine;

/// <summary>Paints with the graphics card.</summary>
internal sealed unsafe class GlScreen : IScreen
{
    private const int Rgba8 = 0x8058;
    private const int Renderer = 0x1F01;

    /// <summary>Drivers that only pretend to be a card are several times slower than painting on the processor.</summary>
    private static readonly string[] Pretenders = ["llvmpipe", "softpipe", "swrast", "software", "gdi generic", "basic render"];

    private readonly SDL_GLContextState* _context;
    private readonly GRContext _skia;
    private readonly string _renderer;
    private GRBackendRenderTarget? _target;
    private SKSurface? _surface;
    private (int Width, int Height) _size;

    private GlScreen(SDL_Window* window, SDL_GLContextState* context, GRContext skia, string renderer)
    {
        Window = window;
        _context = context;
        _skia = skia;
        _renderer = renderer;
        // 128 << 20 is 134,217,728 bytes, or 128 MiB, for textures and other resources that Skia
        // keeps for reuse.
        _skia.SetResourceCacheLimit(128 << 20);
    }

    public SDL_Window* Window { get; }

    public string Description => "painting with " + _renderer;

    /// <summary>
    /// The initializer runs before the constructor's body and acts on the current context, which
    /// TryOpen has just created. False means that the driver refused to wait, and then Window paces
    /// the frames by itself.
    /// </summary>
    public bool WaitsForDisplay { get; } = SDL_GL_SetSwapInterval(1);

    /// <summary>Opens a window on the graphics card, or answers null when there is none worth using.</summary>
    public static GlScreen? TryOpen(WindowOptions options, SDL_WindowFlags flags)
    {
        // SDL reads these attributes when it creates the window and the context, so they must come
        // first. The eight stencil bits match those told to Skia in Begin.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_Window* window = SDL_CreateWindow(options.Title, options.Width, options.Height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window == null)
            return null;

        SDL_GLContextState* context = SDL_GL_CreateContext(window);
        string renderer = context == null ? "" : ReadRenderer();
        // An empty name means that there is no context or that it gave no name. A name such as
        // "llvmpipe (LLVM)" contains a pretender, so it too leads to null and the window is given
        // up.
        GRContext? skia = renderer.Length == 0 || Pretenders.Any(name => renderer.Contains(name, StringComparison.OrdinalIgnoreCase)) ? null : CreateSkia();
        if (skia == null)
        {
            if (context != null)
                SDL_GL_DestroyContext(context);
            SDL_DestroyWindow(window);
            return null;
        }

        return new(window, context, skia, renderer);
    }

    public SKCanvas Begin(out bool holdsLast)
    {
        // After a swap the content of the back buffer is undefined, so the whole picture must be
        // painted each time.
        holdsLast = false;
        int width, height;
        SDL_GetWindowSizeInPixels(Window, &width, &height);
        // Pixels, not window points: the framebuffer is wrapped anew only when its size changes.
        if (_surface != null && _size == (width, height))
            return _surface.Canvas;
        _surface?.Dispose();
        _target?.Dispose();
        _size = (width, height);
        // Framebuffer 0 is the window itself, here with no multisampling. OpenGL counts rows from
        // the bottom, hence the origin of the surface below.
        _target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        _surface = SKSurface.Create(_skia, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new NoDisplayException("The graphics card refuses to paint on the window.");
        return _surface.Canvas;
    }

    public void End(SKRectI changed)
    {
        // Skia collects its drawing commands; they must reach OpenGL before the swap. The changed
        // area plays no part, as the swap shows the whole buffer.
        _skia.Flush();
        SDL_GL_SwapWindow(Window);
    }

    public void Dispose()
    {
        // Skia frees its OpenGL objects through the context, so it goes before the context, and
        // the window goes last.
        _surface?.Dispose();
        _target?.Dispose();
        _skia.Dispose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(Window);
    }

    private static string ReadRenderer()
    {
        // Needs a current context; without the function or a name the answer is empty, which
        // TryOpen takes as a refusal.
        var getString = (delegate* unmanaged<int, byte*>)SDL_GL_GetProcAddress("glGetString"u8);
        return getString == null ? "" : Marshal.PtrToStringUTF8((nint)getString(Renderer)) ?? "";
    }

    private static GRContext? CreateSkia()
    {
        // Some systems hand out stubs for names that begin with "egl"; calling one of them ends the program.
        GRGlInterface? gl = GRGlInterface.Create(static name => name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name));
        return gl == null ? null : GRContext.CreateGl(gl);
    }
}
