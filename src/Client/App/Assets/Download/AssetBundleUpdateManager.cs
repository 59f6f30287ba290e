/*
 * Keeps a check for new content running while a game session lasts, and reloads the game once an
 * event reports some. The event starts a coroutine that waits until no section change is running
 * and then reloads with the stored message. When the next section is Reentry already, the
 * coroutine ends without a reload.
 */
using System.Collections;

namespace Vantro.Client.AssetBundles;

/// <summary>Starts the game again when new content has come out while somebody plays, and says why.</summary>
public class AssetBundleUpdateManager : Behaviour
{
    [Stored] MessageBoxContext _newBundlesAvailableContext;

    CachedService<PlatformSettingsService> _platformSettingService;
    Routine? _waitAndReloadCoroutine;

    protected override void OnCreated()
    {
        PlatformEvents.NewAssetBundlesAvailableEvent += OnNewAssetBundlesAvailable;
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        LifecycleManagerEvents.GameSessionEndedEvent += OnGameSessionEnded;
    }

    void OnGameSessionStarted() => _platformSettingService.Required.ScheduleAssetBundleMappingCheck(Versioning.GetGameVersion(), EndpointHelper.Endpoint);

    void OnGameSessionEnded() => _platformSettingService.Required.StopAssetBundleMappingCheck();

    void OnNewAssetBundlesAvailable() => this.SafeStartCoroutine(WaitUntilReadyAndReload(), ref _waitAndReloadCoroutine);

    IEnumerator WaitUntilReadyAndReload()
    {
        while (SectionManager.IsChanging)
        {
            if (IsReloading())
                yield break;
            yield return null;
        }

        // Asked again, since the loop above doesn't run at all when no change is under way.
        if (!IsReloading())
            Hub.App.ReloadWithReason(_newBundlesAvailableContext);
    }

    static bool IsReloading() => Hub.SectionManager.Activation.NextSection == SectionID.Reentry;
}
