/*
 * Answers a tap on the home character with one random line, as text in a bubble and, if the
 * setting allows, as voice. OnWindowShown starts PlayOnceAsync, which draws a key, loads text and
 * clip, fades the bubble in, waits, fades it out and closes the window. A loaded scene or the
 * Dialogue canvas closes it early, and destroying the window cancels the token on which the run
 * depends. The window class only lays out the bubble and keeps it on the screen and below the
 * speaker's face.
 */
using Solvira.Core.Localization;
using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Home.Windows.CharacterTouchBark;

public sealed record CharacterTouchBarkArgs : IWindowArgs<CharacterTouchBarkPresenter>
{
    /// <summary>Where the player tapped, on the stage.</summary>
    public Vector2 TouchPosition { get; init; }
}

public sealed class CharacterTouchBarkModel : WindowModel
{
    /// <summary>
    /// Keeps a second OnWindowShown from starting another run beside the first. A run that ends
    /// normally closes the window without resetting it.
    /// </summary>
    public bool IsPlaying { get; set; }
}

/// <summary>Lets the character on the home screen say one line, and closes itself after it.</summary>
public sealed class CharacterTouchBarkPresenter : WindowPresenter<CharacterTouchBarkWindow, CharacterTouchBarkModel, CharacterTouchBarkArgs>
{
    /// <summary>
    /// The least time in seconds that a line stays; a longer voice extends it.
    /// </summary>
    private const float TextVisibleDuration = 2.5f;
    private const float FadeDuration = .2f;
    /// <summary>
    /// How many seconds a text that is ready waits for its voice.
    /// </summary>
    private const float VoicePatience = .3f;
    private const int MinAffectionLevel = 1;
    /// <summary>
    /// Counts the first draw too. After the last one a repeat is accepted, so the search ends even
    /// where only one line is possible.
    /// </summary>
    private const int DrawsWithoutRepeat = 10;

    /// <summary>How many lines a character has for each level of affection.</summary>
    private static readonly int[] LineCounts = [3, 4, 4, 3];

    /// <summary>
    /// Differs only at level 4, with four lines instead of three. The counts bound the keys that
    /// are drawn, so raising one needs a text or a clip for the new key, else the window closes
    /// without a word.
    /// </summary>
    private static readonly int[] ZekiLineCounts = [3, 4, 4, 4];

    /// <summary>Outlives the window: nobody says the same twice.</summary>
    private static string? _lastTextKey;

    private readonly CancellationTokenSource _cts = new();
    /// <summary>
    /// Null until a voice has been played; StopPlaying takes that as having nothing to stop.
    /// </summary>
    private SoundClip? _voiceClip;

    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    private static string CharacterId => DiContainer.Get<ICharacterStatusService>()!.CharacterId;

    /// <summary>As in "ethan_02_003".</summary>
    public static string BuildKey(string characterId, int level, int index) => $"{characterId.ToLowerInvariant()}_{level:D2}_{index:D3}";

    /// <summary>
    /// Returns the shared array itself, not a copy, so callers must not write to it.
    /// </summary>
    public static int[] TryGetLineCounts(string characterId) => characterId.Equals("zeki", StringComparison.OrdinalIgnoreCase) ? ZekiLineCounts : LineCounts;

    /// <summary>A line, counted from 1, for a level.</summary>
    public static int GetRandomIndexForLevel(int[]? counts, int level) =>
        counts is not { Length: > 0 } ? 1 : Random.Shared.Next(Math.Max(1, counts[Math.Clamp(level, 1, counts.Length) - 1])) + 1;

