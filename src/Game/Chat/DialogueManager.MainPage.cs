/*
 * Fills the main page with the character's name, affection and share of found keywords, and opens
 * the places its buttons lead to. ShowCharacter refreshes it all; affection is read from the
 * status model at once, while the keyword count comes later through a callback.
 */
using Solvira.Core.CharacterProfile;
using Solvira.Core.UserData;
using Solvira.Home.Story;
using Solvira.Home.Windows.CharacterDialogueSettingsPopup;
using Solvira.Home.Windows.DialogueReportList;

namespace Solvira.Home.Dialogue;

/// <summary>How the player and the character stand, and the ways to all that belongs to them.</summary>
public sealed partial class DialogueManager
{
    /// <summary>
    /// The character whose count was last asked for; empty means that it may be asked for again.
    /// </summary>
    private string _profileCharacterId = "";

    public void OnClickMenuButton() => WindowSystem.OpenOnce(new CharacterDialogueSettingsPopupArgs());

    public void OnClickReceivePresentLogButton() => SceneLoader.LoadScene(SceneType.Memories);

    public void OnClickProfileButton() => SceneLoader.LoadScene(SceneType.CharacterProfile);

    public void OnClickDialogueReportList() =>
        WindowSystem.OpenWindow<DialogueReportListPresenter>(false, false, new DialogueReportListArgs { CharacterId = CharacterId });

    private void ShowCharacter()
    {
        _nameplate.Get<Nameplate>()!.Show(CharacterId, CharacterName);
        _silenceText.Text = LanguageSettingHelper.SwitchTextKey(Text(HomeUIKeys.ChatSilence), new Dictionary<string, string> { ["name"] = CharacterName });
        SetAffectionInfo();
        SetKeywordCollectionInfo();
    }

    private void SetAffectionInfo()
    {
        CharacterStatusModel status = DiContainer.Get<CharacterStatusModel>()!;
        _affectionText.Text = LanguageSettingHelper.SwitchTextKey(Text(HomeUIKeys.AffectionWithLevel), new Dictionary<string, string> { ["affection_level"] = $"{status.AffectionLevel.Value}" });
        _affectionLevelText.Text = $"{status.Affection.Value:F0}%";
        // Affection runs to 100 and the gauge to 1, so 45 shows as 45% and fills .45.
        _affection.Value = status.Affection.Value / 100;
    }

    /// <summary>How much the player has found out. It is asked for once a character, and again if that failed.</summary>
    private void SetKeywordCollectionInfo()
    {
        if (CharacterId.Length > 0 && CharacterId == _profileCharacterId)
            return;
        _profileCharacterId = _rewardNotifySymbol.CharacterId = CharacterId;
        // A placeholder replaces the former character's values until the count arrives. With an
        // empty id it stays, as nothing is requested.
        _collectLevelText.Text = "- %";
        _collectLevel.Value = 0;
        _rewardNotifySymbol.Node.Active = false;
        if (CharacterId.Length > 0)
            DiContainer.Get<ICharacterProfileService>()!.GetProfileKeywordCount(CharacterId, (total, unlocked, claimed) => ShowKeywords(_profileCharacterId, total, unlocked));
    }

    private void ShowKeywords(string characterId, int total, int unlocked)
    {
        if (!IsAlive || characterId != _profileCharacterId)
            return;
        // A total below 1 counts as a failed request. Clearing the id lets the next ShowCharacter
        // ask again, and returning here avoids a division by zero.
        if (total < 1)
        {
            _profileCharacterId = "";
            return;
        }

        // Whole-number division rounds down: 2 of 3 shows 66%, while the bar fills to about .667.
        _collectLevelText.Text = $"{unlocked * 100 / total}%";
        _collectLevel.Value = (float)unlocked / total;
        _rewardNotifySymbol.SetActive();
    }
}
