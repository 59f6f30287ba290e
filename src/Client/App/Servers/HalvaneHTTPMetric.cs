using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Game;

/// <summary>How the requests of one path fared since the last report. Enumerated, it is what the report says.</summary>
public class HalvaneHTTPMetric : IEnumerable<KeyValuePair<string, object>>
{
    public string Root = "";
    public string Path = "";
    public int Count;

    /// <summary>Seconds that the latest request took.</summary>
    public float TotalTime;
    public ulong UploadedBytes;
    public ulong DownloadedBytes;
    public int Errors;

    public IEnumerator<KeyValuePair<string, object>> GetEnumerator()
    {
        yield return new("count", Count);
        yield return new("total_time", TotalTime);
        yield return new("uploaded_bytes", UploadedBytes);
        yield return new("downloaded_bytes", DownloadedBytes);
        yield return new("errors", Errors);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