    /// <summary>Any line that the character may say at a level of affection, but not the last one again.</summary>
    public static string GenerateRandomTextKeyUpToLevel(string characterId, int level)
    {
        int[] counts = TryGetLineCounts(characterId);
        // Levels outside the table count as the nearest one: with four entries, 0 becomes 1 and 9
        // becomes 4.
        int top = Math.Clamp(level, 1, counts.Length);
        string key = Draw();
        // With the three lines of level 1, all ten draws repeat the last line about once in 59049
        // times.
        for (int i = 1; i < DrawsWithoutRepeat && string.Equals(key, _lastTextKey, StringComparison.OrdinalIgnoreCase); i++)
            key = Draw();
        return key;

        string Draw()
        {
            // The level is drawn first, each equally likely, then a line within it. At level 2,
            // each of the 3 lines of level 1 has a chance of 1/6 and each of the 4 lines of level
            // 2 a chance of 1/8.
            int drawn = Random.Shared.Next(top) + 1;
            return BuildKey(characterId, drawn, GetRandomIndexForLevel(counts, drawn));
        }
    }

    /// <summary>The language of the voice as the keys of voices name it. Both kinds of Chinese sound alike.</summary>
    public static string GetAudioLanguageSuffix(SystemLanguage language)
    {
        string code = LanguageSettingHelper.GetLocaleCodeFor(language);
        // Other languages lose their region, as "en-US" becomes "en". Chinese is caught before
        // that, since its keys keep one.
        return code.StartsWith("zh", StringComparison.OrdinalIgnoreCase) ? "zh_TW" : code.Split('-')[0];
    }

    public bool CanPlayNow() => !string.IsNullOrEmpty(CharacterId) && !LoadingManager.IsSubLoadingShowing && !SceneLoader.IsLoading;

    protected override void OnInitialize(CharacterTouchBarkArgs touch)
    {
        MessageBus.AddListener<SceneLoadedMessage>(OnSceneLoaded);
        MessageBus.AddListener<HomeCanvasChangedMessage>(OnHomeCanvasChanged);
        // The bubble stays invisible until PlayOnceAsync fades it in, so a window that closes
        // without speaking is not noticed.
        View.EnsureHidden();
        View.SetSoundSettingButton(Settings.IsSoundCharacterTouchBark);
        View.SoundSettingButton.Clicked += OnClickSoundSettingButton;
        View.TouchPosition = touch.TouchPosition;
    }

    protected override void OnWindowShown()
    {
        base.OnWindowShown();
        if (Model.IsPlaying)
            return;
        if (CanPlayNow())
            PlayOnceAsync(_cts.Token).Forget();
        else
            CloseSelfSafely(); // Left open, it would keep others from speaking without being seen.
    }

    protected override void OnDestroyWindow()
    {
        // Ends the run at its next wait or check, so that it does not go on to use a view that is
        // gone.
        _cts.Cancel();
        MessageBus.RemoveListener<SceneLoadedMessage>(OnSceneLoaded);
        MessageBus.RemoveListener<HomeCanvasChangedMessage>(OnHomeCanvasChanged);
        View.SoundSettingButton.Clicked -= OnClickSoundSettingButton;
    }

    /// <summary>What the device has is spoken at once; only what it lacks is downloaded.</summary>
    private static async Task<SoundClip?> LoadVoiceClipAsync(string key) =>
        await AddressablesUtil.LoadAssetWithoutDownload<SoundClip>(key) ?? await AddressablesUtil.LoadAsset<SoundClip>(key);

