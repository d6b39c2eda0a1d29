/*
 * Tells the player that the affection level of a character has changed, showing the old level, the
 * new one and a sentence with the character's name. The args name their presenter by type; it
 * copies them into the model and hands them to the window. The window only fills labels that Build
 * has already placed, and its one button is the close button.
 */
namespace Solvira.UI.Popups;

public sealed record AffectionLevelUpPopupArgs : IWindowArgs<AffectionLevelUpPopupPresenter>
{
    public string CharacterId { get; init; } = "";

    public int PreviousLevel { get; init; }

    public int ChangedLevel { get; init; }
}

public sealed class AffectionLevelUpPopupModel : WindowModel
{
    public string CharacterId { get; set; } = "";

    public int PreviousLevel { get; set; }

    public int ChangedLevel { get; set; }
}

public sealed class AffectionLevelUpPopupPresenter : WindowPresenter<AffectionLevelUpPopupWindow, AffectionLevelUpPopupModel, AffectionLevelUpPopupArgs>
{
    /// <summary>
    /// The view is filled from the args and not from the model, so a later change of the model does
    /// not reach the labels.
    /// </summary>
    protected override void OnInitialize(AffectionLevelUpPopupArgs change)
    {
        (Model.CharacterId, Model.PreviousLevel, Model.ChangedLevel) = (change.CharacterId, change.PreviousLevel, change.ChangedLevel);
        View.SetLevelText(change.PreviousLevel, change.ChangedLevel);
        View.SetMessage(change.CharacterId);
    }
}

/// <summary>Says that a character has grown fonder of the player.</summary>
public sealed class AffectionLevelUpPopupWindow : WindowBase, ITemplate
{
    /// <summary>
    /// The three labels are created with the window and placed by Build. The setters write to these
    /// same objects, so Build must go on using them instead of making new ones.
    /// </summary>
    private readonly Label _previousLevel = new();
    private readonly Label _changedLevel = new();
    private readonly Label _message = new();

    public static Node Build()
    {
        var window = new AffectionLevelUpPopupWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Tag(
            Kit.Column(0, Kit.Symbol(Sign.Heart, 150, Theme.Main)),
            Kit.Row(Gap.M, Kit.Space(), Kit.Text(window._previousLevel, Theme.Name, Theme.Quiet), Kit.Symbol(Sign.Next), Kit.Text(window._changedLevel, Theme.Title), Kit.Space()),
            Kit.Question(window._message),
            Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupUnderstood))));
    }

    public void SetLevelText(int previousLevel, int changedLevel)
    {
        _previousLevel.Text = $"Lv.{previousLevel}";
        _changedLevel.Text = $"Lv.{changedLevel}";
    }

    /// <summary>
    /// Takes the id as the key of the name in the CharacterName table, then puts that name into the
    /// sentence. Both are looked up when this is called, in the language of that moment.
    /// </summary>
    public void SetMessage(string characterId)
    {
        string name = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, characterId);
        string message = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.AffectionLevelUpMessage);
        // The key must match the placeholder in the translated sentences. Renaming it here alone
        // would leave the name out of the message.
        _message.Text = LanguageSettingHelper.SwitchTextKey(message, new Dictionary<string, string> { ["character_name"] = name });
    }
}
