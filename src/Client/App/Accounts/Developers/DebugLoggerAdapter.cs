using System;

namespace Vantro.Engine.Login.Developers;

/// <summary>Writes all that a login says to the game's log, for developers.</summary>
public class DebugLoggerAdapter : ILoggerAdapter
{
    public event Action<LogLevel, string>? LogUpdatedEvent;

    public LogLevel LogLevel => LogLevel.Verbose;

    public bool IsLogAllowed(LogLevel level) => true;

    public void LogMessage(LogLevel level, string message)
    {
        LogUpdatedEvent?.Raise(level, message);
        Log.Write(level.ToLogKind(), message);
    }
}
