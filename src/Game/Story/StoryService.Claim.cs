/*
 * Claims the reward of a quest group: one request carries elements, tickets, diamonds and the
 * other resources, then the group is marked completed and the local balances are raised. An
 * HttpRequestException that ResourcePosts doesn't keep leaves the method before the group is
 * marked, so the group stays unclaimed.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.User;
using Solvira.Core.Rewards.Common;
using Solvira.Core.UserData;
using Solvira.Store;

namespace Solvira.Core.Story;

public sealed partial class StoryService
{
    [Introduce]
    private IUserResourceService UserResourceService { get; set; } = null!;

    /// <summary>Without a connection the group counts as claimed all the same, and the server pays as soon as it can be told.</summary>
    private async Task Claim(string mainGroupId, IReadOnlyList<RewardItemConfig> rewards, int exp)
    {
        // Read once before the await, so that the request and the completion mark name the same
        // round.
        int round = RoundOf(mainGroupId);
        int tickets = Sum(RewardType.DialogueTicketReward), diamonds = Sum(RewardType.DiamondReward);
        var claim = new ClaimedQuests
        {
            Id = mainGroupId,
            Round = round,
            Elements =
            [
                .. rewards.Where(reward => reward.ElementConfig != null)
                    .Select(reward => new ClaimElementRewardsRequest { element_id = reward.ElementConfig!.Id, element_name = reward.ElementConfig.Name, amount = reward.Amount }),
            ],
            Tickets = tickets == 0 ? null : new() { method = nameof(PaymentMethod.Reward), product_id = mainGroupId, amount = tickets },
            Diamonds = diamonds == 0 ? null : new() { spend_type = nameof(DiamondSpendType.QuestReward), amount = diamonds },
            Resources = UserResourceModel.AddTogether(Sum(RewardType.CoinReward), exp, Sum(RewardType.EnergyReward)),
        };
        // Stays true when a kept post throws, so being offline does not lead to a fetch.
        bool paid = true;
        try
        {
            paid = await Posts.Send(claim) is true;
        }
        catch (HttpRequestException error) when (ResourcePosts.IsKept(error))
        {
            Log.Warning($"'{mainGroupId}' is claimed when the server can be reached. {error.Message}");
        }

        MarkQuestCompleted(mainGroupId, round);
        UserResourceModel.AddDialogueTicket(tickets);
        UserResourceModel.Diamond.Value += diamonds;
        // Any answer but true ends here: the group stays marked, and the resources are fetched
        // after the local additions.
        if (!paid)
            await UserResourceService.FetchUserResources();

        int Sum(RewardType type) => rewards.Where(reward => reward.RewardType == type).Sum(reward => reward.Amount);
    }
}
