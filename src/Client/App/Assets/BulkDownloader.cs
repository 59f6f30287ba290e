using System;
using System.Collections;
using System.Linq;

namespace Vantro.Client.AssetBundles;

/// <summary>Fetches everything that the game may need to the disk, so that nothing has to be waited for later.</summary>
public class BulkDownloader(AssetBundleManager manager)
{
    int _bulkCurrentConcurrentDownloads;

    /// <summary>The bytes of all downloads since the start.</summary>
    public long BulkTotalBytesDownloaded { get; private set; }

    /// <inheritdoc cref="BulkTotalBytesDownloaded"/>
    public long BulkTotalBytesToDownload { get; private set; }

    public bool BulkDownloadDone => _bulkCurrentConcurrentDownloads == 0;

    /// <summary>Bytes that are still missing.</summary>
    public long CalculateBulkDownloadAmount() => manager.AssetBundleMasterIndexObject?.OrderedBundles
        .Where(bundle => bundle is { PreBundled: false, Loading: false } && !manager.IsCached(bundle)).Sum(bundle => bundle.FileSize) ?? 0;

    /// <summary>A routine that ends when everything has been tried once.</summary>
    public IEnumerator BulkDownload(ICoroutine coroutineRunner)
    {
        foreach (var bundle in (manager.AssetBundleMasterIndexObject?.OrderedBundles ?? []).Where(bundle => !bundle.PreBundled))
            coroutineRunner.StartCoroutine(Download(bundle));
        while (!BulkDownloadDone)
            yield return null;
    }

    IEnumerator Download(AssetBundleIndex bundle)
    {
        if (bundle.BundleDownloaded)
            yield break;

        _bulkCurrentConcurrentDownloads++;
        if (!bundle.Loading)
            bundle.DownloadOnly = true;
        manager.LoadAssetBundleInternal(bundle, ResourceLoadPriority.Required);

        var size = bundle.IsCached ? 0 : bundle.FileSize;
        var reported = 0L;
        BulkTotalBytesToDownload += size;
        while (bundle.Loading)
        {
            Report((long)(size * Math.Clamp(bundle.LoadProgress, 0, 1)));
            yield return null;
        }

        if (!bundle.BundleDownloaded)
            Debug.LogErrorFormat("[ABM] Bundle '{0}' pre-download failed", bundle.Name);
        bundle.DownloadOnly = false;

        // What failed counts too, so that the player sees an end.
        Report(size);
        _bulkCurrentConcurrentDownloads--;

        void Report(long bytes)
        {
            // A new try begins from the start.
            BulkTotalBytesDownloaded += Math.Max(bytes - reported, 0);
            reported = Math.Max(bytes, reported);
        }
    }
}
