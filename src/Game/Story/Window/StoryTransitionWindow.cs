using Solvira.UI;

namespace Solvira.Home.Story;

/// <param name="Description">What the player waits for.</param>
public sealed record StoryTransitionModel(string Description);

/// <summary>Keeps the player company between two scenes, where the next one lets them wait.</summary>
public sealed class StoryTransitionWindow : Component, ITemplate
{
    private const float DotSize = 18;
    private const float FadeTime = .3f;

    /// <summary>Seconds until a wait is one. Mostly the next scene is there at once.</summary>
    private const float Patience = .4f;

    /// <summary>Each dot begins a little after the one before.</summary>
    private const float Step = .2f;

    private readonly Label _description = new();
    private readonly Node[] _dots = [.. Enumerable.Range(0, 3).Select(static i => new Node("Dot", Place.Middle(DotSize, DotSize, (i - 1) * 2 * DotSize)) { new Panel { Color = Theme.Gold, Radius = DotSize / 2 } })];

    /// <summary>How far the dots jump.</summary>
    public float BounceHeight { get; init; } = 20;

    /// <summary>Seconds that they take up, and down again.</summary>
    public float AnimationDuration { get; init; } = .8f;

    public static Node Build()
    {
        var window = new StoryTransitionWindow();
        Node dots = new("Dots", Place.Middle(8 * DotSize, 3 * DotSize));
        foreach (Node dot in window._dots)
            dots.Add(dot);
        Node card = Kit.Column(Gap.S, Kit.Text(window._description, Theme.Name, Theme.OnDark, TextAlign.Center), dots).On(Surfaces.Glass(48), new Padding(Gap.L, Gap.M)).At(Place.Middle(620, 0, 0, 220));
        card.Add(new ContentFitter());
        return new("StoryTransitionWindow") { window, card };
    }

    public void SetVisible(bool visible) => Node.Active = visible;

    public void UpdateContent(StoryTransitionModel model)
    {
        _description.Text = model.Description;
        Node.KillTweens();
        Node.Alpha = 0;
        Node.FadeTo(1, FadeTime).After(Patience);
        StartDotsBounceAnimation();
    }

    private void StartDotsBounceAnimation()
    {
        foreach ((int i, Node dot) in _dots.Index())
        {
            dot.KillTweens();
            dot.Position = dot.Position with { Y = 0 };
            dot.MoveTo(dot.Position with { Y = BounceHeight }, AnimationDuration, Ease.OutQuad).After(i * Step).Repeat(backAndForth: true);
        }
    }
}
