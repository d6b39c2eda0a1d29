/*
 * Turns an animation type and a root node into a command, which something else must then step.
 * Which overload is called matters: each handles the types that suit its extra argument and
 * answers the others with a warning and null. The node is checked first, in one shared place, and
 * the rest is a choice by type. The animation manager's Register ignores null, so a result can be
 * handed to it unchecked.
 */
namespace Solvira.UI.Animation;

public enum UIAnimationType
{
    MergeQuestCompleted = 0,
    MergeItemMoveInAnchor = 1,
    MergeItemMerged = 2,
    ElementsStockConsumed = 3,
    CompleteNotify_Loop = 4,
}

/// <summary>Makes the animations that screens ask for by their type.</summary>
public interface IUIAnimationFactory
{
    IUIAnimationCommand? Create(UIAnimationType type, Node? root);

    /// <param name="ignoreRects">What the copy of the root leaves out.</param>
    IUIAnimationCommand? Create(UIAnimationType type, Node? root, Node[] ignoreRects);

    /// <param name="vec2">The largest scale, or the end position.</param>
    IUIAnimationCommand? Create(UIAnimationType type, Node? root, Vector2 vec2);

    /// <param name="vec3">The largest scale, or the end position. Its depth plays no part.</param>
    IUIAnimationCommand? Create(UIAnimationType type, Node? root, Vector3 vec3);
}

/// <inheritdoc cref="IUIAnimationFactory"/>
public sealed class UIAnimationFactory : IUIAnimationFactory
{
    /// <summary>How much larger something becomes that waits to be claimed.</summary>
    private const float NotifyScale = 1.1f;

    /// <summary>
    /// The notify peak is taken from the scale that the root has at this moment: a scale of 1 gives
    /// 1.1, and 2 gives 2.2. MergeItemMoveInAnchor ends in null here, because it needs a position.
    /// </summary>
    public IUIAnimationCommand? Create(UIAnimationType type, Node? root) => Make(type, root, root => type switch
    {
        UIAnimationType.MergeQuestCompleted => new MergeQuestCompletedCommand(root),
        UIAnimationType.MergeItemMerged => new MergeItemMergedCommand(root),
        UIAnimationType.ElementsStockConsumed => new ElementsStockConsumedCommand(root, []),
        UIAnimationType.CompleteNotify_Loop => Notify(root, root.Scale * NotifyScale),
        _ => null,
    });

    public IUIAnimationCommand? Create(UIAnimationType type, Node? root, Node[] ignoreRects) => Make(type, root, root => type switch
    {
        UIAnimationType.ElementsStockConsumed => new ElementsStockConsumedCommand(root, ignoreRects),
        _ => null,
    });

    /// <summary>
    /// For CompleteNotify_Loop the vector is the peak scale itself and not a factor, so NotifyScale
    /// is not applied to it.
    /// </summary>
    public IUIAnimationCommand? Create(UIAnimationType type, Node? root, Vector2 vec2) => Make(type, root, root => type switch
    {
        UIAnimationType.MergeItemMoveInAnchor => new MergeItemMoveInAnchorCommand(root, vec2),
        UIAnimationType.CompleteNotify_Loop => Notify(root, vec2),
        _ => null,
    });

    public IUIAnimationCommand? Create(UIAnimationType type, Node? root, Vector3 vec3) => Create(type, root, new Vector2(vec3.X, vec3.Y));

    private static ScaleBounceCommand Notify(Node root, Vector2 maxScale) => new(root, maxScale, 2, .5f, 1);

    private static IUIAnimationCommand? Make(UIAnimationType type, Node? root, Func<Node, IUIAnimationCommand?> make)
    {
        // A dead node is refused like a missing one, before the choice by type, because the makers
        // already read from the root.
        if (root is not { IsAlive: true })
        {
            Log.Warning("Root is NULL.");
            return null;
        }

        IUIAnimationCommand? command = make(root);
        if (command == null)
            Log.Warning("Undefined animation type. type: " + type);
        return command;
    }
}
