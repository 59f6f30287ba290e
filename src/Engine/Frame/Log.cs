using System;

namespace Vantro.Engine;

/// <summary>What the engine and its users report. The program decides where it goes.</summary>
public static class Log
{
    /// <summary>Called on the thread that reports.</summary>
    public static event Action<LogKind, string, Exception?>? Received;

    public static void Error(string text) => Write(LogKind.Error, text);

    public static void Warning(string text) => Write(LogKind.Warning, text);

    public static void Info(string text) => Write(LogKind.Log, text);

    public static void Exception(Exception e, EngineObject? source = null) =>
        Write(LogKind.Exception, source is null ? e.ToString() : $"{source.GetType().Name} \"{source.Name}\": {e}", e);

    public static void Write(LogKind kind, string text, Exception? e = null)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(Received))
        {
            try
            {
                listener(kind, text, e);
            }
            catch
            {
                // A log that can't be written, as on a full disk, ends nothing: there is nowhere left to say so.
            }
        }
    }
}
