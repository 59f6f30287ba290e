using System;

namespace Vantro.Orvex.Login.LoginSystem;

/// <summary>Hands the errors of the login to the game's log and keeps the last messages for developers.</summary>
public class BasicLoggerAdapter : ILoggerAdapter
{
    readonly LogHistory _history = new();
    Action<LogLevel, string>? _logUpdatedEventHandler;

    public event Action<LogLevel, string> LogUpdatedEvent
    {
        add => _logUpdatedEventHandler = _logUpdatedEventHandler - value + value;
        remove => _logUpdatedEventHandler -= value;
    }

    public LogLevel LogLevel => LogLevel.Warning;

    public bool IsLogAllowed(LogLevel level) => level > LogLevel.Warning;

    public void LogMessage(LogLevel level, string message)
    {
        if (level is LogLevel.Error or LogLevel.Fatal)
            Debug.LogError(message);
        _history.Add(level, message);
        _logUpdatedEventHandler?.Raise(level, message);
    }

    /// <summary>The whole log as rich text, the oldest first.</summary>
    public override string ToString() => _history.Render(LogLevel.Verbose);
}
