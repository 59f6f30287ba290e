using System;
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Vantro.Engine.Login.Core;

/// <summary>Formats only what the log wants to have.</summary>
public static class ILoggerAdapterExtensions
{
    static StringBuilder? _sharedBuilder;

    /// <summary>How the game's own log calls it.</summary>
    public static LogKind ToLogKind(this LogLevel level) => level switch
    {
        LogLevel.Warning => LogKind.Warning,
        LogLevel.Error => LogKind.Error,
        LogLevel.Fatal => LogKind.Exception,
        _ => LogKind.Log,
    };

    public static bool CheckIfShouldLog(this ILoggerAdapter loggerAdapter, LogLevel logLevel) => loggerAdapter.IsLogAllowed(logLevel);

    /// <summary>Lends the one builder, emptied. It serves one message at a time.</summary>
    public static bool CheckIfShouldLog(this ILoggerAdapter loggerAdapter, LogLevel logLevel, [NotNullWhen(true)] ref StringBuilder? stringBuilder)
    {
        stringBuilder = loggerAdapter.IsLogAllowed(logLevel) ? (_sharedBuilder ??= new StringBuilder()).Clear() : null;
        return stringBuilder != null;
    }

    public static void Log(this ILoggerAdapter loggerAdapter, LogLevel logLevel, string message)
    {
        if (loggerAdapter.IsLogAllowed(logLevel))
            loggerAdapter.LogMessage(logLevel, message);
    }

    public static void Log(this ILoggerAdapter loggerAdapter, LogLevel logLevel, Exception exception)
    {
        if (loggerAdapter.IsLogAllowed(logLevel))
            loggerAdapter.LogMessage(logLevel, exception.ToString());
    }

    public static void Log<T1>(this ILoggerAdapter loggerAdapter, LogLevel logLevel, string messageFormat, T1 parameter1)
    {
        StringBuilder? builder = null;
        if (loggerAdapter.CheckIfShouldLog(logLevel, ref builder))
            loggerAdapter.LogMessage(logLevel, builder.AppendFormat(messageFormat, parameter1).ToString());
    }

    public static void Log<T1, T2>(this ILoggerAdapter loggerAdapter, LogLevel logLevel, string messageFormat, T1 parameter1, T2 parameter2)
    {
        StringBuilder? builder = null;
        if (loggerAdapter.CheckIfShouldLog(logLevel, ref builder))
            loggerAdapter.LogMessage(logLevel, builder.AppendFormat(messageFormat, parameter1, parameter2).ToString());
    }

    public static void Log<T1, T2, T3>(this ILoggerAdapter loggerAdapter, LogLevel logLevel, string messageFormat, T1 parameter1, T2 parameter2, T3 parameter3)
    {
        StringBuilder? builder = null;
        if (loggerAdapter.CheckIfShouldLog(logLevel, ref builder))
            loggerAdapter.LogMessage(logLevel, builder.AppendFormat(messageFormat, parameter1, parameter2, parameter3).ToString());
    }

    public static void Log(this ILoggerAdapter loggerAdapter, LogLevel logLevel, IAuthenticationPlatform instance)
    {
        StringBuilder? builder = null;
        if (loggerAdapter.CheckIfShouldLog(logLevel, ref builder))
            loggerAdapter.LogMessage(logLevel, instance.LogAuthenticationValues(builder));
    }

    public static void Log(this ILoggerAdapter loggerAdapter, LogLevel logLevel, IAccountInfo data, bool pretty)
    {
        if (loggerAdapter.IsLogAllowed(logLevel))
            loggerAdapter.LogMessage(logLevel, "IAccountInfo:\n" + data.ToString(pretty));
    }
}
