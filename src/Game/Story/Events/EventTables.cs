using Solvira.Story.Tables;

// The six tables of each event. Their rows follow from the file that has the name of the event.

namespace Solvira.EventStoryStructs.XMas2025StoryStructs
{
    public sealed partial class XMas2025StoryStruct() : SceneTable<StoryItemStruct>("x-mas-2025"), IStoryStruct;

    public sealed partial class XMas2025StoryReplayGroupStruct() : ReplayGroupTable<StoryReplayGroupItemStruct>("x-mas-2025"), IStoryReplayGroupStruct;

    public sealed partial class XMas2025StoryQuestMainGroupStruct() : MainGroupTable<StoryQuestMainGroupItemStruct>("x-mas-2025"), IStoryQuestMainGroupStruct;

    public sealed partial class XMas2025StoryQuestMainGroupRewardStruct() : RewardTable<StoryQuestMainGroupRewardItemStruct>("x-mas-2025", ""), IStoryQuestMainGroupRewardStruct;

    public sealed partial class XMas2025StoryQuestSubGroupStruct() : SubGroupTable<StoryQuestSubGroupItemStruct>("x-mas-2025"), IStoryQuestSubGroupStruct;

    public sealed partial class XMas2025StoryQuestStruct() : EventQuestTable("x-mas-2025"), IStoryQuestStruct;
}

namespace Solvira.EventStoryStructs.CustomNewYear2026StoryStructs
{
    public sealed partial class CustomNewYear2026StoryStruct() : SceneTable<StoryItemStruct>("c2601"), IStoryStruct;

    public sealed partial class CustomNewYear2026StoryReplayGroupStruct() : ReplayGroupTable<StoryReplayGroupItemStruct>("c2601"), IStoryReplayGroupStruct;

    public sealed partial class CustomNewYear2026StoryQuestMainGroupStruct() : MainGroupTable<StoryQuestMainGroupItemStruct>("c2601"), IStoryQuestMainGroupStruct;

    public sealed partial class CustomNewYear2026StoryQuestMainGroupRewardStruct() : RewardTable<StoryQuestMainGroupRewardItemStruct>("c2601"), IStoryQuestMainGroupRewardStruct;

    public sealed partial class CustomNewYear2026StoryQuestSubGroupStruct() : SubGroupTable<StoryQuestSubGroupItemStruct>("c2601"), IStoryQuestSubGroupStruct;

    public sealed partial class CustomNewYear2026StoryQuestStruct() : EventQuestTable("c2601"), IStoryQuestStruct;
}

namespace Solvira.EventStoryStructs.Valentine2602StoryStructs
{
    public sealed partial class Valentine2602StoryStruct() : SceneTable<StoryItemStruct>("v2602"), IStoryStruct;

    public sealed partial class Valentine2602StoryReplayGroupStruct() : ReplayGroupTable<StoryReplayGroupItemStruct>("v2602"), IStoryReplayGroupStruct;

    public sealed partial class Valentine2602StoryQuestMainGroupStruct() : MainGroupTable<StoryQuestMainGroupItemStruct>("v2602"), IStoryQuestMainGroupStruct;

    public sealed partial class Valentine2602StoryQuestMainGroupRewardStruct() : RewardTable<StoryQuestMainGroupRewardItemStruct>("v2602", ""), IStoryQuestMainGroupRewardStruct;

    public sealed partial class Valentine2602StoryQuestSubGroupStruct() : SubGroupTable<StoryQuestSubGroupItemStruct>("v2602"), IStoryQuestSubGroupStruct;

    public sealed partial class Valentine2602StoryQuestStruct() : EventQuestTable("v2602"), IStoryQuestStruct;
}

namespace Solvira.EventStoryStructs.TeaParty2603StoryStructs
{
    public sealed partial class TeaParty2603StoryStruct() : SceneTable<StoryItemStruct>("t2603"), IStoryStruct;

    public sealed partial class TeaParty2603StoryReplayGroupStruct() : ReplayGroupTable<StoryReplayGroupItemStruct>("t2603"), IStoryReplayGroupStruct;

