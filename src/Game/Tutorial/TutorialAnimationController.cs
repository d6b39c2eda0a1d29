using Tavrel.Game.Field;

namespace Solvira.Core.Tutorial;

/// <summary>Moves the hand that shows what to do. One movement at a time.</summary>
public sealed class TutorialAnimationController(IFieldTargetFinder? fieldTargetFinder)
{
    private const float MergeAnimationDuration = .8f;
    private const float MergeGrowTime = .56f;
    private const float MergeVanishTime = .3f;
    private const float MergeScaleFactor = 1.2f;

    private Tween? _active;

    /// <summary>Carries the hand from the first cell to the second, again and again, wherever the cells are by then.</summary>
    public void StartMergeAnimation(IReadOnlyList<FieldCellComponent> cells, Node hand, Node canvas)
    {
        CleanupAllAnimations();
        const float whole = MergeAnimationDuration + MergeVanishTime;
        _active = hand.Change(whole, share => Carry(share * whole), Ease.Linear).Repeat();

        void Carry(float time)
        {
            Vector2 from = fieldTargetFinder!.CalculateGameFieldUIPosition(cells[0], canvas);
            Vector2 to = fieldTargetFinder.CalculateGameFieldUIPosition(cells[1], canvas);
            hand.Position = Vector2.Lerp(from, to, Ease.InOutQuad.At(MathF.Min(1, time / MergeAnimationDuration)));
            float size = float.Lerp(1, MergeScaleFactor, Ease.OutQuad.At(MathF.Min(1, time / MergeGrowTime)));
            hand.Scale = new(size * (1 - Ease.InQuad.At(MathF.Max(0, time - MergeAnimationDuration) / MergeVanishTime)));
        }
    }

    /// <summary>Lets the hand fade and come back, as if it tapped.</summary>
    public void PlayClickAnimation(Node hand)
    {
        CleanupAllAnimations();
        _active = hand.FadeTo(.5f, .6f, Ease.InOutQuad).Repeat(backAndForth: true);
    }

    /// <summary>Stops the hand where it is.</summary>
    public void CleanupAllAnimations()
    {
        _active?.Kill();
        _active = null;
    }
}
