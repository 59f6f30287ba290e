/*
 * Loads the table of server addresses from JSON text and prints it one name=value per line.
 * Loading goes through the incremental view and so needs a generated reader for UrlConfig.
 */
namespace Vantro.OrvexPlatform.Models;

public partial class UrlConfig
{
    /// <summary>
    /// Without a generated reader the result is null and an error is logged; a reader that fails
    /// surfaces as a FormatException.
    /// </summary>
    public static UrlConfig? LoadConfig(string text)
    {
        using var json = new FullJsonIncrementalParsable(text);
        return json.ToObject<UrlConfig>();
    }

    /// <summary>
    /// The logger's key shows only whether it is set: empty for null, otherwise asterisks.
    /// </summary>
    public override string ToString() => string.Join("\n",
        $"{nameof(PaymentsServerUrl)}={PaymentsServerUrl}",
        $"{nameof(AuthServerUrl)}={AuthServerUrl}",
        $"{nameof(PlatformServicesServerUrl)}={PlatformServicesServerUrl}",
        $"{nameof(PlatformGatewayServerUrl)}={PlatformGatewayServerUrl}",
        $"{nameof(GameServerUrl)}={GameServerUrl}",
        $"{nameof(GatewayServerUrl)}={GatewayServerUrl}",
        $"{nameof(AssetBundleUrl)}={AssetBundleUrl}",
        $"{nameof(LiveOpsAssetsUrl)}={LiveOpsAssetsUrl}",
        $"{nameof(ChatServiceUrl)}={ChatServiceUrl}",
        $"{nameof(ChatGatewayUrl)}={ChatGatewayUrl}",
        $"{nameof(PlatformLoggerApiKey)}={(PlatformLoggerApiKey == null ? "" : "***")}",
        $"{nameof(PlatformLoggerUrl)}={PlatformLoggerUrl}",
        $"{nameof(FrameAvatarAssetsUrl)}={FrameAvatarAssetsUrl}",
        $"{nameof(LiveOpsVideosUrl)}={LiveOpsVideosUrl}",
        $"{nameof(RumUrl)}={RumUrl}");
}
