using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Store;

namespace Solvira.Home.Story;

/// <summary>What must be at hand before a line is shown.</summary>
internal sealed record LineAssets(SoundClip? Voice, Sprite? Speaker, Sprite? Background);

/// <summary>Fetches what the next lines need while the player reads, so that a tap never waits.</summary>
internal sealed class LinesAhead
{
    private const int Count = 4;

    private readonly Dictionary<StoryDialogueEntry, Task<LineAssets>> _lines = [];

    /// <summary>Fetches what a scene begins with, so that its window opens with a line in it. The others follow while it is read.</summary>
    public static Task LoadFirst(StoryConfig? scene) => Task.WhenAll(scene?.Entries.Take(2).Select(Load) ?? []);

    /// <summary>What a line needs. Those after it are fetched too, those before it are forgotten.</summary>
    public async Task<LineAssets> Load(IReadOnlyList<StoryDialogueEntry> entries, int index)
    {
        StoryDialogueEntry[] wanted = [.. entries.Skip(index).Take(Count)];
        foreach (StoryDialogueEntry passed in _lines.Keys.Except(wanted).ToArray())
            Forget(passed).Forget();
        foreach (StoryDialogueEntry entry in wanted)
        {
            if (!_lines.ContainsKey(entry))
                _lines[entry] = Load(entry);
        }

        Task<LineAssets> line = _lines[entries[index]];
        if (!line.IsCompleted)
            await LoadingManager.ShowSubLoading(() => line);
        return await line;
    }

    /// <summary>Fetches everything anew: the player looks or sounds different now.</summary>
    public void Forget()
    {
        foreach (StoryDialogueEntry entry in _lines.Keys.ToArray())
            Forget(entry).Forget();
    }

    /// <summary>Nobody hears a voice twice, and those of a chapter would fill the memory. Pictures forget their pixels by themselves.</summary>
    private async Task Forget(StoryDialogueEntry entry)
    {
        if (_lines.Remove(entry, out Task<LineAssets>? line) && (await line).Voice is { } voice)
            AddressablesUtil.Release(voice);
    }

    private static async Task<LineAssets> Load(StoryDialogueEntry entry)
    {
        Task<SoundClip?> voice = LoadVoice(entry);
        Task<Sprite?> speaker = LoadSpeaker(entry);
        Task<Sprite?> background = LoadPicture(entry.GetBackgroundImageKey());
        // The window asks for these itself, and finds them at hand.
        await Task.WhenAll(
            LoadPicture(entry.GetNameplateImageKey()), LoadPicture(entry.GetPopupImageKey()),
            AddressablesUtil.LoadAsset<SoundClip>(AddressableKeyFormatter.GetStorySfxKey(entry.SfxId)));
        return new(await voice, await speaker, await background ?? await LoadPicture("Backgrounds/main"));
    }

    /// <summary>A picture stays loaded, but its pixels are forgotten when it was not seen for a while.</summary>
    private static async Task<Sprite?> LoadPicture(string key)
    {
        Sprite? picture = await AddressablesUtil.LoadAsset<Sprite>(key);
        if (picture != null)
            await picture.Prepare();
        return picture;
    }

    /// <summary>Somebody as they will be seen: in the light of their place.</summary>
    private static async Task<Sprite?> LoadSpeaker(StoryDialogueEntry entry)
    {
        Sprite? speaker = await AddressablesUtil.LoadAsset<Sprite>(entry.GetSpeakingCharacterImageKey(StoryConfig.GenderOf(entry)));
        if (speaker != null)
            await (await PlaceLight.At(entry.GetBackgroundImageKey())).On(speaker).Prepare();
        return speaker;
    }

    /// <summary>Plays without the voices that the player did not download, and of those characters who must be bought first.</summary>
    private static async Task<SoundClip?> LoadVoice(StoryDialogueEntry entry)
    {
        IPurchaseCharacterService characters = DiContainer.Get<IPurchaseCharacterService>()!;
        if (entry.MainCharacterId == "" || (characters.PurchasableCharacterIds.Contains(entry.MainCharacterId) && !characters.IsAvailable(entry.MainCharacterId)))
            return null;
        string language = LanguageSettingHelper.GetVoiceInitialFor(DiContainer.Get<UserSettingsData>()!.VoiceLanguage);
        string voice = $"{entry.StoryId}/{entry.GetSpeakingCharacterAudioKey(language, "")}";
        return AddressablesUtil.IsAtHand(voice) ? await AddressablesUtil.LoadAsset<SoundClip>(voice) : null;
    }
}
