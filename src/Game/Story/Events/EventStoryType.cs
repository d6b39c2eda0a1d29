namespace Solvira.Core.Story.EventStory;

/// <summary>The dated events. Their values are the days on which they begin, as yymmdd.</summary>
public enum EventStoryType
{
    None = 0,
    Xmas2025 = 251225,
    Custom2601 = 260101,
    Valentine2602 = 260214,
    TeaParty2603 = 260301,
    FlowerDays2604 = 260401,
    OpenAirMoment2605 = 260501,
    RainyBlue2606 = 260601,
    UnexpectedSummerVacation2607 = 260701,
    RomanticUniform2608 = 260801,
    HappyHalloween2610 = 261001,
}
