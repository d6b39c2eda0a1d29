/*
 * Asks for consent before a download: the presenter hands the caller's size to the view and the
 * callback to the model, and a click on the button comes back through ConfirmAction to run the
 * callback and close the window.
 */
using System.Globalization;
using Solvira.UI;

namespace Solvira.Title;

public sealed record ResourceDownloadArgs : IWindowArgs<ResourceDownloadPresenter>
{
    /// <summary>Millions of bytes.</summary>
    public double DownloadSize { get; init; }

    public Action? OnConfirm { get; init; }
}

public sealed class ResourceDownloadModel : WindowModel
{
    public Action? OnConfirm { get; set; }
}

public sealed class ResourceDownloadPresenter : WindowPresenter<ResourceDownloadWindow, ResourceDownloadModel, ResourceDownloadArgs>
{
    protected override void OnInitialize(ResourceDownloadArgs download)
    {
        Model.OnConfirm = download.OnConfirm;
        View.SetDownloadSize(download.DownloadSize);
        View.ConfirmAction += OnConfirmAction;
        MessageBus.Fire<ResourceDownloadWindowOpenMessage>();
    }

    private void OnConfirmAction()
    {
        // A missing callback only closes the window; one that throws leaves it open, as the close
        // comes after.
        Model.OnConfirm?.Invoke();
        WindowSystem.CloseWindow(this);
    }
}

/// <summary>Asks before the pictures and sounds of the game are downloaded.</summary>
public sealed class ResourceDownloadWindow : WindowBase, ITemplate
{
    /// <summary>
    /// Placed in the tree by Build while still without text; SetDownloadSize fills it later,
    /// rounding up, so 12.1 reads 13 MB and 12 stays 12 MB.
    /// </summary>
    private readonly Label _size = new();

    public event Action? ConfirmAction;

    public static Node Build()
    {
        var window = new ResourceDownloadWindow();
        // The event is looked up at the click, so the presenter can subscribe after the window is
        // built.
        var confirm = new Button { Clicked = () => window.ConfirmAction?.Invoke() };
        return Kit.Popup(window, Kit.Tag(
            Kit.Question((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.DownloadQuestion)),
            Kit.Text(window._size, Theme.Display, Theme.Calm, TextAlign.Center),
            Kit.Button("ConfirmButton", confirm, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.DownloadConfirm))));
    }

    /// <summary>Whole megabytes; what is begun counts.</summary>
    public void SetDownloadSize(double size) => _size.Text = string.Create(CultureInfo.InvariantCulture, $"{MathF.Ceiling((float)size)} MB");
}
