using Tavrel.Game;
using Tavrel.Game.Field;

namespace Solvira.Core.Tutorial;

/// <summary>Finds the controls that a tutorial points at.</summary>
public interface IUiTargetFinder
{
    /// <summary>The control with a tag, or a name, that can be seen, or null.</summary>
    Node? FindTagComponent(string tag);

    /// <summary>The middle of a control in the canvas's own space.</summary>
    Vector2 CalculateComponentUIPosition(Node target, Node canvas);
}

/// <summary>Finds the things on the board that a tutorial points at.</summary>
public interface IFieldTargetFinder
{
    /// <summary>The cell of a generator of this name that has something to give, or null.</summary>
    FieldCellComponent? FindFirstGenerator(string targetId);

    /// <summary>The cell of any generator that has something to give, or null.</summary>
    FieldCellComponent? FindRandomGenerator();

    /// <summary>The cells of two elements of this name that can be merged; fewer when there are no two.</summary>
    List<FieldCellComponent> FindMergeItems(string targetId);

    /// <summary>The middle of a cell in the canvas's own space.</summary>
    Vector2 CalculateGameFieldUIPosition(FieldCellComponent cell, Node canvas);
}

/// <inheritdoc cref="IUiTargetFinder"/>
public sealed class UiTargetFinder : IUiTargetFinder
{
    public Node? FindTagComponent(string tag)
    {
        Node? found = null;
        Stage.Current.Root.Walk(node => found ??= node.ActiveInTree && (node.Tag == tag || node.Name == tag) ? node : null);
        return found;
    }

    public Vector2 CalculateComponentUIPosition(Node target, Node canvas) => canvas.ToLocal(target.WorldCenter);
}

/// <inheritdoc cref="IFieldTargetFinder"/>
public sealed class FieldTargetFinder : IFieldTargetFinder
{
    private readonly FieldLogicModel _board = DiContainerGame.Get<FieldLogicModel>()!;

    public FieldCellComponent? FindFirstGenerator(string targetId) => Generators().FirstOrDefault(generator => generator.InfoParameters.Name == targetId) is { } found ? CellOf(found) : null;

    public FieldCellComponent? FindRandomGenerator() => Generators().ToArray() is { Length: > 0 } all ? CellOf(all[Random.Shared.Next(all.Length)]) : null;

    public List<FieldCellComponent> FindMergeItems(string targetId)
    {
        // One of the two may be locked in place: the other one is dropped on it.
        IFieldElement[] found = [.. _board.FieldElements.Values
            .Where(element => element.InfoParameters.Name == targetId && !element.InfoParameters.IsBubbled && CellOf(element) is { IsInLockedRegion: false })
            .OrderBy(static element => element.InfoParameters.IsBlocked)
            .Take(2)];
        return [.. found.Where(element => !found[0].InfoParameters.IsBlocked).Select(element => CellOf(element)!)];
    }

    public Vector2 CalculateGameFieldUIPosition(FieldCellComponent cell, Node canvas) => canvas.ToLocal(cell.Node.WorldCenter);

    private IEnumerable<IFieldElement> Generators() => _board.FieldElements.Values.Where(element =>
        element.InfoParameters.Type == ElementType.Generator
        && CellOf(element) is { IsInLockedRegion: false }
        && element.GeneratorParameters is not { AvailableToDrop.Value: < 1 });

    private FieldCellComponent? CellOf(IFieldElement element) => _board.CellComponents.GetValueOrDefault(element.InfoParameters.LogicPosition);
}
