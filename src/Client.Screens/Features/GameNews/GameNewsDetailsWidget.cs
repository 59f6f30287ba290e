/*
 * Shows one article, marks it as read once bound, and starts it from the top. The usual or bundled
 * picture is loaded first; for a remote one the downloader then starts, and its two events move
 * the animator from Loading to Loaded or Failed. The rows of the news list use the same
 * ShowKnownPicture, so an article has the same known picture in both places.
 */
namespace Vantro.Orvex.GameNews;

/// <summary>An article with its picture. Opening it is reading it.</summary>
public class GameNewsDetailsWidget : Widget<GameNewsModel>
{
    /// <summary>
    /// Both enums go to the animator as numbers counted from 0, so their order has to match its
    /// controller.
    /// </summary>
    public enum NewsTypeState
    {
        Normal,
        Important,
        NoNews
    }

    public enum LoadingStatus
    {
        Loading,
        Loaded,
        Failed
    }

    const string _fallbackImageID = "game_news_image_1";
    /// <summary>
    /// Asset id first, then file name: "a" and "b.png" give "a_b.png".
    /// </summary>
    const string LiveOpsFilenameTemplate = "{0}_{1}";

    static readonly int NewsTypeParameter = NameHash.Of("NewsType");
    static readonly int LoadingStatusParameter = NameHash.Of("LoadingStatus");

    [Stored] Animator _animator;
    [Stored] ImageDownloader _imageDownloader;
    [Stored] ImageResourceLoader _bundledNewsImageLoader;
    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _message;
    [Stored] TextLocalizer _longDescription;
    [Stored] TextLocalizer _seenOn;
    [Stored] SimpleTimerWidget _timer;
    [Stored] ScrollView _scroll;

    static readonly ImageResourceLoaderComponent<GameNewsAssetDefinition> _pictures = new();

    /// <summary>The usual picture stands in for one that has to be fetched first, or can't be had.</summary>
    public static void ShowKnownPicture(GameNewsModel article, ImageResourceLoader place) =>
        _pictures.LoadImageResource(article.Metadata is not { } picture || article.IsRemoteImage ? null : new IdRefs { ArtStringId = picture.AssetId }, "{1}", "", _fallbackImageID, place);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(ref _imageDownloader.ImageLoadedEvent, OnImageLoaded);
        Hear(ref _imageDownloader.ImageLoadingFailedEvent, OnImageFailed);
        // Enabling the page need not bind an article anew, so the scroll is reset here as well as
        // on binding.
        ScrollToTop();
    }

    protected override void OnDidBindContext()
    {
        GameNewsManager.Instance.MarkNewsAsRead(m_context);
        RefreshAppearance();
        ScrollToTop();
    }

    /// <summary>
    /// The timer is bound by hand in SetWidgetData, so it has to be released by hand too.
    /// </summary>
    protected override void OnAboutToReleaseContext() => _timer.ReleaseDataContext();

    protected override void ClearWidgetData() => _animator.SetIntegerSafe(NewsTypeParameter, (int)NewsTypeState.NoNews);

    protected override void SetWidgetData()
    {
        _animator.SetIntegerSafe(NewsTypeParameter, (int)(m_context.Important ? NewsTypeState.Important : NewsTypeState.Normal));
        ShowPicture();
        _message.SetLocalTextParameters([PlainText.OfName(m_context.UserName)]);
        // One news id serves all four texts.
        foreach (var text in new[] { _title, _message, _longDescription, _seenOn })
            text.SetIdentifierParams(m_context.NewsId);
        _timer.BindDataContext(null, m_context.TimerDataContext);
        _timer.RefreshAppearance();
    }

    void ShowPicture()
    {
        // Drops the last article's download before anything new is shown.
        _imageDownloader.Clear();
        ShowKnownPicture(m_context, _bundledNewsImageLoader);
        if (!m_context.IsRemoteImage)
        {
            // That of the last article may still have been on its way.
            OnImageLoaded();
            return;
        }

        // Set before the download starts; afterwards it could overwrite a Loaded or Failed that
        // came at once.
        _animator.SetIntegerSafe(LoadingStatusParameter, (int)LoadingStatus.Loading);
        // Relies on a remote article having Metadata, as ShowKnownPicture does not check that for
        // this path.
        _imageDownloader.SetLiveOpsImageID(string.Format(LiveOpsFilenameTemplate, m_context.Metadata!.AssetId, m_context.Metadata.AssetFilename), clearFirst: true, keepInCache: false);
    }

    void OnImageLoaded() => _animator.SetIntegerSafe(LoadingStatusParameter, (int)LoadingStatus.Loaded);

    void OnImageFailed() => _animator.SetIntegerSafe(LoadingStatusParameter, (int)LoadingStatus.Failed);

    /// <summary>
    /// 1 is the top of the article.
    /// </summary>
    void ScrollToTop() => _scroll.VerticalPosition = 1;
}
