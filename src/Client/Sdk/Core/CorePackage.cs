/*
 * Brings up the SDK before the first scene and supplies the services that its packages share.
 * Register puts this package into the repository and has to run before Initialization, which
 * clears what an earlier start left and then has the repository set up. Init fills the service
 * factory and adds the behaviours that follow the application's life. Its order matters, as later
 * services are built with earlier ones.
 */
namespace Halvane;

/// <summary>What all other packages rely on. It also starts them.</summary>
public class CorePackage() : GenericSdkPackageSetup(PackageInfo)
{
    public const string Version = "5.1.0";
    public const string Package = "com.halvane.sdk.core";
    public const string ShortName = "core";

    const float SecondsBetweenLooksAtTheNetwork = 10;

    public static readonly HalvaneSdkPackage PackageInfo = new(1, Package, ShortName, Version);

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new CorePackage());

    [BeforeFirstScene(2)]
    public static void Initialization()
    {
        // Has to come before the repository's Init; later it would throw away what was just
        // registered.
        Forget();
        HalvaneSdkPackageSetupRepository.Init();
        HalvaneSdkPackageSetupRepository.AfterInit();
    }

    /// <summary>Leaves nothing of it to another start in the same process.</summary>
    internal static void Forget()
    {
        Bugsnag.Stop();
        ServiceBehaviourRegister.UnRegisterAll();
        HalvaneServiceFactoryRegistry.ShutDownAll();
        HalvaneSdkPackageSetupRepository.WithdrawApis();
    }

    /// <summary>Each may rely on those before it.</summary>
    public override void Init()
    {
        // Null when the game ships without a config; it goes on to PrivacyBackendApi as it is.
        var config = CommonConfig.GetConfig(false);
        var facade = new EngineFacade(HalvanePlatform.Instance);
        // Registered by its class and by its interface, so that a request for either finds the
        // same facade.
        HalvaneServiceFactory.Register(facade);
        HalvaneServiceFactory.Register<IEngineFacade>(facade);
        HalvaneServiceFactory.Register<IIdGenerator>(new IdGenerator());
        HalvaneServiceFactory.Register<IRandomGenerator>(new RandomGenerator());
        HalvaneServiceFactory.Register<IGameTime>(new GameTime());
        HalvaneServiceFactory.Register(new CommandLineArgsProvider());

        // The factory supplies this one, and the same object goes back in under its interface.
        var user = HalvaneServiceFactory.GetService<UserIdProvider>();
        HalvaneServiceFactory.Register<IUserIdProvider>(user);
        HalvaneServiceFactory.Register(new VendorIdProvider(facade));
        var network = HalvaneServiceFactory.Register(new NetworkReachabilityProvider(facade));
        var web = HalvaneServiceFactory.Register<IHalvaneWebRequestFactory>(new HalvaneWebRequestFactory());
        HalvaneServiceFactory.Register<IRetryEngineBuilder, RetryEngineBuilder>(true);

        var privacy = new PrivacyBackendApi(facade, web, user, config);
        // Takes the game time from the factory, so IGameTime has to be registered by now.
        var consent = new DataSharingConsentProvider(HalvaneServiceFactory.GetService<IGameTime>(), privacy);
        // One object stands behind both interfaces, so their users share one state of consent.
        HalvaneServiceFactory.Register<IDataSharingConsentProvider>(consent);
        HalvaneServiceFactory.Register<IInternalDataSharingConsentProvider>(consent);

        // The object that others hand their work to has to be the one that gets the application's
        // events, so a single instance is registered twice and added as a behaviour.
        var background = HalvaneServiceFactory.Register(new BackgroundWork(facade));
        HalvaneServiceFactory.Register<IBackgroundWork>(background);
        ServiceBehaviourRegister.Add(background);
        ServiceBehaviourRegister.Add(new NetworkReachabilityServiceBehaviour(facade, network, SecondsBetweenLooksAtTheNetwork));
        ServiceBehaviourRegister.Add(new ProvidersServiceBehaviour(facade, consent, user, network));
        // The result is dropped. What counts is that the reporter is asked for now, when the
        // services above are registered.
        HalvaneServiceFactory.GetService<ErrorReporterManager>();
    }
}
