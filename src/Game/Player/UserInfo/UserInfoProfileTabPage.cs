/*
 * Draws the player's profile page: name, level, experience, the rewards of the next level and the
 * state of the selected character. Values come in through the Set methods and taps go out as
 * events, so the page itself neither saves nor claims anything. A tap on the level button hides it
 * and raises an event; the listener then calls SetnExp after a failure or PlayRewardAnimation
 * after a success. While the celebration runs, a shared flag keeps the button hidden, and the
 * callback given to it must refresh the page to bring the button back.
 */
using Solvira.Core.Rewards.Common;
using Solvira.Home.Character;
using Solvira.UI;
using Solvira.UI.Effects;
using Solvira.UI.Widgets;

namespace Solvira.Home.Windows.UserInfo;

/// <summary>The player with their level, what the next one brings, and how the character at home is doing.</summary>
public sealed class UserInfoProfileTabPage
{
    private const float EffectTime = 3;

    /// <summary>
    /// This order is the order of the currencies in the reward row, whatever order the rewards
    /// arrive in.
    /// </summary>
    private static readonly RewardType[] Currencies = [RewardType.CoinReward, RewardType.EnergyReward, RewardType.DiamondReward, RewardType.DialogueTicketReward];

    private readonly Picture _userThumbImage = new();
    private readonly Label _userNameText = new();
    private readonly Button _genderButton;
    private readonly Label _userLevelText = new();
    private readonly Label _userExpText = new();
    private readonly Gauge _userExpSlider = new();
    private readonly Node _rewardRow = Kit.Row(Gap.S);
    private readonly Node _levelUpButton;
    private readonly Node _levelUpGlowEffect = new("Glow", Place.Fill(-6, -6, -6, -6)) { new LayoutElement { Ignored = true }, Surfaces.Ring(34) };
    private readonly Node _levelEffects = new("LevelEffects", Place.Middle(700, 300)) { new LayoutElement { Ignored = true }, ParticleEffects.MergePop(60) };
    private readonly Picture _selectedCharThumbImage = new();
    private readonly UserInfoStatus _affectionInfo = new(Sign.Heart);
    private readonly UserInfoStatus _hungerInfo = new(Sign.Hunger);
    private readonly UserInfoStatus _thirstInfo = new(Sign.Thirst);
    /// <summary>
    /// While this is true, SetnExp keeps the level button hidden even when the bar is full, and
    /// PlayRewardAnimation ignores further calls.
    /// </summary>
    private bool _isCelebrating;

