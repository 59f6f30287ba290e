/*
 * Collects created, updated and dismissed items along with four plain flags, so that many changes
 * lead to few events. FireEvents announces the item lists first, then each flag that is set, and
 * clears everything. The lists are handed to the handlers as they are and emptied right
 * afterwards.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>Gathers what happened to the inventories until the end of the tick.</summary>
public class InventoryEventContainer
{
    readonly List<InventoryItem> _created = new();
    readonly List<InventoryItem> _updated = new();
    readonly List<InventoryItem> _dismissed = new();
    /// <summary>
    /// Items that are already in the created or updated list. They are compared by reference, since
    /// a merge changes an item's contents while it is still the same item.
    /// </summary>
    readonly HashSet<InventoryItem> _known = new(ReferenceEqualityComparer.Instance);
    bool _inventoryUpdated;
    bool _officersUpdated;
    bool _forbiddenTechsUpdated;
    bool _allianceInventoryUpdated;

    public void AddItemCreated(InventoryItem item) => Add(_created, item);
    public void AddItemUpdated(InventoryItem item) => Add(_updated, item);
    /// <summary>
    /// Goes past the check in Add, so an item that was created or updated in the same round is
    /// still reported as gone and then stands in two lists.
    /// </summary>
    public void AddItemDismissed(InventoryItem item) => _dismissed.Add(item);
    public void InventoryUpdated() => _inventoryUpdated = true;

    /// <summary>Somebody has joined.</summary>
    public void OfficersUpdated() => _officersUpdated = true;

    public void ForbiddenTechInventoryUpdated() => _forbiddenTechsUpdated = true;

    /// <summary>Tells that the bank holds other things.</summary>
    public void AllianceInventoryUpdated() => _allianceInventoryUpdated = true;

    /// <summary>Handlers that keep a list copy it.</summary>
    public void FireEvents()
    {
        // One event carries all three lists, and it is left out when they are all empty.
        if (_created.Count + _updated.Count + _dismissed.Count > 0)
            InventoryEvents.TriggerInventoryChangedEvent(_created, _dismissed, _updated);
        if (_inventoryUpdated)
            InventoryEvents.TriggerInventoryUpdatedEvent();
        if (_officersUpdated)
            InventoryEvents.TriggerOfficerInventoryUpdatedEvent();
        if (_forbiddenTechsUpdated)
            InventoryEvents.TriggerForbiddenTechInventoryUpdatedEvent();
        if (_allianceInventoryUpdated)
            InventoryEvents.TriggerAllianceInventoryUpdatedEvent();
        Clear();
    }

    public void Clear()
    {
        _created.Clear();
        _updated.Clear();
        _dismissed.Clear();
        // Has to be emptied together with the lists; otherwise an item once reported would never
        // be reported again.
        _known.Clear();
        _inventoryUpdated = _officersUpdated = _forbiddenTechsUpdated = _allianceInventoryUpdated = false;
    }

    void Add(List<InventoryItem> list, InventoryItem item)
    {
        // The first report wins: an item created and then updated before the firing shows only as
        // created, with its latest contents as it is the same object.
        if (_known.Add(item))
            list.Add(item);
    }
}
