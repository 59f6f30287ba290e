namespace Halvane;

/// <summary>Decides when to ask again what the player has said about personal data.</summary>
public class ProvidersServiceBehaviour(IEngineFacade engineFacade, IDataSharingConsentProvider dataSharingConsentProvider, IUserIdProvider userIdProvider,
    NetworkReachabilityProvider networkReachabilityProvider) : AbstractServiceBehaviour(engineFacade)
{
    public override int Priority() => CorePackage.PackageInfo.Priority;

    public override void Start()
    {
        dataSharingConsentProvider.TryTriggerRefresh();
        userIdProvider.OnUserIdChanged += _ => dataSharingConsentProvider.TryTriggerRefresh();
        networkReachabilityProvider.OnNetworkReachabilityChanged += _ =>
        {
            if (networkReachabilityProvider.IsNetworkReachable())
                dataSharingConsentProvider.TryTriggerRefresh();
        };
    }

    public override void OnApplicationFocus(bool hasFocus)
    {
        if (hasFocus)
            dataSharingConsentProvider.TryTriggerRefresh();
    }

    public override void OnApplicationPause(bool paused)
    {
        if (!paused)
            dataSharingConsentProvider.TryTriggerRefresh();
    }
}
