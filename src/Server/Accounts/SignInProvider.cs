using System.Net;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Protocols;
using Microsoft.IdentityModel.Protocols.OpenIdConnect;
using Microsoft.IdentityModel.Tokens;
using Solvira.ApiTypes.User;
using Solvira.Engine;

namespace Solvira.Server;

/// <summary>A provider at which players can sign in, as services.json names it.</summary>
/// <param name="Issuer">Its address, as in "https://accounts.example.org".</param>
/// <param name="ClientId">How it knows the game.</param>
/// <param name="Name">What stands on the button.</param>
/// <param name="Secret">The environment variable that holds the game's secret; none for a provider that wants none.</param>
internal sealed record ProviderService(string Issuer, string ClientId, string Name, string? Secret = null);

/// <summary>Who somebody is at a provider.</summary>
internal sealed record ProviderIdentity(string Issuer, string Subject, string? Name, string? Email);

/// <summary>Exchanges what a player brings from a provider for who they are there. Nothing here needs the database.</summary>
internal sealed class SignInProvider(string id, ProviderService service, HttpClient http)
{
    private readonly ConfigurationManager<OpenIdConnectConfiguration> _discovery = new(
        service.Issuer.TrimEnd('/') + "/.well-known/openid-configuration",
        new OpenIdConnectConfigurationRetriever(),
        // Only a provider on this machine may do without.
        new HttpDocumentRetriever(http) { RequireHttps = !new Uri(service.Issuer).IsLoopback });

    public string Id => id;

    /// <summary>What a client must know to ask the player; null while the provider can't be reached.</summary>
    public async Task<SignInProviderInfo?> Describe()
    {
        try
        {
            OpenIdConnectConfiguration provider = await _discovery.GetConfigurationAsync();
            return new() { provider = id, name = service.Name, client_id = service.ClientId, authorization_endpoint = provider.AuthorizationEndpoint };
        }
        catch (Exception error) when (error is InvalidOperationException or HttpRequestException or IOException)
        {
            Log.Warning($"[SignIn] {id} can't be reached. {error.Message}");
            return null;
        }
    }

    public async Task<ProviderIdentity> Identify(ProviderCodeRequest request)
    {
        OpenIdConnectConfiguration provider = await _discovery.GetConfigurationAsync();
        string token = await Redeem(provider.TokenEndpoint, request);
        TokenValidationResult result = await Validate(token, provider);
        if (result.Exception is SecurityTokenSignatureKeyNotFoundException)
        {
            // Providers change their keys now and then.
            _discovery.RequestRefresh();
            result = await Validate(token, await _discovery.GetConfigurationAsync());
        }

        if (!result.IsValid || result.SecurityToken is not JsonWebToken known || string.IsNullOrEmpty(known.Subject))
            throw NotAccepted(result.Exception?.Message ?? "It names nobody.");
        if (request.nonce != null && Claim("nonce") != Convert.ToHexStringLower(Sessions.Hash(request.nonce)))
            throw NotAccepted("It belongs to another sign-in.");
        return new(known.Issuer, known.Subject, Claim("name"), Claim("email"));

        string? Claim(string name) => known.TryGetPayloadValue(name, out string value) ? value : null;
    }

    private Task<TokenValidationResult> Validate(string token, OpenIdConnectConfiguration provider) => new JsonWebTokenHandler().ValidateTokenAsync(token, new()
    {
        ValidIssuer = provider.Issuer,
        ValidAudience = service.ClientId,
        IssuerSigningKeys = provider.SigningKeys,
        RequireSignedTokens = true,
        RequireExpirationTime = true,
        ValidateIssuerSigningKey = true,
    });

    private async Task<string> Redeem(string endpoint, ProviderCodeRequest request)
    {
        Dictionary<string, string> form = new()
        {
            ["grant_type"] = "authorization_code",
            ["code"] = Refuse.Text(request.code, 4096),
            ["code_verifier"] = Refuse.Text(request.code_verifier, 128),
            ["redirect_uri"] = Refuse.Text(request.redirect_uri, 200),
            ["client_id"] = service.ClientId,
        };
        if (service.Secret != null)
            form["client_secret"] = Environment.GetEnvironmentVariable(service.Secret) ?? throw new InvalidOperationException($"{service.Secret} is not set.");
        using HttpResponseMessage answer = await http.PostAsync(endpoint, new FormUrlEncodedContent(form));
        if (answer.StatusCode == HttpStatusCode.BadRequest)
            throw NotAccepted("The provider doesn't know the code.");
        answer.EnsureSuccessStatusCode();
        using JsonDocument body = JsonDocument.Parse(await answer.Content.ReadAsStreamAsync());
        return body.RootElement.TryGetProperty("id_token", out JsonElement token) && token.GetString() is { } text ? text : throw NotAccepted("There is no token.");
    }

    private static Refusal NotAccepted(string why) => new(StatusCodes.Status403Forbidden, "This sign-in isn't accepted. " + why);
}
