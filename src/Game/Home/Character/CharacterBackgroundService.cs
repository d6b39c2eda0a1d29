/*
 * Finds the background picture for a character, shows it on the world-space background and, when
 * asked, saves the choice. The public overloads meet in the private ChangeBackground, which finds
 * or builds the background, loads the picture with fallbacks, starts saving and then sets the
 * image. Each request first takes a check from Begin, and a request that is no longer the newest
 * when its loads end doesn't touch the image. The overrides give the base class the server calls
 * and the messages for a saved or failed choice.
 */
using System.Text.RegularExpressions;
using Solvira.ApiTypes.Status;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Home.UI;
using Solvira.Story.Tables;

namespace Solvira.Home.Character;

/// <summary>Knows where each character stands on the home screen, shows it, and keeps what the player chose.</summary>
public interface ICharacterBackgroundService
{
    bool IsSameBackground(Sprite? sprite);

    List<CharacterBackgroundItemSet> GetBackgroundItemSets(string characterId);

    /// <summary>What the player chose for a character, or an empty text.</summary>
    Task<string> GetCharacterBackgroundId(string characterId);

    /// <summary>Shows the present character's background.</summary>
    Task ChangeBackgroundToDefault(bool save = false);

    /// <summary>Shows a character's background: the chosen one, or where they are at home.</summary>
    Task ChangeBackgroundToDefault(string characterId, bool save = false);

    Task ChangeBackground(string backgroundId, bool save = false);

    Task ChangeBackground(string characterId, string backgroundId, bool save = false);
}

/// <inheritdoc cref="ICharacterBackgroundService"/>
public sealed partial class CharacterBackgroundService : CharacterChoice, ICharacterBackgroundService
{
    /// <summary>
    /// First part of each picture's address: KeyOf puts a slash and the background id after it.
    /// </summary>
    public const string BACKGROUND_IMAGE_ADDRESS_ROOT = "Backgrounds";

    private const string FALLBACK_PRIME_BACKGROUND_ID = "cafe-exterior_daytime_01_default";
    private const string FALLBACK_RUINED_BACKGROUND_ID = "prayer-room_default_01_default";

    private WorldSpaceBackground? _background;

    [Introduce]
    private ICharacterStatusService CharacterStatusService { get; set; } = null!;

    protected override string Question => "get_character_image";

    protected override IReadOnlyCollection<string> AskedFor => ConstCharacterId.AllCharacterIds;

    protected override string Present => CharacterStatusModel.BackgroundId ?? "";

    /// <summary>
    /// A background that is no longer alive counts as missing, so the next change looks for another
    /// one instead of using the dead one.
    /// </summary>
    private WorldSpaceBackground? Background => _background is { IsAlive: true } ? _background : null;

    public bool IsSameBackground(Sprite? sprite) => Background?.IsSameBackground(sprite) == true;

    public List<CharacterBackgroundItemSet> GetBackgroundItemSets(string characterId)
    {
        // The shown address decides which item is selected, so without a background, or without a
        // character, the list stays empty.
        string address = Background?.GetBackgroundAddress() ?? "";
        if (address == "" || characterId == "")
            return [];
        // The id list is split at a comma with a space and compared as whole ids, so a character
        // whose id is part of another's doesn't match. An item stays locked until the story it
        // requires is Completed.
        return
        [
            .. BackgroundStruct.Map.Values
                .Where(item => item.SelectableCharacterIds.Split(", ").Contains(characterId))
                .Select(item => new CharacterBackgroundItemSet(
                    item, address == KeyOf(item.BackgroundId), UserStoryModel.GetUserStoryState(item.RequiredStoryId) != StoryState.Completed)),
        ];
    }

    public Task<string> GetCharacterBackgroundId(string characterId) => Get(characterId);

    public Task ChangeBackgroundToDefault(bool save = false) => ChangeBackgroundToDefault(CharacterStatusService.CharacterId, save);

    public async Task ChangeBackgroundToDefault(string characterId, bool save = false)
    {
        if (!CharacterStruct.Map.TryGetValue(characterId, out CharacterStructItem? character))
        {
            Logger.LogError("Character Id not found. id: " + characterId);
            return;
        }

        // Taken before the wait for the chosen id, so that requests rank by when they were made
        // and not by when their answers arrive.
        Func<bool> isNewest = Begin();
        string id = await GetOnce(characterId);
        // An empty id means that nothing was chosen; the character's default from the table is
        // shown then.
        await ChangeBackground(characterId, id == "" ? character.DefaultBackgroundImageId : id, save, isNewest);
    }

    public Task ChangeBackground(string backgroundId, bool save = false) => ChangeBackground(CharacterStatusService.CharacterId, backgroundId, save);

    /// <summary>
    /// Begin runs as the argument is evaluated, so this request counts as the newest from the
    /// moment of the call.
    /// </summary>
    public Task ChangeBackground(string characterId, string backgroundId, bool save = false) => ChangeBackground(characterId, backgroundId, save, Begin());

    protected override async Task<string?> Fetch(string characterId) => (await ApiRepository.GetCharacterImage(characterId))?.background_id;

    protected override Task Send(string characterId, string choice) =>
        ApiRepository.SetCharacterBackground(new SetCharacterBackgroundRequest { character_id = characterId, background_id = choice });

