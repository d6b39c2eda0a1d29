using System.Text.Json;

namespace Solvira.Server;

/// <summary>
/// What belongs to the place where a server runs and not to the game: services.json in its data folder, which may be
/// missing. Each property is a section of it. Secrets stand in environment variables, whose names the file gives.
/// </summary>
internal sealed record Services
{
    public const string FileName = "services.json";

    /// <summary>
    /// The language models that answer in the chat, by the name that the game gives them. The first answers for those that
    /// aren't there: "Models": { "gpt-6-mirel": { "Address": "https://example.org/v1", "Model": "large", "Key": "CHAT_KEY" } }
    /// </summary>
    public IReadOnlyDictionary<string, ModelService> Models { get; init; } = new Dictionary<string, ModelService>();

    /// <summary>
    /// Where players can sign in besides as guests, under "google" and "apple": "SignIn": { "google": { "Issuer":
    /// "https://accounts.example.org", "ClientId": "solvira", "Name": "Example", "Secret": "SIGN_IN_SECRET" } }
    /// </summary>
    public IReadOnlyDictionary<string, ProviderService> SignIn { get; init; } = new Dictionary<string, ProviderService>();

    /// <exception cref="IOException">The file can't be read. A server that ignored it would quietly do without.</exception>
    public static Services Load(string dataFolder)
    {
        string file = Path.Combine(dataFolder, FileName);
        if (!File.Exists(file))
            return new();
        try
        {
            using FileStream stream = File.OpenRead(file);
            return Tables.Read<Services>(stream);
        }
        catch (JsonException error)
        {
            throw new IOException($"{file} can't be read: {error.Message}", error);
        }
    }
}

/// <summary>A language model behind an address that speaks as most do.</summary>
/// <param name="Address">Up to the version, as in "https://example.org/v1".</param>
/// <param name="Model">How it is called there.</param>
/// <param name="Key">The environment variable that holds the key; none for a model that wants none.</param>
/// <param name="Patience">How many seconds it may think, and pause.</param>
internal sealed record ModelService(string Address, string Model, string? Key = null, double Patience = 10);
