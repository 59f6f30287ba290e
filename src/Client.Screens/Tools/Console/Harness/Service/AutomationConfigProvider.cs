using System;
using System.Collections;
using System.Globalization;

namespace Halvane.Tessaro;

/// <summary>What a service that starts the game by itself tells it, by variables of the environment.</summary>
public static class AutomationConfigProvider
{
    public static string AutomationConfigUrl => Variable("automationConfigUrl");

    public static string StarbaseUrl => WithSlash(Variable("starbaseUrl") is { Length: > 0 } url ? url : SdkHosts.Automation);

    /// <summary>Counts the starts within one run, from 1; 0 for a start by hand.</summary>
    public static int AutomationRunNumber => int.TryParse(Variable("automationRunNumber"), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public static string RunId => Variable("runId");

    public static string DeviceUdid => Variable("deviceUdid");

    /// <summary>Hands on the text at <see cref="AutomationConfigUrl"/>, if it can be had.</summary>
    public static IEnumerator GetAutomationConfig(Action<string> configHandler)
    {
        using var request = new HalvaneWebRequest(AutomationConfigUrl, "GET");
        yield return request.SendWebRequest();
        if (request.isHttpError || request.isNetworkError)
            Log.Error($"Tessaro: Failed to download automation config from [{request.url}]: {request.error}");
        else
            configHandler(request.Text);
    }

    public static string WithSlash(string url) => url.EndsWith('/') ? url : url + "/";

    static string Variable(string name) => Environment.GetEnvironmentVariable(name) ?? "";
}
