using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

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

    /// <summary>The key under which texts and settings know the type.</summary>
    public static string ToIdLookup(this InventoryItemType type) => type switch
    {
        InventoryItemType.InventoryComponent => "component",
        InventoryItemType.InventoryBlueprint => "blueprint",
        InventoryItemType.InventoryChest or InventoryItemType.InventoryStack => "chest",
        InventoryItemType.InventoryResource or InventoryItemType.InventoryUndefined => "resource",
        InventoryItemType.InventoryConsumableBattle => "consumablebattle",
        InventoryItemType.InventoryMissionAccess => "missionaccess",
        InventoryItemType.InventoryConnectionUnlock => "connectionunlock",
        InventoryItemType.InventoryGalaxyTransition => "galaxytransition",
        InventoryItemType.InventoryConsumable => "consumable",
        InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard => "officer",
        InventoryItemType.InventoryShip => "ship",
        InventoryItemType.InventoryCosmetics => "cosmetic",
        InventoryItemType.InventoryWorker => "worker",
        InventoryItemType.InventoryForbiddenTechShard or InventoryItemType.InventoryForbiddenTech => "forbiddentech",
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null)
    };

    public static void SeparateFactionPoint(this IList<InventoryItem>? rewards, ref List<InventoryItem> items, ref List<InventoryItem> factionPoints) =>
        Separate(rewards, items, factionPoints, static resource => resource.IsFactionPoint);

    public static void SeparateDailyPoint(this IList<InventoryItem>? rewards, ref List<InventoryItem> items, ref List<InventoryItem> dailyPoints) =>
        Separate(rewards, items, dailyPoints, static resource => resource.IsDailyPoint);

    static void Separate(IList<InventoryItem>? rewards, List<InventoryItem> items, List<InventoryItem> points, Predicate<ResourceData> isPoint)
    {
        foreach (var reward in rewards ?? [])
            (reward is { ItemType: InventoryItemType.InventoryResource, ResourceData: { } resource } && isPoint(resource) ? points : items).Add(reward);
    }
}
