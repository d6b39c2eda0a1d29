using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Game.Tests.Home;
using Solvira.Home.Dialogue;

namespace Solvira.Game.Tests.Chat;

public sealed class ChatTests : HomeTest
{
    [Fact]
    public void Three_taps_lead_from_the_quest_to_an_answer()
    {
        StoryPoint point = StoryPoint.Before("story_01_021");
        GoTo(point with { Stories = [.. point.Stories, "story_01_021"] });
        List<StoryQuestCompleteMessage> done = Hear<StoryQuestCompleteMessage>();
        int tickets = Get<UserResourceModel>().DialogueTicket.Value;
        Rig.Advance(1);
        Rig.Until(() => Rig.CanTap("QuestButton"));
        Rig.Tap("QuestButton");
        Rig.Until(() => Rig.CanTap("ShortcutButton"));
        Rig.Tap("ShortcutButton");
        Rig.Until(() => Rig.CanTap("SendButton"));
        Rig.Advance(1);
        Rig.Picture("chat-2").Dispose();
        Rig.Tap("SendButton");
        Rig.Until(() => Rig.Stage.Root.GetAll<ChatBubble>().Count == 2);
        Rig.Until(() => done.Count == 1);
        Rig.Advance(3);
        Rig.Picture("chat-3").Dispose();
        Assert.Equal(tickets - 1, Get<UserResourceModel>().DialogueTicket.Value);
    }
}
