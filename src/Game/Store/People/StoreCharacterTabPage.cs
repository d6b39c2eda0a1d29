/*
 * Spreads the purchasable characters over three sections and keeps their cards up to date.
 * StoreCharacterTabPage passes OnStoreDataLoaded on to its sections; each takes the ids from
 * IPurchaseCharacterService, keeps those that its ItemGenerationCondition accepts, and creates or
 * refreshes their cards. The conditions rest on whether there is a side story and whether its
 * package event has ended, and they exclude each other. As events end, a character can move to
 * another section at a later load.
 */
using Solvira.Core.Story;
using Solvira.Home.Character;
using Solvira.SideStoryStructs;
using Solvira.Story.Tables;
using Solvira.UI;
using Solvira.UI.Popups;

namespace Solvira.Store;

/// <summary>The page with the people whom not everybody has met yet.</summary>
public sealed class StoreCharacterTabPage : StoreTabPageElement
{
    /// <summary>
    /// The order here is the order on the page, from the limited offers down to the characters
    /// without a side story.
    /// </summary>
    private readonly StoreCharacterItemSection[] _sections =
        [new StoreCharacterEventPackageItemSection(), new StoreCharacterPackageItemSection(), new StoreCharacterSingleItemSection()];

    public Node Build()
    {
        Node sections = Kit.Column(Gap.M);
        foreach (StoreCharacterItemSection section in _sections)
            sections.Add(new Node(section.GetType().Name) { section, new VerticalGroup { Spacing = Gap.M } });
        return sections;
    }

    public override void OnStoreDataLoaded() => Array.ForEach(_sections, static section => section.OnStoreDataLoaded());
}

/// <summary>Those of the people to whom something applies. What a tap on them says is the same for all.</summary>
public abstract class StoreCharacterItemSection : StoreElement
{
    /// <summary>
    /// Holds hidden cards, too: none is taken out, so a card whose character returns is used again.
    /// </summary>
    private readonly List<StoreCharacterItem> _items = [];

    private static IPurchaseCharacterService Characters => DiContainer.Get<IPurchaseCharacterService>()!;

    /// <summary>Shows everybody as they are now. Nobody appears twice.</summary>
    public override void OnStoreDataLoaded()
    {
        foreach (string id in Characters.PurchasableCharacterIds.Where(ItemGenerationCondition))
        {
            // A later load finds the earlier card by its id; just a new character gets a new card,
            // which carries an empty id until SetItem below.
            StoreCharacterItem item = _items.Find(item => item.CharacterId == id) ?? Add();
            item.SetItem(id);
            item.SetPriceText(GetPriceString(id));
        }

        // Goes over all cards, not only those just refreshed, since one from an earlier load may
        // no longer meet the condition, as when its event has ended.
        foreach (StoreCharacterItem item in _items)
            item.SetActive(ItemGenerationCondition(item.CharacterId));
        // Has to follow the loop above, as it relies on the cards' new state; with no active card
        // the section is hidden.
        Node.Active = _items.Exists(static item => item.Node.Active);
    }

    protected abstract bool ItemGenerationCondition(string characterId);

    protected abstract Node BuildItem();

    /// <summary>
    /// A character missing from the map and one with an empty list both count as having no side
    /// story.
    /// </summary>
    protected static bool HasSideStory(string characterId) =>
        DiContainer.Get<ISideStoryManager>()!.CharacterSideStoryMap.GetValueOrDefault(characterId) is { Count: > 0 };

    private StoreCharacterItem Add()
    {
        Node card = BuildItem();
        // Found through the node, because BuildItem returns the card and the item added itself to
        // it in Build.
        StoreCharacterItem item = card.Get<StoreCharacterItem>()!;
        // Subscribed once, at creation; doing it at each refresh would make one tap run the
        // handler several times.
        item.OnClickItem += OnClickItem;
        _items.Add(item);
        Node.Add(card);
        return item;
    }

    /// <summary>That they are here, or how one meets them.</summary>
    private static string GetPriceString(string characterId) => Characters.IsAvailable(characterId)
        ? LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.CharacterPurchased)
        : UnlockHint.HowToEarn(characterId);

    private static void OnClickItem(StoreCharacterItem item)
    {
        Analytics.LogEvent("on_character_item_click");
        Analytics.LogEvent(item.IsLocked ? "on_character_item_click_locked" : "on_character_item_click_unlocked");
        // The order of the arms matters: the story lock is tested before the general one, because
        // its message names the chapter. The last arm is for characters that are not locked.
        string message = item switch
        {
            { IsLockedByStory: true } => UnlockHint.Explain(SystemMessageKeys.CharacterLockMessage, UnlockHint.ChapterOf(CharacterStruct.Map[item.CharacterId].ChatUnlockRequiredStoryId)),
            { IsLocked: true } => UnlockHint.HowToEarn(item.CharacterId),
            _ => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.CharacterAlreadyPurchased),
        };
        WindowSystem.OpenOnce(new MessagePopupArgs { Message = message });
    }
}

/// <summary>People without a story of their own.</summary>
public sealed class StoreCharacterSingleItemSection : StoreCharacterItemSection
{
    protected override bool ItemGenerationCondition(string characterId) => !HasSideStory(characterId);

    protected override Node BuildItem() => new StoreCharacterSingleItem().Build();
}

/// <summary>People with a story of their own.</summary>
public sealed class StoreCharacterPackageItemSection : StoreCharacterItemSection
{
    /// <summary>
    /// Complements the condition of the event section: once IsPackageEventEnded turns true, the
    /// character leaves that section and appears here at the next load.
    /// </summary>
    protected override bool ItemGenerationCondition(string characterId) => HasSideStory(characterId) && SideStoryDateSelector.IsPackageEventEnded(characterId);

    protected override Node BuildItem() => new StoreCharacterPackageItem().Build();
}

/// <summary>People who bring diamonds, too, as long as their time lasts.</summary>
public sealed class StoreCharacterEventPackageItemSection : StoreCharacterItemSection
{
    protected override bool ItemGenerationCondition(string characterId) => HasSideStory(characterId) && !SideStoryDateSelector.IsPackageEventEnded(characterId);

    /// <summary>
    /// Build without arguments is this item's own, which adds the row with the diamonds and the end
    /// date.
    /// </summary>
    protected override Node BuildItem() => new StoreCharacterEventPackageItem().Build();
}
