namespace Solvira.Home.Story;

/// <summary>Everything that shows or sounds with one line.</summary>
public sealed class StoryDialogueModel
{
    public string StoryId { get; set; } = "";

    /// <summary>The player has been asked and guided before; it doesn't happen again.</summary>
    public bool IsReplay { get; set; }

    /// <summary>"user" is the player; empty when nobody speaks.</summary>
    public string MainCharacterId { get; set; } = "";

    public string MainCharacterName { get; set; } = "";

    public string Dialogue { get; set; } = "";

    public string SystemEventId { get; set; } = "";

    public string EffectId { get; set; } = "";

    public string SfxId { get; set; } = "";

    public string PopupImageId { get; set; } = "";

    public string PrayerId { get; set; } = "";

    public bool ClearOtherCharacters { get; set; }

    public string[] ClearSpecificCharacters { get; set; } = [];

    public string FontStyle { get; set; } = "";

    public bool BackgroundBlackOut { get; set; }

    public bool HideCharacterName { get; set; }

    public bool CharacterSilhouette { get; set; }

    public Sprite? MainCharacterImage { get; set; }

    public CharacterPosition SpeakingPosition { get; set; }

    public Sprite? BackgroundImage { get; set; }

    public SoundClip? SpeakingAudio { get; set; }
}
