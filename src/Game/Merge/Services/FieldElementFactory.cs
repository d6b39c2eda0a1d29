/*
 * Creates the elements of the board through IConfigProcessor, and separately the view and
 * presenter that show one. Elements of the first board and new ones are first turned into
 * FieldElementData, so they take the same conversion as saved ones. The visual factory picks the
 * generator classes or the plain ones by element type.
 */
using Tavrel.Core.Saves;
using Tavrel.Game.Services.Saves;

namespace Tavrel.Game.Services;

/// <summary>Makes elements: those that were saved, those of the first board, and new ones.</summary>
public interface IFieldElementFactory
{
    /// <summary>Null when nothing is known of such an element any more.</summary>
    IFieldElement? CreateFieldElement(FieldElementData data);

    IFieldElement CreateFieldElement(LevelElementData element);

    IFieldElement CreateFieldElement(ElementConfig config, GridPoint point, bool isBlocked);
}

/// <inheritdoc/>
public sealed class FieldElementFactory : IFieldElementFactory
{
    [Introduce(DiContainerGame.kNamespace)]
    private IConfigProcessor ConfigProcessor { get; set; } = null!;

    public IFieldElement? CreateFieldElement(FieldElementData data) => ConfigProcessor.ConvertToFieldElement(data);

    public IFieldElement CreateFieldElement(LevelElementData element) => CreateFieldElement(element.Element, element.Position, element.IsBlocked);

    /// <summary>
    /// Here a failed conversion throws, while the overload for saved data passes the null on: a
    /// save may name an element that is gone, but a config handed in by the caller has to be known.
    /// </summary>
    public IFieldElement CreateFieldElement(ElementConfig config, GridPoint point, bool isBlocked) =>
        ConfigProcessor.ConvertToFieldElement(ConfigProcessor.CreateFieldElementData(config, point, isBlocked))
        ?? throw new InvalidOperationException($"{config} is no element of this game.");
}

/// <summary>Makes what the player sees of an element.</summary>
public interface IFieldElementVisualFactory
{
    IFieldElementPresenter CreateFieldElement(IFieldElement element);
}

/// <inheritdoc/>
public sealed class FieldElementVisualFactory : IFieldElementVisualFactory
{
    public IFieldElementPresenter CreateFieldElement(IFieldElement element)
    {
        (FieldElementView view, FieldElementPresenter presenter) = element.InfoParameters.Type == ElementType.Generator
            ? (new FieldElementGeneratorView(), new FieldElementGeneratorPresenter())
            : (new FieldElementView(), new FieldElementPresenter());
        Node node = FieldElementView.Build(view, element.ConfigParameters.ElementConfig);
        // The presenter gets its view before the view is initialized, and the element comes last,
        // when both are ready to show it.
        presenter.Initialize(view);
        view.Initialize();
        presenter.Update(element);
        return presenter;
    }
}
