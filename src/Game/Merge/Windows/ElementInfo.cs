/*
 * Builds the item window from three panels: the item's own evolution chain, what it generates and
 * what generates it. The presenter turns configs into ShownElement records, which say how an item
 * is to be marked, and the panels turn those into slots. A tap on a slot travels from the panel
 * through the window's Click to the presenter, which fills the same three panels anew for the
 * tapped item. The panels must be built before they are set up, because Setup shows or hides the
 * node that Build creates.
 */
using Solvira.Core.Tutorial;
using Solvira.UI;
using Solvira.UI.Audio;
using Tavrel.Game.Field;
using Tavrel.Game.Services;

namespace Tavrel.Game.Windows.ElementInfo;

/// <param name="ElementConfig">The item to tell about.</param>
public sealed record ElementInfoArgs(ElementConfig ElementConfig) : IWindowArgs<ElementInfoPresenter>;

/// <summary>Tells about an item: what it grows into, what it gives and what it comes from. A tap on another item tells about that.</summary>
public sealed class ElementInfoPresenter : WindowPresenter<ElementInfoWindow, WindowModel, ElementInfoArgs>
{
    /// <summary>
    /// The item that the panels tell about now; compared on each tap so that a tap on the same item
    /// doesn't rebuild them.
    /// </summary>
    private ElementConfig? _selectedConfig;

    private static IConfigsService Configs => DiContainer.Get<IConfigsService>()!;

    private static IEvolutionsService Evolutions => DiContainerGame.Get<IEvolutionsService>()!;

    protected override void OnInitialize(ElementInfoArgs info)
    {
        View.OnClickElement += config =>
        {
            // The sound comes before the comparison, so a tap on the item already shown is heard
            // too.
            AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
            if (config != _selectedConfig)
                SetupNewPanel(config);
        };
        View.OnLoadStorePageButtonClick += () => LoadStorePage().Forget();
        View.SetStoreButtonVisible(!DiContainer.Get<ITutorialManager>()!.IsTutorialActive);
        SetupNewPanel(info.ElementConfig);
    }

    private void SetupNewPanel(ElementConfig selected)
    {
        _selectedConfig = selected;
        View.SetTitle(selected.GetName());
        // The empty title makes the panel hide its label. The first argument of ChainOf picks the
        // chain and the second the item marked in it, here the same one.
        View.EvolutionPanel.Setup("", ChainOf(selected, selected));
        // The lock belongs to the generator, not to the product: if the selected item is a
        // generator with GenerateBlocked, all its products are shown locked. IsGenerator is tested
        // along with it, so other items give false.
        View.GeneratesPanel.Setup(MergeText.Of(MergeGameUIKeys.Products), Evolutions.GetGenerates(selected)
            .Select(product => new ShownElement(product, IsLocked: selected is { IsGenerator: true, GeneratorSettings.GenerateBlocked: true })));
        ShowSources(selected);
    }

    /// <summary>Shows the player's own generators, or else the one that is reached soonest.</summary>
    private void ShowSources(ElementConfig selected)
    {
        string title = MergeText.Of(MergeGameUIKeys.GeneratedFrom);
        List<ElementConfig> producers = Evolutions.GetGeneratedBy(selected);
        // The sets hold configs, not the placed elements, so several generators of one kind count
        // once and each producer is looked up without a walk through the field or the bag.
        HashSet<ElementConfig> onBoard = [.. DiContainerGame.Get<FieldLogicModel>()!.AllGenerators.Select(ConfigOf)];
        HashSet<ElementConfig> inBag = [.. DiContainerGame.Get<InventoryServiceModel>()!.InventoryElements.Select(ConfigOf)];
        // A producer that is both on the board and in the bag appears once, with the bag mark. The
        // order stays that of the producers list.
        ShownElement[] owned = [.. producers.Where(producer => onBoard.Contains(producer) || inBag.Contains(producer)).Select(producer => new ShownElement(producer, IsFromInventory: inBag.Contains(producer)))];
        if (owned.Length > 0)
        {
            View.CreatedFromPanel.Setup(title, owned);
            return;
        }

        // LevelOf gives 0 for an item without an evolution, and such items are dropped, as they
        // would otherwise win as the lowest. With levels 0, 4 and 2, the producer at level 2 is
        // chosen. If none is left, MinBy gives null.
        ElementConfig? soonest = producers
            .Where(producer => Evolutions.GetGenerates(producer).Contains(selected) && LevelOf(producer) > 0)
            .MinBy(LevelOf);
        // Without a producer the panel gets an empty list and hides itself, title included.
        // Otherwise it shows the producer's whole chain, and the level in the title tells which
        // step of it is needed.
        View.CreatedFromPanel.Setup(
            soonest == null ? title : $"{title} - {MergeText.Of(MergeGameUIKeys.Item3Hint, LevelOf(soonest))}",
            soonest == null ? [] : ChainOf(soonest, soonest));
    }

