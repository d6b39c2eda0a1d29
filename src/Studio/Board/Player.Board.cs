namespace Solvira.Studio.Board;

/// <content>The board. Cells have no places here, only a number: where things lie does not matter for the economy.</content>
internal partial class Player
{
    private readonly int[] _count;
    private readonly int[] _blocked;
    private readonly bool[] _needed;
    private readonly Queue<Item> _stock = new();
    private readonly List<StartItem> _covered;
    private readonly List<Region> _closed;
    private int _cells;
    private int _boughtSlots;
    private int _special;

    private int Free => _cells + _catalogue.Board.Inventory.InitialCapacity + _boughtSlots
        - _count.Sum() - _blocked.Sum() - _generators.Count - (_special > 0 ? 1 : 0);

    /// <summary>Opens regions whose time has come, with what lies there.</summary>
    private void Uncover()
    {
        foreach (Region region in _closed.Where(IsReached).ToList())
        {
            _closed.Remove(region);
            _cells += region.Rows * _catalogue.Board.FieldWidth;
        }

        foreach (StartItem start in _covered.Where(start => !_closed.Contains(_catalogue.Board.RegionOf(start.Row)!)).ToList())
        {
            _covered.Remove(start);
            if (start.IsBlocked)
                _blocked[_catalogue[start.Element].Index]++;
            else
                Put(_catalogue[start.Element]);
        }
    }

    private bool IsReached(Region region) => region.OpensByLevel ? _purse.Level >= region.RequiredLevel : Current.IsBehind(region.RequiredChapterId);

    private void Store(Item item, int amount)
    {
        for (int i = 0; i < amount; i++)
            _stock.Enqueue(item);
    }

    private void PlaceStock()
    {
        while (_stock.Count > 0 && Free > 0)
            Put(_stock.Dequeue());
    }

    private void Put(Item item)
    {
        if (item.Chain.IsGenerator)
            _generators.Add(new(item, RulesOf(item)));
        else if (item.Chain.IsGoods)
            _count[item.Index]++;
        else if (_catalogue.Rules.Consumers.TryGetValue(item.Chain.Family, out int[]? values))
            Consume(item.Chain.Family, values[item.Level - 1]);
        else
            _special++; // hammers and cards lie there unused: this player has to manage without
    }

    private void Consume(string family, int value)
    {
        _now += Seconds.Tap;
        switch (family)
        {
            case "Coin":
                _purse.Coins += value;
                break;
            case "Diamond":
                _purse.Diamonds += value;
                break;
            case "Energy":
                _purse.Energy += value;
                break;
            default:
                _purse.Learn(value);
                break;
        }
    }

    /// <summary>Hands items over to somebody who pays for them.</summary>
    private void Give(params Item[] items)
    {
        foreach (Item item in items)
        {
            _count[item.Index]--;
            _purse.Coins += Reward(item);
        }
    }

    private int Reward(Item item) => _catalogue.Rules.OrderReward[item.Level - 1];

    private int Spare(Item item) => _count[item.Index] - (_needed[item.Index] ? 1 : 0);

    /// <summary>Whether a quest waits for something that this item can still become.</summary>
    private bool IsOnTheWay(Item item) => item.Chain.Items.FindLastIndex(other => _needed[other.Index] && _count[other.Index] == 0) >= item.Level;

    /// <summary>Merges towards what is needed; on a crowded board, everything that can be merged.</summary>
    private void Tidy(bool everything = false)
    {
        everything |= Free < 10;
        foreach (Chain chain in _catalogue.Chains.Where(chain => chain.IsGoods))
        {
            int top = chain.Items.FindLastIndex(item => _count[item.Index] == 0 && (_needed[item.Index] || _ordered[item.Index]));
            for (int i = 0; i < chain.Items.Count - 1; i++)
            {
                Item item = chain.Items[i];
                if (_blocked[item.Index] > 0 && Spare(item) > 0)
                {
                    _blocked[item.Index]--;
                    Merge(item, 1);
                }

                while (Spare(item) > 1 && (everything || i < top))
                    Merge(item, 2);
            }
        }

        MergeGenerators();
    }

    private void Merge(Item item, int used)
    {
        _count[item.Index] -= used;
        _count[item.Next!.Index]++;
        _now += Seconds.Merge;
    }

    /// <summary>Finds room on a full board; false when there is none to be made.</summary>
    private bool MakeRoom()
    {
        Tidy(everything: true);
        if (Free > 0)
            return true;
        _log.FullBoards++;
        _now += Seconds.Merge;
        return BuySlot() || SellGenerator() || SellJunk();
    }

    private bool BuySlot()
    {
        int[] prices = _catalogue.Board.Inventory.PaidCells;
        if (!_habits.SpendsCoins || _boughtSlots == prices.Length || _purse.Coins <= 2 * prices[_boughtSlots])
            return false;
        _purse.Coins -= prices[_boughtSlots++];
        return true;
    }

    /// <summary>Clears out a handful: first what hardly anybody asks for, then the simplest things.</summary>
    private bool SellJunk()
    {
        List<Item> junk = [.. _catalogue.Items.Where(item => Spare(item) > 0).OrderBy(Worth).Take(5)];
        foreach (Item item in junk)
        {
            _count[item.Index]--;
            _purse.Coins += _catalogue.Rules.SellPrice[item.Level - 1];
            _now += 2 * Seconds.Tap;
        }

        return junk.Count > 0;

        int Worth(Item item)
        {
            if (IsOnTheWay(item))
                return 10 + item.Level;
            int highestAsked = QuestTargets.Lines.First(line => line.Line == item.Chain.Line).Highest;
            return item.Level > Math.Min(8, highestAsked) ? 0 : item.Level;
        }
    }
}