    public sealed partial class TeaParty2603StoryQuestMainGroupStruct() : MainGroupTable<StoryQuestMainGroupItemStruct>("t2603"), IStoryQuestMainGroupStruct;

    public sealed partial class TeaParty2603StoryQuestMainGroupRewardStruct() : RewardTable<StoryQuestMainGroupRewardItemStruct>("t2603"), IStoryQuestMainGroupRewardStruct;

    public sealed partial class TeaParty2603StoryQuestSubGroupStruct() : SubGroupTable<StoryQuestSubGroupItemStruct>("t2603"), IStoryQuestSubGroupStruct;

    public sealed partial class TeaParty2603StoryQuestStruct() : EventQuestTable("t2603"), IStoryQuestStruct;
}

namespace Solvira.EventStoryStructs.FlowerDays2604StoryStructs
{
    public sealed partial class FlowerDays2604StoryStruct() : SceneTable<StoryItemStruct>("f2604"), IStoryStruct;

    public sealed partial class FlowerDays2604StoryReplayGroupStruct() : ReplayGroupTable<StoryReplayGroupItemStruct>("f2604"), IStoryReplayGroupStruct;

    public sealed partial class FlowerDays2604StoryQuestMainGroupStruct() : MainGroupTable<StoryQuestMainGroupItemStruct>("f2604"), IStoryQuestMainGroupStruct;

    public sealed partial class FlowerDays2604StoryQuestMainGroupRewardStruct() : RewardTable<StoryQuestMainGroupRewardItemStruct>("f2604"), IStoryQuestMainGroupRewardStruct;

    public sealed partial class FlowerDays2604StoryQuestSubGroupStruct() : SubGroupTable<StoryQuestSubGroupItemStruct>("f2604"), IStoryQuestSubGroupStruct;

    public sealed partial class FlowerDays2604StoryQuestStruct() : EventQuestTable("f2604"), IStoryQuestStruct;
}

namespace Solvira.EventStoryStructs.OpenAirMoment2605StoryStructs
{
    public sealed partial class OpenAirMoment2605StoryStruct() : SceneTable<StoryItemStruct>("o2605"), IStoryStruct;

    public sealed partial class OpenAirMoment2605StoryReplayGroupStruct() : ReplayGroupTable<StoryReplayGroupItemStruct>("o2605"), IStoryReplayGroupStruct;

    public sealed partial class OpenAirMoment2605StoryQuestMainGroupStruct() : MainGroupTable<StoryQuestMainGroupItemStruct>("o2605"), IStoryQuestMainGroupStruct;

    public sealed partial class OpenAirMoment2605StoryQuestMainGroupRewardStruct() : RewardTable<StoryQuestMainGroupRewardItemStruct>("o2605"), IStoryQuestMainGroupRewardStruct;

    public sealed partial class OpenAirMoment2605StoryQuestSubGroupStruct() : SubGroupTable<StoryQuestSubGroupItemStruct>("o2605"), IStoryQuestSubGroupStruct;

    public sealed partial class OpenAirMoment2605StoryQuestStruct() : EventQuestTable("o2605"), IStoryQuestStruct;
}

namespace Solvira.EventStoryStructs.RainyBlue2606StoryStructs
{
    public sealed partial class RainyBlue2606StoryStruct() : SceneTable<StoryItemStruct>("r2606"), IStoryStruct;

    public sealed partial class RainyBlue2606StoryReplayGroupStruct() : ReplayGroupTable<StoryReplayGroupItemStruct>("r2606"), IStoryReplayGroupStruct;

    public sealed partial class RainyBlue2606StoryQuestMainGroupStruct() : MainGroupTable<StoryQuestMainGroupItemStruct>("r2606"), IStoryQuestMainGroupStruct;

    public sealed partial class RainyBlue2606StoryQuestMainGroupRewardStruct() : RewardTable<StoryQuestMainGroupRewardItemStruct>("r2606"), IStoryQuestMainGroupRewardStruct;

