namespace Solvira.Engine;

/// <summary>A number that chance picks between two others.</summary>
public readonly record struct Spread(float From, float To)
{
    public static implicit operator Spread(float value) => new(value, value);

    public static implicit operator Spread((float From, float To) values) => new(values.From, values.To);

    public float Pick() => From + (To - From) * Random.Shared.NextSingle();
}
