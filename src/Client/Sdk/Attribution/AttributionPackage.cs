namespace Halvane;

/// <summary>Tells every attribution provider who plays, on what, and whether data may be shared.</summary>
public class AttributionPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public static readonly HalvaneSdkPackage PackageInfo = new(80, "com.halvane.sdk.attribution", "attribution", "1.2.0");

    /// <summary>Null until the SDK has started.</summary>
    public static IAttributionApi? AttributionApi { get; private set; }

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new AttributionPackage());

    public override void Init()
    {
        var behaviour = HalvaneServiceFactory.Register(new AttributionServiceBehaviour(
            HalvaneServiceFactory.GetService<IEngineFacade>(), HalvaneServiceFactory.GetService<DeviceTokenProvider>(),
            HalvaneServiceFactory.GetService<IUserIdProvider>(), HalvaneServiceFactory.GetService<IDataSharingConsentProvider>(),
            NotificationPackage.NotificationApi));
        ServiceBehaviourRegister.Add(behaviour);
        AttributionApi = new AttributionApi(behaviour);
    }
}