    protected override void Tell(string characterId, string choice, bool isSaved)
    {
        // After a failed save the status model keeps its background id; listeners only hear of the
        // failure.
        if (!isSaved)
        {
            MessageBus.Fire(new CharacterBackgroundSaveFailedMessage { CharacterId = characterId, BackgroundId = choice });
            return;
        }

        // The model holds the present character's background. The save may end after the player
        // has moved on to another character, and then the model must stay as it is.
        if (CharacterStatusModel.CharacterId == characterId)
            CharacterStatusModel.ChangeBackgroundId(choice);
        MessageBus.Fire(new CharacterBackgroundSavedMessage { CharacterId = characterId, BackgroundId = choice });
    }

    protected override Task ShowChosen(string characterId) => ChangeBackgroundToDefault(characterId);

    private async Task ChangeBackground(string characterId, string backgroundId, bool save, Func<bool> isNewest)
    {
        // The default character is asked for everywhere, for example when a gift is ready: only home shows where they are.
        if (Background == null && SceneLoader.GetCurrentSceneType() is not SceneType.Home and var scene)
        {
            Logger.Log($"Ignore change background on `{scene}`");
            return;
        }

        // Kept in the field, so later calls skip the search as long as this background lives.
        _background = Background ?? await GetOrCreateBackground();
        if (_background == null)
        {
            Logger.LogWarning("WorldSpaceBackground not found.");
            return;
        }

        // Differs from the requested id only after the last fallback. A picture found through
        // PresentIdOf leaves it unchanged, so such a choice is still saved, under the id that was
        // passed in.
        string shownId = backgroundId;
        Sprite? sprite = null;
        await LoadingManager.ShowSubLoading(async () =>
        {
            // Tries the id as given first, then its present spelling; only if both give nothing
            // does the fallback picture follow.
            sprite = await Load(backgroundId) ?? await Load(PresentIdOf(backgroundId));
            if (sprite == null)
                sprite = await Load(shownId = GetFallbackBackgroundId(CharacterStatusService.CharacterId));
        });
        if (sprite == null)
        {
            Logger.LogWarning("Background image not found. id: " + shownId);
            return;
        }

        // A picture that cannot be had now must not cost the player their choice.
        if (save && shownId == backgroundId)
            Save(characterId, backgroundId).Forget();
        // Checked after the loads, because the background may have gone or a newer request begun
        // meanwhile. Only the picture is dropped then: the save above has already started.
        if (_background is { IsAlive: true } && isNewest())
            _background.SetImage(sprite);
    }

    /// <summary>
    /// GetBackgroundItemSets compares this form with the address of the shown background, so a
    /// change here must suit both uses.
    /// </summary>
    private static string KeyOf(string backgroundId) => $"{BACKGROUND_IMAGE_ADDRESS_ROOT}/{backgroundId}";

    private static async Task<Sprite?> Load(string backgroundId)
    {
        Sprite? sprite = await AddressablesUtil.LoadAsset<Sprite>(backgroundId == "" ? "" : KeyOf(backgroundId));
        // Its thumbnail may have needed fewer pixels.
        await (sprite?.Prepare() ?? Task.CompletedTask);
        return sprite;
    }

    /// <summary>Earlier versions of the game wrote "prayer_room_02" or "bedroom_night".</summary>
    private static string PresentIdOf(string earlierId)
    {
        // "prayer_room_02" gives the place "prayer-room", no time and level 02, hence
        // "prayer-room_default_02_default"; "bedroom_night" becomes "bedroom_night_01_default". An
        // id of another form, such as one with a hyphen, gives an empty text.
        Match parts = EarlierId().Match(earlierId);
        if (!parts.Success)
            return "";
        string place = parts.Groups["place"].Value.Replace('_', '-');
        string time = parts.Groups["time"] is { Success: true } named ? named.Value : "default";
        string level = parts.Groups["level"] is { Success: true } numbered ? numbered.Value : "01";
        return $"{place}_{time}_{level}_default";
    }

    /// <summary>
    /// The second word of the place is optional and lazy (??), so "night" in "bedroom_night" is
    /// read as the time. A greedy match would make it part of the place.
    /// </summary>
    [GeneratedRegex("^(?<place>[a-z]+(_[a-z]+)??)(_(?<time>daytime|evening|night|midnight|dawn))?(_(?<level>\\d\\d))?$")]
    private static partial Regex EarlierId();

    private static string GetFallbackBackgroundId(string characterId) =>
        characterId == ConstCharacterId.Master ? FALLBACK_PRIME_BACKGROUND_ID : FALLBACK_RUINED_BACKGROUND_ID;

    private static async Task<WorldSpaceBackground?> GetOrCreateBackground()
    {
        // Backgrounds that are inactive in the tree are passed over, and a new one is built if no
        // active one is left.
        WorldSpaceBackground[] found = [.. Stage.Current.Root.GetAll<WorldSpaceBackground>().Where(background => background.Node.ActiveInTree)];
        if (found.Length == 0)
        {
            Func<Node>? build = null;
            await LoadingManager.ShowSubLoading(async () => build = await PrefabUtils.LoadAddressablePrefab(WorldSpaceBackground.Key));
            if (build == null)
                return null;
            Node made = build();
            Stage.Current.Scenes.Active?.Add(made);
            made.MoveToBack();
            return made.Get<WorldSpaceBackground>();
        }

        // Keeps the first and destroys its active siblings, so they don't show a second
        // background; those under another parent stay.
        foreach (WorldSpaceBackground other in found[1..].Where(other => other.Node.Parent == found[0].Node.Parent))
            other.Node.Destroy();
        return found[0];
    }
}
