/*
 * Runs a line from the moment it is handed over until the player, or auto play, asks for the next.
 * UpdateContent sets up people, background, effect, sounds and cards, and then either opens the
 * line's questions or types its words. Taps and auto play both end in OnNextButtonClickHandler,
 * which finishes the typing, shows a card or raises OnNextButtonClicked. Loading and waiting
 * outlast a line, so _line tells late work whether its line is still the current one.
 * SetVisible(false) ends what is running.
 */
using Solvira.Core.UserData;
using Solvira.Home.UI;
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Home.Story;

/// <summary>Shows one line of a scene at a time: the place, the people, who speaks, and what they say.</summary>
public sealed partial class StoryDialogueWindow : Component
{
    private const float NextButtonCooldown = .5f;
    private const float VoiceDelay = .1f;

    /// <summary>Only the sign fades while the story waits for taps. Its word stays: it can be switched on at any time.</summary>
    private const float AutoPlayOffAlpha = .4f;

    private const int MostAtOnePosition = 2;

    /// <summary>The place steps back behind what the player thinks. Real nights are painted.</summary>
    private static readonly SKColor HalfLight = new(165, 155, 175);

    /// <summary>
    /// Among the ids to clear, this one stands for all people.
    /// </summary>
    private const string Everybody = "o";

    private readonly List<StoryDialogueCharacterImage> _charImages = [];
    private readonly SoundSource _speakingAudio = new() { IgnoresMasterVolume = true };
    private WorldSpaceBackground? _background;
    private SoundClip? _lastSfx;
    private Tween? _typing;
    /// <summary>
    /// Set while an automatic step is waiting, so that no second one starts beside it.
    /// </summary>
    private CancellationTokenSource? _autoPlay;
    private double _lastNext;
    /// <summary>
    /// Number of the current line. Work that waits remembers it and gives up once it has changed,
    /// so a late sound or answer doesn't reach the next line.
    /// </summary>
    private int _line;

    /// <summary>The player wants to go on.</summary>
    public event Action? OnNextButtonClicked;

    /// <summary>The player wants to leave the scene.</summary>
    public event Action? OnSkipButtonClicked;

    /// <summary>The player reads what was said before.</summary>
    public event Action? OnLogButtonClicked;

    /// <summary>The story goes on by itself from now on, or waits again.</summary>
    public event Action<bool>? OnAutoPlayToggleValueChanged;

    /// <summary>Seconds a letter.</summary>
    public float TypingSpeed { get; init; } = .05f;

    /// <summary>Seconds that a finished line stays when it goes on by itself.</summary>
    public float AutoPlayDelay { get; init; } = 2;

    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    private static IUserProfileService Profile => DiContainer.Get<IUserProfileService>()!;

