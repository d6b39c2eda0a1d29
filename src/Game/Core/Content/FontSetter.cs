namespace Solvira.Core.Utils;

public enum FontType
{
    Default = 0,
    Chat = 1,
}

/// <summary>Gives a text one of the game's own fonts as soon as it starts, if the font is on the device already.</summary>
public sealed class FontSetter(FontType fontType = FontType.Chat) : Component
{
    protected override void Started() => SetFont().Forget();

    private async Task SetFont()
    {
        if (Node.Get<Label>() is not { } label)
        {
            Logger.LogError($"FontSetter found no text on {Node}.");
            return;
        }

        string key = fontType switch
        {
            FontType.Default => FontAssetUtil.DEFULAT_FONT_ASSET_KEY,
            FontType.Chat => FontAssetUtil.CHAT_FONT_ASSET_KEY,
            _ => "",
        };
        if (key == "")
        {
            Logger.LogError("Undefined font asset key. key: " + key);
            return;
        }

        Font? font = await AddressablesUtil.LoadAssetWithoutDownload<Font>(key);
        if (IsAlive && font != null)
            label.Style = label.Style with { Font = font };
    }
}
