namespace Solvira.Server;

/// <summary>The socket on which the player talks to a character: each message is a line, as it was typed.</summary>
internal static class ChatSocket
{
    public static void Map(Endpoints endpoints, Speaker speaker) => endpoints.Socket("/ws/character-chat-{model}/{character}/{user}", async socket =>
    {
        string character = socket["character"];
        await socket.Do(call => Refuse.Unless(Ownership.HasCharacter(call, character), "This character isn't there yet."));
        string version = socket["llm_model"];
        await new Conversation(socket, character, version.Length > 0 ? version : socket["model"], speaker).Hold();
    });
}
