namespace Tavrel.Game.UI.Orders;

/// <summary>What stands in the strip above the board, from front to end.</summary>
internal enum WishRank
{
    Gift,
    QuestList,
    ReadyQuest,
    ReadyOrder,
    OpenQuest,
    Sale,
    OpenOrder,
}

/// <summary>Something in the strip above the board.</summary>
internal interface IWish
{
    WishRank Rank { get; }

    /// <summary>Its place among others of its rank; those that say the same keep the order in which they stand.</summary>
    int Turn => 0;
}

/// <summary>
/// What waits for the player and what others want from the board, side by side. Whatever can be taken or handed over comes
/// to the front, the story before the neighbours.
/// </summary>
public sealed class WishStrip : Component
{
    /// <summary>A finger that is on its way to a card must not meet the one that has taken its place.</summary>
    private const float CalmTime = .5f;

    private readonly Dictionary<Node, int> _places = [];
    private readonly Dictionary<Node, double> _moved = [];
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    protected override void Started()
    {
        _heard.AddBoardChanges(Changed);
        _heard.Add<LoadedGameMessage>(_ => Changed());
        _heard.Add<NpcOrderUpdatedMessage>(_ => Changed());
    }

    protected override void Destroyed() => _heard.Clear();

    private void Changed() => Arrange().Forget();

    private async Task Arrange()
    {
        // By then everybody has looked at the board, and who has gone is gone.
        await Wait.EndOfFrame(Lifetime);
        (WishRank, int) place = default;
        List<((WishRank, int) Place, Node Card)> cards = [];
        foreach (Node card in Node.Children)
        {
            // A copy of a card that shrinks away stays beside its neighbour.
            place = card.Get<IWish>() is { } wish ? (wish.Rank, wish.Turn) : place;
            cards.Add((place, card));
        }

        int index = 0;
        foreach ((_, Node card) in cards.OrderBy(static card => card.Place))
            card.SiblingIndex = index++;
        Node[] shown = [.. Node.Children.Where(static card => card.Active && card.Get<IWish>() != null)];
        foreach (Node card in shown.Where((card, place) => _places.GetValueOrDefault(card, place) != place))
            LetComeToRest(card).Forget();
        _places.Clear();
        foreach (Node card in shown)
            _places[card] = _places.Count;
    }

    private async Task LetComeToRest(Node card)
    {
        double moved = _moved[card] = Stage.Clock.Time;
        card.LetsTouchesThrough = true;
        await Wait.Seconds(CalmTime, Lifetime);
        // It may have moved on meanwhile.
        if (_moved.GetValueOrDefault(card) != moved)
            return;
        _moved.Remove(card);
        card.LetsTouchesThrough = false;
    }
}
