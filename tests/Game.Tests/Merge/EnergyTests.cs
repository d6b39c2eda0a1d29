/*
 * Checks that energy returns by the clock, one point every 300 seconds up to a cap of 100, both
 * set by the constructor. The constructor also listens for StartChargingMessage and keeps the
 * latest remaining time in _next, where -1 means that nothing is charging. Time passes in three
 * ways: a start time in the past, Rig.Advance and SkipTimeMessage.
 */
using Solvira.Core;
using Tavrel.Core.Services;
using Tavrel.Game.Messages;

namespace Solvira.Game.Tests.Merge;

public sealed class EnergyTests : BoardTest
{
    private long _next;

    public EnergyTests()
    {
        ((ConfigsService)Configs).Use(ConfigsReader.Read() with { GameConfig = new() { EnergyCap = 100, EnergyRestoreTime = 300 } });
        Bus.AddListener<StartChargingMessage>(message => _next = message.RemainingTime);
    }

    [Fact]
    public void Energy_comes_back_while_the_player_is_away()
    {
        Player.Energy.Value = 97;
        // 700 seconds are two points and 100 seconds over: 97 becomes 99, with 200 seconds left to
        // the next.
        Player.EnergyRestoringStartTime = Rig.Clock.UtcNow.ToUnixTimeSeconds() - 700;
        Rig.InFrame(DiContainer.Get<IEnergyService>()!.CheckEnergyTimer);
        Assert.Equal(99, Player.Energy.Value);
        Assert.InRange(_next, 199, 200);
        Rig.Advance(202);
        Assert.Equal((100, -1, -1), (Player.Energy.Value, _next, Player.EnergyRestoringStartTime));
    }

    [Fact]
    public void What_is_left_of_a_time_skip_counts_once()
    {
        Player.Energy.Value = 100;
        Player.Energy.Value = 90;
        Assert.InRange(_next, 297, 300);
        Rig.InFrame(() => Bus.Fire(new SkipTimeMessage { Seconds = 700 }));
        Assert.Equal(92, Player.Energy.Value);
        Assert.InRange(_next, 197, 200);
        // Spending while the timer already runs must not start it anew, so _next stays near 200.
        Player.Energy.Value--;
        Assert.InRange(_next, 197, 200);
        // More than the cap is never taken away.
        Player.Energy.Value = 250;
        Rig.InFrame(() => Bus.Fire(new SkipTimeMessage { Seconds = 7000 }));
        Assert.Equal(250, Player.Energy.Value);
    }
}
