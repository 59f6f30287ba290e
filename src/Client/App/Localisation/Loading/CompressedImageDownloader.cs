using System;
using System.IO;

namespace Vantro.Client.UI;

/// <summary>Fetches a picture that isn't part of the game: a compressed one if the server has it, otherwise the plain one. One at a time.</summary>
public class CompressedImageDownloader
{
    const string CompressedExtension = ".pkm";

    string? _currentPath;
    string? _filename;
    bool _keepInCache;

    static DownloadCacheManager Downloads => Hub.DownloadCacheManager;

    /// <param name="isCompressed">Compressed pictures stand on their heads.</param>
    public delegate void ImageLoaded(Texture texture, bool isCompressed);

    public event ImageLoaded? ImageLoadedEvent;
    public event Action? ImageLoadingFailedEvent;

    /// <summary>The picture has left the memory.</summary>
    public event Action? ImageCacheReleasedEvent;

    /// <summary>Null when nothing is under way.</summary>
    public HubEvent<ProgressData?> ProgressDataUpdatedEvent;

    /// <param name="imageID">As the live operations name it; there is one for each quality.</param>
    public void SetLiveOpsImageID(string imageID, bool keepInCache)
    {
        var address = PlatformSettingsManager.Instance.LiveOpsURL;
        if (!string.IsNullOrEmpty(imageID) && !string.IsNullOrEmpty(address))
        {
            DownloadImageAtPath(string.Format(address, $"{QualityManager.Instance.BundleVariant}_{Uri.EscapeDataString(imageID)}"), keepInCache);
            return;
        }

        Debug.LogErrorFormat("Failed to download image as {0} is either null or empty!", string.IsNullOrEmpty(imageID) ? "imageID" : "LiveOpsURL");
        Fail();
    }

    public void DownloadImageAtPath(string path, bool keepInCache)
    {
        Clear();
        (_currentPath, _keepInCache) = (path, keepInCache);
        Downloads.OnImageCacheRelease += OnCacheReleaseHandler;
        Downloads.Cleared += AskAnew;
        // Whoever has got the plain one before needn't ask for the other again.
        if (Downloads.IsHere(path, false))
            Downloads.ReadAhead(path, GetPlain);
        else
            Get(Path.ChangeExtension(path, CompressedExtension), TakeCompressed, GetPlain, true);
    }

    /// <summary>What is still on its way is not told any more.</summary>
    public void Clear()
    {
        _filename = null;
        if (string.IsNullOrEmpty(_currentPath))
            return;

        Downloads.OnImageCacheRelease -= OnCacheReleaseHandler;
        Downloads.Cleared -= AskAnew;
        Downloads.CancelRead(_currentPath, GetPlain);
        Downloads.CancelGet(Path.ChangeExtension(_currentPath, CompressedExtension), TakeCompressed, GetPlain, GetPlain);
        Downloads.CancelGet(_currentPath, TakePlain, Fail, Fail);
        _currentPath = null;
        ProgressDataUpdatedEvent.Raise(null);
    }

    void AskAnew() => DownloadImageAtPath(_currentPath!, _keepInCache);

    /// <summary>Whoever has turned away meanwhile needs it no more.</summary>
    void GetPlain()
    {
        if (_currentPath != null)
            Get(_currentPath, TakePlain, Fail, false);
    }

    void Get(string? path, Action<string, Texture> onSuccess, Action onFail, bool compressed)
    {
        var progress = Downloads.DownloadOrGetObject(path, onSuccess, onFail, onFail, compressed, _keepInCache);
        if (progress != null)
            ProgressDataUpdatedEvent.Raise(progress);
    }

    void TakeCompressed(string filename, Texture texture) => Take(filename, texture, true);

    void TakePlain(string filename, Texture texture) => Take(filename, texture, false);

    void Take(string filename, Texture texture, bool isCompressed)
    {
        _filename = filename;
        Downloads.Cleared -= AskAnew;
        ProgressDataUpdatedEvent.Raise(null);
        ImageLoadedEvent?.RaiseBy(listener => listener(texture, isCompressed));
    }

    void Fail()
    {
        ImageLoadingFailedEvent?.Raise();
        Clear();
    }

    void OnCacheReleaseHandler(string filename)
    {
        if (filename != _filename)
            return;

        ImageCacheReleasedEvent?.Raise();
        Clear();
    }
}
