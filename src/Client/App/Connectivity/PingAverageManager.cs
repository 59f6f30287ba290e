/*
 * Hands the download events of AssetBundleManager to the PingAverageService. Listen tries at once
 * and again at each initialisation of the game server, since the service may be missing at first.
 * _followed keeps the instance that was attached, so that the handlers are taken off that same one
 * even if the lookup gives another later.
 */
namespace Vantro.Client.Core;

using GameEvents = Vantro.OrvexServer.Events.GameEvents;

/// <summary>Lets the averages of the pings know of downloads, which slow every ping down.</summary>
public class PingAverageManager : MonoSingleton<PingAverageManager>
{
    CachedService<PingAverageService> _cachedService;
    PingAverageService? _followed;

    public void ResetAverages() => _cachedService.Required.ResetAverages();

    protected override void Listen()
    {
        GameEvents.GameServerInitialisedEvent += RegisterEvents;
        RegisterEvents();
    }

    protected override void OnDestroyed()
    {
        UnregisterEvents();
    }

    void RegisterEvents()
    {
        // Without this, a second initialisation would attach the same handlers twice and report
        // each download double.
        UnregisterEvents();
        _followed = _cachedService.Service;
        if (_followed == null)
            return;

        AssetBundleManager.DidAssetBundleDownloadBeginEvent += _followed.OnAssetBundleDownloadBeginEvent;
        AssetBundleManager.DidAssetBundleDownloadCompleteEvent += _followed.OnAssetBundleCompletedBeginEvent;
    }

    void UnregisterEvents()
    {
        if (_followed == null)
            return;

        AssetBundleManager.DidAssetBundleDownloadBeginEvent -= _followed.OnAssetBundleDownloadBeginEvent;
        AssetBundleManager.DidAssetBundleDownloadCompleteEvent -= _followed.OnAssetBundleCompletedBeginEvent;
        _followed = null;
    }
}
