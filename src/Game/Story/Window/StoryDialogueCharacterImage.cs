namespace Solvira.Home.Story;

/// <summary>Somebody who stands in the scene: large and bright while they speak, smaller and in half shadow while others do.</summary>
public sealed class StoryDialogueCharacterImage(Picture image) : Component
{
    /// <summary>The bird sits lower than people stand.</summary>
    private const string LowPicture = "momo-animal";

    private static readonly Vector2 Lower = new(0, -260);

    /// <summary>People grow and shrink around their eyes, as if they came nearer or stepped back: nobody turns into a child.</summary>
    private static readonly Vector2 Eyes = new(.5f, 1.6f);

    /// <summary>Those at the sides stand further out, so that nobody in the middle hides a face.</summary>
    private const float Outwards = 45;

    private SKColor _color = SKColors.White;
    private bool _isSilhouette;
    private Tween? _zoom;

    /// <summary>Seconds from one end to the other.</summary>
    public float ZoomTime { get; init; } = .3f;

    public float ZoomInScale { get; init; } = 1.1f;

    public float ZoomOutScale { get; init; } = 1;

    public SKColor ZoomInColor { get; init; } = SKColors.White;

    public SKColor ZoomOutColor { get; init; } = new(77, 77, 77);

    /// <summary>The light of the place where they stand.</summary>
    public SKColor Light
    {
        get;
        set
        {
            field = value;
            Shine();
        }
    } = SKColors.White;

    public string CharId { get; private set; } = "";

    public CharacterPosition CharPosition { get; private set; }

    public Sprite? Sprite => image.Sprite;

    /// <summary>Puts somebody into their place, standing on the lower edge.</summary>
    public void Init(string charId, Sprite? sprite, CharacterPosition position, bool silhouette)
    {
        (Vector2 foot, float aside) = position switch
        {
            CharacterPosition.Left => (Vector2.Zero, -Outwards),
            CharacterPosition.Right => (Vector2.UnitX, Outwards),
            _ => (new Vector2(.5f, 0), 0),
        };
        bool isLow = sprite != null && AddressablesUtil.GetAddress(sprite).Contains(LowPicture);
        (Node.AnchorMin, Node.AnchorMax, Node.Pivot) = (foot, foot, foot);
        Node.Position = new Vector2(aside, 0) + (isLow ? Lower : Vector2.Zero);
        Node.Center = isLow ? new(.5f, 0) : Eyes;
        _isSilhouette = silhouette;
        image.Sprite = sprite;
        (CharId, CharPosition) = (charId, position);
    }

    /// <summary>Shows the same person in another picture.</summary>
    public void ForceChangeImage(Sprite sprite) => image.Sprite = sprite;

    public void ZoomIn(float scaleOffset) =>
        Zoom(ZoomOutScale * scaleOffset, ZoomInScale, ZoomOutColor, ZoomInColor);

    public void ZoomOut(float scaleOffset) =>
        Zoom(ZoomInScale, ZoomOutScale * scaleOffset, ZoomInColor, ZoomOutColor);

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
            _color = before.Mix(after, way);
            Shine();
        }, Ease.Linear);
    }

    private void Shine() =>
        image.Color = new((byte)(_color.Red * Light.Red / 255), (byte)(_color.Green * Light.Green / 255), (byte)(_color.Blue * Light.Blue / 255), _color.Alpha);
}
