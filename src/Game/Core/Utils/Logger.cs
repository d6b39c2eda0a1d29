/*
 * Prefixes the message with the stage clock's time to the millisecond, as in "[2026-05-04
 * 09:05:07.120] text", and passes it to the engine's log.
 */
namespace Solvira.Core.Utils;

/// <summary>Log lines that carry the local time themselves.</summary>
public static class Logger
{
    public static void Log(string message) => Engine.Log.Info(Stamp(message));

    public static void LogWarning(string message) => Engine.Log.Warning(Stamp(message));

    public static void LogError(string message) => Engine.Log.Error(Stamp(message));

    private static string Stamp(string message) => $"[{Stage.Current.Clock.Now:yyyy-MM-dd HH:mm:ss.fff}] {message}";
}
