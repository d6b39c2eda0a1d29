namespace Solvira.Core.Messages.Memories;

/// <summary>The memories scene made its widgets.</summary>
public sealed class MemoriesWidgetsLoaded : IMessage;
