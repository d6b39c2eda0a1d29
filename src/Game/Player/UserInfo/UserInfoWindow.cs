/*
 * Connects the player's window to the live models and carries out what is tapped in it. The
 * window's Build puts two pages under a pair of tabs; the presenter then listens to their events,
 * follows the models and fills the profile page, while the character page is filled when it is
 * first opened. A level-up reads the shown rewards, claims the level on the server, starts the
 * celebration and pays the rewards one by one as it plays. The window can close during any of
 * these waits, so the pages are touched only after checking IsValid, while paying goes on without
 * them.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core.Rewards.Common;
using Solvira.Core.Rewards.LevelUpRewards;
using Solvira.Core.UserData;
using Solvira.Home.Character;
using Solvira.Home.Windows.HelpPopup;
using Solvira.Home.Windows.UserGenderChangePanel;
using Solvira.Net;
using Solvira.Store;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Effects;
using Solvira.UI.Popups;
using Tavrel.Game;
using Tavrel.Game.Commands;

namespace Solvira.Home.Windows.UserInfo;

/// <summary>Shows the player how far they are, pays what a new level brings, and tells with whom they can talk.</summary>
public sealed class UserInfoPresenter : WindowPresenter<UserInfoWindow, WindowModel>
{
    private const int NameLimit = 20;

    /// <summary>
    /// Holds what FollowPlayer subscribes to. Clearing it with the window keeps later changes in
    /// the models from reaching pages that are gone.
    /// </summary>
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    private static UserResourceModel Resources => DiContainer.Get<UserResourceModel>()!;

    private static IUserResourceSaveService Saves => DiContainer.Get<IUserResourceSaveService>()!;

    private static IUserProfileService Profile => DiContainer.Get<IUserProfileService>()!;

    private UserInfoProfileTabPage ProfilePage => View.ProfilePage;

    protected override void OnInitialize(IWindowArgs? args)
    {
        ProfilePage.OnUserNameEditButtonClicked += InputUserName;
        ProfilePage.OnUserGenderChangeButtonClicked += OnUserGenderChangeButtonClicked;
        ProfilePage.OnLevelUpButtonClicked += () => OnLevelUpButtonClicked().Forget();
        View.CharacterPageOpened += () => InitializeCharacterTabPage().Forget();
        FollowPlayer();
        InitializeProfileTabPage();
    }

    protected override void OnDestroyWindow() => _heard.Clear();

    private void FollowPlayer()
    {
        CommonStatusModel needs = DiContainer.Get<CommonStatusModel>()!;
        CharacterStatusModel character = DiContainer.Get<CharacterStatusModel>()!;
        _heard.Follow(Resources.Level, ProfilePage.SetUserLevel);
        // The requirement is read at the moment the experience changes. If it changes alone, the
        // bar follows at the next InitializeProfileTabPage.
        _heard.Follow(Resources.Experience, experience => ProfilePage.SetnExp(experience, Resources.ExpRequired.Value));
        _heard.Follow(needs.Thirst, ProfilePage.SetThirst);
        _heard.Follow(needs.Hunger, ProfilePage.SetHunger);
        _heard.Follow(character.Affection, ProfilePage.SetAffection);
        _heard.Follow(character.AffectionLevel, ProfilePage.SetAffectionLevel);
        // A saved gender can change both the picture and whether another change is allowed, so
        // both are shown anew.
        _heard.Add<UserGenderChangedMessage>(_ => ShowPlayer());
    }

    /// <summary>
    /// Runs when the window opens and again as the end of the celebration. The second run puts the
    /// next rewards in the row and, through SetnExp, lets the level button return if the bar is
    /// full again.
    /// </summary>
    private void InitializeProfileTabPage()
    {
        ProfilePage.SetRewards(DiContainer.Get<ILevelUpRewardsService>()!.GetCurrentRewards());
        ProfilePage.SetUserName(Profile.UserName);
        ProfilePage.SetnExp(Resources.Experience.Value, Resources.ExpRequired.Value);
        Show(AddressableKeyFormatter.GetCharacterThumbnailImageKey(DiContainer.Get<ICharacterStatusService>()!.CharacterId), ProfilePage.SetSelectedCharThumbImage);
        ShowPlayer();
    }

    private void ShowPlayer()
    {
        ProfilePage.SetGenderChangeable(Profile.IsGenderChangeAvailable);
        Show($"user_{Profile.UserGenderString}_sd_thumbnail", ProfilePage.SetUserThumbImage);
    }

    /// <summary>
    /// The picture may arrive after the window has closed, and is then dropped.
    /// </summary>
    private void Show(string key, Action<Sprite?> show) => AddressablesUtil.LoadAsset<Sprite>(key, sprite =>
    {
        if (IsValid)
            show(sprite);
    });

    private void InputUserName()
    {
        // A null or empty name is replaced by a suggestion. Confirming that suggestion unchanged
        // still saves it, because Rename compares it with the profile and not with this text.
        string name = Profile.UserName is { Length: > 0 } known ? known : UnlockHint.Text(HomeUIKeys.Rena);
        WindowSystem.OpenOnce(new InputPopupArgs
        {
            Message = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.SystemMessage, SystemMessageKeys.InputUserName),
            DefaultValue = name,
            CharacterLimit = NameLimit,
            OnClickConfirm = text => Rename(text).Forget(),
        });
    }

    private async Task Rename(string name)
    {
        if (name == Profile.UserName)
            return;
        await Profile.SaveUserName(name);
        // Shows the name that the profile holds after the save, not the text that was typed.
        if (IsValid)
            ProfilePage.SetUserName(Profile.UserName);
    }

    private void OnUserGenderChangeButtonClicked()
    {
        // The button's state dates from the last ShowPlayer, so the permission is checked again at
        // the tap.
        if (Profile.IsGenderChangeAvailable)
            WindowSystem.OpenOnce(new UserGenderChangePanelArgs());
    }

    /// <summary>The server raises the level; what the page promised is paid then, whether or not it is still open.</summary>
    private async Task OnLevelUpButtonClicked()
    {
        // Rewards and level are read before the claim, since the claim can raise the level and the
        // celebration ends by rebuilding the row. If the level reads 4 here, the tickets are
        // booked under "level_4".
        List<UserInfoLevelUpReward> rewards = ProfilePage.GetRewardItems();
        int level = Resources.Level.Value;
        if (!await ClaimLevelUp())
        {
            // The tap has hidden the button, and this brings it back so that the player can try
            // again.
            if (IsValid)
                ProfilePage.SetnExp(Resources.Experience.Value, Resources.ExpRequired.Value);
            return;
        }

        if (IsValid)
        {
            AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
            // This is not awaited, so paying runs beside the celebration. Experience that changes
            // in the meantime cannot bring the button back early.
            ProfilePage.PlayRewardAnimation(InitializeProfileTabPage);
        }

        foreach (UserInfoLevelUpReward reward in rewards)
        {
            await Pay(reward.Config, level);
            // The slot can vanish while the payment is awaited, either with the window or when the
            // celebration rebuilds the row. The reward is paid all the same and only the effect is
            // left out.
            if (IsValid && reward.ImageRect.IsAlive)
                LetFly(reward);
        }

        await Saves.SaveEnergyImmediately();
        // The open board needs refreshing only when the merge game is the current scene and an
        // element was among the rewards.
        if (SceneLoader.GetCurrentSceneType() == SceneType.MergeGame && rewards.Exists(static reward => reward.Config.RewardType == RewardType.ElementReward))
        {
            // The server's stock is shown, so it must know the board's first.
            await DiContainerGame.Get<IGameSaveService>()!.SaveAllNow();
            await PrepareStockCommand.RefreshOpenBoard();
        }
    }

    private static async Task<bool> ClaimLevelUp()
    {
        try
        {
            // The save goes first and shares the catch below, so if the connection fails here no
            // claim is sent.
            await Saves.SaveEnergyImmediately();
            return await DiContainer.Get<IUserResourceService>()!.ClaimLevelUp();
        }
        catch (HttpRequestException)
        {
            await DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindowWithKey(HomeUIKeys.ServerNetworkError, LOCALIZATION_DATA_TABLE.HomeUI);
            // False makes the caller show the level button again and pay nothing.
            return false;
        }
    }

    /// <summary>Without a connection, what the server has to give comes later, and must not hold up the rest.</summary>
    private static async Task Pay(RewardItemConfig reward, int level)
    {
        try
        {
            // Tickets are posted to the server before they are added here. A connection error in
            // the post skips the adding as well, but the caller's loop still goes on to the next
            // reward.
            if (reward.RewardType == RewardType.DialogueTicketReward)
                await DiContainer.Get<ResourcePosts>()!.Send(new DialogueTicketPurchaseRequest { method = nameof(PaymentMethod.Reward), product_id = $"level_{level}", amount = reward.Amount });
            await Resources.AddReward(reward, DiamondSpendType.LevelUpReward);
        }
        catch (HttpRequestException error)
        {
            Log.Warning($"Part of what level {level} pays is still to come. {error.Message}");
        }
    }

    private static void LetFly(UserInfoLevelUpReward reward) => DiContainer.Get<IEffectsFactory>()!.CreateEffect<RewardEffect>(
        reward.ImageRect, new RewardEffectParameters { RewardType = reward.Config.RewardType, Amount = reward.Amount, Element = reward.Config.ElementConfig }, null);

    /// <summary>Asks once a window how much has been said to whom.</summary>
    private async Task InitializeCharacterTabPage()
    {
        if (View.CharacterPage.IsInitialized)
            return;
        // Set before the wait, so that opening the tab again during loading does not start a
        // second round. Show only appends entries, and a second call would list everybody twice.
        View.CharacterPage.IsInitialized = true;
        IReadOnlyDictionary<string, int> counts = new Dictionary<string, int>();
        // If the answer is null, the empty dictionary stays, and each open character is shown with
        // a count of zero.
        await LoadingManager.ShowSubLoading(async () => counts = await DiContainer.Get<IApiRepository>()!.GetChatCountAll() ?? counts);
        if (IsValid)
            View.CharacterPage.Show(counts);
    }
}

/// <summary>The player's own page, and one with everybody in it.</summary>
public sealed class UserInfoWindow : WindowBase, ITemplate
{
    /// <summary>Called whenever the page with the characters is opened.</summary>
    public event Action? CharacterPageOpened;

    internal UserInfoProfileTabPage ProfilePage { get; } = new();

    internal UserInfoCharacterTabPage CharacterPage { get; } = new();

    public static Node Build()
    {
        var window = new UserInfoWindow { CloseButton = new Button() };
        Node profile = window.ProfilePage.Build(), characters = window.CharacterPage.Build();
        // Matches the profile tab, which starts switched on.
        characters.Active = false;
        var title = new Label(UnlockHint.Text(HomeUIKeys.UserInfoTitle));
        var pages = new ToggleGroup();
        // This one toggle switches both pages. The profile tab has no handler of its own: choosing
        // it makes the group switch this toggle off, and the call with false brings the profile
        // page back.
        var open = new Toggle(isOn =>
        {
            (characters.Active, profile.Active) = (isOn, !isOn);
            title.Text = UnlockHint.Text(isOn ? HomeUIKeys.UserInfoCharacters : HomeUIKeys.UserInfoTitle);
            if (isOn)
                window.CharacterPageOpened?.Invoke();
        })
        { Group = pages };
        Node sheet = Kit.Sheet(title, window.CloseButton, profile, characters).Explains("character-status");
        sheet.Add(pages);
        return Kit.Popup(window, Kit.Tabbed(
            sheet,
            Kit.Tab("ProfileTab", new Toggle { Group = pages, IsOn = true }, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.UserInfoProfile)),
            Kit.Tab("CharacterTab", open, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.UserInfoCharacters))));
    }
}
