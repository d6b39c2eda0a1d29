namespace Solvira.Studio.Board;

/// <content>The neighbours' orders, served from what the quests leave over.</content>
internal partial class Player
{
    private readonly List<Item[]> _orders = [];
    private readonly bool[] _ordered;
    private double _orderDay = -1;

    /// <summary>New orders come every morning at five.</summary>
    private void ForgetOldOrders()
    {
        double day = Math.Floor((_now - 5 * Seconds.Hour) / Seconds.Day);
        if (day == _orderDay)
            return;
        _orders.Clear();
        _orderDay = day;
        MarkOrdered();
    }

    private bool ServeOrder()
    {
        if (Current.Chapter == 0)
            return false;
        FillOrders();
        Item[]? order = _orders.Find(order => order.All(item => Spare(item) > 0 && !IsOnTheWay(item)));
        if (order == null)
            return ServeMaxLevelOrder();
        Give(order);
        _purse.Learn(order.Sum(Reward) / 10);
        _orders.Remove(order);
        MarkOrdered();
        _now += Seconds.Order;
        _log.Orders++;
        return true;
    }

    /// <summary>Two of the last item of a chain: somebody pays for one of them.</summary>
    private bool ServeMaxLevelOrder()
    {
        Item? item = _catalogue.Chains.Where(chain => chain.IsGoods).Select(chain => chain.Items[^1]).FirstOrDefault(item => Spare(item) > 1);
        if (item == null)
            return false;
        Give(item);
        _now += Seconds.Order;
        return true;
    }

    private void FillOrders()
    {
        if (_orders.Count == _catalogue.Board.Game.MaxNpcOrderCount)
            return;
        while (_orders.Count < _catalogue.Board.Game.MaxNpcOrderCount)
            _orders.Add(CreateOrder());
        MarkOrdered();
    }

    private void MarkOrdered() => Mark(_ordered, _orders.SelectMany(order => order));

    private Item[] CreateOrder()
    {
        List<(Item Item, int Weight)> candidates = [];
        foreach (Chain chain in _generators.SelectMany(generator => Lines(generator.Item)).Select(line => line.Chain).Where(chain => chain.IsGoods).Distinct())
        {
            candidates.AddRange(OrderChoice.Levels(_purse.Level, chain.Items.Count).Select(choice => (chain.Items[choice.Level - 1], choice.Weight)));
        }

        List<Item> order = [];
        for (int n = _random.Next(1, 3); n > 0 && candidates.Count > 0; n--)
        {
            (Item Item, int Weight) choice = WeightedChoice.At(candidates, static choice => choice.Weight, _random.Next(candidates.Sum(static choice => choice.Weight)));
            candidates.Remove(choice);
            order.Add(choice.Item);
        }

        return [.. order];
    }
}
