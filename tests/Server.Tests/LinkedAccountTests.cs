/*
 * Links a player's game to an account at a sign-in provider and opens it from another device.
 * Begin starts a ProviderOfTest and restarts the game server with settings that point to it. Bring
 * leaves a token with the provider under a fresh code, as if somebody had just signed in there,
 * and returns the request with which the game server fetches that token. Open sends such a request
 * as a stranger and gets back the user and key for signing in.
 */
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Microsoft.IdentityModel.Tokens;
using Solvira.ApiTypes.User;
using Solvira.Testing;

namespace Solvira.Server.Tests;

public sealed class LinkedAccountTests : ServerTest
{
    private const string Verifier = "a text that only the one who asks knows";

    [Fact]
    public async Task OneFindsTheGameOnASecondDeviceAndTheFirstIsToldSo()
    {
        await using ProviderOfTest provider = await Begin();
        SignInProviderInfo known = Assert.Single((await Player.Get<SignInProvidersResponse>("/user/sign-in-providers"))!.providers!);
        Assert.Equal(("google", "Example", provider.Address + "/authorize"), (known.provider, known.name, known.authorization_endpoint));

        await Player.Post("/user/coin", new SetUserCoinRequest { coin = 77 });
        await Player.Post("/user/link-provider", Bring(provider, provider.Sign("robin")));
        ProviderAccountResponse account = await Open(provider, provider.Sign("robin"));
        Assert.Equal(("rena", "Robin"), (account.user_id, account.name));
        SimulatedPlayer laptop = await SignIn(account.user_id!, account.key!, "laptop");
        Assert.Equal(77, (await laptop.Get<UserResourcesResponse>("/user/resources"))!.coin);
        // The latest sign-in holds the game, and the device before it is answered Locked. Signing
        // in again takes the game back, which then locks the laptop.
        await Refuses(HttpStatusCode.Locked, () => Player.Get<object>("/user/resources"));
        await Player.SignIn();
        await Refuses(HttpStatusCode.Locked, () => laptop.Get<object>("/user/resources"));

        // Somebody else begins a game of their own, to which nobody else's can be linked.
        Assert.NotEqual("rena", (await Open(provider, provider.Sign("kim"))).user_id);
        await Refuses(HttpStatusCode.Conflict, () => Player.Post("/user/link-provider", Bring(provider, provider.Sign("kim"))));
    }

    [Fact]
    public async Task AlteredExpiredAndForeignTokensOpenNothing()
    {
        await using ProviderOfTest provider = await Begin();
        // Robin is linked first, so that a good token would open a game and each refusal below is
        // due to the token.
        await Player.Post("/user/link-provider", Bring(provider, provider.Sign("robin")));
        string[] parts = provider.Sign("kim").Split('.');
        // Robin's claims between kim's header and signature: each part is genuine, but the
        // signature doesn't fit the claims. The foreign key further down has the known KeyId, so
        // it isn't told apart by its name.
        parts[1] = provider.Sign("robin").Split('.')[1];
        foreach (string token in new[]
        {
            string.Join('.', parts),
            provider.Sign("robin", minutes: -30),
            provider.Sign("robin", audience: "another game"),
            provider.Sign("robin", issuer: "https://elsewhere.example"),
            provider.Sign("robin", key: new RsaSecurityKey(RSA.Create(2048)) { KeyId = "known" }),
        })
            await Refuses(HttpStatusCode.Forbidden, () => Open(provider, token));

        // Neither does a code that somebody else has asked for.
        ProviderCodeRequest stolen = Bring(provider, provider.Sign("robin"));
        // The provider still holds the hash of the true Verifier, so it gives no token for this
        // one.
        stolen.code_verifier = "guessed";
        await Refuses(HttpStatusCode.Forbidden, () => Player.Post("/user/sign-in-provider", stolen));
    }

    private static ProviderCodeRequest Bring(ProviderOfTest provider, string token)
    {
        string code = Guid.NewGuid().ToString("N");
        // This is the S256 challenge of PKCE: the hash is left with the provider beforehand, and
        // the verifier itself comes later with the code.
        provider.Codes[code] = (Base64UrlEncoder.Encode(SHA256.HashData(Encoding.ASCII.GetBytes(Verifier))), token);
        return new() { provider = "google", code = code, code_verifier = Verifier, redirect_uri = "http://127.0.0.1:1/" };
    }

    private async Task<ProviderOfTest> Begin()
    {
        var provider = new ProviderOfTest();
        // The provider's port is known once it runs, so the settings are written after that and
        // the server has to start anew to read them.
        await RestartServer(() => File.WriteAllText(Path.Combine(Path.GetDirectoryName(DataFile)!, "services.json"), $$"""
            { "SignIn": { "google": { "Issuer": "{{provider.Address}}", "ClientId": "solvira", "Name": "Example" } } }
            """));
        return provider;
    }

    private async Task<ProviderAccountResponse> Open(ProviderOfTest provider, string token) =>
        (await Stranger("nobody").Post<ProviderAccountResponse>("/user/sign-in-provider", Bring(provider, token)))!;
}