    public sealed partial class RainyBlue2606StoryQuestSubGroupStruct() : SubGroupTable<StoryQuestSubGroupItemStruct>("r2606"), IStoryQuestSubGroupStruct;

    public sealed partial class RainyBlue2606StoryQuestStruct() : EventQuestTable("r2606"), IStoryQuestStruct;
}

namespace Solvira.EventStoryStructs.UnexpectedSummerVacation2607StoryStructs
{
    public sealed partial class UnexpectedSummerVacation2607StoryStruct() : SceneTable<StoryItemStruct>("u2607"), IStoryStruct;

    public sealed partial class UnexpectedSummerVacation2607StoryReplayGroupStruct() : ReplayGroupTable<StoryReplayGroupItemStruct>("u2607"), IStoryReplayGroupStruct;

    public sealed partial class UnexpectedSummerVacation2607StoryQuestMainGroupStruct() : MainGroupTable<StoryQuestMainGroupItemStruct>("u2607"), IStoryQuestMainGroupStruct;

    public sealed partial class UnexpectedSummerVacation2607StoryQuestMainGroupRewardStruct() : RewardTable<StoryQuestMainGroupRewardItemStruct>("u2607"), IStoryQuestMainGroupRewardStruct;

    public sealed partial class UnexpectedSummerVacation2607StoryQuestSubGroupStruct() : SubGroupTable<StoryQuestSubGroupItemStruct>("u2607"), IStoryQuestSubGroupStruct;

    public sealed partial class UnexpectedSummerVacation2607StoryQuestStruct() : EventQuestTable("u2607"), IStoryQuestStruct;
}

namespace Solvira.EventStoryStructs.RomanticUniform2608StoryStructs
{
    public sealed partial class RomanticUniform2608StoryStruct() : SceneTable<StoryItemStruct>("r2608"), IStoryStruct;

    public sealed partial class RomanticUniform2608StoryReplayGroupStruct() : ReplayGroupTable<StoryReplayGroupItemStruct>("r2608"), IStoryReplayGroupStruct;

    public sealed partial class RomanticUniform2608StoryQuestMainGroupStruct() : MainGroupTable<StoryQuestMainGroupItemStruct>("r2608"), IStoryQuestMainGroupStruct;

    public sealed partial class RomanticUniform2608StoryQuestMainGroupRewardStruct() : RewardTable<StoryQuestMainGroupRewardItemStruct>("r2608"), IStoryQuestMainGroupRewardStruct;

    public sealed partial class RomanticUniform2608StoryQuestSubGroupStruct() : SubGroupTable<StoryQuestSubGroupItemStruct>("r2608"), IStoryQuestSubGroupStruct;

    public sealed partial class RomanticUniform2608StoryQuestStruct() : EventQuestTable("r2608"), IStoryQuestStruct;
}

namespace Solvira.EventStoryStructs.HappyHalloween2610StoryStructs
{
    public sealed partial class HappyHalloween2610StoryStruct() : SceneTable<StoryItemStruct>("h2610"), IStoryStruct;

    public sealed partial class HappyHalloween2610StoryReplayGroupStruct() : ReplayGroupTable<StoryReplayGroupItemStruct>("h2610"), IStoryReplayGroupStruct;

    public sealed partial class HappyHalloween2610StoryQuestMainGroupStruct() : MainGroupTable<StoryQuestMainGroupItemStruct>("h2610"), IStoryQuestMainGroupStruct;

    public sealed partial class HappyHalloween2610StoryQuestMainGroupRewardStruct() : RewardTable<StoryQuestMainGroupRewardItemStruct>("h2610"), IStoryQuestMainGroupRewardStruct;

    public sealed partial class HappyHalloween2610StoryQuestSubGroupStruct() : SubGroupTable<StoryQuestSubGroupItemStruct>("h2610"), IStoryQuestSubGroupStruct;

    public sealed partial class HappyHalloween2610StoryQuestStruct() : EventQuestTable("h2610"), IStoryQuestStruct;
}
