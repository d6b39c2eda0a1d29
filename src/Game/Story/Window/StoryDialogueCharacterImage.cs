namespace Solvira.Home.Story;

/// <summary>Somebody who stands in the scene: large and bright while they speak, smaller and in half shadow while others do.</summary>
/// <param name="image">The picture, which stands on the lower edge of this node and may be wider than it.</param>
public sealed class StoryDialogueCharacterImage(Picture image) : Component
{
    /// <summary>The bird sits lower than people stand.</summary>
    private const string LowPicture = "momo-animal";

    private static readonly Vector2 Lower = new(0, -260);

    /// <summary>People grow and shrink around their eyes, as if they came nearer or stepped back: nobody turns into a child.</summary>
    private static readonly Vector2 Eyes = new(.5f, 1.6f);

    /// <summary>Of two, each stands further out, so that nobody in the middle hides a face.</summary>
    private const float Outwards = 45;

    /// <summary>Whoever is alone has the stage, and leaves only a little of it to those who may come.</summary>
    private const float Inwards = 130;

    /// <summary>Between people the bird is as small as birds are, and sits on the edge of what is said.</summary>
    private const float PerchedSize = .52f;

    /// <summary>From where the bird sits otherwise up to that edge.</summary>
    private const float ToEdge = 280;

    /// <summary>Where its feet are, as a share of its picture.</summary>
    private static readonly Vector2 Feet = new(.5f, .264f);

    private bool _isSilhouette;
    private bool _isLow;
    private bool _isNew;
    private PlaceLight _light = PlaceLight.Day;
    private Sprite? _lit;
    private Tween? _zoom;

    /// <summary>Seconds from one end to the other.</summary>
    public float ZoomTime { get; init; } = .3f;

    public float ZoomInScale { get; init; } = 1.1f;

    public float ZoomOutScale { get; init; } = 1;

    public SKColor ZoomInColor { get; init; } = SKColors.White;

    public SKColor ZoomOutColor { get; init; } = new(77, 77, 77);

    public string CharId { get; private set; } = "";

    public CharacterPosition CharPosition { get; private set; }

    /// <summary>Who is seen, as they look by day.</summary>
    public Sprite? Sprite { get; private set; }

    /// <summary>Whether this is the one who speaks.</summary>
    public bool IsForward { get; private set; }

    /// <summary>The bird in the middle: nobody stands in front of it.</summary>
    public bool IsPerched { get; private set; }

    /// <summary>Puts somebody into their place, standing on the lower edge.</summary>
    public void Init(string charId, Sprite? sprite, CharacterPosition position, bool silhouette)
    {
        _isNew |= (charId, position) != (CharId, CharPosition);
        Vector2 foot = position switch
        {
            CharacterPosition.Left => Vector2.Zero,
            CharacterPosition.Right => Vector2.UnitX,
            _ => new(.5f, 0),
        };
        _isLow = sprite != null && AddressablesUtil.GetAddress(sprite).Contains(LowPicture);
        (Node.AnchorMin, Node.AnchorMax, Node.Pivot) = (foot, foot, foot);
        Node.Position = _isLow ? Lower : Vector2.Zero;
        Node.Center = _isLow ? new(.5f, 0) : Eyes;
        _isSilhouette = silhouette;
        if (charId != CharId)
            image.Sprite = null;
        (Sprite, CharId, CharPosition) = (sprite, charId, position);
    }

    /// <summary>Shows the same person in another picture.</summary>
    public void ForceChangeImage(Sprite sprite)
    {
        Sprite = sprite;
        Shine(_light).Forget();
    }

    /// <summary>Makes room for others, or takes what they leave.</summary>
    public void StandAmong(int people)
    {
        IsPerched = _isLow && people > 1 && CharPosition == CharacterPosition.Center;
        float aside = people > 1 ? -Outwards : Inwards;
        Vector2 place = CharPosition switch
        {
            CharacterPosition.Left => new(aside, 0),
            CharacterPosition.Right => new(-aside, 0),
            _ => new(0, IsPerched ? ToEdge : 0),
        };
        float size = IsPerched ? PerchedSize : 1, time = _isNew ? 0 : ZoomTime;
        _isNew = false;
        image.Node.KillTweens();
        image.Node.Center = Feet;
        if (IsPerched)
            Node.Center = new(.5f, (ToEdge + Feet.Y * image.Node.Height) / Node.Height); // Its feet stay where they are.
        image.Node.MoveTo(place, time, Ease.InOutSine);
        image.Node.ScaleTo(size, time, Ease.InOutSine);
    }

    /// <summary>Shows the person in the light of the place where they stand. Until that is painted, one sees them as they were.</summary>
    public async Task Shine(PlaceLight light)
    {
        _light = light;
        Sprite? lit = _lit = Sprite == null ? null : light.On(Sprite);
        if (lit != null)
            await lit.Prepare();
        if (lit == _lit)
            image.Sprite = lit;
    }

    public void ZoomIn(float scaleOffset)
    {
        IsForward = true;
        Zoom(ZoomOutScale * scaleOffset, ZoomInScale, ZoomOutColor, ZoomInColor);
    }

    public void ZoomOut(float scaleOffset)
    {
        IsForward = false;
        Zoom(ZoomInScale, ZoomOutScale * scaleOffset, ZoomInColor, ZoomOutColor);
    }

    public void StopZoomAnimation()
    {
        _zoom?.Kill();
        _zoom = null;
    }

    protected override void Destroyed() => StopZoomAnimation();

    /// <summary>Whoever is on the way already only goes the rest of it.</summary>
    private void Zoom(float from, float to, SKColor before, SKColor after)
    {
        StopZoomAnimation();
        if (_isSilhouette)
            before = after = SKColors.Black;
        float done = from == to ? 0 : Math.Clamp((Node.Scale.X - from) / (to - from), 0, 1);
        _zoom = Node.Change(ZoomTime * (1 - done), share =>
        {
            float way = float.Lerp(done, 1, share);
            Node.Scale = new(float.Lerp(from, to, way));
            image.Color = before.Mix(after, way);
        }, Ease.Linear);
    }
}
