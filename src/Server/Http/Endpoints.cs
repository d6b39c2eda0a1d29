using System.Net.WebSockets;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Solvira.Engine;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>
/// The list of what can be asked. Each subject adds its own paths; everything that all of them need happens here:
/// who asks, reading and writing JSON, refusals, and doing a repeated post once.
/// </summary>
internal sealed class Endpoints(
    IEndpointRouteBuilder routes, DatabaseThread database, Settings settings, TimeProvider clock, CancellationToken end)
{
    private readonly Crowd<string> _talking = new(settings.MostSocketsOfOne);

    public void Get<TAnswer>(string path, Func<Call, TAnswer> answer) =>
        Map("GET", path, context => Answer(context, call => answer(call)));

    public void Post(string path, Action<Call> act) => Map("POST", path, context => Answer(context, call => Nothing(() => act(call))));

    public void Post<TAnswer>(string path, Func<Call, TAnswer> answer) =>
        Map("POST", path, context => Answer(context, call => answer(call)));

    public void Post<TBody>(string path, Action<Call, TBody> act) => Map("POST", path, async context =>
    {
        TBody body = await ReadBody<TBody>(context);
        await Answer(context, call => Nothing(() => act(call, body)));
    });

    public void Post<TBody, TAnswer>(string path, Func<Call, TBody, TAnswer> answer) => Map("POST", path, async context =>
    {
        TBody body = await ReadBody<TBody>(context);
        await Answer(context, call => answer(call, body));
    });

    /// <summary>
    /// A post whose answer takes long to make. What it needs is gathered first; then it is made outside the database thread,
    /// and takes effect in one step.
    /// </summary>
    public void Post<TBody, TMaterial, TAnswer>(string path, Func<Call, TBody, TMaterial> gather, Func<TMaterial, Task<Func<Call, TAnswer>>> make) => Map("POST", path, async context =>
    {
        TBody body = await ReadBody<TBody>(context);
        // Whoever asks again gets what was made before.
        object? material = await Do(context, call => Posts.Earlier(call, PostOf(context)) ?? (object?)gather(call, body));
        if (material is byte[] earlier)
        {
            await Write(context, earlier);
            return;
        }

        Func<Call, TAnswer> finish = await make((TMaterial)material!);
        await Answer(context, call => finish(call));
    });

    public void Delete(string path, Action<Call> act) => Map("DELETE", path, context => Answer(context, call => Nothing(() => act(call))));

    /// <summary>A post that needs no session. The call has no player yet.</summary>
    public void PostAsStranger<TBody, TAnswer>(string path, Func<Call, TBody, TAnswer> answer) => Map("POST", path, async context =>
    {
        TBody body = await ReadBody<TBody>(context);
        TAnswer result = await database.Do(data => answer(new Call(context, data, settings, clock.GetUtcNow(), 0), body));
        await Write(context, ToJson(result));
    });

    /// <summary>A post that depends on what others say. They are asked outside of the database's thread.</summary>
    public void Post<TBody, TKnown>(string path, Func<TBody, Task<TKnown>> learn, Action<Call, TKnown> act) => Map("POST", path, async context =>
    {
        TKnown known = await learn(await ReadBody<TBody>(context));
        await Answer(context, call => Nothing(() => act(call, known)));
    });

    /// <summary>The same without a session.</summary>
    public void PostAsStranger<TBody, TKnown, TAnswer>(string path, Func<TBody, Task<TKnown>> learn, Func<Call, TKnown, TAnswer> answer) => Map("POST", path, async context =>
    {
        TKnown known = await learn(await ReadBody<TBody>(context));
        TAnswer result = await database.Do(data => answer(new Call(context, data, settings, clock.GetUtcNow(), 0), known));
        await Write(context, ToJson(result));
    });

    /// <summary>Something that everybody may know, and for which the database isn't needed.</summary>
    public void Tell<TAnswer>(string path, Func<Task<TAnswer>> answer) => Map("GET", path, async context => await Write(context, ToJson(await answer())));

    /// <summary>Ends with the server.</summary>
    public CancellationToken End => end;

    /// <summary>Does something for a player who has not asked for it just now.</summary>
    public Task<T> Do<T>(long player, Func<Call, T> work) =>
        database.Do(data => work(new Call(new DefaultHttpContext(), data, settings, clock.GetUtcNow(), player)));

    /// <summary>A WebSocket on which the player and the server talk. Its path names the player once more. It ends when the talk does.</summary>
    public void Socket(string path, Func<PlayerSocket, Task> talk) => Socket(path, talk, async context =>
    {
        await Do(context, call => Nothing(() => Refuse.Unless(call["user"] == call.Header(Headers.UserId), "This is another player's socket.")));
        return work => Do(context, work);
    });

    /// <summary>A WebSocket that needs no session: its path holds what nobody can guess. The calls have no player.</summary>
    public void SocketAsStranger(string path, Func<PlayerSocket, Task> talk) =>
        Socket(path, talk, context => Task.FromResult<Func<Func<Call, object?>, Task<object?>>>(
            work => database.Do(data => work(new Call(context, data, settings, clock.GetUtcNow(), 0)))));

    private void Socket(string path, Func<PlayerSocket, Task> talk, Func<HttpContext, Task<Func<Func<Call, object?>, Task<object?>>>> admit) => Map("GET", path, async context =>
    {
        Refuse.Unless(context.WebSockets.IsWebSocketRequest, "This is a socket.");
        Func<Func<Call, object?>, Task<object?>> ask = await admit(context);
        using IDisposable place = _talking.Enter($"{context.Connection.RemoteIpAddress} {context.Request.Headers[Headers.UserId]}")
            ?? throw new Refusal(StatusCodes.Status429TooManyRequests, "These are too many sockets.");
        using var socket = new PlayerSocket(context, await context.WebSockets.AcceptWebSocketAsync(), ask);
        // The player's answer to this ends the talk.
        await using CancellationTokenRegistration goodbye = end.Register(() => socket.Close(WebSocketCloseStatus.EndpointUnavailable).Forget());
        try
        {
            await talk(socket);
            await socket.Close();
        }
        catch (Refusal refusal)
        {
            await socket.Close(WebSocketCloseStatus.PolicyViolation, refusal.Message);
        }
        catch (WebSocketException)
        {
            // The player has left without a word.
        }
    });

    private static object? Nothing(Action act)
    {
        act();
        return null;
    }

    private static byte[] ToJson(object? answer) => answer switch
    {
        null => [],
        byte[] ready => ready,
        _ => JsonSerializer.SerializeToUtf8Bytes(answer, Wire.Json),
    };

    private static async Task<TBody> ReadBody<TBody>(HttpContext context)
    {
        try
        {
            TBody? body = await JsonSerializer.DeserializeAsync<TBody>(context.Request.Body, Wire.Json);
            Refuse.Unless(body != null, "The body is missing.");
            return body!;
        }
        catch (JsonException error)
        {
            throw new Refusal(StatusCodes.Status400BadRequest, error.Message);
        }
    }

    private static async Task Write(HttpContext context, byte[] json)
    {
        context.Response.ContentType = "application/json";
        context.Response.ContentLength = json.Length;
        await context.Response.Body.WriteAsync(json);
    }

    private void Map(string method, string path, Func<HttpContext, Task> answer) => routes.MapMethods(path, [method], async (HttpContext context) =>
    {
        try
        {
            await answer(context);
        }
        catch (Refusal refusal)
        {
            context.Response.StatusCode = refusal.Status;
            await context.Response.WriteAsync(refusal.Message);
        }
        catch (BadHttpRequestException error)
        {
            context.Response.StatusCode = error.StatusCode;
        }
        catch (Exception error) when (!context.RequestAborted.IsCancellationRequested)
        {
            Log.Error($"[Server] {method} {context.Request.Path} failed", error);
            if (!context.Response.HasStarted)
                context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    });

    /// <summary>The name under which a post takes effect once.</summary>
    private static string? PostOf(HttpContext context) => HttpMethods.IsPost(context.Request.Method) ? context.Request.Headers[Headers.RequestId] : (string?)null;

    private async Task Answer(HttpContext context, Func<Call, object?> answer)
    {
        string? post = PostOf(context);
        object? result = await Do(context, call => post == null ? answer(call) : Posts.Once(call, post, () => ToJson(answer(call))));
        await Write(context, ToJson(result));
    }

    private Task<object?> Do(HttpContext context, Func<Call, object?> work) => database.Do(data =>
    {
        DateTimeOffset now = clock.GetUtcNow();
        long player = Sessions.PlayerOf(data, context.Request.Headers, now);
        return work(new Call(context, data, settings, now, player));
    });
}
