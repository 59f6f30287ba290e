using System;
using System.IO;
using System.Security.Cryptography;

namespace Vantro.Networking.Core;

public partial class VantroHttpClient
{
    const string DigestHeader = "Content-Digest";
    const string DigestPrefix = "sha-256=:";

    void TryApplyEtag(HttpJob job, WebRequest web)
    {
        job.MayLackBody = false;
        if (_cache == null || !job.Request.EtagConfigData.CacheBody || !_cache.TryGetEtag(job.Request.SerialisedCacheFilename, out string? etag))
            return;
        if (job.Request is CommonGetRequest)
        {
            web.SetHeader("If-None-Match", etag);
            job.MayLackBody = true;
        }
        // Only what this device knows may be replaced.
        else if (job.Request is PostFormRequest)
            web.SetHeader("If-Match", etag);
    }

    /// <summary>
    /// False when the body isn't the one that the server sent: damage in what is kept, be it a reply in the cache or the password of a new
    /// account, would last for ever.
    /// </summary>
    static bool IsWhole(HttpJob job)
    {
        if (job.DownloadStream == null || !job.Response.Headers.TryGetValue(DigestHeader, out string? digest) || !digest.StartsWith(DigestPrefix))
            return true;
        job.DownloadStream.Position = 0;
        string actual = Convert.ToBase64String(SHA256.HashData(job.DownloadStream));
        job.DownloadStream.Position = 0;
        return digest.AsSpan(DigestPrefix.Length).TrimEnd(':').SequenceEqual(actual);
    }

    /// <summary>Only for requests that ask for it: other replies hold session ids and the like.</summary>
    void WriteCachedResponse(HttpJob job)
    {
        if (_cache == null || !job.Request.EtagConfigData.CacheBody || job.WebRequest?.DownloadHandler == null)
            return;
        if (job.DownloadStream != null)
            job.DownloadStream.Position = 0;
        Stream body = job.DownloadStream ?? new MemoryStream(job.WebRequest.DownloadHandler.GetData());
        job.Response.Headers.TryGetValue("Etag", out string? etag);
        _cache.TryWriteResponseToCache(job.Request.SerialisedCacheFilename, etag, body);
    }

    /// <summary>The copy may have gone meanwhile: another reply to the same question takes its place. Whoever never had one gets the reply as it came.</summary>
    void FetchCachedResponse(HttpJob job)
    {
        if (_cache != null && job.DownloadStream != null)
            job.CachedBody = _cache.ReadCachedData(job.Request.SerialisedCacheFilename);
        if (job.CachedBody != null)
            return;
        if (job.MayLackBody)
            AskForTheWhole(job);
        else
            job.SetState(HttpJobState.ResponseBuilt);
    }

    /// <summary>The copy on disk answers in place of a failure, where the request wants that and there is a copy.</summary>
    bool TryStandIn(HttpJob job, long code)
    {
        if (_cache == null || job.DownloadStream == null ||
            !job.Request.EtagConfigData.ShouldReturnLocalCacheOnError(code, (int)job.Response.Error.Code))
            return false;
        job.CachedBody = _cache.ReadCachedData(job.Request.SerialisedCacheFilename);
        if (job.CachedBody == null)
            return false;
        job.Fail(HTTPClientError.HTTPClientErrorCode.SerialisedCacheError);
        job.Response.Update(job.Request, 304, job.DownloadStream, job.WebRequest?.ResponseHeaders);
        return true;
    }

    void TakeCachedBody(HttpJob job, byte[]? body)
    {
        if (body != null && job.DownloadStream is { } stream)
        {
            stream.SetLength(0);
            stream.Position = 0;
            stream.Write(body);
            job.Response.ResponseStream = stream;
            job.Response.IsCachedResponse = true;
        }
        else
        {
            _cache?.Forget(job.Request.SerialisedCacheFilename);
            if (!job.Response.Error.IsError)
            {
                AskForTheWhole(job);
                return;
            }
        }
        job.SetState(HttpJobState.ResponseBuilt);
    }

    /// <summary>The server has left out the body, which is no longer here either.</summary>
    static void AskForTheWhole(HttpJob job)
    {
        job.Response.ResponseStream = null;
        job.WebRequest?.Dispose();
        job.DownloadStream?.Dispose();
        job.CachedBody = null;
        job.SetState(HttpJobState.Queued);
    }
}
