using Solvira.UI;
using Solvira.UI.Audio;
using Tavrel.Game.Services;

namespace Tavrel.Game.UI.Orders;

/// <summary>A neighbour's wish: what they say, what they want, and what they pay.</summary>
public sealed class NpcOrderItemComponent : Component, IWish
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private Node _reward = null!;
    private Node _completedButton = null!;
    private Node _refreshButton = null!;

    private NpcOrderItemComponent(INpcOrderItem order) => NpcOrder = order;

    public INpcOrderItem NpcOrder { get; }

    WishRank IWish.Rank => NpcOrder.IsCompleted ? WishRank.ReadyOrder : WishRank.OpenOrder;

    public static Node Build(INpcOrderItem order)
    {
        var item = new NpcOrderItemComponent(order);
        item._reward = new("Reward") { new HorizontalGroup { Align = Align.Middle }, RewardIconView.Build(order.Reward) };
        item._completedButton = Kit.Button("ServeButton", new Button(item.ClaimCompletedOrder), (LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.OrderClaim), Look.Calm, 76);
        item._refreshButton = Kit.Disc("RefreshButton", new Button(item.OnClickRefreshButton), Sign.Again, size: 52).At(Place.BottomRight(-8, -8, 96, 96));
        item._refreshButton.Add(new LayoutElement { Ignored = true });
        return WishCard.Build(
            "NpcOrder",
            item,
            WishCard.Line(order.ElementsToClaim[^1].CommonSettings.MergeItemCategory),
            WishCard.Things(order.ElementsToClaim),
            item._reward,
            item._completedButton,
            item._refreshButton);
    }

    public void ClaimCompletedOrder()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
        ActiveCompleteButton(false);
        IMessageBus bus = DiContainer.Get<IMessageBus>()!;
        Node.ShrinkAway();
        bus.Fire<QuestCompletedCongratsMessage>();
        bus.Fire(new NpcOrderClaimedMessage { Order = NpcOrder });
        Node.Destroy();
    }

    public void OnClickRefreshButton() => DiContainerGame.Get<INpcOrderService>()!.RefreshNpcOrder(NpcOrder);

    protected override void Started()
    {
        _heard.AddBoardChanges(SetCompletedButtonActive);
        SetCompletedButtonActive();
    }

    protected override void Destroyed() => _heard.Clear();

    private void SetCompletedButtonActive() => ActiveCompleteButton(NpcOrder.IsCompleted);

    private void ActiveCompleteButton(bool active)
    {
        _completedButton.ShowReady(active);
        (_reward.Active, _refreshButton.Active) = (!active, !active);
    }
}
