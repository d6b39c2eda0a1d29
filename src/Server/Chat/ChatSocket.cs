namespace Solvira.Server;

/// <summary>The socket on which the player talks to a character: each message is a line, as it was typed.</summary>
internal static class ChatSocket
{
    public static void Map(Endpoints endpoints) => endpoints.Socket("/ws/character-chat-{model}/{character}/{user}", async socket =>
    {
        await foreach (string line in socket.Hear())
        {
            await socket.Do(call =>
            {
                Refuse.Unless(Ownership.HasCharacter(call, socket["character"]), "This character isn't there yet.");
                if (!string.IsNullOrWhiteSpace(line))
                    ChatHistory.TrySay(call, socket["character"], line);
            });
        }
    });
}
