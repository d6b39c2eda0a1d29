using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.User;
using Solvira.Core.Rewards.Common;
using Solvira.Net;

namespace Solvira.Core.UserData;

/// <summary>The player's resources as the server told them.</summary>
public sealed class UserResourceData
{
    public int Level;
    public int Experience;
    public int ExpRequired;
    public int Energy;
    public int Coin;
    public int Diamond;
    public int DialogueTicket;
    public int SkipAds;

    /// <summary>The smallest date: no energy is on its way.</summary>
    public DateTime EnergyRestoringStartTime;
    public DateTime EnergyBoosterUntil;
}

/// <summary>
/// The player's level, currencies and energy. Screens follow the values; whatever costs or brings something passes
/// through here and reaches the server by itself.
/// </summary>
public sealed class UserResourceModel
{
    /// <summary>How long an answer of the server may be older than what the game has just told it.</summary>
    public const int kEnergySyncGuardSeconds = 10;

    public UserResourceModel()
    {
        Experience.Subscribe((int _) => CheckLevel());
        ExpRequired.Subscribe((int _) => CheckLevel());
    }

    /// <summary>Called once, when the first numbers came from the server.</summary>
    public event Action? OnFirstSetCalled;

    public Bindable<int> Level { get; } = new();

    public Bindable<int> Experience { get; } = new();

    public Bindable<int> ExpRequired { get; } = new();

    public Bindable<bool> ReadyToLevelUp { get; } = new();

    public Bindable<int> Energy { get; } = new();

    public Bindable<int> Coin { get; } = new();

    public Bindable<int> Diamond { get; } = new();

    public Bindable<int> DialogueTicket { get; } = new();

    public Bindable<int> SkipAds { get; } = new();

    /// <summary>When the energy point that is on its way was begun, in Unix seconds; -1 when none is.</summary>
    public long EnergyRestoringStartTime { get; set; } = -1;

    public DateTime EnergyBoosterUntil { get; private set; }

    public bool IsEnergyBoosterActive => EnergyBoosterUntil > Now;

    /// <summary>Seconds for a point of energy, half as many while the booster works.</summary>
    public int EnergyRestoreTime => ConfigsService.GameConfig.EnergyRestoreTime / (IsEnergyBoosterActive ? 2 : 1);

    /// <summary>What the server was told last, or -1.</summary>
    public int LastSyncedEnergy { get; set; } = -1;

    public DateTime LastEnergySyncTime { get; set; }

    public bool IsFirstSetCalled { get; private set; }

