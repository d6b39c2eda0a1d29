/*
 * Asks in two steps whether the player likes the game, and sends them to the review page or to the
 * feedback address. Build makes both pages with the second hidden; the presenter's OnInitialize
 * then hands its two handlers to Init, which also loads a random picture. The like button only
 * swaps the pages, so the review button comes into reach only after it. Each click goes first to
 * the window's own handler, which plays the sound, and from there to the presenter's. The review
 * path also closes the window, while the feedback path leaves it open.
 */
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Widgets;

namespace Solvira.Home.Windows;

public sealed record ReviewPopupArgs : IWindowArgs<ReviewPopupPresenter>;

/// <summary>Asks at the end of a chapter whether the player likes the game, and leads those who do to where they can say so.</summary>
public sealed class ReviewPopupPresenter : WindowPresenter<ReviewPopupWindow, WindowModel, ReviewPopupArgs>
{
    protected override void OnInitialize(ReviewPopupArgs args) => View.Init(OnClickFeedback, OnClickReview);

    private static void OnClickFeedback() =>
        Stage.Current.Platform.OpenAddress(SupportLink.Feedback(DiContainer.Get<IApiRepository>()!.GetUserId()));

    private void OnClickReview()
    {
        // Whoever saw no page was not asked.
        if (Stage.Current.Platform.OpenAddress(SupportLink.Review))
        {
            // Stored only when OpenAddress returned true, so a page that failed to open leaves the
            // player unmarked and logs no event.
            DiContainer.Get<UserSettingsData>()!.SetIsWriteReview(true);
            Analytics.LogEvent("app_store_review_submitted");
        }

        // Reached whether or not the page opened, so the popup goes away after one tap either way.
        WindowSystem.CloseWindow(this);
        MessageBus.Fire(new CloseWindowMessage { Presenter = this });
    }
}

/// <summary>First the question, and for those who said yes a request.</summary>
public sealed class ReviewPopupWindow : WindowBase, ITemplate
{
    private const int ReviewThumbsCount = 3;

    private readonly Picture _reviewImage = new() { Fit = PictureFit.Cover, TakesTouches = false };
    private Node _page01 = null!;
    private Node _page02 = null!;
    /// <summary>
    /// Both handlers stay null until Init has run; a click before that would play its sound and do
    /// nothing more.
    /// </summary>
    private Action? _onClickFeedback;
    private Action? _onClickReview;

    public static Node Build()
    {
        var window = new ReviewPopupWindow { CloseButton = new Button() };
        window._page01 = Kit.Column(
            Gap.L,
            Kit.Question((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ReviewPage01Title)),
            Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ReviewPage01Body), color: Theme.Quiet, align: TextAlign.Center),
            Kit.Button("LikeButton", new Button(window.OnClickLike), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.Like)));
        // Without a support mail address the first page offers no feedback at all, only the like
        // button.
        if (SupportLink.Mail != "")
            window._page01.Add(Kit.Button("FeedbackButton", new Button(window.OnClickFeedback), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.SendFeedback), Look.Quiet));
        window._page02 = Kit.Column(
            Gap.L,
            Kit.Question((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ReviewPage02Body)),
            Kit.Button("ReviewButton", new Button(window.OnClickReview), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.MoveToReview)));
        window._page02.Active = false;
        Node tag = Kit.Tag(Kit.Photo(window._reviewImage), window._page01, window._page02);
        tag.Add(Kit.Close(window.CloseButton));
        return Kit.Popup(window, tag);
    }

    internal void Init(Action feedback, Action review)
    {
        (_onClickFeedback, _onClickReview) = (feedback, review);
        // Next(3) gives 0 to 2, so adding 1 and formatting with D2 asks for ReviewImage_01, _02 or
        // _03. Assets must exist under these names without a gap, and ReviewThumbsCount must grow
        // with them.
        AddressablesUtil.LoadAsset<Sprite>($"ReviewImage_{Random.Shared.Next(ReviewThumbsCount) + 1:D2}", image =>
        {
            // The picture may arrive after the window has been closed, and is then dropped.
            if (IsAlive)
                _reviewImage.Sprite = image;
        });
    }

    private void OnClickLike()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        (_page01.Active, _page02.Active) = (false, true);
    }

    private void OnClickFeedback()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        _onClickFeedback?.Invoke();
    }

    private void OnClickReview()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        _onClickReview?.Invoke();
    }
}
