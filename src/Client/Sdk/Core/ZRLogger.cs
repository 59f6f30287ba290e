using System.Diagnostics;

namespace Halvane;

/// <summary>The SDK's voice in the log. In a released game only errors are heard.</summary>
public static class ZRLogger
{
    const string Prefix = "[HALVANE-SDK] ";

    static bool IsQuiet => !AppInfo.IsDebugBuild && CommonConfig.GetConfig(false) is not { IsProductionMode: false };

    public static void LogError(string msg)
    {
        if (!string.IsNullOrEmpty(msg))
            Vantro.Engine.Log.Error(Prefix + msg);
    }

    public static void LogWarning(string msg) => Log(msg);

    public static void LogTrace(string msg) => Log(msg);

    public static void Log(string msg)
    {
        if (!string.IsNullOrEmpty(msg) && !IsQuiet)
            Vantro.Engine.Log.Info(Prefix + msg);
    }

    /// <summary>Writes the message with the class that asks.</summary>
    public static string getMethodMessage(string msg) => $"{Prefix}{msg} : Source: {new StackTrace().GetFrame(2)?.GetMethod()?.DeclaringType}";
}
