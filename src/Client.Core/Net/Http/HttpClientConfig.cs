namespace Vantro.Networking.Core;

public struct HttpClientConfig
{
    public static readonly HttpClientConfig Default = new()
    {
        MaxConcurrentUploads = 1,
        MaxConcurrentDownloads = 4,
        InitialHttpJobPoolSize = 3,
        NoDownloadProgressTimeout = 2,
        AllowMetrics = true,
        AllowEtags = true,
    };

    /// <summary>Requests to one base URL that wait for the first byte of their reply.</summary>
    public int MaxConcurrentUploads;

    /// <summary>Replies that are being received, from all servers.</summary>
    public int MaxConcurrentDownloads;

    public int InitialHttpJobPoolSize;

    /// <summary>Seconds without a new byte after which a reply that takes very long is given up.</summary>
    public float NoDownloadProgressTimeout;

    /// <summary>Whether <see cref="HTTPMetrics"/> hears of the requests.</summary>
    public bool AllowMetrics;

    public bool AllowEtags;
    public HttpClientCompressionConfig CompressionConfig;
}

/// <summary>The empty value compresses nothing.</summary>
public struct HttpClientCompressionConfig
{
    public bool IsEnabled;

    /// <summary>Bytes. Shorter bodies are sent as they are.</summary>
    public int MinBodySizeForCompression;
}
