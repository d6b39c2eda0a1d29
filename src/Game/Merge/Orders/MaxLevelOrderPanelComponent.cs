/*
 * Offers to buy elements that are the last of their chain, with one card for each kind and at most
 * three cards. Orders are derived from the board: FetchOrders adds cards after loading and after
 * board changes, and a card goes when no suitable element of its kind is left. A tap on a card
 * runs through HandOver.GiveAway, which may ask the player first, and then comes back to Claim.
 * Claim takes the element, pays, and brings the cards up to date. Taking an element fires a board
 * message that this panel hears itself, so cards can change in the middle of a claim.
 */
using Solvira.Core.Rewards.Common;
using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Audio;
using Tavrel.Game.Field;

namespace Tavrel.Game.UI.Orders;

/// <summary>
/// Buys things that can grow no further: whoever has two of them can give one away. Nothing of this is saved, the orders
/// follow from the board.
/// </summary>
public sealed class MaxLevelOrderPanelComponent : Component
{
    private const int MaxOrdersCount = 3;
    /// <summary>
    /// Needed only for a new order. One that is already shown stays as long as a single element is
    /// left.
    /// </summary>
    private const int MinElementsForOrderCreation = 2;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly List<MaxLevelOrderItemComponent> _orderItems = [];

    private static FieldLogicModel Board => DiContainerGame.Get<FieldLogicModel>()!;

    private static IConfigsService Configs => DiContainer.Get<IConfigsService>()!;

    /// <summary>Everything on the board that is the last of its chain and can be given away, equal things as often as they are there.</summary>
    public static List<ElementConfig> GetAllMaxLevelElementConfigsInField() =>
        [.. Board.FieldElements.Values.Where(IsValid).Select(static element => element.ConfigParameters.ElementConfig).Where(IsMaxLevel)];

    /// <summary>Offers to buy what is there twice, as long as there is room for another order.</summary>
    public void FetchOrders()
    {
        // With two of A, one of B and three of C on the board, A and C get a card and B doesn't. A
        // kind that already has one is skipped, so this can be called again at any time.
        foreach (IGrouping<ElementConfig, ElementConfig> equal in GetAllMaxLevelElementConfigsInField().GroupBy(static config => config))
        {
            if (_orderItems.Count < MaxOrdersCount && equal.Count() >= MinElementsForOrderCreation && !_orderItems.Exists(order => order.ElementConfig == equal.Key))
                CreateOrder(equal.Key);
        }
    }

    protected override void Started()
    {
        _heard.Add<LoadedGameMessage>(_ => FetchOrders());
        // In a chain of 8, a part of level 7 means that the eighth was split, so the order for the
        // eighth goes. If one of those is left, FetchOrders brings no order back, since it takes
        // two.
        _heard.Add<SplitElementMessage>(message =>
        {
            // Whoever split such a thing needs what is left of it.
            if (message.SplitElement1.ConfigParameters is { EvolutionData: { } evolution } split && split.Level == evolution.Chain.Count - 1)
                RemoveOrders(evolution.Chain[^1]);
        });
        _heard.AddBoardChanges(() =>
        {
            List<ElementConfig> there = GetAllMaxLevelElementConfigsInField();
            // Copied to an array first, because RemoveOrders changes the list that is being
            // searched.
            foreach (MaxLevelOrderItemComponent order in _orderItems.Where(order => !there.Contains(order.ElementConfig)).ToArray())
                RemoveOrders(order.ElementConfig);
            // Comes after the removals, so that the places they free can be filled at once.
            FetchOrders();
        });
    }

    protected override void Destroyed() => _heard.Clear();

    /// <summary>
    /// An element that belongs to no evolution has no last level and is never bought.
    /// </summary>
    private static bool IsMaxLevel(ElementConfig config) => Configs.GetEvolutionByElement(config) is { } evolution && evolution.Chain[^1] == config;

    /// <summary>
    /// Blocked or bubbled elements, generators and consumables are left out, and so is an element
    /// whose cell is in a locked region or has no component.
    /// </summary>
    private static bool IsValid(IFieldElement element) =>
        element.InfoParameters is { IsBlocked: false, IsBubbled: false }
        && element.ConfigParameters.ElementConfig is { IsGenerator: false, CommonSettings.IsConsumable: false }
        && Board.CellComponents.GetValueOrDefault(element.InfoParameters.LogicPosition) is { IsInLockedRegion: false };

    private void CreateOrder(ElementConfig config)
    {
        Node card = MaxLevelOrderItemComponent.Build(config, Claim);
        Node.Add(card);
        _orderItems.Add(card.Get<MaxLevelOrderItemComponent>()!);
    }

    private void RemoveOrders(ElementConfig target)
    {
        foreach (MaxLevelOrderItemComponent order in _orderItems.Where(order => order.ElementConfig == target).ToArray())
        {
            _orderItems.Remove(order);
            order.Node.Destroy();
        }
    }

    private void Claim(MaxLevelOrderItemComponent order)
    {
        // Time may have passed in the confirmation. If no such element is left, nothing is paid
        // and the cards stay as they are.
        if (HandOver.Take(order.ElementConfig) is not { } given)
            return;
        DiContainer.Get<ResourcePosts>()!.Tell(DiContainer.Get<UserResourceModel>()!.AddTogether(order.RewardAmount, 0, 0));
        DiContainer.Get<IMessageBus>()!.Fire(new ShowRewardMessage { FieldElement = given, RewardType = RewardType.CoinReward, Amount = order.RewardAmount });
        // Taking the last one may already have removed this card through the board message.
        // Otherwise it must shrink before RemoveOrders destroys it, since the copy is made from
        // the living card.
        if (order.IsAlive)
            order.Node.ShrinkAway();
        RemoveOrders(order.ElementConfig);
        // The old order has to be gone by now, or its kind would be skipped. Of three equal
        // elements two are left after a claim, and so a new card appears.
        FetchOrders();
        DiContainer.Get<IMessageBus>()!.Fire(new MaxLevelOrderClaimedMessage { ClaimedElementConfigs = [order.ElementConfig] });
    }
}

/// <summary>Somebody who wants a thing that can grow no further, and pays for it at once.</summary>
public sealed class MaxLevelOrderItemComponent : Component, IWish
{
    private MaxLevelOrderItemComponent(ElementConfig elementConfig) => ElementConfig = elementConfig;

    public ElementConfig ElementConfig { get; }

    /// <summary>Coins.</summary>
    public int RewardAmount => ElementConfig.CommonSettings.OrderRewardSettings.Amount;

    WishRank IWish.Rank => WishRank.Sale;

    public static Node Build(ElementConfig elementConfig, Action<MaxLevelOrderItemComponent> onClickComplete)
    {
        var item = new MaxLevelOrderItemComponent(elementConfig);
        Node things = WishCard.Things([elementConfig], RewardIconView.Build(item.RewardAmount));
        // With two on the board GiveAway goes straight to Complete. With one, it asks first if an
        // open quest wants it, and Complete runs only on confirmation.
        Node button = Kit.Button("SellOneButton", new Button(() => HandOver.GiveAway([elementConfig], Complete)), (LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.OrderClaim), Look.Calm, 76);
        // Ready from the start, because a card is only made while there is something to give.
        button.ShowReady(true);
        return WishCard.Build("MaxLevelOrder", item, WishCard.Line(MergeItemCategory.None), things, button);

        void Complete()
        {
            AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
            onClickComplete(item);
        }
    }
}
