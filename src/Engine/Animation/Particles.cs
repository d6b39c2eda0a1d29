namespace Solvira.Engine;

/// <summary>Where in the node's rectangle particles appear.</summary>
public enum ParticleArea
{
    /// <summary>In the middle.</summary>
    Point,

    /// <summary>Anywhere in the rectangle.</summary>
    Rectangle,

    /// <summary>Anywhere in the largest ellipse.</summary>
    Disc,

    /// <summary>On the ellipse's edge.</summary>
    Ring,
}

/// <summary>Particles that appear all at once, at a moment of each round.</summary>
public readonly record struct ParticleBurst(int Count, float Time = 0);

/// <summary>
/// Many small pictures that appear on a node, fly, change and vanish. Lengths are the node's own units, times are
/// seconds, angles degrees counter-clockwise from the right. A canvas on the node sorts them among the windows.
/// </summary>
public sealed class Particles : Component
{
    private const float WarmUpStep = .05f;

    private static readonly Sprite Dot = MakeDot();

    private Particle[] _particles = [];
    private SKRect[] _sources = [];
    private SKRotationScaleMatrix[] _places = [];
    private SKColor[] _colors = [];
    private float _time;
    private float _due;
    private int _drawn;

    /// <summary>The picture of a particle, turned as it flies. Without one it is a soft dot.</summary>
    public Sprite Sprite { get; set; } = Dot;

    /// <summary>Off: only <see cref="Play"/> starts them.</summary>
    public bool PlaysAtOnce { get; init; } = true;

    /// <summary>Length of a round, in which new particles appear.</summary>
    public float Duration { get; init; } = 1;

    public bool Loops { get; init; }

    /// <summary>Begins as if it had been going on for a while.</summary>
    public bool StartsInFullSwing { get; init; }

    /// <summary>New particles a second.</summary>
    public float Rate { get; set; }

    public ParticleBurst[] Bursts { get; init; } = [];

    public ParticleArea Area { get; init; }

    /// <summary>On: what has appeared stays behind when the node moves.</summary>
    public bool StaysInWorld { get; init; }

    public Spread Life { get; init; } = 1;

    public Spread Size { get; init; } = 16;

    /// <summary>Times the size at each share of the life.</summary>
    public Curve? SizeOverLife { get; init; }

    public Spread Speed { get; init; }

    /// <summary>Times the speed at each share of the life.</summary>
    public Curve? SpeedOverLife { get; init; }

    /// <summary>Where they fly.</summary>
    public Spread Direction { get; init; } = (0, 360);

    /// <summary>On: they fly away from the middle, whatever the direction says.</summary>
    public bool FliesOutwards { get; init; }

    /// <summary>How much faster they fall every second; less than 0 rises.</summary>
    public float Gravity { get; init; }

    /// <summary>How fast the air carries them to and fro.</summary>
    public float Drift { get; init; }

    /// <summary>How they are turned when they appear.</summary>
    public Spread Angle { get; init; }

    /// <summary>How fast they turn.</summary>
    public Spread Spin { get; init; }

    /// <summary>Each particle takes one of them.</summary>
    public SKColor[] Colors { get; set; } = [SKColors.White];

    /// <summary>What tints each particle in turn, spread evenly over its life.</summary>
    public SKColor[] ColorOverLife { get; init; } = [];

    /// <summary>How many there are at the moment.</summary>
    public int Count { get; private set; }

    /// <summary>Whether new ones still appear.</summary>
    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>Starts from the beginning, or goes on after a pause, together with all particles below the node.</summary>
    public void Play()
    {
        foreach (Particles each in Node.GetAll<Particles>())
            each.Begin();
    }

    /// <summary>Lets everything stand still in the air.</summary>
    public void Pause()
    {
        foreach (Particles each in Node.GetAll<Particles>())
            each.IsPaused = true;
    }

    /// <summary>Lets no new ones appear. What is in the air lives on, unless it is to be cleared.</summary>
    public void Stop(bool clear = false)
    {
        foreach (Particles each in Node.GetAll<Particles>())
        {
            each.IsPlaying = each.IsPaused = false;
            if (clear)
                each.Empty();
        }
    }

    /// <summary>Takes away what is in the air, also below the node.</summary>
    public void Clear()
    {
        foreach (Particles each in Node.GetAll<Particles>())
            each.Empty();
    }

    protected override void OnEnabled()
    {
        if (PlaysAtOnce)
            Begin();
    }

    protected override void OnDisabled()
    {
        IsPlaying = IsPaused = false;
        Empty();
    }

    protected override void Update()
    {
        if (IsPaused || (!IsPlaying && Count == 0))
            return;
        Step(Stage.Clock.Delta);
        Invalidate();
    }

    protected internal override void Draw(Painter painter)
    {
        if (Count == 0)
            return;
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        if (WorldSpace.Enter(painter, Node, Space))
        {
            Prepare();
            // The dot has no edge that could look jagged, and is drawn a third faster so.
            SKSamplingOptions sampling = Sprite == Dot ? new(SKFilterMode.Nearest) : Painter.Smooth;
            canvas.DrawAtlas(Sprite.Image, _sources, _places, _colors, SKBlendMode.Modulate, sampling, painter.Fade(painter.Opacity));
        }

        canvas.RestoreToCount(state);
    }

    private Matrix3x2 Space => StaysInWorld ? WorldSpace.From(Node) : Matrix3x2.Identity;

    private void Begin()
    {
        if (!IsActive)
            return;
        IsPlaying = true;
        if (IsPaused)
        {
            IsPaused = false;
            return;
        }

        _time = _due = 0;
        for (float past = StartsInFullSwing ? Life.To : 0; past > 0; past -= WarmUpStep)
            Step(WarmUpStep);
    }

