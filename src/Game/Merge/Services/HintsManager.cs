/*
 * Marks a random pair of elements that can be merged whenever the configured interval has passed.
 * Update either watches the pair on show or, while hints are active, counts time towards the next
 * search. Messages switch hints on and off or take the current pair back. The pair in _shown is
 * the shared state: while it is set, no time is counted and no other pair is sought.
 */
using Solvira.Core.UserData;
using Tavrel.Game.Field;
using Tavrel.Game.Rules;

namespace Tavrel.Game.Services;

/// <summary>Marks the service that points out what could be merged. Nobody needs to call it.</summary>
public interface IHintsManager;

/// <summary>Points out two things that could be merged when the player has left the board alone for a while.</summary>
public sealed class HintsManager : IHintsManager, IInitializable, IUpdatable, IDisposable
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private (IFieldElementPresenter First, IFieldElementPresenter Second)? _shown;
    private float _time;
    private bool _active;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce]
    private UserSettingsData UserSettingsData { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    public void Initialize()
    {
        _heard.Add<LoadedGameMessage>(_ => Activate(true));
        _heard.Add<ActivateHintsMessage>(message => Activate(message.Active));
        _heard.Add<ResetHintsMessage>(_ => ResetHint());
    }

    public void Dispose() => _heard.Clear();

    public void Update()
    {
        if (_shown is { } pair)
        {
            // The pair is given up only when both presenters are idle again; one that still shows
            // the hint holds back the next search.
            if (pair is { First.State: FieldElementState.Idle, Second.State: FieldElementState.Idle })
                _shown = null;
            return;
        }

        if (!_active)
            return;
        _time += Stage.Current.Clock.Delta;
        if (_time < ConfigsService.HintsConfig.Interval)
            return;
        // Reset before the search, so that a board without a pair is searched once per interval
        // and not in each frame.
        _time = 0;
        if (FindPair() is { } found)
            Show(found.First, found.Second);
    }

    private void Activate(bool active)
    {
        // The player's setting wins: a message that asks for hints has no effect while they are
        // turned off there.
        _active = active && UserSettingsData.MergeHintsEnabled;
        if (!_active)
            ResetHint();
    }

    private void ResetHint()
    {
        _shown?.First.SetState(FieldElementState.Idle);
        _shown?.Second.SetState(FieldElementState.Idle);
        _shown = null;
    }

    private void Show(IFieldElement first, IFieldElement second)
    {
        // Both presenters are needed before either state changes, otherwise a single element would
        // be left marked without a partner.
        if (ViewOf(first) is not { } one || ViewOf(second) is not { } other)
            return;
        _shown = (one, other);
        one.SetState(FieldElementState.Hint);
        other.SetState(FieldElementState.Hint);
    }

    private IFieldElementPresenter? ViewOf(IFieldElement element) => FieldLogicModel.CellComponents[element.InfoParameters.LogicPosition].FieldElementPresenter;

    /// <summary>Two things that can be merged, another pair each time. At most one of them is locked in place.</summary>
    private (IFieldElement First, IFieldElement Second)? FindPair()
    {
        // Shuffled so that the first match found varies. Each element is compared only with those
        // after it, which tests a pair once: 4 candidates need at most 6 comparisons.
        List<IFieldElement> candidates = [.. FieldLogicModel.FieldElements.Values.Where(CanBeHinted)];
        candidates.Shuffle();
        for (int i = 0; i < candidates.Count; i++)
        {
            IFieldElement first = candidates[i];
            IFieldElement? second = candidates.Skip(i + 1).FirstOrDefault(other =>
                MergeRules.Match(first.ConfigParameters.ElementConfig, other.ConfigParameters.ElementConfig)
                && !(first.InfoParameters.IsBlocked && other.InfoParameters.IsBlocked));
            if (second != null)
                return (first, second);
        }

        return null;
    }

    /// <summary>
    /// An element without a next step in its evolution has nothing to merge into, so it is left out
    /// even if its twin is on the board.
    /// </summary>
    private bool CanBeHinted(IFieldElement element) =>
        !element.InfoParameters.IsBubbled
        && element.GetNextInEvolution() != null
        && !FieldLogicModel.CellComponents[element.InfoParameters.LogicPosition].IsInLockedRegion;
}
