namespace Halvane;

/// <summary>Lets the publisher change settings of the SDK without a new version of the game.</summary>
public class RemoteConfigPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public const string Version = "1.1.0";
    public const string Package = "com.halvane.sdk.remoteconfig";
    public const string ShortName = "remoteconfig";

    public static readonly HalvaneSdkPackage PackageInfo = new(60, Package, ShortName, Version);

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new RemoteConfigPackage());

    public override void Init()
    {
        RemoteConfigProcessors.AddRemoteConfigProcessor(CommonRemoteConfig.Instance);
        ServiceBehaviourRegister.Add(new RemoteConfigServiceBehaviour(
            HalvaneServiceFactory.GetService<IEngineFacade>(), HalvaneServiceFactory.GetService<RemoteConfigProvider>(),
            HalvaneServiceFactory.GetService<IHalvaneWebRequestFactory>()));
        HalvaneServiceFactory.Register(new DynamicRemoteConfigService());
    }
}
