namespace Solvira.UI.Audio;

/// <summary>Whose volume a slider changes.</summary>
public enum AudioType
{
    SystemAudio = 0,
    ComponentAudio = 1,
    CharacterAudio = 2,
}

public enum SfxSoundType
{
    Button = 0,
    ButtonClick = 1,
    CloseButton = 2,
    Send = 3,
    Selection = 4,
    StageClear = 5,
    ChapterClear = 6,
    Merge = 7,
    Throw = 8,
}

/// <summary>The music. A track's name begins with the scene, or with the character, to which it belongs.</summary>
public enum BGMType
{
    Home01 = 0,
    Home02 = 1,
    Title01 = 2,
    Title02 = 3,
    Store01 = 4,
    Store02 = 5,
    MergeGame01 = 6,
    MergeGame02 = 7,
    MergeGame03 = 8,
    MergeGame04 = 9,
    ThemeDiego01 = 10,
    ThemeDiego02 = 11,
    ThemeEthan01 = 12,
    ThemeEthan02 = 13,
    ThemeMaster01 = 14,
    ThemeMaster02 = 15,
    ThemeMomo01 = 16,
    ThemeMomo02 = 17,
    ThemeEna01 = 18,
    ThemeEna02 = 19,
    ThemeZeki01 = 20,
    ThemeZeki02 = 21,
    ThemeVive8zo01 = 22,
    ThemeVive8zo02 = 23,
}
