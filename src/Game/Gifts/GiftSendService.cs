/*
 * Sends a gift by one of three requests and handles the answers in one way. SendGift checks the
 * chat line and runs Submit under the loading screen; Submit picks the video letter, batch or
 * image request, and HandleGiftResponse either shows the refusal or starts the matching progress
 * service, fires SendGiftMessage and confirms. After an accepted gift, SendGift refreshes the
 * resources and then records quest progress.
 */
using Solvira.ApiTypes.Gift;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Core.Gift;

/// <summary>Sends gifts, and tells the player what became of it.</summary>
public interface IGiftSendService
{
    /// <summary>Whether a gift is made from a line of the chat.</summary>
    bool RequiresChatSelection(string giftId);

    /// <summary>Says whether the server took the gift.</summary>
    /// <param name="chatId">The line that a gift of the chat is made from.</param>
    Task<bool> SendGift(string giftId, string characterId, string? chatId);

    /// <summary>Tells the player to talk to somebody first.</summary>
    Task ShowNoChatHistoryGuide(string? characterId);
}

/// <inheritdoc cref="IGiftSendService"/>
public sealed class GiftSendService : IGiftSendService
{
    /// <summary>
    /// Compared with the gen_mode that the server gives for a gift; other values, or no detail at
    /// all, lead to the image request.
    /// </summary>
    private const string GiftGenModeBatch = "batch";

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IWindowUtils WindowUtils { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    [Introduce]
    private IUserResourceService ResourceService { get; set; } = null!;

    [Introduce]
    private IGiftProgressService GiftProgressService { get; set; } = null!;

    [Introduce]
    private IGiftBatchProgressService GiftBatchProgressService { get; set; } = null!;

    [Introduce]
    private IGiftInfoService GiftInfoService { get; set; } = null!;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    [Introduce]
    private IStoryService StoryService { get; set; } = null!;

    public bool RequiresChatSelection(string giftId) => giftId is GiftStruct.Recorder or GiftStruct.VideoCamera;

    public async Task<bool> SendGift(string giftId, string characterId, string? chatId)
    {
        // Stops before anything is sent, and the player sees no popup. Other gifts may come
        // without a chat id, since Submit reads it for these two alone.
        if (RequiresChatSelection(giftId) && string.IsNullOrEmpty(chatId))
        {
            Log.Error("Chat ID is required for dialogue gifts");
            return false;
        }

        bool isSent = false;
        // The result leaves through the captured variable, which stays false unless Submit returns
        // true.
        await LoadingManager.ShowSubLoading(async () => isSent = await Submit(giftId, characterId, chatId!));
        if (!isSent)
            return false;
        await RefreshGiftResources();
        await UpdateQuestProgress(giftId);
        return true;
    }

    /// <summary>
    /// Without a character id the name is left empty and no lookup is made.
    /// </summary>
    public Task ShowNoChatHistoryGuide(string? characterId) => WindowUtils.OpenMessagePopupWindow(LanguageSettingHelper.SwitchTextKey(
        LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.NoChatHistory),
        new Dictionary<string, string>
        {
            ["character"] = string.IsNullOrEmpty(characterId) ? "" : LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, characterId),
        }));

    private async Task<bool> Submit(string giftId, string characterId, string chatId)
    {
        // Comes before the look at gen_mode, so the recorder and the video camera go out as video
        // letters even if the server marks them as batch.
        if (RequiresChatSelection(giftId))
        {
            // Ask throws when the answer is null, so the status can be read without a check here
            // and in the two requests below.
            SendGiftVideoLetterResponse letter = await Ask(() => ApiRepository.SendGiftVideoLetter(new()
            {
                gift_id = giftId,
                chat_id = chatId,
                character_id = characterId,
                language = DiContainer.Get<UserSettingsData>()!.Language.ToString().ToLowerInvariant(),
            }));
            // The character id goes along because the refusal "no-chat-history" names the
            // character. The other two requests pass null, which would leave that name empty.
            return await HandleGiftResponse(letter.status, giftId, () => GiftProgressService.SendNewGiftVideoLetter(letter), characterId, HomeUIKeys.GiftRequestSubmitted);
        }

        var gift = new SendGiftRequest { gift_id = giftId, character_id = characterId };
        // A batch job reports no percent, so its job id goes to the batch service instead of a
        // progress socket.
        if (GiftInfoService.GetGiftDetail(giftId)?.gen_mode == GiftGenModeBatch)
        {
            SendGiftResponse batch = await Ask(() => ApiRepository.SendGiftBatch(gift));
            return await HandleGiftResponse(batch.status, giftId, () => GiftBatchProgressService.OnBatchGiftSubmitted(batch.job_id), null, HomeUIKeys.GiftBatchInProgress);
        }

        SendGiftResponse image = await Ask(() => ApiRepository.SendGift(gift));
        return await HandleGiftResponse(image.status, giftId, () => GiftProgressService.SendNewGift(image), null, HomeUIKeys.GiftRequestSubmitted);
    }

    /// <summary>What the player has just earned must have arrived before the server looks whether it is enough.</summary>
    private async Task<T> Ask<T>(Func<Task<T?>> send) where T : class =>
        await Posts.Fetch(() => PostId.Insist(send)) ?? throw new InvalidDataException("The server did not say what became of the gift.");

    private async Task<bool> HandleGiftResponse(string? status, string giftId, Action follow, string? characterId, string confirmation)
    {
        // A null status means that the server took the gift; any other value, even an empty one,
        // is a refusal.
        if (status != null)
        {
            await GiftRefusal.Tell(status, characterId);
            return false;
        }

        // Runs before the message is fired, so listeners find the job already handed to its
        // progress service.
        follow();
        MessageBus.Fire(new SendGiftMessage { GiftId = giftId });
        // Awaited before true is returned, so the refresh and the quest step in SendGift come
        // after this task has ended.
        await WindowUtils.OpenMessagePopupWindowWithKey(confirmation, LOCALIZATION_DATA_TABLE.HomeUI);
        return true;
    }

    private async Task RefreshGiftResources()
    {
        // The gift is already accepted here, so a network failure is logged and must not make
        // SendGift fail; the quest step still runs.
        try
        {
            await ResourceService.FetchUserResources();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Gift resources refresh failed. " + error.Message);
        }
    }

    private async Task UpdateQuestProgress(string giftId)
    {
        // A quest counts the gift if it asks for "any" or for this very id. Without an available
        // SendGift quest nothing is saved.
        if (StoryQuestManager.GetAvailableQuest(StoryQuestTypeStruct.ItemKey.SendGift) is { } quest && (quest.Item01Id == "any" || quest.Item01Id == giftId))
            await StoryService.SaveQuestProgress(quest, null);
    }
}
