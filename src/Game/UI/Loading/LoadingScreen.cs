/*
 * Covers the stage with paper, a slow spinner and a tip while scenes change. Build puts the
 * listening component beside the cover, not inside it, so that only the cover is switched. Show
 * and Hide answer messages of the bus and set one flag without counting: after two shows, a single
 * hide uncovers the stage.
 */
using Solvira.UI.Widgets;

namespace Solvira.UI.Loading;

/// <summary>Covers a change of scenes that takes a while, from the first thing saved to the last thing loaded.</summary>
public sealed class LoadingScreen(Node container) : Component
{
    private IMessageBus? _messageBus;

    /// <summary>A cover that stays from scene to scene.</summary>
    public static Node Build()
    {
        var tip = new Label();
        var cover = new Node("Cover")
        {
            new Panel { Color = Theme.Sheet, Texture = Theme.Paper },
            new Node("Spinner", Place.Middle(140, 140)) { new Icon(Sign.Again) { Color = Theme.Main }, new Spinner { Speed = .5f } },
            new Node("Tip", Place.Middle(800, 240, 0, -240)) { new GameTipsWidget(tip), Kit.Text(tip, Theme.Body, Theme.Quiet, TextAlign.Center) },
        };
        cover.Active = false;
        return new Node("LoadingScreen") { new Canvas { Layer = SortingLayer.Popup, Order = 1000 }, new LoadingScreen(cover), cover };
    }

    protected override void Started()
    {
        // Kept in a field so that Destroyed takes the listeners off the very bus they were added
        // to. Without a bus the cover stays hidden.
        _messageBus = DiContainer.Get<IMessageBus>();
        _messageBus?.AddListener<ShowLoadingScreen>(Show);
        _messageBus?.AddListener<HideLoadingScreen>(Hide);
    }

    protected override void Destroyed()
    {
        _messageBus?.RemoveListener<ShowLoadingScreen>(Show);
        _messageBus?.RemoveListener<HideLoadingScreen>(Hide);
    }

    private void Show(ShowLoadingScreen message) => container.Active = true;

    private void Hide(HideLoadingScreen message) => container.Active = false;
}
