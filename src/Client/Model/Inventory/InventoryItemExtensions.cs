/*
 * Maps an inventory item type to the name of its collection point, and throws for a type that no
 * arm covers instead of falling back to a default name.
 */
#nullable enable
using System;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// The "inventory" arm mixes single types with a range. Since "and" binds tighter than "or", it
/// matches the listed types or any value from InventoryChest to InventoryConsumable by number, so
/// inserting or renumbering enum values there changes what the arm accepts.
/// </summary>
public static class InventoryItemExtensions
{
    /// <summary>Where on the HUD things of the type are kept.</summary>
    public static string GetCollectionPoint(this InventoryItemType type) => type switch
    {
        InventoryItemType.InventoryBlueprint or InventoryItemType.InventoryShip => "ship",
        InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard => "officer",
        InventoryItemType.InventoryCosmetics => "cosmetic",
        InventoryItemType.InventoryForbiddenTechShard or InventoryItemType.InventoryForbiddenTech => "forbiddentech",
        InventoryItemType.InventoryComponent or InventoryItemType.InventoryStack or InventoryItemType.InventoryUndefined or InventoryItemType.InventoryWorker
            or >= InventoryItemType.InventoryChest and <= InventoryItemType.InventoryConsumable => "inventory",
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null)
    };
}
