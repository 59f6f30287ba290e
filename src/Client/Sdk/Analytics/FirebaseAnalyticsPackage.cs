namespace Halvane;

/// <summary>Lets a second collector of analytics hear of the game only while the player agrees.</summary>
public class FirebaseAnalyticsPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public static readonly HalvaneSdkPackage PackageInfo = new(120, "com.halvane.sdk.firebase.analytics", "firebaseanalytics", "9.0.0-2.2.0");

    /// <summary>Null until the SDK has started.</summary>
    public static IFirebaseAnalyticsApi? FirebaseAnalyticsApi { get; private set; }

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new FirebaseAnalyticsPackage());

    public override void Init()
    {
        var behaviour = new FirebaseAnalyticsServiceBehaviour(
            HalvaneServiceFactory.GetService<IEngineFacade>(), HalvaneServiceFactory.GetService<IDataSharingConsentProvider>());
        ServiceBehaviourRegister.Add(behaviour);
        FirebaseAnalyticsApi = new FirebaseAnalyticsApi(behaviour);
    }
}
