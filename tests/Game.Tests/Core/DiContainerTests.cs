/*
 * Tests how DiContainer creates, fills, starts, updates and drops services. The container is
 * static, so it is cleared before and after each test. It creates First and Second itself, and
 * they have no way to get a list from the test; therefore they write their steps into the static
 * Heard.
 */
using Solvira.Core;

namespace Solvira.Game.Tests.Core;

public sealed class DiContainerTests : IDisposable
{
    private static readonly List<string> Heard = [];

    public DiContainerTests()
    {
        // The container is cleared first, so that anything its old instances write on their way
        // out is wiped with the rest.
        DiContainer.Clear();
        Heard.Clear();
    }

    private interface IFirst;

    private interface ISecond;

    private interface IOther;

    public void Dispose() => DiContainer.Clear();

    [Fact]
    public void Services_are_filled_and_started_dependencies_first()
    {
        DiContainer.RegisterInterfacesFor<First>().AsSingleton();
        DiContainer.RegisterInterfacesFor<Second>().AsSingleton();
        // Instances are made at registration; filling and starting wait for PostProcess.
        Assert.Equal(["new First", "new Second"], Heard);
        DiContainer.PostProcess();
        // They need each other: the one reached second starts first and sees the other one unfinished.
        Assert.Equal(["new First", "new Second", "start Second", "start First"], Heard);
        Assert.Same(DiContainer.Get<IFirst>(), ((Second)DiContainer.Get<ISecond>()!).First);
        Assert.Same(DiContainer.Get<ISecond>(), ((First)DiContainer.Get<IFirst>()!).Second);
        // A second pass starts nobody again, so the list stays at its four entries.
        DiContainer.PostProcess();
        Assert.Equal(4, Heard.Count);
    }

    [Fact]
    public void A_key_holds_one_binding_for_a_type()
    {
        DiContainer.RegisterInterfacesFor<First>().AsSingleton();
        DiContainer.RegisterInterfacesFor<First>("Game").AsSingleton();
        // Without a name the key is the empty string, which First already holds. The registration
        // itself throws, before any AsSingleton, while the one under "Game" is separate and has
        // its own instance.
        var error = Assert.Throws<InvalidOperationException>(() => DiContainer.RegisterInterfacesFor<First>());
        Assert.Equal("Container already has dependency with key '': IFirst -> First", error.Message);
        Assert.NotSame(DiContainer.Get<IFirst>(), DiContainer.Get<IFirst>("Game"));
    }

    [Fact]
    public void Dropping_a_binding_stops_its_instance_and_leaves_the_others_usable()
    {
        DiContainer.RegisterInterfacesFor<Second>().AsSingleton();
        DiContainer.RegisterInterfacesFor<First>().AsSingleton();
        DiContainer.PostProcess();
        DiContainer.Update();
        var before = DiContainer.Get<ISecond>();
        DiContainer.Drop<ISecond>();
        DiContainer.Update();
        // A tick from the second Update would stand behind "end Second", so the dropped instance
        // is no longer updated.
        Assert.Equal(["tick", "end Second"], Heard[^2..]);
        // Second also stands for IOther, which must not hand out the instance that has just been
        // ended.
        Assert.NotSame(before, DiContainer.Get<IOther>());
        Assert.Null(DiContainer.Get<ISecond>());
    }

    private sealed class First : IFirst, IInitializable
    {
        public First() => Heard.Add("new First");

        /// <summary>
        /// Marked on a property with a private setter here and on a field in Second, so both kinds
        /// of member get filled.
        /// </summary>
        [Introduce]
        public ISecond Second { get; private set; } = null!;

        public void Initialize() => Heard.Add("start First");
    }

    private sealed class Second : ISecond, IOther, IInitializable, IUpdatable, IDisposable
    {
        [Introduce]
        public IFirst First = null!;

        public Second() => Heard.Add("new Second");

        public void Initialize() => Heard.Add("start Second");

        public void Update() => Heard.Add("tick");

        public void Dispose() => Heard.Add("end Second");
    }
}
