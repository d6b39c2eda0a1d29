namespace Solvira.Home;

/// <summary>What a person does without thinking: breathes, sways, blinks and looks around.</summary>
public sealed class Life(HomeFigure figure) : Component
{
    private const float Blink = .22f;

    private readonly Random _random = new();
    private float _time;
    private float _nextBlink = 2;

    protected override void Update()
    {
        _time += Stage.Clock.Delta;
        float breath = (1 - MathF.Cos(_time * 1.7f)) / 2;
        float sway = Waver(0);
        figure["body"].Turn = sway * .6f;
        figure["body"].Move = new(sway * 4, 0);
        figure["body"].Stretch = 1 + breath * .006f;
        figure["arm-left"].Turn = breath * 1.2f;
        figure["arm-right"].Turn = -breath * 1.2f;
        figure["head"].Turn = Waver(1) * 2.4f - sway;
        figure["head"].Move = new(0, -breath * 3);
        figure["pupils"].Move = new(Waver(2) * 6, Waver(3) * 2);
        figure["braid"].Turn = figure["hair-back"].Turn = -2 * figure["head"].Turn;
        figure["loose"].Turn = sway;
        Close();
        figure.Show();
    }

    /// <summary>A slow way from side to side that never repeats, from -1 to 1.</summary>
    private float Waver(int which) => Noise.Perlin(_time * .35f, which * 7.3f + .5f) * 2 - 1;

    private void Close()
    {
        float since = _time - _nextBlink;
        float closed = since < 0 ? 0 : 1 - MathF.Abs(1 - since / Blink * 2);
        figure.Replace("lashes", "closed", Math.Clamp(closed * 2, 0, 1));
        if (since > Blink)
            _nextBlink = _time + 1.5f + 4 * _random.NextSingle();
    }
}
