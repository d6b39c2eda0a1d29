using Solvira.Story.Tables;

namespace Solvira.Home.Character;

/// <summary>A background that a character may have.</summary>
/// <param name="IsSelected">Whether it is shown now.</param>
/// <param name="IsLocked">Whether the story has not come there yet.</param>
public sealed record CharacterBackgroundItemSet(BackgroundStructItem Item, bool IsSelected, bool IsLocked);