    private static ElementConfig ConfigOf(IFieldElement element) => element.ConfigParameters.ElementConfig;

    /// <summary>
    /// An item that belongs to no evolution counts as level 0, which ShowSources uses to leave it
    /// out.
    /// </summary>
    private static int LevelOf(ElementConfig config) => Configs.GetEvolutionByElement(config)?.LevelOf(config) ?? 0;

    private static IEnumerable<ShownElement> ChainOf(ElementConfig config, ElementConfig selected) => ShownElement.ChainOf(Evolutions, config, selected);

    private async Task LoadStorePage()
    {
        // A second tap while a scene is already loading ends here, before the sound and before
        // another save.
        if (SceneLoader.IsLoading)
            return;
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        // The scene is left only after this await. If it throws, the window stays open and the
        // store isn't loaded.
        await LoadingManager.ShowSubLoading(() => DiContainerGame.Get<IGameSaveService>()!.SaveAllNow());
        WindowSystem.CloseWindow(this);
        SceneLoader.LoadScene(SceneType.Store);
    }
}

/// <summary>How an item stands in one of the panels.</summary>
/// <param name="Number">Its level; 0 where that says nothing.</param>
/// <param name="IsSelected">Whether the window tells about it.</param>
/// <param name="IsUnknown">Whether the player has yet to see it.</param>
/// <param name="IsLocked">Whether it comes locked in place.</param>
/// <param name="IsFromInventory">Whether it lies in the bag.</param>
/// <param name="TellsSecret">Whether a tap tells about it although it is unknown.</param>
internal sealed record ShownElement(
    ElementConfig Element, int Number = 0, bool IsSelected = false, bool IsUnknown = false, bool IsLocked = false, bool IsFromInventory = false, bool TellsSecret = false)
{
    /// <summary>A whole chain with its numbers. What the player has not seen yet stays a secret.</summary>
    public static IEnumerable<ShownElement> ChainOf(Solvira.Store.Services.IEvolutionsService evolutions, ElementConfig config, ElementConfig selected)
    {
        // An item without an evolution gives an empty chain, and the panel that receives it
        // disappears.
        if (DiContainer.Get<IConfigsService>()!.GetEvolutionByElement(config) is not { } evolution)
            return [];
        int known = evolutions.GetEvolutionProgress(evolution.Id);
        // Numbers start at 1 while the index starts at 0. With a progress of 3 in a chain of five,
        // the items numbered 1 to 3 are known, and 4 and 5 are unknown.
        return evolution.Chain.Select((element, i) => new ShownElement(element, i + 1, element == selected, i >= known));
    }
}

/// <summary>Three panels of items, one below the other. Empty ones are left out.</summary>
public sealed class ElementInfoWindow : WindowBase, ITemplate
{
    private readonly Label _windowTitleText = new();
    private readonly Node _loadStorePageButton;

