/*
 * Sends the game's requests over one HttpClient and turns the JSON answers into objects. Each call
 * becomes a Request record that holds all that is sent, so SendRequest can send it twice: if the
 * server answers 401, the last successful sign-in is repeated and the request follows once more.
 * ServerSession is the shared state: it begins with a sign-in, supplies headers and reads the
 * headers of good answers. Until there has been a sign-in through Post, a 401 simply fails.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Text.Json;
using Solvira.ApiTypes.User;
using Solvira.Core.UserData;
using Solvira.Protocol;

namespace Solvira.Net;

/// <summary>
/// Talks HTTP and JSON to the game server. Paths begin with "/". A request that gets no answer, or an error for one,
/// fails with an <see cref="HttpRequestException"/>, which has the status if there was any.
/// </summary>
public interface IApiClient
{
    /// <summary>The signed-in user. Without one, nothing can be asked.</summary>
    string GetUserId();

    /// <summary>Which of its own changes the server has told so far; see <see cref="Headers.Seen"/>.</summary>
    IReadOnlyDictionary<string, string> Seen => new Dictionary<string, string>();

    /// <summary>A socket on the same server, not connected yet.</summary>
    ServerSocket CreateWebSocket(string path);

    Task<ResponseType?> Get<ResponseType>(string path);

    Task Post(string path);

    Task<ResponseType?> Post<ResponseType>(string path);

    Task Post<RequestType>(string path, RequestType body);

    /// <param name="timeoutSeconds">How long the answer may take, if not as long as any other.</param>
    Task<ResponseType?> Post<ResponseType, RequestType>(string path, RequestType body, int timeoutSeconds = 0);

    Task Delete(string path);
}

/// <inheritdoc cref="IApiClient"/>
public sealed class ApiClient : IApiClient, IDisposable
{
    private const string kServiceId = "solvira";

    /// <summary>So begins what can be asked before anybody has signed in.</summary>
    private const string ForStrangers = "/user/sign-in-provider";

    private readonly ApiSettings _settings = ApiSettings.Current;
    private readonly ServerSession _session;
    private readonly HttpClient _http;
    /// <summary>
    /// Repeats the last sign-in that succeeded; null before the first one.
    /// </summary>
    private Func<Task>? _signIn;
    /// <summary>
    /// The repeated sign-in under way, shared by the requests that wait for it; null when there is
    /// none.
    /// </summary>
    private Task? _signingIn;

    public ApiClient()
    {
        _session = new ServerSession(_settings.DataFolder);
        _http = new HttpClient(new SocketsHttpHandler
        {
            // A proxy that the system names can't reach a server on this machine.
            UseProxy = !new Uri(_settings.Address).IsLoopback,
            UseCookies = false,
        })
        {
            // Exchange sets the limit for each request. A limit here would also cut off those that
            // ask for a longer one.
            Timeout = Timeout.InfiniteTimeSpan,
        };
    }

    /// <summary>
    /// A copy, so what the caller holds doesn't change when later answers are read.
    /// </summary>
    public IReadOnlyDictionary<string, string> Seen => new Dictionary<string, string>(_session.Seen);

    public void Dispose() => _http.Dispose();

    public string GetUserId()
    {
        string? userId = DiContainer.Get<IAuthManager>()?.GetUserId();
        if (!string.IsNullOrEmpty(userId))
            return userId;
        Log.Error("[ApiClient] User ID is empty");
        throw new InvalidOperationException("User ID is empty");
    }

    public ServerSocket CreateWebSocket(string path)
    {
        // Only the scheme changes: "http" becomes "ws" and "https" becomes "wss".
        string url = "ws" + _settings.Address["http".Length..] + path;
        // Without a user id the socket gets no headers at all, whereas an ordinary request would
        // throw.
        var socket = new ServerSocket(url, DiContainer.Get<IAuthManager>()?.GetUserId() is { } userId ? HeadersFor(userId) : []);
        Log.Info("[ApiClient] Connecting to WebSocket: " + url);
        return socket;
    }

    public async Task<ResponseType?> Get<ResponseType>(string path) => Read<ResponseType>(await SendRequest(MakeRequest("GET", path)));

    public async Task Post(string path) => await SendRequest(MakeRequest("POST", path));

    public async Task<ResponseType?> Post<ResponseType>(string path) => Read<ResponseType>(await SendRequest(MakeRequest("POST", path)));

    public async Task Post<RequestType>(string path, RequestType body) => await SendRequest(MakeRequest("POST", path, body));

    public async Task<ResponseType?> Post<ResponseType, RequestType>(string path, RequestType body, int timeoutSeconds = 0)
    {
        Request request = MakeRequest("POST", path, body);
        // Zero or less keeps the patience from the settings.
        if (timeoutSeconds > 0)
            request = request with { Patience = TimeSpan.FromSeconds(timeoutSeconds) };
        ResponseType? answer = Read<ResponseType>(await SendRequest(request));
        // A sign-in is recognised by its body and answer types, not by its path. Only one that
        // succeeded gets this far. The stored function calls this same method, so a repeated
        // sign-in also begins a new session and replaces the function.
        if (body is UserSignInRequest who && answer is UserSignInResponse signedIn)
        {
            _session.Begin(who, signedIn);
            _signIn = () => Post<ResponseType, RequestType>(path, body);
        }

        return answer;
    }

    public async Task Delete(string path) => await SendRequest(MakeRequest("DELETE", path));

    /// <summary>
    /// An empty answer becomes null, or the default of a value type; the JSON reader would throw on
    /// empty text.
    /// </summary>
    private static ResponseType? Read<ResponseType>(string text) =>
        text.Length == 0 ? default : JsonSerializer.Deserialize<ResponseType>(text, Wire.Json);

    private Request MakeRequest(string method, string path)
    {
        // The prefix covers "/user/sign-in-provider" and "/user/sign-in-providers", which go out
        // with an empty user id. "/user/sign-in" is shorter than the prefix, so it needs a user
        // id, and GetUserId throws if there is none.
        string userId = path.StartsWith(ForStrangers, StringComparison.Ordinal) ? "" : GetUserId();
        string url = _settings.Address + path;
        Log.Info($"[ApiClient] {method} {url}");
        var request = new Request(method, url, userId, _settings.Patience);
        // GET and DELETE carry neither a request id nor a Seen map of their own.
        if (method != "POST")
            return request;
        (string id, IReadOnlyDictionary<string, string>? seen) = PostId.Take();
        // Taken once when the request is made, not when it is sent, so a repeat after a new
        // sign-in has the same id and the server can tell that it is the same request.
        return request with { PostId = id, Seen = seen };
    }

    /// <summary>
    /// The body is turned into bytes at once, so a repeat sends the same content even if the caller
    /// has changed the object since.
    /// </summary>
    private Request MakeRequest<T>(string method, string path, T body) => MakeRequest(method, path) with
    {
        Body = JsonSerializer.SerializeToUtf8Bytes(body, Wire.Json),
        SignsIn = body is UserSignInRequest,
    };

    private async Task<string> SendRequest(Request request)
    {
        try
        {
            // Read before sending: SignInAgain compares it to find out whether another request has
            // signed in while this one was away.
            int session = _session.Number;
            HttpResponseMessage answer = await Exchange(request);
            // A sign-in that is refused must not ask for another, or it would end up waiting for
            // itself. Other requests are repeated once at most; a second 401 falls through to the
            // exception below.
            if (answer.StatusCode == HttpStatusCode.Unauthorized && !request.SignsIn && await SignInAgain(session))
                answer = await Exchange(request);
            // The message tells the rest of the game, but the caller still gets the exception for
            // this status.
            if (answer.StatusCode == HttpStatusCode.Locked)
                DiContainer.Get<IMessageBus>()?.Fire<PlayedElsewhereMessage>();
            if (!answer.IsSuccessStatusCode)
                throw new HttpRequestException($"{(int)answer.StatusCode} {answer.ReasonPhrase}", null, answer.StatusCode);
            // Reached by successful answers only; a refused request leaves the session as it was.
            _session.Read(answer.Headers);
            return await answer.Content.ReadAsStringAsync();
        }
        catch (HttpRequestException error)
        {
            Log.Error($"[ApiClient] {request.Method} {request.Url} ");
            // Without a status the whole exception is logged, as the cause lies in the connection;
            // with one, the message already says it.
            Log.Error("[ApiClient] Request failed: " + (error.StatusCode == null ? error : error.Message));
            throw;
        }
    }

    private async Task<HttpResponseMessage> Exchange(Request request)
    {
        // Made anew for each attempt, because HttpClient refuses to send the same message twice.
        using var message = new HttpRequestMessage(new HttpMethod(request.Method), request.Url);
        foreach ((string name, string value) in HeadersFor(request.UserId, request.Seen))
            message.Headers.TryAddWithoutValidation(name, value);
        if (request.PostId != null)
            message.Headers.Add(Headers.RequestId, request.PostId);
        if (request.SignsIn)
            message.Headers.Add(Headers.Identity, _session.KeyOf(request.UserId));
        if (request.Body != null)
        {
            message.Content = new ByteArrayContent(request.Body);
            message.Content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        }

        // The limit covers the answer's content too, since SendAsync by default returns only when
        // that has been read.
        using var patience = new CancellationTokenSource(request.Patience);
        try
        {
            return await _http.SendAsync(message, patience.Token);
        }
        catch (OperationCanceledException error)
        {
            // Turned into the exception that callers expect, without a status, so running out of
            // time looks like any other request without an answer.
            throw new HttpRequestException("The server did not answer in time.", error);
        }
    }

    private IEnumerable<KeyValuePair<string, string>> HeadersFor(string userId, IReadOnlyDictionary<string, string>? seen = null) =>
    [
        new(Headers.UserId, userId),
        new(Headers.DeviceId, _settings.DeviceId),
        new(Headers.ServiceId, kServiceId),
        new(Headers.AppVersion, _settings.AppVersion),
        .. _session.HeadersFor(userId, seen),
    ];

    /// <summary>A server that doesn't know the session any more gets one new sign-in, however many requests it refused.</summary>
    private async Task<bool> SignInAgain(int refusedSession)
    {
        // Suppose two requests of session 4 are refused and the first one's sign-in has led to
        // session 5. The second finds 5 instead of 4 and gets true without signing in again.
        // Before any sign-in the result is false.
        if (_signIn == null || _session.Number != refusedSession)
            return _signIn != null;
        try
        {
            // The first request to come here starts the sign-in, and those that come while it runs
            // wait for the same task.
            await (_signingIn ??= _signIn());
            return true;
        }
        catch (HttpRequestException)
        {
            // SendRequest then goes on with the first 401 and throws it to the caller, so the
            // failed sign-in doesn't hide it.
            return false;
        }
        finally
        {
            // A finished or failed task must not stay, or the next refusal would wait for an old
            // result.
            _signingIn = null;
        }
    }

    /// <summary>What is sent, as often as it must be.</summary>
    private sealed record Request(string Method, string Url, string UserId, TimeSpan Patience)
    {
        public byte[]? Body { get; init; }

        public string? PostId { get; init; }

        public IReadOnlyDictionary<string, string>? Seen { get; init; }

        public bool SignsIn { get; init; }
    }
}
