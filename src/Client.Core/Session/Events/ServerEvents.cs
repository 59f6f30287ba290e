namespace OrvexLib.ServerInfo.Events;

/// <summary>Which server instance the player's account belongs to, as soon as the login knows.</summary>
public static class ServerEvents
{
    public static HubEvent<int> OnServerInstanceIdSetEvent;

    public static void TriggerServerInstanceIdSetEvent(int instanceId) => OnServerInstanceIdSetEvent.Raise(instanceId);
}
