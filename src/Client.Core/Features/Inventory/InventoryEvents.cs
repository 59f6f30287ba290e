/*
 * Raises inventory news through static events, which code in any place can trigger without holding
 * the sender. One event carries three lists of items; the other four carry nothing, so whoever
 * hears them has to look up the new state itself.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News about the inventories of the player and the alliance.</summary>
public static class InventoryEvents
{
    /// <summary>
    /// The three lists share one type, so only their order tells them apart: created, dismissed,
    /// updated. Swapped arguments would still compile.
    /// </summary>
    public static HubEvent<List<InventoryItem>, List<InventoryItem>, List<InventoryItem>> InventoryChangedEvent;
    public static HubEvent InventoryUpdatedEvent;
    public static HubEvent AllianceInventoryUpdatedEvent;
    public static HubEvent OfficerInventoryUpdatedEvent;
    public static HubEvent ForbiddenTechInventoryUpdatedEvent;

    public static void TriggerInventoryChangedEvent(List<InventoryItem> created, List<InventoryItem> dismissed, List<InventoryItem> updated) =>
        InventoryChangedEvent.Raise(created, dismissed, updated);
    public static void TriggerInventoryUpdatedEvent() => InventoryUpdatedEvent.Raise();
    public static void TriggerAllianceInventoryUpdatedEvent() => AllianceInventoryUpdatedEvent.Raise();
    public static void TriggerOfficerInventoryUpdatedEvent() => OfficerInventoryUpdatedEvent.Raise();
    public static void TriggerForbiddenTechInventoryUpdatedEvent() => ForbiddenTechInventoryUpdatedEvent.Raise();
}
