/*
 * Asks the server to make a film of a picture, while the loading display is up. A status in the
 * answer means a refusal, which the player is told before the work ends. Otherwise the answer goes
 * to the progress service, the player's resources are fetched again, and a message confirms the
 * request.
 */
using Solvira.ApiTypes.Gift;
using Solvira.Core.Gift;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Memories.Viewers;

/// <summary>Has the server make a film of a picture. That is no new gift: nothing counts it.</summary>
internal static class ImageToVideo
{
    /// <summary>Ends when the server has taken it, or the player knows why not.</summary>
    public static Task Convert(string characterId, string giftId, string imagePath, int price)
    {
        Analytics.LogEvent("gift_video_request_submit");
        Analytics.LogEvent("gift_video_request_gift_" + giftId);
        Analytics.LogEvent("gift_video_request_character_" + characterId);
        // Built once, outside the lambda below, so that each call made there sends the same
        // request. The price travels as text.
        var request = new SendGiftVideoRequest { gift_id = giftId, character_id = characterId, image_url = imagePath, diamond_cost = $"{price}" };
        return LoadingManager.ShowSubLoading(async () =>
        {
            IApiRepository server = DiContainer.Get<IApiRepository>()!;
            // No answer at all is neither consent nor refusal, so it is thrown and none of the
            // steps below run.
            SendGiftVideoResponse answer = await DiContainer.Get<ResourcePosts>()!.Fetch(() => PostId.Insist(() => server.SendGiftVideo(request)))
                ?? throw new InvalidDataException("The server did not say what becomes of the picture.");
            if (answer.status != null)
            {
                await GiftRefusal.Tell(answer.status, characterId, price);
                return;
            }

            DiContainer.Get<IGiftProgressService>()!.SendNewGiftVideo(answer);
            // The message waits for this, so the resources have been fetched by the time the
            // player reads it.
            await DiContainer.Get<IUserResourceService>()!.FetchUserResources();
            await DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindowWithKey(HomeUIKeys.GiftRequestSubmitted, LOCALIZATION_DATA_TABLE.HomeUI);
        });
    }
}
