using System;

namespace Vantro.Engine.Login.Core;

public interface ILoggerAdapter
{
    event Action<LogLevel, string> LogUpdatedEvent;

    bool IsLogAllowed(LogLevel level);
    void LogMessage(LogLevel level, string message);
}
