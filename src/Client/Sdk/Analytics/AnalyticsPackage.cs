/*
 * Assembles the analytics package: it fetches shared services, builds the chain that gathers,
 * stores and sends events, and publishes the public interfaces. Register runs before the first
 * scene and hands an instance to the repository of packages; the wiring itself waits for Init.
 * Init creates objects in the order of their dependencies, then adds the service behaviours that
 * use them. AfterInit relies on what Init registered. Follow ties events of other services to the
 * same event object.
 */
using System.Collections.Generic;

namespace Halvane;

/// <summary>Reports what happens in the game to the publisher.</summary>
public class AnalyticsPackage() : GenericSdkPackageSetup(PackageInfo)
{
    public const string Version = "1.2.2";
    public const string Package = "com.halvane.sdk.analytics";
    public const string ShortName = "analytics";

    const int MaxBatchSize = 102_400;
    const int UsualEventsOfAKind = 2;

    /// <summary>
    /// Static, because the primary constructor passes it to the base class before an instance
    /// exists. It joins the identity and the version under which the package is listed.
    /// </summary>
    public static readonly HalvaneSdkPackage PackageInfo = new(20, Package, ShortName, Version);

    /// <summary>Null until the SDK has started, as the other two.</summary>
    public static IAnalyticsApi? AnalyticsApi { get; private set; }
    public static IAnalyticsEventApi? AnalyticsEventApi { get; private set; }
    public static IAnalyticsPerformanceApi? AnalyticsPerformanceApi { get; private set; }

