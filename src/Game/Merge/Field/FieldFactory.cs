/*
 * Turns prefab keys into live nodes under a given parent and hands back the component the caller
 * works with. CreateField also ties a new presenter to its view; the cells and locks are made
 * later, when FieldPresenter calls back into the same factory. Everything goes through Create.
 */
using Tavrel.Game.Field.RegionLocks;
using Tavrel.Game.Services;

namespace Tavrel.Game.Field;

/// <summary>Builds the parts of the board from their templates.</summary>
public interface IFieldFactory
{
    FieldPresenter CreateField(Node parent);

    FieldCellComponent CreateFieldCell(Node parent, GridPoint point);

    RegionLockBase CreateLevelRegionLock(Node parent);

    RegionLockBase CreatePaidRegionLock(Node parent);

    RegionLockBase CreateChapterRegionLock(Node parent);
}

/// <inheritdoc/>
public sealed class FieldFactory : IFieldFactory
{
    [Introduce(DiContainerGame.kNamespace)]
    private ITavrelPrefabFactory PrefabFactory { get; set; } = null!;

    public FieldPresenter CreateField(Node parent)
    {
        FieldView view = Create<FieldView>(PrefabKey.FieldContainer, parent);
        var presenter = new FieldPresenter();
        // This only binds the view. The presenter's parameterless Initialize measures the cells'
        // container, so it has to run after FitToParent has settled the size.
        presenter.Initialize(view);
        view.Initialize();
        view.FitToParent();
        return presenter;
    }

    public FieldCellComponent CreateFieldCell(Node parent, GridPoint point)
    {
        FieldCellComponent cell = Create<FieldCellComponent>(PrefabKey.FieldCell, parent);
        cell.Initialize(point);
        return cell;
    }

    public RegionLockBase CreateLevelRegionLock(Node parent) => Create<RegionLockBase>(PrefabKey.LevelRegionLock, parent);

    public RegionLockBase CreatePaidRegionLock(Node parent) => Create<RegionLockBase>(PrefabKey.PaidRegionLock, parent);

    public RegionLockBase CreateChapterRegionLock(Node parent) => Create<RegionLockBase>(PrefabKey.ChapterRegionLock, parent);

    /// <summary>
    /// GetPrefab yields a builder that is run on each call. A prefab without a T gives null here
    /// despite the non-null return type.
    /// </summary>
    private T Create<T>(string key, Node parent) where T : class => parent.With(PrefabFactory.GetPrefab(key)()).Get<T>()!;
}
