using System.Diagnostics.CodeAnalysis;
using Solvira.ApiTypes.User;
using Solvira.Core.DailyMission;
using Solvira.Core.Notifications;
using Solvira.Core.Rewards.LoginRewards;
using Solvira.Core.Rewards.SpecialRewards;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.UI;

namespace Solvira.Core;

// Services that others already call and that are still to be built. Each answers truthfully that there is nothing yet,
// and leaves this file when the real one comes.

internal sealed class AwaitedNotifications : INotificationsManager
{
    public void RegisterNotification(NotificationType type)
    {
    }

    public void SetupFreeCoinCooltimeNotification(DateTime? time)
    {
    }

    public void SetupFreeDialogueTicketCooltimeNotification(DateTime? time)
    {
    }
}

/// <summary>Somebody to look at instead of somebody to talk to.</summary>
internal sealed class AwaitedChat : Component
{
    private readonly Label _note = new();

    public static Node Build(Action back)
    {
        var chat = new AwaitedChat();
        return new("DialogueCanvas")
        {
            chat,
            Kit.Disc("BackButton", new Button(back), Sign.Back).At(Place.TopLeft(Gap.L, 26, 96, 96)),
            new Node("Note", Place.BottomRow(180, 200, 80, 80))
            {
                Surfaces.Glass(44),
                Kit.Text(chat._note, Theme.Body, Theme.OnDark, TextAlign.Center).At(Place.Fill(Gap.L, Gap.M, Gap.L, Gap.M)),
            },
        };
    }

    protected override void OnEnabled()
    {
        IStoryQuestManager quests = DiContainer.Get<IStoryQuestManager>()!;
        // Quests that ask for a chat can't be skipped.
        bool isNeeded = quests.GetQuestType(quests.GetAvailableQuest(StoryQuestTypeStruct.ItemKey.None)) == StoryQuestTypeStruct.ItemKey.CharacterChat;
        _note.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, isNeeded ? HomeUIKeys.StoryWaitsForChat : HomeUIKeys.StillToCome);
    }
}
