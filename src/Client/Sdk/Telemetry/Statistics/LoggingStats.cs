using System;
using System.Threading;

namespace Vantro.Client.Core;

/// <summary>Counts what is logged, on whatever thread.</summary>
public class LoggingStats
{
    int _msgCount;
    int _exceptionsCount;
    int _errorsCount;

    public LoggingStats()
    {
        Engine.Log.Received += HandleOnLogMessageReceived;
        LifecycleManagerEvents.LifecycleQuitEvent += () => Engine.Log.Received -= HandleOnLogMessageReceived;
    }

    public int MsgCount => _msgCount;
    public int ExceptionsCount => _exceptionsCount;
    public int ErrorsCount => _errorsCount;

    public void ResetLogStats() => _msgCount = _exceptionsCount = _errorsCount = 0;

    void HandleOnLogMessageReceived(LogKind type, string logString, Exception? exception)
    {
        Interlocked.Increment(ref _msgCount);
        if (type == LogKind.Exception || Says("exception"))
            Interlocked.Increment(ref _exceptionsCount);
        else if (type == LogKind.Error || Says("error"))
            Interlocked.Increment(ref _errorsCount);

        bool Says(string word) => logString.Contains(word, StringComparison.OrdinalIgnoreCase);
    }
}
