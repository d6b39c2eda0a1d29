using Tavrel.Game;
using Tavrel.Game.Field;

namespace Solvira.Core.Tutorial;

/// <summary>Waits until the player has done what a step asks. One step at a time: each start ends the one before.</summary>
public interface ITutorialValidator : IDisposable
{
    bool IsListening { get; }

    void StopListening();

    /// <summary>Waits for the next level of an element, whichever two make it.</summary>
    void StartMergeListening(string targetItemId, Action onSuccess);

    /// <summary>Waits for anything new on the board.</summary>
    void StartDefaultGeneratorListening(Action onSuccess);

    /// <summary>Waits for a press on a control.</summary>
    void StartComponentClickListening(Node target, Action onSuccess);

    /// <summary>Waits for the second tap on a generator that spreads things: the first only selects it.</summary>
    void StartSpreadGeneratorListening(Action onSuccess);
}

/// <inheritdoc cref="ITutorialValidator"/>
public sealed class TutorialValidator : ITutorialValidator
{
    private const int RequiredClicksForDoubleClick = 2;

    private readonly IConfigsService _configsService = DiContainer.Get<IConfigsService>()!;
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private Action? _succeed;
    private Button? _button;

    public bool IsListening => _succeed != null;

    public void Dispose() => StopListening();

    public void StopListening()
    {
        _heard.Clear();
        _button?.Clicked -= Succeed;
        (_succeed, _button) = (null, null);
    }

    public void StartMergeListening(string targetItemId, Action onSuccess)
    {
        Start(onSuccess);
        ElementConfig? wanted = NextLevelOf(targetItemId);
        _heard.Add<MergeElementsMessage>(message =>
        {
            if (message.NewElement.ConfigParameters.ElementConfig == wanted)
                Succeed();
        });
    }

    public void StartDefaultGeneratorListening(Action onSuccess)
    {
        Start(onSuccess);
        _heard.Add<CreateElementMessage>(_ => Succeed());
    }

    public void StartComponentClickListening(Node target, Action onSuccess)
    {
        Start(onSuccess);
        _button = target.GetBelow<Button>();
        _button?.Clicked += Succeed;
    }

    public void StartSpreadGeneratorListening(Action onSuccess)
    {
        Start(onSuccess);
        _heard.Add<ClickElementMessage>(message =>
        {
            if (message.Cell.FieldElementPresenter?.GetModel().ClicksCount >= RequiredClicksForDoubleClick && HoldsSpreadGenerator(message.Cell))
                Succeed();
        });
    }

    private static bool HoldsSpreadGenerator(FieldCellComponent cell) =>
        DiContainerGame.Get<FieldLogicModel>()!.FieldElements.GetValueOrDefault(cell.Point)?.ConfigParameters.ElementConfig.GeneratorSettings.GeneratorType == GeneratorType.Spread;

    private ElementConfig? NextLevelOf(string name)
    {
        if (_configsService.GetConfigWithName(name) is not { } element || _configsService.GetEvolutionByElement(element) is not { } evolution)
            return null;
        return evolution.Chain.ElementAtOrDefault(evolution.LevelOf(element));
    }

    private void Start(Action onSuccess)
    {
        StopListening();
        _succeed = onSuccess;
    }

    /// <summary>A press that ended the step by other means comes here too, and finds nobody waiting.</summary>
    private void Succeed() => _succeed?.Invoke();
}
