/*
 * Builds the status area of the home screen and keeps it in step with the models behind it. Build
 * makes the panel, lays its labels and pictures out in a node tree and puts the panel component
 * into that same tree. Started then follows the character, common and resource values, and listens
 * for a newly chosen character, a new user name or a change of language; Destroyed lets go of
 * them. Data flows from the models and messages into the labels, while a tap goes the other way
 * and opens the user info window.
 */
using Solvira.Core.UserData;
using Solvira.Home.Windows.UserInfo;
using Solvira.UI;
using Solvira.UI.Animation;
using Solvira.UI.Widgets;

namespace Solvira.Home.Character;

/// <summary>How the character on the screen is doing, and below that the player with their level.</summary>
public sealed class CharacterStatusPanel : Component
{
    private readonly Label _characterNameText = new();
    private readonly Label _userNameText = new();
    private readonly Label _levelText = new();
    private readonly Label _thirstText = new();
    private readonly Label _hungerText = new();
    private readonly Label _affectionText = new();
    private readonly Label _affectionLevelText = new();
    private readonly Picture _profileImage = new();
    private readonly Node _levelUpGlowEffect = new("Glow", Place.Fill(-6, -6, -6, -6)) { Surfaces.Ring(66) };
    private readonly Node _profileImageRect;
    private readonly ProgressBar _expProgressBar;
    private readonly Gauge _experience = new();
    private readonly Label _experienceText = new();
    private readonly Node _experienceNumbers;
    private readonly Node _levelUp = Kit.Row(6, Kit.Symbol(Sign.Up, 28, Theme.Shade), Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.LevelUp), Theme.Label, Theme.Shade)).On(new Panel { Color = Theme.Gold, Radius = 20 }, new(14, 4));
    /// <summary>
    /// Collects the message and value subscriptions made in Started, so that one Clear in Destroyed
    /// ends them together. The language event is not among them and has to be removed by hand.
    /// </summary>
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    private CharacterStatusPanel()
    {
        // The bar gets the same gauge and label that Build places on the screen, so setting its
        // value changes what is drawn there.
        _expProgressBar = new(_experience, _experienceText);
        _experienceNumbers = Kit.Text(_experienceText, Theme.Tiny with { Size = 26 }, Theme.OnDarkQuiet);
        _profileImageRect = Kit.Face(_profileImage, SKColor.Parse("#b9d3bc"), 120).At(Place.TopLeft(16, 22, 120, 120));
        _profileImageRect.Tag = RewardTargetModel.TAG_CHARACTER_PROFILE_ICON;
    }

    private static UserResourceModel Resources => DiContainer.Get<UserResourceModel>()!;

    private static CharacterStatusModel Character => DiContainer.Get<CharacterStatusModel>()!;

    private static CommonStatusModel Common => DiContainer.Get<CommonStatusModel>()!;

    public static Node Build()
    {
        var panel = new CharacterStatusPanel();
        Node character = Kit.Row(
            14,
            Kit.Text(panel._characterNameText, Theme.Name, Theme.OnDark).Wide(),
            Value(Sign.Thirst, panel._thirstText),
            Value(Sign.Hunger, panel._hungerText),
            Value(Sign.Heart, panel._affectionText),
            Kit.Text(panel._affectionLevelText, Theme.Tiny, Theme.OnDarkQuiet));
        character.Get<HorizontalGroup>()!.Align = Align.Middle;
        Node level = new("Level", Place.Middle(86, 36)) { new Panel { Color = Theme.Gold, Radius = 18 }, Kit.Text(panel._levelText, Theme.Tiny, Theme.Shade, TextAlign.Center) };
        Node player = Kit.Row(Gap.S, level, Kit.Text(panel._userNameText, Theme.Label, Theme.OnDark).Wide(), panel._experienceNumbers, panel._levelUp);
        player.Get<HorizontalGroup>()!.Align = Align.Middle;
        Node experience = Kit.Progress(panel._experience, 10);
        experience.Get<Panel>()!.Color = Theme.OnDark.Strong(.25f);
        experience.Add(panel._expProgressBar);
        // The glow's box is the portrait's box grown by 6 on each side: 16 - 6 = 10, 22 - 6 = 16
        // and 120 + 12 = 132. The text column starts at 152, clear of the portrait, which ends at
        // 16 + 120 = 136. Change these numbers together.
        return new("CharacterStatusPanel", Place.TopLeft(Gap.L, 132, 620, 164))
        {
            Surfaces.Glass(44),
            new Button(panel.OnClickStatus),
            panel,
            Kit.Column(10, character.At(Place.TopRow(0, 52)), player.At(Place.TopRow(0, 44)), experience).At(Place.Fill(152, 14, 28, 14)),
            panel._profileImageRect,
            panel._levelUpGlowEffect.At(Place.TopLeft(10, 16, 132, 132)),
        };
    }

    public void OnClickStatus() => DiContainer.Get<IWindowSystem>()!.OpenOnce<UserInfoPresenter>();

    /// <summary>
    /// The bounds are tested from the top and belong to the higher band: 29.9 is red, 30 and 69.9
    /// are yellow, and 70 is green.
    /// </summary>
    public static SKColor GetStatusTextColor(float statusValue) => statusValue switch
    {
        < 30 => ColorUtils.Red,
        < 70 => ColorUtils.Yellow,
        _ => ColorUtils.Green,
    };

    public void SetExpProgress(double exp, double expRequired)
    {
        // Without a positive requirement there is no fraction to work out, so the bar keeps what
        // it showed before. Otherwise 50 of 200 gives .25 and the text "50 / 200".
        if (expRequired > 0)
            _expProgressBar.SetValue((float)(exp / expRequired), 0, $"{exp:N0} / {expRequired:N0}");
    }

    protected override void Started()
    {
        _heard.Add<SelectCharacterMessage>(OnSelectCharacterChanged);
        _heard.Add<UserNameChangedMessage>(OnUserNameChanged);
        LanguageSettingHelper.OnLanguageChanged += OnLanguageChanged;
        // Called by hand to fill in both names and the portrait for the first time. The argument
        // is not used, so an empty one will do.
        OnLanguageChanged("");
        _heard.Follow(Common.Thirst, thirst => Show(_thirstText, thirst));
        _heard.Follow(Common.Hunger, hunger => Show(_hungerText, hunger));
        _heard.Follow(Character.Affection, affection => Show(_affectionText, affection));
        _heard.Follow(Character.AffectionLevel, level => _affectionLevelText.Text = $"Lv.{level}");
        _heard.Follow(Resources.Level, level => _levelText.Text = $"Lv. {level}");
        _heard.Follow(Resources.ReadyToLevelUp, OnReadyToLevelUpChanged);
        // Experience is what sets off the redraw, and the requirement is read at that moment, so
        // it must already be right for the new level when experience changes.
        _heard.Follow(Resources.Experience, experience => SetExpProgress(experience, Resources.ExpRequired.Value));
        ShowPortrait(Character.CharacterId);
    }

    protected override void Destroyed()
    {
        // The event is static and would otherwise hold on to the panel and call it after it is
        // gone.
        LanguageSettingHelper.OnLanguageChanged -= OnLanguageChanged;
        _heard.Clear();
    }

    private static Node Value(Sign sign, Label label) => Kit.Row(6, Kit.Symbol(sign, 34, Theme.OnDarkQuiet), Kit.Text(label, Theme.Label));

    private static void Show(Label text, float value)
    {
        text.Text = $"{value:F0}";
        // The colour comes from the exact value and not from the rounded text, so 29.6 reads "30"
        // but is still red.
        text.Color = GetStatusTextColor(value);
    }

    private void OnReadyToLevelUpChanged(bool isReady)
    {
        (_levelUpGlowEffect.Active, _levelUp.Active, _experienceNumbers.Active) = (isReady, isReady, !isReady);
        IUIAnimationManager animations = DiContainer.Get<IUIAnimationManager>()!;
        // Being ready can be reported again while the loop is running, so it is registered only if
        // the badge has none yet. The badge and the experience numbers take turns in the same row,
        // which is why one is hidden when the other is shown.
        if (!isReady)
            animations.CancelAll(_levelUp, true);
        else if (!animations.IsCommandRegistered(_levelUp))
            animations.Register(DiContainer.Get<IUIAnimationFactory>()!.Create(UIAnimationType.CompleteNotify_Loop, _levelUp), true);
    }

    private void OnSelectCharacterChanged(SelectCharacterMessage message) => ShowPortrait(message.CharacterId);

    private void OnLanguageChanged(string language)
    {
        // Both names are localized or fall back to a localized text, so a new language means
        // looking them up again from their sources.
        ShowName(DiContainer.Get<IUserProfileService>()!.UserName);
        ShowPortrait(Character.CharacterId);
    }

    private void OnUserNameChanged(UserNameChangedMessage message) => ShowName(message.UserName);

    /// <summary>The story asks for the name only after a while.</summary>
    private void ShowName(string? name) =>
        _userNameText.Text = string.IsNullOrWhiteSpace(name) ? LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.NewInTown) : TextTags.Escape(name);

    private void ShowPortrait(string? characterId)
    {
        // Without an id both name and picture are cleared. With one, the name changes at once but
        // the picture only when the load calls back, so the former portrait stays until then.
        _characterNameText.Text = string.IsNullOrEmpty(characterId) ? "" : LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, characterId);
        if (string.IsNullOrEmpty(characterId))
            _profileImage.Sprite = null;
        else
            AddressablesUtil.LoadAsset<Sprite>(AddressableKeyFormatter.GetCharacterThumbnailImageKey(characterId), sprite => _profileImage.Sprite = sprite);
    }
}
