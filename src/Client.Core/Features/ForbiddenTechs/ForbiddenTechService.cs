/*
 * Answers questions about forbidden techs by joining what other services hold: specs and prices,
 * inventory, buffs, slots and resources. The ResolveReferences methods and SetForbiddenTechSlots
 * write what they find into the tech or ship they are given. The question whether a tech can be
 * upgraded runs from SetCanUpgradeForbiddenTech through CanLevelUp or CanTierUp to
 * CanAffordUpgradeCosts. Buffs are made for a level, so ResolveReferences has to run again when
 * the level changes, as Upgrade does.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Joins forbidden techs with their buffs, ships with what is built into them, and says whether the player can pay for the next step.</summary>
public partial class ForbiddenTechService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>
    /// Null when the handler is for another kind of flag; ClearNewFlag then does nothing.
    /// </summary>
    readonly INewFlagsHandler<NewFlagType>? _newFlags = ctx.Internals.NewFlagsHandler as INewFlagsHandler<NewFlagType>;
    /// <summary>
    /// A buffer that SetForbiddenTechSlots passes by reference and uses again for the next ship.
    /// Its content counts only within one call.
    /// </summary>
    IList<EntitySlot> _slots = [];

    /// <summary>
    /// Looked up on first use and then kept, like the others below, so constructing this service
    /// doesn't need them yet.
    /// </summary>
    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    InventoryService InventoryService => field ??= Services.GetRequiredService<InventoryService>();
    ResourcesService ResourcesService => field ??= Services.GetRequiredService<ResourcesService>();
    BuffService BuffService => field ??= Services.GetRequiredService<BuffService>();
    SlotService SlotService => field ??= Services.GetRequiredService<SlotService>();

    public ForbiddenTechConfig? ForbiddenTechConfig => SpecService.GetForbiddenTechConfig();

    /// <summary>Knows the techs that the player hasn't found, too: they are on level 0.</summary>
    public ForbiddenTech? GetForbiddenTechById(long forbiddenTechId) => InventoryService.GetForbiddenTechInventoryItemById(forbiddenTechId)?.ForbiddenTech;

    public bool TryGenerateForbiddenTech(long forbiddenTechId, [NotNullWhen(true)] out ForbiddenTech? forbiddenTech)
    {
        forbiddenTech = SpecService.GetForbiddenTechSpecById(forbiddenTechId) is { } spec ? new ForbiddenTech(spec) : null;
        if (forbiddenTech == null)
            Debug.LogErrorFormat("[ForbiddenTechService] Cannot find ForbiddenTech Spec for Id: {0}", forbiddenTechId);
        return forbiddenTech != null;
    }

    /// <summary>Gives it the buffs of its level.</summary>
    public void ResolveReferences(ForbiddenTech? forbiddenTech)
    {
        if (forbiddenTech?.ForbiddenTechSpec is not { } spec)
            return;

        // Pairs tiers by position and stops at the shorter list. The arrays are filled in place,
        // and each tier needs at least as many buff ids as its array has places. A place whose
        // buff isn't found keeps what it had.
        foreach (var (buffs, tier) in forbiddenTech.BuffsByTier.Zip(spec.Tiers))
        {
            for (var i = 0; i < buffs.Length; i++)
            {
                if (BuffService.GetBuffDataById(tier.BuffEffectsIds[i]) is { } buff)
                    buffs[i] = new BuffData(forbiddenTech.Level, buff.Spec, null);
            }
        }

        forbiddenTech.HasReferences = true;
    }

    /// <summary>Tells a ship what its slot costs, from which tier on it can have one, and what is in it.</summary>
    public void ResolveReferences(IShip ship)
    {
        if (ship is not Ship { Hull: { } hull } own)
            return;
        own.ForbiddenTechSlotCosts = SpecService.GetUnlockForbiddenTechSlotCost(hull);
        own.ForbiddenTechSlotsTierRequirement = [hull.ForbiddenTechSlot1TierReq];
        SetForbiddenTechSlots(own);
    }

    public void SetForbiddenTechSlots(Ship ship)
    {
        SlotService.GetEntitySlotsOfType(SlotType.ForbiddenTech, EntityType.Ship, ref _slots);
        // Copied into a list of the ship's own, because the buffer is filled anew for the next
        // ship.
        ship.ForbiddenTechSlots = [.. _slots.Where(slot => slot.ForbiddenTechSlotParams?.OwnerId == ship.ID)];
    }

    public void SetCanUpgradeForbiddenTech(ForbiddenTech? forbiddenTech)
    {
        // A tech that is locked, has no spec or has no prices for its rarity keeps the
        // CanBeUpgraded it had.
        if (forbiddenTech is not { IsLocked: false, ForbiddenTechSpec: { } spec } || !SpecService.TryGetForbiddenTechUpgradeCostSpecByRarity(spec.Rarity, out var prices))
            return;
        // Below the tier's top level only the next level counts, and at the top only the next
        // tier. At the top of the last tier the answer is false.
        forbiddenTech.CanBeUpgraded = !forbiddenTech.IsAtMaxLevelForCurrentTier() ? CanLevelUp(forbiddenTech, prices)
            : !forbiddenTech.IsAtMaxTier() && CanTierUp(forbiddenTech, prices);
    }

    /// <summary>
    /// Prices are filed under the level they lead to: a tech on level 4 looks up 5. No entry means
    /// no.
    /// </summary>
    public bool CanLevelUp(ForbiddenTech? forbiddenTech, ForbiddenTechUpgradeCostSpec? upgradeCostSpec) =>
        forbiddenTech != null && upgradeCostSpec?.LevelCosts.TryGetValue(forbiddenTech.Level + 1, out var cost) == true && CanAffordUpgradeCosts(cost);

    public bool CanTierUp(ForbiddenTech? forbiddenTech, ForbiddenTechUpgradeCostSpec? upgradeCostSpec) =>
        forbiddenTech != null && upgradeCostSpec?.TierCosts.TryGetValue(forbiddenTech.Tier + 1, out var cost) == true && CanAffordUpgradeCosts(cost);

    /// <summary>
    /// Costs that can't be generated count as not affordable.
    /// </summary>
    public bool CanAffordUpgradeCosts(ForbiddenTechCost? forbiddenTechCost) =>
        SpecService.GenerateForbiddenTechUpgradeCosts(forbiddenTechCost) is { } costs && ResourcesUtilities.CanAfford(costs);

    /// <summary>What the screens show of the player's stock: what steps cost, and the slot of a hull.</summary>
    /// <param name="selectedFleetHullId">Beside its price, what is paid for more than one thing isn't shown.</param>
    public List<HudResourceData> GetHudResourceData(long? selectedFleetHullId)
    {
        // The first spec stands for all techs here. Without one the default resources are shown.
        if (SpecService.GetForbiddenTechSpecs() is not [{ } spec, ..])
            return ResourcesService.GetDefaultHUDResourcesWithCaps(softOnly: false, generation: 0, ignoreGeneration: true);

        var slot = selectedFleetHullId is { } hull ? SpecService.GetHull(hull)?.ForbiddenTechSlot1Cost.Keys ?? [] : [];
        var uses = slot.Concat(spec.LevelupCosts).Concat(spec.TierupCosts).Where(static id => id != -1).GroupBy(static id => id);
        // With a hull, only ids that occur once are kept. A slot price in 5, level costs 5 and 7
        // and a tier cost 8 give 7 and 8. Without a hull each id is shown once, however often it
        // occurs.
        return ResourcesService.GetHudResourceData([.. uses.Where(use => selectedFleetHullId == null || use.Count() == 1).Select(static use => use.Key)]);
    }

    /// <summary>The player has looked at it.</summary>
    public void ClearNewFlag(long forbiddenTechInventoryItemId)
    {
        // Stops for a flag that is unknown or already cleared, so the index isn't serialised for
        // nothing.
        if (_newFlags?.IsKnown(NewFlagType.InventoryItemForbiddenTech, forbiddenTechInventoryItemId, out var isNew) != true || !isNew)
            return;
        _newFlags.ClearNew(NewFlagType.InventoryItemForbiddenTech, forbiddenTechInventoryItemId, clearBreadcrumb: true);
        _newFlags.ReserialiseCacheIndex();
    }
}
