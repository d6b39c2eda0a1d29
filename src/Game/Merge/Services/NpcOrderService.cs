/*
 * Keeps the list of open orders in a shared model and changes it when the field is created, an
 * order is claimed or a refresh is confirmed. Saved orders have to be loaded before the field is
 * created, because loading only appends, while the field's message clears an outdated list, fills
 * the gaps and saves. A claim takes the wanted elements off the board, drops the order and pays
 * for it; a refresh takes diamonds first and then swaps the order. All three paths go through
 * FillNpcOrders, which tops the list up to the configured count.
 */
using System.Globalization;
using Solvira.ApiTypes.Purchase;
using Solvira.Core.Rewards.Common;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Store;
using Solvira.UI.Popups;
using Tavrel.Core.Saves;
using Tavrel.Game.Field;

namespace Tavrel.Game.Services;

/// <summary>Keeps a few neighbours waiting beside the board, each with a wish.</summary>
public interface INpcOrderService
{
    /// <summary>
    /// Adds the saved orders to those already in the model without clearing it, so a second call
    /// would double them.
    /// </summary>
    void LoadNpcOrderData(NpcOrderData data);

    /// <summary>Offers to replace an order for diamonds.</summary>
    void RefreshNpcOrder(INpcOrderItem order);

    /// <summary>Fills up the list, and answers how many orders were missing.</summary>
    int FillNpcOrders();

    NpcOrderData GetData();
}

/// <summary>The neighbours' wishes.</summary>
public sealed class NpcOrderServiceModel
{
    public List<INpcOrderItem> Orders { get; } = [];

    /// <summary>When orders were last made anew for the day.</summary>
    public DateTime? LastResetAt { get; set; }

    public bool CheckIfElementExists(ElementConfig config) => Orders.Exists(order => order.HasElement(config));
}

