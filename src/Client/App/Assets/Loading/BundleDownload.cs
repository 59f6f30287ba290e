namespace Vantro.Client.AssetBundles;

/// <summary>One try to get a bundle, and how long it has stood still.</summary>
sealed class BundleDownload(AssetBundleIndex bundle, BundleRequest request, int parallelDownloads)
{
    ulong _lastBytes;
    double _lastProgress = Clock.RealTime;

    public AssetBundleIndex Bundle => bundle;
    public BundleRequest Request => request;

    /// <summary>The downloads that ran when it began, itself among them.</summary>
    public int ParallelDownloads => parallelDownloads;

    /// <summary>Says nothing about how many downloads go well together.</summary>
    public bool ExcludeFromThrottling { get; set; }

    /// <summary>Brings the bundle to the disk only, as was wanted when it began.</summary>
    public bool KeepsOnly { get; } = bundle.DownloadOnly;

    /// <summary>Seconds without a new byte.</summary>
    public double FrozenTime(double now)
    {
        if (request.DownloadedBytes != _lastBytes)
            (_lastBytes, _lastProgress) = (request.DownloadedBytes, now);
        return now - _lastProgress;
    }
}
