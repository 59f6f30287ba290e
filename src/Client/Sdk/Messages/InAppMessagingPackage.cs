/*
 * Builds the messaging part of the SDK and publishes its entry points as static properties.
 * Register only announces the package before the first scene; Init later creates the objects by
 * hand, from storage and cache up to the provider, the service and the APIs, passing each one to
 * those that need it. One cache, one provider and one service are shared throughout, so an
 * impression reported by a dialog or a rich message meets the same counts. The behaviour added at
 * the end lets the service start and poll.
 */
using Halvane.InAppMessaging.Api.Internal;
using Halvane.InAppMessaging.Api.Public;
using Halvane.InAppMessaging.Provider;
using Halvane.InAppMessaging.Retriever;
using Halvane.InAppMessaging.SystemDialog;
using Halvane.RuleEngine;

namespace Halvane.InAppMessaging;

/// <summary>What the publisher wants to tell players within the game: fetched, kept, chosen by place, and shown.</summary>
public class InAppMessagingPackage(HalvaneSdkPackage halvaneSdkPackage) : GenericSdkPackageSetup(halvaneSdkPackage)
{
    public const string Version = "2.0.1";
    public const string Package = "com.halvane.sdk.messaging";
    public const string ShortName = "messaging";

    public static readonly HalvaneSdkPackage PackageInfo = new(50, Package, ShortName, Version);

    /// <summary>
    /// Static, so that the game can set it before Init runs. Nothing here sets it back to false.
    /// </summary>
    static bool _isServerConnectionEnabled;

    /// <summary>Null until the SDK has started, as the others.</summary>
    public static IInAppMessageApi? InAppMessageApi { get; private set; }
    public static IInAppMessagePollerApi? InAppMessagePollerApi { get; private set; }
    public static ISystemDialogApi? SystemDialogApi { get; private set; }
    public static ISystemDialogInternalApi? SystemDialogInternalApi { get; private set; }

    [BeforeFirstScene(1)]
    public static void Register() => HalvaneSdkPackageSetupRepository.RegisterPackage(new InAppMessagingPackage(PackageInfo));

    /// <summary>Counts from the next start of the SDK on. Without it the game gets only the messages that it brings itself.</summary>
    public static void EnableServerConnection() => _isServerConnectionEnabled = true;

    /// <summary>Each may rely on those before it.</summary>
    public override void Init()
    {
        var facade = HalvaneServiceFactory.GetService<IEngineFacade>();
        var user = HalvaneServiceFactory.GetService<UserIdProvider>();
        var background = HalvaneServiceFactory.GetService<IBackgroundWork>();
        var errors = HalvaneServiceFactory.GetService<ErrorReporterManager>();
        var attributes = ProvidersApi.SetupProvider<IAttributesProvider?>(null, false);
        var clock = ProvidersApi.SetupProvider<IClockProvider>(new DefaultClock(), false);

        // The kinds given to both the reader and the server retriever. DEFAULT and
        // LOCAL_NOTIFICATION aren't among them; a new kind has to be added here too.
        var types = new InAppMessageTypesProvider(InAppMessageType.TRIGGERED, InAppMessageType.RICH_MESSAGE, InAppMessageType.SYSTEM_DIALOG);
        var reader = new InAppMessageDeserializer(types);
        var storage = new InAppMessageFileStorage(user, background, reader);
        var cache = new InAppMessageCache(storage);
        var frequency = new FrequencyService(clock, new FrequencyPeriodCalculator());
        var rules = new PredicateService(attributes, new DeviceAttributesProvider(errors), errors);
        var provider = new InAppMessageProvider(frequency, new InAppMessageRetriever(reader, storage, cache, background), clock, rules, cache, storage);
        // The provider and this service must get the same frequency object, since the service adds
        // impressions to it and the provider is built to choose by it.
        var service = new InAppMessagingService(provider, frequency, clock, user);
        var dialogs = new InAppMessageSystemDialog(service);
        // The two Canvas APIs are read once, here, and kept by the RichMessageService. They must
        // be set before this runs; the ! only quiets the compiler and checks nothing.
        var messages = new InAppMessageApi(service, provider, dialogs, new RichMessageService(service, CanvasPackage.SchemaParserApi!, CanvasPackage.SchemaRenderApi!));
        InAppMessageApi = messages;
        InAppMessagePollerApi = new InAppMessagePollerApi(service);
        // One object serves both properties: the public side for the game, the internal one for
        // the native proxy.
        var dialogApi = new SystemDialogApi(dialogs);
        (SystemDialogApi, SystemDialogInternalApi) = (dialogApi, dialogApi);

        ServiceBehaviourRegister.Add(new InAppMessagingServiceBehaviour(facade, service));
        // Comes after SystemDialogInternalApi is set, because the proxy forwards its events there.
        SystemDialogNativeProxy.Instantiate();
        // The parser of rules takes a while the first time.
        background.ScheduleBackgroundWork(() => rules.Eval("TRUE"), null);
        if (_isServerConnectionEnabled)
        {
            // Hands over the method itself, not a result, so nothing is asked of the server by
            // this line's own doing.
            messages.OnInAppMessagesRawServerFetched(new InAppMessageServerRetriever(
                facade, HalvaneServiceFactory.GetService<IHalvaneWebRequestFactory>(), user, HalvaneServiceFactory.GetService<GameLocaleProvider>(), types, attributes).GetInAppMessages);
        }
    }
}
