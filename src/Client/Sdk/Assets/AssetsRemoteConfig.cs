using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>How patiently files are fetched, in seconds.</summary>
public class AssetsRemoteConfig : IRemoteConfigProcessor
{
    const string BaseDelayKey = "ZR.Assets.DownloadBaseDelay";
    const string MaxDelayKey = "ZR.Assets.DownloadMaxDelay";
    const float DefaultBaseDelay = 0.5f;
    const float DefaultMaxDelay = 15;

    public static float DownloadRetryBaseDelay { get; private set; } = DefaultBaseDelay;
    public static float DownloadRetryMaxDelay { get; private set; } = DefaultMaxDelay;

    public void LoadCachedValues()
    {
        DownloadRetryBaseDelay = Preferences.GetFloat(BaseDelayKey, DefaultBaseDelay);
        DownloadRetryMaxDelay = Preferences.GetFloat(MaxDelayKey, DefaultMaxDelay);
    }

    public void StoreValues()
    {
        Preferences.SetFloat(BaseDelayKey, DownloadRetryBaseDelay);
        Preferences.SetFloat(MaxDelayKey, DownloadRetryMaxDelay);
    }

    public void ProcessRemoteConfig(JToken json)
    {
        if (json["assets"] is not { } assets)
            return;

        if ((float?)assets["download_retry_base_delay"] is { } baseDelay)
            DownloadRetryBaseDelay = baseDelay > 0 ? baseDelay : DefaultBaseDelay;
        if ((float?)assets["download_retry_max_delay"] is { } maxDelay)
            DownloadRetryMaxDelay = maxDelay > 0 ? maxDelay : DefaultMaxDelay;
    }
}
