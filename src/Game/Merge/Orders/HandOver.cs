using Solvira.Core.Story;
using Solvira.UI.Animation;
using Solvira.UI.Effects;
using Solvira.UI.Popups;
using Tavrel.Game.Field;

namespace Tavrel.Game.UI.Orders;

/// <summary>Giving things from the board to those who asked for them.</summary>
internal static class HandOver
{
    /// <summary>Takes a thing of this kind from the board, and leaves a puff of smoke. Null when there is none any more.</summary>
    public static IFieldElement? Take(ElementConfig kind)
    {
        FieldLogicModel board = DiContainerGame.Get<FieldLogicModel>()!;
        if (board.FindFirstUnblockedElement(kind) is not { } given)
            return null;
        GridPoint point = given.InfoParameters.LogicPosition;
        if (board.CellComponents.GetValueOrDefault(point)?.FieldElementPresenter is { } shown)
            DiContainer.Get<IEffectsFactory>()!.CreateEffect<PoofSmokeEffectWithPresenter>(shown, null, null);
        DiContainer.Get<IMessageBus>()!.Fire(new RemoveElementMessage { RemoveAtPoint = point });
        return given;
    }

    /// <summary>Gives things to somebody outside the story. If an open quest needs the last of them, the player is asked first.</summary>
    public static void GiveAway(ElementConfig[] things, Action give)
    {
        FieldLogicModel board = DiContainerGame.Get<FieldLogicModel>()!;
        IStoryQuestManager story = DiContainer.Get<IStoryQuestManager>()!;
        if (things.Any(thing => story.IsWanted(thing) && board.CountUnblockedElements(thing) <= things.Count(other => other == thing)))
            DiContainer.Get<IWindowSystem>()!.OpenOnce(new ConfirmPopupArgs { DirectMessage = MergeText.Of(MergeGameUIKeys.AskGiveAwayWanted), OnConfirm = give });
        else
            give();
    }

    /// <summary>Shows the button with which it is done, which then bounces until it is pressed, or hides it.</summary>
    public static void ShowReady(this Node button, bool ready)
    {
        IUIAnimationManager animations = DiContainer.Get<IUIAnimationManager>()!;
        button.Active = ready;
        if (!ready)
            animations.CancelAll<ScaleBounceCommand>(button, true);
        else if (!animations.IsCommandRegistered<ScaleBounceCommand>(button))
            animations.Register(DiContainer.Get<IUIAnimationFactory>()!.Create(UIAnimationType.CompleteNotify_Loop, button), true);
    }

    /// <summary>Lets a card shrink away. It is a copy that shrinks, so the card itself can go at once.</summary>
    public static void ShrinkAway(this Node card) =>
        DiContainer.Get<IUIAnimationManager>()!.Register(DiContainer.Get<IUIAnimationFactory>()!.Create(UIAnimationType.MergeQuestCompleted, card), true);
}
