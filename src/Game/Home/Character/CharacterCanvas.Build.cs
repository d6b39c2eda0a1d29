/*
 * Builds the node tree of the character canvas: a sheet with three pages at the bottom, the tabs
 * on top of it, and above those the revert, store and preview elements. Build makes the buttons,
 * pages and tabs first, because the same instances go both into the tree and into the properties
 * of the CharacterCanvas component, which wires them up when it is created.
 */
using Solvira.UI;

namespace Solvira.Home.Character;

public sealed partial class CharacterCanvas
{
    /// <summary>
    /// Also the distance of the tab row from the bottom, so the tabs stay on the sheet's upper edge
    /// when it changes.
    /// </summary>
    private const float SheetHeight = 590;
    private const float TabHeight = 84;

    /// <param name="exit">Closes the canvas.</param>
    internal static Node Build(Action exit)
    {
        Button exitButton = new(exit), revert = new(), store = new(), beside = new();
        Node list = Kit.Row(Gap.M);
        // The carousel fills this same list node, which CharacterPage later makes the content of
        // the scroll view.
        var carousel = new CharacterCarouselComponent(list);
        Node pages = new("Pages", Place.BottomRow(34, 480)) { CharacterPage(list, carousel), PageOfSelectCharacterSkin.Build(), PageOfSelectBackground.Build() };
        var tabs = new ToggleGroup();
        Node buttons = new("Tabs")
        {
            tabs,
            Tab(tabs, 0, CharacterCanvasObjectType.CharacterSelect, HomeUIKeys.PagePeople),
            Tab(tabs, 1, CharacterCanvasObjectType.CharacterSkinSelect, HomeUIKeys.PageClothes),
            Tab(tabs, 2, CharacterCanvasObjectType.CharacterBackgroundSelect, HomeUIKeys.PagePlaces),
        };
        // 590 + 84 = 674, plus a gap: the lower edge of the revert and store buttons. The preview
        // sits 18 higher.
        const float aboveTabs = SheetHeight + TabHeight + Gap.L;
        Node preview = new("Preview", Place.Bottom(aboveTabs + 18, 280, 72))
        {
            Surfaces.Glass(36),
            Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.TryingOn), Theme.Label, Theme.OnDark, TextAlign.Center).At(Place.Fill(Gap.S, 4, Gap.S, 4)),
        };
        return new("CharacterCanvas")
        {
            new CharacterCanvas
            {
                PageRect = pages, PageButtonRect = buttons, PreviewObj = preview, ExitButton = exitButton, RevertButton = revert, StoreButton = store, EmptyAreaButton = beside,
            },
            new Node("Beside") { beside },
            Kit.Disc("ExitButton", exitButton, Sign.Close).At(Place.TopRight(Gap.L, 26, 96, 96)),
            Kit.Button("RevertButton", revert, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.TakeItOff), Look.Quiet, 108).At(Place.BottomLeft(Gap.L, aboveTabs, 300, 108)),
            Kit.Button("StoreButton", store, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ToTheStore), height: 108).At(Place.BottomRight(Gap.L, aboveTabs, 300, 108)),
            preview,
            buttons.At(Place.BottomRow(SheetHeight, TabHeight, Gap.L, Gap.L)),
            new Node("Sheet", Place.BottomRow(0, SheetHeight)) { new Panel { Color = Theme.Sheet, Texture = Theme.Paper }, pages },
        };
    }

    private static Node CharacterPage(Node list, CharacterCarouselComponent carousel)
    {
        // The width follows the thumbnails, which arrive one by one; the height comes from the
        // anchors below.
        list.Add(new ContentFitter { Width = true, Height = false });
        list.Get<HorizontalGroup>()!.Padding = new Padding(Gap.L, 0);
        // Anchored to the left edge over the full height, with the pivot on the left, so the list
        // grows to the right as thumbnails are added.
        list.Place = new(Vector2.Zero, new(0, 1), new(0, .5f), Vector2.Zero, Vector2.Zero);
        return new("CharacterPage")
        {
            new PageOfSelectCharacter(carousel) { ObjectType = CharacterCanvasObjectType.CharacterSelect },
            carousel,
            new ScrollView { Horizontal = true, Vertical = false, Content = list },
            list,
        };
    }

    /// <summary>Each tab keeps its third of the row, whether the others are there or not.</summary>
    private static Node Tab(ToggleGroup tabs, int index, CharacterCanvasObjectType type, string words)
    {
        // Shared with the CharacterCanvasPageButton, which listens to it and can switch it on
        // without notifying.
        var toggle = new Toggle { Group = tabs };
        Node tab = Kit.Tab(type + "Tab", toggle, (LOCALIZATION_DATA_TABLE.HomeUI, words));
        tab.Add(new CharacterCanvasPageButton(toggle) { ObjectType = type });
        // Index 1 reaches from 1/3 to 2/3 of the row; the width less 10 leaves space between
        // neighbours. The 3 must match the number of tabs that Build makes.
        return tab.At(new(new(index / 3f, 0), new((index + 1) / 3f, 1), new(.5f), Vector2.Zero, new(-10, 0)));
    }
}
