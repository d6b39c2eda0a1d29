/*
 * Turns its picture black and blocks the pointers when enabled, then loads one of the given keys
 * at random and shows it. Without keys, or when loading gives no sprite, the black stays.
 * Disabling disposes the block.
 */
namespace Solvira.UI.Widgets;

/// <summary>Covers its rectangle with one of several pictures, and keeps touches away while it is there.</summary>
public sealed class LoadingRect(Picture loadingImage, params string[] imageKeys) : Component
{
    private IDisposable? _block;

    public bool ShowOnEnabled { get; init; } = true;

    public void ShowLoading() => Run(async _ =>
    {
        if (imageKeys.Length == 0)
            return;
        Sprite? sprite = await AddressablesUtil.LoadAsset<Sprite>(Random.Shared.GetItems(imageKeys, 1)[0]);
        // The picture may have been destroyed during the await.
        if (sprite == null || !loadingImage.IsAlive)
            return;
        loadingImage.Sprite = sprite;
        loadingImage.Fit = PictureFit.Cover;
        loadingImage.Color = SKColors.White;
    });

    protected override void OnEnabled()
    {
        loadingImage.Color = SKColors.Black;
        _block = Stage.Pointers.Block();
        if (ShowOnEnabled)
            ShowLoading();
    }

    protected override void OnDisabled() => _block?.Dispose();
}
