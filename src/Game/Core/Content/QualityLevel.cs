namespace Solvira.Core.Utils;

/// <summary>How finely characters are drawn. The lower-case names end the keys of their bundles.</summary>
public enum QualityLevel
{
    Low = 10,
    Medium = 20,
    High = 30,
}
