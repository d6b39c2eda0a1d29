namespace Solvira.Core.Utils;

public static class NodeExtensions
{
    /// <summary>Makes the rectangle fill its parent.</summary>
    public static void Stretch(this Node node) => node.Place = Place.Fill();

    /// <summary>The node's component of this kind, a new one if there is none.</summary>
    public static T GetOrAddComponent<T>(this Node node) where T : Component, new() => node.Get<T>() ?? node.With(new T());
}

public static class NumericExtensions
{
    /// <summary>Applies an operation to a value. Dividing by nothing gives nothing, and nothing goes below it by subtraction.</summary>
    public static void ApplyOperation(this Bindable<int> bindable, ConsumableOperationType operation, int value, bool hold = false)
    {
        if (hold)
            bindable.Hold();
        bindable.Value = operation switch
        {
            ConsumableOperationType.Multiply => bindable.Value * value,
            ConsumableOperationType.Divide => value == 0 ? 0 : bindable.Value / value,
            ConsumableOperationType.Add => bindable.Value + value,
            ConsumableOperationType.Subtract => Math.Max(0, bindable.Value - value),
            _ => bindable.Value,
        };
    }
}
