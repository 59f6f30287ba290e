using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core;

/// <summary>
/// The two server connections. The login asks for the platform first and for the game server once the player has
/// signed in; a login that is repeated takes those that are there.
/// </summary>
public partial class OrvexApp
{
    const string RtcProxyKey = "rtc_proxy";
    const string RtcProxyAddressKey = "rtc_proxy_url";
    const string LocalProxy = "http://localhost:8888";

    LocalisedContentManager? _contentTexts;

    public PlatformServer? PlatformServer { get; private set; }
    public GameServer? GameServer { get; private set; }
    [MemberNotNullWhen(true, nameof(PlatformServer))]
    public bool PlatformServerInitialized => PlatformServer != null;

    [MemberNotNullWhen(true, nameof(GameServer))]
    public bool GameServerInitialized => GameServer != null;

    /// <inheritdoc cref="RequestDispatcher.IsAsking"/>
    public bool IsAsking => PlatformServer?.IsAsking == true || GameServer?.IsAsking == true;

    /// <inheritdoc cref="RequestDispatcher.IsOrdering"/>
    public bool IsOrdering => PlatformServer?.IsOrdering == true || GameServer?.IsOrdering == true;

    /// <summary>Whether the pushes of both servers go through a proxy, for developers who want to read them.</summary>
    public static bool WebSocketProxySetting
    {
        get => Preferences.GetInt(RtcProxyKey) != 0;
        set
        {
            Preferences.SetInt(RtcProxyKey, value ? 1 : 0);
            if (Hub.App.GameServerInitialized)
                Hub.App.GameServer.ProxyWebSockets = ProxyOfWebSockets;
        }
    }

    public static string WebSocketProxyAddress
    {
        get => Preferences.GetText(RtcProxyAddressKey, LocalProxy);
        set => Preferences.SetText(RtcProxyAddressKey, value);
    }

    static ServerContext.ProxySettings ProxyOfWebSockets => new() { Enabled = WebSocketProxySetting, Address = WebSocketProxyAddress };

    public void InitPlatformServer()
    {
        PlatformServer ??= ConnectPlatform(Hub.Model.AppConfig);
        LifecycleManagerEvents.LifecycleUpdatedEvent += PlatformServer.LifecycleUpdatedEventHandler;
        LifecycleManagerEvents.LifecycleQuitEvent += PlatformServer.QuitServices;
        CloseConnectionsLast();
    }

    public void SetPlatformEndpoints(PlatformServerEndpointsConfig config) => PlatformServer?.SetEndpoints(config);

    public void InitOrvexServer(string gameServerUrl, string gatewayServerUrl, string sessionId)
    {
        if (GameServerInitialized)
            GameServer.UpdateNetworkConfig(gameServerUrl, gatewayServerUrl);
        else
        {
            _contentTexts = ConnectContentTexts();
            GameServer = ConnectGame(gameServerUrl, gatewayServerUrl);
            if (_contentTexts != null)
                PlatformServer?.AddDataCompositor(_contentTexts);
        }

        GameServer.Initialise(sessionId, AppInfo.Version, encryptRequests: true);
        LifecycleManagerEvents.LifecycleUpdatedEvent += GameServer.TickServer;
        LifecycleManagerEvents.LifecycleQuitEvent += GameServer.QuitServices;
        LifecycleManagerEvents.ApplicationPauseEvent += GameServer.ApplicationPause;
        CloseConnectionsLast();
    }

    /// <summary>Fetches the whole state of the game again, as soon as there is a game.</summary>
    public void FullSync()
    {
        if (GameServerInitialized)
            GameManager.Instance.ImmediateFullSync();
    }

    public void KillAllNetworkRequests()
    {
        GameServer?.KillAllNetworkRequests();
        PlatformServer?.KillAllNetworkRequests();
    }

    PlatformServer ConnectPlatform(AppConfig config) => new(
        new PlatformServerConfig
        {
            SettingsUrl = config.PlatformSettingsUrl,
            ProductCode = config.PlatformProductCode,
            ApiVersionHeader = config.PlatformVersionHeader,
            GameVersion = AppInfo.Version,
            ApiKey = config.PlatformApiKey,
            CoroutineStarter = Hub.Coroutine,
            DateTimeFactory = DateTimeFactory,
            ServiceRegistry = Services,
            ErrorReporter = ErrorReporter,
            ErrorHandler = Hub.GsErrorHandler,
            NewFlagsHandler = NewFlagsManager.Instance
        },
        incrementalJsonParsing: true)
    {
        Analyser = DeveloperTools.ReadsReplies?.Invoke(DataOriginType.Platform),
        ProxyWebSockets = ProxyOfWebSockets
    };

    GameServer ConnectGame(string gameServerUrl, string gatewayServerUrl) => new(
        gameServerUrl, gatewayServerUrl, Hub.Coroutine, DateTimeFactory, _contentTexts, Services, NewFlagsManager.Instance, ErrorReporter,
        incrementalJsonParsing: true, Hub.GsErrorHandler)
    {
        Analyser = DeveloperTools.ReadsReplies?.Invoke(DataOriginType.GameServer),
        ProxyWebSockets = ProxyOfWebSockets
    };

    /// <summary>Gives the content of both servers its texts: from the store that the login has opened, or else from the platform.</summary>
    LocalisedContentManager? ConnectContentTexts()
    {
        if (!LanguageManager.Ready || Languages.LocaleDB is not { } texts)
            return null;

        var cache = new ContentCacheWrapper(texts);
        LocalizationEvents.LanguageChangedEvent += OnLanguageChanged;
        return new LocalisedContentManager(Languages.SelectedLanguageCode, cache,
            new TranslationCacheRequest(cache), new TranslationServiceRequest(Services.GetRequiredService<TranslationService>()));
    }

    void OnLanguageChanged() => _contentTexts?.SetLocale(Languages.SelectedLanguageCode);

    /// <summary>Moves the closing behind all that still wants to say goodbye to a server.</summary>
    void CloseConnectionsLast() => LifecycleManagerEvents.LifecycleQuitEvent += CloseConnections;

    void CloseConnections()
    {
        LocalizationEvents.LanguageChangedEvent -= OnLanguageChanged;
        if (PlatformServer != null)
        {
            LifecycleManagerEvents.LifecycleUpdatedEvent -= PlatformServer.LifecycleUpdatedEventHandler;
            PlatformServer.Dispose();
        }

        if (GameServer != null)
        {
            LifecycleManagerEvents.LifecycleUpdatedEvent -= GameServer.TickServer;
            GameServer.Dispose();
        }
    }
}
