/*
 * Lays out four balances in a strip at the top left, with flexible space between them. Energy and
 * tickets are written by subscriptions to the player's model, while the labels for coins and
 * diamonds are handed to TopResourcePanel.
 */
using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Widgets;

namespace Solvira.Home;

/// <summary>What the player has, in one strip.</summary>
public static class TopRow
{
    public static Node Build()
    {
        Label energy = new(), coins = new(), diamonds = new(), tickets = new();
        UserResourceModel player = DiContainer.Get<UserResourceModel>()!;
        player.Energy.Subscribe(count => energy.Text = $"{count}", true);
        player.DialogueTicket.Subscribe(count => tickets.Text = $"{count}", true);
        Node row = Kit.Row(0, Balance(Sign.Energy, energy), Kit.Space(), Balance(Sign.Coin, coins), Kit.Space(), Balance(Sign.Diamond, diamonds), Kit.Space(), Balance(Sign.Ticket, tickets))
            .On(Surfaces.Glass(38), new Padding(28, 0)).At(Place.TopLeft(Gap.L, 36, 876, 76));
        row.Add(new TopResourcePanel(coins, diamonds));
        return row;
    }

    /// <summary>
    /// The with expression changes a copy, so Theme.Label keeps its size elsewhere.
    /// </summary>
    private static Node Balance(Sign sign, Label amount) => Kit.Amount(sign, amount, Theme.Label with { Size = 36 }, Theme.OnDark);
}
