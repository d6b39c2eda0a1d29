namespace Solvira.Core.Utils;

/// <summary>The scenes of the game. Their names are also their keys in the content catalogue.</summary>
public enum SceneType
{
    Title = 0,
    Home = 1,
    MergeGame = 2,
    Memories = 3,
    Store = 4,

    /// <summary>Stands for the first of the dated skin stores.</summary>
    SkinStore = 5,
    CharacterProfile = 6,
    Xmas2025SkinStore = 7,
    C2601SkinStore = 8,
    V2602SkinStore = 9,
    T2603SkinStore = 10,
    F2604SkinStore = 11,
    O2605SkinStore = 12,
    R2606SkinStore = 13,
    U2607SkinStore = 14,
    R2608SkinStore = 15,
    H2610SkinStore = 16,
}
