using System;

namespace Halvane.Identity;

/// <summary>How the game introduces itself to the publisher's identity service, and where that is. Addresses that begin with a slash lie on <see cref="SdkHosts.Identity"/>.</summary>
public class HalvaneIdConfig : SettingsAsset
{
    public const int DefaultAuthBrowserSessionDurationSeconds = 7200;

    static HalvaneIdConfig? _currentConfig;

    [Stored] string _clientId = "";
    [Stored] string _authorizationEndpoint = "";
    [Stored] string _logoutEndpoint = "";

    /// <summary>Has a query, and "ID_TOKEN" where the token goes.</summary>
    [Stored] string _logoutUrl = "";

    /// <summary>Empty for the publisher's usual one.</summary>
    [Stored] string _apiEndpoint = "";
    [Stored] bool _verboseLogging;

    /// <summary>Pages that the browser shows when the game has its answer. Without them it shows those of <see cref="HtmlContentProvider"/>.</summary>
    [Stored] string _loginSuccessMessageUrl = "";
    [Stored] string _loginFailureMessageUrl = "";
    [Stored] string _logoutSuccessMessageUrl = "";
    [Stored] string _ulmoraApiKey = "";

    /// <summary>How long a stored id token counts.</summary>
    [Stored] int _authBrowserSessionDurationSeconds = DefaultAuthBrowserSessionDurationSeconds;

    public static IHalvaneIdentityLogger Logger { get; set; } = new DefaultLogger();
    public static HtmlContentProvider HtmlContentProvider { get; set; } = new();
    public static IAnalytics Analytics { get; set; } = new StubAnalyticsImpl();

    public static string ClientId => Read(config => config._clientId) ?? "";
    public static string? AuthorizationEndpoint => Address(Read(config => config._authorizationEndpoint));
    public static string? LogoutEndpoint => Address(Read(config => config._logoutEndpoint));
    public static string? LogoutUrl => Address(Read(config => config._logoutUrl));
    public static string ApiEndpoint => Read(config => config._apiEndpoint == "" ? SdkHosts.Identity : config._apiEndpoint) ?? "";
    public static string? LoginSuccessMessageUrl => Address(Read(config => config._loginSuccessMessageUrl));
    public static string? LoginFailureMessageUrl => Address(Read(config => config._loginFailureMessageUrl));
    public static string? LogoutSuccessMessageUrl => Address(Read(config => config._logoutSuccessMessageUrl));
    public static string? UlmoraApiKey => Read(config => config._ulmoraApiKey);
    public static bool IsVerbose => Read(config => config._verboseLogging);
    public static int AuthBrowserSessionDurationSeconds => _currentConfig == null
        ? DefaultAuthBrowserSessionDurationSeconds
        : _currentConfig._authBrowserSessionDurationSeconds;

    public static void Initialize(HalvaneIdConfig config)
    {
        HalvaneIdentityInfo.Log($"Halvane Identity v{HalvaneIdentityInfo.Version} initializing...");
        _currentConfig = config;
        if (config._apiEndpoint.EndsWith('/'))
            config._apiEndpoint = config._apiEndpoint[..^1];
    }

    /// <summary>Nothing before there is a configuration.</summary>
    static T? Read<T>(Func<HalvaneIdConfig, T> value) => _currentConfig == null ? default : value(_currentConfig);

    static string? Address(string? setting) => setting is ['/', ..] ? SdkHosts.Identity + setting : setting;
}
