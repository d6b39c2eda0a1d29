/*
 * Gives each order of NpcOrderServiceModel a card among the children of its node. Loading and
 * updates only add what is missing; a card leaves when its order is refreshed, or by itself once
 * it is claimed.
 */
using Tavrel.Game.Services;

namespace Tavrel.Game.UI.Orders;

/// <summary>The neighbours who wait above the board.</summary>
public sealed class NpcOrderPanelComponent : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    /// <summary>
    /// Looks through the children anew at each read. Destroyed cards are left out, and so are
    /// children without the component.
    /// </summary>
    private IEnumerable<NpcOrderItemComponent> Items => Node.Children.Where(static child => child.IsAlive).Select(static child => child.Get<NpcOrderItemComponent>()).OfType<NpcOrderItemComponent>();

    public void InstantiateMissingNpcOrders()
    {
        // With orders A, B and C and cards for A and C, only B is built, and it is added at the
        // end. Running this twice therefore adds nothing twice.
        HashSet<INpcOrderItem> shown = [.. Items.Select(static item => item.NpcOrder)];
        foreach (INpcOrderItem order in DiContainerGame.Get<NpcOrderServiceModel>()!.Orders.Where(order => !shown.Contains(order)))
            Node.Add(NpcOrderItemComponent.Build(order));
    }

    protected override void Started()
    {
        _heard.Add<LoadedGameMessage>(_ => InstantiateMissingNpcOrders());
        _heard.Add<NpcOrderUpdatedMessage>(_ => InstantiateMissingNpcOrders());
        _heard.Add<NpcOrderRefreshedMessage>(message => Items.FirstOrDefault(item => item.NpcOrder == message.Order)?.Node.Destroy());
    }

    protected override void Destroyed() => _heard.Clear();
}
