using System.Text.Json;
using Solvira.Core.Localization;
using Solvira.Core.UserData;

namespace Solvira.Core.Story;

/// <summary>A scene of a story as the workshop makes it from its text file: its lines, and what they say in every language.</summary>
public sealed class StoryConfig
{
    public string StoryId { get; init; } = "";

    /// <summary>In playing order.</summary>
    public IReadOnlyList<StoryDialogueEntry> Entries { get; init; } = [];

    /// <summary>The scene's part of each table of texts.</summary>
    public IReadOnlyDictionary<string, string> Texts { get; init; } = new Dictionary<string, string>();

    private static readonly JsonSerializerOptions Format = new() { PropertyNamingPolicy = new AssetNaming() };

    private static IUserProfileService Profile => DiContainer.Get<IUserProfileService>()!;

    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    /// <summary>Reads a scene and makes its texts known.</summary>
    public static StoryConfig Read(string json)
    {
        StoryConfig config = JsonSerializer.Deserialize<StoryConfig>(json, Format)!;
        foreach ((string table, string texts) in config.Texts)
            TextTables.Add(TextTable.Parse(table, texts));
        return config;
    }

    public string[] GetAllPopupImageKeys() => Collect(static entry => entry.GetPopupImageKey());

    public string[] GetAllNameplateImageKeys() => Collect(static entry => entry.GetNameplateImageKey());

    public string[] GetAllBackgroundImageKeys() => Collect(static entry => entry.GetBackgroundImageKey());

    public string[] GetAllSpeakingCharacterImageKeys() => Collect(static entry => entry.GetSpeakingCharacterImageKey(GenderOf(entry)));

    public string[] GetAllSpakingCharacterAudioKeys() =>
        Collect(static entry => entry.GetSpeakingCharacterAudioKey(LanguageSettingHelper.GetVoiceInitialFor(Settings.VoiceLanguage), GenderOf(entry)));

    /// <summary>Only the player has a picture for each gender.</summary>
    internal static string GenderOf(StoryDialogueEntry entry) => entry.MainCharacterId == "user" ? Profile.UserGenderString : "";

    private string[] Collect(Func<StoryDialogueEntry, string> keyOf) => [.. Entries.Select(keyOf).Where(static key => key != "").Distinct()];
}
