namespace Solvira.UI.Animation;

/// <summary>A command whose animation is a tween. However it ends, the node is left as it was to become.</summary>
public abstract class TweenCommand(Node root) : UIAnimationCommand
{
    private Tween? _tween;

    public override Node Root => root;

    public override void Cancel(bool withFinishedEvent)
    {
        _tween?.Kill();
        base.Cancel(withFinishedEvent);
    }

    protected abstract Tween Begin();

    /// <summary>Leaves the living root in its end state.</summary>
    protected abstract void Arrive();

    protected override void Excute()
    {
        if (root.IsAlive)
            _tween = Begin();
    }

    protected override bool CheckAnimationEnd() => _tween is not { IsActive: true };

    protected override void ProcessFinishedEvent()
    {
        if (root.IsAlive)
            Arrive();
    }

    /// <summary>A change that takes no time is over at once, not with the next frame.</summary>
    protected Tween Change(float seconds, Action<float> apply, Ease ease)
    {
        Tween tween = root.Change(seconds, apply, ease);
        if (seconds <= 0)
            tween.Kill(complete: true);
        return tween;
    }
}

/// <summary>Moves a node between two positions.</summary>
public sealed class AnchorPositionCommand(Node root, Vector2 startPosition, Vector2 endPosition, Ease ease, float animationTime) : TweenCommand(root)
{
    public AnchorPositionCommand(Node root, Vector2 endPosition, Ease ease, float animationTime)
        : this(root, root.Position, endPosition, ease, animationTime)
    {
    }

    protected override Tween Begin() =>
        Change(animationTime, share => Root.Position = Vector2.Lerp(startPosition, endPosition, share), ease);

    protected override void Arrive() => Root.Position = endPosition;
}

/// <summary>Changes a node's size.</summary>
public sealed class SizeDeltaCommand(Node root, Vector2 startSize, Vector2 endSize, Ease ease, float animationTime) : TweenCommand(root)
{
    public SizeDeltaCommand(Node root, Vector2 endSize, Ease ease, float animationTime)
        : this(root, root.SizeDelta, endSize, ease, animationTime)
    {
    }

    protected override Tween Begin() =>
        Change(animationTime, share => Root.SizeDelta = Vector2.Lerp(startSize, endSize, share), ease);

    protected override void Arrive() => Root.SizeDelta = endSize;
}

/// <summary>Changes a node's scale, by an ease or along a curve.</summary>
public sealed class ScaleCommand(Node root, Vector2 startScale, Vector2 endScale, Ease ease, float animationTime) : TweenCommand(root)
{
    public ScaleCommand(Node root, Vector2 endScale, Ease ease, float animationTime)
        : this(root, root.Scale, endScale, ease, animationTime)
    {
    }

    protected override Tween Begin() =>
        Change(animationTime, share => Root.Scale = Vector2.Lerp(startScale, endScale, share), ease);

    protected override void Arrive() => Root.Scale = endScale;
}

/// <summary>Lets a node swell and return a few times, rest, and start again: something waits to be tapped.</summary>
public sealed class ScaleBounceCommand(
    Node root, Vector2 startScale, Vector2 maxScale, int bouncesPerLoop, float timePerBounce, int loopCount, float loopInterval) : TweenCommand(root)
{
    private readonly Vector2? _center = root.Center;

    public ScaleBounceCommand(Node root, Vector2 maxScale, int bouncesPerLoop, float timePerBounce, float loopInterval)
        : this(root, root.Scale, maxScale, bouncesPerLoop, timePerBounce, Tween.Endless, loopInterval)
    {
    }

    protected override Tween Begin()
    {
        Root.Center = new Vector2(.5f);
        return new Sequence(Root)
            .Append(Root.Change(timePerBounce, Swell).Repeat(Math.Max(1, bouncesPerLoop)))
            .Wait(loopInterval)
            .Repeat(loopCount);
    }

    protected override void Arrive()
    {
        Root.Scale = startScale;
        Root.Center = _center;
    }

    private void Swell(float share) =>
        Root.Scale = Vector2.Lerp(startScale, maxScale, Math.Clamp(MathF.Sin(share * MathF.PI), 0, 1));
}
