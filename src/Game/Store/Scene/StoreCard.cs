using Solvira.UI;

namespace Solvira.Store;

/// <summary>
/// How a card of the store looks: a thing in its hollow, what it is, and below it the price, the time until it can be had,
/// or why not. All of it is one button.
/// </summary>
internal sealed class StoreCard
{
    /// <summary>Three in a row are 317 wide, and 25 to 36.</summary>
    public const float Height = 457;

    private const float PriceHeight = 76;

    private readonly Label _name = new() { Wraps = false };
    private readonly Label _price = new();
    private readonly Label _wait = new();
    private readonly Label _reason = new();
    private readonly Label _badge = new();
    private readonly Icon _currency = new(Sign.Coin);
    private readonly Node _well = new("Well") { Surfaces.Well(20), new LayoutElement { FlexibleHeight = 1 } };
    private readonly Node _priceRect;
    private readonly Node _waitRect;
    private readonly Node _reasonRect;
    private readonly Node _badgeRect;
    private Node? _thing;
    private string _picture = "";

    public StoreCard(Action tapped)
    {
        Tapped = new Button(tapped);
        var pill = new Button(tapped);
        _priceRect = Kit.Button("Price", pill, Look.Calm, PriceHeight, new Node("Currency", Place.Middle(44, 44)) { _currency }, Kit.Text(_price, Theme.SmallButton));
        // Wherever the card is tapped, its price sinks.
        (Tapped.Face, Tapped.Depth) = (pill.Face, 5);
        _waitRect = Centered(Kit.Timer(_wait));
        _reasonRect = Centered(Kit.Text(_reason, Theme.Label, Theme.Quiet, TextAlign.Center));
        _badgeRect = new("Badge", Place.TopRight(-8, -10, 132, 52))
        {
            new LayoutElement { Ignored = true },
            new Panel { Color = Theme.Gold, Radius = 12, Texture = Theme.FinePaper, TakesTouches = false },
            Kit.Text(_badge, Theme.Tiny, align: TextAlign.Center).At(Place.Fill(Gap.XS, 2, Gap.XS, 2)),
        };
        _badgeRect.Active = _waitRect.Active = _reasonRect.Active = false;
    }

    public Button Tapped { get; }

    /// <summary>Where the thing lies.</summary>
    public Node Well => _well;

    /// <param name="item">Whose card it is.</param>
    public Node Build(Component item)
    {
        Node card = Build(item.GetType().Name);
        card.Add(item);
        return card;
    }

    public Node Build(string name) => new(name)
    {
        Surfaces.Card(),
        Tapped,
        new VerticalGroup { Padding = Gap.S, Spacing = Gap.XS },
        _well,
        Kit.Text(_name, Theme.Name with { Size = 36 }, align: TextAlign.Center),
        _priceRect,
        _waitRect,
        _reasonRect,
        _badgeRect,
    };

    public void ShowName(string name) => _name.Text = name;

    /// <summary>Shows a picture of the content.</summary>
    public void ShowPicture(string key)
    {
        if (_picture == key)
            return;
        _picture = key;
        var picture = new Picture { Fit = PictureFit.Inside, TakesTouches = false };
        AddressablesUtil.LoadAsset<Sprite>(key, sprite => picture.Sprite = sprite);
        ShowThing(new("Thing") { picture });
    }

    public void ShowThing(Node thing)
    {
        _thing?.Destroy();
        _well.Add(_thing = thing.At(Place.Fill(28, 28, 28, 28)));
        _thing.MoveToBack();
    }

    /// <param name="currency">Left out where the words say it.</param>
    public void ShowPrice(Sign? currency, string price)
    {
        _currency.Node.Active = currency != null;
        _currency.Sign = currency ?? _currency.Sign;
        _price.Text = price;
        Show(_priceRect);
    }

    public void ShowWait(long seconds)
    {
        _wait.Text = TimeExtensions.FormatTime(seconds);
        Show(_waitRect);
    }

    public void ShowSoldOut(string reason)
    {
        _reason.Text = reason;
        Show(_reasonRect);
        _thing?.Alpha = .4f;
        _name.Color = Theme.Quiet;
    }

    /// <param name="bonus">Percent; nothing is shown without any.</param>
    public void ShowBonus(float bonus)
    {
        _badgeRect.Active = bonus > 0;
        _badge.Text = $"+{bonus:N0}%";
    }

    private static Node Centered(Node line) => Kit.Column(0, Kit.Row(0, Kit.Space(), line, Kit.Space())).High(PriceHeight);

    private void Show(Node line)
    {
        (_priceRect.Active, _waitRect.Active, _reasonRect.Active) = (line == _priceRect, line == _waitRect, line == _reasonRect);
        _thing?.Alpha = 1;
        _name.Color = Theme.Ink;
    }
}
