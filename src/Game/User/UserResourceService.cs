using System.Text.Json;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.User;
using Solvira.Net;
using Solvira.Protocol;

namespace Solvira.Core.UserData;

/// <inheritdoc cref="IUserResourceService"/>
public sealed class UserResourceService : IUserResourceService, IInitializable, IDisposable
{
    /// <summary>Purchases whose answer was lost, and the names under which they were sent.</summary>
    private readonly Dictionary<string, string> _purchases = [];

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

    /// <summary>What the server has heard of, when nothing waits to be sent.</summary>
    private (int Experience, int Coin, int Diamond, int DialogueTicket, int SkipAds, int Energy) Told =>
        (Model.Experience.Value, Model.Coin.Value, Model.Diamond.Value, Model.DialogueTicket.Value, Model.SkipAds.Value, Model.LastSyncedEnergy < 0 ? Model.Energy.Value : Model.LastSyncedEnergy);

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
        await TellEnergy();
        await Posts.Fetch(() => FetchAll(Told));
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

    public async Task<bool> TryBuy(DiamondSpendType type, int price, PaymentRequest goods, Dictionary<string, object?>? metadata = null)
    {
        if (Model.Diamond.Value < price)
            return false;
        goods.diamonds = [new() { spend_type = type.ToString(), amount = -price, metadata = metadata }];
        string purchase = JsonSerializer.Serialize(goods, Wire.Json);
        string id = _purchases.GetValueOrDefault(purchase) ?? PostId.New();
        _purchases[purchase] = id;
        try
        {
            await TellEnergy();
            await Posts.Fetch(async () =>
            {
                var told = Told;
                await PostId.Use(id, () => ApiRepository.Pay(goods));
                // Nothing comes between, so that the screen shows the payment and the goods together.
                return await FetchAll(told);
            });
            _purchases.Remove(purchase);
            return true;
        }
        catch (HttpRequestException error) when (ResourcePosts.IsRefusal(error))
        {
            Log.Warning($"The server doesn't sell that. type: {type}, price: {price}, {error.Message}");
            _purchases.Remove(purchase);
            await FetchQuietly();
            return false;
        }
    }

    /// <summary>Takes over the server's numbers. What the player has earned or spent since it was told comes on top.</summary>
    private async Task<UserResourceData> FetchAll((int Experience, int Coin, int Diamond, int DialogueTicket, int SkipAds, int Energy) told)
    {
        UserResourcesResponse answer = await ApiRepository.GetUserResources() ?? throw new InvalidDataException("The server told no resources.");
        if (!ServerTime.TryParse(answer.last_updated, out DateTime restoringSince))
            throw new InvalidDataException($"The server's time '{answer.last_updated}' cannot be read.");
        ServerTime.TryParse(answer.energy_booster_until, out DateTime boosterUntil);

        var data = new UserResourceData
        {
            Level = answer.level,
            Experience = answer.exp + Model.Experience.Value - told.Experience,
            ExpRequired = answer.exp_required,
            Energy = Math.Max(0, answer.energy + Model.Energy.Value - told.Energy),
            Coin = answer.coin + Model.Coin.Value - told.Coin,
            Diamond = answer.diamond + Model.Diamond.Value - told.Diamond,
            DialogueTicket = answer.dialogue_ticket + Model.DialogueTicket.Value - told.DialogueTicket,
            SkipAds = answer.skip_ads + Model.SkipAds.Value - told.SkipAds,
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

        Model.MarkEnergySynced(answer.energy);
        return data;
    }

    /// <summary>Energy comes back by itself, and is told only now and then. The server must know how much there is before it answers or adds to it.</summary>
    private Task TellEnergy() =>
        Model.LastSyncedEnergy < 0 || Model.LastSyncedEnergy == Model.Energy.Value ? Task.CompletedTask : SaveService.SaveEnergyImmediately();

    private void OnOutOfStep() => FetchQuietly().Forget();

    private void OnSignIn(AuthSignInEvent message) => FetchQuietly().Forget();

    /// <summary>Until the next player's numbers are there, nothing that changes may be written down as theirs.</summary>
    private void OnSignOut(AuthSignOutEvent message)
    {
        SaveService.UnsubscribeSaveServices();
        Model.InvalidateEnergySync();
    }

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