    private void Empty()
    {
        Count = 0;
        Invalidate();
    }

    private void Step(float seconds)
    {
        int alive = 0;
        for (int i = 0; i < Count; i++)
        {
            if (Move(ref _particles[i], seconds))
                _particles[alive++] = _particles[i];
        }

        Count = alive;
        if (IsPlaying)
            Emit(seconds);
    }

    /// <summary>False when the particle's time is over.</summary>
    private bool Move(ref Particle particle, float seconds)
    {
        particle.Age += seconds;
        if (particle.Age >= particle.Life)
            return false;
        Vector2 velocity = particle.Velocity * (SpeedOverLife?.At(particle.Age / particle.Life) ?? 1);
        velocity.Y -= Gravity * particle.Age;
        if (Drift != 0)
            velocity += 2 * Drift * new Vector2(Noise.Perlin(particle.Age, particle.Seed) - .5f, Noise.Perlin(particle.Seed, particle.Age) - .5f);
        particle.Position += velocity * seconds;
        particle.Angle += particle.Spin * seconds;
        return true;
    }

    private void Emit(float seconds)
    {
        Matrix3x2 space = Space;
        float before = _time;
        _time += seconds;
        for (_due += Rate * seconds; _due >= 1; _due--)
            Add(space);
        foreach (ParticleBurst burst in Bursts)
        {
            for (int i = 0; i < burst.Count && burst.Time >= before && burst.Time < _time; i++)
                Add(space);
        }

        if (_time < Duration)
            return;
        _time = 0;
        IsPlaying = Loops;
    }

    private void Add(Matrix3x2 space)
    {
        if (Count == _particles.Length)
            Grow();
        Vector2 offset = PickPlace();
        float direction = FliesOutwards && offset != Vector2.Zero ? MathF.Atan2(offset.Y, offset.X) : float.DegreesToRadians(Direction.Pick());
        var velocity = new Vector2(MathF.Cos(direction), MathF.Sin(direction)) * Speed.Pick();
        _particles[Count++] = new Particle
        {
            Position = Vector2.Transform((new Vector2(.5f) - Node.Pivot) * Node.Size + offset, space),
            Velocity = Vector2.TransformNormal(velocity, space),
            Life = Life.Pick(),
            Size = Size.Pick() * MathF.Sqrt(MathF.Abs(space.GetDeterminant())),
            Angle = Angle.Pick(),
            Spin = Spin.Pick(),
            Color = Colors[Random.Shared.Next(Colors.Length)],
            Seed = Random.Shared.NextSingle() * 1000,
        };
    }

    /// <summary>A place in the area, from its middle.</summary>
    private Vector2 PickPlace()
    {
        if (Area == ParticleArea.Point)
            return Vector2.Zero;
        Vector2 reach = Node.Size / 2;
        if (Area == ParticleArea.Rectangle)
            return reach * new Vector2(new Spread(-1, 1).Pick(), new Spread(-1, 1).Pick());
        (float sin, float cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
        // The root spreads them evenly: further out there is more room.
        return reach * new Vector2(cos, sin) * (Area == ParticleArea.Disc ? MathF.Sqrt(Random.Shared.NextSingle()) : 1);
    }

    private void Grow()
    {
        int size = Math.Max(16, _particles.Length * 2);
        Array.Resize(ref _particles, size);
        Array.Resize(ref _places, size);
        Array.Resize(ref _colors, size);
        _sources = new SKRect[size];
    }

    private void Prepare()
    {
        SKImage image = Sprite.Image;
        float middleX = image.Width / 2f, middleY = image.Height / 2f;
        var source = new SKRect(0, 0, image.Width, image.Height);
        for (int i = 0; i < Count; i++)
        {
            ref readonly Particle particle = ref _particles[i];
            float share = particle.Age / particle.Life;
            float size = particle.Size * (SizeOverLife?.At(share) ?? 1);
            _sources[i] = source;
            _places[i] = SKRotationScaleMatrix.Create(size / image.Width, -float.DegreesToRadians(particle.Angle), particle.Position.X, -particle.Position.Y, middleX, middleY);
            _colors[i] = Tint(particle.Color, share);
        }

        // The arrays are drawn whole; a place without size costs nothing.
        for (int i = Count; i < _drawn; i++)
            _places[i] = default;
        _drawn = Count;
    }

    private SKColor Tint(SKColor color, float share)
    {
        if (ColorOverLife.Length == 0)
            return color;
        float place = share * (ColorOverLife.Length - 1);
        int index = (int)place;
        SKColor tint = ColorOverLife[index].Mix(ColorOverLife[Math.Min(index + 1, ColorOverLife.Length - 1)], place - index);
        return new((byte)(color.Red * tint.Red / 255), (byte)(color.Green * tint.Green / 255), (byte)(color.Blue * tint.Blue / 255), (byte)(color.Alpha * tint.Alpha / 255));
    }

    private static Sprite MakeDot()
    {
        const int radius = 32;
        using SKSurface surface = SKSurface.Create(new SKImageInfo(2 * radius, 2 * radius));
        using var paint = new SKPaint();
        paint.Shader = SKShader.CreateRadialGradient(new(radius, radius), radius, [SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)], [0, .3f, 1], SKShaderTileMode.Clamp);
        surface.Canvas.DrawPaint(paint);
        return new Sprite(surface.Snapshot());
    }

    private struct Particle
    {
        public Vector2 Position;
        public Vector2 Velocity;
        public float Age;
        public float Life;
        public float Size;
        public float Angle;
        public float Spin;
        public float Seed;
        public SKColor Color;
    }
}
