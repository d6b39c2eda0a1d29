using SDL;

namespace Solvira.Engine;

/// <summary>The window's pixels.</summary>
internal unsafe interface IScreen : IDisposable
{
    /// <summary>The window, still hidden: it appears with its first picture.</summary>
    SDL_Window* Window { get; }

    /// <summary>Who paints, for the log.</summary>
    string Description { get; }

    /// <summary>Whether <see cref="End"/> lasts until the display shows the picture.</summary>
    bool WaitsForDisplay { get; }

    /// <summary>The canvas for the next picture.</summary>
    /// <param name="holdsLast">Whether the last picture is still on it, so that only changes need be painted.</param>
    SKCanvas Begin(out bool holdsLast);

    /// <summary>Puts the picture on the display.</summary>
    /// <param name="changed">The pixels that were painted.</param>
    void End(SKRectI changed);
}
