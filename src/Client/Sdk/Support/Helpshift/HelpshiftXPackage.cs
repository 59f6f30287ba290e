namespace Halvane;

/// <summary>Help pages and conversations by one provider. Its library is installed only when customer support starts.</summary>
public class HelpshiftXPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public static readonly HalvaneSdkPackage PackageInfo = new(140, "com.jorumi.sdk.helpshiftx", "helpshiftx", "10.1.1-1.0.3");

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new HelpshiftXPackage());

    public override void Init()
    {
        // A game without the settings ships without this help.
        if (HelpshiftConfig.GetConfig(false) is not { } config)
            return;

        var analytics = new HelpshiftAnalytics(AnalyticsPackage.AnalyticsEventApi);
        HalvaneServiceFactory.Register<ICustomerSupportAnalytics>(analytics);
        var factory = new HelpshiftPlatformFactory(config, analytics, new HelpshiftEventService(analytics));
        HalvaneServiceFactory.Register<ICustomerSupportService>(new HelpshiftService(factory.GetIntegration()));
    }
}
