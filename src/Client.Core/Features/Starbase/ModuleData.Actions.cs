using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>Building and raising a module, and collecting what it has made.</summary>
public partial class ModuleData
{
    public ActionTypeMask SupportedActions => _supportedActionTypes;
    public ActionTypeMask EnabledActions => IsResourceBuilding ? _supportedActionTypes : ActionType.Upgrade + ActionType.View;

    /// <summary>Brings the actions up to date after a change of level, price or job.</summary>
    public void UpdateActionData()
    {
        _upgradeDataContainer.Duration?.SetNewData(IsMaxLevel ? 0 : UpgradeDuration);
        _harvestDataContainer ??= new ActionDataContainer(new CostList(), [], null, null);
        _harvestDataContainer.Requirements.Clear();
        if (IsResourceBuilding)
            _harvestDataContainer.Requirements.AddRange([new ModuleStateRequirement(this), new ModuleCooldownRequirement(this)]);
        _upgradeDataContainer.Requirements.Clear();
        if (!IsMaxLevel)
            _upgradeDataContainer.Requirements.AddRange(NextLevelData?.Requirements ?? []);
        DirtyFlagsObservable.SetFlag(
            DirtyFlagsConsts.ActionTimeCost | DirtyFlagsConsts.ActionCost | DirtyFlagsConsts.InstantCost | DirtyFlagsConsts.Requirements);
    }

    /// <param name="costs">Of the next level; null at the last.</param>
    public void UpdateUpgradeCosts(List<MutableResourceData>? costs, ResourcesService resourcesService) =>
        UpdateUpgradeCosts(costs, resource => resourcesService.TryGetResourceByID(resource, out var owned) ? owned : null);

