/// <summary>What the sound graphs of a battle would play, told while they only rehearse it.</summary>
public static class FabricTreePoolEvents
{
    /// <summary>Gets the names of audio events. Nobody is told twice.</summary>
    public static HubEvent<string> OnFabricEventRaised;

    public static void TriggerFabricEvent(string eventName) => OnFabricEventRaised.Raise(eventName);
}
