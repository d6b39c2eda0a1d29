namespace Tavrel.Core.FieldElements;

/// <summary>
/// Gives an element weight: what is drawn follows the element's own place like a light thing on a string. It swells
/// when it is lifted, trails behind a fast finger, is pressed flat when it lands and takes a breath before it throws.
/// </summary>
/// <param name="shadow">What it throws upon the board while it is in the air.</param>
public sealed class ElementBody(Node shadow) : Component
{
    private const float LiftedScale = 1.16f;
    private const float LiftedHeight = 14;

    /// <summary>How fast it catches up with the finger, a second.</summary>
    private const float Pull = 26;

    /// <summary>Degrees for a distance of one unit behind the finger.</summary>
    private const float Tilt = .16f;

    private const float MostTilt = 12;

    // A spring that swings over once and rests.
    private const float Stiffness = 900;
    private const float Damping = 30;

    private Vector2 _scale = Vector2.One;
    private Vector2 _speed;
    private Vector2 _trail;
    private Vector2 _lastPlace;
    private bool _isLifted;

    public void Lift()
    {
        _isLifted = true;
        _lastPlace = Carrier.WorldPosition;
        Wake();
    }

    /// <summary>Lets it down, and presses it flat for a moment.</summary>
    public void Land()
    {
        _isLifted = false;
        Push(new(5, -8));
    }

    /// <summary>Takes a breath and throws.</summary>
    public void Throw() => Push(new(7, -12));

    /// <summary>Changes how fast it grows sideways and upwards.</summary>
    public void Push(Vector2 speed)
    {
        _speed += speed;
        Wake();
    }

    private Node Carrier => Node.Parent!;

    protected override void Update()
    {
        float seconds = Math.Min(Stage.Clock.Delta, .05f);
        float rest = _isLifted ? LiftedScale : 1;
        // Small steps keep a stiff spring calm when frames are long.
        for (float left = seconds; left > 0; left -= .008f)
        {
            float step = Math.Min(left, .008f);
            _speed += ((new Vector2(rest) - _scale) * Stiffness - _speed * Damping) * step;
            _scale += _speed * step;
        }

        if (_isLifted)
        {
            Vector2 place = Carrier.WorldPosition;
            _trail += _lastPlace - place;
            _lastPlace = place;
        }

        _trail *= MathF.Exp(-Pull * seconds);
        Show();
        if (!_isLifted && _trail.LengthSquared() < .01f && (_scale - Vector2.One).LengthSquared() < 1e-6f && _speed.LengthSquared() < 1e-4f)
            Rest();
    }

    private void Show()
    {
        float height = Math.Clamp((_scale.Y - 1) / (LiftedScale - 1), 0, 1.2f);
        Node.Scale = _scale;
        Node.Position = _trail + new Vector2(0, LiftedHeight * height);
        Node.Rotation = Math.Clamp(_trail.X * Tilt, -MostTilt, MostTilt);
        shadow.Active = _isLifted || height > .02f;
        shadow.Alpha = Math.Min(1, height);
    }

    private void Wake() => Enabled = true;

    private void Rest()
    {
        (_scale, _speed, _trail) = (Vector2.One, Vector2.Zero, Vector2.Zero);
        Show();
        Enabled = false;
    }
}
