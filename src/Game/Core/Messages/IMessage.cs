namespace Solvira.Core.Messages;

/// <summary>Something that happened, told on the message bus. Its name ends in Message or Event.</summary>
public interface IMessage;
