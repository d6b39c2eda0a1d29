/*
 * Checks three widgets on a simulated stage: a countdown to the next energy point, a list that
 * folds in and out, and a panel that sizes itself to its rows. Each test builds its own node tree
 * and either advances the rig's clock or calls the widget directly. Only the energy test needs the
 * static container, which it fills itself and Dispose empties.
 */
using Solvira.Core;
using Solvira.Core.UserData;
using Solvira.Testing;
using Solvira.UI.Fitters;
using Solvira.UI.Widgets;
using Tavrel.Core.Services;
using Tavrel.Game.Messages;

namespace Solvira.Game.Tests.UI;

public sealed class WidgetTests : IDisposable
{
    private readonly Rig _rig = new();

    public void Dispose()
    {
        _rig.Dispose();
        DiContainer.Clear();
    }

    [Fact]
    public void Energy_counts_down_to_its_next_point()
    {
        // The container is static, so anything left in it has to go before the services are bound.
        DiContainer.Clear();
        DiContainer.RegisterInterfacesFor<MessageBus>().AsSingleton();
        DiContainer.RegisterInterfacesFor<Energy>().AsSingleton();
        DiContainer.Register<UserResourceModel>().AsSingleton(new UserResourceModel());
        DiContainer.PostProcess();
        IMessageBus bus = DiContainer.Get<IMessageBus>()!;
        int restored = 0;
        bus.AddListener<EnergyRestoredMessage>(_ => restored++);
        var time = new Label();
        Node timer = new("Timer") { time };
        _rig.Stage.Scenes.Open(new Node("Home") { new EnergyComponent(new Label(), timer, time), timer });
        _rig.Advance(.1);

        // 65 seconds read as 01:05, and after 3.05 seconds 62 are left, shown as 01:02.
        _rig.Do(() => bus.Fire(new StartChargingMessage { RemainingTime = 65 }));
        Assert.Equal("01:05", time.Text);
        _rig.Advance(3.05);
        Assert.Equal("01:02", time.Text);
        // The new message replaces the running countdown. 70 seconds outlast both the 2 new ones
        // and the 62 old ones, so a count of one proves that the old countdown no longer runs.
        _rig.Do(() => bus.Fire(new StartChargingMessage { RemainingTime = 2 }));
        _rig.Advance(70);
        Assert.Equal(1, restored);
        // A negative time means that nothing is charging, and the timer is hidden before Fire
        // returns.
        bus.Fire(new StartChargingMessage { RemainingTime = -1 });
        Assert.False(timer.Active);
    }

    [Fact]
    public void A_list_folds_out_and_turns_round_half_way()
    {
        var button = new Button();
        Node items = new("Items") { new VerticalGroup { Spacing = 10 }, new Node("A", Place.Top(0, 100, 100)), new Node("B", Place.Top(0, 100, 100)) };
        Node background = new("Background", Place.Top(0, 200, 0)) { items };
        _rig.Stage.Scenes.Open(new Node("Home") { background, new DropdownButton(button, background, items) });
        _rig.Advance(.1);
        Assert.Equal(0, background.Height);
        button.Click();
        _rig.Advance(.1);
        float half = background.Height;
        // Fully open, the list is 210 high: two rows of 100 and one gap of 10. Anything from 1 to
        // 209 is therefore still on its way.
        Assert.InRange(half, 1, 209);
        button.Click();
        _rig.Advance(.02);
        // The second click turns the movement round from the height reached; a jump to either end
        // would fall outside this range.
        Assert.InRange(background.Height, 1, half);
        button.Click();
        _rig.Advance(.5);
        Assert.Equal(210, background.Height);
    }

    /// <summary>
    /// The height is made of rows, gaps and an offset of 10. Two rows give 200 + 20 + 10 = 230, and
    /// four give 400 + 3 * 10 + 10 = 440, as the gap narrows with the count. With no row the panel
    /// is hidden and keeps its 500.
    /// </summary>
    [Theory]
    [InlineData(0, 500, false)]
    [InlineData(1, 110, true)]
    [InlineData(2, 230, true)] // two of four stand further apart than four would
    [InlineData(4, 440, true)]
    public void A_panel_follows_the_elements_in_it(int active, float height, bool shown)
    {
        Node panel = new("Panel", Place.Middle(100, 500));
        var fitter = new RectFitter { Rect = panel, Vertical = new FittedAxis { Fits = true, Offset = 10, ChangesSpaceWithCount = true, SpaceMin = 10, SpaceMax = 30 } };
        for (int i = 0; i < 4; i++)
            fitter.Vertical.Elements.Add(panel.With(new Node("Row" + i, Place.Top(0, 100, 100))));
        for (int i = active; i < 4; i++)
            fitter.Vertical.Elements[i].Active = false;
        // The fitter is connected to itself, so Fit has to end even when the connections form a
        // circle.
        fitter.ConnectedFitters.Add(fitter);
        panel.Add(fitter);
        _rig.Stage.Root.Add(panel);
        fitter.Fit();
        Assert.Equal((height, shown), (panel.Height, panel.Active));
    }

    /// <summary>
    /// Only CheckEnergyTimer may be called; the other members throw, so a widget that came to use
    /// them would fail the test.
    /// </summary>
    private sealed class Energy : IEnergyService
    {
        public DateTime LatestEnergyStoreWindowForceOpenedTime => throw new NotSupportedException();

        public void SetLatestEnergyStoreWindowForceOpenedTimeAtNow() => throw new NotSupportedException();

        public void CheckEnergyTimer()
        {
        }
    }
}
