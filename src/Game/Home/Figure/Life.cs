using Solvira.Home.Character;

namespace Solvira.Home;

/// <summary>
/// Moves a person: breath, sway and blinks by themselves, gestures as the animator plays them, eyes to whatever the player
/// touches. Every limb follows its aim a little late, so that nothing ever jumps.
/// </summary>
/// <param name="quality">Hair swings only from medium on, and clothes only at high quality.</param>
public sealed class Life(HomeFigure figure, QualityLevel quality) : Component
{
    /// <summary>Slow movements look the same thirty times a second, and cost half as much as sixty times.</summary>
    private const float Pace = .03f;

    private const float BlinkTime = .2f;
    private const float LookTime = 1.6f;

    /// <summary>Where the eyes are, as a share of the figure from its lower left.</summary>
    private static readonly Vector2 Eyes = new(.44f, .76f);

    private static readonly Gesture Rest = new(1);

    private Animator? _animator;
    private CharacterAnimation? _mood;
    private float _time;
    private float _nextBlink = 2;
    private float _lookUntil;
    private Vector2 _touched;
    private float _step, _waited;
    private float _speaksUntil;
    private float _happy, _hungry, _laughing, _speaking;
    private float _headTurn, _lookAside, _lookDown;

    /// <summary>Moves the lips for as long as somebody is heard.</summary>
    public void Speak(double seconds) => _speaksUntil = _time + (float)seconds;

    protected override void Created() => (_animator, _mood) = (Node.Get<Animator>(), Node.Get<CharacterAnimation>());

    protected override void Update()
    {
        _waited += Stage.Clock.Delta;
        if (_waited < Pace)
            return;
        _step = MathF.Min(_waited, .1f);
        _waited = 0;
        _time += _step;
        Gesture gesture = (_animator == null ? null : Gestures.Of(_animator.State.Name)) ?? Rest;
        float moment = _animator?.Time ?? 0;
        MoveBody(gesture, moment);
        MoveHead(gesture, moment);
        ChangeFace(gesture, moment);
        figure.Show();
    }

    private static float Follow(float value, float aim, float step, float speed) => value + (aim - value) * (1 - MathF.Exp(-speed * step));

    /// <summary>A slow way from side to side that never repeats, from -1 to 1.</summary>
    private float Waver(int which) => Noise.Perlin(_time * .3f, which * 7.3f + .5f) * 2 - 1;

    /// <summary>Below the head only gestures turn anything: turned pictures take five times as long to paint.</summary>
    private void MoveBody(Gesture gesture, float moment)
    {
        float breath = (1 - MathF.Cos(_time * 1.7f)) / 2;
        Limb body = figure["body"];
        float weight = Waver(0) * 1.2f + Gesture.At(gesture.Weight, moment) * 2;
        body.X = Follow(body.X, weight, _step, 4);
        body.Stretch = 1 + breath * .006f;
        figure.Rise = Follow(figure.Rise, Gesture.At(gesture.Rise, moment), _step, 12);
        float swing = Gesture.At(gesture.Arm, moment);
        figure["arm-left"].Turn = Settle(Follow(figure["arm-left"].Turn, swing, _step, 9), swing);
        figure["arm-right"].Turn = Settle(Follow(figure["arm-right"].Turn, -swing, _step, 9), swing);
        if (quality < QualityLevel.High)
            return;
        // Cloth rises later than the chest, and what is carried on the back hangs behind.
        float late = (1 - MathF.Cos(_time * 1.7f - .7f)) / 2;
        figure["loose"].Y = figure["collar"].Y = -late * .6f;
        figure["back"].Y = late * .5f;
    }

    /// <summary>Comes to rest instead of creeping on for ever.</summary>
    private static float Settle(float value, float aim) => aim == 0 && MathF.Abs(value) < .01f ? 0 : value;

