using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;

namespace Solvira.Net;

/// <summary>The states of a <see cref="ServerSocket"/>, in the order in which it passes them.</summary>
public enum SocketState
{
    Connecting,
    Open,
    Closing,
    Closed,
}

/// <summary>
/// A WebSocket. What it receives waits until <see cref="DispatchMessageQueue"/> is called, so that all events come on
/// the caller's thread and in their order; the last one is always <see cref="Closed"/>.
/// </summary>
public sealed class ServerSocket(string url, IEnumerable<KeyValuePair<string, string>>? headers = null)
{
    /// <summary>No honest message is longer; a longer one ends the connection.</summary>
    private const int LongestMessage = 1 << 20;

    private readonly KeyValuePair<string, string>[] _headers = [.. headers ?? []];
    private readonly ConcurrentQueue<Action> _events = new();
    private readonly SemaphoreSlim _sending = new(1);
    private readonly CancellationTokenSource _ending = new();
    private readonly ClientWebSocket _socket = new();

    public event Action? Opened;

    public event Action<byte[]>? MessageReceived;

    public event Action<string>? Failed;

    /// <summary>Ends every connection, also one that never opened. Gives the close code.</summary>
    public event Action<int>? Closed;

    public SocketState State { get; private set; }

    /// <summary>Connects and listens. The task ends with the connection and never fails.</summary>
    public async Task Connect()
    {
        try
        {
            foreach ((string name, string value) in _headers)
                _socket.Options.SetRequestHeader(name, value);
            // A proxy that the system names can't reach a server on this machine.
            if (new Uri(url).IsLoopback)
                _socket.Options.Proxy = null;
            await _socket.ConnectAsync(new Uri(url), _ending.Token).ConfigureAwait(false);
            State = SocketState.Open;
            _events.Enqueue(() => Opened?.Invoke());
            await Listen().ConfigureAwait(false);
        }
        catch (Exception error)
        {
            if (!_ending.IsCancellationRequested)
                _events.Enqueue(() => Failed?.Invoke(error.Message));
        }

        int code = (int)(_socket.CloseStatus ?? WebSocketCloseStatus.Empty);
        _events.Enqueue(() => Closed?.Invoke(code));
        State = SocketState.Closed;
        _socket.Dispose();
    }

    /// <summary>Sends one text message. Fails when the socket isn't open.</summary>
    public async Task SendText(string text)
    {
        await _sending.WaitAsync();
        try
        {
            await _socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, _ending.Token);
        }
        finally
        {
            _sending.Release();
        }
    }

    public async Task Close()
    {
        if (State >= SocketState.Closing)
            return;
        bool open = State == SocketState.Open;
        State = SocketState.Closing;
        try
        {
            if (open)
                await _socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _ending.Token);
        }
        catch (WebSocketException)
        {
            // The other side was faster.
        }

        // A server that doesn't say goodbye is not waited for.
        _ending.CancelAfter(open ? TimeSpan.FromSeconds(2) : TimeSpan.Zero);
    }

    /// <summary>Raises the events that have happened since the last call.</summary>
    public void DispatchMessageQueue()
    {
        while (_events.TryDequeue(out Action? next))
            next();
    }

    private async Task Listen()
    {
        byte[] buffer = new byte[4096];
        var message = new MemoryStream();
        while (true)
        {
            WebSocketReceiveResult part = await _socket.ReceiveAsync(buffer, _ending.Token).ConfigureAwait(false);
            if (part.MessageType == WebSocketMessageType.Close)
            {
                if (State == SocketState.Open)
                    await _socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _ending.Token).ConfigureAwait(false);
                return;
            }

            message.Write(buffer, 0, part.Count);
            if (message.Length > LongestMessage)
                throw new WebSocketException("The message is too long.");
            if (!part.EndOfMessage)
                continue;
            byte[] received = message.ToArray();
            message.SetLength(0);
            _events.Enqueue(() => MessageReceived?.Invoke(received));
        }
    }
}
