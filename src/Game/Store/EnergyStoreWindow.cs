using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Solvira.Home.Character;
using Solvira.Store;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Widgets;

namespace Solvira.Home.Windows;

/// <summary>Somebody of the café with the meal of the hour, and below it what else brings energy.</summary>
public sealed class EnergyStoreWindow : WindowBase, ITemplate
{
    private static readonly string[] Hosts = [ConstCharacterId.Ena, ConstCharacterId.Zeki];
    private static readonly string[] InviteFriendsBanners = ["luggage-tag", "mended-boots"];

    private readonly Label _limitedTimeText = new();
    private readonly Label _limitedTimeRewardText = new();
    private readonly Label _limitedTimeClaimText = new();
    private readonly Label _limitedTimeDialogueText = new();
    private readonly Picture _limitedTimeDialogueCharacterImage = new();
    private readonly Picture _inviteFriendsBannerImage = new() { Fit = PictureFit.Inside, TakesTouches = false };
    private readonly Node _claimButton;
    private readonly Node _watchAds = Kit.Column(0);
    private readonly Node _claimMultiple = Kit.Column(0);

    public EnergyStoreWindow() =>
        _claimButton = Kit.Button("ClaimButton", new Button(() => Tap(LimitedTimeAction)), Look.Main, 100, Kit.Text(_limitedTimeClaimText, Theme.SmallButton));

    public Action? PayDiamondsAction { get; set; }

    public Action? LimitedTimeAction { get; set; }

    public Action? InviteFriendsAction { get; set; }

    public Node EnergyIconPayDiamonds { get; } = Kit.Symbol(Sign.Energy, 92);

    public Node EnergyIconWatchAds { get; } = Kit.Symbol(Sign.Energy, 92);

    public Node EnergyIconLimitedTime { get; } = Kit.Symbol(Sign.Energy, 64);

    public static Node Build()
    {
        var window = new EnergyStoreWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Sheet(
            (LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.EnergyStoreTitle),
            window.CloseButton,
            window.Meal(),
            Offer(window.EnergyIconPayDiamonds, $"+{EnergyStorePresenter.ENERGY_IF_PAID_BY_DIAMONDS}", Kit.Price("PayDiamondsButton", new Button(() => window.Tap(window.PayDiamondsAction)), Sign.Diamond, $"{EnergyStorePresenter.DIAMOND_PRICE_TO_BUY_ENERGY}", Look.Calm, 100)),
            Offer(window.EnergyIconWatchAds, $"+{EnergyStorePresenter.ENERGY_IF_WATCH_ADS}", window._watchAds),
            window.InviteFriendsBanner()));
    }

    /// <param name="free">Brings some energy at any time.</param>
    /// <param name="multiple">Doubles the meal.</param>
    public void ShowAdverts(AdButton free, AdButton multiple)
    {
        _watchAds.Add(free.Build(Look.Calm, 100));
        _claimMultiple.Add(multiple.Build(Look.Calm, 100, "ClaimMultipleButton"));
    }

    public void SetLimitedTime(int startAM, int endAM, int startPM, int endPM) => _limitedTimeText.Text = LanguageSettingHelper.SwitchTextKey(
        Text(StoreUIKeys.EverydayLimitedTimeRewardAmPm),
        new Dictionary<string, string> { ["start_time_am"] = $"{startAM:D2}", ["end_time_am"] = $"{endAM:D2}", ["start_time_pm"] = $"{startPM:D2}", ["end_time_pm"] = $"{endPM:D2}" });

    public void SetLimitedTimeEnergyAmount(int amount) => _limitedTimeRewardText.Text = $"+{amount}";

    public void SetLimitedTimeClaimText(bool received, bool nowInLimitedTime)
    {
        _claimButton.Active = nowInLimitedTime;
        _claimMultiple.Active = nowInLimitedTime && !received;
        _limitedTimeClaimText.Text = Text(received ? StoreUIKeys.AfterReceive : StoreUIKeys.BeforeReceive);
        _claimButton.Get<ButtonLook>()!.Look = received ? Look.Off : Look.Main;
    }

    public void SetLimitedTimeDialogue(bool received, bool nowInLimitedTime)
    {
        string meal = Stage.Current.Clock.Now.Hour > 11 ? "pm" : "am";
        _limitedTimeDialogueText.Text = Text((nowInLimitedTime, received) switch
        {
            (true, false) => $"energy_store_dialogue_{GetRandom().Next(1, 5):D2}_{meal}",
            (true, true) => StoreUIKeys.EnergyStoreDialogueAfterReceive,
            _ => StoreUIKeys.EnergyStoreDialogueTimeOut,
        });
    }

    public void SetLimitedTimeCharacter() => AddressablesUtil.LoadAsset<Sprite>(
        Hosts[GetRandom().Next(Hosts.Length)] + "_sd_dialogue", sprite => _limitedTimeDialogueCharacterImage.Sprite = sprite);

    /// <summary>Draws the same all day long.</summary>
    private static Random GetRandom()
    {
        string day = Stage.Current.Clock.Now.ToString("yyyyMMdd", CultureInfo.InvariantCulture);
        return new(BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(day))));
    }

    protected override void Started()
    {
        base.Started();
        string banner = InviteFriendsBanners[Random.Shared.Next(InviteFriendsBanners.Length)];
        AddressablesUtil.LoadAsset<Sprite>("Stories/images/Popup/" + banner, sprite => _inviteFriendsBannerImage.Sprite = sprite);
    }

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, key);

    private static Node Offer(Node icon, string amount, Node button) =>
        Kit.Entry(Kit.Slot(new("Thing") { icon }, 130), Kit.Text(amount, Theme.Title), button);

    private Node Meal()
    {
        Node reward = Kit.Row(Gap.S, EnergyIconLimitedTime, Kit.Text(_limitedTimeRewardText, Theme.Title));
        Node claim = Kit.Row(Gap.S, Kit.Text(_limitedTimeText, Theme.Small, Theme.Quiet).Wide(), _claimButton, _claimMultiple);
        claim.Get<HorizontalGroup>()!.Align = Align.Middle;
        claim.Get<HorizontalGroup>()!.Padding = new Padding(Gap.S, 0, 0, 0);
        Node card = Kit.Card(Speech.Build(_limitedTimeDialogueCharacterImage, _limitedTimeDialogueText, reward), claim);
        (card.Get<VerticalGroup>()!.Padding, card.Get<VerticalGroup>()!.Spacing) = (Gap.S, Gap.S);
        return card;
    }

    /// <summary>All of it is one button.</summary>
    private Node InviteFriendsBanner()
    {
        Node banner = Kit.Entry(
            Kit.Slot(new("Thing") { _inviteFriendsBannerImage }, 130),
            Kit.Column(Gap.XS, Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.InviteTitle), Theme.Name), Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.InviteReward), Theme.Small, Theme.Quiet)));
        banner.Name = "InviteFriendsBanner";
        banner.Add(Kit.Symbol(Sign.Next, 40, Theme.Quiet));
        banner.Add(new Button(() => Tap(InviteFriendsAction)));
        return banner;
    }

    private void Tap(Action? action)
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        action?.Invoke();
    }
}
