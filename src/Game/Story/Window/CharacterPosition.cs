namespace Solvira.Home.Story;

/// <summary>Where somebody stands in a scene.</summary>
public enum CharacterPosition
{
    /// <summary>Nowhere: only their voice is there.</summary>
    None = 0,
    Center = 1,
    Left = 2,
    Right = 3,
}
