namespace Vantro.Orvex.Ships;

/// <summary>A slot of a ship that is looked at from close by.</summary>
public class ShipSlotDataContext
{
    public required int SlotIndex { get; init; }
    public required ComponentType Type { get; init; }
    public required ComponentSubType SubType { get; init; }

    /// <summary>Null for an empty slot.</summary>
    public ComponentSpec? Component { get; init; }
}
