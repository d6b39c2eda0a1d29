namespace Solvira.UI.Animation;

/// <summary>Wants to know when the animation of something it shows is set back.</summary>
public interface IAnimationListener
{
    void ResetAnimationState();
}

/// <summary>Puts something that is shown into the states of its animation.</summary>
public interface IAnimationController
{
    void Initialize(IAnimationListener listener);

    void SetState(string state);

    /// <summary>The state named like a value.</summary>
    void SetState<T>(T state) where T : struct, Enum;
}

/// <summary>A controller that answers only to the kinds of states that it overrides.</summary>
public abstract class AnimationControllerBase : Component, IAnimationController
{
    public abstract void Initialize(IAnimationListener listener);

    public virtual void SetState(string state) => throw new NotSupportedException();

    public virtual void SetState<T>(T state) where T : struct, Enum => throw new NotSupportedException();
}

/// <summary>Plays the states of the animator on its node.</summary>
public sealed class MecanimController : AnimationControllerBase
{
    public override void Initialize(IAnimationListener listener)
    {
    }

    public override void SetState(string state) => Node.Get<Animator>()?.Play(state);

    public override void SetState<T>(T state) => SetState(state.ToString());
}
