using Solvira.Core.Rewards.Common;

namespace Solvira.UI.Widgets;

/// <summary>One reward in a list: what it is and how many.</summary>
public sealed class BaseRewardItem(Node icon, Panel iconBackground, Label amountText) : Component
{
    public RewardItemConfig? Config { get; private set; }

    public void SetItemConfig(RewardItemConfig config)
    {
        Config = config;
        amountText.Text = $"{config.Amount:N0}";
        icon.DestroyChildren();
        if (config.RewardType != RewardType.ElementReward)
            icon.Add(new Node(config.RewardType.ToString()) { new Icon(RewardSlot.SignOf(config.RewardType)) });
        else if (config.ElementConfig?.GetIconComponent() is { } build)
            icon.Add(build());
    }

    /// <summary>An item that cannot be had now is pale and says no number.</summary>
    public void SetEnabled(bool value)
    {
        if (icon.Get<Animator>() is { } animator)
            animator.Enabled = value;
        iconBackground.Color = ColorUtils.FromHex(value ? "#FFEC99" : "#E4EAEF");
        amountText.Node.Active = value;
    }
}
