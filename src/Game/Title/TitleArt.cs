namespace Solvira.Title;

/// <summary>The pictures that came with the program, for everything that is shown before the first download.</summary>
public static class TitleArt
{
    private static ContentStore? _store;

    /// <param name="folder">The finished content beside the program.</param>
    public static async Task Open(string folder)
    {
        _store = new ContentStore(folder);
        await _store.Open();
    }

    public static Sprite? Find(string key) => _store?.Find(key).Count > 0 ? _store.Get<Sprite>(key) : null;
}
