namespace Solvira.Core.Messages.Dialog;

/// <summary>The player's line was sent.</summary>
public sealed class DialogUserChatSent : IMessage
{
    public string Chat { get; set; } = "";
}

/// <summary>A piece of the character's reply arrived.</summary>
public sealed class DialogCharacterChatReceived : IMessage
{
    public string Chat { get; set; } = "";
}

/// <summary>The connection to the character broke off.</summary>
public sealed class DialogBrokenOff : IMessage;

/// <summary>The player chose another chat model.</summary>
public sealed class CharacterDialogueLlmModelChangedMessage : IMessage
{
    public string LlmModel = "";
}

/// <summary>The player changed which key sends a line.</summary>
public sealed class CharacterDialogueSubmitChangedMessage : IMessage
{
    public bool Value;
}

/// <summary>A quest leads into the chat.</summary>
public sealed class CharacterDialogueContentShortcutMessage : IMessage;
