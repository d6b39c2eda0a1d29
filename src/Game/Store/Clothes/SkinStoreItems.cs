/*
 * Draws an event's clothes as cards with a picture, a line that tells whether the player has them,
 * and some words. Build makes the card and puts the component into it, SetData gives it a product,
 * and the derived class fills in its words through OnDataSet. The base class then keeps the state
 * line in step with purchases for as long as the component is enabled. A tap sells nothing; it
 * opens a message on how the clothes are earned. SkinStorePlaceholder stands apart and has a
 * picture only.
 */
using Solvira.EventStoryStructs;
using Solvira.Home.Character;
using Solvira.UI;
using Solvira.UI.Popups;

namespace Solvira.Store;

/// <summary>Some clothes of an event, and whether the player has them, or how one comes by them.</summary>
public abstract class SkinStoreBaseItem(EventStoryType eventStoryType) : Component
{
    private static readonly SKColor kPurchasedThumbnailColor = new(140, 140, 140);

    /// <summary>
    /// Filled in OnEnabled and cleared in OnDisabled, so enabling again does not leave two
    /// listeners.
    /// </summary>
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly Picture _thumbnailImage = new() { Fit = PictureFit.Cover, TakesTouches = false };
    private readonly Label _priceText = new();
    private readonly Icon _priceIcon = new(Sign.Check) { Color = Theme.OnDark };
    /// <summary>
    /// Null until SetData. Taps and updates return early until then, so a card may be built and
    /// enabled before it has a product.
    /// </summary>
    private SkinProductItem? _productItem;

    protected string Initial { get; } = EventStoryDateSelector.TypeInitialMap.GetValueOrDefault(eventStoryType, "");

    private static IPurchaseCharacterSkinService Skins => DiContainer.Get<IPurchaseCharacterSkinService>()!;

    /// <summary>
    /// Asked of the service anew each time instead of being stored, so a purchase shows at the next
    /// update.
    /// </summary>
    private bool IsPurchased => _productItem != null && Skins.IsPurchased(_productItem.ProductId);

    public abstract Node Build();

    /// <summary>
    /// The product is stored first because UpdatePurchasedState reads it. The picture is set by a
    /// callback whenever its asset has loaded, and the words do not wait for it.
    /// </summary>
    public void SetData(SkinProductItem product)
    {
        _productItem = product;
        OnDataSet(product);
        UpdatePurchasedState();
        AddressablesUtil.LoadAsset<Sprite>(product.Thumbnail, sprite => _thumbnailImage.Sprite = sprite);
    }

