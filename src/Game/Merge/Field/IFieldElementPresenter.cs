namespace Tavrel.Core.FieldElements;

/// <summary>Shows one element of the board.</summary>
public interface IFieldElementPresenter
{
    /// <summary>The element's node.</summary>
    Node RectTransform { get; }

    /// <summary>Decides how high the element is drawn.</summary>
    Canvas? Canvas { get; }

    /// <summary>A busy element takes no part in merges and drags.</summary>
    void SetBusy(bool isBusy);

    /// <summary>Finds out again whether somebody's order asks for the element.</summary>
    void CheckIfInNpcOrder();
}

/// <summary>The orders in which things on the board are drawn.</summary>
public static class FieldRenderSortingOrders
{
    public const int Cell = 10;
    public const int RegionLock = 20;
    public const int Default = 30;
    public const int Effect = 40;
    public const int Drag = 50;
    public const int BoardOverlay = 60;
}
