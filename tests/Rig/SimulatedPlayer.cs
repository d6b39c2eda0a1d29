/*
 * Asks the server over HTTP as one player on one device, and carries headers from its answers into
 * later requests. Get, Post and Delete all go through Send, which adds the user, the device and
 * whatever _kept holds, throws on a failure status, and takes over answer headers whose names
 * begin with Headers.Seen. SignIn comes before requests that need a session, because it puts the
 * session token into _kept.
 */
using System.Net.Http.Json;
using System.Text.Json;
using Solvira.ApiTypes.User;
using Solvira.Protocol;

namespace Solvira.Testing;

/// <summary>A player without a game: asks the server what a client would, in a few words. Errors are <see cref="HttpRequestException"/>s.</summary>
public sealed class SimulatedPlayer(HttpClient http, string userId, string key = "key", string device = "device")
{
    private readonly Dictionary<string, string> _kept = [];

    public string? Session => _kept.GetValueOrDefault(Headers.Session);

    public async Task<UserSignInResponse> SignIn(UserSignInRequest? request = null)
    {
        request ??= new();
        // Overwrites the name in a request that the caller passes in. To sign in under a
        // mismatched name, a test has to use Post itself.
        request.user_id = userId;
        // Send copies its headers from _kept, so the key lies there for this one request. Later
        // ones carry the session instead.
        _kept[Headers.Identity] = key;
        UserSignInResponse answer = (await Post<UserSignInResponse>("/user/sign-in", request))!;
        _kept.Remove(Headers.Identity);
        _kept[Headers.Session] = answer.session_token!;
        return answer;
    }

    public async Task<T?> Get<T>(string path) => await Read<T>(await Send(new(HttpMethod.Get, path)));

    public Task Post(string path, object? body = null, string? id = null) => Post<object>(path, body, id);

    public async Task<T?> Post<T>(string path, object? body = null, string? id = null)
    {
        var request = new HttpRequestMessage(HttpMethod.Post, path);
        if (body != null)
            request.Content = JsonContent.Create(body, body.GetType(), null, Wire.Json);
        // A test that passes the same id twice repeats a request, as a client does when the answer
        // got lost.
        request.Headers.Add(Headers.RequestId, id ?? Guid.NewGuid().ToString("N"));
        return await Read<T>(await Send(request));
    }

    public Task Delete(string path) => Send(new(HttpMethod.Delete, path));

    private static async Task<T?> Read<T>(HttpResponseMessage answer)
    {
        byte[] json = await answer.Content.ReadAsByteArrayAsync();
        // An empty body gives the default, null for classes, where the deserializer would throw.
        return json.Length == 0 ? default : JsonSerializer.Deserialize<T>(json, Wire.Json);
    }

    private async Task<HttpResponseMessage> Send(HttpRequestMessage request)
    {
        request.Headers.Add(Headers.UserId, userId);
        request.Headers.Add(Headers.DeviceId, device);
        foreach ((string name, string value) in _kept)
            request.Headers.Add(name, value);
        HttpResponseMessage answer = await http.SendAsync(request);
        answer.EnsureSuccessStatusCode();
        foreach ((string name, IEnumerable<string> values) in answer.Headers.Where(header => header.Key.StartsWith(Headers.Seen)))
            _kept[name] = values.First();
        return answer;
    }
}
