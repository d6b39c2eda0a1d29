/*
 * Build makes the round button that leads to auto-merge and hangs the component and a lock badge
 * on it. The badge is set once, when the component starts, while a tap checks the story progress
 * anew and then opens either the auto-merge window or a message. Both ask IsAutoMergeAvailable, so
 * the rule stands in one place.
 */
using Solvira.Core.Story;
using Solvira.UI;
using Solvira.UI.Popups;
using Tavrel.Game.Windows;

namespace Tavrel.Game.UI.Components;

/// <summary>The button beside the board that leads to auto-merge, or says when it comes.</summary>
public sealed class AutoMergePanelComponent : Component
{
    private readonly Node _lock = new("Lock", Place.BottomRight(-4, -4, 40, 40))
    {
        new Panel { Color = Theme.Shade, Radius = 20, TakesTouches = false },
        Kit.Symbol(Sign.Lock, 24, Theme.OnDark),
    };

    /// <summary>It comes with the first scene of chapter 2.</summary>
    private static bool IsAutoMergeAvailable => DiContainer.Get<IStoryManager>()!.GetLatestCompleteStory(UserStoryModel.MainStoryInitial)
        is { ChapterNum: > 2 } or { ChapterNum: 2, SceneNum: > 0 };

    public static Node Build(Place place)
    {
        var panel = new AutoMergePanelComponent();
        Node button = Kit.Disc("AutoMergeButton", new Button(onOpenAutoMergePanelClick), Sign.Magnet).At(place);
        button.Add(panel);
        button.Add(panel._lock);
        return button;
    }

    /// <summary>
    /// Without a completed scene the pattern meets null and fails, so the lock shows. Chapter 2
    /// with scene 0 is still locked, with scene 1 it is open.
    /// </summary>
    protected override void Started() => _lock.Active = !IsAutoMergeAvailable;

    private static void onOpenAutoMergePanelClick()
    {
        IWindowSystem windows = DiContainer.Get<IWindowSystem>()!;
        if (IsAutoMergeAvailable)
            windows.OpenOnce(new AutoMergePopupArgs());
        else
            windows.OpenOnce(new MessagePopupArgs { Message = MergeText.Of(MergeGameUIKeys.AutoMergeUnlock) });
    }
}
