/*
 * Plays the commands that subclasses hand over through Own as one, its three checks holding it
 * back until the children are further on.
 */
namespace Solvira.UI.Animation;

/// <summary>A command made of others. It steps them first and follows one state behind the slowest.</summary>
public abstract class CompositeCommand : UIAnimationCommand
{
    private readonly List<IUIAnimationCommand> _children = [];

    public override void Process()
    {
        foreach (IUIAnimationCommand child in _children)
            child.Process();
        // Comes after the children, so that a check made here sees the states they have just
        // reached.
        base.Process();
    }

    public override void Cancel(bool withFinishedEvent)
    {
        foreach (IUIAnimationCommand child in _children)
            child.Cancel(withFinishedEvent);
        base.Cancel(withFinishedEvent);
    }

    protected void Own(IUIAnimationCommand child) => _children.Add(child);

    protected override void Excute()
    {
    }

    protected override bool CheckProcessStartCondition() => ChildrenAreAhead();

    protected override bool CheckExcuteContdition() => ChildrenAreAhead();

    protected override bool CheckAnimationEnd() => ChildrenAreAhead();

    /// <summary>
    /// One child still in the same state is enough to hold this back; without children it is true
    /// at once.
    /// </summary>
    private bool ChildrenAreAhead() => _children.TrueForAll(child => child.State > State);
}
