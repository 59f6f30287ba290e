using LogLevel = Vantro.Log.LogLevel;


namespace Vantro.Orvex.Interstitial;

/// <summary>A message that waits for its picture, and then for the player.</summary>
/// <param name="placement">Where it is to appear; its own id when somebody asked for just this one.</param>
public class InterstitialMessage(string placement, InAppMessage message) : INetworkData
{
    CompressedImageDownloader? _imageDownloader;

    /// <summary>The message's picture is here, or can't be had.</summary>
    public HubEvent<InterstitialMessage> LoadingStatusChangedEvent;

    public InAppMessage Message => message;
    public string Placement => placement;

    /// <summary>Empty until the picture was asked for.</summary>
    public string ImageID { get; private set; } = "";
    public DataStatus FetchStatus { get; private set; } = DataStatus.Unknown;

    public void FetchImage()
    {
        ImageID = InterstitialUtils.GetInterstitialImageId(message, out var error);
        if (error == "" && ImageID == "")
            error = $"Unable to get ImageId for message {message.Id}.";
        if (error != "")
        {
            Fail(error);
            return;
        }

        FetchStatus = DataStatus.Loading;
        if (_imageDownloader == null)
        {
            _imageDownloader = new CompressedImageDownloader();
            _imageDownloader.ImageLoadedEvent += OnLoaded;
            _imageDownloader.ImageLoadingFailedEvent += () => Fail($"Failed to download image for interstitial {message.Id}.");
        }

        _imageDownloader.SetLiveOpsImageID(ImageID, keepInCache: false);
    }

    /// <summary>Nobody wants its picture any more.</summary>
    public void Drop() => _imageDownloader?.Clear();

    void OnLoaded(Texture texture, bool isCompressed)
    {
        End(DataStatus.Done);
        _imageDownloader!.Clear();
    }

    void Fail(string error)
    {
        PlatformLogger.Log(LogLevel.Error, error);
        Debug.LogError(error);
        End(DataStatus.Error);
    }

    void End(DataStatus status)
    {
        FetchStatus = status;
        LoadingStatusChangedEvent.Raise(this);
    }
}
