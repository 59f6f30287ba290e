using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Core;

/// <summary>Counts the requests since the start, and reports them together with the state of the connection.</summary>
public class NetworkingStats
{
    const int _cacheSize = 20;

    /// <summary>Bytes a second of the latest requests.</summary>
    readonly Queue<float> _connectionSpeedCache = new(_cacheSize);

    public NetworkingStats()
    {
        WWWRequestEnded.Subscriptions += OnUpdateRequestStats;
        SendPeriodicAnalytics().RunApart();
    }

    public int WwwRequestsCount { get; private set; }
    public int WwwRequestDownloadedBytes { get; private set; }
    public int WwwRequestRetryCount { get; private set; }
    public int WwwRequestTimeoutCount { get; private set; }

    public float AverageConnectionSpeed => _connectionSpeedCache.DefaultIfEmpty().Average();
    public float LowestConnectionSpeed => _connectionSpeedCache.DefaultIfEmpty().Min();
    public float HighestConnectionSpeed => _connectionSpeedCache.DefaultIfEmpty().Max();

    /// <summary>Bytes of downloaded content on the disk.</summary>
    public float WWWCacheOccupied => BundleCache.UsedBytes;

    public void ResetRequestStats() => WwwRequestsCount = WwwRequestDownloadedBytes = WwwRequestRetryCount = WwwRequestTimeoutCount = 0;

    void OnUpdateRequestStats(int bytesDownloaded, int retries, bool timedOut, float timeTaken)
    {
        WwwRequestsCount++;
        WwwRequestDownloadedBytes += bytesDownloaded;
        WwwRequestRetryCount += retries;
        WwwRequestTimeoutCount += timedOut ? 1 : 0;
        if (timeTaken <= 0)
            return;

        if (_connectionSpeedCache.Count == _cacheSize)
            _connectionSpeedCache.Dequeue();
        _connectionSpeedCache.Enqueue(bytesDownloaded / timeTaken);
    }

    IEnumerator SendPeriodicAnalytics()
    {
        var extra = new Dictionary<string, object>();
        while (true)
        {
            yield return AnalyticsSystem.ConnectionMetricsTickRate;

            var state = "";
            if (Hub.App.GameServerInitialized)
            {
                state = GameManager.Instance.State.ToString();
                var report = ConnectivityManager.Instance.GetLastConnectivityReport();
                extra["connectivity_reachability"] = report.Reachability;
                extra["connectivity_platform_rtc_connected"] = report.PlatformRTC.Connected;
                extra["connectivity_game_server_connected"] = report.GameServer.Connected;
                extra["connectivity_game_rtc_connected"] = report.GameRTC.Connected;
                extra["connectivity_login_state"] = report.LoggedIn;
            }

            Hub.AnalyticsSystem.PostConnectionMetrics(
                AnalyticsTarget.Both, WwwRequestsCount, WwwRequestDownloadedBytes, WwwRequestRetryCount, WwwRequestTimeoutCount,
                LowestConnectionSpeed, AverageConnectionSpeed, HighestConnectionSpeed, state, extra);
        }
    }
}
