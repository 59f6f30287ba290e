/*
 * Builds the item lists that screens show from the inventories and the spec tables. The methods
 * read an inventory through GetInventory, join specs to its items and filter them; lists by hull
 * slot and of hull blueprints also put in items made here. Joining writes to the inventory's own
 * items, so a spec stays on an item after the call. GetInventoryByHullSlot rests on
 * GetBlueprintSpecs and GetInventoryComponentSpecs, and its overload for a ship adds the mounted
 * part. Workers and cosmetics go through Resolved, except for lists of cosmetics by type, which
 * start from the table.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>What the player has and could have, as the screens list it.</summary>
public partial class InventoryService
{
    /// <summary>Lists of ships also show what the player has no blueprint of.</summary>
    public bool IncludeAspirationalHullBlueprints { get; set; } = true;

    /// <summary>
    /// Gives the inventory's own items, not copies, with BlueprintSpec set. An item whose ID has no
    /// blueprint spec is left out, and a missing inventory gives an empty list.
    /// </summary>
    public List<InventoryItem> GetBlueprintSpecs(BlueprintOutputType type)
    {
        var found = new List<InventoryItem>();
        foreach (var item in GetInventory(InventoryId.Blueprints)?.Items ?? [])
        {
            if (SpecService.GetBlueprintSpec(item.ID) is not { } blueprint || blueprint.OutputType != type)
                continue;
            item.BlueprintSpec = blueprint;
            ResolveRequirements(blueprint);
            found.Add(item);
        }

        return found;
    }

    /// <summary>
    /// Works like GetBlueprintSpecs, but finds the spec by RefId instead of ID.
    /// </summary>
    public List<InventoryItem> GetInventoryComponentSpecs(ComponentType type)
    {
        var found = new List<InventoryItem>();
        foreach (var item in GetInventory(InventoryId.Components)?.Items ?? [])
        {
            if (SpecService.SearchForSpec(item.RefId) is not { } component || component.Type != type)
                continue;
            item.ComponentSpec = component;
            found.Add(item);
        }

        return found;
    }

    /// <summary>Parts that the player has or can build, and that fit there.</summary>
    public virtual List<InventoryItem> GetInventoryByHullSlot(HullSpec hullSpec, int slotIndex)
    {
        // The index goes straight into the layout; -1 is turned away in the overload that takes a
        // ship, not here.
        var type = ComponentLayout.Layout[slotIndex];
        var found = new List<InventoryItem>();
        foreach (var item in GetBlueprintSpecs(ComponentTypeToBlueprintType(type, hullSpec)))
        {
            var component = SpecService.GetComponentSpec(item.BlueprintSpec.OutputReference, type);
            // Skips an output that is already listed, a weapon whose subtype shares no bit with
            // WeaponAny, and a blueprint graded above the hull. A hull of grade 3 takes blueprints
            // up to grade 3; a hull below grade 1 sets no limit.
            if (found.Exists(known => known.ID == item.BlueprintSpec.OutputReference) ||
                type == ComponentType.Weapon && component != null && (component.Subtype & ComponentSubType.WeaponAny) == 0 ||
                hullSpec.Grade >= 1 && item.BlueprintSpec.Grade > hullSpec.Grade)
                continue;
            item.ComponentSpec = component;
            // The list gets an object of its own, so that marking it as equipped later doesn't
            // mark the inventory's item.
            found.Add(new InventoryItem(item));
        }

        foreach (var item in GetInventoryComponentSpecs(type))
        {
            if (item.ComponentSpec is not { } component)
                continue;
            // A component without a blueprint counts as not made for a station, so a Defense hull
            // refuses it and other hulls don't.
            var forStation = SpecService.GetBlueprintSpecByOutputId(component.Id)?.OutputType == BlueprintOutputType.BlueprintOutputStationWeapon;
            // Owned parts must match the hull's grade exactly: a hull of grade 3 takes parts of
            // grade 3 here, while the loop above also lets blueprints of lower grades through.
            // What that loop listed isn't listed twice.
            if (!found.Exists(known => known.ID == component.Id) && forStation == (hullSpec.Type == HullType.Defense) &&
                (type != ComponentType.Weapon || component.Subtype == ComponentSubType.WeaponAny) &&
                (hullSpec.Grade < 1 || component.Grade == hullSpec.Grade))
                found.Add(new InventoryItem(item, isBaked: false, isOwned: true));
        }

        return found;
    }

    /// <summary>Lists what fits the slot, and what is mounted there.</summary>
    public List<InventoryItem>? GetInventoryByHullSlot(MutableShip ship, int slotIndex)
    {
        // Null means that there is no slot to ask about; a slot that nothing fits gives an empty
        // list.
        if (ship?.Hull is not { } hull || slotIndex == -1)
            return null;

        var found = GetInventoryByHullSlot(hull, slotIndex);
        if (ship.ComponentIds[slotIndex] is not MutableShip.EmptySlot and var mounted)
        {
            var equipped = found.Find(item => item.ComponentSpec?.Id == mounted);
            // The mounted part may have been filtered out above, by its grade for example. It is
            // added with count 0, so that the list still shows what is in the slot.
            if (equipped == null)
                found.Add(equipped = new InventoryItem(SpecService.GetComponentSpec(mounted, ComponentLayout.Layout[slotIndex]), 0, isBaked: true, isOwned: false));
            equipped.IsEquipped = true;
        }

        return found;
    }

    /// <param name="ownedOnly">Null for what the player has no blueprint of; without, an item that stands for it.</param>
    public InventoryItem? GetInventoryBlueprintItemById(long outputId, BlueprintOutputType blueprintType, bool ownedOnly)
    {
        // Matches what the blueprint makes, not the id of the blueprint itself.
        var item = GetBlueprintSpecs(blueprintType).Find(item => item.BlueprintSpec.OutputReference == outputId);
        if (item == null && ownedOnly)
            return null;
        // This placeholder isn't put into the inventory, so each call that needs one makes
        // another.
        item ??= Placeholder(outputId);
        ResolveReference(item, null);
        return item;
    }

    /// <summary>
    /// Walks the hull blueprints of the spec table, not the inventory, so the result follows the
    /// table's order and can hold blueprints that the player lacks.
    /// </summary>
    public virtual List<InventoryItem> GetAllHullBlueprints(bool excludeSentinels, bool excludeCantViewShips, bool includeSyntheticItem)
    {
        var found = new List<InventoryItem>();
        var level = Services.GetRequiredService<UserProfileService>().GetLocalUserProfile()?.Level;
        var nextLevel = long.MaxValue;
        foreach (var blueprint in SpecService.GetBlueprintSpecs(BlueprintOutputType.BlueprintOutputHull))
        {
            // Without a profile the level is null, and nothing is hidden for it.
            if (excludeCantViewShips && level != null && !blueprint.CanView(level.Value))
            {
                // Keeps the lowest level among the hidden blueprints: ViewLevels 15 and 12 leave
                // 12. If long.MaxValue remains, none was hidden.
                nextLevel = long.Min(nextLevel, blueprint.ViewLevel);
                continue;
            }

            var item = FindInventoryItemByRefId(InventoryId.Blueprints, blueprint.Id);
            if (item == null)
            {
                if (!IncludeAspirationalHullBlueprints)
                    continue;
                item = Placeholder(blueprint.Id);
                // Stored in the inventory so that the next call finds this item instead of making
                // a new one.
                GetInventory(InventoryId.Blueprints)?.Items.Add(item);
            }

            // Must come before the check below, which drops items without a HullSpec.
            ResolveReference(item, null);
            if (item.HullSpec is { } hull && !(excludeSentinels && hull.Type == HullType.Defense))
                found.Add(item);
        }

        // Stands last in the list and tells at which level the next hidden blueprint appears.
        if (includeSyntheticItem && nextLevel < long.MaxValue)
            found.Add(new InventoryItem { Count = -1, Type = InventoryItemType.InventoryBlueprint, IsSynthetic = true, SyntheticNextUnlockAtLevel = nextLevel });
        return found;
    }

    public bool IsWorkerTypeOwned(JobType jobType) => GetAllWorkerOfType(jobType) is { Count: > 0 };

    /// <summary>
    /// Null while there is no worker inventory, empty if no worker has this job type.
    /// </summary>
    public List<InventoryItem>? GetAllWorkerOfType(JobType jobType) => Resolved(InventoryId.Workers)?.FindAll(item => item.WorkerSpec?.JobType == jobType);
    public InventoryItem? GetWorkerItemWithSubType(long subtype) => Resolved(InventoryId.Workers)?.Find(item => item.WorkerSpec?.Subtype == subtype);

    public List<InventoryItem>? GetAllCosmetics() => Resolved(InventoryId.Cosmetics);
    public HashSet<long> GetOwnedCosmeticIds() => (GetInventory(InventoryId.Cosmetics)?.Items ?? []).Select(static item => item.RefId).ToHashSet();

    /// <summary>
    /// Makes new items from the table at each call. A cosmetic that requires no inventory entry
    /// counts as owned by everybody.
    /// </summary>
    public List<InventoryItem> GetAllCosmeticsOfType(CosmeticType cosmeticType, bool ownedOnly)
    {
        var owned = GetOwnedCosmeticIds();
        return (SpecService.GetCosmetics() ?? [])
            .Where(cosmetic => cosmetic.Type == cosmeticType)
            .Select(cosmetic => new InventoryItem(cosmetic, !cosmetic.InventoryRequired || owned.Contains(cosmetic.Id)))
            .Where(item => item.IsOwned || !ownedOnly)
            .ToList();
    }

    /// <summary>
    /// Finds cosmetics that the player lacks, too, so the caller has to look at IsOwned.
    /// </summary>
    public InventoryItem? GetCosmeticOfType(CosmeticType cosmeticType, long cosmeticId) =>
        GetAllCosmeticsOfType(cosmeticType, ownedOnly: false).Find(item => item.ID == cosmeticId);

    /// <summary>
    /// Types not named here are treated as weapons, where the hull decides between ship and
    /// station; a null hull gives the ship's weapon.
    /// </summary>
    static BlueprintOutputType ComponentTypeToBlueprintType(ComponentType type, HullSpec hullSpec) => type switch
    {
        ComponentType.Armor => BlueprintOutputType.BlueprintOutputArmor,
        ComponentType.Cargo => BlueprintOutputType.BlueprintOutputCargo,
        ComponentType.Deflector => BlueprintOutputType.BlueprintOutputDeflector,
        ComponentType.Impulse => BlueprintOutputType.BlueprintOutputImpulse,
        ComponentType.Sensor => BlueprintOutputType.BlueprintOutputSensor,
        ComponentType.Shield => BlueprintOutputType.BlueprintOutputShield,
        ComponentType.Special => BlueprintOutputType.BlueprintOutputSpecial,
        ComponentType.Warp => BlueprintOutputType.BlueprintOutputWarp,
        _ => hullSpec?.Type == HullType.Defense ? BlueprintOutputType.BlueprintOutputStationWeapon : BlueprintOutputType.BlueprintOutputWeapon
    };

    /// <summary>
    /// The count of -1 sets it apart from an item whose count has merely dropped to 0.
    /// </summary>
    static InventoryItem Placeholder(long refId)
    {
        var item = new InventoryItem { Count = -1, Type = InventoryItemType.InventoryBlueprint };
        item.SetRefID(refId);
        return item;
    }

    /// <summary>
    /// The list is a copy that callers may filter or reorder, but the items in it are the
    /// inventory's own.
    /// </summary>
    List<InventoryItem>? Resolved(InventoryId id)
    {
        var items = GetInventory(id)?.Items.ToList();
        items?.ForEach(item => ResolveReference(item, null));
        return items;
    }
}
