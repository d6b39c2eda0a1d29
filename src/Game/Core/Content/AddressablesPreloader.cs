namespace Solvira.Core.Utils;

/// <summary>Loads a piece of content that its scene shows from the first moment. The scene waits for it.</summary>
public class AddressablesPreloader(string key) : Component
{
    protected string Key => key;

    public virtual Task Load() => throw new NotSupportedException($"{GetType().Name} must override Load().");
}

/// <summary>Loads a picture and shows it, in its own proportions when the node has a fitter.</summary>
public sealed class SpritePreloader(string key, Picture? image, AspectFitter? aspectRatioFitter = null) : AddressablesPreloader(key)
{
    public override async Task Load()
    {
        Sprite? sprite = await AddressablesUtil.LoadAsset<Sprite>(Key);
        if (image == null)
            return;
        image.Sprite = sprite;
        if (sprite != null && aspectRatioFitter != null)
            aspectRatioFitter.Ratio = sprite.Size.X / sprite.Size.Y;
    }
}
