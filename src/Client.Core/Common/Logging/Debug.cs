/*
 * Static front of the logging: each overload fills in what its caller left out, such as the
 * default group or a null context, and passes the message to the one installed ILogger. Texts go
 * through the private Log, exception objects straight to the logger's own overload. Current must
 * be set before the first message, because logging without a logger throws.
 */
using System;
using Vantro.Log;

/// <summary>The log of the whole client. It only hands on: the installed logger filters, stamps and writes.</summary>
public static class Debug
{
    const int DefaultGroup = (int)OrvexLogGroups.Default;

    /// <summary>
    /// Shared by the whole process and replaced through Current; the methods below read it by way
    /// of Installed, which does the null check.
    /// </summary>
    static ILogger? logger;

    public static ILogger? Current
    {
        // The logger being replaced is disposed if it can be, so its owner must not go on using
        // it. After setting null, the next message throws.
        set
        {
            (logger as IDisposable)?.Dispose();
            logger = value;
        }
    }

    public static bool isDebugBuild => AppInfo.IsDebugBuild;

    static ILogger Installed => logger ?? throw new InvalidOperationException("Please define a logger before trying to log.");

    /// <summary>
    /// Chosen for arguments that aren't typed as string; a null object is logged as the word null.
    /// </summary>
    public static void LogError(object? message) => Log(message?.ToString() ?? "null", DefaultGroup, LogLevel.Error);
    public static void LogError(string message) => Log(message, DefaultGroup, LogLevel.Error);
    public static void LogError(string message, int logGroup) => Log(message, logGroup, LogLevel.Error);
    public static void LogError(string message, EngineObject? context) => Log(message, DefaultGroup, LogLevel.Error, context);
    public static void LogError(string message, int logGroup, EngineObject? context) => Log(message, logGroup, LogLevel.Error, context);

    public static void LogErrorFormat(string message, params object?[] args) =>
        Log(message, DefaultGroup, LogLevel.Error, null, args);

    /// <summary>
    /// An int in first place is taken as the log group, not as a value for the message.
    /// </summary>
    public static void LogErrorFormat(int logGroup, string message, params object?[] args) =>
        Log(message, logGroup, LogLevel.Error, null, args);

    public static void LogErrorFormat(EngineObject? context, string message, params object?[] args) =>
        Log(message, DefaultGroup, LogLevel.Error, context, args);

    public static void LogErrorFormat(int logGroup, EngineObject? context, string message, params object?[] args) =>
        Log(message, logGroup, LogLevel.Error, context, args);

    public static void LogException(Exception exception) => LogException(exception, DefaultGroup);
    /// <summary>
    /// The exception travels whole and without a level, unlike the string overloads, which send
    /// plain text marked LogLevel.Exception.
    /// </summary>
    public static void LogException(Exception exception, int logGroup) => Installed.Log(exception, logGroup, null);
    public static void LogException(Exception exception, EngineObject? context) => Installed.Log(exception, DefaultGroup, context);
    public static void LogException(string message) => LogException(message, DefaultGroup);
    public static void LogException(string message, int logGroup) => Log(message, logGroup, LogLevel.Exception);

    /// <summary>
    /// Missing args become an empty array, so the logger gets a non-null array from the overloads
    /// without values.
    /// </summary>
    static void Log(string message, int logGroup, LogLevel level, EngineObject? context = null, object?[]? args = null) =>
        Installed.Log(message, logGroup, level, context, args ?? Array.Empty<object>());
}
