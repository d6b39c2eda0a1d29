namespace Solvira.Studio.Painting;

/// <summary>What is done to finished pictures.</summary>
internal static class Pictures
{
    /// <summary>A picture as the game loads it.</summary>
    public static byte[] WebP(SKBitmap picture, int quality)
    {
        using SKPixmap pixels = picture.PeekPixels();
        using SKData data = pixels.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, quality))
            ?? throw new InvalidOperationException("The picture could not be encoded.");
        return data.ToArray();
    }
}