    /// <summary>Whoever has given no name yet has the one that is offered.</summary>
    private static string PlayerName =>
        string.IsNullOrEmpty(Profile.UserName) ? LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.Rena) : Profile.UserName;

    private bool IsTyping => _typing is { IsActive: true };

    /// <summary>
    /// Hiding ends what the line had started and removes the background, which the next line builds
    /// again. The people stay; ForceClearCharImages takes them away.
    /// </summary>
    public void SetVisible(bool visible)
    {
        Node.Active = visible;
        if (!visible)
            CleanupResources();
    }

    /// <summary>Shows a line.</summary>
    public void UpdateContent(StoryDialogueModel model)
    {
        // Counted up before anything starts, so that what is started below remembers the new
        // number.
        _line++;
        StopAutoPlayDelayCall();
        var (speaker, name) = Speaker(model);
        _nameplate.Show(speaker, name);
        if (model.ClearOtherCharacters)
            ForceClearCharImages();
        // Clearing comes before the speaker is placed, so a speaker who is on the list gets a new
        // image instead of vanishing.
        Clear(image => model.ClearSpecificCharacters.Contains(Everybody) || model.ClearSpecificCharacters.Contains(image.CharId));
        // People come before the background, so that its light finds a new speaker already there.
        SetCharactersImage(model.MainCharacterId, model.SpeakingPosition, model.MainCharacterImage, model.CharacterSilhouette);
        SetBackground(model.BackgroundImage, model.BackgroundBlackOut);
        Bring(_effectHelper, model.StoryId, model.EffectId);
        PlaySfx(model.SfxId).Forget();
        Bring(_popupImageHelper, model.StoryId, model.PopupImageId);
        // Only prepared here: the first card waits for the tap after the words.
        _prayerHelper.Init(model.StoryId, model.PrayerId);
        if (AsksPlayer(model))
            HideLine();
        else
            Say(model);
    }

    /// <summary>Says whether the log was open.</summary>
    public bool HideLog()
    {
        bool wasOpen = _logPanel.Node.Active;
        _logPanel.OnClickBackButton();
        return wasOpen;
    }

    /// <summary>Lets a line stay that was about to go on by itself.</summary>
    public void StopAllEvents() => StopAutoPlayDelayCall();

    public void ForceClearCharImages() => Clear(static _ => true);

    /// <summary>Gives the player's pictures the other gender.</summary>
    public void ExchangeUserImages(bool isFemale)
    {
        (string from, string to) = isFemale ? (Profile.UserGenderMaleString, Profile.UserGenderFemaleString) : (Profile.UserGenderFemaleString, Profile.UserGenderMaleString);
        foreach (StoryDialogueCharacterImage image in _charImages.Where(static image => image is { CharId: "user", Sprite: not null }))
        {
            // Whole parts between underscores are compared, so a part that merely contains the old
            // word stays. With x to be replaced by y, "a_x_xb" becomes "a_y_xb".
            string key = string.Join('_', AddressablesUtil.GetAddress(image.Sprite!).Split('_').Select(part => part == from ? to : part));
            AddressablesUtil.LoadAsset<Sprite>(key, sprite =>
            {
                // The person may have left while the picture was loading.
                if (sprite != null && image.IsAlive)
                    image.ForceChangeImage(sprite);
            });
        }
    }

    protected override void Created()
    {
        // Taps that lead on count only from half a second after this moment.
        _lastNext = Stage.Clock.UnscaledTime;
        // With notice, the handler would save the setting again and play the click.
        _autoPlayToggle.SetWithoutNotify(Settings.AutoPlay);
        _autoPlaySign.Alpha = Settings.AutoPlay ? 1 : AutoPlayOffAlpha;
    }

    protected override void Destroyed() => StopLastSfx();

    private static void Bring(StoryDialogueHelper helper, string storyId, string itemId)
    {
        helper.Init(storyId, itemId);
        helper.Show();
    }

    private void CleanupResources()
    {
        StopAutoPlayDelayCall();
        _typing?.Kill();
        _speakingAudio.Stop();
        _background?.Node.Destroy();
        _background = null;
        // An empty id ends what is running and brings nothing new; the same goes for the two
        // below.
        _effectHelper.Init("", "");
        _popupImageHelper.Init("", "");
        _prayerHelper.Init("", "");
    }

    /// <summary>Opens the questions of a line. Its words are for those who were asked before.</summary>
    private bool AsksPlayer(StoryDialogueModel model)
    {
        if (model.IsReplay)
            return false;
        int line = _line;
        _systemEventHelper.Init(model.StoryId, model.SystemEventId, () =>
        {
            if (line == _line)
                GoOn();
        });
        // Ask sets IsPlaying before it first waits, so the value returned below already holds.
        // Without known ids Show does nothing, IsPlaying stays false and the words are said.
        _systemEventHelper.Show();
        return _systemEventHelper.IsPlaying;
    }

    private void HideLine()
    {
        // Killed without completing, so FinishLine neither shows the hint nor starts the automatic
        // step.
        _typing?.Kill();
        _speakingAudio.Stop();
        _dialogueBox.Active = false;
    }

    private void Say(StoryDialogueModel model)
    {
        // The name is escaped, since the text can carry tags and a name must not be read as one.
        string text = LanguageSettingHelper.SwitchTextKey(model.Dialogue, new Dictionary<string, string> { ["user_name"] = TextTags.Escape(PlayerName) });
        if (model.MainCharacterId == "user")
            text = LanguageSettingHelper.CheckAndReplaceFirstPerson(text, Profile.UserAsFemale);
        _dialogueBox.Active = true;
        // An unknown style keeps the one in use: "default" finds Theme.Speech, while an empty
        // FontStyle looks for "StoryDialogue_" and changes nothing.
        _dialogueText.Style = TextStyles.GetValueOrDefault("StoryDialogue_" + model.FontStyle, _dialogueText.Style);
        StartTypingAnimation(text);
        PlaySpeakingAudio(model.SpeakingAudio).Forget();
        var (speaker, name) = Speaker(model);
        // The log must not give away who hides in the dark.
        _logPanel.AddLog(model.CharacterSilhouette ? "" : speaker, text, name);
    }

    /// <summary>Who speaks, as far as the player may know.</summary>
    private static (string Id, string Name) Speaker(StoryDialogueModel model) => model switch
    {
        { MainCharacterId: "" } => ("", ""),
        { HideCharacterName: true } => ("", LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, CharacterNameKeys.Unknown)),
        { MainCharacterId: "user" } => ("user", PlayerName),
        _ => (model.MainCharacterId, model.MainCharacterName),
    };

    private void SetBackground(Sprite? sprite, bool isDark)
    {
        if (_background == null)
        {
            // The margins are -20.2, and the shake moves the scenery by about .5 * 2 * 19.2 = 19.2
            // at most on each axis, so the edges stay outside with 1 to spare.
            Node node = PrefabUtils.Build(WorldSpaceBackground.Key).At(Place.Fill(-Overlap, -Overlap, -Overlap, -Overlap));
            // The first picture fades in, and home must not shine through it.
            node.Add(new Panel { Color = Theme.Shade, TakesTouches = false });
            _scenery.Add(node);
            // The people are in the scenery already, and the picture belongs behind them.
            node.MoveToBack();
            _background = node.Get<WorldSpaceBackground>()!;
            _background.DimmedColor = HalfLight;
            _background.DimmedImmediately(isDark);
        }

        _background.SetImageWithTransition(sprite);
        _background.Dimmed(isDark);
        ShineOnPeople(_background.GetBackgroundAddress()).Forget();
    }

    private async Task ShineOnPeople(string background)
    {
        PlaceLight light = await PlaceLight.At(background);
        // The list is read after the wait, so the light falls on those who stand there by then.
        foreach (StoryDialogueCharacterImage image in _charImages)
            image.Shine(light).Forget();
    }

    private async Task PlaySfx(string id)
    {
        // Comes before the check for an empty id, so a line without a sound also silences the one
        // before.
        StopLastSfx();
        if (id == "")
            return;
        Log.Info("sfxId: " + id);
        int line = _line;
        SoundClip? clip = await AddressablesUtil.LoadAsset<SoundClip>(AddressableKeyFormatter.GetStorySfxKey(id));
        if (clip == null || !IsAlive || line != _line)
            return;
        _lastSfx = clip;
        AudioManager.Instance?.PlaySfxSound(clip);
    }

    private void StopLastSfx()
    {
        if (_lastSfx != null)
            AudioManager.Instance?.StopSfx(_lastSfx);
        _lastSfx = null;
    }

    private async Task PlaySpeakingAudio(SoundClip? clip)
    {
        int line = _line;
        _speakingAudio.Stop();
        // The old voice has stopped at once, the new one waits. If another line comes within that
        // time, this one isn't played.
        await Wait.Seconds(VoiceDelay, Lifetime);
        if (line != _line)
            return;
        _speakingAudio.Volume = Settings.CharacterVolume;
        _speakingAudio.Clip = clip;
        _speakingAudio.Play();
    }

    private void StartTypingAnimation(string text)
    {
        _typing?.Kill();
        _dialogueText.Text = text;
        _dialogueText.VisibleCharacters = 0;
        _hint.Active = false;
        // The time follows the length of the text, tags included, and the progress follows the
        // letters to be seen. 40 plain letters at .05 take 2 seconds, and after 1 second (int)(40
        // * .5) = 20 are shown.
        int count = _dialogueText.CharacterCount;
        if (count > 0)
            _typing = Node.Change(TypingSpeed * text.Length, share => _dialogueText.VisibleCharacters = (int)(count * share), Ease.Linear).OnComplete(FinishLine);
    }

    private void FinishLine()
    {
        // Must come before AutoPlayDelayCall, which does nothing while IsTyping.
        _typing = null;
        _dialogueText.VisibleCharacters = int.MaxValue;
        _hint.Active = true;
        if (_autoPlayToggle.IsOn)
            AutoPlayDelayCall();
    }

    private void OnNextButtonClickHandler()
    {
        if (IsTyping)
        {
            // Completing runs FinishLine at once. _lastNext stays as it is, so this tap doesn't
            // hold back the next one.
            _typing!.Kill(complete: true);
            return;
        }

        // After a step at 10 seconds a tap at 10.3 is dropped and one at 10.5 counts. While a
        // question is open, no tap leads on.
        if (_systemEventHelper.IsPlaying || Stage.Clock.UnscaledTime - _lastNext < NextButtonCooldown)
            return;
        _lastNext = Stage.Clock.UnscaledTime;
        // With two cards the first tap shows one, the second the other and the third goes on. The
        // last card stays until Init is called again.
        if (_prayerHelper.AwaitCall)
            _prayerHelper.Show();
        else
            GoOn();
    }

    /// <summary>
    /// The end of the questions comes here directly, past the cooldown and the cards.
    /// </summary>
    private void GoOn()
    {
        _speakingAudio.Stop();
        OnNextButtonClicked?.Invoke();
    }

    private void OnSkipButtonClickHandler()
    {
        _speakingAudio.Stop();
        OnSkipButtonClicked?.Invoke();
    }

    private void OnLogButtonClickHandler()
    {
        _logPanel.Node.Active = true;
        OnLogButtonClicked?.Invoke();
    }

    private void OnAutoPlayToggleValueChangedHandler(bool isOn)
    {
        Settings.SetAutoPlay(isOn);
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        _autoPlaySign.FadeTo(isOn ? 1 : AutoPlayOffAlpha, .3f);
        // While a line is still being typed this starts nothing; FinishLine does it then, as the
        // toggle is on.
        if (isOn)
            AutoPlayDelayCall();
        else
            StopAutoPlayDelayCall();
        OnAutoPlayToggleValueChanged?.Invoke(isOn);
    }

    private void AutoPlayDelayCall()
    {
        if (IsTyping || _autoPlay != null)
            return;
        Log.Info("Auto Play Start.");
        // Linked, so the wait ends with WhileActive as well as through StopAutoPlayDelayCall.
        _autoPlay = CancellationTokenSource.CreateLinkedTokenSource(WhileActive);
        GoOnByItself(_autoPlay.Token).Forget();
    }

    private void StopAutoPlayDelayCall()
    {
        if (_autoPlay == null)
            return;
        Log.Info("Auto Play Stoped.");
        _autoPlay.Cancel();
        _autoPlay = null;
    }

    private async Task GoOnByItself(CancellationToken cancellation)
    {
        await Wait.Until(() => !_speakingAudio.IsPlaying && !_effectHelper.IsPlaying && !_systemEventHelper.IsPlaying, cancellation);
        // While a card is out another delay begins, so auto play doesn't turn an open card.
        do
            await Wait.Seconds(AutoPlayDelay, cancellation);
        while (_prayerHelper.IsShowing);
        // Cleared before the step: the call below may lead to UpdateContent, which would cancel
        // this finished wait, and when it shows a card instead, a leftover value would keep a new
        // wait from starting.
        _autoPlay = null;
        OnNextButtonClickHandler();
    }
}
