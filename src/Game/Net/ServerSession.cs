using System.Security.Cryptography;
using System.Text;
using Solvira.ApiTypes.User;
using Solvira.Protocol;

namespace Solvira.Net;

/// <summary>
/// What proves to the server who plays. Each account has a random key that leaves the player's data folder only to
/// sign in; that answers a token, which goes with every other request.
/// </summary>
internal sealed class ServerSession(string dataFolder)
{
    private const int KeyLength = 64;

    private readonly Dictionary<string, string> _seen = [];
    private string? _userId;
    private string? _token;

    /// <summary>What the server expects the client to know.</summary>
    public IReadOnlyDictionary<string, string> Seen => _seen;

    /// <summary>Counts sign-ins, so that several refused requests lead to one new session.</summary>
    public int Number { get; private set; }

    public void Begin(UserSignInRequest request, UserSignInResponse answer)
    {
        if (request.user_id != _userId)
            _seen.Clear();
        _userId = request.user_id;
        _token = answer.session_token;
        Number++;
    }

    /// <summary>The headers that let a user's request in.</summary>
    /// <param name="userId">Who asks.</param>
    /// <param name="seen">What the client knew when it wrote the request, if that was earlier.</param>
    public IEnumerable<KeyValuePair<string, string>> HeadersFor(string userId, IReadOnlyDictionary<string, string>? seen) =>
        _token == null || userId != _userId ? [] : (seen ?? _seen).Prepend(new(Headers.Session, _token));

    /// <summary>Remembers what the server now expects the client to know.</summary>
    public void Read(IEnumerable<KeyValuePair<string, IEnumerable<string>>> headers)
    {
        foreach ((string name, IEnumerable<string> values) in headers)
        {
            if (name.StartsWith(Headers.Seen, StringComparison.OrdinalIgnoreCase))
                _seen[name] = values.First();
        }
    }

    /// <summary>The key of a user's account. A new user gets a new one.</summary>
    public string KeyOf(string userId)
    {
        if (SafeFile.ReadEither(KeyFile(dataFolder, userId), IsKey, isSecret: true) is { } known)
            return Encoding.ASCII.GetString(known).Trim();
        string key = RandomNumberGenerator.GetHexString(KeyLength, lowercase: true);
        KeepKey(dataFolder, userId, key);
        return key;
    }

    /// <summary>Keeps the key that opens an account from this device.</summary>
    public static void KeepKey(string dataFolder, string userId, string key) =>
        SafeFile.WriteTwice(KeyFile(dataFolder, userId), Encoding.ASCII.GetBytes(key), isSecret: true);

    /// <summary>Whether a user had a key that can't be read any more: nothing opens that account again.</summary>
    public static bool IsKeyLost(string dataFolder, string userId) =>
        KeyFile(dataFolder, userId) is var file && SafeFile.HasEither(file) && SafeFile.ReadEither(file, IsKey, isSecret: true) == null;

    private static string KeyFile(string dataFolder, string userId) => Path.Combine(dataFolder, "accounts", Uri.EscapeDataString(userId) + ".key");

    private static bool IsKey(byte[] content) => Encoding.ASCII.GetString(content).Trim() is { Length: KeyLength } key && key.All(char.IsAsciiHexDigit);
}
