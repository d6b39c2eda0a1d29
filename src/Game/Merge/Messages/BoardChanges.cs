using Tavrel.Game.Field;

namespace Tavrel.Game.Messages;

internal static class BoardChanges
{
    /// <summary>Puts what two elements have become in the place of the second.</summary>
    /// <param name="messageBus">Where everybody hears of it.</param>
    /// <param name="from">Where the first one lies.</param>
    /// <param name="merged">What they have become.</param>
    /// <param name="select">Whether it is selected then.</param>
    public static void FireMerge(this IMessageBus messageBus, GridPoint from, IFieldElement merged, bool select = true)
    {
        GridPoint to = merged.InfoParameters.LogicPosition;
        messageBus.Fire(new RemoveElementMessage { RemoveAtPoint = from, CanSpreadGenerator = false });
        messageBus.Fire(new RemoveElementMessage { RemoveAtPoint = to, CanSpreadGenerator = false });
        DiContainerGame.Get<FieldLogicModel>()!.TryReservePosition(to);
        messageBus.Fire(new MergeElementsMessage { From = from, NewElement = merged, Select = select });
    }

    /// <summary>Listens to everything after which other things lie on the board than before.</summary>
    public static void AddBoardChanges(this Subscriptions heard, Action changed)
    {
        heard.Add<CreateElementMessage>(_ => changed());
        heard.Add<RemoveElementMessage>(_ => changed());
        heard.Add<MergeElementsMessage>(_ => changed());
        heard.Add<UnlockBubbleElementMessage>(_ => changed());
        heard.Add<SplitElementMessage>(_ => changed());
    }
}
