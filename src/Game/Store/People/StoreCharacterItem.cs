/*
 * Shows one character of the store as a card with portrait, title, description and a last line for
 * the price or the way to unlock. Build lays the card out; SetItem then gives it a character, and
 * may be called again to refresh it. The base class takes the lock state from CharacterLock and
 * derives mark and sign from it, while subclasses override SetItem to add their texts after the
 * base has run. A tap goes out through OnClickItem, and the last line is filled from outside
 * through SetPriceText.
 */
using System.Globalization;
using Solvira.Home.Character;
using Solvira.SideStoryStructs;
using Solvira.UI;

namespace Solvira.Store;

/// <summary>Somebody whom not everybody has met yet: who it is, and how one meets them, or that they are here.</summary>
public abstract class StoreCharacterItem : StoreElement
{
    private readonly CharacterLock _lock = new();
    private readonly Label _priceText = new();
    private readonly Icon _priceIcon = new(Sign.Lock) { Color = Theme.Quiet };
    private readonly Picture _thumbnailImage = new() { Fit = PictureFit.Cover, TakesTouches = false };
    private readonly StandingMark _mark = new();

    public event Action<StoreCharacterItem>? OnClickItem;

    /// <summary>
    /// Empty until the first SetItem, so a card without a character matches no real id.
    /// </summary>
    public string CharacterId { get; private set; } = "";

    public bool IsLocked => _lock.IsLocked;

    public bool IsLockedByStory => _lock.IsLockedByStory;

    public bool IsLockedByPurchase => _lock.IsLockedByPurchase;

    protected Label Title { get; } = new();

    protected Label Description { get; } = new();

    /// <summary>The chapter in which the story meets them.</summary>
    protected int Chapter => _lock.LastUpdatedChatUnlockRequiredStoryChapterNum;

    /// <param name="extra">What stands between the description and the last line.</param>
    public Node Build(params ReadOnlySpan<Node> extra)
    {
        Node portrait = new("Portrait", Place.Middle(250, 300)) { new Panel { Color = Theme.Well, Radius = 24 }, new Mask { Radius = 24 }, new Node("Picture") { _thumbnailImage }, _mark };
        Node words = Kit.Column(Gap.S, Kit.Text(Title, Theme.Title), Kit.Text(Description, Theme.Small, Theme.Quiet));
        // Extra lines go in before the price row, which therefore stays last.
        foreach (Node line in extra)
            words.Add(line);
        words.Add(Kit.Row(Gap.S, new Node("Icon", Place.Middle(40, 40)) { _priceIcon }, Kit.Text(_priceText, Theme.Label).Wide()));
        Node card = Kit.Entry(portrait, words);
        card.Name = GetType().Name;
        // The item joins its own card here, which is how a caller that holds just the node can get
        // back to it.
        card.Add(this);
        card.Add(new Button(OnClickItemButton));
        return card;
    }

    public virtual void SetItem(string characterId)
    {
        CharacterId = characterId;
        // Has to come before IsLocked is read below, and before the subclasses read Chapter or the
        // reason for the lock.
        _lock.UpdateLockState(characterId);
        _mark.Standing = IsLocked ? Standing.Locked : Standing.Normal;
        _priceIcon.Sign = IsLocked ? Sign.Lock : Sign.Check;
        // The asset name is the id with a suffix, as in "ena_thumbnail"; the picture is set in the
        // callback, so it may appear after the texts.
        AddressablesUtil.LoadAsset<Sprite>(characterId + "_thumbnail", sprite => _thumbnailImage.Sprite = sprite);
    }

    public void SetPriceText(string text) => _priceText.Text = text;

    public void OnClickItemButton() => OnClickItem?.Invoke(this);

    protected static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, key);

    protected static string Text(LOCALIZATION_DATA_TABLE table, string key, string placeholder, string value) =>
        LanguageSettingHelper.SwitchTextKey(LanguageSettingHelper.GetLocalizedString(table, key), new Dictionary<string, string> { [placeholder] = value });
}

/// <summary>Somebody who comes with the story.</summary>
public sealed class StoreCharacterSingleItem : StoreCharacterItem
{
    public override void SetItem(string characterId)
    {
        base.SetItem(characterId);
        Title.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, characterId);
        // Story comes before purchase: a character locked by both gets the message with the
        // chapter number, and one locked by neither gets an empty description.
        Description.Text = IsLockedByStory
            ? Text(LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.PurchasableStoryProgressMessage, "chapter_num", Chapter.ToString(CultureInfo.InvariantCulture))
            : IsLockedByPurchase ? Text(StoreUIKeys.CharacterPurchaseUnlockContents) : "";
        // An empty description switches its node off; a later SetItem that yields a text switches
        // it on again.
        Description.Node.Active = Description.Text != "";
    }
}

/// <summary>Somebody who brings a story of their own.</summary>
public class StoreCharacterPackageItem : StoreCharacterItem
{
    public override void SetItem(string characterId)
    {
        base.SetItem(characterId);
        // Both keys end in the id, as in "character_package_item_header_ena", so a new character
        // needs its own two entries in the StoreUI table.
        Title.Text = Text("character_package_item_header_" + characterId);
        Description.Text = Text("character_package_item_description_" + characterId);
    }
}

/// <summary>Somebody who for a while brings more than a story.</summary>
public sealed class StoreCharacterEventPackageItem : StoreCharacterPackageItem
{
    /// <summary>
    /// Only feeds the label, as "+500"; nothing in this class grants them.
    /// </summary>
    private const int Diamonds = 500;

    private readonly Label _endDateText = new();
    private readonly Label _rewardsText = new();

    /// <summary>
    /// The inner call passes a node and so reaches the inherited Build; without an argument it
    /// would call itself without end.
    /// </summary>
    public Node Build() => Build(Kit.Row(Gap.M, Kit.Amount(Sign.Diamond, _rewardsText), Kit.Timer(_endDateText)));

    public override void SetItem(string characterId)
    {
        base.SetItem(characterId);
        // The month has no leading zero, the day has one: an end on 5 March reads "~3.05".
        _endDateText.Text = Text(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.LimitedRewardsDate, "date",
            "~" + SideStoryDateSelector.GetPackageEventPeriod(characterId).EndDate.ToString("M.dd", CultureInfo.InvariantCulture));
        _rewardsText.Text = Text(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.LimitedRewardsDiamond, "count", $"+{Diamonds}");
    }
}
