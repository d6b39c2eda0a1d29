using Solvira.Core.Tutorial;
using Solvira.Home.Tutorial;
using Solvira.UI;

namespace Solvira.Home.Story;

/// <summary>On which side of a light spot its arrow stands.</summary>
public enum ArrowPosition
{
    Left = 0,
    Right = 1,
    Top = 2,
    Bottom = 3,
}

/// <summary>What a scene points at.</summary>
/// <param name="TargetUI">Something on the screen behind the story.</param>
/// <param name="RadiusMultiplier">The radius of the light spot, in halves of the target's larger side.</param>
/// <param name="Description">What the player should do.</param>
/// <param name="ArrowPosition">Where the arrow stands.</param>
public sealed record StoryHighlightModel(Node TargetUI, float RadiusMultiplier, string Description, ArrowPosition ArrowPosition);

/// <summary>Darkens the screen but for one thing, which can be touched, and points at it.</summary>
public sealed class StoryHighlightWindow : Component, ITemplate
{
    private const float ArrowOffsetDistance = 50;
    private const float ArrowSize = 100;
    private const float WidestDescription = 640;

    /// <summary>Less room breaks words.</summary>
    private const float NarrowestDescription = 400;

    private readonly Spotlight _dimBackground = new() { Color = SKColors.Black.Strong(.8f), Softness = 70 };
    private readonly Label _descriptionText = new();
    private Node _arrow = null!;
    private Node _description = null!;

    public static Node Build()
    {
        var window = new StoryHighlightWindow();
        Node arrow = TutorialPointers.Build(TutorialAnimationType.Arrow);
        (arrow.Position, arrow.Rotation, arrow.Scale) = (new(ArrowSize / 2, 0), 90, new(.8f));
        window._arrow = new("Arrow", Place.Middle(ArrowSize, ArrowSize)) { arrow };
        window._description = Kit.Card(Kit.Text(window._descriptionText, Theme.Speech, align: TextAlign.Center)).At(Place.Middle(WidestDescription, 0));
        window._description.Add(new ContentFitter());
        return new Node("StoryHighlightWindow") { window, new Node("Dim") { window._dimBackground }, window._arrow, window._description };
    }

    public void SetVisible(bool visible) => Node.Active = visible;

    public void SetHighlight(StoryHighlightModel model)
    {
        Node target = model.TargetUI;
        float radius = model.RadiusMultiplier * MathF.Max(target.Width, target.Height) / 2;
        Vector2 center = _dimBackground.Node.ToLocal(target.WorldCenter);
        (_dimBackground.Center, _dimBackground.HoleSize) = (center, new(2 * radius));
        _descriptionText.Text = model.Description;
        SetArrowPosition(center, radius, model.ArrowPosition);
    }

    private void SetArrowPosition(Vector2 center, float radius, ArrowPosition side)
    {
        (Vector2 way, float rotation) = side switch
        {
            ArrowPosition.Top => (Vector2.UnitY, -90),
            ArrowPosition.Right => (Vector2.UnitX, -180),
            ArrowPosition.Left => (-Vector2.UnitX, 0),
            _ => (-Vector2.UnitY, 90),
        };
        _arrow.Position = center + way * (radius + ArrowOffsetDistance);
        _arrow.Rotation = rotation;
        float room = Node.Width / 2 - Gap.L - MathF.Abs(_arrow.Position.X + way.X * ArrowSize / 2);
        if (way.X != 0 && room < NarrowestDescription)
            SetDescriptionPosition(center + new Vector2(0, radius), Vector2.UnitY);
        else
            SetDescriptionPosition(_arrow.Position, way);
    }

    /// <summary>Behind the arrow or above the light spot, as wide as there is room, and never beyond the edge of the screen.</summary>
    private void SetDescriptionPosition(Vector2 arrow, Vector2 way)
    {
        Vector2 edge = arrow + way * ArrowSize / 2;
        Vector2 half = Node.Size / 2 - new Vector2(Gap.L);
        float width = MathF.Min(WidestDescription, way.X == 0 ? 2 * half.X : half.X - edge.X * way.X);
        _description.Pivot = (Vector2.One - way) / 2;
        _description.SizeDelta = new(width, 0);
        _description.Position = way.X == 0 ? new(Math.Clamp(edge.X, width / 2 - half.X, half.X - width / 2), edge.Y) : edge;
    }
}
