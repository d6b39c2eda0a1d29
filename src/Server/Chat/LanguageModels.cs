using System.Net.Http.Headers;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;
using Solvira.Engine;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>One part of what a language model is told: "system" for what holds, "user" and "assistant" for what was said.</summary>
internal sealed record ModelMessage([property: JsonPropertyName("role")] string Role, [property: JsonPropertyName("content")] string Content);

/// <summary>Asks the language models that the server has, if it has any.</summary>
internal sealed class LanguageModels(Services services)
{
    /// <summary>No reply needs more. What runs on would only cost.</summary>
    private const int LongestAnswer = 4000;

    private static readonly HttpClient Http = new() { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>Whether there is anybody to ask.</summary>
    public bool Any => services.Models.Count > 0;

    /// <summary>What a model says, as it comes. It ends early when the model fails or is silent; without a model it is empty.</summary>
    /// <param name="name">Whom the player has chosen. Whoever isn't there is stood in for by the first.</param>
    public async IAsyncEnumerable<string> Speak(string name, IReadOnlyList<ModelMessage> messages, [EnumeratorCancellation] CancellationToken interruption)
    {
        if (!Any)
            yield break;
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(interruption);
        ModelService model = services.Models.GetValueOrDefault(name) ?? services.Models.Values.First();
        await using IAsyncEnumerator<string> pieces = Ask(model, messages, patience.Token).GetAsyncEnumerator(CancellationToken.None);
        for (int length = 0; length < LongestAnswer && await Next(); length += pieces.Current.Length)
            yield return pieces.Current;

        async Task<bool> Next()
        {
            try
            {
                patience.CancelAfter(TimeSpan.FromSeconds(model.Patience));
                return await pieces.MoveNextAsync();
            }
            catch (Exception error) when (!interruption.IsCancellationRequested && error is OperationCanceledException or HttpRequestException or IOException or JsonException or InvalidOperationException)
            {
                // The answer of a service may repeat the key, and is not kept.
                Log.Warning($"[Chat] The model {model.Model} did not answer: {error.GetType().Name}, {(error as HttpRequestException)?.StatusCode}");
                return false;
            }
        }
    }

    private static async IAsyncEnumerable<string> Ask(ModelService model, IReadOnlyList<ModelMessage> messages, [EnumeratorCancellation] CancellationToken cancellation)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, model.Address.TrimEnd('/') + "/chat/completions");
        if (model.Key != null)
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", Environment.GetEnvironmentVariable(model.Key));
        request.Content = new ByteArrayContent(JsonSerializer.SerializeToUtf8Bytes(new { model = model.Model, stream = true, messages }, Wire.Json));
        request.Content.Headers.ContentType = new("application/json");
        using HttpResponseMessage answer = await Http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancellation);
        answer.EnsureSuccessStatusCode();
        using var reader = new StreamReader(await answer.Content.ReadAsStreamAsync(cancellation));
        while (await reader.ReadLineAsync(cancellation) is { } line && line != "data: [DONE]")
        {
            if (line.StartsWith("data:") && Read(line[5..]) is { Length: > 0 } piece)
                yield return piece;
        }
    }

    /// <summary>The words in an event, if it brings any.</summary>
    private static string? Read(string json) => JsonSerializer.Deserialize<Event>(json)?.Choices?.FirstOrDefault()?.Delta?.Content;

    private sealed record Event([property: JsonPropertyName("choices")] Choice[]? Choices);

    private sealed record Choice([property: JsonPropertyName("delta")] Delta? Delta);

    private sealed record Delta([property: JsonPropertyName("content")] string? Content);
}
