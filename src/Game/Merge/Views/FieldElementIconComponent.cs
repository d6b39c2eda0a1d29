namespace Tavrel.Core.FieldElements;

/// <summary>The picture of a merge item.</summary>
public sealed class FieldElementIconComponent(ElementConfig element, Picture image) : Component
{
    private const float BlockedAlpha = .42f;

    public Node RectTransform => Node;

    public static Node Build(ElementConfig element)
    {
        var image = new Picture { Fit = PictureFit.Inside, TakesTouches = false };
        return new Node("Icon") { new FieldElementIconComponent(element, image), new Node("Image") { image } };
    }

    public Picture GetImage() => image;

    /// <summary>Lets an element that is locked in place fade into the board.</summary>
    public void SetBlocked(bool locked) => image.Node.Alpha = locked ? BlockedAlpha : 1;

    public void SetImageScale(float scale) => image.Node.Scale = new(scale);

    protected override void Created() => AddressablesUtil.LoadAsset<Sprite>(element.PictureKey, sprite => image.Sprite = sprite);
}
