using System.Collections.Generic;
using System.Linq;

namespace Vantro.Networking.Core;

/// <summary>How many requests of one server fail. Percentages are whole numbers.</summary>
public class StatsManager
{
    readonly Queue<bool> _requestAnalysisBuffer = new();
    readonly int _requestAnalysisBufferSize;

    public StatsManager(int requestAnalysisBufferSize) => _requestAnalysisBufferSize = requestAnalysisBufferSize;

    public int RequestCount { get; set; }
    public int NetworkErrorCount { get; set; }
    public int ServerErrorCount { get; set; }
    public int ErrorCount => NetworkErrorCount + ServerErrorCount;
    public int TotalErrorPercentage => Percentage(ErrorCount, RequestCount);

    /// <summary>Counts the latest requests only.</summary>
    public int RecentErrorPercentage { get; private set; }

    public int NetworkErrorPercentage => Percentage(NetworkErrorCount, ErrorCount);
    public int ServerErrorPercentage => Percentage(ServerErrorCount, ErrorCount);

    public void LogRequest(GSError? error = null)
    {
        RequestCount++;
        if (error?.Type == GSError.ErrorType.SERVER)
            ServerErrorCount++;
        else if (error?.Type == GSError.ErrorType.NETWORK)
            NetworkErrorCount++;
        UpdateRequestStatusBuffer(error == null);
    }

    public void UpdateRequestStatusBuffer(bool requestSuccessful)
    {
        _requestAnalysisBuffer.Enqueue(requestSuccessful);
        while (_requestAnalysisBuffer.Count > _requestAnalysisBufferSize)
            _requestAnalysisBuffer.Dequeue();
        RecentErrorPercentage = Percentage(_requestAnalysisBuffer.Count(static success => !success), _requestAnalysisBuffer.Count);
    }

    static int Percentage(int part, int whole) => whole == 0 ? 0 : (int)((float)part / whole * 100);
}
