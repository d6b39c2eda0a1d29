/*
 * Keeps the bubbles on the board, pops them when their time is over or when a message asks for it,
 * and puts down what they leave. Pop empties the cell and notes the reward in _pendingRewards;
 * PlaceReward takes it from there once the smoke is over, or earlier when PlacePendingRewards is
 * called. Whichever comes first removes the entry, so the other finds nothing to do.
 */
using Solvira.UI.Effects;
using Tavrel.Game.Field;
using Tavrel.Game.Rules;

namespace Tavrel.Game.Services;

/// <summary>Lets bubbles pop when their time is over.</summary>
public interface IBubbleManager
{
    void RegisterBubbleItem(IFieldElement element);

    /// <summary>Whether a bubble has just popped in the cell, and something will lie there in a moment.</summary>
    bool IsPositionPendingReward(GridPoint point);

    /// <summary>Puts down what popped bubbles leave behind, without waiting for their smoke.</summary>
    void PlacePendingRewards();
}

/// <inheritdoc/>
public sealed class BubbleManager : IBubbleManager, IInitializable, IUpdatable, IDisposable
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly List<IFieldElement> _bubbleItems = [];

    /// <summary>Cells whose bubble has popped, and what will lie there.</summary>
    private readonly Dictionary<GridPoint, string> _pendingRewards = [];

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IEffectsFactory EffectsFactory { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IFieldElementFactory FieldElementFactory { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IGameFieldService GameFieldService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IElementsStockService ElementsStockService { get; set; } = null!;

    /// <summary>
    /// Leads into the same Pop as the timer, with the same checks, but without waiting for the
    /// time.
    /// </summary>
    public void Initialize() => _heard.Add<RemoveBubbleElementMessage>(message => Pop(message.Element));

    public void Dispose()
    {
        _heard.Clear();
        // A wait for smoke that ends after this finds no entry and places nothing.
        _pendingRewards.Clear();
    }

    public void RegisterBubbleItem(IFieldElement element)
    {
        if (!_bubbleItems.Contains(element))
            _bubbleItems.Add(element);
    }

    public bool IsPositionPendingReward(GridPoint point) => _pendingRewards.ContainsKey(point);

    public void PlacePendingRewards()
    {
        // The keys are copied because PlaceReward removes entries while the loop runs.
        foreach (GridPoint point in _pendingRewards.Keys.ToArray())
            PlaceReward(point);
    }

    public void Update()
    {
        long now = Stage.Current.Clock.Now.Ticks;
        // From the back, because what pops leaves the list.
        for (int i = _bubbleItems.Count - 1; i >= 0; i--)
        {
            // BubbleTimer is the moment of popping in clock ticks, and 0 means no timer. One set
            // to 500 pops at 500 or later, not at 499. An element that has been bought out of its
            // bubble is passed over.
            if (_bubbleItems[i].InfoParameters is { IsBubbled: true, BubbleTimer: > 0 } info && info.BubbleTimer <= now)
                Pop(_bubbleItems[i]);
        }
    }

    private void Pop(IFieldElement bubble)
    {
        InfoParameters info = bubble.InfoParameters;
        GridPoint point = info.LogicPosition;
        // Before the board can be seen it has no cells, and a bubble pops once.
        if (FieldLogicModel.CellComponents.Count == 0 || !info.IsBubbled || FieldLogicModel.FieldElements.GetValueOrDefault(point) != bubble)
            return;
        // List, flag and timer are cleared before any message goes out, so a second Pop of the
        // same element ends at the check above.
        _bubbleItems.Remove(bubble);
        (info.IsBubbled, info.BubbleTimer) = (false, 0);
        // The smoke needs the presenter of the element, so it starts before the removal is
        // announced.
        if (FieldLogicModel.CellComponents[point].FieldElementPresenter is { } shown)
            EffectsFactory.CreateEffect<PoofSmokeEffectWithPresenter>(shown, null, null);
        IReadOnlyList<BubbleDropElementChanceSettings> chances = bubble.ConfigParameters.ElementConfig.CommonSettings.BubbleDropSettings.CanDropElementsChance;
        // Noted before the removal is fired, so that a listener who asks about the emptied cell
        // learns that it is taken. When nothing is picked, the cell simply stays empty.
        if (WeightedChoice.Pick(chances, static chance => chance.Chance) is { } reward)
            _pendingRewards[point] = reward.ElementId;
        MessageBus.Fire(new RemoveElementMessage { RemoveAtPoint = point, CanSpreadGenerator = false });
        if (IsPositionPendingReward(point))
            PlaceRewardAfterSmoke(point).Forget();
    }

    private async Task PlaceRewardAfterSmoke(GridPoint point)
    {
        // Without an effect config the wait is 0 seconds.
        await Wait.RealSeconds(ConfigsService.GetEffectConfig<PoofSmokeEffectConfig>(EffectName.PoofSmokeEffect)?.DelayTime ?? 0);
        PlaceReward(point);
    }

    private void PlaceReward(GridPoint point)
    {
        // A save may have been faster than the smoke.
        if (!_pendingRewards.TryGetValue(point, out string? name))
            return;
        // Its own cell comes first, then any free one, and the stock when the board is full.
        GridPoint? place = point;
        if (FieldLogicModel.FieldElements.TryGetValue(point, out IFieldElement? occupant))
        {
            Log.Error($"Bubble reward cell is occupied. point: {point}, occupant: {occupant.ConfigParameters.ElementConfig.Id}");
            place = GameFieldService.GetFreeCell();
        }

        // Taken out before the creation is announced, so the cell no longer counts as pending, and
        // before the lookup, so a name without a config does not block it for good.
        _pendingRewards.Remove(point);
        if (ConfigsService.GetConfigWithName(name) is not { } reward)
            return;
        if (place != null)
        {
            MessageBus.Fire(new CreateElementMessage { NewElement = FieldElementFactory.CreateFieldElement(reward, place.Value, false), ToPoint = place.Value });
            return;
        }

        ElementsStockService.Add(reward);
        MessageBus.Fire<ElementStockRefreshedMessage>();
    }
}
