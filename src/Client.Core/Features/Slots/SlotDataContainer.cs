using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using OwnedSlots = Vantro.OrvexServer.Models.EntitySlotsData.Types.EntitySlots;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>All known slots by the kind of their owner. Replies bring whole kinds, pushes one slot at a time.</summary>
public class SlotDataContainer(SlotEventContainer eventContainer) : IBinaryDataContainer<EntityGroup, Type>
{
    const string UserChanelName = "user";
    const string AllianceChanelName = "alliance";

    readonly List<OwnedSlots> _entitySlots = new();

    /// <param name="outputEntitySlots">Is cleared, or made.</param>
    public void GetEntitySlotsOfType(SlotType slotType, EntityType entityType, ref IList<EntitySlot> outputEntitySlots)
    {
        outputEntitySlots ??= new List<EntitySlot>();
        outputEntitySlots.Clear();
        foreach (var slot in SlotsOf(entityType) ?? [])
        {
            if (slot.SlotType == slotType)
                outputEntitySlots.Add(slot);
        }
    }

    public EntitySlot? GetEntitySlotOfTypeById(long slotId, SlotType slotType, EntityType entityType) =>
        SlotsOf(entityType)?.FirstOrDefault(slot => slot.SlotType == slotType && slot.Id == slotId);

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type == Type.EntitySlotsData)
            ParseEntitySlotsData(EntitySlotsData.Parser.ParseFrom(entityGroup.Group));
        else
            Debug.LogErrorFormat("{0}::ParseBinaryObject() - unsupported type ({1}) received.", GetType().Name, entityGroup.Type);
    }

    /// <summary>A slot was added, filled, emptied or changed.</summary>
    public void ParseSlotUpdatedJson(bool incrementalJsonParsing, RealtimeDataPayload payload)
    {
        if (!TryParse(incrementalJsonParsing, payload, "Cannot Parse Slot updated Json data as realtime data payload is null", out var slot, out var slots))
            return;

        var index = IndexOf(slots, slot.Id);
        if (index < 0)
        {
            slots.Add(slot);
            eventContainer.AddSlotToUpdate(slot);
            eventContainer.AddSlotToAddedSlots(slot);
            return;
        }

        var before = slots[index];
        if (before.Equals(slot))
            return;

        if (before.SlotItemId is { } old && old != slot.SlotItemId)
            eventContainer.AddSlotItemRemoved(slot, old);
        if (slot.SlotItemId != null && slot.SlotItemId != before.SlotItemId)
            eventContainer.AddSlotAssignedItemToUpdate(slot);
        slots[index] = slot;
        eventContainer.AddSlotToUpdate(slot);
    }

    public void ParseSlotRemovedJson(bool incrementalJsonParsing, RealtimeDataPayload payload)
    {
        if (!TryParse(incrementalJsonParsing, payload, "Cannot Parse Slot Removed Json data as realtime data payload is null", out var slot, out var slots))
            return;

        var index = IndexOf(slots, slot.Id);
        if (index < 0)
        {
            Debug.LogErrorFormat("{0}::ParseSlotRemovedJson() - Attempted to remove slot {1} which is not present!", GetType().Name, slot.Id);
            return;
        }

        eventContainer.AddSlotToUpdate(slots[index]);
        slots.RemoveAt(index);
    }

    void ParseEntitySlotsData(EntitySlotsData data)
    {
        // The first list is no news about anything that was there before.
        var isFirst = _entitySlots.Count == 0;
        foreach (var news in data.EntitySlots)
        {
            var slots = SlotsOf(news.EntityType) ?? Add(news.EntityType);
            bool IsListed(EntitySlot slot) => data.RequestedSlotTypes.Count == 0 || data.RequestedSlotTypes.Contains(slot.SlotType);

            foreach (var slot in news.Slots)
            {
                var before = slots.FirstOrDefault(known => known.Id == slot.Id);
                if (slot.Equals(before))
                    continue;
                if (!isFirst && before != null && slot.SlotItemId != null && slot.SlotItemId != before.SlotItemId)
                    eventContainer.AddSlotAssignedItemToUpdate(slot);
                eventContainer.AddSlotToUpdate(slot);
            }

            foreach (var gone in slots.Where(slot => IsListed(slot) && IndexOf(news.Slots, slot.Id) < 0))
                eventContainer.AddSlotToUpdate(gone);

            for (var i = slots.Count - 1; i >= 0; i--)
            {
                if (IsListed(slots[i]))
                    slots.RemoveAt(i);
            }

            foreach (var slot in news.Slots)
                slots.Add(slot);
        }
    }

    bool TryParse(bool incrementalJsonParsing, RealtimeDataPayload payload, string fault, [NotNullWhen(true)] out EntitySlot? slot, [NotNullWhen(true)] out IList<EntitySlot>? slots)
    {
        (slot, slots) = (null, null);
        if (payload == null)
        {
            Debug.LogErrorFormat("{0}:: {1}", GetType().Name, fault);
            return false;
        }

        if (!RealtimeJsonHelper.TryParseJsonData(incrementalJsonParsing, payload.Data, out slot) || slot == null)
            return false;

        // The channel tells whose slot it is. Those of ships come on their owner's.
        EntityType? owner = payload.ChannelId switch
        {
            { } channel when channel.StartsWith(UserChanelName, StringComparison.Ordinal) => slot.SlotType == SlotType.ForbiddenTech ? EntityType.Ship : EntityType.Player,
            { } channel when channel.StartsWith(AllianceChanelName, StringComparison.Ordinal) => EntityType.Alliance,
            _ => null
        };
        if (owner == null)
        {
            Debug.LogErrorFormat("{0}::TryGetSlotListForChannel() - Unhandled channel {1}", nameof(SlotService), payload.ChannelId);
            return false;
        }

        slots = SlotsOf(owner.Value) ?? Add(owner.Value);
        return true;
    }

    IList<EntitySlot>? SlotsOf(EntityType entityType) => _entitySlots.Find(owned => owned.EntityType == entityType)?.Slots;

    IList<EntitySlot> Add(EntityType entityType)
    {
        var owned = new OwnedSlots { EntityType = entityType };
        _entitySlots.Add(owned);
        return owned.Slots;
    }

    static int IndexOf(IList<EntitySlot> slots, long id)
    {
        for (var i = 0; i < slots.Count; i++)
        {
            if (slots[i].Id == id)
                return i;
        }

        return -1;
    }
}
