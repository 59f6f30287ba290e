/*
 * Passes static logging calls to one ILogger kept in a static field. Messages meet in the private
 * Log, while exceptions go to the logger's own overload for them. Both paths read Installed, so
 * Current has to be set before the first call, or that call throws.
 */
using System;
using Vantro.Log;

/// <summary>The log of the whole client. It only hands on: the installed logger filters, stamps and writes.</summary>
public static class Debug
{
    static readonly object[] NoArgs = Array.Empty<object>();
    static ILogger logger;

    public static ILogger Current
    {
        // The logger being replaced is disposed first if it can be. Setting null leaves none
        // installed, and the next log call throws.
        set
        {
            (logger as IDisposable)?.Dispose();
            logger = value;
        }
    }

    /// <summary>
    /// A null object is logged as the word "null". Group 1 is passed wherever the caller names no
    /// group.
    /// </summary>
    public static void LogError(object message) => Log(message?.ToString() ?? "null", 1, LogLevel.Error, null, NoArgs);
    public static void LogError(string message) => Log(message, 1, LogLevel.Error, null, NoArgs);
    public static void LogError(string message, int logGroup) => Log(message, logGroup, LogLevel.Error, null, NoArgs);

    public static void LogErrorFormat(string message, params object[] args) => Log(message, 1, LogLevel.Error, null, args);
    public static void LogErrorFormat(int logGroup, string message, params object[] args) => Log(message, logGroup, LogLevel.Error, null, args);

    public static void LogException(Exception exception) => LogException(exception, 1);
    public static void LogException(Exception exception, int logGroup) => Installed.Log(exception, logGroup, null);
    /// <summary>
    /// With no exception object at hand, the text takes the message path and just carries the
    /// Exception level.
    /// </summary>
    public static void LogException(string message) => Log(message, 1, LogLevel.Exception, null, NoArgs);

    static ILogger Installed => logger ?? throw new InvalidOperationException("Please define a logger before trying to log.");

    static void Log(string message, int logGroup, LogLevel level, object context, object[] args) =>
        Installed.Log(message, logGroup, level, context, args);
}
