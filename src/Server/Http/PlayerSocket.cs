using System.Net.WebSockets;
using System.Runtime.CompilerServices;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Solvira.Server;

/// <summary>
/// A player's WebSocket, on which texts go both ways. Whoever talks on it does so outside the database thread, and turns
/// to the database only in between.
/// </summary>
internal sealed class PlayerSocket(HttpContext context, WebSocket socket, Func<Func<Call, object?>, Task<object?>> ask) : IDisposable
{
    /// <summary>Nobody types more in one go.</summary>
    private const int LongestMessage = 8192;

    private readonly SemaphoreSlim _sending = new(1);

    /// <summary>A part of the path, or else a value of the query.</summary>
    public string this[string name] => Call.Part(context, name);

    /// <summary>Does something with the database, as the player's request would.</summary>
    public async Task<T> Do<T>(Func<Call, T> work) => (T)(await ask(call => work(call)))!;

    public Task Do(Action<Call> work) => ask(call =>
    {
        work(call);
        return null;
    });

    /// <summary>The player's texts, one after the other, until the player goes.</summary>
    public async IAsyncEnumerable<string> Hear([EnumeratorCancellation] CancellationToken cancellation = default)
    {
        byte[] buffer = new byte[LongestMessage];
        int length = 0;
        while (true)
        {
            ValueWebSocketReceiveResult part = await socket.ReceiveAsync(buffer.AsMemory(length), cancellation);
            length += part.Count;
            if (part.MessageType == WebSocketMessageType.Close)
                yield break;
            if (part.EndOfMessage)
            {
                yield return Encoding.UTF8.GetString(buffer, 0, length);
                length = 0;
            }
            else if (length == buffer.Length)
            {
                await Close(WebSocketCloseStatus.MessageTooBig);
                yield break;
            }
        }
    }

    /// <summary>Sends a text. Several may speak at once; each text arrives whole.</summary>
    public Task Say(string text, CancellationToken cancellation = default) =>
        InTurn(() => socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, cancellation), cancellation);

    /// <summary>Says goodbye, once. What the player still sends is read no more.</summary>
    public Task Close(WebSocketCloseStatus status = WebSocketCloseStatus.NormalClosure, string? reason = null) => InTurn(
        () => socket.State is WebSocketState.Open or WebSocketState.CloseReceived ? socket.CloseOutputAsync(status, reason, default) : Task.CompletedTask, default);

    public void Dispose()
    {
        socket.Dispose();
        _sending.Dispose();
    }

    private async Task InTurn(Func<Task> send, CancellationToken cancellation)
    {
        await _sending.WaitAsync(cancellation);
        try
        {
            await send();
        }
        finally
        {
            _sending.Release();
        }
    }
}
