/*
 * Turns repeated taps on a generator into new elements. ProcessClick sorts out what was tapped,
 * ProcessGeneratorClick checks energy, space and charge in that order, and Generate pays and makes
 * the product. When the generator has nothing more to give, ReplaceExhausted removes it and may
 * put another element in its cell. A refusal costs nothing, since energy and charges are touched
 * only after all checks have passed.
 */
using Solvira.Core.UserData;
using Solvira.Home.Windows;
using Solvira.UI.Audio;
using Solvira.UI.Effects;
using Tavrel.Game.Field;
using Tavrel.Game.Services;

namespace Tavrel.Game.Actions;

/// <summary>Lets a generator that is tapped make something, for energy.</summary>
public sealed class FieldGenerationProcessor : FieldActionProcessorBase
{
    private readonly IWindowSystem _windowSystem = DiContainer.Get<IWindowSystem>()!;
    private readonly UserResourceModel _userResourceModel = DiContainer.Get<UserResourceModel>()!;
    private readonly IConfigsService _configsService = DiContainer.Get<IConfigsService>()!;
    private readonly IGameFieldService _gameFieldService = DiContainerGame.Get<IGameFieldService>()!;
    private readonly IEffectsFactory _effectsFactory = DiContainer.Get<IEffectsFactory>()!;
    private readonly IElementDescriptionService _elementDescriptionService = DiContainerGame.Get<IElementDescriptionService>()!;
    private readonly UserSettingsData _userSettingsData = DiContainer.Get<UserSettingsData>()!;

    /// <summary>The first tap selects, the others make something.</summary>
    public override void ProcessClick(FieldCellComponent cell)
    {
        if (cell.IsDragging || ElementAt(cell.Point) is not { } element)
            return;
        // FieldMergeProcessor has counted this tap before. A cell without a presenter counts as 0
        // and is ignored.
        int clicks = cell.FieldElementPresenter?.GetModel().ClicksCount ?? 0;
        if (clicks < 2)
            return;
        if (_elementDescriptionService.CheckItemType(element.ConfigParameters.ElementConfig))
        {
            // Shows the description on every other tap: on the second and fourth, not on the
            // third.
            if (clicks % 2 == 0)
                _elementDescriptionService.ShowSpreadGeneratorDescription(element);
        }
        else if (element.GeneratorParameters != null)
        {
            // While these parameters are there, the generator makes nothing.
            if (element.GeneratorOpenParameters != null)
                Log.Info("Generator should be open or opening.");
            else
                ProcessGeneratorClick(element, cell.FieldElementPresenter!);
        }
    }

    private void ProcessGeneratorClick(IFieldElement generator, IFieldElementPresenter shown)
    {
        GridPoint point = generator.InfoParameters.LogicPosition;
        // A first, rough check. The real price is known only in Generate: with 1 energy and a
        // price of 2 the tap passes here and still ends at the store.
        if (_userResourceModel.Energy.Value < 1)
        {
            OpenEnergyStore();
        }
        else if (_gameFieldService.GetNearestFreeCell(point) is not { } cell)
        {
            Log.Info("Generation impossible. Field is full.");
            MessageBus.Fire<FieldFullMessage>();
            shown.Body.Refuse();
            _effectsFactory.CreateEffect<FloatingTextEffect>(shown.RectTransform, new FloatingTextEffectParameters { Text = MergeText.Of(MergeGameUIKeys.BoardFull) }, null);
        }
        else if (generator.GeneratorParameters!.AvailableToDrop.Value < 1 || generator.GetCandidateToGenerate() is not { } product)
        {
            Log.Info("Generation impossible. Generator charging.");
            MessageBus.Fire(new GeneratorBusyMessage { Point = point });
        }
        else
        {
            Generate(generator, shown, product.Element, cell);
        }
    }

    private void Generate(IFieldElement generator, IFieldElementPresenter shown, ElementConfig product, GridPoint cell)
    {
        ElementGeneratorSettings settings = generator.ConfigParameters.ElementConfig.GeneratorSettings;
        bool isBoosted = _userSettingsData.MergeBoosterEnabled;
        // The booster doubles the price and raises the product one level: a cost of 1 becomes 2.
        int cost = settings.EnergyCost * (isBoosted ? 2 : 1);
        // Has to come before TryGenerate, so that a player who cannot pay does not lose a charge.
        if (_userResourceModel.Energy.Value < cost)
        {
            OpenEnergyStore();
            return;
        }

        // Kept now, because the generator may be removed below while its place is still needed as
        // the start of the product's flight.
        GridPoint point = generator.InfoParameters.LogicPosition;
        IFieldElement element = _gameFieldService.CreateNewElement(isBoosted ? NextLevelOf(product) : product, cell, settings.GenerateBlocked);
        // Holds the cell before the generator's messages go out, as the product itself is
        // announced only after them.
        FieldLogicModel.TryReservePosition(cell);
        // Anything but true means that the generator is used up.
        if (generator.TryGenerate() == true)
            MessageBus.Fire(new CheckGeneratorMessage { GeneratorPoint = point });
        else
            ReplaceExhausted(point, settings.ExhaustionConversionTarget);
        shown.Body.Throw();
        _userResourceModel.Energy.Value -= cost;
        // The second argument varies from .95 to just under 1.05, so repeated throws do not sound
        // quite alike.
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.Throw, Random.Shared.NextSingle() * .1f + .95f);
        MessageBus.Fire(new CreateElementMessage { NewElement = element, ToPoint = cell, FromPosition = FieldLogicModel.GetPosition(point) });
        SaveField();
    }

    /// <summary>
    /// The level is used as an index, which reaches the next step only if levels count from one:
    /// level 3 reads index 3, the fourth entry. At the end of a chain, or without one, the product
    /// stays as it is.
    /// </summary>
    private ElementConfig NextLevelOf(ElementConfig product) =>
        _configsService.GetEvolutionByElement(product) is { } chain ? chain.Chain.ElementAtOrDefault(chain.LevelOf(product)) ?? product : product;

    /// <summary>A generator has given its last: something else may take its place.</summary>
    private void ReplaceExhausted(GridPoint point, string target)
    {
        // The smoke needs the presenter, so it is made before the removal.
        if (FieldLogicModel.CellComponents[point].FieldElementPresenter is { } shown)
            _effectsFactory.CreateEffect<PoofSmokeEffectWithPresenter>(shown, null, null);
        // The old generator must leave first, since its replacement goes into the same cell.
        MessageBus.Fire(new RemoveElementMessage { RemoveAtPoint = point });
        // Without a target the cell simply stays empty. A name that has no config also leaves it
        // empty, but is logged as an error.
        if (target is "" or ElementGeneratorSettings.NoConversion)
            return;
        if (_configsService.GetConfigWithName(target) is { } config)
            MessageBus.Fire(new CreateElementMessage { NewElement = _gameFieldService.CreateNewElement(config, point, false), ToPoint = point, FromPosition = FieldLogicModel.GetPosition(point) });
        else
            Log.Error("ExhaustionConversionTarget을 찾을 수 없습니다: " + target);
    }

    private void OpenEnergyStore() => _windowSystem.OpenOnce<EnergyStorePresenter>();
}
