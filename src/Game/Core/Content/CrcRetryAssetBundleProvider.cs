namespace Solvira.Core.Utils;

/// <summary>Tries again where a write failed, too: the player may have made room meanwhile.</summary>
public sealed class CrcRetryAssetBundleProvider : BundleProvider
{
    public override bool ShouldRetryDownloadError(Exception error) =>
        error.Message == CannotWrite || base.ShouldRetryDownloadError(error);
}
