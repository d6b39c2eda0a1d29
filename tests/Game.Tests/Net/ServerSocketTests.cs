/*
 * Checks the life of a web socket to the chat: opening, sending, ending and a refused connection.
 * Open subscribes first and then connects on a pool thread. State changes by itself, but the
 * events reach _events only through DispatchMessageQueue, so tests wait on State and then
 * dispatch.
 */
using Solvira.Net;

namespace Solvira.Game.Tests.Net;

public sealed class ServerSocketTests : ClientTest
{
    private readonly List<string> _events = [];

    [Fact]
    public void CarriesLinesToTheServerUntilItEnds()
    {
        ServerSocket socket = Open("/ws/character-chat-gemini/ethan/guest%201?response_version=2");
        Rig.Until(() => socket.State == SocketState.Open);
        Do(() => socket.SendText("Hello"));
        // Asks until the server has counted the line, so that it has surely arrived before the
        // server is stopped.
        Do(async () =>
        {
            while ((await Repository.GetChatCount("ethan"))!.count == 0)
                await Wait.Frame();
        });
        Do(() => Server.DisposeAsync().AsTask());
        Rig.Until(() => socket.State == SocketState.Closed);

        // Nothing is told before it is asked for, and the end comes last.
        Assert.Empty(_events);
        socket.DispatchMessageQueue();
        Assert.Equal(["opened", "closed"], _events);
    }

    [Fact]
    public void TellsThatItCannotConnect()
    {
        // The signed-in guest has another id, so the connection fails and "opened" is never told.
        ServerSocket socket = Open("/ws/character-chat-gemini/ethan/somebody%20else");
        Rig.Until(() => socket.State == SocketState.Closed);
        socket.DispatchMessageQueue();
        Assert.Equal(["failed", "closed"], _events);
    }

    private ServerSocket Open(string path)
    {
        ServerSocket socket = Client.CreateWebSocket(path);
        socket.Opened += () => _events.Add("opened");
        socket.Failed += _ => _events.Add("failed");
        socket.Closed += _ => _events.Add("closed");
        Task.Run(socket.Connect);
        return socket;
    }
}
