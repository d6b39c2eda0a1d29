/*
 * Shows the progress of a single present in a pill with a bar, and opens the memories scene when
 * it is tapped after completion. The shared progress model holds the percentage and the flags;
 * messages, focus and language changes make the component draw from it again. RefreshView chooses
 * between the running bar and the completed look, and a tap on the completed pill resets the flag
 * and hides it. Created and Destroyed subscribe and unsubscribe in mirrored order.
 */
using Solvira.Core.Gift;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Widgets;

namespace Solvira.Home.Character;

/// <summary>Shows how far the picture or film is that comes of a present, and leads to it once it is there.</summary>
public sealed class GiftProgressBarComponent : Component
{
    private readonly GiftPill _pill;
    private readonly ProgressBar _progressBar;
    private readonly IMessageBus _messageBus = DiContainer.Get<IMessageBus>()!;
    private readonly GiftProgressModel _giftProgressModel = DiContainer.Get<GiftProgressModel>()!;

    private GiftProgressBarComponent(float top)
    {
        _pill = new("GiftProgressBar", "gifts", top, 576, OnProgressBarTap);
        var gauge = new Gauge();
        var percent = new Label();
        // The bar shares its gauge and label with the nodes placed below, so SetValue reaches what
        // is on the screen.
        _progressBar = new(gauge, percent);
        Node bar = Kit.Progress(gauge, 14);
        bar.Get<Panel>()!.Color = Theme.OnDark.Strong(.25f);
        _pill.Node.Add(bar.At(Place.Fill(104, 35, 204, 35)));
        _pill.Node.Add(Kit.Text(percent, Theme.Label, Theme.OnDark, TextAlign.Center).At(Place.Right(20, 172, 60)));
    }

    public static Node Build(float top)
    {
        var component = new GiftProgressBarComponent(top);
        // The component and the bar stand beside the pill, so their node stays active while the
        // pill is hidden and can show it again.
        return new("GiftProgress") { component, component._progressBar, component._pill.Node };
    }

    public void OnProgressBarTap()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        if (!_giftProgressModel.IsCompleted)
        {
            DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindowWithKey(HomeUIKeys.PendingJobExists, LOCALIZATION_DATA_TABLE.HomeUI).Forget();
            return;
        }

        // The flag goes down together with the pill, or the next RefreshView would bring the
        // completed look back.
        _giftProgressModel.IsCompleted = _pill.Node.Active = _pill.Glows = false;
        SceneLoader.LoadScene(SceneType.Memories);
    }

    protected override void Created()
    {
        _messageBus.AddListener<GiftProgressSocketConnected>(OnGiftProgressSocketConnected);
        _messageBus.AddListener<SendGiftCompletedMessage>(OnSendGiftCompletedMessage);
        _giftProgressModel.Progress.Subscribe(ShowProgress);
        Stage.Lifecycle.FocusChanged += OnFocusChanged;
        LanguageSettingHelper.OnLanguageChanged += OnLanguageChanged;
        // A present may have been sent or finished before this component existed, so the model is
        // read once at the start.
        RefreshView();
    }

    protected override void Destroyed()
    {
        LanguageSettingHelper.OnLanguageChanged -= OnLanguageChanged;
        Stage.Lifecycle.FocusChanged -= OnFocusChanged;
        _giftProgressModel.Progress.Unsubscribe(ShowProgress);
        _messageBus.RemoveListener<SendGiftCompletedMessage>(OnSendGiftCompletedMessage);
        _messageBus.RemoveListener<GiftProgressSocketConnected>(OnGiftProgressSocketConnected);
    }

    private void OnGiftProgressSocketConnected(GiftProgressSocketConnected message)
    {
        // The glow may be left from an earlier present. A new connection shows the bar at once,
        // without asking the model whether a job is in progress.
        _pill.Glows = false;
        ShowProgressBar(true);
    }

    private void OnSendGiftCompletedMessage(SendGiftCompletedMessage message) => ShowCompleted();

    private void OnFocusChanged(bool hasFocus)
    {
        // The pill is hidden while the game is out of focus, and on return it is rebuilt from
        // whatever the model says by then.
        if (hasFocus)
            RefreshView();
        else
            _pill.Node.Active = false;
    }

    private void OnLanguageChanged(string language) => RefreshView();

    private void RefreshView()
    {
        if (_giftProgressModel.IsCompleted)
            ShowCompleted();
        else
            ShowProgressBar(_giftProgressModel.IsInProgress);
    }

    private void ShowProgressBar(bool show)
    {
        _pill.Node.Active = show;
        // The value is set even when the pill is being hidden, so no old percentage is left for
        // the next time it appears.
        ShowProgress(_giftProgressModel.Progress.Value);
    }

    /// <summary>
    /// Dividing by 100f keeps the fraction: 45 gives .45, where whole numbers would give 0.
    /// </summary>
    private void ShowProgress(int percent) => _progressBar.SetValue(percent / 100f);

    private void ShowCompleted()
    {
        _pill.Node.Active = _pill.Glows = true;
        // The bar is filled whatever the last percentage was, and the word is looked up on each
        // call, so a change of language reaches it through RefreshView.
        _progressBar.SetValue(1, label: LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.Completed));
    }
}