    /// <summary>What this device counts itself.</summary>
    public SetMultipleResourcesRequest Totals => new() { coin = Coin.Value, exp = Experience.Value, energy = Energy.Value };

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    [Introduce]
    private IUserResourceSaveService SaveService { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    private static DateTime Now => Stage.Current.Clock.Now;

    /// <summary>Takes over the server's numbers.</summary>
    public void Set(UserResourceData data)
    {
        Level.Value = data.Level;
        ExpRequired.Value = data.ExpRequired;
        Experience.Value = data.Experience;
        Coin.Value = data.Coin;
        Diamond.Value = data.Diamond;
        DialogueTicket.Value = data.DialogueTicket;
        SkipAds.Value = data.SkipAds;
        EnergyBoosterUntil = data.EnergyBoosterUntil;
        // One point more or less is the time that the answer took; the timer on screen stays as it is. The first answer
        // counts in full, or a player who comes with one point would never get another.
        if (!IsFirstSetCalled || Math.Abs(data.Energy - Energy.Value) >= 2)
        {
            EnergyRestoringStartTime = data.EnergyRestoringStartTime == DateTime.MinValue ? -1 : ToUnixSeconds(data.EnergyRestoringStartTime);
            Energy.Value = data.Energy;
        }

        if (IsFirstSetCalled)
            return;
        IsFirstSetCalled = true;
        Action? waiting = OnFirstSetCalled;
        OnFirstSetCalled = null;
        waiting?.Invoke();
    }

    public void AddReward(RewardType type, int amount, DiamondSpendType spendType)
    {
        switch (type)
        {
            case RewardType.CoinReward:
                AddCoin(amount);
                break;
            case RewardType.EnergyReward:
                AddEnergy(amount);
                break;
            case RewardType.DiamondReward:
                AddDiamond(amount, spendType);
                break;
            case RewardType.DialogueTicketReward:
                AddDialogueTicket(amount);
                break;
            default:
                Log.Warning($"Unknown reward type: {type}");
                break;
        }
    }

    /// <summary>Grants a reward that its authors have set. A merge item is the server's to give.</summary>
    public async Task AddReward(RewardItemConfig config, DiamondSpendType spendType)
    {
        if (config.RewardType == RewardType.ElementReward)
            await Posts.Send(new ClaimElementRewardsRequest { element_id = config.ElementConfig?.Id, element_name = config.ElementConfig?.Name, amount = config.Amount });
        else
            AddReward(config.RewardType, config.Amount, spendType);
    }

    public void AddCoin(int amount) => Coin.Value += amount;

    public void AddEnergy(int amount) => Energy.Value += amount;

    public void AddDialogueTicket(int amount) => DialogueTicket.Value += amount;

    public void AddDiamond(int amount, DiamondSpendType type)
    {
        Diamond.Value += amount;
        PostDiamondSpend(amount, type);
    }

    public void SetEnergyFromServer(int energy)
    {
        Energy.Value = energy;
        MarkEnergySynced(energy);
    }

    public void MarkEnergySynced(int energy) => (LastSyncedEnergy, LastEnergySyncTime) = (energy, Now);

    public void InvalidateEnergySync() => LastSyncedEnergy = -1;

    public bool HasRecentEnergySync() => LastSyncedEnergy >= 0 && (Now - LastEnergySyncTime).Duration().TotalSeconds < kEnergySyncGuardSeconds;

    /// <summary>Tells the server of diamonds that the player already sees. It is told again until it answers.</summary>
    public async void PostDiamondSpend(int amount, DiamondSpendType type, Dictionary<string, object?>? metadata = null)
    {
        try
        {
            await PostDiamondSpendAsync(amount, type, metadata);
        }
        catch (HttpRequestException error)
        {
            Log.Warning($"Diamond spend failed. type: {type}, amount: {amount}, {error.Message}");
        }
    }

    public async Task PostDiamondSpendAsync(int amount, DiamondSpendType type, Dictionary<string, object?>? metadata = null)
    {
        if (await Posts.Send(DiamondSpend(amount, type, metadata)) is PostDiamondSpendResponse answer)
            Diamond.Value = answer.balance;
    }

    /// <summary>Adds several values and tells the server once. Before its first answer the additions wait.</summary>
    public async Task AddMultipleResources(int coin, int exp, int energy)
    {
        if (!IsFirstSetCalled)
        {
            OnFirstSetCalled += () => AddMultipleResources(coin, exp, energy).Forget();
            return;
        }

        await Posts.Send(AddTogether(coin, exp, energy));
    }

    /// <summary>Adds several values without telling the server, and returns what it must be told.</summary>
    public SetMultipleResourcesRequest AddTogether(int coin, int exp, int energy)
    {
        SaveService.UnsubscribeSaveServices();
        try
        {
            Coin.Value += coin;
            Experience.Value += exp;
            Energy.Value += energy;
            return Totals;
        }
        finally
        {
            SaveService.SubscribeSaveServices();
        }
    }

    public bool TryPayEnergy(int amount) => TryPay(Energy, amount);

    public bool TryPayCoin(int amount) => TryPay(Coin, amount);

    public bool TryPaySkipAds(int amount) => TryPay(SkipAds, amount);

    public bool TryPayDialogueTicket(int amount) => TryPay(DialogueTicket, amount);

    /// <summary>
    /// Pays at once and tells the server, whose balance then replaces the number on the screen. What the player gets for it
    /// must be something that can be taken back; see <see cref="IUserResourceService.TryBuy"/> for the rest.
    /// </summary>
    public bool TryPayDiamond(int amount, DiamondSpendType type, Dictionary<string, object?>? metadata = null)
    {
        if (!MayPayDiamond(type) || !TryPay(Diamond, amount))
            return false;
        PostDiamondSpend(-amount, type, metadata);
        return true;
    }

    /// <summary>
    /// Pays at the server first; the number on the screen is its answer. Without a connection it fails, and nothing is paid
    /// later for what the player did not get.
    /// </summary>
    public async Task<bool> TryPayDiamondAsync(int amount, DiamondSpendType type, Dictionary<string, object?>? metadata = null)
    {
        if (!MayPayDiamond(type) || Diamond.Value < amount)
            return false;
        await Posts.Fetch(async () =>
        {
            PostDiamondSpendResponse? answer = await ApiRepository.PostDiamondSpend(DiamondSpend(-amount, type, metadata));
            return Diamond.Value = answer!.balance + Posts.DiamondsOnTheirWay;
        });
        return true;
    }

    public bool HasCurrencyEnough(CurrencyType currency, int amount) => currency switch
    {
        CurrencyType.Soft => Coin.Value >= amount,
        CurrencyType.Hard => Diamond.Value >= amount,
        CurrencyType.Energy => Energy.Value >= amount,
        _ => false,
    };

    internal static long ToUnixSeconds(DateTime local) =>
        new DateTimeOffset(TimeZoneInfo.ConvertTimeToUtc(DateTime.SpecifyKind(local, DateTimeKind.Unspecified), Stage.Current.Clock.LocalTimeZone)).ToUnixTimeSeconds();

    private static PostDiamondSpendRequest DiamondSpend(int amount, DiamondSpendType type, Dictionary<string, object?>? metadata) =>
        new() { spend_type = type.ToString(), amount = amount, metadata = metadata };

    private static bool TryPay(Bindable<int> balance, int amount)
    {
        if (balance.Value < amount)
            return false;
        balance.Value -= amount;
        return true;
    }

    private static bool MayPayDiamond(DiamondSpendType type)
    {
        if (type != DiamondSpendType.None)
            return true;
        Log.Warning("DiamondSpendType is None. This should not happen.");
        return false;
    }

    private void CheckLevel() => ReadyToLevelUp.Value = Experience.Value >= ExpRequired.Value;
}