    public ElementInfoWindow()
    {
        _loadStorePageButton = Kit.Button("StoreButton", new Button(() => OnLoadStorePageButtonClick?.Invoke()), (LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.BrowseStore), Look.Calm);
        (EvolutionPanel, GeneratesPanel, CreatedFromPanel) = (new(Click), new(Click), new(Click));
    }

    public event Action<ElementConfig>? OnClickElement;

    public event Action? OnLoadStorePageButtonClick;

    internal ElementInfoItemsPanel EvolutionPanel { get; }

    internal ElementInfoItemsPanel GeneratesPanel { get; }

    internal ElementInfoItemsPanel CreatedFromPanel { get; }

    public static Node Build()
    {
        var window = new ElementInfoWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Sheet(
            window._windowTitleText,
            window.CloseButton,
            Kit.List(new ScrollView(), Gap.M, window.EvolutionPanel.Build(), window.GeneratesPanel.Build(), window.CreatedFromPanel.Build(), window._loadStorePageButton)));
    }

    public void SetTitle(string title) => _windowTitleText.Text = title;

    /// <summary>Nobody leaves a lesson for the store.</summary>
    public void SetStoreButtonVisible(bool visible) => _loadStorePageButton.Active = visible;

    private void Click(ElementConfig element) => OnClickElement?.Invoke(element);
}

/// <summary>Items side by side below a title.</summary>
internal sealed class ElementInfoItemsPanel(Action<ElementConfig> clicked)
{
    private const int Columns = 5;
    private const float CellSize = 168;

    private readonly Label _panelTitle = new();
    private readonly Node _itemsGrid = Kit.Grid(Columns, Gap.S);
    /// <summary>
    /// Null until Build has run; Setup needs it for its last step.
    /// </summary>
    private Node _panel = null!;

    public Node Build() => _panel = Kit.Section(_panelTitle, _itemsGrid);

    public void Setup(string title, IEnumerable<ShownElement> elements)
    {
        // Setup runs again for each newly selected item, so the slots of the previous one have to
        // go first.
        _itemsGrid.DestroyChildren();
        _panelTitle.Text = title;
        _panelTitle.Node.Active = title != "";
        foreach (ShownElement element in elements)
            _itemsGrid.Add(Item(element));
        // Looked at after the loop, because the sequence may be lazy and its length isn't known
        // before. With no items the section vanishes as a whole, whatever its title.
        _panel.Active = _itemsGrid.Children.Count > 0;
    }

    private Node Item(ShownElement shown)
    {
        // GetIconComponent returns a function, and the second pair of brackets calls it to make
        // the icon. For an unknown item it isn't asked at all, so the picture can't show through.
        Node item = Kit.Slot(shown.IsUnknown ? Secret() : shown.Element.GetIconComponent()(), CellSize);
        item.Name = "ElementInfoItem";
        // Without this button a slot can't be tapped, which is how an unknown item keeps its
        // details to itself unless TellsSecret is set.
        if (!shown.IsUnknown || shown.TellsSecret)
            item.Add(new Button(() => clicked(shown.Element)));
        // One mark per slot: being selected outranks being locked.
        item.Add(new StandingMark { Standing = shown.IsSelected ? Standing.Chosen : shown.IsLocked ? Standing.Locked : Standing.Normal, Radius = 24 });
        if (shown.Number > 0)
            item.Add(Kit.Text($"{shown.Number}", Theme.Tiny, Theme.Quiet).At(Place.TopLeft(12, 6, 60, 34)));
        // The energy sign is withheld from unknown items, since it would give away that a
        // generator is hidden there.
        if (shown is { Element.IsGenerator: true, IsUnknown: false })
            item.Add(Kit.Symbol(Sign.Energy, 40).At(Place.BottomRight(8, 8, 40, 40)));
        if (shown.IsFromInventory)
            item.Add(Kit.Symbol(Sign.Bag, 40, Theme.Quiet).At(Place.TopRight(8, 8, 40, 40)));
        return item;
    }

    private static Node Secret() => new("Unknown") { Kit.Text("?", Theme.Display, Theme.Line, TextAlign.Center) };
}
