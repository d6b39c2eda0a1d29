using Solvira.Net;
using Tavrel.Core.Saves;
using Tavrel.Game.Services.Saves;
using Tavrel.Game.Windows;

namespace Tavrel.Game.Services;

/// <summary>Keeps things of the board out of play.</summary>
public interface IInventoryService
{
    /// <summary>Asks the server how many cells a new player has, and begins with so many. Nobody waits for it.</summary>
    void CreateInventory();

    void SetupInventory(InventoryData data);

    InventoryData GetData();

    void Add(IFieldElement element);

    /// <summary>False when it was not there.</summary>
    bool Remove(IFieldElement element);

    void OpenWindow();

    void CloseWindow();
}

/// <summary>What lies in the inventory.</summary>
public sealed class InventoryServiceModel
{
    /// <summary>Cells; 0 until the inventory is loaded.</summary>
    public int InventorySize { get; set; }

    public List<IFieldElement> InventoryElements { get; } = [];

    public bool IsFull => InventoryElements.Count >= InventorySize;

    /// <summary>How full it is, from 0 to 1.</summary>
    public float GetGaugeFillAmount => InventorySize == 0 ? 0 : (float)InventoryElements.Count / InventorySize;
}

/// <inheritdoc/>
public sealed class InventoryService : IInventoryService, IDisposable
{
    /// <summary>Seconds until a change is saved: the flight between board and inventory takes as long.</summary>
    private const float SaveDelay = .6f;

    private const float RetryDelay = 5;

    private bool _isLeft;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IGameSaveService SaveService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IConfigProcessor ConfigProcessor { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private InventoryServiceModel Model { get; set; } = null!;

    public void Dispose() => _isLeft = true;

    public void CreateInventory() => Create().Forget();

    public void SetupInventory(InventoryData data)
    {
        Model.InventorySize = data.InventorySize;
        if (data.InventoryElements == null)
            return;
        Model.InventoryElements.Clear();
        Model.InventoryElements.AddRange(data.InventoryElements.OfType<FieldElementData>().Select(ConfigProcessor.ConvertToFieldElement).OfType<IFieldElement>());
    }

    public InventoryData GetData() => new()
    {
        InventorySize = Model.InventorySize,
        InventoryElements = [.. Model.InventoryElements.Select(ConfigProcessor.ConvertToFieldElementData)],
    };

    public void Add(IFieldElement element)
    {
        Model.InventoryElements.Add(element);
        SaveSoon().Forget();
    }

    public bool Remove(IFieldElement element)
    {
        if (!Model.InventoryElements.Remove(element))
            return false;
        SaveSoon().Forget();
        return true;
    }

    public void OpenWindow() => WindowSystem.Open<InventoryPresenter>().Forget();

    public void CloseWindow() => WindowSystem.CloseLastWindow();

    /// <summary>Asks until the server answers, or the player has left the board.</summary>
    private async Task Create()
    {
        while (!_isLeft)
        {
            try
            {
                SetupInventory(new() { InventorySize = (await ApiRepository.GetInventorySlots())!.slots });
                await SaveService.SaveNow(GameSaveType.Inventory);
                return;
            }
            catch (HttpRequestException error)
            {
                Log.Warning("The inventory has no slots yet. " + error.Message);
                await Wait.RealSeconds(RetryDelay);
            }
        }
    }

    private async Task SaveSoon()
    {
        await Wait.Seconds(SaveDelay);
        await SaveService.SaveNow(GameSaveType.Field | GameSaveType.Inventory);
    }
}
