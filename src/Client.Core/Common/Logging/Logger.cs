/*
 * Filters messages by level and group and sends those that pass to the engine's log, the console
 * or both. Each Log overload asks Passes first, so the text is built only for messages that get
 * through; Write then adds the prefixes, runs the message through SecretMask and serves the chosen
 * outputs. The filters are set at construction and don't change afterwards.
 */
using System;

namespace Vantro.Log;

/// <summary>Writes the messages whose level and group are asked for. May be called from every thread.</summary>
public sealed class Logger<T>(LoggerOutput output, LogLevel level, T groupMask) : ILogger where T : struct, Enum
{
    readonly int groups = Convert.ToInt32(groupMask);

    public void Log(string message, int logGroup, LogLevel logLevel, object? context, object?[] args)
    {
        if (Passes(logGroup, logLevel))
            Write(logLevel, LogText.Fill(message, args), null, context);
    }

    public void Log(Exception exception, int logGroup, object? context)
    {
        if (Passes(logGroup, LogLevel.Exception))
            Write(LogLevel.Exception, exception.ToString(), exception, context);
    }

    /// <summary>
    /// All bits of the message must be in the filter, not just one: with groups 6, a message of
    /// group 2 passes, but one of group 3 doesn't, as bit 1 is missing.
    /// </summary>
    bool Passes(int logGroup, LogLevel logLevel) => (level & logLevel) == logLevel && (groups & logGroup) == logGroup;

    void Write(LogLevel logLevel, string message, Exception? exception, object? context)
    {
        var source = context == null ? "" : $"[{context}] ";
        var time = logLevel >= LogLevel.Error ? $"[{Clock.Source.GetLocalNow():HH:mm:ss.fff}] " : "";
        var text = time + source + SecretMask.Apply(message);

        if (output.HasFlag(LoggerOutput.Kestra))
            Engine.Log.Write(KindOf(logLevel), text, exception);
        if (output.HasFlag(LoggerOutput.Console))
            Console.WriteLine($"[{logLevel}] {text}");
    }

    static LogKind KindOf(LogLevel logLevel) => logLevel switch
    {
        LogLevel.Exception => LogKind.Exception,
        LogLevel.Error => LogKind.Error,
        LogLevel.Warning => LogKind.Warning,
        _ => LogKind.Log
    };
}
