/*
 * Follows the daily missions from the story point that opens them through counting, claiming, a
 * restart, a failed load and the end of the day. Begin brings clock and story to a point where
 * missions are allowed and creates the day's set; messages fired on the bus then count as the
 * player's deeds. Missions, Player and Chats are looked up on each use, so they still fit after
 * Restart.
 */
using Solvira.Core.DailyMission;
using Solvira.Core.DailyMission.Data;
using Solvira.Core.Helpers;
using Solvira.Core.Localization;
using Solvira.Core.Messages.Dialog;
using Solvira.Core.Messages.Gift;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Game.Tests.Home;
using Solvira.Home.Windows;
using Solvira.Net;

namespace Solvira.Game.Tests.Player;

public sealed class DailyMissionTests : HomeTest
{
    private static IDailyMissionService Missions => Get<IDailyMissionService>();

    private static UserResourceModel Player => Get<UserResourceModel>();

    [Fact]
    public void Missions_begin_with_the_second_chapter()
    {
        // Each entry names the story that comes next. Finishing chapter one isn't enough:
        // story_02_001 must be done as well, so the first true is at story_02_002.
        foreach ((string next, bool isAble) in new[] { ("story_01_002", false), ("story_02_001", false), ("story_02_002", true), ("story_04_001", true) })
        {
            Rig.InFrame(() => Progress.SetCompletedStoryIds(StoryPoint.Before(next).Stories, []));
            Assert.Equal(isAble, Missions.IsAbleToAcceptDailyMission);
        }
    }

    [Fact]
    public void What_the_player_does_counts_pays_once_and_is_kept()
    {
        Begin();
        Assert.Equal(6, Missions.DailyMissionData!.GetAllMissions().Count);
        for (int i = 0; i < 7; i++)
            Rig.InFrame(() => Bus.Fire(new DialogUserChatSent()));
        // Seven messages were sent, but the count stops at the mission's five.
        Assert.Equal(5, Chats.CurrentMissionCount);
        Rig.InFrame(() => Bus.Fire(new SendGiftMessage()));
        foreach (SystemLanguage language in Enum.GetValues<SystemLanguage>().Except([SystemLanguage.Unknown]).Reverse())
        {
            Rig.InFrame(() => LanguageSettingHelper.ChangeLanguage(language));
            Open();
            Rig.Picture($"missions-{language}").Dispose();
            // Leaves the loop with the English window still open, as the claim below is tapped in
            // it. The windows before it are closed one by one.
            if (language == SystemLanguage.English)
                break;
            Rig.Tap("CloseButton");
            Rig.Advance(1);
        }

        Rig.Tap("ClaimCharacterChat");
        Rig.Until(() => Player.DialogueTicket.Value == 11);
        Rig.Advance(.2);
        Rig.Picture("missions-claimed").Dispose();
        Rig.Advance(3);
        Rig.Picture("missions-moved").Dispose();

        // Whoever asks again gets nothing more.
        Do(() => Get<IApiRepository>().ClaimDailyMission(Rig.Clock.Now.Date, "daily_mission_reward_daily_mission.character_chat"));
        // Replaces the local balance with the server's, so the 11 below shows that the second
        // claim paid nothing there either.
        Do(Get<IUserResourceService>().FetchUserResources);
        Assert.Equal(11, Player.DialogueTicket.Value);

        Restart(TimeSpan.FromMinutes(5));
        bool isToday = false;
        Do(() => Missions.LoadDailyMission(loaded => isToday = loaded));
        // Both the count and the claim outlive the restart, and five minutes later it is still the
        // same day.
        Assert.Equal((true, true, 5), (isToday, Chats.IsRewardClaimed, Chats.CurrentMissionCount));
    }

    [Fact]
    public void A_day_that_could_not_be_loaded_is_not_replaced()
    {
        Begin();
        Rig.InFrame(() => Bus.Fire(new SendGiftMessage()));
        Restart(TimeSpan.FromMinutes(5));
        StopServer();
        // Starts as true, so that the false below can only come from the callback.
        bool isToday = true;
        Do(() => Missions.LoadDailyMission(loaded => isToday = loaded), 60);
        Assert.False(isToday);
        RestartServer();
        Do(() => Missions.CreateDailyMission());
        // A newly made day would start at 0. The 1 shows that creating, once the server is back,
        // finds the saved day.
        Assert.Equal(1, Missions.DailyMissionData!.SendGiftMissions[0].CurrentMissionCount);
    }

    [Fact]
    public void A_day_lasts_until_the_players_midnight()
    {
        Begin();
        Assert.False(Missions.IsDailyMissionDayEnded);
        // The end is the next midnight by the local clock, not 24 hours after the missions were
        // made.
        Assert.Equal(Rig.Clock.Now.Date.AddDays(1) - Rig.Clock.Now, Missions.GetRemainingTime());
        // Moves the creation back by a day instead of moving the clock, written as a UTC
        // round-trip text.
        Missions.DailyMissionData!.CreatedAt = $"{Rig.Clock.UtcNow.AddDays(-1).UtcDateTime:o}";
        Assert.True(Missions.IsDailyMissionDayEnded);
    }

    private static DailyMissionItemData Chats => Missions.DailyMissionData!.CharacterChatMissions[0];

    private void Begin()
    {
        // No event is under way, whose story would begin by itself.
        Rig.Clock.Advance(TimeSpan.FromDays(8).TotalSeconds);
        // Marks all stories before story_02_002 as done, the earliest point tested above at which
        // missions are accepted.
        Rig.InFrame(() => Progress.SetCompletedStoryIds([.. StoryPoint.Before("story_02_002").Stories], ["tutorial_05"]));
        Do(() => Missions.CreateDailyMission());
    }

    private void Open()
    {
        Rig.InFrame(() => Windows.OpenOnce(new DailyMissionPopupArgs()));
        Rig.Until(() => Windows.IsWindowOpened<DailyMissionPopupPresenter>());
        Rig.Advance(.6);
    }
}
