using Vantro.OrvexServer.Events;

namespace OrvexLib.ServerInfo.Events;

/// <summary>News about the server instance.</summary>
public static class ServerEvents
{
    public static HubEvent<int> OnServerInstanceIdSetEvent;

    public static void TriggerServerInstanceIdSetEvent(int instanceId) => OnServerInstanceIdSetEvent.Raise(instanceId);

    /// <summary>On a reload.</summary>
    public static void ClearAllEventDelegates() => OnServerInstanceIdSetEvent = default;
}
