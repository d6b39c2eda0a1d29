/*
 * Registers the builders of the merge scene's templates and hands them out by key. Three steps
 * must follow each other: Initialize defines each template under its path, LoadAllPrefabs fetches
 * them all into a dictionary, and GetPrefab then answers from that dictionary without waiting.
 */
using Tavrel.Game.Field;
using Tavrel.Game.Field.RegionLocks;

namespace Tavrel.Game.Services;

/// <summary>The templates from which the merge scene is built while it is played.</summary>
public static class PrefabKey
{
    public const string FieldCell = "FieldCell";
    public const string FieldContainer = "FieldContainer";
    public const string LevelRegionLock = "LevelRegionLock";
    public const string PaidRegionLock = "PaidRegionLock";
    public const string ChapterRegionLock = "ChapterRegionLock";

    /// <summary>
    /// LoadAllPrefabs goes by this list, so a new key has to be added here and defined in
    /// Initialize as well.
    /// </summary>
    public static readonly string[] AllKeys = [FieldCell, FieldContainer, LevelRegionLock, PaidRegionLock, ChapterRegionLock];
}

/// <summary>Keeps the templates of the merge scene at hand, with what they need from the content.</summary>
public interface ITavrelPrefabFactory
{
    Task LoadAllPrefabs();

    Func<Node> GetPrefab(string key);
}

/// <inheritdoc/>
public sealed class TavrelPrefabFactory : ITavrelPrefabFactory, IInitializable
{
    private const string Folder = "MergeGame/";

    private readonly Dictionary<string, Func<Node>> _prefabs = [];

    public void Initialize()
    {
        PrefabUtils.Define(Folder + PrefabKey.FieldCell, FieldCellComponent.Build);
        PrefabUtils.Define(Folder + PrefabKey.FieldContainer, FieldView.Build);
        PrefabUtils.Define(Folder + PrefabKey.LevelRegionLock, LevelRegionLock.Build);
        PrefabUtils.Define(Folder + PrefabKey.PaidRegionLock, PaidRegionLock.Build);
        PrefabUtils.Define(Folder + PrefabKey.ChapterRegionLock, ChapterRegionLock.Build);
    }

    /// <summary>
    /// Stops at the first template that cannot be loaded; those before it stay in the dictionary.
    /// Loading again simply overwrites.
    /// </summary>
    public async Task LoadAllPrefabs()
    {
        foreach (string key in PrefabKey.AllKeys)
            _prefabs[key] = await PrefabUtils.LoadAddressablePrefab(Folder + key) ?? throw new InvalidOperationException("Failed to load prefab at path: " + Folder + key);
    }

    /// <summary>
    /// Throws for an unknown key, and for a known one that has not been loaded yet.
    /// </summary>
    public Func<Node> GetPrefab(string key) =>
        _prefabs.TryGetValue(key, out Func<Node>? prefab) ? prefab : throw new InvalidOperationException($"Prefab with key {key} not found");
}
