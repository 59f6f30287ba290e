using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// The server never says what state a fleet of the player is in. It follows from the ship, the job, the course, the mine and what
/// is known of the fleet on the map.
/// </summary>
public partial class FleetPlayerData
{
    CourseData? _activeCourse;
    Cargo? _lastCarriedCargo;
    CargoHoldData? _cargoHoldData;
    ArmadaAttack? _armadaAttack;
    ActionTypeMask _enabledActionTypes;
    bool _needsStateEvaluation;
    bool _triggerChangeStateEvent;
    bool _triggerChangeShipsEvent;
    bool _canCancelWarp;

    /// <summary>Gets the flags of the armada that the fleet takes part in.</summary>
    public HubEvent<int> ArmadaAttackReactivityTriggeredEvent;

    public FleetState CurrentState { get; private set; }
    public FleetState PreviousState { get; private set; }
    public FleetStateAttributes CurrentStateAttributes { get; set; } = FleetStateAttributes.NoCaptain | FleetStateAttributes.NoShip;

    /// <summary>The player's station means home.</summary>
    public ILocationData? LocationData { get; private set; }
    public DateTime? WarpTime { get; private set; }
    public override CourseData? PlannedCourse { get; set; }
    public override CourseData? ActiveCourse => _activeCourse;
    public DeployedFleetState? DeployedState { get; private set; }

    /// <summary>The state of the station while the fleet is there.</summary>
    public StarbaseState? StationState { get; private set; }
    public Cargo? Cargo { get; private set; }
    public CargoHoldData CargoHoldData => _cargoHoldData ??= new CargoHoldData(GetStat(StatType.CurrentCargo), GetStat(StatType.CargoProtected));
    public MiningSlot? MiningData { get; private set; }
    public BattleData? BattleData { get; private set; }
    public bool IsInWaveDefense { get; private set; }

    /// <summary>Nobody leaves a star that is being held, and afterwards all fly home together.</summary>
    public bool IsHeldByWaves => IsInWaveDefense && _waveDefenseService?.CurrentWaveDefense?.Status != WaveDefenseStatus.FormingParty;

    /// <summary>Whether it is out at another star than its station.</summary>
    public bool IsAbroad { get; set; }

    /// <summary>A disrupted drive reaches no other star.</summary>
    public bool IsHeldAbroad => HasAttribute(FleetStateAttributes.HeldAbroad);
    public override long ForbiddenTechRating => ForbiddenTechRatingValue;

    public ArmadaAttack? ArmadaAttack
    {
        get => _armadaAttack;
        set
        {
            _armadaAttack?.DirtyFlagsObservable.Unsubscribe(OnArmadaUpdated);
            _armadaAttack = value;
            _armadaAttack?.DirtyFlagsObservable.Subscribe(OnArmadaUpdated);
            _armadaAttack?.DirtyFlagsObservable.SetFlag(ArmadaAttack.DirtyFlagConsts.ELIGIBLE_FLEETS);
        }
    }

    public bool IsDamaged => HasAttribute(FleetStateAttributes.Damaged);
    public bool IsHome => HasAttribute(FleetStateAttributes.Home);
    public bool CanLaunch => !IsAnySet(FleetStateAttributes.CannotLaunch) && !IsIn(FleetState.CannotLaunch);
    public bool CanMove => !IsAnySet(FleetStateAttributes.CannotMove) && !IsIn(FleetState.CannotMove);
    public bool CanPerformFleetAction => CurrentState == FleetState.Docked && !IsAnySet(FleetStateAttributes.CannotPerformFleetAction);
    public bool CheckIsDestroyed => IsIn(FleetState.Destroyed);
    public bool IsDestroyed => CurrentState == FleetState.Destroyed;
    public bool IsRepairing => CurrentState == FleetState.Repairing;
    public bool IsDeployed => IsIn(FleetState.Deployed);
    public bool IsCapturing => CurrentState == FleetState.Capturing && MiningData?.DockPointType == DockPointType.CAPTURING;

    public bool IsMining => CurrentState == FleetState.Mining && !IsAnySet(FleetStateAttributes.NotMining) &&
        MiningData?.DockPointType == DockPointType.MINING && Timer != null;

    public bool IsRecalled => ActiveCourse?.IsRecallCourse == true;
    public float CargoResourceFillLevel => (float)GetStat(StatType.CurrentCargo).NormalizedValue;

    long ForbiddenTechRatingValue { get; set; }

    public bool HasAttribute(FleetStateAttributes attributes) => (CurrentStateAttributes & attributes) == attributes;

