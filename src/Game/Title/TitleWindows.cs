/*
 * Tells WindowStorage which presenter and which window belong to each of the title's window names,
 * all on the modal layer.
 */
namespace Solvira.Title;

/// <summary>The windows of the title.</summary>
internal static class TitleWindows
{
    public static void Register()
    {
        WindowStorage.Register<NewVersionAlertPopupPresenter, NewVersionAlertPopupWindow>(WindowName.NewVersionAlertPopup, SortingLayers.Modal, false);
        WindowStorage.Register<ResourceDownloadPresenter, ResourceDownloadWindow>(WindowName.ResourceDownload, SortingLayers.Modal, false);
    }
}
