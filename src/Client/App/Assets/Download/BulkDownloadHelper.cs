namespace Vantro.Orvex.BulkDownloader;

/// <summary>What the login asks about the download of everything.</summary>
public static class BulkDownloadHelper
{
    /// <summary>The preference that is 1 once the player has begun one.</summary>
    public const string BulkDownloadAllowedKey = "allowed_bulk_download";

    public static bool IsBulkDownloadNeeded() => Hub.AssetBundles.BulkDownloader.CalculateBulkDownloadAmount() > 0;

    public static bool IsBulkDownloadDone() => Hub.AssetBundles.BulkDownloader.BulkDownloadDone;

    public static void ChangeToNextSection() => SectionID.Starbase_Exterior.Enter();
}
