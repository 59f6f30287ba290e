using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// Hands what is measured on a connection to those who asked for that kind of measurement, and keeps the latest of each.
/// </summary>
public class ConnectivityEventService(ServerContext ctx) : GSService(ctx)
{
    readonly Dictionary<(int Id, ConnectivityEventDataType Type), EventGroup> _eventGroups = new();

    public void LogEvent(ConnectivityEvent connectivityEvent)
    {
        connectivityEvent.Data.TimeStamp = Clock.Source.GetUtcNow().UtcDateTime;
        var group = GetEventGroupByID(connectivityEvent.ID, connectivityEvent.Data.Type);
        if (group.Log.Count == EventGroup.LogLimit)
            ConnectivityEvent.Return(group.Log.Dequeue());

        group.Log.Enqueue(connectivityEvent);
        group.Handler?.RaiseBy(handler => handler(connectivityEvent));
    }

    public void SubscribeToConnectivityData(int id, ConnectivityEventDataType dataType, ConnectivityEventHandler eventHandler) =>
        GetEventGroupByID(id, dataType).Handler += eventHandler;

    public void UnsubscribeToConnectivityData(int id, ConnectivityEventDataType dataType, ConnectivityEventHandler eventHandler) =>
        GetEventGroupByID(id, dataType).Handler -= eventHandler;

    public EventGroup GetEventGroupByID(int id, ConnectivityEventDataType dataType)
    {
        if (!_eventGroups.TryGetValue((id, dataType), out var group))
            _eventGroups[(id, dataType)] = group = new EventGroup();
        return group;
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        ConnectivityEvents.LogEvent += LogEvent;
        ConnectivityEvents.SubscribeToConnectivityEvent += SubscribeToConnectivityData;
        ConnectivityEvents.UnsubscribeToConnectivityEvent += UnsubscribeToConnectivityData;
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        ConnectivityEvents.LogEvent = ConnectivityEvents.LogEvent - LogEvent ?? delegate { };
        ConnectivityEvents.SubscribeToConnectivityEvent = ConnectivityEvents.SubscribeToConnectivityEvent - SubscribeToConnectivityData ?? delegate { };
        ConnectivityEvents.UnsubscribeToConnectivityEvent = ConnectivityEvents.UnsubscribeToConnectivityEvent - UnsubscribeToConnectivityData ?? delegate { };
    }

    public class EventGroup
    {
        public const int LogLimit = 10;

        [Joinable("Each is told by RaiseBy.")] public ConnectivityEventHandler? Handler;

        /// <summary>Oldest first. Their data goes back to the pool when they leave.</summary>
        public readonly Queue<ConnectivityEvent> Log = new(LogLimit);
    }
}
