namespace Solvira.Core.Utils;

/// <summary>What the player does and how a start went, as named events.</summary>
public static class Analytics
{
    public static void LogEvent(string name) => Log.Info("[Analytics] LogEvent: " + name);
}