/// <inheritdoc/>
public sealed class NpcOrderService : INpcOrderService, IInitializable, IDisposable
{
    /// <summary>The hour at which a new day of orders begins.</summary>
    private const int NPC_ORDER_RESET_HOUR = 5;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private IWindowUtils WindowUtils { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private INpcOrderFactory NpcOrderFactory { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private NpcOrderServiceModel Model { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IGameSaveService SaveService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    private static int NPC_ORDER_REFRESH_DIAMOND_COST => DiContainer.Get<IStoreConfigService>()!.PriceOf(DiamondSpendType.RefreshNpcOrder);

    private static DateTime UtcNow => Stage.Current.Clock.UtcNow.UtcDateTime;

    public void Initialize()
    {
        _heard.Add<FieldCreatedMessage>(_ => BeginDay().Forget());
        _heard.Add<NpcOrderClaimedMessage>(message => ClaimCompletedOrder(message.Order).Forget());
    }

    public void Dispose() => _heard.Clear();

    public void LoadNpcOrderData(NpcOrderData data)
    {
        foreach (SavedNpcOrderItem order in data.Orders ?? [])
        {
            // An order for something that no longer exists could never be served.
            ElementConfig?[] elements = [.. order.ElementIdsToClaim.Select(ConfigsService.GetConfig)];
            // One unknown id drops the whole order, even if its other elements still exist.
            // FillNpcOrders later finds the place empty and asks for a new order.
            if (elements.All(static element => element != null))
                Model.Orders.Add(new NpcOrderItem(elements!, order.Reward));
        }

        // A missing or unreadable moment counts as now, so it cannot set off a reset by itself.
        // The styles yield a UTC value, which the conversion in TryDailyReset needs.
        Model.LastResetAt = DateTime.TryParse(data.LastResetAtUtc, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out DateTime last) ? last : UtcNow;
    }

    /// <summary>
    /// Answers the gap found before filling, not the number added: with room for 4 and 1 waiting it
    /// is 3, even if the factory delivered fewer. It is 0 while tutorial quests are open and below
    /// zero when the list is over its limit, so callers test for more than zero.
    /// </summary>
    public int FillNpcOrders()
    {
        if (!StoryQuestManager.IsTutorialQuestAllCompleted())
            return 0;
        int missing = ConfigsService.GameConfig.MaxNpcOrderCount - Model.Orders.Count;
        if (missing <= 0)
            return missing;
        for (int i = 0; i < missing; i++)
        {
            if (NpcOrderFactory.CreateNpcOrder() is { ElementsToClaim.Length: > 0 } order)
                Model.Orders.Add(order);
        }

        MessageBus.Fire<NpcOrderUpdatedMessage>();
        return missing;
    }

    public NpcOrderData GetData() => new()
    {
        Orders = [.. Model.Orders.Select(static order => order.ToSaved())],
        LastResetAtUtc = Model.LastResetAt?.ToString("O", CultureInfo.InvariantCulture),
    };

    public void RefreshNpcOrder(INpcOrderItem order) => WindowSystem.OpenOnce(new ConfirmPopupArgs
    {
        DirectMessage = MergeText.Of(MergeGameUIKeys.AskRefreshNpcOrder),
        ConfirmIcon = ConfigsService.GetCurrencyIcon(CurrencyType.Hard),
        ConfirmIconAmount = NPC_ORDER_REFRESH_DIAMOND_COST,
        OnConfirm = () => Refresh(order).Forget(),
    });

    /// <summary>Whether two moments belong to different days of orders.</summary>
    internal static bool IsNextDay(DateTime last, DateTime now) =>
        now.AddHours(-NPC_ORDER_RESET_HOUR).Date > last.AddHours(-NPC_ORDER_RESET_HOUR).Date;

    /// <summary>
    /// The reset must come first, or it would clear the orders just filled in. A new day is saved
    /// even when nothing could be filled, since the list was emptied and the moment moved.
    /// </summary>
    private async Task BeginDay()
    {
        bool isNewDay = TryDailyReset();
        if (FillNpcOrders() > 0 || isNewDay)
            await SaveService.Save(GameSaveType.NpcOrder);
    }

    private bool TryDailyReset()
    {
        Model.LastResetAt ??= UtcNow;
        DateTime last = TimeZoneInfo.ConvertTimeFromUtc(Model.LastResetAt.Value, Stage.Current.Clock.LocalTimeZone);
        // Both moments are moved back five hours before their dates are compared. A last reset at
        // 04:30 and a present of 05:10 on the same date make a new day; 05:10 and 23:00 do not. A
        // clock that was set back causes no reset.
        if (!IsNextDay(last, Stage.Current.Clock.Now))
            return false;
        Model.Orders.Clear();
        Model.LastResetAt = UtcNow;
        return true;
    }

    private async Task ClaimCompletedOrder(INpcOrderItem order)
    {
        if (!order.IsCompleted)
            return;
        Analytics.LogEvent("game_claim_npc_order");
        foreach (ElementConfig config in order.ElementsToClaim)
        {
            // One element answers for two wishes of its kind.
            if (FieldLogicModel.FindFirstUnblockedElement(config) is not { } element)
                continue;
            // The flag keeps SpreadGeneratorService from using this removal as a chance to drop
            // something.
            MessageBus.Fire(new RemoveElementMessage { RemoveAtPoint = element.InfoParameters.LogicPosition, CanSpreadGenerator = false });
            // Whole division: a reward of 50 for three elements shows 16 on each, while the
            // payment below uses the full 50. An order without elements never gets as far as
            // dividing.
            MessageBus.Fire(new ShowRewardMessage { FieldElement = element, RewardType = RewardType.CoinReward, Amount = order.Reward / order.ElementsToClaim.Length });
        }

        Model.Orders.Remove(order);
        FillNpcOrders();
        // Started here, awaited only after the save. The second amount is a tenth rounded down: 45
        // gives 4, and anything below 10 gives 0.
        Task payment = UserResourceModel.AddMultipleResources(order.Reward, order.Reward / 10, 0);
        // Whatever becomes of the payment, the order must not come back.
        await SaveService.Save(GameSaveType.NpcOrder);
        await payment;
    }

    private async Task Refresh(INpcOrderItem order)
    {
        // An early look at the purse spares the player the loading screen; TryPayDiamond still
        // decides when the payment is made.
        if (UserResourceModel.Diamond.Value < NPC_ORDER_REFRESH_DIAMOND_COST)
        {
            await WindowUtils.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughDiamonds, 0, null);
            return;
        }

        Analytics.LogEvent("game_refresh_npc_order");
        bool isPaid = false;
        await LoadingManager.ShowSubLoading(
            async () =>
            {
                // The payment goes with the board, and the new order with it.
                isPaid = UserResourceModel.TryPayDiamond(NPC_ORDER_REFRESH_DIAMOND_COST, DiamondSpendType.RefreshNpcOrder);
                if (!isPaid)
                    return;
                // Removed before filling, since only a gap in the list makes FillNpcOrders create
                // an order.
                Model.Orders.Remove(order);
                FillNpcOrders();
                await SaveService.SaveNow(GameSaveType.NpcOrder);
            },
            _ =>
            {
                // The other order has come, even if that could not be saved yet.
                if (isPaid)
                    MessageBus.Fire(new NpcOrderRefreshedMessage { Order = order });
            });
    }
}
