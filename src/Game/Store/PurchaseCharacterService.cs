/*
 * Keeps the list of characters that the player can use: the free ones plus those the server names.
 * After Initialize, a sign-in fetches the list silently, while a completed quest group goes
 * through GetPurchasedCharacterList, which also fires a PurchaseCharacterMessage for each
 * newcomer. Both paths share Fetch, which changes AvailableCharacterIds in place.
 */
using Solvira.ApiTypes.Status;
using Solvira.Net;

namespace Solvira.Store;

/// <inheritdoc cref="IPurchaseCharacterService"/>
public sealed class PurchaseCharacterService : IPurchaseCharacterService, IInitializable, IDisposable
{
    public IReadOnlyCollection<string> FreeCharacterIds { get; } = ["ethan", "zeki", "diego", "momo"];

    public IReadOnlyCollection<string> PurchasableCharacterIds { get; } = ["vive8zo", "master", "ena"];

    /// <summary>
    /// Empty until the first Fetch is through, so even a free character isn't available before
    /// that.
    /// </summary>
    public List<string> AvailableCharacterIds { get; } = [];

    public List<string> PurchasedPaidCharacterIds => [.. PurchasableCharacterIds.Where(AvailableCharacterIds.Contains)];

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    public bool IsAvailable(string characterId) => AvailableCharacterIds.Contains(characterId);

    public void Initialize()
    {
        MessageBus.AddListener<AuthSignInEvent>(OnSignIn);
        MessageBus.AddListener<StoryQuestMainGroupCompleteMessage>(OnQuestsCompleted);
    }

    public void Dispose()
    {
        MessageBus.RemoveListener<AuthSignInEvent>(OnSignIn);
        MessageBus.RemoveListener<StoryQuestMainGroupCompleteMessage>(OnQuestsCompleted);
    }

    public async Task GetPurchasedCharacterList()
    {
        // A copy, because Fetch clears and refills the same list.
        string[] before = [.. AvailableCharacterIds];
        await Fetch();
        // The array is complete before the first message, so a listener may cause the list to
        // change while the messages go out.
        foreach (string character in AvailableCharacterIds.Except(before).ToArray())
            MessageBus.Fire(new PurchaseCharacterMessage { CharacterId = character });
    }

    private void OnSignIn(AuthSignInEvent message) => Fetch().Forget();

    private void OnQuestsCompleted(StoryQuestMainGroupCompleteMessage message) => GetPurchasedCharacterList().Forget();

    private async Task Fetch()
    {
        Analytics.LogEvent("get_purchased_character_list");
        try
        {
            PurchasedCharactersResponse? answer = await ApiRepository.GetPurchasedCharacterList();
            // Cleared only after the answer is in, so a failed request leaves the old list
            // standing; a null answer leaves just the free ones.
            AvailableCharacterIds.Clear();
            AvailableCharacterIds.AddRange([.. FreeCharacterIds, .. answer?.character_ids ?? []]);
        }
        catch (HttpRequestException error)
        {
            // Whom the player had before, they still have.
            Log.Warning("Purchased character list fetch failed. " + error.Message);
            // Adds only those that are missing: after a failed first fetch the list holds the four
            // free characters, and a further failure adds nothing.
            AvailableCharacterIds.AddRange(FreeCharacterIds.Except(AvailableCharacterIds));
        }
    }
}
