namespace Solvira.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>One line a message. Where the lines go is up to who listens to <see cref="Written"/>.</summary>
public static class Log
{
    public static event Action<LogLevel, string>? Written;

    public static void Info(string message) => Written?.Invoke(LogLevel.Info, message);

    public static void Warning(string message) => Written?.Invoke(LogLevel.Warning, message);

    public static void Error(string message, Exception? error = null) =>
        Written?.Invoke(LogLevel.Error, error == null ? message : $"{message}: {error}");
}
