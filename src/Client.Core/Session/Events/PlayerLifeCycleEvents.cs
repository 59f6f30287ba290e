namespace Vantro.OrvexServer.Services;

/// <summary>News about messages that the platform shows inside the game.</summary>
public static class PlayerLifeCycleEvents
{
    public static HubEvent<string> PlcReceivedEvent;

    public static void TriggerPlcReceivedEvent(string iamID) => PlcReceivedEvent.Raise(iamID);
}
