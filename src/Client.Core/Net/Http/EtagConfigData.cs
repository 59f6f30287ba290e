namespace Vantro.Networking.Core;

/// <summary>Whether a reply is kept on disk, and when the kept one answers.</summary>
public struct EtagConfigData
{
    public const int WildcardErrorCode = -1;

    public bool CacheBody;

    /// <summary>Names the copy where the URL changes from time to time.</summary>
    public string CachedResponseFilenameOverride;

    /// <summary>Failures, as HTTP status (0 without a reply) and client error, that the copy stands in for.</summary>
    public (long HttpResponseCode, int ErrorCode)[] ReturnLocalCacheIfFailureCodes;

    public readonly bool ShouldReturnLocalCacheOnError(long httpResponseCode, int errorCode)
    {
        if (!CacheBody)
            return false;
        if (httpResponseCode == 304)
            return true;
        if (httpResponseCode is > 0 and < 400 || ReturnLocalCacheIfFailureCodes == null)
            return false;
        foreach ((long code, int error) in ReturnLocalCacheIfFailureCodes)
            if (code == httpResponseCode && (error == errorCode || error == WildcardErrorCode))
                return true;
        return false;
    }
}
