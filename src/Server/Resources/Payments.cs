/*
 * Carries out one posted payment as a fixed row of steps, each left to the class that keeps that
 * kind of property, and answers the diamond balance left at the end. Absent parts are skipped, and
 * a Refusal keeps the later steps from running.
 */
using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.Story;
using Solvira.ApiTypes.User;

namespace Solvira.Server;

/// <summary>Payments together with what they bring. If a part of one is refused, none of it has happened.</summary>
internal static class Payments
{
    public static void Map(Endpoints endpoints) => endpoints.Post<PaymentRequest, PostDiamondSpendResponse>("/purchase/payment", Pay);

    private static PostDiamondSpendResponse Pay(Call call, PaymentRequest body)
    {
        foreach (PostDiamondSpendRequest change in body.diamonds ?? [])
            Diamonds.Change(call, change);
        // Totals come before the price, which is checked against them: with 50 coins saved, a
        // posted 120 and a change of -100, the player can pay and keeps 20.
        if (body.totals is { } totals)
            Balances.SetSeveral(call, totals);
        if ((body.coin, body.exp, body.energy) != default && !Balances.TryChange(call, body.coin, body.exp, body.energy))
            throw new Refusal(StatusCodes.Status409Conflict, "The player can't pay that.");
        foreach (ClaimElementRewardsRequest element in body.elements ?? [])
            Stock.Claim(call, element);
        foreach (CompletedQuest quest in body.quests ?? [])
            Progress.Complete(call, Refuse.Text(quest.Id), quest.Round, quest: true);
        if (body.data is { } documents)
            Documents.SaveSeveral(call, documents);
        return new() { balance = Diamonds.Balance(call) };
    }
}
