/*
 * Accepts a player's WebSocket, gathers the parts of each message in one buffer until the text is
 * whole, then hands it to `hear` and waits for that before receiving more. The loop ends when a
 * close arrives, a message doesn't fit the buffer, `hear` throws a Refusal or the connection
 * breaks. Cancelling `end` only sends the server's close; the player's answer to it then ends the
 * loop.
 */
using System.Net.WebSockets;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Solvira.Server;

/// <summary>Reads the text messages of a player's WebSocket, one after the other.</summary>
internal static class TextSocket
{
    /// <summary>Nobody types more in one go.</summary>
    private const int LongestMessage = 8192;

    public static async Task Read(HttpContext context, Func<string, Task> hear, CancellationToken end)
    {
        using WebSocket socket = await context.WebSockets.AcceptWebSocketAsync();
        // The player's answer to this ends the loop below.
        await using CancellationTokenRegistration goodbye =
            end.Register(() => _ = socket.CloseOutputAsync(WebSocketCloseStatus.EndpointUnavailable, null, default));
        byte[] buffer = new byte[LongestMessage];
        int length = 0;
        try
        {
            while (true)
            {
                // Each part lands behind the ones before it: after parts of 3000 and 2000 bytes,
                // the next is written from 5000 on.
                ValueWebSocketReceiveResult part = await socket.ReceiveAsync(buffer.AsMemory(length), default);
                length += part.Count;
                if (part.MessageType == WebSocketMessageType.Close)
                {
                    // If `end` has already sent the server's close, the state is no longer
                    // CloseReceived and no second one goes out.
                    if (socket.State == WebSocketState.CloseReceived)
                        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
                    return;
                }

                if (part.EndOfMessage)
                {
                    // Decoded only when whole, because a part may end in the middle of a UTF-8
                    // character.
                    await hear(Encoding.UTF8.GetString(buffer, 0, length));
                    length = 0;
                }
                else if (length == buffer.Length)
                {
                    await socket.CloseOutputAsync(WebSocketCloseStatus.MessageTooBig, null, default);
                    return;
                }
            }
        }
        catch (Refusal refusal)
        {
            await socket.CloseOutputAsync(WebSocketCloseStatus.PolicyViolation, refusal.Message, default);
        }
        catch (WebSocketException)
        {
            // The player has left without a word.
        }
    }
}
