/*
 * Turns a gift type chosen in a dialogue into a confirmed gift. Offer resolves the gift id, lets
 * CanSendGift check the story, and needs the server's detail for the figures in the popup. It
 * returns once the popup is open; the sending happens in OnConfirm, with the ids captured
 * beforehand.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Home.Windows.GiftConfirmPopup;
using Solvira.UI.Popups;
using static Solvira.Core.Gift.GiftStruct;

namespace Solvira.Core.Gift;

/// <summary>Makes a gift of a line that a character said.</summary>
internal static class ChatGift
{
    private static IWindowSystem Windows => DiContainer.Get<IWindowSystem>()!;

    /// <summary>Asks whether the line shall become a gift, and sends it.</summary>
    public static void Offer(DialogueGiftType type, string chatId)
    {
        string giftId = GetGiftId(type);
        // Read before the popup opens, so a change of character while it is open does not redirect
        // the gift.
        string characterId = DiContainer.Get<ICharacterStatusService>()!.CharacterId;
        IGiftInfoService gifts = DiContainer.Get<IGiftInfoService>()!;
        // A gift that is not in GiftItems falls back to the default story key, and that key is
        // then checked like any other.
        if (!CanSendGift(gifts.GiftItems.FirstOrDefault(gift => gift.GiftId == giftId)?.RequiredStoryKey ?? default))
            return;
        if (gifts.GetGiftDetail(giftId) is not { } detail)
        {
            GiftRefusal.Tell("orven-server-error").Forget();
            return;
        }

        Windows.OpenOnce(new GiftConfirmPopupArgs
        {
            affection = detail.affection,
            hunger = detail.hunger,
            thirst = detail.thirst,
            coin = detail.coin,
            diamond = detail.diamond,
            OnConfirm = () => DiContainer.Get<IGiftSendService>()!.SendGift(giftId, characterId, chatId).Forget(),
        });
    }

    /// <summary>Whether the story has come to where a gift can be given. If not, the player hears when it will.</summary>
    public static bool CanSendGift(StoryStruct.ItemKey requiredStory)
    {
        IStoryManager stories = DiContainer.Get<IStoryManager>()!;
        if (stories.IsStoryCompleted(requiredStory))
            return true;
        // Only the chapter is used; D2 pads it, so chapter 3 is shown as "03".
        stories.SplitStoryId(StoryStruct.EnumToStringId[requiredStory], out _, out int chapter, out _, out _);
        Windows.OpenOnce(new MessagePopupArgs
        {
            Message = LanguageSettingHelper.SwitchTextKey(
                LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.GiftUnlockChapterMessage),
                new Dictionary<string, string> { ["chapter_num"] = $"{chapter:D2}" }),
        });
        return false;
    }
}
