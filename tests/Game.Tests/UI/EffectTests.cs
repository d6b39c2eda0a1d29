/*
 * Checks the visual effects of the board and the rewards by creating them through the factory and
 * advancing a simulated stage to chosen moments of their course. The constructor connects an empty
 * asset catalogue, loads the configs, registers factory and manager and adds a Ticker, which
 * passes each frame on to the container. Tests put nodes or board elements on the stage, record
 * callbacks in a shared list and compare its order with positions, busy flags and drawing orders.
 * Many checks come in the middle of an effect, so the time steps depend on the effects' durations.
 */
using Solvira.Core;
using Solvira.Core.Rewards.Common;
using Solvira.Core.Utils;
using Solvira.Testing;
using Solvira.UI.Effects;
using Solvira.UI.Widgets;
using Tavrel.Core.Services;
using Tavrel.Game.Enums;
using Tavrel.Game.Helpers;

namespace Solvira.Game.Tests.UI;

public sealed class EffectTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly string _content = Directory.CreateTempSubdirectory("solvira-content-").FullName;
    private readonly IEffectsFactory _effects;
    private readonly IEffectsManager _manager;
    private readonly List<string> _heard = [];

    public EffectTests()
    {
        // An empty catalogue lets the asset system initialize without any bundles; effects then
        // have to manage without prefabs.
        File.WriteAllBytes(Path.Combine(_content, Catalogue.FileName), new Catalogue([], []).Write());
        AddressablesUtil.Connect(_content, null);
        DiContainer.Clear();
        DiContainer.RegisterInterfacesFor<ConfigsService>().AsSingleton();
        // The configs are loaded before the services that follow are registered and resolved.
        DiContainer.Get<IConfigsService>()!.Load();
        DiContainer.Register<RewardTargetModel>().AsSingleton();
        DiContainer.RegisterInterfacesFor<EffectsFactory>().AsSingleton();
        DiContainer.RegisterInterfacesFor<EffectsManager>().AsSingleton();
        DiContainer.PostProcess();
        _effects = DiContainer.Get<IEffectsFactory>()!;
        _manager = DiContainer.Get<IEffectsManager>()!;
        // Without a component that updates the container, its services would get no frames from
        // this stage and effects would stand still.
        _rig.Stage.Root.Add(new Node("Services") { new Ticker() });
    }

    public void Dispose()
    {
        DiContainer.Clear();
        AddressablesUtil.Connect(_content, null);
        Directory.Delete(_content, true);
        _rig.Dispose();
    }

    /// <summary>
    /// The coin rows fit one icon for each full hundred, with at least one and at most 50: 250
    /// gives 2, 99 still gives 1, and 10,000 gives 50 instead of 100. An amount of zero still shows
    /// one icon.
    /// </summary>
    [Theory]
    [InlineData(RewardType.CoinReward, 250, 2)]
    [InlineData(RewardType.CoinReward, 99, 1)]
    [InlineData(RewardType.CoinReward, 10_000, 50)]
    [InlineData(RewardType.EnergyReward, 100, 20)]
    [InlineData(RewardType.DiamondReward, 0, 1)]
    public void A_reward_is_a_handful_of_icons(RewardType type, int amount, int icons) =>
        Assert.Equal(icons, RewardEffect.GetIconCount(type, amount));

    [Fact]
    public void Coins_fly_into_the_foremost_counter_and_end()
    {
        // Two counters carry the same tag. The one added later lies in front and must be the
        // target.
        PutCounter(100);
        Node counter = PutCounter(700);
        Node chest = _rig.Stage.Root.With(new Node("Chest", Place.BottomLeft(400, 300, 100, 100)));
        var reward = new RewardEffectParameters { Amount = 250, OnAnimationStart = () => _heard.Add("start"), OnAnimationEnd = () => _heard.Add("end") };
        // No icon prefab exists here, yet the flight below must still show its two coins.
        Assert.Null(_effects.GetRewardIconPrefab(RewardType.CoinReward));
        Assert.True(_rig.Await(AddressablesUtil.InitializeAsync));
        _rig.Advance(.1);
        _effects.CreateEffect<RewardEffect>(chest, reward, () => _heard.Add("finished"));
        Node flight = _rig.Stage.Root.Find("Flight")!;
        // The flight's node sits on the target from the start, while its children, the coins,
        // begin near the chest.
        Assert.Equal((2, counter.WorldCenter), (flight.Children.Count, flight.WorldPosition));
        _rig.Advance(.4);
        Assert.All(flight.Children, coin => Assert.True(Vector2.Distance(coin.WorldPosition, chest.WorldCenter) < 150 && coin.Scale.X > .7f));
        // The chest goes away in mid-flight, and the coins must still arrive.
        chest.DestroyNow();
        _rig.Advance(.95);
        Assert.All(flight.Children, coin => Assert.Equal(counter.WorldCenter.X, coin.WorldPosition.X, .5f));
        // At 1.35 seconds the coins have reached the counter's X, but neither ending has been
        // reported yet.
        Assert.Equal(["start"], _heard);
        _rig.Advance(.8);
        // The parameters' own end callback comes before the one given to CreateEffect.
        Assert.Equal(["start", "end", "finished"], _heard);
        Assert.Equal((false, false), (flight.IsAlive, _manager.IsEffectExist));
    }

    [Fact]
    public void A_jump_comes_back_and_a_flight_arrives()
    {
        BoardElement element = PutElement(300);
        Vector2 home = element.RectTransform.WorldPosition;
        _effects.CreateEffect<JumpEffectWithPresenter>(element, null, () => _heard.Add("jumped"));
        // Checked before any frame has passed: creating the effect marks the element busy and
        // lifts it above the others at once.
        Assert.Equal((true, FieldRenderSortingOrders.Effect), (element.IsBusy, element.Canvas!.Order));
        _rig.Advance(.2);
        Assert.True(element.RectTransform.WorldPosition.Y > home.Y + 40);
        _rig.Advance(.4);
        // Compared exactly, so the effect has to put back the position, scale and drawing order it
        // found, not merely come close.
        Assert.Equal((home, Vector2.One, false, FieldRenderSortingOrders.Default), (element.RectTransform.WorldPosition, element.RectTransform.Scale, element.IsBusy, element.Canvas.Order));

        var there = new Vector2(900, 1000);
        // With no panel named, the second vector is the goal.
        _effects.CreateEffect<MoveEffectWithPresenter>(element, new MoveEffectParameters(home, there, HudPanelType.None, null), () => _heard.Add("moved"));
        _rig.Advance(.6);
        Assert.True(Vector2.Distance(there, element.RectTransform.WorldPosition) < .01f);
        Node stock = _rig.Stage.Root.With(new Node("Stock", Place.TopLeft(40, 40, 100, 100)));
        HudTargets.AddTarget(HudPanelType.ElementStock, stock);
        // Both vectors are the element's present place, so it can only reach the stock through the
        // target registered for the panel.
        _effects.CreateEffect<MoveToUiEffectWithPresenter>(element, new MoveEffectParameters(there, there, HudPanelType.ElementStock, null), () => _heard.Add("stored"));
        _rig.Advance(.7);
        Assert.True(Vector2.Distance(stock.WorldCenter, element.RectTransform.WorldPosition) < .5f);
        Assert.Equal(["jumped", "moved", "stored"], _heard);
        // Three effects have ended, but only two of them asked the element to check the orders.
        Assert.Equal((2, false), (element.OrderChecks, _manager.IsEffectExist));
    }

    [Fact]
    public void An_element_is_pulled_into_one_that_moves()
    {
        BoardElement from = PutElement(200), to = PutElement(800);
        _effects.CreateEffect<MagnetMergeEffectWithPresenter>(from, new MagnetMergeEffectParameters(to), () => _heard.Add("merged"));
        _rig.Advance(.3);
        // Both partners are held busy while the pull lasts, not just the one that moves.
        Assert.True(from.IsBusy && to.IsBusy);
        Assert.Equal(12, _rig.Stage.Root.GetBelow<WorldLine>()!.Count);
        _rig.Picture("magnet-merge").Dispose();
        // The target shifts by 90 while the pull is on. The exact comparison after it shows that
        // the effect follows the target and does not aim at its first position.
        to.RectTransform.Position += new Vector2(0, 90);
        _rig.Advance(.25);
        Assert.Equal(to.RectTransform.WorldPosition, from.RectTransform.WorldPosition);
        Assert.Equal(["merged"], _heard);
        Assert.False(from.IsBusy || to.IsBusy);
        // The line and the particles may outlast the merge callback, so they are looked for only
        // after another 1.1 seconds.
        _rig.Advance(1.1);
        Assert.Null(_rig.Stage.Root.GetBelow<WorldLine>());
        Assert.Null(_rig.Stage.Root.GetBelow<Particles>());
    }

    [Fact]
    public void An_element_whose_partner_vanishes_goes_home()
    {
        BoardElement from = PutElement(200), to = PutElement(800);
        Vector2 home = from.RectTransform.WorldPosition;
        _effects.CreateEffect<MagnetMergeEffectWithPresenter>(from, new MagnetMergeEffectParameters(to), () => _heard.Add("over"));
        _rig.Advance(.3);
        // Losing the partner must still end the effect: the callback comes, and the element
        // returns exactly home, full size and free.
        to.RectTransform.DestroyNow();
        _rig.Advance(.05);
        Assert.Equal(["over"], _heard);
        Assert.Equal((home, Vector2.One, false), (from.RectTransform.WorldPosition, from.RectTransform.Scale, from.IsBusy));
        Assert.Null(_rig.Stage.Root.GetBelow<WorldLine>());
    }

    [Fact]
    public void Smoke_hides_an_element_that_goes_back_to_its_pool()
    {
        BoardElement element = PutElement(300);
        _effects.CreateEffect<PoofSmokeEffectWithPresenter>(element, null, () => _heard.Add("gone"));
        var smoke = _rig.Stage.Root.GetBelow<Particles>()!;
        Assert.True(smoke.Node.Get<Canvas>()!.Order >= FieldRenderSortingOrders.Default);
        // Switching the node off stands for its return to the pool. The effect ends early, but the
        // smoke stays and plays out on its own.
        element.RectTransform.Active = false;
        _rig.Advance(.1);
        Assert.Equal(["gone"], _heard);
        Assert.True(smoke.Count > 0 && !element.IsBusy && !_manager.IsEffectExist);
        _rig.Advance(1);
        Assert.False(smoke.IsAlive);
    }

    [Fact]
    public void A_text_rises_and_the_next_effect_misses_no_frame()
    {
        Node cell = _rig.Stage.Root.With(new Node("Cell", Place.BottomLeft(400, 600, 100, 100)));
        _effects.CreateEffect<FloatingTextEffect>(cell, new FloatingTextEffectParameters { Text = "+Exp 5" }, () => _heard.Add("read"));
        BoardElement gone = PutElement(100), jumping = PutElement(300);
        // The order of creation matters. This effect loses its node before the first frame and is
        // removed during the update, and the jump created after it must still move in that same
        // frame.
        _effects.CreateEffect<JumpEffect>(gone.RectTransform, null, () => _heard.Add("gone"));
        _effects.CreateEffect<JumpEffect>(jumping.RectTransform, null, null);
        gone.RectTransform.DestroyNow();
        float before = jumping.RectTransform.WorldPosition.Y;
        // One frame at 60 a second, the least time in which a skipped update would show.
        _rig.Advance(1 / 60d);
        Assert.Equal(["gone"], _heard);
        Assert.True(jumping.RectTransform.WorldPosition.Y > before);
        _rig.Advance(1.1);
        Node text = _rig.Stage.Root.Find("FloatingTextEffect")!;
        // At about 1.12 seconds the text has risen and is fading but still exists; half a second
        // later it must be gone.
        Assert.True(text.WorldPosition.Y > 750 && text.Alpha < 1);
        _rig.Advance(.5);
        Assert.False(text.IsAlive || _manager.IsEffectExist);
    }

    private Node PutCounter(float x)
    {
        Node counter = _rig.Stage.Root.With(new Node("Counter", Place.TopLeft(x, 20, 60, 60)));
        // Coins find their goal by this tag, not by the node's name.
        counter.Tag = RewardTargetModel.TAG_COIN_ICON;
        return counter;
    }

    private BoardElement PutElement(float x) => new(_rig.Stage.Root.With(new Node("Element", Place.At(new(0, 0), 120, 120, x, 500))
    {
        // BoardElement reads its canvas from the node, and effects change this order and put it
        // back.
        new Canvas { Order = FieldRenderSortingOrders.Default },
        new Panel { Color = SKColors.Teal },
    }));

    private sealed class Ticker : Component
    {
        protected override void Update() => DiContainer.Update();
    }
}
