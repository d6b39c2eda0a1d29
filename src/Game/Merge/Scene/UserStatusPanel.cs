/*
 * Builds the round badge with the player's face and keeps it up to date. Build makes the pictures
 * and labels and hands the same objects to the component and to the tree, so what the component
 * changes is what is seen. Started subscribes to the level, the experience and the readiness to
 * level up, and listens for another character being chosen; Destroyed takes all of that back.
 */
using Solvira.Core.UserData;
using Solvira.Home.Windows.UserInfo;
using Solvira.UI;
using Solvira.UI.Animation;

namespace Tavrel.Game.UI.CharacterStatus;

/// <summary>A picture that fills up.</summary>
public sealed class ProgressBar(Picture progressBar) : Component
{
    /// <param name="value">1 is full.</param>
    public void SetValue(float value) => progressBar.FillAmount = value;
}

/// <summary>The chosen character's face, with the player's level and a ring of experience around it.</summary>
public sealed class UserStatusPanel(Picture profileImage, Node levelUpGlowEffect, Node levelUp, Label levelText, ProgressBar expProgressBar) : Component
{
    private const float Size = 104;
    /// <summary>
    /// Width left free around the face, which is therefore 104 - 2 * 9 = 86 across; the glow uses
    /// the same width as a negative inset.
    /// </summary>
    private const float Ring = 9;

    private readonly IMessageBus _messageBus = DiContainer.Get<IMessageBus>()!;
    private readonly CharacterStatusModel _characterStatusModel = DiContainer.Get<CharacterStatusModel>()!;
    private readonly UserResourceModel _userResourceModel = DiContainer.Get<UserResourceModel>()!;

    public static Node Build()
    {
        // The fill takes no touches, so that a press on the ring still reaches the button in the
        // same place.
        Picture face = new(), fill = new(Surfaces.Disc(Theme.Gold)) { FillFrom = FillFrom.Clockwise, TakesTouches = false };
        Node glow = new("Glow", Place.Fill(-Ring, -Ring, -Ring, -Ring)) { Surfaces.Ring(Size) };
        Label level = new();
        var progress = new ProgressBar(fill);
        Node levelUp = new("LevelUp", Place.Bottom(-18, 150, 44))
        {
            new Panel { Color = Theme.Gold, Radius = 22, TakesTouches = false },
            Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.LevelUp), Theme.Tiny, Theme.Shade, TextAlign.Center),
        };
        return new Node("UserStatusPanel", Place.TopRight(Gap.M, 24, Size, Size))
        {
            new Panel { Color = Theme.Shade.Strong(.66f), Radius = Size / 2 },
            new Button(OnClickStatus),
            new UserStatusPanel(face, glow, levelUp, level, progress),
            glow,
            new Node("Experience") { fill, progress },
            Kit.Face(face, Theme.Well, Size - 2 * Ring),
            new Node("Level", Place.Bottom(-14, 84, 36)) { new Panel { Color = Theme.Shade, Radius = 18, TakesTouches = false }, Kit.Text(level, Theme.Tiny with { Size = 24 }, Theme.OnDark, TextAlign.Center) },
            levelUp,
        };
    }

    public static void OnClickStatus() => DiContainer.Get<IWindowSystem>()!.Open<UserInfoPresenter>().Forget();

    protected override void Started()
    {
        _messageBus.AddListener<SelectCharacterMessage>(OnSelectCharacterChanged);
        _userResourceModel.Level.Subscribe(ShowLevel, true);
        _userResourceModel.ReadyToLevelUp.Subscribe(ShowReady, true);
        _userResourceModel.Experience.Subscribe(ShowExperience, true);
        // The message tells only of later choices, so the present character is shown once by hand.
        ShowFace(_characterStatusModel.CharacterId);
    }

    protected override void Destroyed()
    {
        // The same methods must be named here as in Started, or the models would go on calling a
        // panel that is gone.
        _messageBus.RemoveListener<SelectCharacterMessage>(OnSelectCharacterChanged);
        _userResourceModel.Level.Unsubscribe(ShowLevel);
        _userResourceModel.ReadyToLevelUp.Unsubscribe(ShowReady);
        _userResourceModel.Experience.Unsubscribe(ShowExperience);
    }

    private void OnSelectCharacterChanged(SelectCharacterMessage message) => ShowFace(message.CharacterId);

    private void ShowFace(string? characterId)
    {
        // Without an id the picture is emptied. Otherwise it changes only when the asset arrives,
        // and an asset that comes as null leaves the present face in place.
        if (string.IsNullOrEmpty(characterId))
            profileImage.Sprite = null;
        else
            AddressablesUtil.LoadAsset<Sprite>(AddressableKeyFormatter.GetCharacterThumbnailImageKey(characterId), face => profileImage.Sprite = face ?? profileImage.Sprite);
    }

    private void ShowLevel(int level) => levelText.Text = $"Lv. {level}";

    private void ShowReady(bool isReady)
    {
        levelUpGlowEffect.Active = levelUp.Active = isReady;
        IUIAnimationManager animations = DiContainer.Get<IUIAnimationManager>()!;
        // The old loop is cancelled first in both cases: when ready it keeps a second one from
        // running on the same node, and when not ready it ends the notice.
        animations.CancelAll(levelUp, true);
        if (isReady)
            animations.Register(DiContainer.Get<IUIAnimationFactory>()!.Create(UIAnimationType.CompleteNotify_Loop, levelUp), true);
    }

    private void ShowExperience(int experience)
    {
        // With nothing required the bar stays as it was, which avoids dividing by zero. The cast
        // keeps the fraction: 30 of 120 gives .25.
        if (_userResourceModel.ExpRequired.Value > 0)
            expProgressBar.SetValue((float)experience / _userResourceModel.ExpRequired.Value);
    }
}
