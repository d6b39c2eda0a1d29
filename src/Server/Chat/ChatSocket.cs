namespace Solvira.Server;

/// <summary>The socket on which the player talks to a character: each message is a line, as it was typed.</summary>
internal static class ChatSocket
{
    public static void Map(Endpoints endpoints, ISpeaker speaker) => endpoints.Socket("/ws/character-chat-{model}/{character}/{user}", async socket =>
    {
        string character = socket["character"];
        await socket.Do(call => Refuse.Unless(Ownership.HasCharacter(call, character), "This character isn't there yet."));
        await new Conversation(socket, character, speaker).Hold();
    });
}
