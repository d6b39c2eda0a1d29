namespace Solvira.UI.Widgets;

/// <summary>Colours by their names and numbers.</summary>
public static class ColorUtils
{
    public static SKColor Red => FromHex("#FF6B6B");

    public static SKColor Brown => FromHex("#7A5349");

    public static SKColor Green => FromHex("#23EA23");

    public static SKColor Yellow => FromHex("#FFDC00");

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA", with or without the "#".</summary>
    public static SKColor FromHex(string hex)
    {
        byte[] parts = Convert.FromHexString(hex.Replace("#", ""));
        return new(parts[0], parts[1], parts[2], parts.Length > 3 ? parts[3] : (byte)255);
    }
}
