namespace Solvira.Core.Messages.DailyMission;

/// <summary>Today's missions were made.</summary>
public sealed class DailyMissionCreatedMessage : IMessage;

/// <summary>The missions were loaded.</summary>
public sealed class DailyMissionLoadedMessage : IMessage;

/// <summary>A mission counted something.</summary>
public sealed class DailyMissionDataChangedMessage : IMessage;

/// <summary>The missions were saved.</summary>
public sealed class DailyMissionSavedMessage : IMessage;
