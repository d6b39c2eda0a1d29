/*
 * Keeps one value, the latest story message, and shows it through properties that stay empty
 * unless it is of their own kind. Initialize subscribes to the bus, and a new message overwrites
 * the one before, so at most one property has something to tell. A reader calls ResetParams once
 * it has reacted; signing out empties the value too.
 */
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Story;

/// <summary>Remembers the last thing that happened in any story until the home screen has answered it.</summary>
public sealed class StoryEventModel : IInitializable, IDisposable
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    /// <summary>
    /// Null, a pair of Happening and id, or the main group's row itself.
    /// </summary>
    private object? _last;

    /// <summary>
    /// Tells the ids apart, since they are all plain strings once they are in _last.
    /// </summary>
    private enum Happening
    {
        StoryCompleted,
        ReplayEnded,
        EventStoryCompleted,
        EventReplayEnded,
        EventGroupCompleted,
        SideStoryCompleted,
        SideReplayEnded,
        SideGroupCompleted,
    }

    public string LastCompletedStoryId => IdOf(Happening.StoryCompleted);

    public string LastEndedStoryReplayGroupId => IdOf(Happening.ReplayEnded);

    /// <summary>
    /// The main story sends the whole row instead of an id, so its type alone identifies it and no
    /// Happening is needed.
    /// </summary>
    public StoryQuestMainGroupStruct.ItemStruct? LastCompletedQuestMainGroup => _last as StoryQuestMainGroupStruct.ItemStruct;

    public string LastCompletedEventStoryId => IdOf(Happening.EventStoryCompleted);

    public string LastEndedEventStoryReplayGroupId => IdOf(Happening.EventReplayEnded);

    public string LastCompletedEventQuestMainGroupId => IdOf(Happening.EventGroupCompleted);

    public string LastCompletedSideStoryId => IdOf(Happening.SideStoryCompleted);

    public string LastEndedSideStoryReplayGroupId => IdOf(Happening.SideReplayEnded);

    public string LastCompletedSideQuestMainGroupId => IdOf(Happening.SideGroupCompleted);

    public void Initialize()
    {
        Remember<StoryEndedEvent>(static message => (Happening.StoryCompleted, message.StoryId));
        Remember<StoryReplayEndMessage>(static message => (Happening.ReplayEnded, message.ReplayGroupId));
        Remember<StoryQuestMainGroupCompleteMessage>(static message => message.MainGroup);
        Remember<EventStoryEndedEvent>(static message => (Happening.EventStoryCompleted, message.StoryId));
        Remember<EventStoryReplayEndMessage>(static message => (Happening.EventReplayEnded, message.ReplayGroupId));
        Remember<EventStoryQuestMainGroupCompleteMessage>(static message => (Happening.EventGroupCompleted, message.QuestMainGroupId));
        Remember<SideStoryEndedEvent>(static message => (Happening.SideStoryCompleted, message.StoryId));
        Remember<SideStoryReplayEndMessage>(static message => (Happening.SideReplayEnded, message.ReplayGroupId));
        Remember<SideStoryQuestMainGroupCompleteMessage>(static message => (Happening.SideGroupCompleted, message.QuestMainGroupId));
        // Returning null clears the memory, so the next account does not see what happened in the
        // last one.
        Remember<AuthSignOutEvent>(static _ => null);
    }

    public void Dispose() => _heard.Clear();

    /// <summary>It was answered.</summary>
    public void ResetParams() => _last = null;

    /// <summary>
    /// After a side story scene "a" ends, _last is (SideStoryCompleted, "a"): asking for
    /// SideStoryCompleted gives "a", asking for any other kind gives "".
    /// </summary>
    private string IdOf(Happening what) => _last is (Happening last, string id) && last == what ? id : "";

    private void Remember<T>(Func<T, object?> what) where T : IMessage => _heard.Add<T>(message => _last = what(message));
}
