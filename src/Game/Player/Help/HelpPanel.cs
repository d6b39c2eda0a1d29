using Solvira.UI;

namespace Solvira.Home.Windows.HelpPanel;

/// <summary>Marks a control that the help panel explains.</summary>
/// <param name="key">Its texts are those of the table HelpDescription that begin with this key.</param>
/// <param name="order">Controls with the same number are explained together; lower numbers come first.</param>
public sealed class HelpPanelIcon(string key, int order) : Component
{
    public string Key => key;

    public int Order => order;

    /// <summary>Marks a control, and returns it.</summary>
    public static Node On(Node control, string key, int order)
    {
        control.Add(new HelpPanelIcon(key, order));
        return control;
    }
}

/// <summary>Opens the panel, unless there is nothing to explain.</summary>
public static class HelpPanelButton
{
    public static void OnClickEvent()
    {
        if (HelpPanelPresenter.FindIcons().Any())
            DiContainer.Get<IWindowSystem>()!.OpenWindowOnce<HelpPanelPresenter>(false, true, null);
    }
}

/// <summary>Explains the screen beneath it, a few controls at a time. Each tap leads on.</summary>
public sealed class HelpPanelPresenter : WindowPresenter<HelpPanelWindow, WindowModel>
{
    private Queue<HelpPanelIcon[]> _helpIcons = [];

    internal static IEnumerable<HelpPanelIcon> FindIcons() => Stage.Current.Root.GetAll<HelpPanelIcon>().Where(static icon => icon.IsActive);

    protected override void OnInitialize(IWindowArgs? args)
    {
        _helpIcons = new(FindIcons().GroupBy(static icon => icon.Order).OrderBy(static page => page.Key).Select(static page => page.ToArray()));
        View.OnClickTouchPanelEvent += ShowNextPage;
        ShowNextPage();
    }

    private void ShowNextPage()
    {
        if (_helpIcons.TryDequeue(out HelpPanelIcon[]? icons))
        {
            View.SetElements(icons);
            return;
        }

        WindowSystem.CloseWindow(this);
        MessageBus.Fire(new CloseWindowMessage { Presenter = this });
    }
}

/// <summary>Shows copies of some controls above the dimmed screen, each with its explanation.</summary>
public sealed class HelpPanelWindow : WindowBase, ITemplate
{
    private const float BubbleWidth = 480;

    private readonly Node _descriptions = new("Descriptions") { LetsTouchesThrough = true };

    public event Action? OnClickTouchPanelEvent;

    public static Node Build()
    {
        var window = new HelpPanelWindow();
        return new(nameof(HelpPanelWindow)) { window, new Node("Touch") { new Button(() => window.OnClickTouchPanelEvent?.Invoke()) }, window._descriptions };
    }

    internal void SetElements(IEnumerable<HelpPanelIcon> icons)
    {
        _descriptions.DestroyChildren();
        foreach (HelpPanelIcon icon in icons)
            _descriptions.Add(Copy(icon));
        foreach (HelpPanelIcon icon in icons)
            _descriptions.Add(Bubble(icon));
        _descriptions.Alpha = 0;
        _descriptions.FadeTo(1, .2f);
    }

    private Vector2 CenterOf(Node control) => _descriptions.ToLocal(control.WorldCenter);

    private Node Copy(HelpPanelIcon icon)
    {
        Node control = icon.Node;
        Node copy = control.CloneLook(static child => child.Active);
        Vector2 center = CenterOf(control);
        copy.Place = Place.Middle(control.Width, control.Height, center.X, center.Y);
        copy.Name = $"{icon.Order}-{icon.Key}";
        return copy;
    }

    /// <summary>Stands where there is room: beside the rows of a list, else towards the middle of the screen.</summary>
    private Node Bubble(HelpPanelIcon icon)
    {
        Node bubble = Kit.Card(Text(icon.Key + "_header", Theme.Name), Text(icon.Key + "_body", Theme.Small)).On(Surfaces.Card(24), new Padding(Gap.M, Gap.S));
        bubble.Add(new ContentFitter());
        Node control = icon.Node;
        (Vector2 center, Vector2 half, Vector2 screen) = (CenterOf(control), control.Size / 2, _descriptions.Size / 2);
        if (control.Width > 3 * control.Height && center.X > 0)
        {
            bubble.Get<VerticalGroup>()!.Padding = new Padding(Gap.M, 4);
            Put(new(1, .5f), new(center.X - half.X - Gap.S, center.Y));
        }
        else
        {
            float x = Math.Clamp(center.X, -screen.X + BubbleWidth / 2 + Gap.M, screen.X - BubbleWidth / 2 - Gap.M);
            bool isBelow = center.Y > 0;
            Put(new(.5f, isBelow ? 1 : 0), new(x, center.Y + (isBelow ? -half.Y - Gap.M : half.Y + Gap.M)));
        }

        return bubble;

        void Put(Vector2 pivot, Vector2 at) => bubble.Place = new Place(new(.5f), new(.5f), pivot, at, new(BubbleWidth, 0));
    }

    private static Node Text(string key, TextStyle style) => Kit.Text((LOCALIZATION_DATA_TABLE.HelpDescription, key), style);
}
