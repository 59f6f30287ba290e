using System;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.IO.Compression;

namespace Vantro.Networking.Core;

public partial class VantroHttpClient
{
    /// <summary>Compresses a body on a worker. What can't be compressed is sent as it is.</summary>
    void ProcessCompression(HttpJob job)
    {
        if (job.Compression == null)
        {
            if (job.Request is CommonPostRequest request && CanCompress(request, out byte[]? payload))
                job.Compression = Activity.Run("compression", () => Deflate(payload));
            else
                job.SetState(HttpJobState.Queued);
            return;
        }
        if (!job.Compression.IsCompleted)
            return;
        if (job.Compression.Result is { } compressed)
            ((CommonPostRequest)job.Request).TrySetCompressedData(compressed);
        else
            job.Request.ShouldCompress = false;
        job.SetState(HttpJobState.Queued);
    }

    bool CanCompress(CommonPostRequest postRequest, [NotNullWhen(true)] out byte[]? payload)
    {
        if (!postRequest.TryGetDataToCompress(out payload))
            return false;
        if (payload != null)
            return payload.Length >= _config.CompressionConfig.MinBodySizeForCompression;
        Debug.LogError("[HttpClient] Compress() Skipping as the post request has no body to compress");
        return false;
    }

    /// <summary>Null when that makes the body no shorter.</summary>
    static byte[]? Deflate(byte[] payload)
    {
        try
        {
            using var output = new MemoryStream(payload.Length);
            using (var gzip = new GZipStream(output, CompressionLevel.Optimal, true))
                gzip.Write(payload);
            return output.Length <= payload.Length ? output.ToArray() : null;
        }
        catch (Exception exception)
        {
            Debug.LogErrorFormat("{0}.{1}: {2}", nameof(VantroHttpClient), nameof(Deflate), exception);
            return null;
        }
    }
}
