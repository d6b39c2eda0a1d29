using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Solvira.Story.Tables;

/// <summary>
/// Finds the id that belongs to a key. A key's value is the place of its row, so that keys need no dictionaries of
/// their own: making two for every table would take longer than reading all their rows.
/// </summary>
public sealed class StoryIds<TKey>
    where TKey : struct, Enum
{
    private readonly IList<string> _ids;

    internal StoryIds(IList<string> ids) => _ids = ids;

    public int Count => _ids.Count;

    public string this[TKey key] => TryGetValue(key, out string? id) ? id : throw new KeyNotFoundException($"No row has the key {key}.");

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out string id)
    {
        int place = Unsafe.BitCast<TKey, int>(key);
        bool found = (uint)place < (uint)_ids.Count;
        id = found ? _ids[place] : null;
        return found;
    }
}

/// <summary>Finds the key that belongs to an id.</summary>
public sealed class StoryKeys<TKey>
    where TKey : struct, Enum
{
    private readonly Func<string, int> _placeOf;

    internal StoryKeys(Func<string, int> placeOf) => _placeOf = placeOf;

    public TKey this[string id] => TryGetValue(id, out TKey key) ? key : throw new KeyNotFoundException($"No row has the id \"{id}\".");

    public bool TryGetValue(string id, out TKey key)
    {
        int place = _placeOf(id);
        key = Unsafe.BitCast<int, TKey>(Math.Max(place, 0));
        return place >= 0;
    }

    /// <summary>The key of an id, or None.</summary>
    public TKey GetValueOrDefault(string id) => TryGetValue(id, out TKey key) ? key : default;
}
