using Solvira.UI;

namespace Solvira.Store;

/// <summary>The amounts in a package, side by side. What it doesn't hold is left out.</summary>
internal sealed class PackageAmounts(TextStyle style)
{
    private readonly (Sign Sign, Label Text)[] _amounts =
        [(Sign.Energy, new Label()), (Sign.Coin, new Label()), (Sign.Diamond, new Label()), (Sign.Ticket, new Label())];

    /// <summary>The picture of a package.</summary>
    public static Node Parcel()
    {
        var picture = new Picture { Fit = PictureFit.Inside, TakesTouches = false };
        AddressablesUtil.LoadAsset<Sprite>("Store/Package", sprite => picture.Sprite = sprite);
        return new("Thing") { picture };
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

    /// <param name="amounts">Energy, coins, diamonds and tickets.</param>
    public void Show(params ReadOnlySpan<int> amounts)
    {
        for (int i = 0; i < _amounts.Length; i++)
        {
            _amounts[i].Text.Text = $"{Math.Max(0, amounts[i]):N0}";
            _amounts[i].Text.Node.Parent!.Active = amounts[i] > 0;
        }
    }
}
