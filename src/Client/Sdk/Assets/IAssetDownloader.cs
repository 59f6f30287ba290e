using System;

namespace Halvane;

public interface IAssetDownloader
{
    /// <summary>Tries until there is an answer.</summary>
    void DownloadFromURL(string url, Action<byte[]> onDownloadSuccess, Action onDownloadError);
}
