/*
 * Holds what is known of the chosen character for others to read or bind to, and fires a message
 * when affection reaches a higher level. SetData takes in a whole status and the Change methods
 * replace one part of the look. Empty ids are replaced by defaults in the setters, some of which
 * build on each other, so the order inside SetData matters.
 */
namespace Solvira.Core.UserData;

/// <summary>How the chosen character stands to the player, and how they look.</summary>
public sealed class CharacterStatusModel
{
    /// <summary>
    /// The level last seen, and whose it was. An empty id means that there is nothing to compare
    /// with yet.
    /// </summary>
    private (string CharacterId, int AffectionLevel) _savedAffectionLevel = ("", 0);
    private string? _characterId;
    private string? _skinInitial;
    private string? _characterSkinId;

    public string? CharacterId
    {
        get => _characterId;
        private set => _characterId = string.IsNullOrEmpty(value) ? "ethan" : value;
    }

    public DateTime LastUpdated { get; private set; }

    public Bindable<float> Affection { get; } = new();

    public Bindable<int> AffectionLevel { get; } = new();

    public string? ImageUrl { get; private set; }

    public string? BackgroundId { get; private set; }

    /// <summary>The skin's short name.</summary>
    public string? SkinInitial
    {
        get => _skinInitial;
        private set => _skinInitial = string.IsNullOrEmpty(value) ? "default" : value;
    }

    /// <summary>The skin as the server names it: its short name, and behind a dot whose skin it is.</summary>
    public string? CharacterSkinId
    {
        get => _characterSkinId;
        private set
        {
            // "summer.ethan" gives the short name "summer". Null or an empty text gives "default",
            // and the next line then builds "default.ethan" from it, so the short name must be set
            // first.
            SkinInitial = value?.Split('.')[0];
            _characterSkinId = string.IsNullOrEmpty(value) ? $"{SkinInitial}.{CharacterId}" : value;
        }
    }

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    public void SetData(string? characterId, DateTime lastUpdated, float affection, int affectionLevel, string? imageUrl, string? backgroundId, string? skinId)
    {
        CharacterId = characterId;
        LastUpdated = lastUpdated;
        Affection.Value = affection;
        AffectionLevel.Value = affectionLevel;
        ImageUrl = imageUrl;
        BackgroundId = backgroundId;
        // Must come after CharacterId: an empty skin id is completed with it, and would otherwise
        // name the previous character.
        CharacterSkinId = skinId;
        // Takes the id as it came, not the property, so that an empty one stays empty here and
        // does not turn into "ethan".
        CheckAffectionLevel(characterId ?? "", affectionLevel);
    }

    public void ResetData()
    {
        SetData("", DateTime.MinValue, 0, 0, "", "", "");
        _savedAffectionLevel = ("", 0);
    }

    /// <summary>Tells when the same character likes the player more than before.</summary>
    public void CheckAffectionLevel(string characterId, int affectionLevel)
    {
        (string knownId, int known) = _savedAffectionLevel;
        if (affectionLevel == known && characterId == knownId)
            return;
        // Stored before the checks below, so a fall counts as the new base too: after 5, 4 and 5
        // the last step is told as a rise from 4.
        _savedAffectionLevel = (characterId, affectionLevel);
        // The first level seen of a character is only remembered. Going from one at level 2 to
        // another at level 5 is no rise.
        if (knownId.Length == 0 || knownId != characterId)
            return;
        if (affectionLevel > known)
            MessageBus.Fire(new AffectionLevelChangedMessage { CharacterId = characterId, PreviousLevel = known, ChangedLevel = affectionLevel });
        else
            Log.Warning($"Affection level changed. But, changed level is lower than saved level. previous: {known}, changed: {affectionLevel}");
    }

    public void ChangeCharacterSkinId(string skinId) => CharacterSkinId = skinId;

    public void ChangeBackgroundId(string backgroundId) => BackgroundId = backgroundId;

    public void ChangeImageUrl(string? imageUrl) => ImageUrl = imageUrl;
}
