using System;

namespace Halvane;

/// <summary>Kinds of log lines as the words that settings and servers use.</summary>
public static class HalvaneCoreExtensions
{
    /// <summary>Any other word means an exception, so that a setting that can't be read reports the least.</summary>
    /// <param name="logType">Only there to be called on.</param>
    public static LogKind SetLogType(this LogKind logType, string type)
    {
        switch (type.ToLowerInvariant())
        {
            case "error": return LogKind.Error;
            case "assert": return LogKind.Assert;
            case "warning": return LogKind.Warning;
            case "log": return LogKind.Log;
            case "exception": return LogKind.Exception;
            default:
                ZRLogger.LogError("Invalid call to LogType.SetLogType(). Please verify the usage! (set default: Exception)");
                return LogKind.Exception;
        }
    }

    public static string AsText(this LogKind logType)
    {
        if (Enum.IsDefined(logType))
            return logType.ToString().ToLowerInvariant();

        ZRLogger.LogError("Invalid call to LogType.AsText()");
        return "exception";
    }
}
