/*
 * Turns clicks in the side story popup into page changes, alerts and saved progress. The view
 * raises one event for each kind of row; a story leads to its chapters, and a chapter to its open
 * quest group. Completing that group closes the popup and announces it on the message bus.
 */
using Solvira.Core.Story;
using Solvira.Home.Windows.StoryNotPurchasedAlertPopup;
using Solvira.UI.Audio;

namespace Solvira.Home.Windows.SideStoryQuestPopup;

public sealed record SideStoryQuestPopupArgs : IWindowArgs<SideStoryQuestPopupPresenter>;

/// <summary>Leads from the stories of single characters to their chapters, and to what the next scene waits for.</summary>
public sealed class SideStoryQuestPopupPresenter : WindowPresenter<SideStoryQuestPopupWindow, WindowModel, SideStoryQuestPopupArgs>
{
    protected override void OnInitialize(SideStoryQuestPopupArgs args)
    {
        View.OnSideStoryItemClicked += OnSideStoryItemClicked;
        View.OnSideStoryChapterSelectItemClicked += OnSideStoryChapterSelectItemClicked;
        View.OnSideStoryQuestListItemClicked += item => OnSideStoryQuestListItemClicked(item).Forget();
        View.SetPageToSideStorySelectPage();
    }

    private void OnSideStoryItemClicked(SideStorySelectItem item)
    {
        if (item.Lock.IsLocked)
        {
            TellWhoIsMissing(item.SideStoryType);
            return;
        }

        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        View.SetPageToSideStoryChapterSelectPage(item.SideStoryType);
    }

    private void OnSideStoryChapterSelectItemClicked(SideStoryChapterSelectItem item)
    {
        // Chapter 1 is locked when the story itself can't be continued, so the alert explains why.
        // A later locked chapter merely waits for earlier scenes, and a click on it does nothing.
        if (item is { IsLocked: true, ChapterNum: 1 })
            TellWhoIsMissing(item.SideStoryType);
        if (item.IsLocked)
            return;
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        if (item.IsCompleted)
        {
            DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindowWithKey(HomeUIKeys.SideStoryChapterDone, LOCALIZATION_DATA_TABLE.HomeUI).Forget();
            return;
        }

        View.SetPageToSideStoryQuestListPage(item.SideStoryType);
    }

    private async Task OnSideStoryQuestListItemClicked(SideStoryQuestListItem item)
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        bool completed = false;
        // The callback carries the result out of the request; without it, completed stays false
        // and the popup stays open.
        await DiContainer.Get<ISideStoryQuestService>()!.RequestCompleteSideStoryQuestMainGroup(item.QuestMainGroup, saved => completed = saved);
        // The window may have gone while the request was awaited, so it is checked before the row
        // is touched.
        if (!completed || !IsValid)
            return;
        item.SetState(true, false);
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
        WindowSystem.CloseWindow(this);
        DiContainer.Get<IMessageBus>()!.Fire(new CloseWindowMessage { Presenter = this });
    }

    private void TellWhoIsMissing(SideStoryType type) => WindowSystem.OpenOnce(new StoryNotPurchasedAlertPopupArgs
    {
        SideStoryType = type,
        OnConfirmClicked = () =>
        {
            // Closes this popup before the store scene is loaded.
            WindowSystem.CloseWindow(this);
            SceneLoader.LoadScene(SceneType.Store, 1);
        },
    });
}
