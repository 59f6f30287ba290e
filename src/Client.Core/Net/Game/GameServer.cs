/*
 * Builds the network configuration and hands it, with the HTTP client, the parser and the model
 * registry, to the context that runs the services. The constructor only wires these up; Initialise
 * then gives the dispatcher the session's headers and id, and announces the session. TickServer
 * and ApplicationPause pass the owner's calls on to the context. The addresses can be changed
 * later, through the dispatcher's own configuration.
 */
namespace Vantro.OrvexServer;

/// <summary>The connection to the game server. Its tick drives the services of both servers.</summary>
public class GameServer : ServerConnection
{
    public const string AUTH_HEADER = "X-AUTH-SESSION-ID";
    public const string VERSION_HEADER = "X-ORVEX-VERSION";
    public const string CONTENT_TYPE_HEADER = "Content-Type";
    public const string SerializedRequestCacheName = "ServerRequestCache";

    public GameServer(string gameServerUrl, string gatewayUrl, ICoroutine coroutineStarter, IDateTimeFactory dateTimeFactory,
        IDataCompositor? compositor, GSServiceRegistry serviceRegistry, INewFlagsHandler? newFlagsHandler, IErrorReporter? errorReporter,
        bool incrementalJsonParsing, IGSErrorHandler errorHandler) : base(coroutineStarter, SerializedRequestCacheName)
    {
        // The addresses go in before InitialiseAll gets the configuration, so whatever it sets up
        // can look them up at once.
        var config = new NetworkConfig();
        UpdateNetworkConfig(config, gameServerUrl, gatewayUrl);
        Context.InitialiseAll(new CoreDependencies
        {
            ContextInitialiser = new OrvexInitialiser(),
            Coroutine = coroutineStarter,
            DataCompositor = compositor,
            ErrorHandler = errorHandler,
            DateTimeFactory = dateTimeFactory,
            NetworkConfig = config,
            ServiceRegistry = serviceRegistry,
            NewFlagsHandler = newFlagsHandler,
            ErrorReporter = errorReporter,
            IncrementalJsonParsing = incrementalJsonParsing,
            JsonParser = new ExceptionJsonParser(RealtimeJsonHelper.GetParser(incrementalJsonParsing, coroutineStarter)),
            HttpClient = HttpClient,
            ModelRegistry = new GameServerModelRegistry(ServerContext.InternalComponents.ModelTypeCount, coroutineStarter),
        });
    }

    /// <summary>
    /// Works on any configuration, so the constructor can use it before InitialiseAll. An address
    /// that is there already is overwritten.
    /// </summary>
    public static void UpdateNetworkConfig(NetworkConfig networkConf, string gameServerUrl, string gatewayUrl)
    {
        networkConf.Endpoints[GameServerEndpoints.GAME_SERVER_URL_KEY] = gameServerUrl;
        networkConf.Endpoints[GameServerEndpoints.GAME_SERVER_GATEWAY_KEY] = gatewayUrl;
    }

    /// <summary>Begins a session with the server.</summary>
    public void Initialise(string sessionId, string gameVersion, bool encryptRequests)
    {
        RequestDispatcher dispatcher = Context.Internals.ReqDispatch;
        // Setting a header replaces its earlier value, so a second call moves the dispatcher to
        // the new session.
        dispatcher.SetDefaultHeader(AUTH_HEADER, sessionId);
        dispatcher.SetDefaultHeader(VERSION_HEADER, gameVersion);
        dispatcher.SetDefaultHeader(CONTENT_TYPE_HEADER, "application/json");
        dispatcher.SessionId = sessionId;
        if (encryptRequests)
            dispatcher.EncryptionKey = sessionId;
        // Comes last, so that listeners find the headers and the session id in place.
        GameEvents.TriggerGameServerInitialisedEvent();
    }

    public void UpdateNetworkConfig(string gameServerUrl, string gatewayUrl) =>
        UpdateNetworkConfig(Context.Internals.ReqDispatch.Config, gameServerUrl, gatewayUrl);

    public void TickServer() => Context.Tick();

    public void ApplicationPause(bool paused) => Context.OnApplicationPause(paused);
}
