namespace Tavrel.Core.FieldElements;

/// <summary>
/// Gives an element weight: what is drawn hangs on the element's own place like a light thing on springs. It gives way
/// under the finger, swells when it is lifted, trails behind a fast hand and is pressed flat when it comes home.
/// </summary>
/// <param name="shadow">What it throws upon the board while it is in the air.</param>
public sealed class ElementBody(Node shadow) : Component
{
    private const float LiftedHeight = 14;

    /// <summary>So near to its place it has come home.</summary>
    private const float Home = 10;

    /// <summary>How fast it catches up with the finger, a second.</summary>
    private const float Pull = 30;

    private const float MostTrail = 48;

    /// <summary>Degrees for a distance of one unit behind the finger.</summary>
    private const float Tilt = .25f;

    private const float MostTilt = 12;
    private static readonly Vector2 Lifted = new(1.16f);
    private static readonly Vector2 Pressed = new(1.07f, .87f);

    /// <summary>Swings over once and rests.</summary>
    private Spring _scale = new(900, 30, Vector2.One);

    /// <summary>Swings to and fro for a third of a second.</summary>
    private Spring _offset = new(990, 9, Vector2.Zero);

    private Vector2 _rest = Vector2.One;
    private Vector2 _trail;
    private Vector2 _lastPlace;
    private bool _isLifted;
    private bool _isComingHome;

    private Node Carrier => Node.Parent!;

    /// <summary>Gives way under the finger, or no longer.</summary>
    public void Press(bool isPressed)
    {
        if (!_isLifted)
            _rest = isPressed ? Pressed : Vector2.One;
        Enabled = true;
    }

    public void Lift()
    {
        (_isLifted, _isComingHome, _rest) = (true, false, Lifted);
        _lastPlace = Carrier.WorldPosition;
        Enabled = true;
    }

    /// <summary>Lets it down as soon as it has come home.</summary>
    public void Land()
    {
        _isComingHome = true;
        Enabled = true;
    }

    /// <summary>Throws something out of itself.</summary>
    public void Throw() => Push(new(-7, 13));

    /// <summary>Shakes its head.</summary>
    public void Refuse() => Nudge(new(420, 0));

    /// <summary>Changes how fast it grows sideways and upwards.</summary>
    public void Push(Vector2 speed)
    {
        _scale.Speed += speed;
        Enabled = true;
    }

    /// <summary>Changes how fast it moves out of its place.</summary>
    public void Nudge(Vector2 speed)
    {
        _offset.Speed += speed;
        Enabled = true;
    }

    protected override void Update()
    {
        float seconds = Math.Min(Stage.Clock.Delta, .05f);
        if (_isComingHome && Carrier.Position.Length() < Home)
            Touch();
        if (_isLifted)
        {
            Vector2 place = Carrier.WorldPosition;
            _trail += _lastPlace - place;
            if (_trail.Length() > MostTrail)
                _trail *= MostTrail / _trail.Length();
            _lastPlace = place;
        }

        _trail *= MathF.Exp(-Pull * seconds);
        bool moves = _scale.Move(_rest, seconds) | _offset.Move(Vector2.Zero, seconds) | _trail.LengthSquared() > .01f;
        Show();
        Enabled = moves || _isLifted;
    }

    private void Touch()
    {
        (_isLifted, _isComingHome, _rest) = (false, false, Vector2.One);
        Push(new(4, -7));
    }

    private void Show()
    {
        float height = Math.Clamp((_scale.Value.Y - 1) / (Lifted.Y - 1), 0, 1.2f);
        Node.Scale = _scale.Value;
        Node.Position = _trail + _offset.Value + new Vector2(0, LiftedHeight * height);
        Node.Rotation = Math.Clamp(_trail.X * Tilt, -MostTilt, MostTilt);
        shadow.Active = _isLifted;
        shadow.Alpha = Math.Min(1, height);
    }

    private struct Spring(float stiffness, float damping, Vector2 value)
    {
        /// <summary>Small steps keep a stiff spring calm when frames are long.</summary>
        private const float Step = .008f;

        public Vector2 Value { get; private set; } = value;

        public Vector2 Speed { get; set; }

        /// <summary>Moves on towards where it rests, and says whether it is still on its way.</summary>
        public bool Move(Vector2 rest, float seconds)
        {
            for (; seconds > 0; seconds -= Step)
            {
                float step = Math.Min(seconds, Step);
                Speed += ((rest - Value) * stiffness - Speed * damping) * step;
                Value += Speed * step;
            }

            if ((Value - rest).LengthSquared() > 1e-6f || Speed.LengthSquared() > 1e-3f)
                return true;
            (Value, Speed) = (rest, Vector2.Zero);
            return false;
        }
    }
}
