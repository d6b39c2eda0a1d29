namespace Solvira.UI.Audio;

public enum SfxSoundType
{
    Button = 0,
    ButtonClick = 1,
    CloseButton = 2,
    Send = 3,
    Selection = 4,
    StageClear = 5,
    ChapterClear = 6,
}

/// <summary>Plays the music and the short effects of the whole game.</summary>
public sealed class AudioManager : Component
{
    public static AudioManager? Instance { get; private set; }

    public void PlaySfxSound(SfxSoundType type)
    {
    }

    public void PlaySceneBGM(string sceneName, bool random, bool loop, float interval)
    {
    }

    public void PlayCharacterThemeBGM(bool random, bool loop)
    {
    }

    protected override void Created() => Instance = this;
}
