/*
 * Counts the hull blueprints that are ready to build and not yet seen, and puts the number on the
 * Ships badge. Changes of resources, modules and jobs go through CountSoon, which puts the count
 * off to the next frame so that a burst of events leads to one count. Leaving the hull selection
 * counts at once.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>Ships that can be built and that the player hasn't looked at.</summary>
public class ShipsPipManager : PipTypeManager
{
    CachedService<InventoryService> _inventoryServiceCached;
    bool _isCountDue;

    public override void Initialize()
    {
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
        Hear(ref StarbaseEvents.OnStarbaseModulesChange, OnModulesChanged);
        Hear(ref JobEvents.UserJobsUpdatedEvent, CountSoon);
        Hear(ref SectionManager.Leaving, OnLeaveSection);
    }

    protected override void Clear()
    {
        _isCountDue = false;
    }

    void OnResourcesChanged(PlayerResources resources) => CountSoon();

    void OnModulesChanged(List<int> modules) => CountSoon();

    /// <summary>One reply of the server brings resources, modules and jobs, and each ship has to be priced.</summary>
    void CountSoon()
    {
        if (!_isCountDue)
            CountInNextFrame().RunApart();
    }

    IEnumerator CountInNextFrame()
    {
        _isCountDue = true;
        yield return null;
        // Reset before the count, so that a change raised during it can order another, and a count
        // that throws doesn't block later ones.
        _isCountDue = false;
        UpdatePipManagerCount();
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        // Going on to the details of a ship leaves the badge as it is; leaving for another section
        // recounts.
        if (phase == SectionLeavePhases._02_Deactivate && status is { CurrentSection: SectionID.ShipConstruction_HullSelection, NextSection: not SectionID.ShipConstruction_Details })
            UpdatePipManagerCount();
        // The answer is Ok in every case, so this handler never objects to leaving.
        return CheckFeedback.Ok;
    }

    void UpdatePipManagerCount()
    {
        // Without a blueprint inventory the badge is set to 0.
        var blueprints = _inventoryServiceCached.Required.GetInventory(InventoryId.Blueprints)?.Items ?? [];
        PipType.Ships.SetCount(blueprints.Count(IsNewAndReady));
    }

    bool IsNewAndReady(InventoryItem item)
    {
        if (item == null)
            return false;
        _inventoryServiceCached.Required.ResolveReference(item, null);
        // A null BlueprintSpec fails the pattern instead of throwing. The requirements are checked
        // only for hull blueprints in the right state, and the seen flag last.
        return item is { BlueprintSpec.OutputType: BlueprintOutputType.BlueprintOutputHull, BlueprintStatus: InventoryItem.BlueprintState.UnlockedSchematics }
            && item.AreAllRequirementsMet() && (!NewFlagType.InventoryItemBlueprints.IsSeen(item.RefId));
    }
}
