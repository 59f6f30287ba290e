using System;
using System.Collections.Generic;
using System.Text.Json;
using Halvane;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Game;

/// <summary>Tells the client which server it plays on, as a file of a released game does.</summary>
internal static class ClientSettings
{
    private const string SettingsPath = "/settings";

    /// <param name="server">Its address.</param>
    /// <param name="key">What all clients of that server have.</param>
    /// <param name="asks">For servers and account, which only developers can want.</param>
    /// <param name="ownKey">What only games have that can read the server's folder; null for a guest.</param>
    public static void Provide(string server, string key, bool asks = false, string? ownKey = null)
    {
        SdkHosts.RemoteConfig = server + "/sdk";
        SdkHosts.Collector = server + "/sdk/collector/{0}";
        SdkHosts.Privacy = server + "/privacy";
        (SdkHosts.Messaging, SdkHosts.MessagingToken) = (server + "/messaging", key);
        SdkHosts.Pages = server + "/pages";
        SdkHosts.Identity = server;
        SdkHosts.Partners = server + "/sdk/partners";
        SdkHosts.Automation = server + "/automation";
        SdkHosts.Metrics = server + "/sdk/metrics";
        SdkHosts.Diagnostics = new UriBuilder(server) { UserName = "game", Password = key, Path = "diagnostics" }.Uri.AbsoluteUri;
        var settings = JsonSerializer.Serialize(new Dictionary<string, object>
        {
            ["debug"] = AppInfo.IsDebugBuild,
            ["build-label"] = AppInfo.Version,
            ["platform-api-key"] = ownKey ?? key,
            ["platform-version-header"] = "X-Version",
            ["platform-product-code"] = AppInfo.Identifier,
            ["settings_url"] = server + SettingsPath,
            ["auto_login"] = !asks,
        });
        var packaged = PackagedResources.Source;
        PackagedResources.Source = (path, type) => path == AppConfig.RES_ID && type == typeof(string) ? settings : packaged?.Invoke(path, type);
    }
}
