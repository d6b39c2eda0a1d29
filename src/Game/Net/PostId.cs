using System.Net;

namespace Solvira.Net;

/// <summary>
/// The names of posts. The server does a thing once for each name, so a post whose answer was lost must be sent again
/// under its old one: <c>PostId.Use(id, () => repository.SetUserCoin(coins))</c>.
/// </summary>
public static class PostId
{
    private const int Tries = 3;

    private static string? _given;
    private static IReadOnlyDictionary<string, string>? _seen;

    public static string New() => Guid.NewGuid().ToString("N");

    /// <summary>Sends what the function sends first under the given name.</summary>
    /// <param name="id">The name.</param>
    /// <param name="send">Sends the post.</param>
    /// <param name="seen">What the server had told when the post was written, if that was earlier; see <see cref="Protocol.Headers.Seen"/>.</param>
    public static T Use<T>(string id, Func<T> send, IReadOnlyDictionary<string, string>? seen = null) where T : Task
    {
        (_given, _seen) = (id, seen);
        try
        {
            // The name is taken before the first wait, so nothing else can come between.
            return send();
        }
        finally
        {
            (_given, _seen) = (null, null);
        }
    }

    /// <summary>Sends a post again under its name when its answer is lost. After some tries it fails like any other.</summary>
    public static async Task<T> Insist<T>(Func<Task<T>> send)
    {
        string id = New();
        for (int tries = 1; ; tries++)
        {
            try
            {
                return await Use(id, send);
            }
            catch (HttpRequestException error) when (tries < Tries && error.StatusCode is null or >= HttpStatusCode.InternalServerError)
            {
                await Wait.RealSeconds(tries);
            }
        }
    }

    internal static (string Id, IReadOnlyDictionary<string, string>? Seen) Take()
    {
        (string, IReadOnlyDictionary<string, string>?) taken = (_given ?? New(), _seen);
        (_given, _seen) = (null, null);
        return taken;
    }
}
