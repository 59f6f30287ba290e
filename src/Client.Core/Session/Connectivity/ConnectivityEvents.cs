using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.OrvexServer.Events;

public delegate void ConnectivityEventHandler(ConnectivityEvent connectivityEvent);

public delegate void ConnectivitySubscriptionDelegate(int queueIdHash, ConnectivityEventDataType type, ConnectivityEventHandler handler);

/// <summary>How well the connections do. The three fields may be called by anyone; the connectivity event service answers them.</summary>
public static class ConnectivityEvents
{
    public static ConnectivityEventHandler LogEvent = delegate { };
    public static ConnectivitySubscriptionDelegate SubscribeToConnectivityEvent = delegate { };
    public static ConnectivitySubscriptionDelegate UnsubscribeToConnectivityEvent = delegate { };

    public static HubEvent<ConnectivityService.ConnectivityReport> ConnectivityReportUpdatedEvent;

    public static void TriggerConnectivityReportUpdatedEvent(ConnectivityService.ConnectivityReport status) => ConnectivityReportUpdatedEvent.Raise(status);
}
