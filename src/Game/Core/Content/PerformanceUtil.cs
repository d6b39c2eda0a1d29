namespace Solvira.Core.Utils;

/// <summary>Chooses how finely characters are drawn where the player has not chosen.</summary>
public static class PerformanceUtil
{
    private const int MemoryForHigh = 4000;

    private static bool _isCalculateQualityLevelOnce;

    public static QualityLevel QualityLevel { get; private set; } = QualityLevel.High;

    public static void CalculateQualityLevel()
    {
        if (_isCalculateQualityLevelOnce)
            return;
        Analytics.LogEvent("calculate_device_quality_level");
        QualityLevel = LevelFor(GetMemoryHeapSize());
        _isCalculateQualityLevelOnce = true;
    }

    /// <summary>The memory that the game may use, in megabytes.</summary>
    public static int GetMemoryHeapSize() => Device.MemoryInMegabytes;

    internal static QualityLevel LevelFor(int megabytes) => megabytes < MemoryForHigh ? QualityLevel.Medium : QualityLevel.High;
}