    /// <summary>
    /// Just adds the package to the repository; no service is fetched or started here.
    /// </summary>
    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new AnalyticsPackage());

    /// <summary>Each may rely on those before it.</summary>
    public override void Init()
    {
        var config = CommonConfig.GetConfig(false);
        // A missing config does not stop the start: the build then counts as Production.
        var (buildType, apiKey) = config == null ? (BuildType.Production, "") : (config.ParseBuildType(), config.ApiKey);
        // The services fetched in this method must already be registered by others when Init runs.
        var facade = HalvaneServiceFactory.GetService<IEngineFacade>();
        var ids = HalvaneServiceFactory.GetService<IIdGenerator>();
        var random = HalvaneServiceFactory.GetService<IRandomGenerator>();
        var network = HalvaneServiceFactory.GetService<NetworkReachabilityProvider>();
        var background = HalvaneServiceFactory.GetService<IBackgroundWork>();
        var user = HalvaneServiceFactory.GetService<IUserIdProvider>();
        var token = HalvaneServiceFactory.GetService<DeviceTokenProvider>();
        var remoteConfig = HalvaneServiceFactory.GetService<RemoteConfigProvider>();

        // Store and channel are registered, so that other code can fetch them as well; most
        // objects below are just passed to constructors.
        var store = HalvaneServiceFactory.Register(new StoreProvider());
        var channel = HalvaneServiceFactory.Register(new DistributionChannelProvider());
        var clientId = new ClientIdProvider(ids);
        var collector = new UlmoraCollectorRestApi(apiKey, HalvaneServiceFactory.GetService<IHalvaneWebRequestFactory>(), user);
        var sender = new BatchSenderService(network, collector, HalvaneServiceFactory.GetService<IRetryEngineBuilder>(), background, random);
        // The batch limit is passed as a number here, before the remote config processor is added
        // below, so a later change does not reach this repository.
        var repository = new FileBasedEventBatchRepository(
            ids, HalvaneServiceFactory.GetService<ErrorReporterManager>(), AnalyticsRemoteConfig.MaxStoredBatches);
        var properties = new AndroidStandardPropertiesRepository(
            HalvaneServiceFactory.GetService<AdvertisingIdProvider>(), HalvaneServiceFactory.GetService<VendorIdProvider>(),
            HalvaneServiceFactory.GetService<IGameTime>(), clientId, buildType, HalvaneServiceFactory.GetService<DevicePropertiesStorage>(), store, channel);
        // This one builder is shared by the event interface, the automatic flush and the main
        // service behaviour, so events from any of them meet in the same batches.
        var batches = new BatchBuilderService(
            buildType, ids, token, clientId, user, sender, repository, background, new GenericPool<Event>(UsualEventsOfAKind), EventBatch.MaxEvents, MaxBatchSize);
        var flush = new AutomaticFlushService(facade, batches);
        var registration = new RegisterService(
            facade, network, token, properties, collector, random, HalvaneServiceFactory.GetService<IRetryEngineBuilder>());
        RemoteConfigProcessors.AddRemoteConfigProcessor(new AnalyticsRemoteConfig());

        // One object stands behind both event interfaces, so events tracked through either share
        // the UI counter and the warm start flag.
        var events = new AnalyticsEventApi(batches, user, HalvaneServiceFactory.GetService<CommandLineArgsProvider>());
        AnalyticsEventApi = HalvaneServiceFactory.Register<IAnalyticsEventApi>(events);
        HalvaneServiceFactory.Register<IAnalyticsEventInternalApi>(events);
        AnalyticsApi = HalvaneServiceFactory.Register<IAnalyticsApi>(new AnalyticsApi(token));
        // Built on the same event object, so startup reports join the other events.
        AnalyticsPerformanceApi = HalvaneServiceFactory.Register<IAnalyticsPerformanceApi>(new AnalyticsPerformanceApi(events));

        ServiceBehaviourRegister.Add(new AnalyticsServiceBehaviour(
            facade, new EventService(events, properties, network, user), batches, registration, flush, events, network, token, repository));
        ServiceBehaviourRegister.Add(new HearBeatServiceBehaviour(facade, events, remoteConfig));
        ServiceBehaviourRegister.Add(new FpsRecorderServiceBehaviour(facade, events, remoteConfig));
        ServiceBehaviourRegister.Add(new PartialBatchServiceBehaviour(facade, token, repository, background));
        // Comes last, when the whole chain behind the event object has been built.
        Follow(events);
    }

    /// <summary>
    /// Fetches the internal interface that Init registers, so it must run after Init. The package
    /// list is read at this moment, and an unknown engine version is sent as an empty text.
    /// </summary>
    public override void AfterInit() => HalvaneServiceFactory.GetService<IAnalyticsEventInternalApi>()
        .TrackSDKPackages(Engine.Kestra, DebugInfo.KestraVersion ?? "", AppInfo.Identifier, HalvaneSdkPackageSetupRepository.GetPackages());

    /// <summary>What other packages learn is reported too.</summary>
    static void Follow(IAnalyticsEventInternalApi events)
    {
        // The handlers are new lambdas that nothing here removes, so this belongs in a single run
        // of Init.
        var advertising = HalvaneServiceFactory.GetService<AdvertisingIdProvider>();
        advertising.OnAdvertisingIdFailure += reason => events.TrackCustomEvent("gaid_failure", new() { ["reason"] = reason }, EventPriority.High);
        // Each changed id is reported with fixed values: type AAID, platform Android and status
        // NotAssigned.
        advertising.OnAdvertisingIdChanged += id =>
            events.TrackAdvertisingTracking(id, AdvertisingType.AAID, Platform.Android, AuthorisationStatus.NotAssigned);

        var consent = HalvaneServiceFactory.GetService<IInternalDataSharingConsentProvider>();
        consent.OnConsentGrantedChangedLocally += granted =>
        {
            events.TrackCustomEvent("core.player_consent",
                new Dictionary<string, object?> { ["consent"] = consent.ConsentType, ["status"] = granted ? "granted" : "revoked" }, EventPriority.High);
            // The next start asks the server, which must know by then.
            events.SendNow();
        };
        HalvanePlatform.Instance.OnDeepLinkRequested += uri => events.TrackDeepLink(uri);
        // May fire more than once without harm, since TrackInstall keeps its own stored flag.
        HalvaneServiceFactory.GetService<AttributedInstallProvider>().OnAttributedInstall += () => events.TrackInstall();
    }
}
