using Solvira.UI.Effects;

namespace Tavrel.Core.FieldElements;

/// <summary>A generator: beside its picture it shows what it holds, how long it rests, and that it is ready.</summary>
public sealed class FieldElementGeneratorView : FieldElementView
{
    private static readonly SKColor kBoosterEffectColor = new(153, 51, 255);

    private readonly Particles _enableGenerator = ParticleEffects.Glints(1.6f);
    private readonly Node _enableNode;
    private readonly SKColor[] _originalColors;

    public FieldElementGeneratorView()
    {
        _originalColors = _enableGenerator.Colors;
        _enableNode = new("EnableGenerator", Place.Fill(16, 10, 16, 40)) { _enableGenerator };
        _enableNode.Active = false;
    }

    public GeneratorTimerComponent Timer { get; private set; } = null!;

    public GeneratorBatteryComponent Battery { get; private set; } = null!;

    protected override float IconScale => 1;

    public void HideTimer() => Timer.Node.Active = false;

    public void ShowEnableGenerator(bool show) => _enableNode.Active = show;

    /// <summary>Colours the sparks of a generator whose taps cost and bring more.</summary>
    public void SetEnableGeneratorBoosterMode(bool booster) => _enableGenerator.Colors = booster ? [kBoosterEffectColor] : _originalColors;

    protected override void Furnish(Node body)
    {
        body.Add(_enableNode);
        Battery = body.With(GeneratorBatteryComponent.Build()).Get<GeneratorBatteryComponent>()!;
        Timer = body.With(GeneratorTimerComponent.Build()).Get<GeneratorTimerComponent>()!;
    }
}
