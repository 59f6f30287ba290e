using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What the player can order, what it costs, and the job that it may become.</summary>
public partial class FleetPlayerData
{
    static readonly ActionTypeMask SupportedActionTypes =
        ActionType.Manage + ActionType.Repair + ActionType.Promote + ActionType.Recall + ActionType.Remove + ActionType.View;

    ActionDataContainer _repairActionData;
    ActionDataContainer _recallActionData;
    ActionDataContainer _removeActionData;
    ActionDataContainer _manageActionData;
    ActionDataContainer _viewActionData;
    WaveDefenseService? _waveDefenseService;
    IJob? _job;

    public ActionTypeMask SupportedActions => SupportedActionTypes;
    public ActionTypeMask EnabledActions => SupportedActionTypes & _enabledActionTypes;

    /// <summary>The fleet's repair, or the promotion of its ship.</summary>
    public IJob? Job
    {
        get => _job;
        set
        {
            if (!ReferenceEquals(_job, value))
                DirtyFlagsObservable.SetFlag(FleetPlayerDataReactiveFlags.ACTION_JOB);
            _job = value;
        }
    }

    public FleetTierUpState FleetTierUpState => _job?.Type != JobType.ShipTierUp ? FleetTierUpState.None
        : _job.State == JobState.Complete ? FleetTierUpState.TierUpReadyToCollect
        : FleetTierUpState.TieringUp;

    public ActionStatus GetActionStatus(ActionType type) => type.Value switch
    {
        ActionType.Values.Remove when !HasAttribute(FleetStateAttributes.CanCancelWarp) => ActionStatus.Disabled_Locked,
        ActionType.Values.Remove => _removeActionData.EvaluateActionStatus(),
        ActionType.Values.Promote => HasShip ? _ship.GetActionStatus(type) : ActionStatus.Unsupported,
        _ => ActionOf(type)?.EvaluateActionStatus() ?? ActionStatus.Unsupported
    };

    public IReadOnlyList<ResourceCostData>? GetActionCost(ActionType type) =>
        type == ActionType.Repair ? _repairActionData.ReadOnlyCost : IsPromotion(type) ? _ship.GetActionCost(type) : null;

    public ITimerData? GetActionTimeCost(ActionType type) =>
        type == ActionType.Repair ? (ITimerData?)_repairActionData.ActiveJob ?? _repairActionData.Duration
        : IsPromotion(type) ? _ship.GetActionTimeCost(type)
        : null;

    public IReadOnlyList<ActionRequirement>? GetRequirements(ActionType type) => ActionOf(type)?.ReadOnlyRequirements;

    public ResourceCostData? GetInstantCost(ActionType type)
    {
        if (type == ActionType.Repair)
            return _repairActionData.InstantCost;
        if (!IsPromotion(type) || _ship.GetInstantCost(type) is not { } cost)
            return null;

        // While it is under way, the rest of it is what can be bought.
        if (_job?.GetInstantCost() is { } rest)
            cost.MutableCost?.UpdateAmount(rest.Cost.Amount);
        return cost;
    }

    public bool CanDoInstantAction(ActionType type) => type == ActionType.Repair || IsPromotion(type) && _ship.CanDoInstantAction(type);
    public IJob? GetActionJob(ActionType type) => type == ActionType.Repair ? _repairActionData.ActiveJob : IsPromotion(type) ? _job : null;

    public int RemapReactiveFlag(int type) => type switch
    {
        ActionDataReactiveFlags.EnabledActions => FleetPlayerDataReactiveFlags.ACTION_ENABLED,
        ActionDataReactiveFlags.ActionCost or ActionDataReactiveFlags.InstantCost => FleetPlayerDataReactiveFlags.ACTION_COST,
        ActionDataReactiveFlags.ActionTimeCost => FleetPlayerDataReactiveFlags.ACTION_TIMER,
        ActionDataReactiveFlags.Requirements => FleetPlayerDataReactiveFlags.ACTION_REQUIREMENTS,
        ActionDataReactiveFlags.ActionStatus or ActionDataReactiveFlags.CanDoInstantAction or ActionDataReactiveFlags.JobStatus =>
            FleetPlayerDataReactiveFlags.ACTION_STATUS,
        _ => 0
    };

    /// <summary>What a repair costs now.</summary>
    public void UpdateActionData(FleetService fleetService, ResourcesService resourcesService, JobService jobService, BuffService buffService)
    {
        if (fleetService.GetRepairCost(ID) is not { } cost)
            return;

        _repairActionData.Duration?.SetNewData(cost.TimeCost);
        _repairActionData.Costs.UpdateList(cost.ResourceCost, resourcesService);
        DirtyFlagsObservable.SetFlag(FleetPlayerDataReactiveFlags.ACTION_COST | FleetPlayerDataReactiveFlags.ACTION_TIMER);

        var time = jobService.TimeToResources(JobType.RepairFleet, GetGeneration(), (long)cost.TimeCost.TotalSeconds, 1, true, EntityType.Player);
        if (resourcesService.GetMainHardCurrency() is not { } currency)
            return;
        var price = new MutableResourceData(currency.Spec, time.FirstOrDefault()?.Amount ?? 0);
        resourcesService.TryConvertToCurrency(cost.ResourceCost, currency.Spec, ref price, out _);
        _repairActionData.UpdateInstantCost(price, currency);
    }

