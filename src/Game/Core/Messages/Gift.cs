namespace Solvira.Core.Messages.Gift;

/// <summary>A gift was sent.</summary>
public sealed class SendGiftMessage : IMessage
{
    public string GiftId = "";
}

/// <summary>What a gift brought is finished.</summary>
public sealed class SendGiftCompletedMessage : IMessage;

/// <summary>The progress of a gift can be followed.</summary>
public sealed class GiftProgressSocketConnected : IMessage;

/// <summary>A batch of gifts is finished.</summary>
public sealed class GiftBatchCompletedMessage : IMessage;
