/*
 * Gives the shared picture viewer and film player what is particular to the memories: the history
 * they delete from and the names under which the player's actions are logged. Each args record
 * names its presenter through IWindowArgs, and the base classes do the rest, from filling the
 * window to saving, sharing and deleting.
 */
using Solvira.Memories.Services;
using Solvira.Memories.Viewers;

namespace Solvira.Memories.DateImageViewer
{
    /// <summary>A picture among the memories.</summary>
    public sealed record DateImageViewerArgs : GiftViewerArgs, IWindowArgs<DateImageViewerPresenter>;

    public sealed class DateImageViewerPresenter : GiftImageViewerBase<DateImageViewerArgs>
    {
        /// <summary>
        /// The singleton that also feeds the gallery, so a deletion made in the viewer corrects the
        /// paging of the list as well.
        /// </summary>
        protected override IGiftHistoryService History => DiContainerMemories.Get<IGiftHistoryService>()!;

        private protected override ViewerReports Reports { get; } = new(
            "memories_image_viewer_open", "memories_share_image_item", "memories_download_image_item", "memories_delete_date_item", "memories_convert_image_to_video");
    }
}

namespace Solvira.Memories.DateVideoPlayer
{
    /// <summary>A film among the memories.</summary>
    public sealed record DateVideoPlayerArgs : GiftViewerArgs, IWindowArgs<DateVideoPlayerPresenter>;

    public sealed class DateVideoPlayerPresenter : GiftVideoPlayerBase<DateVideoPlayerArgs>
    {
        protected override IGiftHistoryService History => DiContainerMemories.Get<IGiftHistoryService>()!;

        /// <summary>
        /// Convert keeps its empty default, because the film player has no button that would report
        /// it.
        /// </summary>
        private protected override ViewerReports Reports { get; } = new(
            "memories_video_player_open", "memories_share_date_item", "memories_download_date_item", "memories_delete_date_item");
    }
}