    /// <param name="costs">Of the next level; null at the last.</param>
    /// <param name="ownedOf">What whoever pays owns of a resource.</param>
    public void UpdateUpgradeCosts(List<MutableResourceData>? costs, Func<long, ResourceData?> ownedOf)
    {
        _upgradeDataContainer.Costs.UpdateFor(costs, ownedOf);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ActionCost | DirtyFlagsConsts.InstantCost);
    }

    public void UpdateJob(IJob job)
    {
        var before = _status;
        _upgradeDataContainer.UpdateJob(job);
        if (Job != null)
            JobEvents.UserJobsStateChangedEvent += UserJobsStateChangedEventHandler;
        UpdateCurrentStatus();
        DirtyFlagsObservable.SetFlag(before == _status ? DirtyFlagsConsts.JobStatus : DirtyFlagsConsts.JobStatus | DirtyFlagsConsts.BuildStatus);
    }

    public void ClearJob()
    {
        _upgradeDataContainer.UpdateJob(null);
        JobEvents.UserJobsStateChangedEvent -= UserJobsStateChangedEventHandler;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.JobStatus | DirtyFlagsConsts.BuildStatus);
    }

    public bool CanAffordAllUpgradeCosts() => ResourcesUtilities.CanAfford(_upgradeDataContainer.Costs);

    /// <summary>Counts these as the means, not what the player owns.</summary>
    public bool CanAffordAllUpgradeCosts(IList<InventoryItem> itemList) =>
        itemList != null && _upgradeDataContainer.ReadOnlyCost.All(cost => itemList.FirstOrDefault(item => item.Id == cost.Spec.Id)?.Amount >= cost.Cost.Amount);

    public ActionStatus GetActionStatus(ActionType type)
    {
        if (type == ActionType.Harvest && IsResourceBuilding)
            return GetHarvestStatus();
        if (type == ActionType.View)
            return ActionStatus.Ready;
        if (type != ActionType.Upgrade)
            return ActionStatus.Unsupported;
        if (Job is { State: not JobState.Collected })
            return _upgradeDataContainer.EvaluateActionStatus();
        return !_upgradeDataContainer.Requirements.TrueForAll(static requirement => requirement.IsMet) ? ActionStatus.Ready_Requirement
            : _currentLevel == 0 ? ActionStatus.Ready_Minimum
            : ActionStatus.Ready;
    }

    public IReadOnlyList<ResourceCostData>? GetActionCost(ActionType type) => type == ActionType.Upgrade ? _upgradeDataContainer.ReadOnlyCost : null;
    public ITimerData? GetActionTimeCost(ActionType type) => type == ActionType.Upgrade ? _upgradeDataContainer.Duration : null;
    public IReadOnlyList<ActionRequirement>? GetRequirements(ActionType type) => ContainerOf(type)?.ReadOnlyRequirements;

    /// <summary>The price of ending the running job, or of having the next level at once.</summary>
    public ResourceCostData? GetInstantCost(ActionType type) => type != ActionType.Upgrade ? null
        : Job is { } job && GetActionStatus(type).IsSameOrder(ActionStatus.InProgress) ? job.GetInstantCost()
        : _instantBuildCostData;

    public bool CanDoInstantAction(ActionType type) => type == ActionType.Upgrade;
    public IJob? GetActionJob(ActionType type) => ContainerOf(type)?.ActiveJob;
    public int GetGeneration() => NextLevelGeneration;

    public int RemapReactiveFlag(int type) => type switch
    {
        ActionDataReactiveFlags.EnabledActions => DirtyFlagsConsts.SupportedActions,
        ActionDataReactiveFlags.ActionStatus => DirtyFlagsConsts.ActionStatus,
        _ => ActionDataReactiveFlags.InRow(type, DirtyFlagsConsts.ActionCost / ActionDataReactiveFlags.ActionCost, ActionDataReactiveFlags.HelpStatus)
    };

    ActionStatus GetHarvestStatus()
    {
        if (_harvestDataContainer == null)
            return ActionStatus.Ready_Locked;
        if (!CanHarvest)
            return ActionStatus.Ready_InvalidState;
        if (!_harvestDataContainer.Requirements.TrueForAll(static requirement => requirement.IsMet))
            return ActionStatus.Ready_Locked;
        if (_warehouseFull)
            return ActionStatus.Disabled_Maximum;
        return _resourceProducerJob?.RemainingTime.TotalSeconds <= 0 ? ActionStatus.Ready_Maximum : ActionStatus.Ready;
    }

    ActionDataContainer? ContainerOf(ActionType type) => type == ActionType.Upgrade ? _upgradeDataContainer : type == ActionType.Harvest ? _harvestDataContainer : null;

    void OnUpgradeChanged(int flags)
    {
        var told = 0;
        if ((flags & ActionDataReactiveFlags.JobStatus) != 0)
            told |= DirtyFlagsConsts.JobStatus | DirtyFlagsConsts.CanDoInstantAction | DirtyFlagsConsts.InstantCost | DirtyFlagsConsts.BuildStatus;
        if ((flags & ActionDataReactiveFlags.HelpStatus) != 0)
            told |= DirtyFlagsConsts.HelpStatus;
        if ((flags & ActionDataReactiveFlags.InstantCost) != 0)
            told |= DirtyFlagsConsts.InstantCost;
        if ((flags & ActionDataReactiveFlags.ActionCost) != 0)
            told |= DirtyFlagsConsts.ActionCost;
        DirtyFlagsObservable.SetFlag(told);
    }

    /// <summary>Another module has to have reached a level.</summary>
    public class ModuleActionRequirement(ModuleData owner, ModuleRequirement requirement) : OwnedActionRequirement<ModuleData>(owner)
    {
        public int RequiredLevel => requirement.TargetLevel;
        public ModuleData? RequiredModule => requirement.TargetModuleContext;
        public int ModuleID => _owner.ModuleID;

        protected override bool CheckIsMet() => requirement.IsMet;
    }

    /// <inheritdoc cref="ModuleActionRequirement"/>
    public class ModuleUnlockedRequirement(ModuleData owner, ModuleRequirement requirement) : OwnedActionRequirement<ModuleData>(owner)
    {
        protected override bool CheckIsMet() => requirement.IsMet;
    }

    /// <summary>Nobody is building it.</summary>
    public class ModuleStateRequirement(ModuleData owner) : OwnedActionRequirement<ModuleData>(owner)
    {
        protected override bool CheckIsMet() => _owner.GetActionStatus(ActionType.Upgrade).IsSameOrder(ActionStatus.Ready);
    }

    public class ModuleCooldownRequirement(ModuleData owner) : OwnedActionRequirement<ModuleData>(owner)
    {
        protected override bool CheckIsMet() => _owner.CanHarvest;
    }
}
