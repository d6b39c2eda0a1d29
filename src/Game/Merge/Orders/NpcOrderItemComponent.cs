/*
 * Builds the card for one neighbour's order and keeps its serve button in step with the board.
 * Build makes the component first, then the buttons that call back into it, and has WishCard lay
 * them out. Each board change reads NpcOrder.IsCompleted again, which decides the button and where
 * the reward stands. A tap on the serve button goes through HandOver.GiveAway, which gets
 * ClaimCompletedOrder as its callback, and the claim tells the rest of the game by message before
 * the card goes.
 */
using Solvira.UI;
using Solvira.UI.Audio;
using Tavrel.Game.Services;

namespace Tavrel.Game.UI.Orders;

/// <summary>A neighbour's wish: what they say, what they want, and what they pay.</summary>
public sealed class NpcOrderItemComponent : Component, IWish
{
    private const float RefreshWidth = 64;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly CardReward _reward;
    /// <summary>
    /// Set in Build and not in the constructor, since its handler needs the finished item; it must
    /// be there before Started runs.
    /// </summary>
    private Node _completedButton = null!;

    private NpcOrderItemComponent(INpcOrderItem order) => (NpcOrder, _reward) = (order, new(order.Reward));

    public INpcOrderItem NpcOrder { get; }

    /// <summary>
    /// Worked out at each read, so the next sorting of the strip sees the change: a ready order
    /// stands before open quests, an open one behind them.
    /// </summary>
    WishRank IWish.Rank => NpcOrder.IsCompleted ? WishRank.ReadyOrder : WishRank.OpenOrder;

    public static Node Build(INpcOrderItem order)
    {
        var item = new NpcOrderItemComponent(order);
        item._completedButton = Kit.Button("ServeButton", new Button(() => HandOver.GiveAway(order.ElementsToClaim, item.ClaimCompletedOrder)), (LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.OrderClaim), Look.Calm, 76);
        Node refresh = Kit.Disc("RefreshButton", new Button(item.OnClickRefreshButton), Sign.Again, size: 52).At(Place.BottomRight(0, 0, RefreshWidth + Gap.S, 92));
        // Keeps the disc out of the card's vertical group, so that it stays in its corner and
        // takes no row of its own.
        refresh.Add(new LayoutElement { Ignored = true });
        return WishCard.Build(
            "NpcOrder",
            item,
            WishCard.Line(order.ElementsToClaim[^1].CommonSettings.MergeItemCategory),
            WishCard.Things(order.ElementsToClaim, item._reward.Beside),
            item._reward.Below,
            new("Bottom") { new HorizontalGroup { Padding = new Padding(0, 0, RefreshWidth, 0) }, item._completedButton.Wide() },
            refresh);
    }

    public void ClaimCompletedOrder()
    {
        // While the player was asked, the board may have changed.
        if (!IsAlive || !NpcOrder.IsCompleted)
            return;
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
        ActiveCompleteButton(false);
        IMessageBus bus = DiContainer.Get<IMessageBus>()!;
        Node.ShrinkAway();
        bus.Fire<QuestCompletedCongratsMessage>();
        bus.Fire(new NpcOrderClaimedMessage { Order = NpcOrder });
        Node.Destroy();
    }

    /// <summary>
    /// The card stays for now; NpcOrderPanelComponent destroys it when NpcOrderRefreshedMessage
    /// names this order.
    /// </summary>
    public void OnClickRefreshButton() => DiContainerGame.Get<INpcOrderService>()!.RefreshNpcOrder(NpcOrder);

    protected override void Started()
    {
        _heard.AddBoardChanges(SetCompletedButtonActive);
        // A new card can't count on a board change to come, so it looks once by itself.
        SetCompletedButtonActive();
    }

    protected override void Destroyed() => _heard.Clear();

    private void SetCompletedButtonActive() => ActiveCompleteButton(NpcOrder.IsCompleted);

    /// <summary>
    /// Both calls must get the same flag: when the button shows, the coins move beside the things
    /// to make room for it. An order worth 0 coins shows them in neither place.
    /// </summary>
    private void ActiveCompleteButton(bool active)
    {
        _completedButton.ShowReady(active);
        _reward.MakeRoom(active);
    }
}
