using IEvolutionsService = Solvira.Store.Services.IEvolutionsService;
using Tavrel.Game.Windows.ElementInfo;

namespace Solvira.Store;

/// <param name="ElementConfig">The merge item to tell about.</param>
public sealed record ElementInfoArgs(ElementConfig ElementConfig) : IWindowArgs<ElementInfoPresenter>;

/// <summary>Tells in the store what a merge item is. The board, which knows what the player has, is not needed for it.</summary>
public sealed class ElementInfoPresenter : WindowPresenter<ElementInfoWindow, WindowModel, ElementInfoArgs>
{
    private ElementConfig? _currentSelectedElement;

    private static IEvolutionsService Evolutions => DiContainerStore.Get<IEvolutionsService>()!;

    private static IConfigsService Configs => DiContainer.Get<IConfigsService>()!;

    public void SetUI(ElementConfig element)
    {
        if (element == _currentSelectedElement)
            return;
        _currentSelectedElement = element;
        View.SetTitle(element.GetName());
        View.EvolutionPanel.Setup("", ShownElement.ChainOf(Evolutions, element, element).Select(Open));
        View.GeneratesPanel.Setup(MergeText.Of(MergeGameUIKeys.Products), Evolutions.GetGenerates(element).Select(Show));
        View.CreatedFromPanel.Setup(
            MergeText.Of(MergeGameUIKeys.GeneratedFrom), element.IsGenerator ? [] : Evolutions.GetGeneratedBy(element).OrderBy(Configs.GetElementLevel).Select(Show));
    }

    protected override void OnInitialize(ElementInfoArgs info)
    {
        View.SetStoreButtonVisible(false);
        View.OnClickElement += SetUI;
        SetUI(info.ElementConfig);
    }

    /// <summary>Whoever might buy something may learn what it is.</summary>
    private static ShownElement Open(ShownElement shown) => shown with { TellsSecret = true };

    private static ShownElement Show(ElementConfig element) =>
        Open(ShownElement.ChainOf(Evolutions, element, element).First(shown => shown.Element == element) with { Number = 0, IsSelected = false });
}
