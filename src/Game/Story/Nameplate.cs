using Solvira.UI;

namespace Solvira.Home.Story;

/// <summary>A tag with somebody's name, cut from paper in their colour and as wide as the name.</summary>
public sealed class Nameplate : Component
{
    private readonly Label _name = new() { ReadsTags = false, Wraps = false };
    private readonly Panel _paper;
    private string _shown = "";

    private Nameplate(float height) => _paper = new()
    {
        Cut = new(height * .34f, 0, 0, height * .34f),
        Radius = new(0, height * .2f, height * .2f, 0),
        Shadow = Surfaces.Shade(.3f, 3, 6),
        TakesTouches = false,
    };

    /// <param name="height">All measures follow from it.</param>
    public static Node Build(float height, TextStyle style)
    {
        var plate = new Nameplate(height);
        float eyelet = height * .3f;
        return new Node("Nameplate", Place.TopLeft(0, 0, 0, height))
        {
            plate,
            plate._paper,
            new ContentFitter { Width = true, Height = false },
            new HorizontalGroup { Padding = new Padding(height * .22f, 0, height * .4f, 0), Spacing = height * .18f },
            new Node("Eyelet", Place.Middle(eyelet, eyelet)) { new Panel { Color = Theme.Shade, Radius = eyelet / 2, StrokeColor = SKColor.Parse("#f0d9a0"), StrokeWidth = eyelet * .24f } },
            Kit.Text(plate._name, style, Theme.OnDark),
        };
    }

    /// <summary>Shows a name, or nothing where somebody has no paper of their own.</summary>
    /// <param name="characterId">Whose colour it has. The paper of somebody unknown is grey, or it would tell who they are.</param>
    /// <param name="name">Nobody speaks if it is empty.</param>
    public void Show(string characterId, string name)
    {
        _name.Text = name;
        _shown = characterId;
        Node.Active = name != "";
        if (characterId == "")
            (_paper.Texture, _paper.Color) = (null, Theme.Quiet);
        if (characterId == "" || name == "")
            return;
        AddressablesUtil.LoadAsset<Sprite>("StoryNameplate_" + characterId, paper =>
        {
            // The next one may speak by now.
            if (!IsAlive || _shown != characterId)
                return;
            (_paper.Texture, _paper.Color) = (paper, SKColors.White);
            Node.Active = paper != null;
        });
    }
}
