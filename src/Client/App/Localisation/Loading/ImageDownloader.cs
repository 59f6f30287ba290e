using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Shows a picture that isn't part of the game, and how far its download is.</summary>
public class ImageDownloader : Behaviour
{
    static readonly Rect WholePicture = new(0, 0, 1, 1);

    [Stored] RawImage _rawImage;
    [Stored(Optional = true)] ProgressBarWidget? _progressBar;

    /// <summary>Cuts what is too wide or too high, so that the picture fills its place.</summary>
    [Stored] bool _crop;

    /// <summary>Which part then stays: 0,0 for its lower left, 1,1 for its upper right.</summary>
    [Stored] Vector2 _focus = new(0.5f, 0.5f);

    readonly CompressedImageDownloader _downloader = new();
    bool _isUpsideDown;

    public HubEvent ImageLoadedEvent;
    public HubEvent ImageLoadingFailedEvent;

    /// <summary>The picture has left the memory: ask for it again to show it again.</summary>
    public event Action? OnImageCacheRelease;

    public string? CurrentPath { get; private set; }
    public Texture? CurrentTexture => _rawImage.Texture;

    public void SetLiveOpsImageID(string imageID, bool clearFirst, bool keepInCache)
    {
        Clear();
        CurrentPath = imageID;
        _downloader.SetLiveOpsImageID(imageID, keepInCache);
    }

    public void DownloadImageAtPath(string path, bool keepInCache)
    {
        Clear();
        CurrentPath = path;
        _downloader.DownloadImageAtPath(path, keepInCache);
    }

    public void Clear()
    {
        _downloader.Clear();
        _rawImage.Enabled = false;
        _rawImage.Texture = null;
        CurrentPath = null;
    }

    /// <summary>Fits the picture into its place again.</summary>
    public void UpdateRect()
    {
        if (CurrentTexture == null)
            return;

        var shown = _crop ? Crop(_rawImage.UiTransform!.Size, new Vector2(CurrentTexture.Width, CurrentTexture.Height), _focus) : WholePicture;
        _rawImage.UvRect = _isUpsideDown
            ? new Rect(shown.Min.X, shown.Min.Y + shown.Height, shown.Width, -shown.Height)
            : shown;
    }

    protected override void OnCreated()
    {
        _downloader.ImageLoadedEvent += Show;
        _downloader.ImageLoadingFailedEvent += Fail;
        _downloader.ImageCacheReleasedEvent += Release;
        _downloader.ProgressDataUpdatedEvent += ShowProgress;
        ShowProgress(null);
    }

    protected override void OnDestroyed()
    {
        _downloader.Clear();
    }

    protected override void OnRectChanged() => UpdateRect();

    static Rect Crop(Vector2 place, Vector2 picture, Vector2 focus)
    {
        var part = place / picture;
        part /= MathF.Max(part.X, part.Y);
        return new Rect((Vector2.One - part) * focus, part);
    }

    void Show(Texture texture, bool isCompressed)
    {
        _isUpsideDown = isCompressed;
        _rawImage.Texture = texture;
        _rawImage.Enabled = true;
        UpdateRect();
        ImageLoadedEvent.Raise();
    }

    void Fail()
    {
        ImageLoadingFailedEvent.Raise();
        Clear();
    }

    void Release()
    {
        OnImageCacheRelease?.Raise();
        Clear();
    }

    void ShowProgress(ProgressData? progress)
    {
        if (_progressBar == null)
            return;

        _progressBar.SceneObject.SetActive(progress != null);
        if (progress != null)
            _progressBar.BindDataContext(null, progress);
    }
}