    public bool IsShipDestroyed() => _ship?.IsDestroyed ?? GetStat(StatType.CurrentHullHP).NormalizedValue <= 0;

    /// <summary>The hold can't keep what is too modern for it.</summary>
    public bool ShouldShowCargoWarning(List<ResourceData>? resources)
    {
        var generation = _ship?.Cargo?.CargoSpec?.Generation ?? 0;
        return resources?.Exists(resource => resource.Generation > generation) == true;
    }

    /// <returns>False when it is still in the same place.</returns>
    public bool UpdatePositionData(ILocationData? locationData)
    {
        var old = LocationData;
        LocationData = locationData;
        if (ReferenceEquals(old, locationData))
            return false;
        return old == null || locationData == null || old.GalaxyPosition != locationData.GalaxyPosition || old.SystemPosition != locationData.SystemPosition ||
            !Equals(old.Address, locationData.Address);
    }

    public bool UpdateWarpTime(DateTime? warpTime)
    {
        var changed = WarpTime != warpTime;
        WarpTime = warpTime;
        return changed;
    }

    public bool UpdatePlannedCourse(CourseData? course)
    {
        var changed = !ReferenceEquals(PlannedCourse, course);
        PlannedCourse = course;
        return changed;
    }

    public bool UpdateActiveCourse(CourseData? course)
    {
        if (ReferenceEquals(_activeCourse, course))
            return false;

        _needsStateEvaluation = true;
        RemoveTimer(_activeCourse);
        _activeCourse = course;
        AddTimerData(course);
        return true;
    }

