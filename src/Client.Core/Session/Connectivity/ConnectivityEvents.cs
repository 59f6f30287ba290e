namespace Vantro.OrvexServer.Events;

public delegate void ConnectivityEventHandler(ConnectivityEvent connectivityEvent);

public delegate void ConnectivitySubscriptionDelegate(int queueIdHash, ConnectivityEventDataType type, ConnectivityEventHandler handler);

/// <summary>How well the connections do. The three fields may be called by anyone as soon as the connectivity event service has joined; between two sessions they are null.</summary>
public static class ConnectivityEvents
{
    const string AnswersAll = "Only the service joins: whoever calls it asks for something to be done.";

    [Joinable(AnswersAll)] public static ConnectivityEventHandler LogEvent = delegate { };
    [Joinable(AnswersAll)] public static ConnectivitySubscriptionDelegate SubscribeToConnectivityEvent = delegate { };
    [Joinable(AnswersAll)] public static ConnectivitySubscriptionDelegate UnsubscribeToConnectivityEvent = delegate { };

    public static HubEvent<ConnectivityService.ConnectivityReport> ConnectivityReportUpdatedEvent;

    public static void TriggerConnectivityReportUpdatedEvent(ConnectivityService.ConnectivityReport status) => ConnectivityReportUpdatedEvent.Raise(status);
}
