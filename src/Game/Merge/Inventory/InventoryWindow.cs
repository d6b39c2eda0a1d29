/*
 * Lists the stored elements in a grid, followed by the free slots and, while there is one to buy,
 * a slot with its price. The presenter reads the model and hands the view callbacks; the view only
 * builds nodes and knows nothing of the inventory. A tap on an element closes the window and,
 * after a delay, sends it to the board through two messages that the bag's panel listens to. A
 * purchase goes through a confirmation and the payment, then raises the size, fills the grid anew
 * and saves.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.UI;
using Solvira.UI.Popups;
using Tavrel.Core.Saves;
using Tavrel.Game.Services;
using Tavrel.Game.Windows.ElementInfo;

namespace Tavrel.Game.Windows;

/// <summary>Shows everything that is kept, gives it back, and sells more room.</summary>
public sealed class InventoryPresenter : WindowPresenter<InventoryWindow, WindowModel>
{
    /// <summary>The board is in sight again before something flies to it.</summary>
    private const float FlightDelay = 1;

    private static InventoryConfig Config => DiContainer.Get<IConfigsService>()!.InventoryConfig;

    private static InventoryServiceModel Inventory => DiContainerGame.Get<InventoryServiceModel>()!;

    private static IInventoryService InventoryService => DiContainerGame.Get<IInventoryService>()!;

    /// <summary>What one more slot costs; null when the player has them all.</summary>
    private static CurrencySettings? NextPrice
    {
        // The slots beyond the initial capacity count as bought, and that count is the index of
        // the next price. With a capacity of 5 and a size of 7, two are bought and PaidCells[2] is
        // the third price. Max keeps the index from going below zero when the size is smaller than
        // the capacity.
        get
        {
            int bought = Math.Max(0, Inventory.InventorySize - Config.InitialCapacity);
            return bought < Config.PaidCells.Count ? Config.PaidCells[bought] : null;
        }
    }

    protected override void OnInitialize(IWindowArgs? args)
    {
        FillGrid();
    }

    private void FillGrid()
    {
        // The grid is rebuilt from nothing each time, so it must be emptied first or the slots
        // would double.
        View.Clear();
        foreach (IFieldElement element in Inventory.InventoryElements)
            View.AddItem(element.ConfigParameters.ElementConfig, () => OnItemClick(element).Forget(), () => OnItemInfoClick(element));
        // Size less stored: 7 slots with 4 elements leave 3 empty ones.
        View.AddEmptyCells(Inventory.InventorySize - Inventory.InventoryElements.Count);
        if (NextPrice is { } price)
            View.AddPaidCell(price, () => OnBuyCellClick(price));
    }

    /// <summary>
    /// Static, because it goes on after its window has closed and must not lean on the view.
    /// </summary>
    private static async Task OnItemClick(IFieldElement element)
    {
        InventoryService.CloseWindow();
        await Wait.Seconds(FlightDelay);
        // The player may have left the board, or taken it out of the strip.
        if (DiContainerGame.Get<IGameFieldService>()?.GetFreeCell() is not { } cell || !InventoryService.Remove(element))
            return;
        // The model has already let go of the element here, so the panel reads the new fill when
        // it drops the node. Only then is the element announced for the cell.
        IMessageBus messages = DiContainer.Get<IMessageBus>()!;
        messages.Fire(new RemoveFromInventoryMessage { FieldElement = element });
        messages.Fire(new InventoryItemCreateMessage { NewElement = element, ToPoint = cell });
    }

    private void OnItemInfoClick(IFieldElement element) =>
        WindowSystem.Open(new ElementInfoArgs(element.ConfigParameters.ElementConfig)).Forget();

    /// <summary>
    /// The price is the one the slot was drawn with, so what is confirmed and paid is what the
    /// player saw.
    /// </summary>
    private void OnBuyCellClick(CurrencySettings price) => WindowSystem.Open(new ConfirmPopupArgs
    {
        DataTable = LOCALIZATION_DATA_TABLE.MergeGameUI,
        StringKey = MergeGameUIKeys.UnlockInventorySlot,
        ConfirmIcon = DiContainer.Get<IConfigsService>()!.GetCurrencyIcon(price.Currency),
        ConfirmIconAmount = price.Amount,
        OnConfirm = () => ConfirmToBuyCell(price).Forget(),
    }).Forget();

    private async Task ConfirmToBuyCell(CurrencySettings price)
    {
        // Nothing is unlocked unless the payment goes through. Hard currency gets the message
        // about diamonds, and any other the one about coins.
        if (!DiContainerGame.Get<ICurrencyService>()!.TryPay(price, DiamondSpendType.InventorySlot))
        {
            string missing = price.Currency == CurrencyType.Hard ? HomeUIKeys.NotEnoughDiamonds : HomeUIKeys.NotEnoughCoins;
            await DiContainer.Get<IWindowUtils>()!.OpenNotEnoughResourceWindow(missing, static () => DiContainerGame.Get<IGameSaveService>()!.SaveAllNow().Forget());
            return;
        }

        // This also moves NextPrice on by one, so the grid has to be filled after it to show the
        // next price.
        Inventory.InventorySize++;
        // The window may have been closed while the confirmation was open. The slot is still
        // granted and saved, only the drawing is left out.
        if (IsValid)
            FillGrid();
        await DiContainerGame.Get<IGameSaveService>()!.SaveNow(GameSaveType.Inventory);
    }
}

/// <summary>A slot for each thing and each free place, and one that is for sale.</summary>
public sealed class InventoryWindow : WindowBase, ITemplate
{
    private const int Columns = 5;
    private const float CellSize = 168;

    private readonly Node _itemsGrid = Kit.Grid(Columns, Gap.S);

    public static Node Build()
    {
        // The same button is given to the window and to the sheet, so the one that is seen is the
        // one the window listens to.
        var window = new InventoryWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Sheet(
            (LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.InventoryTitle),
            window.CloseButton,
            Kit.Text((LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.InventoryHint), Theme.Small, Theme.Quiet),
            Kit.List(new ScrollView(), 0, window._itemsGrid)));
    }

    internal void Clear()
    {
        _itemsGrid.DestroyChildren();
    }

    /// <summary>
    /// The slot carries two buttons: the whole of it calls taken, the small disc at its corner
    /// calls asked.
    /// </summary>
    internal void AddItem(ElementConfig element, Action taken, Action asked)
    {
        Node cell = Kit.Slot(element.GetIconComponent()(), CellSize);
        cell.Name = "InventoryItem";
        cell.Add(new Button(taken));
        cell.Add(Kit.Disc("InfoButton", new Button(asked), Sign.Info, size: 48).At(Place.TopRight(-14, -14, 76, 76)));
        _itemsGrid.Add(cell);
    }

    /// <summary>
    /// A count of zero or less adds nothing.
    /// </summary>
    internal void AddEmptyCells(int count)
    {
        for (int i = 0; i < count; i++)
            _itemsGrid.Add(Kit.Slot(new("Nothing"), CellSize));
    }

    internal void AddPaidCell(CurrencySettings price, Action bought)
    {
        // A currency without an icon is shown with the coin.
        Sign currency = DiContainer.Get<IConfigsService>()!.GetCurrencyIcon(price.Currency) ?? Sign.Coin;
        _itemsGrid.Add(new Node("PaidCell", Place.Middle(CellSize, CellSize))
        {
            new Panel { Color = SKColors.Transparent, StrokeColor = Theme.Line, StrokeWidth = 6, Radius = 24 },
            new Button(bought),
            Kit.Symbol(Sign.Plus, 56, Theme.Quiet).At(Place.Middle(56, 56, 0, 22)),
            new Node("Price", Place.Bottom(14, 130, 40)) { new HorizontalGroup { Align = Align.Middle }, Kit.Amount(currency, $"{price.Amount:N0}", Theme.Tiny) },
        });
    }
}
