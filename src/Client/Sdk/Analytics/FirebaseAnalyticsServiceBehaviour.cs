namespace Halvane;

public class FirebaseAnalyticsServiceBehaviour(IEngineFacade engineFacade, IDataSharingConsentProvider dataSharingConsentProvider)
    : AbstractServiceBehaviour(engineFacade)
{
    public override int Priority() => 500;

    public override void Start()
    {
        FirebaseAnalytics.SetAnalyticsCollectionEnabled(dataSharingConsentProvider.IsConsentGranted);
        dataSharingConsentProvider.OnIsConsentGrantedChanged += static granted =>
        {
            Log.Info("[FIREBASE] Analytics Collection Enabled: " + granted);
            FirebaseAnalytics.SetAnalyticsCollectionEnabled(granted);
        };
    }
}
