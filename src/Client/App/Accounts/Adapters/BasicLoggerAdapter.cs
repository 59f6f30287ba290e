using System;
using System.Collections.Generic;
using System.Text;
using Vantro.Engine.Login.Core;

namespace Vantro.Orvex.Login.LoginSystem;

/// <summary>Hands the errors of the login to the game's log and keeps the last messages for developers.</summary>
public class BasicLoggerAdapter : ILoggerAdapter
{
    const int KeptMessages = 100;

    readonly Queue<(LogLevel Level, string Message)> _logMessages = new(8);
    Action<LogLevel, string> _logUpdatedEventHandler;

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
        if (_logMessages.Count == KeptMessages)
            _logMessages.Dequeue();
        _logMessages.Enqueue((level, message));
        _logUpdatedEventHandler?.Invoke(level, message);
    }

    /// <summary>As rich text, the oldest first.</summary>
    public override string ToString()
    {
        var text = new StringBuilder();
        foreach ((LogLevel level, string message) in _logMessages)
            text.Append($"<color={HTMLFormatting.GetAsHtmlColor(level)}>{message}</color>\n\n");
        return text.ToString();
    }
}
