using SDL;

namespace Solvira.Engine;

/// <summary>The window's pixels.</summary>
internal unsafe interface IScreen : IDisposable
{
    SDL_Window* Window { get; }

    /// <summary>Who paints, for the log.</summary>
    string Description { get; }

    /// <summary>The canvas for the next picture.</summary>
    SKCanvas Begin();

    /// <summary>Puts the picture on the display.</summary>
    void End();
}
