namespace Tavrel.Game.Helpers;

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
