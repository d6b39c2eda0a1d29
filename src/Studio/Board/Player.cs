namespace Solvira.Studio.Board;

/// <summary>
/// A sensible player who never pays: he merges what the open quests need, hands in at once, keeps useful items, sells
/// junk when the board is full, serves the neighbours' orders from what is left over, and goes home when his energy is gone.
/// </summary>
internal sealed partial class Player
{
    private const int DailyEnergy = 100; // free, once each morning and evening
    private const int GiftPrice = 500;

    private readonly Catalogue _catalogue;
    private readonly Story _story;
    private readonly Habits _habits;
    private readonly Random _random;
    private readonly ILookup<Group, Quest> _quests;
    private readonly Purse _purse;

    private List<Quest> _open = [];
    private int _group;
    private bool _hasBegunGroup;
    private ChapterLog _log = new(0);

    // Seconds since the first midnight.
    private double _now;
    private double _end;
    private double _lastQuest;
    private double _lastDailyEnergy = double.NegativeInfinity;

    public Player(Catalogue catalogue, Story story, Habits habits, int seed)
    {
        _catalogue = catalogue;
        _story = story;
        _habits = habits;
        _random = new Random(seed);
        _quests = story.Quests.ToLookup(quest => quest.Group);
        _purse = new Purse(catalogue.Board.Game, catalogue.Levels);
        _count = new int[catalogue.Items.Count];
        _blocked = new int[catalogue.Items.Count];
        _needed = new bool[catalogue.Items.Count];
        _ordered = new bool[catalogue.Items.Count];
        _covered = [.. catalogue.Board.StartItems];
        _closed = [.. catalogue.Board.Regions];
        _cells = catalogue.Board.FieldWidth * (catalogue.Board.FieldHeight - catalogue.Board.Regions.Sum(region => region.Rows));
    }

    public List<ChapterLog> Chapters { get; } = [];

    /// <summary>How often the board was full of things that could neither be merged nor sold.</summary>
    public int DeadEnds { get; private set; }

    private Group Current => _story.Groups[_group];

    private bool IsFinished => _group == _story.Groups.Count;

    /// <summary>Plays the whole story, or gives up after a year.</summary>
    public Player Play()
    {
        for (int day = 0; day < 365 && !IsFinished; day++)
        {
            TakeDailyRewards(day);
            foreach (double hour in _habits.Sittings)
            {
                _now = Math.Max(_now, day * Seconds.Day + hour * Seconds.Hour);
                _end = _now + 60 * (_now < Seconds.Day && hour == _habits.Sittings[0] ? _habits.FirstMinutes : _habits.Minutes);
                Sit();
            }
        }

        return this;
    }

    /// <summary>Takes what the visit pays, and all that missions pay once there are some: they ask for what a day brings anyway.</summary>
    private void TakeDailyRewards(int day)
    {
        BoardReward[] visits = _catalogue.Calendar.Days;
        Take(visits[day % visits.Length]);
        if (Current.Chapter < 2)
            return;
        foreach (MissionReward reward in _catalogue.Missions.Missions.Select(mission => mission.Reward).Append(_catalogue.Missions.Complete))
        {
            _purse.Learn(reward.Experience);
            if (reward.Item != null)
                Take(reward.Item);
        }
    }

    private void Take(BoardReward reward)
    {
        switch (reward.Type)
        {
            case "EnergyReward":
                _purse.Energy += reward.Amount;
                break;
            case "CoinReward":
                _purse.Coins += reward.Amount;
                break;
            case "DiamondReward":
                _purse.Diamonds += reward.Amount;
                break;
            // Hammers and cards would only pile up with this player.
            case "ElementReward" when _catalogue.Rules.Consumers.ContainsKey(_catalogue[reward.Element].Chain.Family):
                Store(_catalogue[reward.Element], reward.Amount);
                break;
        }
    }

    private void Sit()
    {
        _purse.Refill(_now);
        ForgetOldOrders();
        double hour = _now / Seconds.Hour % 24;
        if (hour is (>= 7 and < 10) or (>= 17 and < 20) && _now - _lastDailyEnergy > 3 * Seconds.Hour)
        {
            _purse.Energy += DailyEnergy;
            _lastDailyEnergy = _now;
        }

        double lastQuest = _lastQuest;
        while (_now < _end && !IsFinished && Act())
        {
        }

        _log.Sittings++;
        if (lastQuest == _lastQuest)
            _log.IdleSittings++;
    }

    /// <summary>Does the next sensible thing; false when there is nothing left to do for now.</summary>
    private bool Act()
    {
        double begun = _now;
        bool acted = ActNow();
        _log.Minutes += (_now - begun) / 60;
        return acted;
    }

    private bool ActNow()
    {
        if (!_hasBegunGroup)
        {
            BeginGroup();
            return true;
        }

        if (_open.Count == 0)
        {
            FinishGroup();
            return true;
        }

        PlaceStock();
        Tidy();
        return HandIn() || ServeOrder() || Produce();
    }

    private void BeginGroup()
    {
        if (_group == 0 || Current.Chapter > Math.Max(1, _story.Groups[_group - 1].Chapter))
        {
            _log = new ChapterLog(_now / Seconds.Day);
            Chapters.Add(_log);
        }

        _now += Current.Scenes * Seconds.Scene + Current.Chats * Seconds.Chat + Current.Gifts * Seconds.Gift;
        _purse.Coins -= Current.Gifts * GiftPrice;
        _log.LowestCoins = Math.Min(_log.LowestCoins, _purse.Coins);
        Uncover();
        _open = [.. _quests[Current]];
        Mark(_needed, _open.SelectMany(quest => quest.Items));
        _hasBegunGroup = true;
    }

    private void FinishGroup()
    {
        _now += Seconds.Claim;
        foreach ((string id, int amount) in Current.Rewards)
        {
            if (id == "energy")
                _purse.Energy += amount;
            else if (id == "coin")
                _purse.Coins += amount;
            else if (id != "dialogue_ticket")
                Store(_catalogue[id], amount);
        }

        _purse.Learn(Current.Experience);
        _lastQuest = _now;
        _group++;
        _hasBegunGroup = false;
        (_log.Finished, _log.Coins, _log.Diamonds) = (_now / Seconds.Day, _purse.Coins, _purse.Diamonds);
    }

    private bool HandIn()
    {
        Quest? quest = _open.Find(quest => quest.Items.All(item => _count[item.Index] > 0));
        if (quest == null)
            return false;
        Give(quest.Items);
        _open.Remove(quest);
        Mark(_needed, _open.SelectMany(quest => quest.Items));
        _now += Seconds.HandIn;
        _log.LongestPause = Math.Max(_log.LongestPause, (_now - _lastQuest) / Seconds.Day);
        _lastQuest = _now;
        return true;
    }

    private static void Mark(bool[] flags, IEnumerable<Item> items)
    {
        Array.Clear(flags);
        foreach (Item item in items)
            flags[item.Index] = true;
    }
}
