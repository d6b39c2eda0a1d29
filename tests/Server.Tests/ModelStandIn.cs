using System.Net;
using System.Text;
using System.Text.Json;

namespace Solvira.Server.Tests;

/// <summary>A language model that says what a test tells it to.</summary>
internal sealed class ModelStandIn : IDisposable
{
    private readonly HttpListener _listener = new();

    public ModelStandIn()
    {
        // A free port is one that nobody has taken a moment ago.
        for (int port = Random.Shared.Next(20000, 60000); ; port++)
        {
            try
            {
                Address = $"http://127.0.0.1:{port}/v1";
                _listener.Prefixes.Clear();
                _listener.Prefixes.Add($"http://127.0.0.1:{port}/");
                _listener.Start();
                break;
            }
            catch (HttpListenerException)
            {
            }
        }

        _ = Listen();
    }

    public string Address { get; }

    /// <summary>The pieces of the next answers; null is an error, an empty text a long silence.</summary>
    public string?[] Answer { get; set; } = [];

    /// <summary>What was asked, one body after the other.</summary>
    public List<string> Asked { get; } = [];

    /// <summary>The keys that came with it.</summary>
    public List<string?> Keys { get; } = [];

    public void Dispose() => _listener.Close();

    private async Task Listen()
    {
        while (_listener.IsListening)
            _ = Say(await _listener.GetContextAsync());
    }

    private async Task Say(HttpListenerContext context)
    {
        using var reader = new StreamReader(context.Request.InputStream);
        Asked.Add(await reader.ReadToEndAsync());
        Keys.Add(context.Request.Headers["Authorization"]);
        HttpListenerResponse response = context.Response;
        response.SendChunked = true;
        foreach (string? piece in Answer)
        {
            if (piece == null)
            {
                response.StatusCode = 500;
                break;
            }

            if (piece.Length == 0)
                await Task.Delay(TimeSpan.FromMinutes(1));
            var words = new { choices = new[] { new { delta = new { content = piece } } } };
            await response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes($"data: {JsonSerializer.Serialize(words)}\n\n"));
            await response.OutputStream.FlushAsync();
        }

        response.Close();
    }
}
