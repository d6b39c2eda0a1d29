using System.Security.Cryptography;
using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.User;

namespace Solvira.Server;

/// <summary>Accounts that outlive a device: whoever proves at a provider who they are finds their game again.</summary>
internal sealed class LinkedAccounts(IReadOnlyDictionary<string, ProviderService> services)
{
    private static readonly HttpClient Http = new() { Timeout = TimeSpan.FromSeconds(10) };

    private readonly SignInProvider[] _providers = [.. services.Select(static service => new SignInProvider(service.Key, service.Value, Http))];

    public void Map(Endpoints endpoints)
    {
        endpoints.Tell("/user/sign-in-providers", Describe);
        endpoints.PostAsStranger<ProviderCodeRequest, ProviderIdentity, ProviderAccountResponse>("/user/sign-in-provider", Identify, Open);
        endpoints.Post<ProviderCodeRequest, ProviderIdentity>("/user/link-provider", Identify, Link);
    }

    private async Task<SignInProvidersResponse> Describe()
    {
        SignInProviderInfo?[] known = await Task.WhenAll(_providers.Select(static provider => provider.Describe()));
        return new() { providers = [.. known.OfType<SignInProviderInfo>()] };
    }

    private Task<ProviderIdentity> Identify(ProviderCodeRequest request) =>
        (_providers.FirstOrDefault(provider => provider.Id == request.provider) ?? throw new Refusal(StatusCodes.Status409Conflict, "Nobody signs in there.")).Identify(request);

    private static long PlayerOf(Call call, ProviderIdentity identity) =>
        call.Data.Value<long>($"SELECT player FROM identities WHERE issuer = {identity.Issuer} AND subject = {identity.Subject}");

    /// <summary>Gives the device a key to the account, which is a new one for whom nobody knows yet.</summary>
    private static ProviderAccountResponse Open(Call stranger, ProviderIdentity identity)
    {
        string key = RandomNumberGenerator.GetHexString(64, lowercase: true);
        long player = PlayerOf(stranger, identity);
        if (player == 0)
        {
            player = Accounts.Create(stranger, new UserSignInRequest { user_id = Guid.NewGuid().ToString("N"), name = identity.Name }, Sessions.Hash(key));
            Keep(stranger, identity, player);
        }
        else
        {
            stranger.Data.Execute($"INSERT INTO device_keys VALUES ({player}, {Sessions.Hash(key)})");
        }

        return new()
        {
            user_id = stranger.Data.Value<string>($"SELECT user_id FROM players WHERE id = {player}"),
            name = identity.Name,
            email = identity.Email,
            key = key,
        };
    }

    private static void Link(Call call, ProviderIdentity identity)
    {
        long owner = PlayerOf(call, identity);
        if (owner == call.Player)
            return;
        if (owner != 0)
            throw new Refusal(StatusCodes.Status409Conflict, "Another game belongs to this account.");
        Keep(call, identity, call.Player);
    }

    private static void Keep(Call call, ProviderIdentity identity, long player) =>
        call.Data.Execute($"INSERT INTO identities VALUES ({identity.Issuer}, {identity.Subject}, {player})");
}
