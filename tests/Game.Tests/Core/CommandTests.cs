/*
 * Tests the ways in which CommandManager runs its commands: all at once, queued, and queued with
 * an await. Each Work writes its name when executed and ends when the test calls End, while the
 * Finished event writes "finished", so the one list _heard shows the order of it all.
 */
using Solvira.Core.Commands;

namespace Solvira.Game.Tests.Core;

public class CommandTests
{
    private readonly CommandManager _manager = new();
    private readonly List<string> _heard = [];

    public CommandTests() => _manager.Finished += _ => _heard.Add("finished");

    [Fact]
    public void A_batch_ends_with_its_last_command()
    {
        Work[] works = [new(_heard, "a"), new(_heard, "b"), new(_heard, "c")];
        Array.ForEach(works, _manager.Add);
        _manager.RunSimultaneously();
        Assert.Equal(["a", "b", "c"], _heard);
        // Ended out of order: with b and a done, c alone keeps the batch running.
        works[1].End();
        works[0].End();
        Assert.True(_manager.Executing);
        works[2].End();
        Assert.Equal(["a", "b", "c", "finished"], _heard);
        Assert.False(_manager.Executing);
        // The batch is used up; a command started again would stand behind "finished".
        _manager.RunSimultaneously();
        Assert.Equal("finished", _heard[^1]);
    }

    [Fact]
    public void A_queue_starts_each_command_when_the_one_before_has_finished()
    {
        Work[] works = [new(_heard, "a"), new(_heard, "b")];
        Array.ForEach(works, _manager.Add);
        _manager.Run();
        // A second Run while a is at work must not start b early.
        _manager.Run();
        Assert.Equal(["a"], _heard);
        works[0].End();
        works[1].End();
        Assert.Equal(["a", "b", "finished"], _heard);
    }

    [Fact]
    public async Task An_awaited_queue_passes_over_failing_commands()
    {
        _manager.Add(new Work(_heard, "a"));
        _manager.Add(new Work(_heard, null));
        _manager.Add(new Work(_heard, "c"));
        // Nobody calls End here, so the awaited queue goes on as soon as Execute returns or
        // throws.
        await _manager.RunAsync();
        Assert.Equal(["a", "c", "finished"], _heard);
        Assert.Equal(3, _manager.CommandCount);
    }

    private sealed class Work(List<string> heard, string? name) : Command
    {
        public override void Execute() => heard.Add(name ?? throw new InvalidOperationException("a broken command"));

        public void End() => Finish();
    }
}
