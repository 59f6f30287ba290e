/*
 * Sets up the connection to the platform and holds its addresses. The constructor knows the
 * settings address alone; it initialises the context with the platform's parsers, services and
 * registry, then sets the default headers on the dispatcher. SetEndpoints writes the other
 * addresses into that dispatcher's config, so requests to them have to wait until it has run.
 */
using System.Collections.Generic;

namespace Vantro.OrvexPlatform;

/// <summary>The connection to the platform: accounts, settings, chat, cloud saves, shop, news, texts. It is there before the game server's.</summary>
public class PlatformServer : ServerConnection
{
    public const string SerializedRequestCacheName = "PlatformRequestCache";
    public const string SUPPRESS_CODES_HEADER = "X-Suppress-Codes";
    public const string CONTENT_TYPE_HEADER = "Content-Type";
    public const string X_API_KEY_HEADER = "X-Api-Key";

    /// <summary>Added by the services to requests that need a session.</summary>
    public const string AUTH_HEADER = "X-AUTH-SESSION-ID";

    public PlatformServer(PlatformServerConfig config, bool incrementalJsonParsing) : base(config.CoroutineStarter, SerializedRequestCacheName)
    {
        var network = new NetworkConfig();
        // Just the settings can be asked for at first; what the login learns comes through
        // SetEndpoints.
        network.Endpoints[GamePlatformEndpoints.SETTINGS_URL_KEY] = config.SettingsUrl;
        Context.InitialiseAll(new CoreDependencies
        {
            ContextInitialiser = new PlatformInitialiser(config.ProductCode),
            Coroutine = config.CoroutineStarter,
            DateTimeFactory = config.DateTimeFactory,
            NetworkConfig = network,
            ServiceRegistry = config.ServiceRegistry,
            ModelRegistry = new PlatformModelRegistry(ServerContext.InternalComponents.ModelTypeCount),
            ErrorReporter = config.ErrorReporter,
            ErrorHandler = config.ErrorHandler,
            NewFlagsHandler = config.NewFlagsHandler,
            IncrementalJsonParsing = incrementalJsonParsing,
            HttpClient = HttpClient,
        });
        // Taken once InitialiseAll has set up the context, so that the headers land on the
        // dispatcher the services work with.
        RequestDispatcher dispatcher = Context.Internals.ReqDispatch;
        dispatcher.SetDefaultHeader(config.ApiVersionHeader, config.GameVersion);
        // Failures come with status 200 and say what they are.
        dispatcher.SetDefaultHeader(SUPPRESS_CODES_HEADER, "1");
        dispatcher.SetDefaultHeader(CONTENT_TYPE_HEADER, "application/x-www-form-urlencoded");
        dispatcher.SetDefaultHeader(X_API_KEY_HEADER, config.ApiKey);
    }

    public void SetEndpoints(PlatformServerEndpointsConfig config)
    {
        // The dispatcher's own dictionary is changed in place. A second call overwrites these
        // seven entries and leaves the settings address as it is; a field that the config leaves
        // null is stored as null.
        Dictionary<string, string> endpoints = Context.Internals.ReqDispatch.Config.Endpoints;
        endpoints[GamePlatformEndpoints.ACCOUNTS_URL_KEY] = config.AccountsServerUrl;
        endpoints[GamePlatformEndpoints.PAYMENTS_URL_KEY] = config.PaymentsServerUrl;
        endpoints[GamePlatformEndpoints.CONTENTS_URL_KEY] = config.ContentsServerUrl;
        endpoints[GamePlatformEndpoints.GATEWAY_URL_KEY] = config.GatewayServerUrl;
        endpoints[GamePlatformEndpoints.CHAT_GATEWAY_URL_KEY] = config.ChatGatewayUrl;
        endpoints[GamePlatformEndpoints.CHAT_SERVICE_URL_KEY] = config.ChatServiceUrl;
        endpoints[GamePlatformEndpoints.LOGGING_URL_KEY] = config.LoggingUrl;
        // The logging endpoint has a key of its own, apart from the API key in the default
        // headers. It is set only when the service is registered; the addresses above are stored
        // either way.
        if (Services.GetService<PlatformLoggingService>() is { } logging)
            logging.LoggingApiKey = config.LoggingApiVersionHeader;
    }

    /// <summary>Comes with the game server, which has the texts of the game's content.</summary>
    public void AddDataCompositor(IDataCompositor compositor)
    {
        // The context, the payload processor and the model registry each get the compositor.
        // Leaving one out would make them work with different ones.
        Context.Internals.DataCompositor = compositor;
        Context.Internals.PayloadProcessor.RegisterDataCompositor(compositor);
        Context.Internals.ModelRegistry.RegisterDataCompositor(compositor);
    }

    /// <summary>Once a frame. The services are ticked by the game server's connection.</summary>
    public void LifecycleUpdatedEventHandler() => Context.TickInternalOnly();
}
