namespace Halvane.Identity;

public static class HalvaneIdentityInfo
{
    public const string Version = "1.1.3";

    internal static void Log(string message) => HalvaneIdConfig.Logger.Log(LogKind.Log, message, null);
    internal static void LogWarning(string message) => HalvaneIdConfig.Logger.Log(LogKind.Warning, message, null);
    internal static void LogError(string message) => HalvaneIdConfig.Logger.Log(LogKind.Error, message, null);

    internal static void LogVerbose(string message)
    {
        if (HalvaneIdConfig.IsVerbose)
            Log(message);
    }

    /// <summary>The address for the log: queries hold codes and tokens.</summary>
    internal static string WithoutQuery(string url) => url.Split('?')[0];
}
