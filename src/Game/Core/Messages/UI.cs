namespace Solvira.Core.Messages.UI;

/// <summary>A line for the debug overlay.</summary>
public sealed class EventLogMessage : IMessage
{
    public string Message { get; set; } = "";
}

/// <summary>Covers the screen while scenes change.</summary>
public sealed class ShowLoadingScreen : IMessage;

/// <summary>The new scene is ready to be seen.</summary>
public sealed class HideLoadingScreen : IMessage;

/// <summary>Shows the overlay for longer work within a scene.</summary>
public sealed class ShowSubLoadingScreen : IMessage;

/// <summary>Ends the work that <see cref="ShowSubLoadingScreen"/> announced.</summary>
public sealed class HideSubLoadingScreen : IMessage;
