namespace Vantro.Orvex.LoadingScreen;

/// <summary>A place for one of the downloads that run at the same time.</summary>
public class DownloadingBundleContext
{
    AssetBundleIndex? _targetIndex;

    public HubEvent<AssetBundleIndex?> OnReactiveEvent;

    /// <summary>Null while nothing is fetched here. Everybody hears of each setting: the progress has changed.</summary>
    public AssetBundleIndex? TargetIndex
    {
        get => _targetIndex;
        set
        {
            _targetIndex = value;
            OnReactiveEvent.Raise(value);
        }
    }
}
