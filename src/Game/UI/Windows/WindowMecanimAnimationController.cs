namespace Solvira.UI.Windows;

/// <summary>The states in which a window's animator opens and closes it.</summary>
public static class AnimationWindowStates
{
    public const string Open = "Open";
    public const string Close = "Close";
}

/// <summary>
/// Opens and closes a window through the animator on its node, whose states "Open" and "Close" carry an
/// <see cref="AnimatorStateMachineBehaviour"/>.
/// </summary>
public sealed class WindowMecanimAnimationController(string openTrigger, string closeTrigger) : Component, IWindowAnimationController
{
    private IWindowAnimationListener _listener = null!;

    public void Initialize(IWindowAnimationListener listener) => _listener = listener;

    public void OpenWindow()
    {
        _listener.OnOpenStarted();
        Node.Get<Animator>()!.Trigger(openTrigger);
    }

    public void CloseWindow()
    {
        _listener.OnCloseStarted();
        Node.Get<Animator>()!.Trigger(closeTrigger);
    }

    public void OnOpenEnd() => _listener.OnOpenFinished();

    public void OnCloseEnd() => _listener.OnCloseFinished();
}

/// <summary>Tells a window when the animation of its state has been played to the end.</summary>
public sealed class AnimatorStateMachineBehaviour : StateBehaviour
{
    /// <summary>The animators that are in such a state and have not told yet.</summary>
    private static readonly HashSet<Animator> ActiveAnimators = [];

    public override void OnStateEnter(Animator animator, AnimatorState state)
    {
        ActiveAnimators.RemoveWhere(static known => !known.IsAlive);
        ActiveAnimators.Add(animator);
    }

    public override void OnStateUpdate(Animator animator, AnimatorState state)
    {
        if (animator.Time < 1 || animator.IsBlending || !ActiveAnimators.Remove(animator))
            return;
        IWindowAnimationController? window = animator.Node.Get<IWindowAnimationController>();
        if (state.Name == AnimationWindowStates.Open)
            window?.OnOpenEnd();
        else if (state.Name == AnimationWindowStates.Close)
            window?.OnCloseEnd();
    }
}