    private async Task PlayOnceAsync(CancellationToken end)
    {
        // Set before the first await, so that it already holds when OnWindowShown returns.
        Model.IsPlaying = true;
        int level = Math.Max(MinAffectionLevel, DiContainer.Get<CharacterStatusModel>()!.AffectionLevel.Value);
        string key = GenerateRandomTextKeyUpToLevel(CharacterId, level);
        string text = "";
        await LanguageSettingHelper.GetLocalizedStringAsync(LOCALIZATION_DATA_TABLE.CharacterTouchSounds, key, found => text = found);
        // Started without awaiting, so that loading goes on while the patience below runs out.
        Task<SoundClip?> loading = LoadVoiceClipAsync($"CharacterTouchSounds/{key}-{GetAudioLanguageSuffix(Settings.VoiceLanguage)}");
        if (text != "")
            await Task.WhenAny(loading, Wait.RealSeconds(VoicePatience, end)); // Who is touched answers, if need be without a voice.
        // With a text, a clip that is not there yet is left out this time. Without one the voice
        // is the only answer, so it is awaited to the end.
        SoundClip? voice = text == "" || loading.IsCompleted ? await loading : null;
        // Task.WhenAny does not throw when the wait inside it is cancelled, so the token is
        // checked here.
        end.ThrowIfCancellationRequested();
        if (text == "" && voice == null)
        {
            Model.IsPlaying = false;
            CloseSelfSafely();
            return;
        }

        // Remembered only once there is a text or a clip, so a key without either does not count
        // as the last line.
        _lastTextKey = key;
        if (text != "")
        {
            View.SetText(text);
            await View.Fade(1, FadeDuration);
            end.ThrowIfCancellationRequested();
        }

        double duration = TextVisibleDuration;
        // The setting is read after the fade-in, so a click on the sound button during it still
        // counts.
        if (Settings.IsSoundCharacterTouchBark && voice is { Length: > 0 })
        {
            // Leaves half a second after the voice: a clip of 3.2 seconds gives 3.7, while one of
            // 1.5 stays at 2.5.
            duration = Math.Max(duration, voice.Length + .5);
            _voiceClip = voice;
            AudioManager.Instance?.PlaySfxSound(voice);
            View.Stage.Root.GetBelow<Life>()?.Speak(voice.Length);
        }

        await Wait.RealSeconds(duration, end);
        await View.Fade(0, FadeDuration);
        // The fade takes no token, so a window destroyed during it is noticed here and not closed
        // again.
        end.ThrowIfCancellationRequested();
        CloseSelfSafely();
    }

    private void StopPlaying()
    {
        if (_voiceClip == null)
            return;
        Model.IsPlaying = false;
        // Silence reads _voiceClip, so the field is cleared only afterwards.
        Silence();
        _voiceClip = null;
    }

    /// <summary>
    /// Leaves the run alone: after a click on the sound button the voice stops, but the bubble
    /// stays for its full time.
    /// </summary>
    private void Silence()
    {
        AudioManager.Instance?.StopSfx(_voiceClip);
        View.Stage.Root.GetBelow<Life>()?.Speak(0);
    }

    private void CloseSelfSafely() => WindowSystem.CloseWindowOnly(this);

    private void OnClickSoundSettingButton()
    {
        bool isOn = !Settings.IsSoundCharacterTouchBark;
        Settings.SetIsSoundCharacterTouchBark(isOn);
        View.SetSoundSettingButton(isOn);
        if (!isOn)
            Silence();
    }

    private void OnSceneLoaded(SceneLoadedMessage message)
    {
        StopPlaying();
        CloseSelfSafely();
    }

    private void OnHomeCanvasChanged(HomeCanvasChangedMessage message)
    {
        // Other canvases leave the bubble open. The message passed on may be empty, since
        // OnSceneLoaded does not read it.
        if (message.CanvasType == HomeCanvasType.Dialogue)
            OnSceneLoaded(new());
    }
}

/// <summary>A speech bubble beside the finger. Touches elsewhere pass through.</summary>
public sealed class CharacterTouchBarkWindow : WindowBase, ITemplate
{
    private const float Margin = Gap.L;
    private const float AboveFinger = 90;
    private const float WidestText = 620;

    /// <summary>Where the character speaks, as a share of the screen. The bubble stays below, so that one sees their face.</summary>
    private static readonly Vector2 Mouth = new(.47f, .568f);

    private readonly Node _bubble;
    private readonly Label _text = new();
    private readonly Node _tail = new("Tail", new(new(.5f, 1), new(.5f, 1), new(.5f, 0), new(0, -3), new(60, 44)))
    {
        // Keeps the tail out of the row, which would otherwise make room for it beside the words.
        new LayoutElement { Ignored = true },
        new Shape("M0 44 C8 26 8 12 2 0 C28 6 50 22 60 44 Z") { Color = Theme.Card, View = new SKRect(0, 0, 60, 44), TakesTouches = false },
    };
    private readonly Icon _sound = new(Sign.Sound) { Color = Theme.Quiet };

