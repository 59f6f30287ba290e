namespace Vantro.Orvex.Cosmetics;

/// <summary>Shows a picture, and lets an animator tell how far it has got.</summary>
/// <param name="dataStatusId">The animator's parameter; a <see cref="DataStatus"/>.</param>
public class ImageResourceLoaderWrapper(ImageResourceLoader? imageLoader, Animator? animator, string? dataStatusId)
{
    readonly AnimatorParameterInfo _imageLoadingStatus = animator != null && dataStatusId != null ? new AnimatorParameterInfo(animator, dataStatusId, true) : default;

    public void LoadImage(AssetBundleResource? imageResource)
    {
        if (imageLoader == null || imageResource == null)
        {
            SetImageLoadingStatus(DataStatus.Error);
            Debug.LogErrorFormat("{0}::LoadImage() - {1} is null! ", typeof(ImageResourceLoaderWrapper).FullName,
                imageLoader == null ? nameof(ImageResourceLoader) : nameof(AssetBundleResource));
            return;
        }

        Clear();
        SetImageLoadingStatus(DataStatus.Loading);
        imageLoader.OnResourceCompleteLoad += OnImageLoadedEventHandler;
        imageLoader.OnResourceFailLoad += OnImageLoadFailEventHandler;
        imageLoader.Set(imageResource, false);
    }

    public void SetImageLoadingStatus(DataStatus status) => animator.SetParameter(_imageLoadingStatus, (int)status);

    public void Clear()
    {
        if (imageLoader == null)
            return;

        Unsubscribe();
        imageLoader.Clear(false);
    }

    void OnImageLoadedEventHandler(AssetBundleResource resource) => End(DataStatus.Done);

    void OnImageLoadFailEventHandler(AssetBundleResource resource, string error) => End(DataStatus.Error);

    void End(DataStatus status)
    {
        Unsubscribe();
        SetImageLoadingStatus(status);
    }

    void Unsubscribe()
    {
        imageLoader!.OnResourceCompleteLoad -= OnImageLoadedEventHandler;
        imageLoader.OnResourceFailLoad -= OnImageLoadFailEventHandler;
    }
}
