namespace Solvira.Home;

/// <summary>What the home screen shows.</summary>
public enum HomeCanvasType
{
    Lobby = 0,
    Dialogue = 1,
    Character = 2,
}
