using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>Averages the latest pings of each connection. Downloads slow them down, so pings don't count meanwhile.</summary>
public class PingAverageService(ServerContext ctx) : GSService(ctx)
{
    const ushort HistoryLength = 12;

    static readonly int[] WatchedConnections =
        [DefaultConnectivityIDs.GAME_SERVER, DefaultConnectivityIDs.GAME_RTC, DefaultConnectivityIDs.PLATFORM_RTC];

    readonly HashSet<ushort> _inProgressDownloads = new();
    readonly Dictionary<int, PingAggregator> _pingAggregators = new();

    public bool ShouldPausePingTracking => _inProgressDownloads.Count > 0;

    public void OnAssetBundleDownloadBeginEvent(ushort downloadId, bool downloading) => _inProgressDownloads.Add(downloadId);

    public void OnAssetBundleCompletedBeginEvent(ushort downloadId, string? error) => _inProgressDownloads.Remove(downloadId);

    public void ResetAverages()
    {
        foreach (var aggregator in _pingAggregators.Values)
            aggregator.Reset();
    }

    public void EvauluatePing(ConnectivityEvent connectivityEvent)
    {
        if (ShouldPausePingTracking)
            return;

        if (!_pingAggregators.TryGetValue(connectivityEvent.ID, out var aggregator))
            _pingAggregators[connectivityEvent.ID] = aggregator = new PingAggregator(HistoryLength);
        // A ping below a millisecond counts too, or a slow one before it would never be forgotten.
        aggregator.RegisterNewPing(Math.Max(1, (long)connectivityEvent.GetData<PingConnectivityEventData>().Ping));

        var average = ConnectivityEvent.Get<AveragePingEventData>(connectivityEvent.ID, out var data);
        data.CurrentAveragePing = aggregator.CurrentAveragePing;
        ConnectivityEvents.LogEvent(average);
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        foreach (var id in WatchedConnections)
            ConnectivityEvents.SubscribeToConnectivityEvent(id, ConnectivityEventDataType.Ping, EvauluatePing);
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        foreach (var id in WatchedConnections)
            ConnectivityEvents.UnsubscribeToConnectivityEvent(id, ConnectivityEventDataType.Ping, EvauluatePing);
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (!paused)
            ResetAverages();
    }
}