    /// <summary>
    /// Both buttons are made here because a field initialiser cannot refer to instance methods or
    /// events. The gender button looks up its event at the tap, so listeners may join later.
    /// </summary>
    public UserInfoProfileTabPage()
    {
        _levelUpButton = Kit.Button("LevelUpButton", new Button(OnClickLevelUpButton), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.LevelUp));
        _genderButton = new(() => OnUserGenderChangeButtonClicked?.Invoke());
    }

    public event Action? OnUserNameEditButtonClicked;

    public event Action? OnUserGenderChangeButtonClicked;

    public event Action? OnLevelUpButtonClicked;

    /// <summary>
    /// A null, empty or blank name shows the NewInTown text instead. Only a name that the player
    /// has given is escaped.
    /// </summary>
    public void SetUserName(string? name) => _userNameText.Text = string.IsNullOrWhiteSpace(name) ? UnlockHint.Text(HomeUIKeys.NewInTown) : TextTags.Escape(name);

    /// <summary>The server allows a change now and then only.</summary>
    public void SetGenderChangeable(bool value) => _genderButton.Interactable = value;

    public void SetUserLevel(int level) => _userLevelText.Text = $"Lv. {level}";

    /// <summary>A full bar makes room for the button.</summary>
    public void SetnExp(int value, int required)
    {
        // Without a positive requirement the bar stays empty, which also avoids dividing by zero.
        // With 80 of 100 it gets 0.8 and the button stays hidden; with 120 of 100 it gets 1.2 and
        // the button may show.
        _userExpSlider.Value = required > 0 ? (float)value / required : 0;
        _userExpText.Text = $"{value:N0} / {required:N0}";
        _levelUpButton.Active = _levelUpGlowEffect.Active = value >= required && !_isCelebrating;
    }

    public void SetThirst(float value) => _thirstInfo.Init(value, 100);

    public void SetHunger(float value) => _hungerInfo.Init(value, 100);

    public void SetAffection(float value) => _affectionInfo.Init(value, 100);

    public void SetAffectionLevel(int level) => _affectionInfo.SetStatsLevel(level);

    public void SetSelectedCharThumbImage(Sprite? image) => _selectedCharThumbImage.Sprite = image;

    public void SetUserThumbImage(Sprite? image) => _userThumbImage.Sprite = image;

    /// <summary>Shows what a new level brings: one amount of each currency, the last in the list, and then all things for the board.</summary>
    public void SetRewards(IReadOnlyList<RewardItemConfig> rewards)
    {
        _rewardRow.DestroyChildren();
        // For each currency the last entry wins, and a currency without one gives null, which
        // OfType drops. Coins of 100 and then 200, tickets of 0 and one element give two slots:
        // 200 coins and the element. Other reward types get no slot.
        IEnumerable<RewardItemConfig> currencies = Currencies.Select(type => rewards.LastOrDefault(reward => reward.RewardType == type)).OfType<RewardItemConfig>();
        foreach (RewardItemConfig reward in currencies.Where(static reward => reward.Amount > 0).Concat(rewards.Where(static reward => reward.RewardType == RewardType.ElementReward)))
            _rewardRow.Add(UserInfoLevelUpReward.Build(reward));
    }

    /// <summary>
    /// The presenter pays from this list, so a reward that SetRewards leaves out is not paid
    /// either. The items keep their config even after the row is rebuilt.
    /// </summary>
    public List<UserInfoLevelUpReward> GetRewardItems() => _rewardRow.GetAll<UserInfoLevelUpReward>();

    /// <summary>Celebrates for a moment. The next level can be claimed after it.</summary>
    public void PlayRewardAnimation(Action ended)
    {
        // A call during a running celebration is dropped together with its callback.
        if (!_isCelebrating)
            Celebrate(ended).Forget();
    }

    internal Node Build()
    {
        _levelEffects.Active = false;
        _levelUpButton.Add(_levelUpGlowEffect);
        return Kit.Column(Gap.L, PlayerCard(), Kit.Section((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.LevelRewards), _rewardRow), _levelUpButton, CharacterCard(), _levelEffects);
    }

    private Node PlayerCard()
    {
        Node name = Kit.Row(
            Gap.XS,
            Kit.Text(_userNameText, Theme.Title).Wide(),
            Kit.Disc("GenderButton", _genderButton, Sign.Swap, size: 76),
            Kit.Disc("NameButton", new Button(() => OnUserNameEditButtonClicked?.Invoke()), Sign.Pencil, size: 76));
        Node level = Kit.Row(Gap.S, Kit.Amount(Sign.Experience, _userLevelText, Theme.Name), Kit.Space(), Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.Experience), Theme.Small, Theme.Quiet), Kit.Text(_userExpText, Theme.Label, Theme.Quiet));
        return Kit.Entry(Kit.Face(_userThumbImage, Theme.Well, 200), Kit.Column(Gap.S, name, level, Kit.Progress(_userExpSlider)));
    }

    private Node CharacterCard() => Kit.Entry(
        Kit.Face(_selectedCharThumbImage, Theme.Well, 200), Kit.Column(Gap.S, _affectionInfo.Build(), _hungerInfo.Build(), _thirstInfo.Build()));

    /// <summary>A second tap would claim a second time.</summary>
    private void OnClickLevelUpButton()
    {
        // Only SetnExp shows the button again, so the listener has to call it even when the claim
        // fails.
        _levelUpButton.Active = _levelUpGlowEffect.Active = false;
        OnLevelUpButtonClicked?.Invoke();
    }

    private async Task Celebrate(Action ended)
    {
        _isCelebrating = _levelEffects.Active = true;
        await Wait.Seconds(EffectTime);
        // The flag must fall before the callback, which leads to SetnExp; otherwise a bar that is
        // still full would not bring the button back.
        _isCelebrating = false;
        // The page may be gone after the wait, and then the callback is not called.
        if (!_levelEffects.IsAlive)
            return;
        _levelEffects.Active = false;
        ended();
    }
}

/// <summary>Something that a new level brings.</summary>
public sealed class UserInfoLevelUpReward(RewardItemConfig config) : Component
{
    public RewardItemConfig Config => config;

    public int Amount => config.Amount;

    /// <summary>
    /// This is the slot itself, which is destroyed when SetRewards rebuilds the row, so check that
    /// it is alive before using it after a wait.
    /// </summary>
    public Node ImageRect => Node;

    internal static Node Build(RewardItemConfig config)
    {
        Node slot = RewardSlot.Build(config);
        slot.Add(new UserInfoLevelUpReward(config));
        return slot;
    }
}

/// <summary>A need or a feeling with its bar, which turns red when it is low.</summary>
public sealed class UserInfoStatus(Sign sign)
{
    private readonly Gauge _statsSlider = new();
    private readonly Label _statsText = new();
    private readonly Label _statsLevelText = new();

    public float CurrentValue { get; private set; }

    public float ValueMax { get; private set; }

    public void Init(float currentValue, float valueMax)
    {
        (CurrentValue, ValueMax) = (currentValue, valueMax);
        // The casts cut off fractions, so 79.9 of 100 reads 79/100, while the bar below still uses
        // the exact value.
        _statsText.Text = $"{(int)currentValue:N0}/{(int)valueMax}";
        // Made for dark glass, these colours glare on paper.
        _statsSlider.Color = CharacterStatusPanel.GetStatusTextColor(currentValue).Mix(Theme.Ink, .34f);
        // The bar takes a share, 0.45 for 45 of 100, so the maximum must not be zero. The colour
        // above goes by the bare value instead, and the page passes 100 as the maximum each time.
        _statsSlider.Value = currentValue / valueMax;
    }

    /// <summary>
    /// A level of zero or less leaves the label empty. The page sets a level for affection only.
    /// </summary>
    public void SetStatsLevel(int level) => _statsLevelText.Text = level > 0 ? $"Lv.{level}" : "";

    internal Node Build()
    {
        Node bar = Kit.Progress(_statsSlider).Wide().At(Place.MiddleRow(22));
        Node numbers = Kit.Text(_statsText, Theme.Label, Theme.Quiet, TextAlign.Right);
        // All bars end at the same place.
        numbers.Add(new LayoutElement { MinWidth = 140 });
        return Kit.Row(Gap.S, Kit.Symbol(sign, 44, Theme.Quiet), bar, Kit.Text(_statsLevelText, Theme.Label), numbers);
    }
}
