/*
 * Tests the order in which MessageBus calls its listeners, and what happens when they fail or when
 * the list changes during a message. Listeners write into _heard, which the tests compare as a
 * whole.
 */
using Solvira.Core;
using Solvira.Core.Messages;

namespace Solvira.Game.Tests.Core;

public class MessageBusTests
{
    private readonly MessageBus _bus = new();
    private readonly List<string> _heard = [];

    public MessageBusTests() => _bus.Initialize();

    [Fact]
    public void Listeners_hear_in_order_and_a_failing_one_stops_nobody()
    {
        _bus.AddListener<News>(_ => _heard.Add("a"));
        _bus.AddListener<News>(_ => throw new InvalidOperationException("a broken listener"));
        _bus.AddListener<News>(Twice);
        _bus.AddListener<News>(Twice);
        _bus.Fire(new News());
        Assert.Equal(["a", "b", "b"], _heard);
        // Twice was added two times and heard two times; one removal takes away one of them, so a
        // single "b" follows.
        _bus.RemoveListener<News>(Twice);
        _bus.Fire(new News());
        Assert.Equal(["a", "b", "b", "a", "b"], _heard);
    }

    [Fact]
    public void Changes_during_a_message_count_at_once_for_those_who_leave_and_later_for_those_who_come()
    {
        _bus.AddListener<News>(First);
        _bus.AddListener<News>(Twice);
        _bus.Fire(new News());
        Assert.Equal(["first"], _heard);
        _bus.Fire(new News());
        Assert.Equal(["first", "late"], _heard);

        // Runs while the message is under way: Twice, next in line, is no longer called, and the
        // late listener waits for the next message.
        void First(News news)
        {
            _heard.Add("first");
            _bus.RemoveListener<News>(First);
            _bus.RemoveListener<News>(Twice);
            _bus.AddListener<News>(_ => _heard.Add("late"));
        }
    }

    [Fact]
    public void A_message_made_by_the_bus_is_new_for_each_listener()
    {
        _bus.AddListener<News>(news => _heard.Add((news.Count++).ToString()));
        _bus.AddListener<News>(news => _heard.Add((news.Count++).ToString()));
        // Without an instance each listener gets a News of its own and reads 0. The instance fired
        // next is shared, so the second listener reads 1.
        _bus.Fire<News>();
        _bus.Fire(new News());
        Assert.Equal(["0", "0", "0", "1"], _heard);
    }

    private void Twice(News news) => _heard.Add("b");

    private sealed class News : IMessage
    {
        public int Count;
    }
}
