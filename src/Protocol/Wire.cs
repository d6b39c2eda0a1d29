using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Solvira.Protocol;

/// <summary>How records and times look on their way between client and server.</summary>
public static class Wire
{
    /// <summary>Every field under its own name, absent ones as null, texts of all languages as they are.</summary>
    public static JsonSerializerOptions Json { get; } = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <summary>UTC with milliseconds and "Z", so that the order of the texts is the order of the moments.</summary>
    public static string Time(DateTimeOffset moment) =>
        moment.UtcDateTime.ToString("yyyy-MM-ddTHH:mm:ss.fffZ", CultureInfo.InvariantCulture);
}

/// <summary>The headers by which client and server know each other and what they have already said.</summary>
public static class Headers
{
    public const string UserId = "Solvira-User-Id";
    public const string DeviceId = "Solvira-Device-Id";
    public const string ServiceId = "Solvira-Service-Id";
    public const string AppVersion = "Solvira-App-Version";

    /// <summary>The token that a sign-in answered. Without it the server tells and does nothing.</summary>
    public const string Session = "Solvira-Session";

    /// <summary>The account's own key, sent with a sign-in only.</summary>
    public const string Identity = "Solvira-Identity";

    /// <summary>Names a post, so that one that is repeated for want of an answer takes effect once.</summary>
    public const string RequestId = "Solvira-Request-Id";

    /// <summary>
    /// Begins the names of headers that the client sends back as it last received them. They tell the server which of
    /// its own changes the client knew when it posted a balance or a document.
    /// </summary>
    public const string Seen = "Solvira-Seen-";
}
