using Solvira.ApiTypes.Status;
using Solvira.Core.Story;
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
public sealed class CharacterSkinService : CharacterChoice, ICharacterSkinService
{
    /// <summary>Vive8zo comes as everybody knows him, until his thumbnail has asked.</summary>
    private static readonly string[] AskedAtOnce = [.. ConstCharacterId.AllCharacterIds.Except([ConstCharacterId.Vive8zo])];

    private CharacterSelector? _characterSelector;

    protected override string Question => "get_character_skin_initial";

    protected override IReadOnlyCollection<string> AskedFor => AskedAtOnce;

    protected override string Present => CharacterStatusModel.SkinInitial ?? "";

    /// <summary>The one on the home screen.</summary>
    private CharacterSelector? CharacterSelector => _characterSelector is { IsAlive: true }
        ? _characterSelector
        : _characterSelector = Stage.Current.Root.GetBelow<CharacterSelector>();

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

    public Task<string> GetCharacterSkinInitial(string characterId) => Get(characterId);

    public Task ChangeCharacterSkinToDefault(bool save) => ChangeCharacterSkinToDefault(CharacterStatusModel.CharacterId ?? "", save);

    public async Task ChangeCharacterSkinToDefault(string characterId, bool save)
    {
        if (!CharacterStruct.Map.ContainsKey(characterId))
        {
            Logger.LogError("Character Id not found. id: " + characterId);
            return;
        }

        Func<bool> isNewest = Begin();
        string initial = await GetOnce(characterId);
        if (save || isNewest())
            await ChangeCharacterSkin(characterId, initial == "" ? "default" : initial, save);
    }

    public Task ChangeCharacterSkin(string skinId, bool save) => ChangeCharacterSkin(CharacterStatusModel.CharacterId ?? "", skinId, save);

    public async Task ChangeCharacterSkin(string characterId, string skinInitial, bool save)
    {
        if (string.IsNullOrEmpty(characterId) || string.IsNullOrEmpty(skinInitial))
            return;
        Begin();
        MessageBus.Fire(new SelectCharacterSkinMessage { CharacterId = characterId, SkinInitial = skinInitial });
        if (save)
            await Save(characterId, skinInitial);
    }

    protected override async Task<string?> Fetch(string characterId) => (await ApiRepository.GetCharacterSkin(characterId))?.skin_id;

    protected override Task Send(string characterId, string choice) =>
        ApiRepository.SetCharacterSkin(new SetCharacterSkinRequest { character_id = characterId, skin_id = choice });

    protected override void Tell(string characterId, string choice, bool isSaved)
    {
        if (!isSaved)
        {
            MessageBus.Fire(new CharacterSkinSaveFailedMessage { CharacterId = characterId, SkinInitial = choice });
            return;
        }

        if (CharacterStatusModel.CharacterId == characterId)
            CharacterStatusModel.ChangeCharacterSkinId(choice);
        MessageBus.Fire(new CharacterSkinSavedMessage { CharacterId = characterId, SkinInitial = choice });
    }

    protected override Task ShowChosen(string characterId) => ChangeCharacterSkinToDefault(characterId, false);
}
