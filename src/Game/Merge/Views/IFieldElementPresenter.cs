using Solvira.UI.Effects;

namespace Tavrel.Core.FieldElements;

/// <summary>What an element's picture is doing of its own accord.</summary>
public enum FieldElementState
{
    Idle = 0,

    /// <summary>It points out that it could be merged.</summary>
    Hint = 1,
}

/// <summary>Shows one element of the board.</summary>
public interface IFieldElementPresenter : IEffectTarget
{
    FieldElementState State { get; }

    /// <summary>Whether the player can drag it: neither busy, nor locked in place, nor in a bubble.</summary>
    bool IsAvailable { get; }

    bool IsBusy { get; }

    bool IsLocked { get; }

    bool IsBubbled { get; }

    bool IsInNpcOrder { get; }

    /// <summary>How it moves under the finger and when it is pushed.</summary>
    ElementBody Body { get; }

    FieldElementModel GetModel();

    /// <summary>Shows an element, and another one from then on.</summary>
    void Update(IFieldElement element);

    void Select(bool select);

    void StartDrag();

    void EndDrag();

    /// <summary>Puts it into a cell, which it fills.</summary>
    void SetParent(Node parent);

    /// <summary>Puts it into a cell, but leaves it where it is on the screen.</summary>
    void SetParentWithoutOptimize(Node parent);

    void SetPoint(GridPoint point);

    void SetLock(bool block);

    void SetBubble(bool bubble);

    void SetMergeableEffect(bool show);

    void SetState(FieldElementState state);

    void SetSortingOrderWithRootLayer(int order);

    /// <summary>Takes it away for good.</summary>
    void Remove();
}
