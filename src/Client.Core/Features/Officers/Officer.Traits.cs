using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>The officer's traits, one after the other. Position i of <see cref="TraitRequirements"/> and of <see cref="TraitCostsPerLevel"/> tell of the same.</summary>
public partial class Officer
{
    const int LogGroup = (int)OrvexLogGroups.Officers;

    /// <summary>Null until they are known.</summary>
    public List<TraitsSpec> OfficerTraitsSpec { get; set; }
    public IList<TraitRequirementsSpec> TraitRequirements { get; set; }
    public IList<TraitCostsPerLevelSpec> TraitCostsPerLevel { get; set; }

    /// <summary>The traits that the officer has learnt.</summary>
    public Dictionary<long, ActiveTrait> ActiveOfficerTraits { get; set; }
    public List<TraitsSpec> ActiveOfficerTraitsList { get; set; }

    public bool HasTraits => OfficerTraitsSpec is { Count: > 0 };
    public bool HasActiveTraits => ActiveOfficerTraits is { Count: > 0 };

    public void ResolveReferences(SpecService specService, ResourcesService resourcesService, InventoryService inventoryService)
    {
        if (specService == null || resourcesService == null || inventoryService == null)
        {
            Debug.LogErrorFormat(LogGroup, "Officer::ResolveReferences - {0} is null",
                specService == null ? nameof(specService) : resourcesService == null ? nameof(resourcesService) : nameof(inventoryService));
            return;
        }

        specService.ResolveReferences(Spec);
        if (OfficerTraitsSpec == null)
        {
            if (specService.GetOfficerTrait(Id) is not { } traits)
                return;
            OfficerTraitsSpec = [.. traits.Traits.Select(trait => specService.GetTrait(trait.TraitId)).OfType<TraitsSpec>()];
            TraitRequirements ??= traits.TraitProgression;
            ResolveTraitCosts(traits.Traits, resourcesService);
        }

        ResolveReferencesActiveOfficerTraits(inventoryService, specService);
        UpdateUpgradeTraitActionData(resourcesService);
    }

