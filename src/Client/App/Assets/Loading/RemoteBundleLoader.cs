/*
 * Takes a bundle from RequestLoadBundle through a priority queue and a running download into
 * memory, or to the disk only. Update follows the running downloads first and then fills the free
 * places up to the throttle's cap, so a place freed in a step is used in the same step. Failed and
 * frozen downloads return to the queue until their retries are used up. The state of a load lies
 * in the fields of the bundle itself, and Loading stays true across retries. StartedLoads and
 * CompletedLoads describe one Update and are emptied by the next.
 */
using System;
using System.Collections.Generic;
using System.IO;

namespace Vantro.Client.AssetBundles;

/// <summary>Gets bundles from the package or from the content server, and keeps the latter on the disk.</summary>
public class RemoteBundleLoader(int maxLoading, int maxRetry)
{
    const double MaxFrozenTime = 12.5;

    readonly PriorityList<AssetBundleIndex> _queued = new();
    readonly List<BundleDownload> _inProgress = new();
    readonly DownloadThrottle _throttle = new(maxLoading);
    string _rootLocalURL = "";
    string _localBundleSuffix = "";

    public int MaxConcurrentDownloads
    {
        get => _throttle.Ceiling;
        set => _throttle.SetCeiling(value);
    }

    public string RemoteUrl { get; private set; } = "";

    /// <summary>What was begun in the last step for the first time.</summary>
    public List<AssetBundleIndex> StartedLoads { get; } = new();

    /// <summary>What ended in the last step, with an error or without.</summary>
    public List<(AssetBundleIndex Bundle, string? Error)> CompletedLoads { get; } = new();

    /// <summary>Whether the player waits for the network.</summary>
    public bool IsDownloadingRequiredBundles => _inProgress.Exists(download => IsRequiredDownload(download.Bundle)) || _queued.Exists(IsRequiredDownload);

    public void SetLocalUrl(string relativePath, string bundleSuffix)
    {
        _rootLocalURL = Path.Combine(AppInfo.PackageFolder, "content", relativePath);
        _localBundleSuffix = bundleSuffix;
    }

    /// <summary>
    /// AddressOf joins the address and the name directly, so the slash has to be there.
    /// </summary>
    public void SetRemoteUrl(string absolutePath) => RemoteUrl = absolutePath.EndsWith('/') ? absolutePath : absolutePath + "/";

    public bool IsCached(AssetBundleIndex bundle) => BundleCache.Contains(AddressOf(bundle), bundle.Hash);

    /// <summary>False when there is nothing to do, or when it is on its way already.</summary>
    public bool RequestLoadBundle(AssetBundleIndex bundle, ResourceLoadPriority priority)
    {
        if (bundle.LoadedInMemory)
            return false;

        if (bundle.Loading)
        {
            if (bundle.LoadPriority >= priority)
                return false;

            bundle.LoadPriority = priority;
            // When the bundle isn't queued, its download is already running. The new priority is
            // kept all the same and counts if the bundle has to be queued again.
            if (!_queued.Remove(bundle))
                return false;
        }

        bundle.IsCached = !bundle.PreBundled && IsCached(bundle);
        // The file is on the disk and nobody wants it in memory, so the bundle is marked as
        // downloaded without being queued. Force skips this shortcut.
        if (bundle is { IsCached: true, DownloadOnly: true, Force: false })
        {
            bundle.LoadProgress = 1;
            bundle.BundleDownloaded = true;
            return false;
        }

        bundle.Loading = true;
        bundle.HasFailedLoad = false;
        bundle.LoadPriority = priority;
        // A queued bundle whose priority was raised comes through here too, so its retries start
        // again from 0.
        bundle.LoadRetryCount = 0;
        bundle.LoadProgress = 0;
        _queued.Add(bundle, priority);
        return true;
    }

    public void Update()
    {
        StartedLoads.Clear();
        CompletedLoads.Clear();
        var now = Clock.RealTime;
        Follow(now);
        while (_queued.Count > 0 && _inProgress.Count < _throttle.Cap)
        {
            var bundle = _queued[0];
            // Has to leave the queue before Start, which may put the bundle back through Retry;
            // removing index 0 afterwards could drop the wrong one.
            _queued.RemoveAt(0);
            Start(bundle);
        }
    }

