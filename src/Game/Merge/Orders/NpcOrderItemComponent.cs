using Solvira.UI;
using Solvira.UI.Animation;
using Solvira.UI.Audio;
using Tavrel.Game.Services;

namespace Tavrel.Game.UI.Orders;

/// <summary>A neighbour's wish: what they say, what they want, and what they pay.</summary>
public sealed class NpcOrderItemComponent : Component
{
    private const float Width = 324;

    /// <summary>What is said with which things. The last two lines go with anything.</summary>
    private static readonly Dictionary<MergeItemCategory, string[]> Lines = new()
    {
        [MergeItemCategory.Beverage] = ["npc_quest_001"],
        [MergeItemCategory.Food] = ["npc_quest_002"],
        [MergeItemCategory.Stationery] = ["npc_quest_003"],
        [MergeItemCategory.Gardening] = ["npc_quest_004"],
        [MergeItemCategory.Clothing] = ["npc_quest_005"],
        [MergeItemCategory.Medicine] = ["npc_quest_006"],
        [MergeItemCategory.Bathroom] = ["npc_quest_007"],
        [MergeItemCategory.Coffee] = ["npc_quest_008"],
        [MergeItemCategory.Baking] = ["npc_quest_009"],
        [MergeItemCategory.Seed] = ["npc_quest_010"],
        [MergeItemCategory.None] = ["npc_quest_011", "npc_quest_012"],
    };

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private Node _reward = null!;
    private Node _completedButton = null!;
    private Node _refreshButton = null!;

    private NpcOrderItemComponent(INpcOrderItem order) => NpcOrder = order;

    public INpcOrderItem NpcOrder { get; }

    public static Node Build(INpcOrderItem order)
    {
        var item = new NpcOrderItemComponent(order);
        MergeItemCategory category = order.ElementsToClaim[^1].CommonSettings.MergeItemCategory;
        string[] lines = Lines.GetValueOrDefault(category) ?? Lines[MergeItemCategory.None];
        item._reward = new("Reward") { new HorizontalGroup { Align = Align.Middle }, Kit.Amount(Sign.Coin, $"{order.Reward}") };
        item._completedButton = Kit.Button("ServeButton", new Button(item.ClaimCompletedOrder), (LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.OrderClaim), Look.Calm, 76);
        item._refreshButton = Kit.Disc("RefreshButton", new Button(item.OnClickRefreshButton), Sign.Again, size: 52).At(Place.BottomRight(-8, -8, 96, 96));
        item._refreshButton.Add(new LayoutElement { Ignored = true });
        Node things = new("Things") { new HorizontalGroup { Spacing = Gap.S, Align = Align.Middle } };
        foreach (ElementConfig element in order.ElementsToClaim)
            things.Add(NpcOrderElementView.Build(element));
        return new("NpcOrder")
        {
            item,
            Surfaces.Card(),
            new LayoutElement { MinWidth = Width, MaxWidth = Width },
            new VerticalGroup { Padding = new Padding(Gap.S, 12), Spacing = 10, Align = Align.Middle },
            Kit.Text((LOCALIZATION_DATA_TABLE.MergeGameUI, lines[Random.Shared.Next(lines.Length)]), Theme.Tiny, align: TextAlign.Center),
            things,
            item._reward,
            item._completedButton,
            item._refreshButton,
        };
    }

    public void ClaimCompletedOrder()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
        ActiveCompleteButton(false);
        IMessageBus bus = DiContainer.Get<IMessageBus>()!;
        DiContainer.Get<IUIAnimationManager>()!.Register(DiContainer.Get<IUIAnimationFactory>()!.Create(UIAnimationType.MergeQuestCompleted, Node), true);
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
