/*
 * Names the owner of a locked story on the shared owner window. The store button closes the window
 * first and only then runs the optional OnConfirmClicked, so the opener decides what follows, and
 * without a callback the popup just closes.
 */
using Solvira.Core.Story;

namespace Solvira.Home.Windows.StoryNotPurchasedAlertPopup;

public sealed record StoryNotPurchasedAlertPopupArgs : IWindowArgs<StoryNotPurchasedAlertPopupPresenter>
{
    public SideStoryType SideStoryType { get; init; }

    public Action? OnConfirmClicked { get; init; }
}

/// <summary>Says for whom a story waits that the player wanted to open.</summary>
public sealed class StoryNotPurchasedAlertPopupPresenter : WindowPresenter<SideStoryOwnerWindow, WindowModel, StoryNotPurchasedAlertPopupArgs>
{
    protected override void OnInitialize(StoryNotPurchasedAlertPopupArgs args)
    {
        View.SetStory(args.SideStoryType);
        View.OnStoreButtonClicked += () =>
        {
            WindowSystem.CloseWindowOnly(this);
            args.OnConfirmClicked?.Invoke();
        };
    }
}
