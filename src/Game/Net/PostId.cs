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

    public static string New() => Guid.NewGuid().ToString("N");

    /// <summary>Sends what the function sends first under the given name.</summary>
    public static T Use<T>(string id, Func<T> send) where T : Task
    {
        _given = id;
        try
        {
            // The name is taken before the first wait, so nothing else can come between.
            return send();
        }
        finally
        {
            _given = null;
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

    internal static string Take()
    {
        string id = _given ?? New();
        _given = null;
        return id;
    }
}