    private void MoveHead(Gesture gesture, float moment)
    {
        Vector2 gaze = Gaze(gesture, moment);
        _lookAside = Follow(_lookAside, gaze.X, _step, 14);
        _lookDown = Follow(_lookDown, gaze.Y, _step, 14);
        Limb eyes = figure["pupils"];
        (eyes.X, eyes.Y) = (_lookAside, _lookDown);

        float breath = (1 - MathF.Cos(_time * 1.7f - .6f)) / 2;
        Limb head = figure["head"];
        float before = _headTurn;
        _headTurn = Follow(_headTurn, Waver(1) * .3f + Gesture.At(gesture.Head, moment) + gaze.X * .25f, _step, 3.5f);
        head.Turn = _headTurn;
        head.X = Follow(head.X, gaze.X * .6f, _step, 3);
        head.Y = Follow(head.Y, gaze.Y * .5f - breath * .4f, _step, 3);
        if (quality < QualityLevel.Medium)
            return;
        // Hair swings the other way while the head turns.
        float speed = (_headTurn - before) / MathF.Max(_step, .001f);
        figure["braid"].Turn = Follow(figure["braid"].Turn, -speed * .8f - _headTurn * .5f + Waver(4) * .3f, _step, 4);
        figure["hair-back"].Turn = Follow(figure["hair-back"].Turn, -speed * .5f - _headTurn * .3f, _step, 5);
    }

    /// <summary>Whatever was touched is more interesting than anything else.</summary>
    private Vector2 Gaze(Gesture gesture, float moment)
    {
        Pointer pointer = Stage.Pointers.Primary;
        if (pointer.IsDown)
            (_touched, _lookUntil) = (pointer.Position, _time + LookTime);
        if (_time >= _lookUntil)
            return new(Waver(2) * .5f + Gesture.At(gesture.LookAside, moment), Waver(3) * .3f + Gesture.At(gesture.LookDown, moment));
        Vector2 way = (Node.ToLocal(_touched) + Node.Pivot * Node.Size) / Node.Size - Eyes;
        return Vector2.Clamp(new Vector2(way.X, -way.Y) * 4, new(-1), new(1));
    }

    private void ChangeFace(Gesture gesture, float moment)
    {
        bool laughs = Gesture.At(gesture.Laugh, moment) > .5f;
        bool happy = _mood?.Mood == CharacterAnimation.AnimationState.Happy;
        bool hungry = _mood?.Mood == CharacterAnimation.AnimationState.Hungry;
        Change(ref _happy, happy, .45f);
        Change(ref _hungry, hungry, .45f);
        Change(ref _laughing, laughs, .16f);
        foreach (string arm in (ReadOnlySpan<string>)["arm-left", "arm-right"])
            figure.Replace(arm, ("happy", _happy), ("hungry", _hungry));
        // Syllables are about a seventh of a second long.
        Change(ref _speaking, _time < _speaksUntil && Noise.Perlin(_time * 7, 20.5f) > .45f, .07f);
        figure.Replace("mouth", ("happy", MathF.Max(_speaking, MathF.Max(_happy, _laughing))), ("hungry", _hungry));
        float blink = Blink();
        figure.Replace("lashes", ("happy", _laughing), ("closed", blink));
        // Nothing of the eyes may peep out beside closed lids.
        figure.Hide("eyes", MathF.Max(_laughing, blink));
        figure.Hide("pupils", MathF.Max(_laughing, blink));

        float brows = Gesture.At(gesture.Brows, moment) - _happy * .3f;
        Limb near = figure["brow-near"], far = figure["brow-far"];
        near.Y = far.Y = Follow(near.Y, brows - _hungry * .4f, _step, 8);
        near.Turn = Follow(near.Turn, _hungry * .8f, _step, 6);
        far.Turn = -near.Turn;
    }

    private void Change(ref float share, bool on, float seconds) => share = Math.Clamp(share + (on ? _step : -_step) / seconds, 0, 1);

    /// <summary>How far the eyes are closed. One blink in five is a double one.</summary>
    private float Blink()
    {
        float since = _time - _nextBlink;
        if (since > BlinkTime)
            _nextBlink = _time + (Random.Shared.Next(5) == 0 ? .08f : 1.5f + 4 * Random.Shared.NextSingle());
        return since is < 0 or > BlinkTime ? 0 : Math.Clamp(2 - MathF.Abs(4 * since / BlinkTime - 2), 0, 1);
    }
}
