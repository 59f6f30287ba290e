using System.Collections.Generic;
using System.Text;

namespace Vantro.Orvex.Login.LoginSystem;

/// <summary>The last messages of the login, oldest first.</summary>
sealed class LogHistory
{
    const int Kept = 100;

    readonly Queue<(LogLevel Level, string Message)> _entries = new();

    public void Add(LogLevel level, string message)
    {
        if (_entries.Count == Kept)
            _entries.Dequeue();
        _entries.Enqueue((level, message));
    }

    public void Clear() => _entries.Clear();

    /// <summary>Writes them as rich text.</summary>
    public string Render(LogLevel lowest)
    {
        var text = new StringBuilder();
        foreach ((LogLevel level, string message) in _entries)
            if (level >= lowest)
                text.Append($"<color={level.GetAsHtmlColor()}>{message}</color>\n\n");
        return text.ToString();
    }

    /// <summary>All of them, without colours.</summary>
    public string Plain()
    {
        var text = new StringBuilder();
        foreach ((_, string message) in _entries)
            text.Append(HTMLFormatting.StripHTML(message)).Append('\n');
        return text.ToString();
    }
}
