namespace Tavrel.Game.Messages;

internal static class BoardChanges
{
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
