/*
 * Shows the state of a batch of presents as a pill that is hidden, pending or completed. The state
 * is not decided by the events themselves: the pending count, the completion message, a tap and a
 * change of language all lead to RefreshView, which works it out from the shared model.
 * SetViewState then switches the pill, its glow and its animation. Created subscribes and draws
 * once, and Destroyed undoes the subscriptions and stops the animation.
 */
using Solvira.Core.Gift;
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Home.Character;

/// <summary>A sleigh that runs while several presents are on their way, and waits with them once they are there.</summary>
public sealed class GiftBatchSleighComponent : Component
{
    private const float RunBobHeight = 10;
    private const float RunBobDuration = .28f;
    private const float RunTiltAngle = 4;
    private const float ArrivedPulseScale = 1.08f;
    private const float ArrivedPulseDuration = .6f;

    private readonly GiftPill _pill;
    private readonly Label _label = new();
    private readonly Vector2 _sleighBasePosition;
    private readonly IMessageBus _messageBus = DiContainer.Get<IMessageBus>()!;
    private readonly GiftBatchProgressModel _model = DiContainer.Get<GiftBatchProgressModel>()!;
    /// <summary>
    /// Starts as Hidden, the enum's first value, which matches the pill, as that is built inactive.
    /// SetViewState relies on this match when it skips a state that is already set.
    /// </summary>
    private ViewState _viewState;
    private Tween? _animation;

    private GiftBatchSleighComponent(float top)
    {
        _pill = new("GiftBatchSleigh", "sleigh", top, 420, OnSleighTap);
        _pill.Thing.Center = new(.5f);
        // Read after the centre is set, as this is the resting place to which StopAnimation
        // returns the sleigh.
        _sleighBasePosition = _pill.Thing.Position;
        _pill.Node.Add(Kit.Text(_label, Theme.Label, Theme.OnDark).At(Place.Fill(112, 10, 28, 10)));
    }

    private enum ViewState
    {
        Hidden,
        Pending,
        Completed,
    }

    public static Node Build(float top)
    {
        var component = new GiftBatchSleighComponent(top);
        // The component sits beside the pill and not inside it, so hiding the pill leaves the
        // component's own node active to hear of the next batch.
        return new("GiftBatch") { component, component._pill.Node };
    }

    public void OnSleighTap()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        if (!_model.IsCompleted)
        {
            DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindowWithKey(HomeUIKeys.GiftBatchInProgress, LOCALIZATION_DATA_TABLE.HomeUI).Forget();
            return;
        }

        // Cleared before the refresh, so the pill falls back to pending if presents are still on
        // their way, or else hides.
        _model.IsCompleted = false;
        RefreshView();
        SceneLoader.LoadScene(SceneType.Memories);
    }

    protected override void Created()
    {
        _messageBus.AddListener<GiftBatchCompletedMessage>(OnGiftBatchCompletedMessage);
        _model.PendingCount.Subscribe(OnPendingCountChanged);
        Stage.Lifecycle.FocusChanged += OnFocusChanged;
        LanguageSettingHelper.OnLanguageChanged += OnLanguageChanged;
        // The model may have changed before this component was there, so its present state is
        // drawn without waiting for an event.
        RefreshView();
    }

    protected override void Destroyed()
    {
        StopAnimation();
        LanguageSettingHelper.OnLanguageChanged -= OnLanguageChanged;
        Stage.Lifecycle.FocusChanged -= OnFocusChanged;
        _model.PendingCount.Unsubscribe(OnPendingCountChanged);
        _messageBus.RemoveListener<GiftBatchCompletedMessage>(OnGiftBatchCompletedMessage);
    }

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);

    private static void OnFocusChanged(bool hasFocus)
    {
        // Coming back to the game asks the service for news. Nothing is drawn here; that follows
        // from the pending count or the completion message.
        if (hasFocus)
            DiContainer.Get<IGiftBatchProgressService>()!.Refresh(false).Forget();
    }

    private void OnGiftBatchCompletedMessage(GiftBatchCompletedMessage message) => RefreshView();

    private void OnPendingCountChanged(int before, int now)
    {
        // A rising count means new presents, so an earlier completion no longer holds: 0 to 3
        // clears the flag, while 3 to 2 leaves it as it is. This line can never set it.
        _model.IsCompleted &= now <= before;
        RefreshView();
    }

    private void OnLanguageChanged(string language) => RefreshView();

    private void RefreshView()
    {
        // Completion outranks the count. When neither applies the label keeps its old text, since
        // the pill is hidden anyway.
        int count = _model.PendingCount.Value;
        if (_model.IsCompleted)
            _label.Text = Text(HomeUIKeys.Completed);
        else if (count > 0)
            _label.Text = Text(HomeUIKeys.GiftBatchPreparing).Replace("{count}", $"{count}");
        SetViewState(_model.IsCompleted ? ViewState.Completed : count > 0 ? ViewState.Pending : ViewState.Hidden);
    }

    private void SetViewState(ViewState state)
    {
        // Keeps a running loop from starting over when only the number changes, as from 3 to 2
        // presents.
        if (state == _viewState)
            return;
        _viewState = state;
        // Both loops move the same node, so the old one has to end before the next begins.
        StopAnimation();
        _pill.Node.Active = state != ViewState.Hidden;
        _pill.Glows = state == ViewState.Completed;
        _animation = state switch
        {
            ViewState.Pending => Run(_pill.Thing),
            ViewState.Completed => Pulse(_pill.Thing),
            _ => null,
        };
    }

    private Tween Run(Node sleigh) => new Sequence()
        .Append(sleigh.MoveTo(_sleighBasePosition + new Vector2(0, RunBobHeight), RunBobDuration, Ease.OutQuad).Repeat(2, true))
        .Join(sleigh.RotateTo(RunTiltAngle, RunBobDuration, Ease.InOutSine).Repeat(2, true))
        .Repeat();

    /// <summary>
    /// Grows and shrinks back to 1, so a repeat starts where the last one ended. One beat lasts .6
    /// + .6 = 1.2.
    /// </summary>
    private static Tween Pulse(Node sleigh) => new Sequence()
        .Append(sleigh.ScaleTo(ArrivedPulseScale, ArrivedPulseDuration, Ease.InOutSine))
        .Append(sleigh.ScaleTo(1, ArrivedPulseDuration, Ease.InOutSine))
        .Repeat();

    private void StopAnimation()
    {
        // Killing a tween can leave the sleigh halfway, so position, tilt and size are put back
        // for the next loop.
        _animation?.Kill();
        (_pill.Thing.Position, _pill.Thing.Rotation, _pill.Thing.Scale) = (_sleighBasePosition, 0, Vector2.One);
    }
}
