namespace Solvira.Core.Dialogue;

/// <summary>Asks for the id of a line that the client knows by its words only.</summary>
public class FindChatIdByContentRequest
{
    public string? character_id;
    public string? content;
}

public class FindChatIdByContentResponse
{
    public string? chat_id;
}
