namespace Vantro.Client.UI;

public enum SpriteResourceLoadingStatus
{
    Loading = 0, Loaded = 1, Failed = 2
}

/// <summary>Shows the sprite of a number. Subclasses know where the numbers lead.</summary>
public abstract class SpriteResourceDisplayer : Behaviour
{
    const long None = -1;

    [Stored] SpriteResourceLoader _spriteLoader;

    long _spriteId = None;

    /// <summary>Raised also when the status is the same again. A handler is held once.</summary>
    public HubEvent<SpriteResourceLoadingStatus> LoadingStatusUpdatedEvent;

    public SpriteResourceLoadingStatus LoadingStatus { get; private set; }

    public void SetSpriteResourceId(long spriteId)
    {
        if (spriteId == _spriteId && LoadingStatus == SpriteResourceLoadingStatus.Loaded)
            SetLoadingStatus(SpriteResourceLoadingStatus.Loaded);
        else
            SetSpriteResource(spriteId, TryGetAssetBundleResource(spriteId, out var resource) ? resource : null);
    }

    public void SetSpriteResource(long spriteId, AssetBundleResource? resource)
    {
        if (resource == null)
        {
            SetLoadingStatus(SpriteResourceLoadingStatus.Failed);
            return;
        }

        _spriteId = spriteId;
        SetLoadingStatus(SpriteResourceLoadingStatus.Loading);
        _spriteLoader.Set(resource, false);
    }

    public void ClearSprite(bool release)
    {
        _spriteLoader.Clear(release);
        _spriteId = None;
    }

    public void ResetLoading() => SetLoadingStatus(SpriteResourceLoadingStatus.Loaded);

    public void SetLoadingStatus(SpriteResourceLoadingStatus status)
    {
        LoadingStatus = status;
        LoadingStatusUpdatedEvent.Raise(status);
    }

    protected abstract bool TryGetAssetBundleResource(long spriteId, out AssetBundleResource? resource);

    protected override void OnCreated()
    {
        _spriteLoader.OnResourceCompleteLoad += OnLoaded;
        _spriteLoader.OnResourceFailLoad += OnFailed;
    }

    void OnLoaded(AssetBundleResource resource) => SetLoadingStatus(SpriteResourceLoadingStatus.Loaded);

    void OnFailed(AssetBundleResource resource, string error) => SetLoadingStatus(SpriteResourceLoadingStatus.Failed);
}
