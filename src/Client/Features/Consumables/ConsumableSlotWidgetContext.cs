namespace Vantro.Orvex.Consumables;

/// <summary>A place for a boost, and what was in it when this was made.</summary>
public class ConsumableSlotWidgetContext
{
    public ConsumableSlotWidgetContext(EntitySlot entitySlot, EntityType entityType)
    {
        (EntitySlot, EntityType) = (entitySlot, entityType);
        SlotSpec = SpecManager.Instance.GetSlotSpec(entitySlot.SlotSpecId);
        SlotItemConsumableSpec = ConsumableManager.HeldIn(entitySlot);
        SlotAllowedConsumableCategoryConfig = ConsumableManager.Instance.TryGetConsumableCategoryConfigForSlot(entitySlot, entityType, out var config) ? config : null;
    }

    public EntitySlot EntitySlot { get; }

    /// <summary>The kind of whom it belongs to.</summary>
    public EntityType EntityType { get; }
    public SlotSpec? SlotSpec { get; }

    /// <summary>Null for an empty place.</summary>
    public ConsumableSpec? SlotItemConsumableSpec { get; }

    /// <summary>What it takes.</summary>
    public ConsumableCategoryConfig? SlotAllowedConsumableCategoryConfig { get; }
}
