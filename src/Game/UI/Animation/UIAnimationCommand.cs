namespace Solvira.UI.Animation;

/// <summary>How far a command is. Commands compare their states by order.</summary>
public enum UIAnimationState
{
    WaitingForProcessStartCondition = 0,
    WaitingForExcute = 3,
    WaitingForEndAnimation = 6,
    Finished = 10,
}

/// <summary>A small animation of a node, stepped by the <see cref="IUIAnimationManager"/> or by the command that owns it.</summary>
public interface IUIAnimationCommand
{
    /// <summary>The node that is animated, or for which the animation stands.</summary>
    Node Root { get; }

    UIAnimationState State { get; }

    EaseCurveConfig EaseCurveConfig { get; }

    /// <summary>Takes every step that is due.</summary>
    void Process();

    /// <summary>Ends the animation. Without the finished event it still comes, with the next step.</summary>
    void Cancel(bool withFinishedEvent);
}

/// <summary>The curves that animations share.</summary>
public sealed class EaseCurveConfig
{
    public static EaseCurveConfig Default { get; } = new();

    /// <summary>How a merged item jumps out of the light: quickly, a little too far, and back.</summary>
    public Curve MergeItemMergedCurve { get; } = new(new(0, .5f, Out: 9), new(.13f, 1.22f), new(.32f, .94f), new(.52f, 1.03f), new(.75f, 1), new(1, 1));
}

/// <summary>
/// Waits for its start, waits until it may play, plays, and then does its finished step exactly once. One step runs
/// through every state whose condition already holds.
/// </summary>
public abstract class UIAnimationCommand : IUIAnimationCommand
{
    private bool _isFinishedEventCalled;

    public abstract Node Root { get; }

    public UIAnimationState State { get; private set; }

    public EaseCurveConfig EaseCurveConfig => EaseCurveConfig.Default;

    public virtual void Process()
    {
        switch (State)
        {
            case UIAnimationState.WaitingForProcessStartCondition when CheckProcessStartCondition():
                State = UIAnimationState.WaitingForExcute;
                OnStateChanged();
                break;
            case UIAnimationState.WaitingForExcute when CheckExcuteContdition():
                State = UIAnimationState.WaitingForEndAnimation;
                Excute();
                OnStateChanged();
                break;
            case UIAnimationState.WaitingForEndAnimation when CheckAnimationEnd():
                State = UIAnimationState.Finished;
                OnStateChanged();
                break;
            case UIAnimationState.Finished:
                Finish();
                break;
        }
    }

    public virtual void Cancel(bool withFinishedEvent)
    {
        Log.Info("UI animation command canceled. name: " + GetType().Name);
        State = UIAnimationState.Finished;
        if (withFinishedEvent)
            Finish();
    }

    protected abstract void Excute();

    protected virtual bool CheckProcessStartCondition() => true;

    protected virtual bool CheckExcuteContdition() => true;

    protected virtual bool CheckAnimationEnd() => true;

    protected virtual void ProcessFinishedEvent()
    {
    }

    protected virtual void OnStateChangedEvent(UIAnimationState state)
    {
    }

    /// <summary>
    /// Puts a copy of what a node shows into its place, to stand in while the node itself goes away. Children that
    /// are switched off or to be ignored are left out.
    /// </summary>
    protected static Node? GetCopy(Node? source, IReadOnlyCollection<Node>? ignoreRects = null)
    {
        if (source is not { IsAlive: true, Parent: { } parent })
            return null;
        Node copy = source.CloneLook(child => child.Active && ignoreRects?.Contains(child) != true);
        copy.Walk(static node => node.Name += "_Copy");
        copy.Active = true;
        int index = source.SiblingIndex;
        parent.Add(copy);
        copy.SiblingIndex = index;
        return copy;
    }

    private void Finish()
    {
        if (_isFinishedEventCalled)
            return;
        _isFinishedEventCalled = true;
        ProcessFinishedEvent();
    }

    private void OnStateChanged()
    {
        Log.Info("UI animation command state changed. To: " + State);
        OnStateChangedEvent(State);
        Process();
    }
}