    public void ResolveReferencesActiveOfficerTraits(InventoryService inventoryService, SpecService specService)
    {
        if (Spec == null)
        {
            Debug.LogErrorFormat(LogGroup, "Officer.Traits::ResolveReferencesActiveOfficerTraits - Officer Spec is null for Officer ID {0}", Id);
            return;
        }

        if (!HasTraits)
        {
            Debug.LogErrorFormat(LogGroup, "Officer.Traits::ResolveReferencesActiveOfficerTraits - Officer {0} has no Trait Specs {0}", Id);
            return;
        }

        if (inventoryService.ActiveOfficerTraits is not { } all || !all.TryGetValue(Id, out var active))
            return;

        (ActiveOfficerTraits ??= []).Clear();
        (ActiveOfficerTraitsList ??= []).Clear();
        foreach (var (id, trait) in active.ActiveTraits)
        {
            ActiveOfficerTraits.Add(id, trait);
            if (specService.GetTrait(id) is { } spec)
                ActiveOfficerTraitsList.Add(spec);
        }

        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ActiveTraits);
    }

    /// <summary>Finds the price of what the officer can learn next.</summary>
    public void UpdateUpgradeTraitActionData(ResourcesService resourcesService)
    {
        if (resourcesService == null)
            return;

        _upgradeTrait ??= new ActionDataContainer(new CostList(3),
        [
            Needs(static officer => officer.State != OfficerState.Locked, ActionStatus.Disabled_Locked),
            NoTask,
            new Requirement(this, static officer => officer.CheckHasRequiredRank(), static officer => !officer.IsAtHome ? ActionStatus.Disabled
                : !officer.HasActiveTraits ? ActionStatus.Ready_Requirement
                : officer.CheckAllTraitsMaxedOut() ? ActionStatus.Disabled_Maximum
                : officer.CheckHasUpgradableTrait() ? ActionStatus.Ready
                : ActionStatus.Disabled_Requirement),
            Needs(static officer => !officer.CheckAllTraitsMaxedOut(), ActionStatus.Disabled_Maximum),
            new Requirement(this, static officer => officer.CheckHasUpgradableTrait(), static officer => !officer.IsAtHome ? ActionStatus.Disabled
                : officer.CheckAllTraitsMaxedOut() ? ActionStatus.Ready
                : ActionStatus.Ready_Requirement),
            NoBattle, Home
        ], null, null);
        if (TraitCostsPerLevel is not { Count: > 0 })
            return;

        if (FindNextTraitCosts() is { Costs.Count: > 0 } next)
        {
            resourcesService.ConvertToMutableResourceData(next.Costs, ref _traitCosts, clearReferenceList: true);
            SetCosts(_upgradeTrait, _traitCosts, resourcesService);
        }
        else if (HasActiveTraits)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ActionCost);
    }

    /// <summary>Whether the officer's rank allows the first trait that is still to be learnt.</summary>
    public bool CheckHasRequiredRank() => HasTraits && TraitRequirements != null &&
        (TraitRequirements.FirstOrDefault(trait => LevelOf(trait.TraitId) == 0) is not { } next || RankModel.Rank >= next.RequiredRank);

    public bool CheckHasUpgradableTrait()
    {
        if (!HasTraits || TraitCostsPerLevel == null || !HasActiveTraits || TraitRequirements == null)
            return false;

        for (var i = 0; i < TraitRequirements.Count && LevelOf(TraitRequirements[i].TraitId) is > 0 and var level; i++)
        {
            if (level < (TraitCostsPerLevel[i].CostsDataPerLevel?.Count ?? 0))
                return true;
        }

        return false;
    }

    /// <summary>Whether the officer has all traits, and the last one at its best.</summary>
    public bool CheckAllTraitsMaxedOut() => HasTraits && HasActiveTraits && TraitRequirements is { Count: > 0 } all && ActiveOfficerTraits.Count == all.Count &&
        LevelOf(all[^1].TraitId) is > 0 and var level && TraitCostsPerLevel?.Count >= all.Count && TraitCostsPerLevel[all.Count - 1].CostsDataPerLevel?.ContainsKey(level + 1) != true;

    public bool CheckActiveTraitMaxedOut(long traitId) =>
        HasTraits && HasActiveTraits && TryGetTraitCostsPerLevelSpec(traitId, out var costs) && LevelOf(traitId) is > 0 and var level && level >= costs.MaxLevel;

    public bool TryGetTraitCostsPerLevelSpec(long traitId, [NotNullWhen(true)] out TraitCostsPerLevelSpec? spec) =>
        (spec = TraitCostsPerLevel?.FirstOrDefault(trait => trait.TraitId == traitId)) != null;
    public bool TryGetOfficerTraitSpec(long traitId, [NotNullWhen(true)] out TraitsSpec? spec) => (spec = OfficerTraitsSpec?.FirstOrDefault(trait => trait.Id == traitId)) != null;

    /// <summary>Lists the officer's traits that help with a task.</summary>
    public List<OfficerTraitData> GetAssignmentCriticalTraits(AwayAssignmentInstance awayAssignment)
    {
        var traits = new List<OfficerTraitData>();
        if (awayAssignment == null)
        {
            Debug.LogErrorFormat(LogGroup, "Officer.Traits::GetAssignmentCriticalTraits - AwayAssignmentInstance is null for Officer ID {0}", Id);
            return traits;
        }

        var assigned = awayAssignment.AssignmentTraits ?? [];
        for (var i = 0; i < assigned.Count; i++)
        {
            if (assigned[i]?.Spec is not { } wanted)
                Debug.LogErrorFormat(LogGroup, "GetAssignmentCriticalTraits() Missing assignment trait data at index {0}. Assignment ID: {1}", i, awayAssignment.Id);
            else if (TryGetOfficerTraitSpec(wanted.Id, out var own))
                traits.Add(new OfficerTraitData { State = LevelOf(own.Id) > 0 ? OfficerTraitState.Unlocked : OfficerTraitState.Locked, TraitsSpec = own });
            else
                traits.Add(new OfficerTraitData { State = OfficerTraitState.Missing });
        }

        return traits;
    }

    /// <returns>0 for a trait that isn't learnt.</returns>
    int LevelOf(long traitId) => ActiveOfficerTraits?.GetValueOrDefault(traitId)?.Level ?? 0;

    // The first learnt trait that can get better; else the one after those that can't.
    TraitCostsSpec? FindNextTraitCosts()
    {
        if (!HasActiveTraits)
            return TraitCostsPerLevel[0].CostsPerLevel.GetValueOrDefault(1);

        TraitCostsSpec? next = null;
        var requirements = TraitRequirements ?? [];
        for (var i = 0; i < requirements.Count && i < TraitCostsPerLevel.Count; i++)
        {
            if (LevelOf(requirements[i].TraitId) is not (> 0 and var level))
                continue;
            if (TraitCostsPerLevel[i].CostsPerLevel.TryGetValue(level + 1, out var better))
                return better;
            next = i + 1 < TraitCostsPerLevel.Count ? TraitCostsPerLevel[i + 1].CostsPerLevel.GetValueOrDefault(1) ?? next : next;
        }

        return next;
    }

    void ResolveTraitCosts(IList<TraitCostsPerLevelSpec> traits, ResourcesService resourcesService)
    {
        if (TraitCostsPerLevel != null)
            return;

        TraitCostsPerLevel = traits;
        foreach (var trait in traits)
        {
            trait.CostsDataPerLevel = [];
            foreach (var (level, costs) in trait.CostsPerLevel)
            {
                List<ResourceCostData>? lines = null;
                if (costs.Costs.Count == 0)
                    continue;
                if (!resourcesService.TryConvertToResourceCost(costs.Costs, ref lines, clearResultList: true))
                    Debug.LogErrorFormat(LogGroup, "Failed to resolve costs for for the Trait ID {0}", trait.TraitId);
                trait.CostsDataPerLevel[level] = lines;
            }
        }
    }
}
