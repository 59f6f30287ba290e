namespace Vantro.Orvex.Navigation;

/// <summary>Says that the map is busy: at once while it loads a place, and after a moment while it waits for an answer.</summary>
public class LoadingDotsController : Behaviour
{
    const float NetworkRequestWait = 0.5f;

    static readonly int IsLoadingId = NameHash.Of("IsLoading");

    [Stored] Animator _animator;

    CachedService<UserProfileService> _profiles;
    float _timeSinceNetworkRequestActive;

    static bool IsLoadingPlace => BuildingBlockSpawner.SceneInstance is { IsLoading: true } || SystemManager.Instance.IsLoadingSystemData;

    bool IsWaiting => FleetsManager.Instance.IsFleetSettingCourse || ScanningManager.Instance is { IsScanningStarBases: true } or { IsScanningFleet: true } ||
                      _profiles.Service?.IsLoadingUserProfiles == true;

    protected override void OnUpdate()
    {
        if (IsLoadingPlace)
            _timeSinceNetworkRequestActive = NetworkRequestWait;
        else if (IsWaiting)
            _timeSinceNetworkRequestActive += Clock.Delta;
        else
            _timeSinceNetworkRequestActive = 0;

        _animator.SetBool(IsLoadingId, _timeSinceNetworkRequestActive >= NetworkRequestWait);
    }
}
