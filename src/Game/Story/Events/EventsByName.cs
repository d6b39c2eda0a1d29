using Solvira.EventStoryStructs;

namespace Solvira.Core.Story;

// What other parts of the game ask about one certain event. A new event gets its lines here.

public partial interface IEventStoryQuestService
{
    string QuestType_PurchaseSkin_Xmas2025 => EventStoryRow.Of(EventStoryType.Xmas2025)!.SkinQuestType;

    string QuestType_PurchaseSkin_C2601 => EventStoryRow.Of(EventStoryType.Custom2601)!.SkinQuestType;

    string QuestType_PurchaseSkin_V2602 => EventStoryRow.Of(EventStoryType.Valentine2602)!.SkinQuestType;

    string QuestType_PurchaseSkin_T2603 => EventStoryRow.Of(EventStoryType.TeaParty2603)!.SkinQuestType;

    string QuestType_PurchaseSkin_F2604 => EventStoryRow.Of(EventStoryType.FlowerDays2604)!.SkinQuestType;

    string QuestType_PurchaseSkin_O2605 => EventStoryRow.Of(EventStoryType.OpenAirMoment2605)!.SkinQuestType;

    string QuestType_PurchaseSkin_R2606 => EventStoryRow.Of(EventStoryType.RainyBlue2606)!.SkinQuestType;

    string QuestType_PurchaseSkin_U2607 => EventStoryRow.Of(EventStoryType.UnexpectedSummerVacation2607)!.SkinQuestType;

    string QuestType_PurchaseSkin_R2608 => EventStoryRow.Of(EventStoryType.RomanticUniform2608)!.SkinQuestType;

    string QuestType_PurchaseSkin_H2610 => EventStoryRow.Of(EventStoryType.HappyHalloween2610)!.SkinQuestType;
}

public partial interface IEventStoryWindowUtils
{
    bool TryOpenXmas2025EventPopup() => TryOpenEventPopup(EventStoryType.Xmas2025);

    bool TryOpenXmas2025EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.Xmas2025);

    bool TryOpenXmas2025EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.Xmas2025);

    bool TryOpenC2601EventPopup() => TryOpenEventPopup(EventStoryType.Custom2601);

    bool TryOpenC2601EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.Custom2601);

    bool TryOpenC2601EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.Custom2601);

    bool TryOpenV2602EventPopup() => TryOpenEventPopup(EventStoryType.Valentine2602);

    bool TryOpenV2602EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.Valentine2602);

    bool TryOpenV2602EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.Valentine2602);

    bool TryOpenT2603EventPopup() => TryOpenEventPopup(EventStoryType.TeaParty2603);

    bool TryOpenT2603EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.TeaParty2603);

    bool TryOpenT2603EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.TeaParty2603);

    bool TryOpenF2604EventPopup() => TryOpenEventPopup(EventStoryType.FlowerDays2604);

    bool TryOpenF2604EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.FlowerDays2604);

    bool TryOpenF2604EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.FlowerDays2604);

    bool TryOpenO2605EventPopup() => TryOpenEventPopup(EventStoryType.OpenAirMoment2605);

    bool TryOpenO2605EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.OpenAirMoment2605);

    bool TryOpenO2605EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.OpenAirMoment2605);

    bool TryOpenR2606EventPopup() => TryOpenEventPopup(EventStoryType.RainyBlue2606);

    bool TryOpenR2606EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.RainyBlue2606);

    bool TryOpenR2606EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.RainyBlue2606);

    bool TryOpenU2607EventPopup() => TryOpenEventPopup(EventStoryType.UnexpectedSummerVacation2607);

    bool TryOpenU2607EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.UnexpectedSummerVacation2607);

    bool TryOpenU2607EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.UnexpectedSummerVacation2607);

    bool TryOpenR2608EventPopup() => TryOpenEventPopup(EventStoryType.RomanticUniform2608);

    bool TryOpenR2608EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.RomanticUniform2608);

    bool TryOpenR2608EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.RomanticUniform2608);

    bool TryOpenH2610EventPopup() => TryOpenEventPopup(EventStoryType.HappyHalloween2610);

    bool TryOpenH2610EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.HappyHalloween2610);

    bool TryOpenH2610EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.HappyHalloween2610);
}
