using Solvira.ApiTypes.Purchase;
using Solvira.UI;

namespace Solvira.Store;

/// <summary>What a package holds: amounts side by side, and a thing for the merge board in front of the parcel.</summary>
internal sealed class PackageGoods(TextStyle style)
{
    private readonly (Sign Sign, Label Text)[] _amounts =
        [(Sign.Energy, new Label()), (Sign.Coin, new Label()), (Sign.Diamond, new Label()), (Sign.Ticket, new Label())];

    private readonly Node _thing = new("Thing", new Place(new(.48f, -.04f), new(1.04f, .52f), new(.5f), Vector2.Zero, Vector2.Zero));

    public Node Parcel()
    {
        var picture = new Picture { Fit = PictureFit.Inside, TakesTouches = false };
        AddressablesUtil.LoadAsset<Sprite>("Store/Package", sprite => picture.Sprite = sprite);
        return new("Parcel") { new Node("Box") { picture }, _thing };
    }

    /// <summary>How many times as much as usual it holds, on the upper right corner of a card.</summary>
    public static Node Badge(Label factor) => new("Badge", Place.TopRight(-8, -14, 96, 52))
    {
        new LayoutElement { Ignored = true },
        new Panel { Color = Theme.Gold, Radius = 12, Texture = Theme.FinePaper, TakesTouches = false },
        Kit.Text(factor, Theme.Tiny, align: TextAlign.Center),
    };

    public Node Build()
    {
        Node row = Kit.Row(Gap.M);
        foreach ((Sign sign, Label text) in _amounts)
            row.Add(Kit.Amount(sign, text, style));
        return row;
    }

    /// <summary>Leaves out what the package doesn't hold.</summary>
    public void Show(SpecialPackageItem package)
    {
        ReadOnlySpan<int> amounts = [package.Energy, package.Coin, package.Diamond, package.DialogueTicket];
        for (int i = 0; i < _amounts.Length; i++)
        {
            _amounts[i].Text.Text = $"{Math.Max(0, amounts[i]):N0}";
            _amounts[i].Text.Node.Parent!.Active = amounts[i] > 0;
        }

        _thing.DestroyChildren();
        if (package.ElementIds is [string first, ..] && DiContainer.Get<IConfigsService>()!.GetConfig(first) is { } element)
            _thing.Add(element.GetIconComponent()());
    }
}
