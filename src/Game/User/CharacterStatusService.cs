/*
 * Fetches the chosen character's status, passes it to CharacterStatusModel and tells the rest of
 * the game by messages. Both status fetches go through Apply, which fills the model before any
 * listener hears of it, and both can be skipped while the last status is fresh. Images take their
 * own path: ChangeImage saves them at the server first and touches the model only after that.
 * Signing out empties service and model together.
 */
using Solvira.ApiTypes.Status;
using Solvira.Net;

namespace Solvira.Core.UserData;

/// <inheritdoc cref="ICharacterStatusService"/>
public sealed class CharacterStatusService : ICharacterStatusService, IInitializable, IDisposable
{
    /// <summary>A status younger than this is not asked for again.</summary>
    private static readonly TimeSpan Fresh = TimeSpan.FromMinutes(3);

    /// <summary>
    /// The server's time of the status, not the time of the fetch. It starts at the earliest date,
    /// so the first fetch is never held back as fresh.
    /// </summary>
    private DateTime _lastUpdated;

    public string CharacterId { get; private set; } = "";

    public string? ImageUrl => Model.ImageUrl;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private CharacterStatusModel Model { get; set; } = null!;

    private bool IsReadyToFetchAgain => Stage.Current.Clock.Now - _lastUpdated > Fresh;

    public void Initialize() => MessageBus.AddListener<AuthSignOutEvent>(OnSignOut);

    public void Dispose() => MessageBus.RemoveListener<AuthSignOutEvent>(OnSignOut);

    public async Task GetDefaultCharacterStatus(bool forceRefresh)
    {
        if (!forceRefresh && !IsReadyToFetchAgain)
            return;
        Analytics.LogEvent("get_default_character_status");
        // Without an answer this throws before anything is changed, so the previous character
        // stays.
        CharacterStatusResponse status = await ApiRepository.GetDefaultCharacterStatus() ?? throw new InvalidDataException("The server told no character.");
        Apply(status.character_id, status);
        MessageBus.Fire(new SelectCharacterMessage { CharacterId = CharacterId, SkinInitial = status.skin_id ?? "" });
        // The selection is told even with an empty id, but a status counts as loaded only when
        // there is a character.
        if (CharacterId.Length > 0)
            MessageBus.Fire<CharacterStatusLoaded>();
    }

    public async Task GetCharacterStatus(string characterId)
    {
        // Freshness only holds back a repeated request for the chosen character; another one is
        // fetched at once.
        if (string.IsNullOrEmpty(characterId) || (characterId == CharacterId && !IsReadyToFetchAgain))
            return;
        Report("get_character_status", characterId);
        CharacterStatusResponse? status = null;
        await LoadingManager.ShowSubLoading(async () => status = await ApiRepository.GetCharacterStatus(characterId));
        // Without a usable answer the former character stays chosen, and no message is fired.
        if (string.IsNullOrEmpty(status?.character_id))
            return;
        Apply(characterId, status);
        MessageBus.Fire<CharacterStatusLoaded>();
    }

    /// <summary>
    /// Bound to the same three minutes, so it does nothing while the status is fresh or before a
    /// character is chosen.
    /// </summary>
    public Task RefreshCharacterStatus() => GetCharacterStatus(CharacterId);

    public async Task<string> GetCharacterImageUrl(string characterId)
    {
        if (string.IsNullOrEmpty(characterId))
            return "";
        // The chosen character's image is taken from the model without a request. Asking for
        // another one's does not change who is chosen.
        if (characterId == Model.CharacterId)
            return Model.ImageUrl ?? "";
        Report("get_character_image", characterId);
        string? url = null;
        await LoadingManager.ShowSubLoading(async () => url = (await ApiRepository.GetCharacterImage(characterId))?.image_url);
        return url ?? "";
    }

    /// <summary>
    /// An empty address is ignored and does not count as a reset; only ResetCharacterImageUrl sends
    /// null.
    /// </summary>
    public Task SetCharacterImageUrl(string characterId, string imageUrl) =>
        string.IsNullOrEmpty(imageUrl) ? Task.CompletedTask : ChangeImage("set_character_image", characterId, imageUrl);

    public Task ResetCharacterImageUrl(string characterId) => ChangeImage("reset_character_image", characterId, null);

    /// <summary>
    /// Logs twice, once for the total and once per character: "get_character_image" and
    /// "get_character_image_ethan".
    /// </summary>
    private static void Report(string what, string characterId)
    {
        Analytics.LogEvent(what);
        Analytics.LogEvent($"{what}_{characterId}");
    }

    private async Task ChangeImage(string what, string characterId, string? imageUrl)
    {
        bool isCurrent = characterId == Model.CharacterId;
        // Null and empty both mean no image, so resetting a chosen character without one sends
        // nothing. For other characters the present image is not known here, and the request is
        // sent.
        if (string.IsNullOrEmpty(characterId) || (isCurrent && (Model.ImageUrl ?? "") == (imageUrl ?? "")))
            return;
        Report(what, characterId);
        await LoadingManager.ShowSubLoading(
            () => ApiRepository.SetCharacterImage(new SetCharacterImageRequest { character_id = characterId, image_url = imageUrl }),
            saved =>
            {
                // Model and listeners hear of the image only once the server has saved it. The
                // message is also fired for characters that are not chosen.
                if (!saved)
                    return;
                if (isCurrent)
                    Model.ChangeImageUrl(imageUrl);
                MessageBus.Fire(new CharacterProfileImageChangedMessage { CharacterId = characterId, ImageUrl = imageUrl! });
            });
    }

    private void Apply(string? characterId, CharacterStatusResponse status)
    {
        CharacterId = characterId ?? "";
        // A time that cannot be read leaves the earlier one, and the model gets that one too.
        if (ServerTime.TryParse(status.last_updated, out DateTime updated))
            _lastUpdated = updated;
        Model.SetData(CharacterId, _lastUpdated, status.affection, status.affection_level, status.image_url, status.background_id, status.skin_id);
    }

    private void OnSignOut(AuthSignOutEvent message)
    {
        CharacterId = "";
        // Makes the status count as old, so that the next player's is fetched and not skipped as
        // fresh.
        _lastUpdated = DateTime.MinValue;
        Model.ResetData();
    }
}
