namespace Solvira.Engine;

/// <summary>Values on their way to others, moved on once a frame.</summary>
public sealed class Tweens(Clock clock)
{
    internal void Update() => _ = clock;
}
