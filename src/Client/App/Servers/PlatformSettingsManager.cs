namespace Vantro.Orvex.Platform;

/// <summary>The addresses of the platform. Those of live content stay the same for a whole session.</summary>
public class PlatformSettingsManager : MonoSingleton<PlatformSettingsManager>
{
    CachedService<PlatformSettingsService> _cachedService;
    string _liveOpsURL = "";
    string _liveOpsVideoURL = "";

    public UrlConfig? PrimaryUrlConfig => _cachedService.Required.PrimaryUrlConfig;

    public string LiveOpsURL => string.IsNullOrEmpty(_liveOpsURL) ? _liveOpsURL = PrimaryUrlConfig?.LiveOpsAssetsUrl ?? "" : _liveOpsURL;

    public string LiveOpsVideoURL =>
        string.IsNullOrEmpty(_liveOpsVideoURL) ? _liveOpsVideoURL = PrimaryUrlConfig?.LiveOpsVideosUrl ?? "" : _liveOpsVideoURL;
}
