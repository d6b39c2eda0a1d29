/*
 * Opens a help popup for a topic and lets the player leaf through its pages by button, dot or
 * drag. The topic travels from the button on a sheet through the window arguments to Init, which
 * loads the page nodes, puts them side by side in a strip and shows the first. From then on all
 * ways of moving end in Show, which keeps the page index, arrows, dots, texts and scroll position
 * in step.
 */
using Solvira.UI;

namespace Solvira.Home.Windows.HelpPopup;

/// <param name="Key">The topic: "gift-list".</param>
public sealed record HelpPopupArgs(string Key = "") : IWindowArgs<HelpPopupPresenter>;

/// <summary>A small round button on the sheet that the help is about.</summary>
public static class HelpPopupButton
{
    /// <summary>Puts the button beside the sheet's close button.</summary>
    public static Node Explains(this Node sheet, string topic)
    {
        var button = new Button(() => DiContainer.Get<IWindowSystem>()!.OpenOnce(new HelpPopupArgs(topic)));
        Node face = new("Face", Place.Middle(72, 72)) { new Panel { Color = Theme.Well, Radius = 36 }, Kit.Symbol(Sign.Info, 40) };
        button.Face = face;
        // Ignored keeps the sheet's own layout from placing the button, so that it stays in the
        // corner where Place puts it.
        sheet.Add(new Node("HelpButton", Place.TopRight(112, 20, 96, 96)) { new LayoutElement { Ignored = true }, button, face });
        return sheet;
    }
}

/// <summary>Explains one topic in a few pages.</summary>
public sealed class HelpPopupPresenter : WindowPresenter<HelpPopupWindow, WindowModel, HelpPopupArgs>
{
    protected override void OnInitialize(HelpPopupArgs args) => View.Init(args.Key).Forget();
}

/// <summary>Pages with the real things side by side, and below them what is to be said about the one in sight.</summary>
public sealed class HelpPopupWindow : WindowBase, ITemplate
{
    private const string PagesKey = "Home/HelpPopupPages/";
    private const float PageHeight = 400;

    private readonly Label _headerText = new();
    private readonly Label _bodyText = new();
    private readonly ScrollView _pageScrollRect = new() { Horizontal = true, Vertical = false };
    private readonly Node _strip = new("Pages", Place.Left(0, 0, PageHeight)) { new HorizontalGroup() };
    private readonly Node _dots = Kit.Row(Gap.S);
    private Node _nextButton = null!;
    private Node _previousButton = null!;
    private Tween? _glide;
    private string _key = "";
    private int _currentPageIndex;

    private int PageCount => _strip.Children.Count;

    public static Node Build()
    {
        var window = new HelpPopupWindow { CloseButton = new Button() };
        window._pageScrollRect.Content = window._strip;
        // A finger on the strip ends a running glide, which would otherwise go on setting the
        // position against the drag.
        window._pageScrollRect.DragStarted = () => window._glide?.Kill();
        window._pageScrollRect.DragEnded = window.OnEndDrag;
        window._previousButton = Kit.Disc("PreviousButton", new Button(() => window.Show(window._currentPageIndex - 1)), Sign.Back, size: 84);
        window._nextButton = Kit.Disc("NextButton", new Button(() => window.Show(window._currentPageIndex + 1)), Sign.Next, size: 84);
        Node view = new Node("View") { window._pageScrollRect, new Mask { Radius = 28 }, new Panel { Color = Theme.Well, Radius = 28 }, window._strip }.High(PageHeight);
        Node row = new Node("Row")
        {
            window._previousButton.At(Place.Left(0, 96, 96)),
            window._dots.At(Place.Middle(0, 20)),
            window._nextButton.At(Place.Right(0, 96, 96)),
        }.High(96);
        window._dots.Add(new ContentFitter { Width = true, Height = false });
        return Kit.Popup(window, Kit.Sheet(window._headerText, window.CloseButton, view, Kit.Text(window._bodyText).High(150), row));
    }

    internal async Task Init(string key)
    {
        // Has to be set before the first Show, because Write builds the text keys from it.
        _key = key;
        (_previousButton.Active, _nextButton.Active) = (false, false);
        if (!PrefabUtils.Knows(PagesKey + key))
        {
            Log.Warning("Pages object not found. key: " + key);
            return;
        }

        Node pages = (await PrefabUtils.LoadPrefab(PagesKey + key, true))();
        // The window may have been closed while the prefab was loading.
        if (!IsAlive)
            return;
        await Wait.Frame(); // The window must have its width first.
        // Works on a copy of the list, since AddPage gives each page a new parent during the loop.
        foreach (Node page in pages.Children.ToArray())
            AddPage(page);
        Show(0, jump: true);
    }

    private void AddPage(Node page)
    {
        float width = _pageScrollRect.Node.Width;
        _strip.Add(new Node("Page") { new LayoutElement { MinWidth = width, MinHeight = PageHeight }, page });
        _strip.SetWidth(PageCount * width);
        // A local of its own for each call, so that each dot keeps the number of its page.
        int index = PageCount - 1;
        _dots.Add(new Node("Dot") { new LayoutElement { MinWidth = 20, MinHeight = 20 }, new Button(() => Show(index)), new Panel { Radius = 10 } });
    }

    private void Show(int index, bool jump = false)
    {
        // Measured from where the strip stands now, so a longer way takes longer: three pages take
        // .2 + .06 * 3 = .38.
        int distance = Math.Abs(PageAt(_pageScrollRect.NormalizedPosition.X) - index);
        // The inner Max keeps the upper bound from becoming -1 when there are no pages, for which
        // Clamp would throw.
        _currentPageIndex = Math.Clamp(index, 0, Math.Max(0, PageCount - 1));
        (_previousButton.Active, _nextButton.Active) = (_currentPageIndex > 0, _currentPageIndex < PageCount - 1);
        foreach ((int i, Node dot) in _dots.Children.Index())
            dot.Get<Panel>()!.Color = Theme.Ink.Strong(i == _currentPageIndex ? 1 : .3f);
        Write(_headerText, "header");
        Write(_bodyText, "body");
        _glide?.Kill();
        _pageScrollRect.Stop();
        // Position 0 is the first page and 1 the last: of five pages, index 2 lies at 2 / 4 = .5.
        // A single page stays at 0, which avoids dividing by zero.
        float from = _pageScrollRect.NormalizedPosition.X, to = PageCount > 1 ? (float)_currentPageIndex / (PageCount - 1) : 0;
        if (jump)
            GlideTo(1);
        else
            _glide = Node.Change(.2f + .06f * distance, GlideTo, Ease.OutSine);

        void GlideTo(float share) => _pageScrollRect.NormalizedPosition = new(float.Lerp(from, to, share), 0);
    }

    private void Write(Label label, string part)
    {
        // Pages count from 1 with two digits, so index 0 of "gift-list" reads
        // "gift-list-01_header". A text of "-" in the table means that nothing is shown.
        string text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HelpDescription, $"{_key}-{_currentPageIndex + 1:D2}_{part}");
        label.Text = text == "-" ? "" : text;
    }

    private void OnEndDrag() => Show(PageAt(_pageScrollRect.NormalizedPosition.X));

    /// <summary>
    /// The nearest page: with four pages, .4 * 3 = 1.2 gives index 1. Positions beyond the ends, as
    /// when the strip is pulled too far, count as the first or last page.
    /// </summary>
    private int PageAt(float position) => (int)MathF.Round(Math.Clamp(position, 0, 1) * Math.Max(0, PageCount - 1));
}
