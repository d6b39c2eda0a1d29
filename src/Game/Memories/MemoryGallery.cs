using Solvira.ApiTypes.Gift;
using Solvira.Memories.Services;

namespace Solvira.Memories.Widgets;

/// <summary>
/// All memories of a character on strings, however many there are: first what the player marked, then day by day, the
/// newest first. What is older is fetched when the player comes near its place.
/// </summary>
internal sealed class MemoryGallery : Component
{
    private static readonly DateTime Marked = DateTime.MaxValue;

    private readonly IGiftHistoryService _history;
    private readonly ScrollView _scroll = new();
    private readonly ListView _list;
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    /// <summary>By day. Where a memory hangs is decided when it arrives, and stays so until the player comes back.</summary>
    private readonly SortedList<DateTime, List<GiftHistoryEntry>> _days = new(Comparer<DateTime>.Create(static (one, other) => other.CompareTo(one)));
    private readonly HashSet<string> _marks = [];
    private List<GiftHistoryEntry[]> _strings = [];
    private string _characterId = "";
    private int _visit;
    private bool _isLoading;
    private bool _hasFailed;

    private MemoryGallery(IGiftHistoryService history)
    {
        _history = history;
        _list = new(MakeRow, FillRow) { UsualHeight = MemoryString.Height };
    }

    /// <summary>Called with a memory that the player wants to see.</summary>
    public Action<GiftHistoryEntry>? Tapped { get; set; }

    /// <summary>Leaves some memories out.</summary>
    public Func<GiftHistoryEntry, bool> Shows { get; set; } = static _ => true;

    public static Node Build(IGiftHistoryService history)
    {
        var gallery = new MemoryGallery(history);
        return new("Gallery")
        {
            gallery,
            new Node("View") { gallery._scroll, new Node("Strings", Place.TopRow(0, 0)) { gallery._list } },
            PageEdge.Build(gallery._scroll),
        };
    }

    /// <summary>Begins with a character's newest memories.</summary>
    public void Show(string characterId)
    {
        _characterId = characterId;
        _visit++;
        _isLoading = _hasFailed = false;
        _history.ClearCache();
        _days.Clear();
        _marks.Clear();
        Hang();
        _scroll.Offset = Vector2.Zero;
    }

    protected override void Created() => _heard.Add<GiftDeletedMessage>(deleted => Remove(deleted.Entry!));

    protected override void Destroyed() => _heard.Clear();

    private Node MakeRow() => new("Row", Place.TopRow(0, MemoryString.Height)) { MemoryString.Build(entry => Tapped?.Invoke(entry), Mark), MemoryFoot.Build(Retry) };

    private void FillRow(Node row, int index)
    {
        bool isString = index < _strings.Count;
        MemoryString memories = row.GetBelow<MemoryString>()!;
        MemoryFoot foot = row.GetBelow<MemoryFoot>()!;
        (memories.Node.Active, foot.Node.Active) = (isString, !isString);
        if (isString)
        {
            memories.Show(_strings[index], entry => _marks.Contains(entry.job_id!));
            return;
        }

        foot.Show(_hasFailed, isEmpty: _history.IsPageEnd);
        if (!_history.IsPageEnd && !_isLoading && !_hasFailed)
            Load().Forget();
    }

    private async Task Load()
    {
        _isLoading = true;
        int visit = _visit;
        IReadOnlyList<GiftHistoryEntry> entries = [];
        bool hasFailed = false;
        try
        {
            entries = await _history.LoadNextGiftHistory(_characterId);
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Memories could not be loaded. " + error.Message);
            hasFailed = true;
        }

        // An answer that was there at once must not change the list while it fills its rows.
        await Wait.Frame();
        if (!IsAlive || visit != _visit)
            return;
        (_isLoading, _hasFailed) = (false, hasFailed);
        foreach (GiftHistoryEntry entry in entries.Where(Shows))
            Add(entry);
        Hang();
    }

    private void Retry()
    {
        _hasFailed = false;
        _list.Refill();
    }

    private void Add(GiftHistoryEntry entry)
    {
        if (entry.favorite)
            _marks.Add(entry.job_id!);
        DateTime day = entry.favorite ? Marked : MemoryCard.LocalTimeOf(entry)?.Date ?? default;
        if (!_days.TryGetValue(day, out List<GiftHistoryEntry>? memories))
            _days[day] = memories = [];
        memories.Add(entry);
    }

    private void Remove(GiftHistoryEntry entry)
    {
        foreach (List<GiftHistoryEntry> memories in _days.Values)
            memories.RemoveAll(memory => memory.job_id == entry.job_id);
        Hang();
    }

    private void Hang()
    {
        int marked = _strings.TakeWhile(IsMarkedString).Count();
        _strings = [.. _days.Values.SelectMany(static memories => memories.Chunk(2))];
        float grown = (_strings.TakeWhile(IsMarkedString).Count() - marked) * MemoryString.Height;
        // Below them stands what is still to come, or says that there is nothing.
        _list.Count = _strings.Count + (_history.IsPageEnd && _strings.Count > 0 ? 0 : 1);
        // What was marked long ago hangs at the top, and must not push away what the player looks at.
        if (grown > 0 && _scroll.Offset.Y > marked * MemoryString.Height)
            _scroll.Follow(grown);

        bool IsMarkedString(GiftHistoryEntry[] memories) => _days.Count > 0 && _days.Keys[0] == Marked && _days.Values[0].Contains(memories[0]);
    }

    private async void Mark(GiftHistoryEntry entry, bool marked)
    {
        Analytics.LogEvent("memories_bookmakr_tap");
        Remember(marked);
        if (await _history.SetFavorite(entry, marked) || !IsAlive)
            return;
        Remember(!marked);
        _list.Refill();

        void Remember(bool isMarked)
        {
            if (isMarked)
                _marks.Add(entry.job_id!);
            else
                _marks.Remove(entry.job_id!);
        }
    }
}
