using Solvira.Core.UserData;
using Tavrel.Core.Saves;

namespace Tavrel.Game.Services;

/// <summary>Things that wait beside the board until there is room, first come, first served.</summary>
public interface IElementsStockService
{
    void CreateStock();

    void SetupStock(ElementsStockData? data);

    void Add(ElementConfig? element);

    /// <summary>Takes the first one away. False when there was none.</summary>
    bool Remove();

    /// <summary>The first one, which stays where it is, or null.</summary>
    ElementConfig? GetNext();

    /// <summary>The one that was shown last.</summary>
    ElementConfig? GetCurrent();

    ElementsStockData GetData();
}

/// <summary>What waits beside the board.</summary>
public sealed class ElementsStockServiceModel
{
    public Queue<ElementConfig> Elements { get; } = new();
}

/// <inheritdoc/>
public sealed class ElementsStockService : IElementsStockService
{
    /// <summary>Seconds until a change is saved: the flight to the board takes as long.</summary>
    private const float SaveDelay = .4f;

    private ElementConfig? _currentElement;
    private bool _isLoaded;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce]
    private UserSettingsData UserSettingsData { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IGameSaveService SaveService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private ElementsStockServiceModel Model { get; set; } = null!;

    public void CreateStock() => SetupStock(new() { Elements = [] });

    public void SetupStock(ElementsStockData? data)
    {
        if (data?.Elements is { } ids)
        {
            Model.Elements.Clear();
            foreach (ElementConfig element in ids.Select(ConfigsService.GetConfig).OfType<ElementConfig>())
                Model.Elements.Enqueue(element);
        }

        _isLoaded = true;
        StoreLength();
    }

    public void Add(ElementConfig? element)
    {
        if (element == null)
        {
            Log.Warning("ElementConfig is null. Cannot add to stock.");
            return;
        }

        Model.Elements.Enqueue(element);
        if (Model.Elements.Count == 1)
            _currentElement = element;
        StoreLength();
        SaveService.SaveNow(GameSaveType.Stock).Forget();
    }

    public bool Remove()
    {
        if (!Model.Elements.TryDequeue(out _))
            return false;
        StoreLength();
        SaveSoon().Forget();
        return true;
    }

    public ElementConfig? GetNext() => _currentElement = Model.Elements.TryPeek(out ElementConfig? next) ? next : null;

    public ElementConfig? GetCurrent() => _currentElement;

    public ElementsStockData GetData() => new() { Elements = [.. Model.Elements.Select(static element => element.Id)] };

    /// <summary>A stock is saved only when it is as long as this says: one that could not be loaded must not replace the saved one.</summary>
    private void StoreLength() => UserSettingsData.SetStockLength(_isLoaded ? Model.Elements.Count : -1);

    private async Task SaveSoon()
    {
        await Wait.Seconds(SaveDelay);
        await SaveService.SaveNow(GameSaveType.Field | GameSaveType.Stock);
    }
}
