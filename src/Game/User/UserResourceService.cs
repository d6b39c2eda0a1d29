using Solvira.ApiTypes.User;
using Solvira.Net;

namespace Solvira.Core.UserData;

/// <inheritdoc cref="IUserResourceService"/>
public sealed class UserResourceService : IUserResourceService, IInitializable, IDisposable
{
    private string? _claim;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce]
    private UserResourceModel Model { get; set; } = null!;

    [Introduce]
    private IUserResourceSaveService SaveService { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    /// <summary>What the player can earn or spend while the server is asked. Energy is resolved by itself.</summary>
    private (int Experience, int Coin, int Diamond, int DialogueTicket, int SkipAds) Counted =>
        (Model.Experience.Value, Model.Coin.Value, Model.Diamond.Value, Model.DialogueTicket.Value, Model.SkipAds.Value);

    public void Initialize()
    {
        MessageBus.AddListener<AuthSignInEvent>(OnSignIn);
        MessageBus.AddListener<AuthSignOutEvent>(OnSignOut);
        Posts.OutOfStep += OnOutOfStep;
    }

    public void Dispose()
    {
        MessageBus.RemoveListener<AuthSignInEvent>(OnSignIn);
        MessageBus.RemoveListener<AuthSignOutEvent>(OnSignOut);
        Posts.OutOfStep -= OnOutOfStep;
    }

    public async Task FetchUserResources()
    {
        int energyBefore = 0;
        var before = Counted;
        int synced = Model.HasRecentEnergySync() ? Model.LastSyncedEnergy : -1;
        UserResourcesResponse answer = await Posts.Fetch(() =>
        {
            // The server has heard by now what waited to be sent, so that must not count as spent meanwhile.
            energyBefore = Model.Energy.Value;
            before = Counted;
            return ApiRepository.GetUserResources();
        }) ?? throw new InvalidDataException("The server told no resources.");
        if (Counted != before)
        {
            // What changed meanwhile may be in the answer or not. The next one has it.
            await FetchUserResources();
            return;
        }

        if (!ServerTime.TryParse(answer.last_updated, out DateTime restoringSince))
            throw new InvalidDataException($"The server's time '{answer.last_updated}' cannot be read.");
        ServerTime.TryParse(answer.energy_booster_until, out DateTime boosterUntil);

        var data = new UserResourceData
        {
            Level = answer.level,
            Experience = answer.exp,
            ExpRequired = answer.exp_required,
            Energy = ResolveFetchedEnergy(answer.energy, energyBefore, synced),
            Coin = answer.coin,
            Diamond = answer.diamond,
            DialogueTicket = answer.dialogue_ticket,
            SkipAds = answer.skip_ads,
            EnergyRestoringStartTime = restoringSince,
            EnergyBoosterUntil = boosterUntil,
        };
        EnergyRefill.CatchUp(data, Stage.Current.Clock.Now, ConfigsService.GameConfig.EnergyCap, ConfigsService.GameConfig.EnergyRestoreTime);

        // The server's own numbers need not be told to it.
        SaveService.UnsubscribeSaveServices();
        try
        {
            Model.Set(data);
        }
        finally
        {
            SaveService.SubscribeSaveServices();
        }
    }

    public async Task<bool> ClaimLevelUp()
    {
        // Asked again under the same name, a server whose answer was lost repeats it, and the player is paid after all.
        _claim ??= PostId.New();
        ClaimLevelUpResponse? answer = await Posts.Fetch(() => PostId.Use(_claim, ApiRepository.ClaimUserLevelUp));
        _claim = null;
        if (answer?.status != "success")
            return false;
        // The level is the player's already; what it pays must not depend on hearing of it.
        await FetchQuietly();
        return true;
    }

    private int ResolveFetchedEnergy(int server, int before, int synced)
    {
        int local = Model.Energy.Value;
        if (EnergyRefill.Resolve(server, before, local, synced) is { } energy)
            return energy;
        Log.Info($"Stale energy response ignored. server: {server}, local: {local}");
        return local;
    }

    private void OnOutOfStep() => FetchQuietly().Forget();

    private void OnSignIn(AuthSignInEvent message) => FetchQuietly().Forget();

    /// <summary>Until the next player's numbers are there, nothing that changes may be written down as theirs.</summary>
    private void OnSignOut(AuthSignOutEvent message) => SaveService.UnsubscribeSaveServices();

    private async Task FetchQuietly()
    {
        try
        {
            await FetchUserResources();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("User resources fetch failed. " + error.Message);
        }
    }
}
