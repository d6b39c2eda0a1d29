/*
 * Lists the notices on cards and adds more as the player scrolls. On opening, the presenter puts
 * all notices in a queue and moves the first page of them to the window. The window calls
 * OnScrollMovedToBottom when the list nears its end, and each call moves another page until the
 * queue is empty.
 */
using Solvira.UI;
using Solvira.UI.Widgets;

namespace Solvira.Home.Windows.NoticePopup;

/// <summary>Tells what is new in town, a page at a time.</summary>
public sealed class NoticePopupPresenter : WindowPresenter<NoticePopupWindow, WindowModel>
{
    private const int PagePerEntryCount = 10;

    private Queue<NoticeStruct> _left = [];

    protected override void OnInitialize(IWindowArgs? args)
    {
        // The queue reads the whole sequence at once, so all keys are sorted and paired here and
        // not page by page.
        _left = new(NoticeStruct.All(LanguageSettingHelper.GetAllKeys(nameof(LOCALIZATION_DATA_TABLE.Notice))));
        View.OnScrollMovedToBottom = LoadNextPage;
        LoadNextPage();
    }

    private void LoadNextPage()
    {
        // The count is tested before the dequeue, so an eleventh notice isn't taken out and lost.
        // With 25 notices the calls add 10, 10, 5 and then none.
        for (int i = 0; i < PagePerEntryCount && _left.TryDequeue(out NoticeStruct notice); i++)
            View.AddEntry(notice);
    }
}

/// <summary>A list of notices on cards.</summary>
public sealed class NoticePopupWindow : WindowBase, ITemplate
{
    private const float Bottom = .05f;

    private readonly ScrollView _scrollRect = new();
    private readonly Node _entries = Kit.Column(Gap.M);

    public Action? OnScrollMovedToBottom { get; set; }

    public static Node Build()
    {
        var window = new NoticePopupWindow { CloseButton = new Button() };
        window._scrollRect.Scrolled = () =>
        {
            // Without the test of the range, a list too short to scroll could count as being at
            // its bottom.
            if (window._scrollRect.Range.Y > 0 && window._scrollRect.NormalizedPosition.Y < Bottom)
                window.OnScrollMovedToBottom?.Invoke();
        };
        return Kit.Popup(window, Kit.Sheet(
            (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.HomeNotices), window.CloseButton, Kit.List(window._scrollRect, Gap.M, window._entries)));
    }

    public void AddEntry(NoticeStruct notice)
    {
        Node entry = Kit.Card();
        entry.Get<VerticalGroup>()!.Padding = new Padding(Gap.L, 32);
        entry.Get<VerticalGroup>()!.Spacing = Gap.S;
        if (notice.HeaderText != "")
            entry.Add(Kit.Text((LOCALIZATION_DATA_TABLE.Notice, notice.HeaderKeyInfo.Key), Theme.Name));
        if (notice.BodyText != "")
            entry.Add(Kit.Text((LOCALIZATION_DATA_TABLE.Notice, notice.BodyKeyInfo.Key), Theme.Body with { Size = 34 }));
        // The default date means that the key held none that could be read.
        if (notice.BodyText != "" && notice.BodyKeyInfo.Date != default)
            entry.Add(Kit.Text(DateUtils.ToLocalDate(notice.BodyKeyInfo.Date), Theme.Small, Theme.Quiet, TextAlign.Right));
        _entries.Add(entry);
    }
}
