using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;

namespace Libs.Vantro.AssetBundles.Utils;

/// <summary>Gathers text for files that developers read.</summary>
public static class FileLogger
{
    static readonly Dictionary<string, StringBuilder> _pending = new();

    /// <summary>Keeps it until the next flush. The first text begins the file anew.</summary>
    public static void Log(string toLog, string destination, char logSeparator)
    {
        if (!_pending.TryGetValue(destination, out var text))
        {
            File.Delete(destination);
            _pending[destination] = text = new StringBuilder();
        }

        text.Append(toLog).Append(logSeparator);
    }

    /// <summary>Writes it at once.</summary>
    public static void LogAppend(string toLog, string destination, char logSeparator) =>
        File.AppendAllText(destination, toLog + logSeparator + Environment.NewLine);

    /// <param name="destinationToFlush">Null for all files.</param>
    public static void Flush(string? destinationToFlush)
    {
        foreach (var destination in string.IsNullOrEmpty(destinationToFlush) ? _pending.Keys.ToArray() : [destinationToFlush])
        {
            if (!_pending.TryGetValue(destination, out var text))
                continue;
            File.AppendAllText(destination, text + Environment.NewLine);
            _pending.Remove(destination);
        }
    }

    /// <summary>Developers get it too.</summary>
    /// <param name="ended">Hears what was wrong, or null when they have it.</param>
    public static void FlushAndUpload(string destinationToFlush, Action<string?>? ended = null)
    {
        if (_pending.TryGetValue(destinationToFlush, out var text))
            S3Uploader.Instance.PushString(text.ToString(), Path.GetFileName(destinationToFlush), ended);
        Flush(destinationToFlush);
    }
}