    public bool UpdateJobData(IJob? job)
    {
        if (job?.Id == _job?.Id)
            return false;

        DirtyFlagsObservable.SetFlag(FleetPlayerDataReactiveFlags.ACTION_STATUS | FleetPlayerDataReactiveFlags.ACTION_TIMER | FleetPlayerDataReactiveFlags.ACTION_JOB);
        _job?.DirtyFlagsObservable.Unsubscribe(OnJobUpdated);
        RemoveTimer(_job);
        AddTimerData(job);
        Job = job;
        job?.DirtyFlagsObservable.Subscribe(OnJobUpdated);
        _repairActionData.UpdateJob(job?.Type == JobType.RepairFleet ? job : null);
        _ship?.UpdateJob(job?.Type == JobType.ShipTierUp ? job : null);
        return true;
    }

    [MemberNotNull(nameof(_repairActionData), nameof(_recallActionData), nameof(_manageActionData), nameof(_viewActionData), nameof(_removeActionData))]
    void InitialiseActionData(ResourcesService resourcesService, WaveDefenseService waveDefenseService)
    {
        _waveDefenseService = waveDefenseService;
        var currency = resourcesService?.GetMainHardCurrency();
        var instantCost = currency == null ? null : new ResourceCostData(new MutableResourceData(currency.Spec, 0), currency);
        _repairActionData = new ActionDataContainer(new CostList(), [new CanRepairRequirement(this), new NoSiegeRequirement(this)], instantCost, new TimerDataContext(0));
        _recallActionData = new ActionDataContainer(new CostList(), [new RecallRequirement(this)], null, null);
        _manageActionData = new ActionDataContainer(new CostList(), [new StateRequirement(this, FleetState.CanManage)], null, null);
        _viewActionData = new ActionDataContainer(new CostList(), [new StateRequirement(this, FleetState.CanLocate)], null, null);
        _removeActionData = new ActionDataContainer(new CostList(), [new CanRemoveRequirement(this)], null, null);
        _repairActionData.DirtyFlagsObservable.Subscribe(DirtyFlagsObservable.SetFlag);
        _recallActionData.DirtyFlagsObservable.Subscribe(DirtyFlagsObservable.SetFlag);
    }

    ActionDataContainer? ActionOf(ActionType type) => type.Value switch
    {
        ActionType.Values.Repair => _repairActionData,
        ActionType.Values.Recall => _recallActionData,
        ActionType.Values.Manage => _manageActionData,
        ActionType.Values.View => _viewActionData,
        _ => null
    };

    [MemberNotNullWhen(true, nameof(_ship))]
    bool IsPromotion(ActionType type) => type == ActionType.Promote && HasShip;

    void OnJobUpdated(int flags)
    {
        var changes = FleetPlayerDataReactiveFlags.ACTION_TIMER | FleetPlayerDataReactiveFlags.ACTION_JOB;
        if ((flags & Models.Job.DirtyFlagsConsts.STATUS) != 0)
            changes |= FleetPlayerDataReactiveFlags.ACTION_STATUS;
        DirtyFlagsObservable.SetFlag(changes);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    class StateRequirement(FleetPlayerData owner, FleetState states) : ActionRequirement
    {
        protected override bool CheckIsMet() => owner.IsIn(states);
    }

    sealed class CanRemoveRequirement(FleetPlayerData owner) : StateRequirement(owner, FleetState.CanRemove)
    {
        public override ActionStatus StateIfNotMet => ActionStatus.Unsupported;
    }

    sealed class CanRepairRequirement(FleetPlayerData owner) : ActionRequirement
    {
        protected override bool CheckIsMet() => owner.IsDestroyed || owner.IsHome && owner.IsDamaged;
    }

    /// <summary>While the station is under attack nothing is mended there.</summary>
    sealed class NoSiegeRequirement(FleetPlayerData owner) : ActionRequirement
    {
        public override ActionStatus StateIfNotMet => ActionStatus.Disabled_Battle;

        protected override bool CheckIsMet() => owner.StationState != StarbaseState.BATTLING;
    }

    sealed class RecallRequirement(FleetPlayerData owner) : ActionRequirement
    {
        protected override bool CheckIsMet() => WayPlanner.CanRecall(owner) && !owner.IsRecalled;
    }
}
