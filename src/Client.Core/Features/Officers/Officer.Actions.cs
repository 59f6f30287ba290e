using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What the player can do with an officer: raise the level, promote, teach a trait.</summary>
public partial class Officer : IActionData
{
    static readonly ActionTypeMask Supported = ActionType.Upgrade + ActionType.Promote + ActionType.Purchase + ActionType.Manage + ActionType.Assign +
        ActionType.UpgradeTrait + ActionType.Add + ActionType.Remove;

    ActionDataContainer _upgrade;
    ActionDataContainer _promote;
    ActionDataContainer _upgradeTrait;
    List<MutableResourceData> _promoteCosts;
    List<MutableResourceData> _traitCosts;

    public ActionTypeMask SupportedActions => Supported;
    public ActionTypeMask EnabledActions => Supported;
    public Domain Domain => Domain.Officers;

    public bool HasEnoughShardsAndRankToPromote => HasEnoughShards && CurrentRank < OverallMaxRank;

    /// <summary>Whether training or a promotion is only a matter of its price. Nobody learns while out or at the top.</summary>
    public bool CanRise => GetActionStatus(ActionType.Upgrade) == ActionStatus.Ready || CanBePromoted();

    bool HasEnoughShards
    {
        get
        {
            if (Progress == null)
                Debug.LogErrorFormat("Invalid officer requirement: shard requirement.");
            return Progress != null && (Progress.MaxValue == 0 || Progress.NormalizedValue >= 1);
        }
    }

    bool IsAtHome => AssignedFleet == null || AssignedFleet.IsHome;

    public ActionStatus GetActionStatus(ActionType type) => ContainerOf(type) is { } container ? container.EvaluateActionStatus()
        : type == ActionType.Purchase ? Level < 1 ? ActionStatus.Ready : ActionStatus.Disabled
        : type == ActionType.Manage && Spec.OfficerType == OfficerType.Commander ? ActionStatus.Ready
        : ActionStatus.Unknown;

    public IReadOnlyList<ResourceCostData>? GetActionCost(ActionType type) => ContainerOf(type)?.ReadOnlyCost;
    public IReadOnlyList<ActionRequirement>? GetRequirements(ActionType type) => ContainerOf(type)?.ReadOnlyRequirements;
    public ResourceCostData? GetInstantCost(ActionType type) => ContainerOf(type)?.InstantCost;

    public int RemapReactiveFlag(int type) => type switch
    {
        ActionDataReactiveFlags.EnabledActions => DirtyFlagsConsts.EnabledActions,
        ActionDataReactiveFlags.ActionStatus or ActionDataReactiveFlags.ActionCost or ActionDataReactiveFlags.ActionTimeCost or ActionDataReactiveFlags.Requirements or
            ActionDataReactiveFlags.InstantCost or ActionDataReactiveFlags.CanDoInstantAction or ActionDataReactiveFlags.JobStatus => type,
        _ => 0
    };

    /// <summary>False for what costs nothing that is known.</summary>
    public bool CanAffordActionCosts(ActionType type) => GetActionCost(type) is { Count: > 0 } costs && costs.All(static cost => cost.CanAfford);

    public bool CanBePromoted() => GetActionStatus(ActionType.Promote) == ActionStatus.Ready;

    /// <summary>Whether whatever comes next for the officer can be paid. Nobody learns while out.</summary>
    public bool HasResourcesToUpgrade() => IsAtHome && !IsAssignedToAwayTeam && (CanBePromoted() && CanAffordActionCosts(ActionType.Promote)
        || Level < RankModel.MaxLevel && CanAffordActionCosts(ActionType.Upgrade)
        || (CheckHasUpgradableTrait() || CheckHasRequiredRank()) && !CheckAllTraitsMaxedOut() && CanAffordActionCosts(ActionType.UpgradeTrait));

    /// <summary>The officer's ship has done something that may let the officer do more, or less.</summary>
    public void UpdateFleetState() => DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ActionStatus);

    public void UpdateUpgradeActionData(List<MutableResourceData>? levelUpCost, ResourcesService resourcesService)
    {
        _upgrade ??= new ActionDataContainer(new CostList(1),
        [
            Needs(static officer => officer.State != OfficerState.Locked, ActionStatus.Disabled_Locked),
            Needs(static officer => officer.Level < officer.OverallMaxLevel, ActionStatus.Disabled_Maximum),
            new Requirement(this, static officer => officer.Level < officer.RankModel.MaxLevel,
                static officer => officer.CurrentRank < officer.OverallMaxRank ? ActionStatus.Disabled_Requirement : ActionStatus.Disabled_Maximum),
            NoBattle, Home, NoTask
        ], null, null);
        SetCosts(_upgrade, levelUpCost, resourcesService);
    }

    public void UpdatePromoteActionData(ResourcesService resourcesService)
    {
        _promote ??= new ActionDataContainer(new CostList(3),
        [
            Needs(static officer => officer.State != OfficerState.Locked, ActionStatus.Disabled_Locked),
            Needs(static officer => officer.CurrentRank < officer.OverallMaxRank, ActionStatus.Disabled_Maximum),
            Home,
            Needs(static officer => officer.HasEnoughShards, ActionStatus.Ready_Requirement),
            NoBattle, NoTask
        ], null, null);

        // Ranks count from 1 on the wire: this is the price of the next one.
        resourcesService.ConvertToMutableResourceData(Spec.Ranks[System.Math.Min(RankIndex, OverallMaxRank)].Costs, ref _promoteCosts, clearReferenceList: true);
        SetCosts(_promote, _promoteCosts, resourcesService);
    }

    ActionDataContainer? ContainerOf(ActionType type) => type == ActionType.Upgrade ? _upgrade : type == ActionType.Promote ? _promote : type == ActionType.UpgradeTrait ? _upgradeTrait : null;

    void SetCosts(ActionDataContainer action, List<MutableResourceData>? costs, ResourcesService resourcesService)
    {
        action.Costs.UpdateList(costs, resourcesService);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ActionCost);
    }

    Requirement NoBattle => Needs(static officer => officer.AssignedFleet?.CurrentState != FleetState.Battling, ActionStatus.Disabled_Battle);
    Requirement Home => Needs(static officer => officer.IsAtHome, ActionStatus.Disabled_InvalidState);
    Requirement NoTask => Needs(static officer => !officer.IsAssignedToAwayTeam, ActionStatus.Disabled);

    Requirement Needs(System.Func<Officer, bool> isMet, ActionStatus otherwise) => new(this, isMet, _ => otherwise);

    sealed class Requirement(Officer owner, System.Func<Officer, bool> isMet, System.Func<Officer, ActionStatus> otherwise) : OwnedActionRequirement<Officer>(owner)
    {
        public override ActionStatus StateIfNotMet => otherwise(_owner);
        protected override bool CheckIsMet() => isMet(_owner);
    }
}