    public void Clear()
    {
        foreach (var download in _inProgress)
        {
            download.Request.Abort();
            // RequestLoadBundle takes a bundle with Loading set as on its way, so without this it
            // could not be requested again.
            download.Bundle.Loading = false;
        }

        for (var i = 0; i < _queued.Count; i++)
            _queued[i].Loading = false;
        _inProgress.Clear();
        _queued.Clear();
        StartedLoads.Clear();
        CompletedLoads.Clear();
    }

    static bool IsRequiredDownload(AssetBundleIndex bundle) => bundle is { LoadPriority: ResourceLoadPriority.Required, IsCached: false, PreBundled: false };

    /// <summary>
    /// The cache is asked with the same address that the download uses, so both have to come from
    /// here.
    /// </summary>
    string AddressOf(AssetBundleIndex bundle) => RemoteUrl + bundle.AssetBundleFullName.Replace(" ", "%20");

    void Follow(double now)
    {
        var (hasLowered, mostParallel) = (false, 0);
        for (var i = 0; i < _inProgress.Count; i++)
        {
            var download = _inProgress[i];
            // The order of the conditions matters, because TryLower changes the cap and may run
            // only for a download that has stood still too long. It refuses at its floor of 3; the
            // download then isn't aborted and goes on, however long it stands still.
            var isFrozen = !download.Request.IsDone && download.FrozenTime(now) > MaxFrozenTime && _throttle.TryLower(now);
            hasLowered |= isFrozen;
            download.Bundle.LoadProgress = download.Request.Progress;
            if (!download.Request.IsDone && !isFrozen)
                continue;

            _inProgress.RemoveAt(i--);
            if (isFrozen)
            {
                download.Request.Abort();
                Retry(download.Bundle, "Frozen Solid");
            }
            else if (download.Request.Error is { } error)
            {
                Retry(download.Bundle, error);
            }
            else
            {
                Take(download);
                if (!download.ExcludeFromThrottling)
                    mostParallel = Math.Max(mostParallel, download.ParallelDownloads);
            }
        }

        // Downloads that are still running began under the higher cap, so their success must not
        // raise it again. Without a lowering, TryRaise is called even with 0, since an earlier
        // success may still be waiting for the cool-down to pass.
        if (hasLowered)
            _inProgress.ForEach(download => download.ExcludeFromThrottling = true);
        else
            _throttle.TryRaise(mostParallel, now);
    }

    void Start(AssetBundleIndex bundle)
    {
        try
        {
            var request = bundle.PreBundled
                ? BundleRequest.FromFile(Path.Combine(_rootLocalURL, bundle.AssetBundleFullName + _localBundleSuffix), bundle.Hash)
                : BundleRequest.FromServer(AddressOf(bundle), bundle.Force ? 0 : bundle.Hash, bundle.DownloadOnly);
            _inProgress.Add(new BundleDownload(bundle, request, _inProgress.Count + 1));
            if (bundle.LoadRetryCount == 0)
                StartedLoads.Add(bundle);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Retry(bundle, exception.Message);
        }
    }

    void Take(BundleDownload download)
    {
        var bundle = download.Bundle;
        // KeepsOnly was fixed when the download began, while DownloadOnly may have changed since,
        // so both are needed to tell whether the result still fits the wish.
        if (!download.KeepsOnly && download.Request.Bundle != null)
        {
            AssetLibrary.Current?.Add(download.Request.Bundle);
            bundle.SetLoadedAssetBundle(download.Request.Bundle);
        }
        else if (bundle.DownloadOnly)
        {
            bundle.Loading = false;
            bundle.BundleDownloaded = true;
        }
        else
        {
            // Somebody has come to need it meanwhile. It lies on the disk now.
            _queued.Add(bundle, bundle.LoadPriority);
            // Loading stays set and no completion is reported, because the bundle goes through the
            // queue once more.
            return;
        }

        CompletedLoads.Add((bundle, null));
    }

    void Retry(AssetBundleIndex bundle, string error)
    {
        // What is damaged in the package can still be had from the server.
        bundle.PreBundled &= RemoteUrl == "";
        // Compares the count before raising it: with maxRetry 3, the counts 0, 1 and 2 queue the
        // bundle again and 3 gives up, which makes four tries in all.
        if (bundle.LoadRetryCount++ < maxRetry)
        {
            // Lines up behind others of the same priority, so a bundle that keeps failing doesn't
            // hold them back.
            _queued.Add(bundle, bundle.LoadPriority);
            return;
        }

        bundle.Loading = false;
        bundle.HasFailedLoad = true;
        CompletedLoads.Add((bundle, $"[RemoteBundleLoader] Error downloading bundle {bundle}. Marking as failed. \nMessage: {error}"));
    }
}