    public void CourseCancelled()
    {
        UpdateActiveCourse(null);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    public bool UpdateDeployedFleetState(DeployedFleetState? state)
    {
        var changed = DeployedState != state;
        DeployedState = state;
        return changed;
    }

    public bool UpdateStationState(StarbaseState? state)
    {
        var changed = StationState != state;
        StationState = state;
        if (changed)
            DirtyFlagsObservable.SetFlag(FleetPlayerDataReactiveFlags.ACTION_STATUS);
        return changed;
    }

    /// <param name="cargo">Null when the hold was unloaded.</param>
    public bool UpdateCargo(Cargo? cargo)
    {
        if (cargo != null && Cargo != null)
            return !ReferenceEquals(Cargo, cargo) && Cargo.MergeFrom(cargo);
        if (cargo == null && Cargo == null)
            return false;

        _lastCarriedCargo = Cargo ?? _lastCarriedCargo;
        Cargo = cargo;
        return true;
    }

    /// <summary>Nothing of it comes home.</summary>
    public void LoseCargo() => (Cargo, _lastCarriedCargo) = (null, null);

    public void UpdateProjectedCargo() => (GetStatObject(StatType.ProjectedCargo, Level, Tier) as CargoProgressData)?.Update(this);

    public void UpdateCargoHold() => CargoHoldData.UpdateCargoHoldData(GetStat(StatType.CurrentCargo), GetStat(StatType.CargoProtected));

    /// <summary>The slot that the fleet holds stays the same object as long as it holds one.</summary>
    public bool UpdateMiningData(MiningSlot? slot, BuffService buffService)
    {
        if (slot == null)
        {
            if (MiningData is not { } left)
                return false;
            RemoveTimer(left);
            (left.Fleet, left.BuffService) = (null, null);
            MiningData = null;
        }
        else if (MiningData == null)
        {
            MiningData = slot;
            (slot.Fleet, slot.BuffService) = (this, buffService);
        }
        else if (ReferenceEquals(MiningData, slot) || !MiningData.MergeFrom(slot))
            return false;

        // A countdown that the slot's changes have started anew belongs there again. A relay is never empty, so it has none.
        if (MiningData is { DockPointType: DockPointType.MINING, IsActive: true } && MiningData.MiningSpeed != 0)
            AddTimerData(MiningData);
        else
            RemoveTimer(MiningData);
        UpdateProjectedCargo();
        return true;
    }

    /// <summary>The hold or the drill has changed. The server tells of the mine before, so the countdown went by the old ones, and may have ended.</summary>
    public void CountMiningAnew()
    {
        if (MiningData is not { DockPointType: DockPointType.MINING, IsActive: true, MiningSpeed: > 0 } mine || !mine.TryCountAnew())
            return;
        AddTimerData(mine);
        _needsStateEvaluation = true;
    }

    /// <inheritdoc cref="UpdateBattleData(DateTime?, bool?, long?)"/>
    public bool UpdateBattleData(BattleData battleData) => UpdateBattleData(battleData?.StartTime, battleData?.BattleWon, battleData?.OtherID);

    /// <summary>All empty: there is no battle.</summary>
    public bool UpdateBattleData(DateTime? startTime, bool? battleWon, long? targetFleetId)
    {
        if (startTime == null && battleWon == null && targetFleetId == null)
        {
            var hadBattle = BattleData != null;
            BattleData = null;
            return hadBattle;
        }

        if (BattleData is { } known && known.StartTime == startTime && known.BattleWon == battleWon && known.OtherID == targetFleetId)
            return false;

        BattleData ??= new BattleData();
        (BattleData.StartTime, BattleData.BattleWon, BattleData.OtherID) = (startTime, battleWon, targetFleetId);
        return true;
    }

    public bool UpdateArmadaData(ArmadaAttack? armadaAttack)
    {
        if (ReferenceEquals(_armadaAttack, armadaAttack))
            return false;
        ArmadaAttack = armadaAttack;
        return true;
    }

    public bool UpdateForbiddenTechRating(long rating)
    {
        var changed = ForbiddenTechRatingValue != rating;
        ForbiddenTechRatingValue = rating;
        return changed;
    }

    public bool UpdateWaveDefenseState(bool isInWaveDefense)
    {
        IsInWaveDefense = isInWaveDefense;
        DirtyFlagsObservable.SetFlag(FleetPlayerDataReactiveFlags.ACTION_STATUS);
        return true;
    }

    /// <returns>Whether any has changed.</returns>
    public bool UpdateStateAttributes()
    {
        var before = CurrentStateAttributes;

        var cargo = Cargo == null ? null : GetStat(StatType.CurrentCargo);
        Set(FleetStateAttributes.HasCargo, cargo?.CurrentValue > 0);
        Set(FleetStateAttributes.CargoFull, cargo?.CurrentValue > 0 && cargo.NormalizedValue >= 1);
        Set(FleetStateAttributes.NoCaptain, Captain == null);
        Set(FleetStateAttributes.NoShip, _ship == null);
        Set(FleetStateAttributes.Damaged, HasShip && GetStat(StatType.CurrentHullHP).NormalizedValue < 1);

        var target = ActiveCourse?.TargetAction;
        Set(FleetStateAttributes.AttackingShip, target == TargetAction.Attack);
        Set(FleetStateAttributes.AttackingBase, target == TargetAction.AttackStation);
        Set(FleetStateAttributes.AttackingMine, target == TargetAction.Capture);
        Set(FleetStateAttributes.Home, LocationData is StarbaseData);

        var mine = MiningData?.DockPointType == DockPointType.MINING ? MiningData : null;
        Set(FleetStateAttributes.MineDepleted, mine != null && mine.AmountMined == mine.PointData.Amount);
        Set(FleetStateAttributes.UnableToMine, mine != null && (!mine.IsActive || HasShip && !CanMine(mine.RequiredMiningComponentGrade)));
        Set(FleetStateAttributes.PreBattle, DeployedState == DeployedFleetState.PreBattle);

        var isComplete = _job?.TimerState == TimerStates.Complete;
        Set(FleetStateAttributes.ReadyToCollect, isComplete);
        if (!isComplete)
            Set(FleetStateAttributes.FreeToSkip, _job != null && ResourcesUtilities.IsNullOrFree(_job.GetInstantCost()));
        Set(FleetStateAttributes.TieringUp, _job?.Type == JobType.ShipTierUp);
        Set(FleetStateAttributes.InArmada, _armadaAttack != null);
        Set(FleetStateAttributes.CanCancelWarp, ActiveCourse?.CanCancelWarp == true);
        Set(FleetStateAttributes.IsCloaking, HasActiveStatusEffect(StatusEffectType.Cloaked));
        Set(FleetStateAttributes.HeldAbroad, IsAbroad && HasActiveStatusEffect(StatusEffectType.Debuffed));
        return CurrentStateAttributes != before;

        void Set(FleetStateAttributes attribute, bool isSet) =>
            CurrentStateAttributes = isSet ? CurrentStateAttributes | attribute : CurrentStateAttributes & ~attribute;
    }

    /// <returns>Whether there is something to tell.</returns>
    public bool EvaluateState()
    {
        _triggerChangeStateEvent |= UpdateStateAttributes();
        if (FindState() is { } state && state != CurrentState)
        {
            (PreviousState, CurrentState) = (CurrentState, state);
            _triggerChangeStateEvent = true;
        }

        if (!_triggerChangeStateEvent)
            return false;

        EvaluateEnabledActions();
        UpdateFleetStateChangedNotifications();
        return true;
    }

    public void EvaluateEnabledActions()
    {
        var (enabled, isAnnounced) = CurrentState switch
        {
            FleetState.Unknown => (default, false),
            FleetState.IdleInSpace or FleetState.Impulsing => (ManageViewRecall, PreviousState == FleetState.Docked),
            FleetState.Docked when !IsHome => (default, false),
            // A damaged fleet can't fly, but its ship can be looked after.
            FleetState.Docked when IsDamaged => (ActionType.Manage + ActionType.Repair, false),
            FleetState.Docked => (ManageViewRecall, (PreviousState & (FleetState.IdleInSpace | FleetState.CanRemove | FleetState.Impulsing)) != 0),
            FleetState.Destroyed or FleetState.Repairing => (ActionType.Repair, false),
            FleetState.Mining or FleetState.Battling or FleetState.Capturing => (ActionType.View + ActionType.Recall, false),
            FleetState.TieringUp => (ActionType.Promote, false),
            FleetState.WarpCharging or FleetState.Warping => (ActionType.Manage + ActionType.View + ActionType.Remove,
                HasAttribute(FleetStateAttributes.CanCancelWarp) != _canCancelWarp || PreviousState == FleetState.Docked),
            _ => throw new ArgumentOutOfRangeException(nameof(CurrentState), CurrentState, null)
        };

        if (IsIn(FleetState.CanRemove))
            _canCancelWarp = HasAttribute(FleetStateAttributes.CanCancelWarp);
        if (isAnnounced || enabled.Value != _enabledActionTypes.Value)
            DirtyFlagsObservable.SetFlag(FleetPlayerDataReactiveFlags.ACTION_ENABLED);
        _enabledActionTypes = enabled;
    }

    public void FireEvents()
    {
        var (hasStateChanged, haveShipsChanged) = (_triggerChangeStateEvent, _triggerChangeShipsEvent);
        ClearEvents();
        if (hasStateChanged && OnStateChangedEvent.Count > 0)
        {
            OnStateChangedEvent.Raise();
            DirtyFlagsObservable.TriggerReactiveEvent();
        }

        if (haveShipsChanged)
            OnShipsChangedEvent.Raise();
    }

    /// <summary>Whether its ship has a drill, and one that is good enough for a mine of this grade.</summary>
    public bool CanMine(int grade) => _ship?.Special != null && GetStat(StatType.MiningGrade).CurrentValue >= grade;

    public void ClearEvents() => _triggerChangeStateEvent = _triggerChangeShipsEvent = false;

    static ActionTypeMask ManageViewRecall => ActionType.Manage + ActionType.View + ActionType.Recall;

    bool IsIn(FleetState states) => (CurrentState & states) != 0;
    bool IsAnySet(FleetStateAttributes attributes) => (CurrentStateAttributes & attributes) != 0;

    /// <summary>The first that applies. None leaves it as it is.</summary>
    FleetState? FindState()
    {
        var isShipDestroyed = HasShip && IsShipDestroyed();
        if (isShipDestroyed && _job == null)
            return FleetState.Destroyed;
        if (StationState == StarbaseState.BATTLING && IsHome && CanLaunch)
            return FleetState.Battling;
        if (DeployedState is DeployedFleetState.Battling or DeployedFleetState.PreBattle)
            return FleetState.Battling;

        if (ActiveCourse is { } course)
        {
            if (course.IsWarpCharging)
                return FleetState.WarpCharging;
            if (course.IsDone)
                return !course.IsRecallCourse ? FleetState.IdleInSpace : isShipDestroyed ? FleetState.Destroyed : FleetState.Docked;
            return course.IsInGalaxyCourseSection && !course.IsInstantWarp ? FleetState.Warping : FleetState.Impulsing;
        }

        if (_job != null)
            return _job.Type switch { JobType.RepairFleet => FleetState.Repairing, JobType.ShipTierUp => FleetState.TieringUp, _ => null };
        if (MiningData != null)
            return MiningData.DockPointType switch { DockPointType.CAPTURING => FleetState.Capturing, DockPointType.MINING => FleetState.Mining, _ => null };
        return DeployedState.HasValue ? FleetState.IdleInSpace : FleetState.Docked;
    }

    void OnArmadaUpdated(int flags) => ArmadaAttackReactivityTriggeredEvent.Raise(flags);
}
