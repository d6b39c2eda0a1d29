/*
 * Shows the store's card for the owner of a side story, with a hint on how to earn them in place
 * of a price. Build makes the window with an empty column, and SetStory then fills it.
 */
using Solvira.Core.Story;
using Solvira.Home.Character;
using Solvira.Home.Windows.SideStoryQuestPopup;
using Solvira.SideStoryStructs;
using Solvira.Store;
using Solvira.UI;

namespace Solvira.Home.Windows;

/// <summary>Introduces somebody with a story of their own whom the player hasn't met yet, as the store does.</summary>
public sealed class SideStoryOwnerWindow : WindowBase, ITemplate
{
    private readonly Label _title = new();
    private readonly Node _owner = Kit.Column(0);

    public event Action? OnStoreButtonClicked;

    public static Node Build()
    {
        var window = new SideStoryOwnerWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Sheet(
            window._title,
            window.CloseButton,
            window._owner,
            Kit.Button("StoreButton", new Button(() => window.OnStoreButtonClicked?.Invoke()), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.HomeStore))));
    }

    /// <summary>
    /// Meant to be called once per window, as it adds a card without removing an earlier one. The
    /// type needs an entry in OwnerCharacterMap.
    /// </summary>
    public void SetStory(SideStoryType type)
    {
        string owner = DiContainer.Get<ISideStoryManager>()!.OwnerCharacterMap[type];
        _title.Text = SideStoryTexts.Title(type);
        Node card = SideStoryDateSelector.IsPackageEventEnded(owner) ? new StoreCharacterPackageItem().Build() : new StoreCharacterEventPackageItem().Build();
        _owner.Add(card);
        // Both kinds of card carry this component, so what follows is the same for either.
        StoreCharacterItem item = card.Get<StoreCharacterItem>()!;
        item.SetItem(owner);
        item.SetPriceText(UnlockHint.HowToEarn(owner));
    }
}
