/*
 * Supplies what two gift viewers, one for pictures and one for films, add to their generic bases:
 * the gift history service, and the names and details under which their use is reported. The
 * picture viewer also turns on a choice mode, in which confirming sets the shown picture as the
 * character's image and closes the window, while cancelling only closes it.
 */
using Solvira.Core.UserData;
using Solvira.Memories;
using Solvira.Memories.Services;
using Solvira.Memories.Viewers;

namespace Solvira.CharacterProfile.Windows.GiftImageViewer
{
    /// <summary>A picture that can become somebody's portrait.</summary>
    public sealed record GiftImageViewerArgs : GiftViewerArgs, IWindowArgs<GiftImageViewerPresenter>;

    public sealed class GiftImageViewerPresenter : GiftImageViewerBase<GiftImageViewerArgs>
    {
        protected override IGiftHistoryService History => DiContainerCharacterProfile.Get<IGiftHistoryService>()!;

        private protected override ViewerReports Reports { get; } = new(
            "character_profile_image_viewer_open",
            "character_profile_share_gift_item",
            "character_profile_download_gift_item",
            "character_profile_delete_gift_item",
            "character_profile_convert_image_to_video")
        { Details = [new("media_type", "image"), new("source", "app")] };

        protected override void OnInitialize(GiftImageViewerArgs args)
        {
            // The base goes first, so that nothing it sets on the view can overwrite the choice
            // mode set below.
            base.OnInitialize(args);
            View.IsChoice = true;
            View.CancelAction = () => WindowSystem.CloseWindow(this);
            View.ConfirmAction = Choose;
        }

        private void Choose()
        {
            // With an empty character id, or an entry whose picture is null or empty, nothing is
            // sent and the window stays open.
            if (CharacterId == "" || MemoryFiles.PictureOf(Entry) is not { Length: > 0 } picture)
                return;
            // Not awaited: the window closes at once, whether or not the change has gone through
            // yet.
            DiContainer.Get<ICharacterStatusService>()!.SetCharacterImageUrl(CharacterId, picture).Forget();
            WindowSystem.CloseWindow(this);
        }
    }
}

namespace Solvira.CharacterProfile.Windows.GiftVideoPlayer
{
    /// <summary>A film of somebody.</summary>
    public sealed record GiftVideoPlayerArgs : GiftViewerArgs, IWindowArgs<GiftVideoPlayerPresenter>;

    public sealed class GiftVideoPlayerPresenter : GiftVideoPlayerBase<GiftVideoPlayerArgs>
    {
        protected override IGiftHistoryService History => DiContainerCharacterProfile.Get<IGiftHistoryService>()!;

        private protected override ViewerReports Reports { get; } = new(
            "character_profile_video_player_open",
            "character_profile_share_gift_item",
            "character_profile_download_gift_item",
            "character_profile_delete_gift_item")
        { Details = [new("media_type", "video"), new("source", "app")] };
    }
}
