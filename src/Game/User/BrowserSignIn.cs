/*
 * Runs an OAuth authorization-code sign-in with PKCE through the system's browser and a small HTTP
 * listener on the loopback address. Ask starts the listener, builds the provider's address around
 * a fresh state and verifier, sends the browser there and waits in Hear. Hear takes one connection
 * at a time, gets the path from ReadPath and answers with Reply, until a request carries the right
 * state. The token source made in Ask reaches down to the reads and writes, so closing the popup
 * ends the wait.
 */
using System.Buffers.Text;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Solvira.ApiTypes.User;
using Solvira.UI.Popups;

namespace Solvira.Core.UserData;

/// <summary>
/// Lets the player sign in on a provider's own page, in the system's browser, so that the game never sees a password. The
/// browser brings the answer to an address on this machine.
/// </summary>
internal static class BrowserSignIn
{
    /// <summary>
    /// In bytes. ReadPath stops there even if no line has ended, so a longer request cannot make
    /// the buffer grow.
    /// </summary>
    private const int LongestRequest = 8192;

    public static async Task<Credential> Ask(string provider, SignInProviderInfo info, string? nonce)
    {
        // Port 0 lets the system choose a free port, which is known only after Start. The listener
        // must run before the browser opens, or the answer could find nobody.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        string redirect = $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";
        // The verifier stays in the game until the credential is returned; the browser only
        // carries its SHA-256 hash.
        string verifier = RandomNumberGenerator.GetHexString(64, lowercase: true), state = RandomNumberGenerator.GetHexString(32, lowercase: true);
        Dictionary<string, string> query = new()
        {
            ["response_type"] = "code",
            ["client_id"] = info.client_id!,
            ["redirect_uri"] = redirect,
            // A name may only be asked of those who bring it back in the address.
            ["scope"] = info.provider == "apple" ? "openid" : "openid email profile",
            ["state"] = state,
            ["code_challenge"] = Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(verifier))),
            ["code_challenge_method"] = "S256",
        };
        if (nonce != null)
            query["nonce"] = nonce;
        // An endpoint may already have a query: one ending in "auth?x=1" goes on with
        // "&response_type=code", one ending in "auth" with "?response_type=code".
        char joint = info.authorization_endpoint!.Contains('?') ? '&' : '?';
        string page = info.authorization_endpoint + joint + string.Join('&', query.Select(static pair => $"{pair.Key}={Uri.EscapeDataString(pair.Value)}"));
        if (!Stage.Current.Platform.OpenAddress(page))
            throw new AccountException(Text(HomeUIKeys.NoBrowser));

        // A browser that was closed tells nobody, so the player must be able to give up.
        using var givesUp = new CancellationTokenSource();
        IWindowSystem windows = DiContainer.Get<IWindowSystem>()!;
        // Closing the popup cancels the token, and Hear then ends this method with an
        // OperationCanceledException.
        await windows.Open(new MessagePopupArgs { Message = Text(HomeUIKeys.WaitForBrowser), ButtonKey = HomeUIKeys.Cancel, OnClose = givesUp.Cancel });
        string code = await Hear(listener, state, givesUp.Token);
        if (windows.LastWindow is MessagePopupPresenter waiting)
            windows.CloseWindow(waiting);
        // The exchange of the code needs the verifier behind the hash and the same redirect
        // address as in the request, so both travel with it.
        return new(provider, code, verifier, redirect);
    }

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);

    /// <summary>Anybody on this machine may knock; only who knows the state brings the answer.</summary>
    private static async Task<string> Hear(TcpListener listener, string state, CancellationToken givesUp)
    {
        while (true)
        {
            using TcpClient browser = await listener.AcceptTcpClientAsync(givesUp);
            try
            {
                Dictionary<string, string> answer = DeepLinkHandler.ParseQuery("http://127.0.0.1" + await ReadPath(browser.GetStream(), givesUp));
                // A request without a state, such as the browser's own one for an icon, gives null
                // here, is answered with 404, and the loop waits on.
                bool isOurs = answer.GetValueOrDefault("state") == state;
                await Reply(browser.GetStream(), isOurs, givesUp);
                if (isOurs)
                    return answer.GetValueOrDefault("code") ?? throw new OperationCanceledException("The player said no.");
            }
            catch (IOException)
            {
                // Some browsers open a line ahead and never use it.
            }
        }
    }

    private static async Task<string> ReadPath(NetworkStream stream, CancellationToken givesUp)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(givesUp);
        // The five seconds are for all reads of one connection together. Connections are served
        // one by one, so a silent one would otherwise keep the real answer waiting.
        patience.CancelAfter(TimeSpan.FromSeconds(5));
        byte[] buffer = new byte[LongestRequest];
        int length = 0;
        try
        {
            // TCP may bring the request in pieces. The path is in the first line, so reading ends
            // at the first line break, at a full buffer or when the other side closes.
            while (length < buffer.Length && !buffer.AsSpan(0, length).Contains((byte)'\n'))
            {
                int read = await stream.ReadAsync(buffer.AsMemory(length), patience.Token);
                if (read == 0)
                    break;
                length += read;
            }
        }
        catch (OperationCanceledException) when (!givesUp.IsCancellationRequested)
        {
            // As an IOException it costs only this connection. The filter lets the player's own
            // cancelling pass, which must end Hear.
            throw new IOException("It says nothing.");
        }

        // "GET /?code=a&state=b HTTP/1.1" gives "GET", "/?code=a&state=b" and the rest. Anything
        // else, even an empty request, counts as "/", which has no state.
        string[] words = Encoding.ASCII.GetString(buffer, 0, length).Split(' ');
        return words is ["GET", var path, ..] ? path : "/";
    }

    private static async Task Reply(NetworkStream stream, bool isOurs, CancellationToken givesUp)
    {
        string page = $"""
            <!doctype html><html><head><meta charset="utf-8"><title>Solvira</title></head>
            <body style="background:#f5ead3;color:#3d2c38;font:24px sans-serif;text-align:center;padding-top:20vh">{(isOurs ? Text(HomeUIKeys.BrowserDone) : "")}</body></html>
            """;
        // Content-Length counts bytes, not characters, and translated text can need several bytes
        // a character, so the page is encoded first.
        byte[] body = Encoding.UTF8.GetBytes(page);
        string head = $"HTTP/1.1 {(isOurs ? "200 OK" : "404 Not Found")}\r\nContent-Type: text/html; charset=utf-8\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n";
        await stream.WriteAsync((byte[])[.. Encoding.ASCII.GetBytes(head), .. body], givesUp);
    }
}
