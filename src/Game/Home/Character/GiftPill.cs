using Solvira.UI;

namespace Solvira.Home.Character;

/// <summary>A line below the player's values that tells how presents are getting on, and glows once they have arrived.</summary>
internal sealed class GiftPill
{
    private readonly Node _glow = new("Glow") { Surfaces.Ring(Height / 2) };

    public GiftPill(string name, string picture, float top, float width, Action open)
    {
        var thing = new Picture { Fit = PictureFit.Inside, TakesTouches = false };
        AddressablesUtil.LoadAsset<Sprite>("Home/Counter/" + picture, sprite => thing.Sprite = sprite);
        Thing = new("Thing", Place.Left(12, 80, 80, 4)) { thing };
        Node = new(name, Place.TopLeft(Gap.L, top, width, Height)) { Surfaces.Glass(Height / 2), new Button(open), Thing, _glow };
        Node.Active = Glows = false;
    }

    public const float Height = 84;

    public Node Node { get; }

    public Node Thing { get; }

    public bool Glows { set => _glow.Active = value; }
}
