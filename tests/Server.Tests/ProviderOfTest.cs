/*
 * Runs a small OpenID Connect provider on the local machine. The game server reads the
 * configuration, fetches the public key and exchanges a code for the token that a test has put
 * into Codes. Sign makes such tokens with the key whose public half is served, unless a test
 * passes another. Their validity begins two hours back, so a negative number of minutes gives a
 * token that has already expired but is otherwise well formed.
 */
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;

namespace Solvira.Server.Tests;

/// <summary>A sign-in provider on this machine, which signs whatever a test wants.</summary>
internal sealed class ProviderOfTest : IAsyncDisposable
{
    private readonly WebApplication _web;
    private readonly RsaSecurityKey _key = new(RSA.Create(2048)) { KeyId = "known" };

    public ProviderOfTest()
    {
        WebApplicationBuilder builder = WebApplication.CreateSlimBuilder();
        _web = builder.Build();
        // Port 0 lets the system choose a free one.
        _web.Urls.Add("http://127.0.0.1:0");
        // The handlers read Address when a request comes, not here, where the port isn't known
        // yet.
        _web.MapGet("/.well-known/openid-configuration", () => Results.Json(new
        {
            issuer = Address,
            authorization_endpoint = Address + "/authorize",
            token_endpoint = Address + "/token",
            jwks_uri = Address + "/keys",
        }));
        _web.MapGet("/keys", () =>
        {
            // Exports the public parameters alone and keeps the KeyId, by which a token's header
            // names its key.
            JsonWebKey key = JsonWebKeyConverter.ConvertFromRSASecurityKey(new RsaSecurityKey(_key.Rsa.ExportParameters(false)) { KeyId = _key.KeyId });
            return Results.Json(new { keys = new[] { new { kty = key.Kty, kid = key.Kid, n = key.N, e = key.E, alg = "RS256", use = "sig" } } });
        });
        _web.MapPost("/token", async (HttpContext context) =>
        {
            IFormCollection form = await context.Request.ReadFormAsync();
            string challenge = Base64UrlEncoder.Encode(SHA256.HashData(Encoding.ASCII.GetBytes(form["code_verifier"]!)));
            // The code is removed before the challenge is compared, so it is used up even by a
            // wrong verifier.
            return Codes.Remove(form["code"]!, out var known) && known.Challenge == challenge ? Results.Json(new { id_token = known.Token }) : Results.BadRequest();
        });
        // Waits until the server listens, so that Address holds the real port as soon as the
        // constructor returns.
        _web.StartAsync().Wait();
    }

    public string Address => _web.Urls.Single();

    /// <summary>The tokens that wait to be fetched.</summary>
    public Dictionary<string, (string Challenge, string Token)> Codes { get; } = [];

    /// <summary>Says who somebody is.</summary>
    public string Sign(string subject, string audience = "solvira", int minutes = 5, string? issuer = null, SecurityKey? key = null) => new JsonWebTokenHandler().CreateToken(new SecurityTokenDescriptor
    {
        Issuer = issuer ?? Address,
        Audience = audience,
        IssuedAt = DateTime.UtcNow.AddHours(-2),
        NotBefore = DateTime.UtcNow.AddHours(-2),
        Expires = DateTime.UtcNow.AddMinutes(minutes),
        Claims = new Dictionary<string, object> { ["sub"] = subject, ["name"] = "Robin" },
        SigningCredentials = new(key ?? _key, SecurityAlgorithms.RsaSha256),
    });

    public ValueTask DisposeAsync() => _web.DisposeAsync();
}
