/*
 * Shows a popup with two cards, on which the player chooses whether they are spoken of as female
 * or male. The presenter copies its arguments into the model, fills the window with the present
 * answer and the other one, and listens to the window's event. A tap travels from the card's
 * button through that event to the presenter, which ignores locked cards and either saves at once
 * or asks for confirmation first. Both ways end in the same save, after which the panel closes and
 * the caller is told, provided the profile now holds the choice.
 */
using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Popups;

namespace Solvira.Home.Windows.UserGenderChangePanel;

public sealed record UserGenderChangePanelArgs : IWindowArgs<UserGenderChangePanelPresenter>
{
    /// <summary>Offers both, also when the server allows no change now.</summary>
    public bool ForceUnlock { get; init; }

    /// <summary>Called when the player has chosen.</summary>
    public Action? OnGenderSelectCompleted { get; init; }
}

public sealed class UserGenderChangePanelModel : WindowModel
{
    public bool ForceUnlock { get; set; }

    public Action? OnGenderSelectCompleted { get; set; }
}

public sealed class UserGenderChangePanelPresenter : WindowPresenter<UserGenderChangePanelWindow, UserGenderChangePanelModel, UserGenderChangePanelArgs>
{
    private static IUserProfileService Profile => DiContainer.Get<IUserProfileService>()!;

    protected override void OnInitialize(UserGenderChangePanelArgs panel)
    {
        (Model.ForceUnlock, Model.OnGenderSelectCompleted) = (panel.ForceUnlock, panel.OnGenderSelectCompleted);
        // Only the story asks like this, and it waits for the answer.
        View.SetNeeded(Model.ForceUnlock);
        // Cards are only ever appended, so filling the window again without this would leave the
        // former ones beside the new.
        View.ClearAllItems();
        View.AddGenderItem(Profile.UserAsFemale, false);
        // The other answer is locked only when the caller does not force it open and the profile
        // allows no change. With UserAsFemale true and both flags false, the female card comes
        // first and is open, and the male card is locked.
        View.AddGenderItem(!Profile.UserAsFemale, !Model.ForceUnlock && !Profile.IsGenderChangeAvailable);
        View.OnGenderSelected += OnGenderSelected;
    }

    protected override void OnDestroyWindow() => View.OnGenderSelected -= OnGenderSelected;

    private void OnGenderSelected(bool isFemale, bool isLocked)
    {
        if (isLocked)
            return;
        // Below this branch no change is available, so the tap came from the present answer or
        // from a panel that was forced open.
        if (Profile.IsGenderChangeAvailable)
        {
            OnConfirmGenderSelect(isFemale).Forget();
            return;
        }

        string gender = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, UserGenderChangePanelWindow.NameOf(isFemale));
        string question = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.GenderSelectDoubleCheckMessage);
        WindowSystem.OpenOnce(new ConfirmPopupArgs
        {
            DirectMessage = LanguageSettingHelper.SwitchTextKey(question, new Dictionary<string, string> { ["gender"] = gender }),
            OnConfirm = () => OnConfirmGenderSelect(isFemale).Forget(),
        });
    }

    private async Task OnConfirmGenderSelect(bool isFemale)
    {
        await LoadingManager.ShowSubLoading(() => Profile.SaveUserGender(isFemale));
        // What the server did not hear of can be chosen again.
        if (Profile.UserAsFemale != isFemale)
            return;
        WindowSystem.CloseWindowOnly(this);
        // Runs only once the profile holds the choice. Leaving the panel without choosing does not
        // get here.
        Model.OnGenderSelectCompleted?.Invoke();
    }
}

/// <summary>Asks how the story speaks of the player. The present answer stands first.</summary>
public sealed class UserGenderChangePanelWindow : WindowBase, ITemplate
{
    private readonly Node _items = Kit.Evenly(Gap.M);

    /// <summary>Hears whether it is the woman, and whether that choice is locked.</summary>
    public event Action<bool, bool>? OnGenderSelected;

    public static Node Build()
    {
        var window = new UserGenderChangePanelWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Sheet((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.GenderSelectTitle), window.CloseButton, window._items));
    }

    public void ClearAllItems()
    {
        _items.DestroyChildren();
    }

    public void AddGenderItem(bool isFemale, bool isLocked)
    {
        var portrait = new Picture { Fit = PictureFit.Cover, TakesTouches = false };
        Node item = Kit.Card(
            new Node("Portrait", Place.Middle(340, 340)) { new Panel { Color = isFemale ? Theme.Gold.Strong(.35f) : Theme.Calm.Strong(.35f), Radius = 20 }, new Mask { Radius = 20 }, new Node("Picture") { portrait } },
            Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, NameOf(isFemale)), Theme.Name, align: TextAlign.Center));
        (item.Get<VerticalGroup>()!.Padding, item.Get<VerticalGroup>()!.Spacing) = (new(Gap.M, Gap.M), Gap.S);
        item.Name = isFemale ? "FemaleItem" : "MaleItem";
        // The lock is fixed when the card is built. If the profile changes later, the cards must
        // be cleared and added again.
        item.Add(new Button(() => OnGenderSelected?.Invoke(isFemale, isLocked)));
        item.Add(new StandingMark { Standing = isLocked ? Standing.Locked : Standing.Normal });
        _items.Add(item);
        IUserProfileService profile = DiContainer.Get<IUserProfileService>()!;
        // The picture follows the card's own answer, not the player's present one, and is filled
        // in by the callback after the card already stands in the row.
        AddressablesUtil.LoadAsset<Sprite>($"user_{(isFemale ? profile.UserGenderFemaleString : profile.UserGenderMaleString)}_sd_thumbnail", sprite => portrait.Sprite = sprite);
    }

    internal static string NameOf(bool isFemale) => isFemale ? HomeUIKeys.GenderFemale : HomeUIKeys.GenderMale;
}
