/*
 * Builds the strip that shows energy, coins, diamonds and tickets. Build makes the labels, sets
 * them in one row and hands them to the components that keep them current: EnergyComponent,
 * TopResourcePanel and this class, which itself looks after only the ticket count, from Started
 * until Destroyed. Tapping the energy part opens the energy store.
 */
using Solvira.Core.UserData;
using Solvira.Home.Windows;

namespace Solvira.UI.Widgets;

/// <summary>What the player has, in one strip. Rewards fly to its icons.</summary>
public sealed class BalanceStrip(Label ticketText) : Component
{
    private readonly UserResourceModel _resources = DiContainer.Get<UserResourceModel>()!;

    public static Node Build()
    {
        Label energy = new(), coins = new(), diamonds = new(), tickets = new(), energyLeft = new();
        Node timer = Kit.Text(energyLeft, Theme.Tiny, Theme.OnDarkQuiet);
        Node energyButton = Kit.Row(12, Balance(Sign.Energy, energy, RewardTargetModel.TAG_ENERGY_ICON), timer);
        energyButton.Name = "EnergyButton";
        energyButton.Add(new Button(OpenEnergyStore));
        Node row = Kit.Row(0,
            energyButton, Kit.Space(),
            Balance(Sign.Coin, coins, RewardTargetModel.TAG_COIN_ICON), Kit.Space(),
            Balance(Sign.Diamond, diamonds, RewardTargetModel.TAG_DIAMOND_ICON), Kit.Space(),
            Balance(Sign.Ticket, tickets, RewardTargetModel.TAG_DIALOGUE_TICKET_ICON));
        // The timer goes along as a node, so that EnergyComponent can hide it together with its
        // countdown text.
        row.Add(new EnergyComponent(energy, timer, energyLeft));
        row.Add(new TopResourcePanel(coins, diamonds));
        row.Add(new BalanceStrip(tickets));
        return row.On(Surfaces.Glass(38), new Padding(28, 0)).At(Place.TopLeft(Gap.L, 36, 876, 76));
    }

    protected override void Started() => _resources.DialogueTicket.Subscribe(ShowTickets, true);

    protected override void Destroyed() => _resources.DialogueTicket.Unsubscribe(ShowTickets);

    private static Node Balance(Sign sign, Label amount, string tag)
    {
        Node balance = Kit.Amount(sign, amount, Theme.Label with { Size = 36 }, Theme.OnDark);
        // The tag sits on the icon's own node, not on the whole balance: RewardTargetModel looks
        // nodes up by tag and takes their position as the place to which rewards fly.
        balance.GetBelow<Icon>()!.Node.Tag = tag;
        return balance;
    }

    private static void OpenEnergyStore() => DiContainer.Get<IWindowSystem>()!.OpenOnce<EnergyStorePresenter>();

    private void ShowTickets(int count) => ticketText.Text = $"{count}";
}