    private CharacterTouchBarkWindow()
    {
        Node words = Kit.Text(_text, Theme.Name with { LineHeight = 1.3f });
        words.Add(new LayoutElement { MaxWidth = WidestText });
        SoundSettingButton.Face = new("Face", Place.Middle(44, 44)) { _sound };
        // The button takes touches on 96 by 96, though its face measures only 44.
        _bubble = Kit.Row(Gap.XS, words, new("SoundSettingButton", Place.Middle(96, 96)) { SoundSettingButton, SoundSettingButton.Face })
            .On(Surfaces.Card(44), new Padding(44, Gap.S, 12, Gap.S));
        _bubble.Name = "Bubble";
        _bubble.Place = Place.At(Vector2.Zero, 0, 0);
        // Makes Position the middle of the bottom edge, on which the limits in SetScreenPosition
        // rely.
        _bubble.Pivot = new(.5f, 0);
        _bubble.Add(new ContentFitter { Width = true });
        _bubble.Get<HorizontalGroup>()!.Align = Align.Middle;
        _bubble.Add(_tail);
    }

    public Button SoundSettingButton { get; } = new();

    /// <summary>Where the player tapped, on the stage.</summary>
    internal Vector2 TouchPosition { get; set; }

    public static Node Build()
    {
        var window = new CharacterTouchBarkWindow();
        return new(nameof(CharacterTouchBarkWindow)) { window, window._bubble };
    }

    public void EnsureHidden() => _bubble.Alpha = 0;

    public void SetText(string? text)
    {
        _text.Text = text ?? "";
        // Comes after the text, because the limits depend on the size that the text gives the
        // bubble.
        SetScreenPosition(TouchPosition);
    }

    public void SetSoundSettingButton(bool on) => _sound.Sign = on ? Sign.Sound : Sign.Silent;

    /// <summary>Puts the bubble above a point of the stage, or as near to it as the screen and the speaker's face allow.</summary>
    public void SetScreenPosition(Vector2 point)
    {
        // Its width follows from the text, and its height from both.
        _bubble.RebuildLayout();
        // The first pass settles the width; only with that does the second give the height used
        // below.
        _bubble.RebuildLayout();
        // ToLocal counts from the pivot. This moves the origin to the lower left corner, from
        // which Mouth is measured too: with a pivot of .5 and a width of 1000, -200 becomes 300.
        Vector2 local = Node.ToLocal(point) + Node.Pivot * Node.Size;
        Vector2 mouth = Mouth * Node.Size;
        float side = _bubble.Width / 2 + Margin;
        // On a screen 1920 high the mouth is at about 1090. A tap at 1000 asks for 1090 as well,
        // but a bubble 120 high may start no higher than 970 less the margin. Math.Clamp throws if
        // its limits cross, so the bubble must fit between the margins and below the mouth.
        _bubble.Position = new(
            Math.Clamp(local.X, side, Node.Width - side),
            Math.Clamp(local.Y + AboveFinger, Margin, mouth.Y - _bubble.Height - Margin));
        // Points the tail at the mouth but keeps it 80 from either end: a bubble 400 wide allows
        // -120 to 120 from its middle. The bubble must be at least 160 wide for these limits to
        // hold.
        _tail.Position = new(Math.Clamp(mouth.X - _bubble.Position.X, 80 - _bubble.Width / 2, _bubble.Width / 2 - 80), _tail.Position.Y);
    }

    /// <summary>
    /// Runs in real time like the waits in PlayOnceAsync, so a changed game speed does not pull the
    /// two apart.
    /// </summary>
    internal Tween Fade(float alpha, float seconds) => _bubble.FadeTo(alpha, seconds, Ease.Linear).InRealTime();
}
