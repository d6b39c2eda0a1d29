using Solvira.Home.Story;

namespace Solvira.Core.Story;

/// <summary>One line of a scene: what is said, by whom, where, and what else happens meanwhile. Empty texts mean nothing of the kind.</summary>
public sealed class StoryDialogueEntry
{
    public string StoryId { get; set; } = "";

    /// <summary>The key of the line's text.</summary>
    public string EntryId { get; set; } = "";

    public int Order { get; set; }

    /// <summary>What the player is asked, joined by ", ".</summary>
    public string SystemEventId { get; set; } = "";

    public string EffectId { get; set; } = "";

    public string SfxId { get; set; } = "";

    public string PopupImageId { get; set; } = "";

    /// <summary>What the player reads after the line, joined by ", ".</summary>
    public string PrayerId { get; set; } = "";

    public bool ClearOtherCharacters { get; set; }

    /// <summary>Who leaves before the line; "o" is everybody.</summary>
    public string[]? ClearSpecificCharacters { get; set; }

    public string FontStyle { get; set; } = "";

    public string BackgroundInitial { get; set; } = "";

    public string BackgroundTimeInitial { get; set; } = "";

    public int BackgroundLevel { get; set; }

    public string BackgroundSkinInitial { get; set; } = "";

    public bool BackgroundBlackOut { get; set; }

    public bool HideCharacterName { get; set; }

    public bool CharacterSilhouette { get; set; }

    /// <summary>"user" is the player.</summary>
    public string MainCharacterId { get; set; } = "";

    public string MainCharacterEmotion { get; set; } = "";

    public string MainCharacterSkinInitial { get; set; } = "";

    public string SubCharacterId { get; set; } = "";

    public string SubCharacterEmotion { get; set; } = "";

    public string SubCharacterSkinInitial { get; set; } = "";

    public CharacterPosition SpeakingPosition { get; set; }

    public string HighlightId { get; set; } = "";

    public string GetPopupImageKey() => PopupImageId is "" or "none" ? "" : "Stories/images/Popup/" + PopupImageId;

    public string GetNameplateImageKey() => MainCharacterId == "" ? "" : "StoryNameplate_" + MainCharacterId;

    public string GetBackgroundImageKey() => BackgroundInitial == "" || BackgroundTimeInitial == "" || BackgroundSkinInitial == ""
        ? ""
        : $"Backgrounds/{BackgroundInitial}_{BackgroundTimeInitial}_{BackgroundLevel:D2}_{BackgroundSkinInitial}";

    public string GetSpeakingCharacterImageKey(string gender) =>
        MainCharacterId == "" ? "" : $"{WithGender(gender)}_{MainCharacterEmotion}_{MainCharacterSkinInitial}";

    public string GetSpeakingCharacterAudioKey(string langInitial, string gender) =>
        MainCharacterId == "" ? "" : $"voice-{Order:D3}-{WithGender(gender)}-{langInitial}";

    private string WithGender(string gender) => gender == "" ? MainCharacterId : $"{MainCharacterId}_{gender}";
}
