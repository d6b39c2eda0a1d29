using System.Net.WebSockets;
using System.Text;
using Solvira.Engine;

namespace Solvira.Server;

/// <summary>
/// A player and a character on a socket. The character answers beside the listening: whoever says something more
/// interrupts them, and the next reply answers both lines.
/// </summary>
internal sealed class Conversation(PlayerSocket socket, string character, string model, Speaker speaker)
{
    private CancellationTokenSource _interruption = new();
    private Task _reply = Task.CompletedTask;
    private bool _hasLeft;

    /// <summary>Talks until the player goes. What was not answered last time is answered first.</summary>
    public async Task Hold()
    {
        _reply = Reply();
        try
        {
            await foreach (string line in socket.Hear())
            {
                if (string.IsNullOrWhiteSpace(line))
                    continue;
                await Interrupt();
                bool paid = await socket.Do(call => ChatHistory.TrySay(call, character, line));
                // The player waits for an answer. The end of the socket is one.
                Refuse.Unless(paid, "There is no ticket for this line.");
                _reply = Reply();
            }
        }
        finally
        {
            _hasLeft = true;
            await Interrupt();
        }
    }

    private async Task Interrupt()
    {
        await _interruption.CancelAsync();
        await _reply;
        _interruption.Dispose();
        _interruption = new();
    }

    private async Task Reply()
    {
        try
        {
            if (await socket.Do(call => Talks.Open(call, character)) is { } talk)
                await Speak(talk with { Model = model }, _interruption.Token);
        }
        catch (WebSocketException)
        {
            // The player has left. The next time begins with the answer.
        }
        catch (Exception error)
        {
            Log.Error($"[Chat] {character} could not answer", error);
            await socket.Close(WebSocketCloseStatus.InternalServerError);
        }
    }

    private async Task Speak(OpenTalk talk, CancellationToken interruption)
    {
        StringBuilder said = new();
        bool finished = false;
        try
        {
            await foreach (string piece in speaker.Answer(talk, interruption))
            {
                await socket.Say(piece);
                said.Append(piece);
            }

            finished = true;
        }
        catch (OperationCanceledException) when (interruption.IsCancellationRequested)
        {
        }

        // Whoever leaves in the middle of a reply gets it whole the next time.
        if (finished || !_hasLeft)
            await socket.Do(call => Talks.Keep(call, talk, said.ToString(), finished));
    }
}
