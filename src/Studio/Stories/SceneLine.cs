using System.Text.Json.Serialization;

namespace Solvira.Studio.Stories;

/// <summary>One line of a scene, with the names and values that the game's own record of it has.</summary>
internal sealed record SceneLine
{
    public required string StoryId { get; init; }

    public string EntryId => $"{StoryId}_{Order:000}";

    public required int Order { get; init; }

    public string SystemEventId { get; init; } = "";

    public string EffectId { get; init; } = "";

    public string SfxId { get; init; } = "";

    public string PopupImageId { get; init; } = "";

    public string PrayerId { get; init; } = "";

    public bool ClearOtherCharacters { get; init; }

    public IReadOnlyList<string> ClearSpecificCharacters { get; init; } = [];

    public string FontStyle { get; init; } = "default";

    public string BackgroundInitial { get; init; } = "";

    public string BackgroundTimeInitial { get; init; } = "";

    public int BackgroundLevel { get; init; }

    public string BackgroundSkinInitial { get; init; } = "";

    public bool BackgroundBlackOut { get; init; }

    public bool HideCharacterName { get; init; }

    public bool CharacterSilhouette { get; init; }

    public string MainCharacterId { get; init; } = "";

    public string MainCharacterEmotion { get; init; } = "";

    public string MainCharacterSkinInitial { get; init; } = "";

    /// <summary>0 is nowhere, 1 the middle, 2 the left, 3 the right.</summary>
    public int SpeakingPosition { get; init; }

    public string HighlightId { get; init; } = "";

    /// <summary>What is said. A line that only points has none.</summary>
    [JsonIgnore]
    public Texts Texts { get; init; } = new Dictionary<string, string>();
}
