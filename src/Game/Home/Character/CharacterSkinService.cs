using Solvira.ApiTypes.Status;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.Story.Tables;

namespace Solvira.Home.Character;

/// <summary>A skin that a character may have.</summary>
/// <param name="IsSelected">Whether the character wears it on the home screen now.</param>
/// <param name="IsLocked">Whether the story has not come there yet. Who owns it plays no part.</param>
public sealed record CharacterSkinItemSet(CharacterSkinStructItem Item, bool IsSelected, bool IsLocked);

/// <summary>Knows what each character wears on the home screen, dresses them, and keeps what the player chose.</summary>
public interface ICharacterSkinService
{
    bool IsSameCharacterSkin(string characterId, string skinInitial);

    List<CharacterSkinItemSet> GetCharacterSkinItemSets(string characterId);

    /// <summary>What the player chose for a character, or an empty text.</summary>
    Task<string> GetCharacterSkinInitial(string characterId);

    Task ChangeCharacterSkinToDefault(bool save);

    /// <summary>Dresses a character as the player chose, or as everybody knows them.</summary>
    Task ChangeCharacterSkinToDefault(string characterId, bool save);

    /// <param name="skinId">The first part of a skin's id, "default".</param>
    Task ChangeCharacterSkin(string skinId, bool save);

    Task ChangeCharacterSkin(string characterId, string skinInitial, bool save);
}

/// <inheritdoc cref="ICharacterSkinService"/>
public sealed class CharacterSkinService : ICharacterSkinService, IInitializable, IDisposable
{
    private readonly Dictionary<string, string> _characterSkinMap = [];

    /// <summary>Whether a character was asked for since the sign-in, whatever came of it. Others are never asked for.</summary>
    private readonly Dictionary<string, bool> _characterSkinLoadOnce =
        new[] { "ethan", "zeki", "momo", "diego", "master", "ena" }.ToDictionary(static id => id, static _ => false);

    private CharacterSelector? _characterSelector;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private UserStoryModel UserStoryModel { get; set; } = null!;

    [Introduce]
    private CharacterStatusModel CharacterStatusModel { get; set; } = null!;

    /// <summary>The one on the home screen.</summary>
    private CharacterSelector? CharacterSelector => _characterSelector is { IsAlive: true }
        ? _characterSelector
        : _characterSelector = Stage.Current.Root.GetBelow<CharacterSelector>();

    public void Initialize()
    {
        MessageBus.AddListener<AuthSignOutEvent>(OnSignOut);
        MessageBus.AddListener<SelectCharacterMessage>(OnSelectCharacter);
    }

    public void Dispose()
    {
        MessageBus.RemoveListener<AuthSignOutEvent>(OnSignOut);
        MessageBus.RemoveListener<SelectCharacterMessage>(OnSelectCharacter);
    }

    public bool IsSameCharacterSkin(string characterId, string skinInitial) =>
        CharacterSelector is { } selector && selector.CurrentCharacterId == characterId && selector.CurrentCharacterSkinInitial == skinInitial;

    public List<CharacterSkinItemSet> GetCharacterSkinItemSets(string characterId)
    {
        if (!CharacterStruct.Map.TryGetValue(characterId, out CharacterStructItem? character))
            return [];
        return
        [
            .. character.SkinInitials.Split(", ")
                .Select(initial => CharacterSkinStruct.Map.GetValueOrDefault($"{initial}.{characterId}"))
                .OfType<CharacterSkinStructItem>()
                .Select(item => new CharacterSkinItemSet(
                    item,
                    IsSameCharacterSkin(characterId, item.SkinInitial),
                    UserStoryModel.GetUserStoryState(item.SkinUnlockRequiredStoryId) != StoryState.Completed)),
        ];
    }

    public async Task<string> GetCharacterSkinInitial(string characterId)
    {
        if (string.IsNullOrEmpty(characterId))
            return "";
        if (characterId == CharacterStatusModel.CharacterId)
            return CharacterStatusModel.SkinInitial ?? "";
        if (_characterSkinMap.TryGetValue(characterId, out string? known))
            return known;
        Analytics.LogEvent("get_character_skin_initial");
        Analytics.LogEvent("get_character_skin_initial_" + characterId);
        string initial = "";
        await LoadingManager.ShowSubLoading(async () => initial = (await ApiRepository.GetCharacterSkin(characterId))?.skin_id ?? "");
        if (initial != "")
            _characterSkinMap.TryAdd(characterId, initial);
        return initial;
    }

    public Task ChangeCharacterSkinToDefault(bool save) => ChangeCharacterSkinToDefault(CharacterStatusModel.CharacterId ?? "", save);

    public async Task ChangeCharacterSkinToDefault(string characterId, bool save)
    {
        if (!CharacterStruct.Map.ContainsKey(characterId))
        {
            Logger.LogError("Character Id not found. id: " + characterId);
            return;
        }

        string initial = "";
        if (characterId == CharacterStatusModel.CharacterId)
        {
            initial = _characterSkinMap[characterId] = CharacterStatusModel.SkinInitial ?? "";
            if (_characterSkinLoadOnce.ContainsKey(characterId))
                _characterSkinLoadOnce[characterId] = true;
        }

        if (initial == "" && _characterSkinLoadOnce.TryGetValue(characterId, out bool wasLoaded) && !wasLoaded)
        {
            await LoadingManager.ShowSubLoading(async () => initial = await GetCharacterSkinInitial(characterId));
            _characterSkinMap[characterId] = initial;
            _characterSkinLoadOnce[characterId] = true;
        }

        if (initial == "")
            initial = _characterSkinMap.GetValueOrDefault(characterId, "");
        await ChangeCharacterSkin(characterId, initial == "" ? "default" : initial, save);
    }

    public Task ChangeCharacterSkin(string skinId, bool save) => ChangeCharacterSkin(CharacterStatusModel.CharacterId ?? "", skinId, save);

    public async Task ChangeCharacterSkin(string characterId, string skinInitial, bool save)
    {
        if (string.IsNullOrEmpty(characterId) || string.IsNullOrEmpty(skinInitial))
            return;
        MessageBus.Fire(new SelectCharacterSkinMessage { CharacterId = characterId, SkinInitial = skinInitial });
        if (save)
            await SaveCharacterSkin(characterId, skinInitial);
    }

    private async Task SaveCharacterSkin(string characterId, string skinInitial)
    {
        if (_characterSkinMap.GetValueOrDefault(characterId) == skinInitial)
            return;
        await LoadingManager.ShowSubLoading(
            () => ApiRepository.SetCharacterSkin(new SetCharacterSkinRequest { character_id = characterId, skin_id = skinInitial }),
            saved =>
            {
                if (!saved)
                {
                    MessageBus.Fire(new CharacterSkinSaveFailedMessage { CharacterId = characterId, SkinInitial = skinInitial });
                    return;
                }

                _characterSkinMap[characterId] = skinInitial;
                if (CharacterStatusModel.CharacterId == characterId)
                    CharacterStatusModel.ChangeCharacterSkinId(skinInitial);
                MessageBus.Fire(new CharacterSkinSavedMessage { CharacterId = characterId, SkinInitial = skinInitial });
            });
    }

    private void OnSelectCharacter(SelectCharacterMessage message) => ChangeCharacterSkinToDefault(message.CharacterId, false).Forget();

    private void OnSignOut(AuthSignOutEvent message)
    {
        _characterSkinMap.Clear();
        foreach (string id in _characterSkinLoadOnce.Keys)
            _characterSkinLoadOnce[id] = false;
    }
}
