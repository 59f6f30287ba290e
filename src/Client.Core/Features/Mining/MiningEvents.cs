using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>News of mines. The lists are the raiser's own: copy what you keep.</summary>
public static class MiningEvents
{
    /// <summary>Slots that are gone, and new ones.</summary>
    public static HubEvent<List<MiningSlotData>, List<MiningSlotData>> NodeDataChangedEvent;
    public static HubEvent<List<MiningSlotData>> SlotDataStateChangedEvent;

    /// <summary>Who docks at a mine has a name now.</summary>
    public static HubEvent UserProfileUpdatedEvent;
    public static HubEvent SystemMinesUpdatedEvent;

    public static void TriggerNodeDataChangedEvent(List<MiningSlotData> outdatedSlots, List<MiningSlotData> newSlots) =>
        NodeDataChangedEvent.Raise(outdatedSlots, newSlots);

    public static void TriggerSlotDataStateChangedEvent(List<MiningSlotData> slots) => SlotDataStateChangedEvent.Raise(slots);
    public static void TriggerUserProfileUpdatedEvent() => UserProfileUpdatedEvent.Raise();
    public static void TriggerSystemMinesUpdatedEvent() => SystemMinesUpdatedEvent.Raise();
}
