using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What changes by itself between two messages of the server.</summary>
public partial class FleetPlayerData
{
    readonly List<ITimerData> _timers = new(2);
    List<StatusCounter> _statusCounters = [];
    StatusEffect? _cloakingData;
    TimerDataContext? _combatTimer;

    public HubEvent StatusEffectsUpdatedEvent;
    public HubEvent CountersUpdatedEvent;

    /// <summary>The one that joined last. A miner only tells how long it digs: its armada strikes later, and when there is nothing more to dig, it doesn't wait for the end of the second. At a relay nothing ends. Work that is done has no time left to tell.</summary>
    public ITimerData? Timer => _timers.LastOrDefault(timer => timer is not IJob { State: JobState.Complete } && (CurrentState is not (FleetState.Mining or FleetState.Capturing) || !IsAnySet(FleetStateAttributes.NotMining) && ReferenceEquals(timer, MiningData)));
    public ITimerData? HailingFrequencyCooldownTimer { get; set; }

    /// <summary>Null for a fleet that can be seen.</summary>
    public StatusEffect? CloakingData => _cloakingData;
    public List<StatusCounter> StatusCounters => _statusCounters;
    public bool HasActiveStatusEffects => StatusEffects.Count > 0;

    public void AddTimerData(ITimerData? timer)
    {
        if (timer == null || _timers.Contains(timer))
            return;
        _timers.Add(timer);
        DirtyFlagsObservable.SetFlag(FleetPlayerDataReactiveFlags.ACTION_TIMER);
    }

    public void RemoveTimer(ITimerData? timer)
    {
        if (timer != null && _timers.Remove(timer))
            DirtyFlagsObservable.SetFlag(FleetPlayerDataReactiveFlags.ACTION_TIMER);
    }

    /// <summary>A countdown that leads to the same end goes on as it is.</summary>
    /// <param name="combatLength">In seconds.</param>
    public void UpdateCombatTimer(DateTime startTime, int combatLength)
    {
        if (_combatTimer == null)
            _combatTimer = new TimerDataContext(startTime, combatLength);
        else if (_combatTimer.TimerState != TimerStates.Counting || Math.Abs((_combatTimer.DueTime - startTime).TotalSeconds - combatLength) >= 1)
        {
            RemoveTimer(_combatTimer);
            _combatTimer.SetNewData(startTime, combatLength);
        }

        AddTimerData(_combatTimer);
    }

    /// <summary>How long it takes to get there, or to fight, is told first.</summary>
    public void AddArmadaTimer(ArmadaAttack armadaAttack)
    {
        if (armadaAttack?.TimerDataContext is not { } timer || _timers.Contains(timer))
            return;
        _timers.Insert(0, timer);
        DirtyFlagsObservable.SetFlag(FleetPlayerDataReactiveFlags.ACTION_TIMER);
    }

    public void RemoveArmadaTimer(ArmadaAttack armadaAttack) => RemoveTimer(armadaAttack?.TimerDataContext);

    /// <param name="statusEffects">Null when the fleet has no effect any more.</param>
    public bool UpdateStatusEffect(Dictionary<int, StatusEffect>? statusEffects, ActivatedAbilityService activatedAbilityService, long fleetId)
    {
        _statusEffects = statusEffects is { Count: > 0 } ? statusEffects : new Dictionary<int, StatusEffect>();
        TryGetStatusEffectData(StatusEffectType.Cloaked, out _cloakingData);
        if (_statusEffects.Count == 0)
            activatedAbilityService?.ClearStatusEffects(ID);
        else if (_cloakingData == null)
            activatedAbilityService?.UpdateRemovedStatusEffects(_statusEffects, fleetId);
        StatusEffectsUpdatedEvent.Raise();
        return true;
    }

    public bool UpdateCounters(IList<StatusCounter>? statusCounters)
    {
        _statusCounters = [.. statusCounters ?? []];
        CountersUpdatedEvent.Raise();
        return true;
    }

    public bool IsStatusEffectActive(StatusEffectType type) => HasActiveStatusEffect(type);

    public bool TryGetStatusEffectEndingSoonest([NotNullWhen(true)] out StatusEffect? effect) =>
        (effect = StatusEffects.Values.MinBy(static effect => effect.Timer.RemainingTime)) != null;

    public override bool TryGetStatusCounter(long id, out long counterValue)
    {
        var counter = _statusCounters.Find(counter => counter.StatusId == id);
        counterValue = counter?.Counter ?? 0;
        return counter != null;
    }

    /// <returns>Whether the fleet's state has something to tell.</returns>
    public bool Tick()
    {
        (GetStatObject(StatType.CurrentShieldHP, Level, Tier) as ShieldHealthProgressData)?.Update(this);

        var mustEvaluate = _needsStateEvaluation;
        if (GetStatObject(StatType.CurrentCargo, Level, Tier) is CargoProgressData cargo)
        {
            cargo.Update(this);
            mustEvaluate |= cargo.NormalizedValue >= 1 && !HasAttribute(FleetStateAttributes.CargoFull);
        }

        if (_job != null)
        {
            mustEvaluate |= _job.State == JobState.Complete && !HasAttribute(FleetStateAttributes.ReadyToCollect);
            mustEvaluate |= _job.State == JobState.Active && !HasAttribute(FleetStateAttributes.FreeToSkip) && ResourcesUtilities.IsNullOrFree(_job.GetInstantCost());
        }

        mustEvaluate |= ActiveCourse is { IsDone: false };
        mustEvaluate |= TickMine();

        if (_armadaAttack?.AttacksAt?.ToDateTime() < DateTimeUtils.UtcNow)
        {
            ArmadaAttack = null;
            mustEvaluate = true;
        }

        TickCombat();

        if (_cloakingData is { IsStatusActive: false })
        {
            _cloakingData = null;
            mustEvaluate = true;
        }

        if (!mustEvaluate)
            return false;
        _needsStateEvaluation = false;
        return EvaluateState();
    }

    /// <returns>Whether the fleet has just finished mining.</returns>
    bool TickMine()
    {
        if (MiningData is not { DockPointType: DockPointType.MINING, IsActive: true, MiningSpeed: > 0 } mine)
            return false;

        if (mine.Tick(Clock.Delta))
            mine.DirtyFlagsObservable.TriggerReactiveEvent();
        if (mine.TimerState != TimerStates.Complete || !_timers.Contains(mine))
            return false;
        RemoveTimer(mine);
        return true;
    }

    void TickCombat()
    {
        if (_combatTimer?.Tick(Clock.Delta) == true)
            _combatTimer.DirtyFlagsObservable.TriggerReactiveEvent();

        // A fight that was over before the player heard of it never tells of its end.
        if (_combatTimer?.TimerState != TimerStates.Complete || !_timers.Contains(_combatTimer))
            return;
        RemoveTimer(_combatTimer);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
