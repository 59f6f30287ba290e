/*
 * Finds the server stack from a packaged text and passes platform addresses on to the app. The
 * first use of Endpoint loads the text and lets Read split it; the name is then kept for the life
 * of the process. Read also stores the instance number as a side effect, so ServerInstanceId
 * depends on Endpoint having been used. Environments, by contrast, loads its list anew at each
 * access.
 */
using System;
using System.Globalization;

namespace Vantro.Orvex.Login;

/// <summary>Knows which stack of servers this build plays on, and perhaps which of its instances: "NAME" or "NAME#7" in a packaged text.</summary>
public static class EndpointHelper
{
    public const string EndpointOverrideAssetName = "EndpointOverride";
    public const string DefaultEndpointsConfig = "";

    const string EnvironmentsAssetName = "Environments";
    const int NoInstance = -1;

    static string? _endpoint;
    static int _serverInstanceId = NoInstance;

    /// <summary>The address is read once.</summary>
    public static string Endpoint => _endpoint ??= Read(PackagedResources.Load<string>(EndpointOverrideAssetName));

    /// <summary>
    /// Stays at -1 until Endpoint has been read, and afterwards too if the text names no valid
    /// instance.
    /// </summary>
    public static int ServerInstanceId => _serverInstanceId;

    public static string PlatformSettingsURL => Hub.Model.AppConfig.PlatformSettingsUrl;

    /// <summary>The stacks that a developer may choose.</summary>
    public static string[] Environments =>
        PackagedResources.Load<string>(EnvironmentsAssetName)?.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) ?? [];

    /// <summary>Lets the platform be found at these addresses from now on.</summary>
    public static void Apply(UrlConfig urls) => Hub.App.SetPlatformEndpoints(new PlatformServerEndpointsConfig
    {
        AccountsServerUrl = urls.AuthServerUrl,
        PaymentsServerUrl = urls.PaymentsServerUrl,
        ContentsServerUrl = urls.PlatformServicesServerUrl,
        GatewayServerUrl = urls.PlatformGatewayServerUrl,
        ChatGatewayUrl = urls.ChatGatewayUrl,
        ChatServiceUrl = urls.ChatServiceUrl,
        LoggingUrl = urls.PlatformLoggerUrl,
        LoggingApiVersionHeader = urls.PlatformLoggerApiKey
    });

    /// <summary>
    /// Returns the stack name and sets the instance number, but leaves the kept endpoint alone:
    /// "NAME#7" returns "NAME" and stores 7.
    /// </summary>
    internal static string Read(string? text)
    {
        // Cleared first, so that a number from an earlier call doesn't outlive a text without one.
        _serverInstanceId = NoInstance;
        if (text == null)
        {
            Debug.LogErrorFormat("The file '{0}' does not exist so falling back to use default value '{1}'", EndpointOverrideAssetName, DefaultEndpointsConfig);
            return DefaultEndpointsConfig;
        }

        text = text.Trim();
        // The last mark counts, so a name may contain the sign itself: "A#B#7" gives "A#B" and 7.
        var mark = text.LastIndexOf('#');
        if (mark >= 0 && mark < text.Length - 1)
        {
            var instance = text[(mark + 1)..];
            // Zero, negative and unreadable numbers are logged and ignored, while the name before
            // the mark is still used.
            if (int.TryParse(instance, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id) && id > 0)
                _serverInstanceId = id;
            else
                Debug.LogErrorFormat("The file '{0}' contains an invalid game server override value '{1}', ignoring it", EndpointOverrideAssetName, instance);
            return text[..mark];
        }

        if (text == "")
            Debug.LogErrorFormat("The file '{0}' is empty so falling back to use default value '{1}'", EndpointOverrideAssetName, DefaultEndpointsConfig);
        return text;
    }
}
