/*
 * Drives an element's animator between resting and hinting. SetState triggers the hint or calls
 * the element back to rest, and the table in States leads from the hint to rest again. Leaving the
 * hint resets the view, so the element's own state follows the animator.
 */
using Solvira.UI.Animation;

namespace Tavrel.Core.FieldElements;

/// <summary>Lets an element rest, or point out that it could be merged.</summary>
public sealed class FieldElementAnimationController : AnimationControllerBase
{
    /// <summary>It hops twice.</summary>
    private static readonly Clip Hinting = new()
    {
        Y = new(new(0, 0, Out: 150), new(.16f, 16), new(.32f, 0, -150, 120), new(.46f, 12), new(.6f, 0, In: -120), new(1.1f, 0)),
        Width = new(new(0, 1), new(.08f, .94f), new(.32f, 1.08f), new(.46f, .96f), new(.6f, 1.07f), new(.8f, 1)),
        Height = new(new(0, 1), new(.08f, 1.08f), new(.32f, .9f), new(.46f, 1.05f), new(.6f, .92f), new(.8f, 1)),
    };

    private IAnimationListener? _listener;

    internal static AnimatorTable States { get; } = new AnimatorTable()
        .State(nameof(FieldElementState.Idle)).To(nameof(FieldElementState.Hint), on: nameof(FieldElementState.Hint))
        .State(nameof(FieldElementState.Hint), Hinting).With(new HintEnd()).To(nameof(FieldElementState.Idle));

    public override void Initialize(IAnimationListener listener) => _listener = listener;

    /// <summary>
    /// Whatever is not a hint means rest. An animator already idle is left alone, so its state is
    /// not started anew.
    /// </summary>
    public override void SetState<T>(T state)
    {
        Animator animator = Node.Get<Animator>()!;
        if (state is FieldElementState.Hint)
            animator.Trigger(nameof(FieldElementState.Hint));
        else if (animator.State.Name != nameof(FieldElementState.Idle))
            animator.Play(nameof(FieldElementState.Idle));
    }

    /// <summary>
    /// A disabled element may be stopped in mid-hint, so the listener is told to reset; before
    /// Initialize there is none to tell.
    /// </summary>
    protected override void OnDisabled() => _listener?.ResetAnimationState();

    /// <summary>Tells the element that its hint is over.</summary>
    private sealed class HintEnd : StateBehaviour
    {
        public override void OnStateExit(Animator animator, AnimatorState state) => animator.Node.Get<FieldElementView>()?.ResetState();
    }
}
