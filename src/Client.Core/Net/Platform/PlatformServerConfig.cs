namespace Vantro.OrvexPlatform;

public struct PlatformServerConfig
{
    public string SettingsUrl;
    public string ProductCode;

    /// <summary>The name of the header that carries the game's version.</summary>
    public string ApiVersionHeader;

    public string GameVersion;
    public string ApiKey;
    public ICoroutine CoroutineStarter;
    public IDateTimeFactory DateTimeFactory;
    public GSServiceRegistry ServiceRegistry;
    public IErrorReporter ErrorReporter;
    public IGSErrorHandler ErrorHandler;
    public INewFlagsHandler NewFlagsHandler;
}

/// <summary>The addresses that the login learns.</summary>
public struct PlatformServerEndpointsConfig
{
    public string AccountsServerUrl;
    public string PaymentsServerUrl;
    public string ContentsServerUrl;
    public string GatewayServerUrl;
    public string ChatGatewayUrl;
    public string ChatServiceUrl;
    public string LoggingUrl;

    /// <summary>The key of the logging endpoint, in spite of its name.</summary>
    public string LoggingApiVersionHeader;
}