    public void OnItemTap()
    {
        if (_productItem == null)
            return;
        // The message says how to earn the clothes, while the line on the card uses the separate
        // HowToGetSkin text.
        string message = IsPurchased
            ? LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.SkinAlreadyPurchased)
            : UnlockHint.HowToEarnSkin(Initial);
        DiContainer.Get<IWindowSystem>()!.OpenOnce(new MessagePopupArgs { Message = message });
    }

    protected override void OnEnabled()
    {
        _heard.Add<PurchasedSkinListUpdated>(_ => UpdatePurchasedState());
        // Purchases made while the component was disabled were not heard, so the state is read
        // again here.
        UpdatePurchasedState();
    }

    protected override void OnDisabled() => _heard.Clear();

    /// <summary>Shows what the product is.</summary>
    protected abstract void OnDataSet(SkinProductItem product);

    /// <summary>A text of the event.</summary>
    protected string Text(string key) => LanguageSettingHelper.GetLocalizedString(EventStoryLocalizationTableSelector.GetCommonTableName(eventStoryType), key);

    /// <summary>Everybody for whom the product has something to wear. Not every id in it stands for clothes.</summary>
    protected string WearersOf(SkinProductItem product) => string.Join(" + ", Skins.GetThumbnailProducts(eventStoryType)
        .Where(single => product.SkinIds.Contains(single.SkinIds[0]))
        .Select(static single => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, SuffixOf(single))));

    /// <summary>What the ids of products end in: somebody, or a group.</summary>
    protected static string SuffixOf(SkinProductItem product) => product.ProductId.Split('.')[^1];

    /// <summary>
    /// Puts the picture on top with the state line laid over its bottom edge, and the given words
    /// below it in their order.
    /// </summary>
    protected Node BuildCard(float height, params ReadOnlySpan<Node> words)
    {
        Node state = Kit.Row(Gap.XS, new Node("Icon", Place.Middle(34, 34)) { _priceIcon }, Kit.Text(_priceText, Theme.Tiny, Theme.OnDark).Wide());
        state.Get<HorizontalGroup>()!.Padding = new Padding(Gap.S, Gap.XS);
        state.Get<HorizontalGroup>()!.Align = Align.Middle;
        state.Add(Surfaces.Glass(24));
        Node picture = new("Picture")
        {
            new LayoutElement { PreferredHeight = height },
            new Panel { Color = Theme.Well, Radius = 22 },
            new Mask { Radius = 22 },
            new Node("Clothes") { _thumbnailImage },
            state.At(Place.BottomRow(12, 56, 12, 12)),
        };
        Node card = Kit.Card(picture);
        // The runtime type names the card, so it is SkinStoreBanner or SkinStoreThumbnail, not the
        // base class.
        card.Name = GetType().Name;
        (card.Get<VerticalGroup>()!.Padding, card.Get<VerticalGroup>()!.Spacing) = (Gap.S, Gap.XS);
        foreach (Node line in words)
            card.Add(line);
        // The component itself goes into the card, so it belongs to the same node as the button
        // that calls OnItemTap.
        card.Add(this);
        card.Add(new Button(OnItemTap));
        return card;
    }

    /// <summary>
    /// Runs after SetData, on enabling and on each PurchasedSkinListUpdated. It sets text, icon and
    /// tint in both cases, so a card can change either way without traces of its former state.
    /// </summary>
    private void UpdatePurchasedState()
    {
        if (_productItem == null)
            return;
        // Read once, so that the text, the icon and the tint agree.
        bool isPurchased = IsPurchased;
        _priceText.Text = isPurchased
            ? LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.SkinPurchased)
            : UnlockHint.HowToGetSkin(Initial);
        _priceIcon.Sign = isPurchased ? Sign.Check : Sign.Calendar;
        _thumbnailImage.Color = isPurchased ? kPurchasedThumbnailColor : SKColors.White;
    }
}

/// <summary>The clothes of several people together.</summary>
public sealed class SkinStoreBanner(EventStoryType eventStoryType) : SkinStoreBaseItem(eventStoryType)
{
    private readonly Label _headerText = new();
    private readonly Label _characterText = new();
    private readonly Label _descriptionText = new();

    public override Node Build() => BuildCard(460, Kit.Text(_headerText, Theme.Name), Kit.Text(_characterText, Theme.Label, Theme.Quiet), Kit.Text(_descriptionText, Theme.Small, Theme.Quiet));

    protected override void OnDataSet(SkinProductItem product)
    {
        // The key is made from the part of the product id after its last dot: an id "x.y.z" gives
        // "package_header_z". An id without a dot is used whole.
        _headerText.Text = Text("package_header_" + SuffixOf(product));
        // Names the owner of each single product whose first skin id is in this one, joined as "A
        // + B". Ids that match no single product add no name.
        _characterText.Text = WearersOf(product);
        _descriptionText.Text = Text("event_story_unlock_message");
    }
}

/// <summary>The clothes of one person.</summary>
public sealed class SkinStoreThumbnail(EventStoryType eventStoryType) : SkinStoreBaseItem(eventStoryType)
{
    private readonly Label _packageText = new();
    private readonly Label _descriptionText = new();

    public override Node Build() => BuildCard(560, Kit.Text(_packageText, Theme.Name), Kit.Text(_descriptionText, Theme.Small, Theme.Quiet));

    protected override void OnDataSet(SkinProductItem product)
    {
        // Uses "package_" where the banner uses "package_header_", so both can take their names
        // from one event table without sharing a key.
        _packageText.Text = Text("package_" + SuffixOf(product));
        _descriptionText.Text = Text("skin_" + SuffixOf(product));
    }
}

/// <summary>Fills the last place of an odd number.</summary>
public sealed class SkinStorePlaceholder : Component
{
    private readonly Picture _placeholderImage = new() { Fit = PictureFit.Inside, TakesTouches = false };

    public Node Build() => new(nameof(SkinStorePlaceholder)) { this, new Node("Picture", Place.Fill(Gap.M, Gap.M, Gap.M, Gap.M)) { _placeholderImage } };

    /// <summary>
    /// The place stays without this picture until the asset has loaded and the callback sets it.
    /// </summary>
    public void SetImage(string key) => AddressablesUtil.LoadAsset<Sprite>(key, sprite => _placeholderImage.Sprite = sprite);
}
