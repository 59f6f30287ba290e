using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>What others tell: the map, jobs, notifications, armadas and slots.</summary>
public partial class FleetService
{
    readonly HashSet<string> _toldAttacks = [];

    /// <returns>Whether that has changed anything.</returns>
    public bool UpdateFleetWithDeploymentData(FleetPlayerData playerFleet, FleetDeployedData deployedFleet)
    {
        var record = deployedFleet.DeployedFleet;
        playerFleet.IsAbroad = !deployedFleet.Address.InSameSystem(StarbaseService.GetStarbaseAddress());
        var changed = playerFleet.UpdateActiveCourse(deployedFleet.ActiveCourse);
        changed |= playerFleet.UpdatePlannedCourse(deployedFleet.PlannedCourse);
        changed |= playerFleet.UpdateWarpTime(record.WarpDateTime);
        changed |= playerFleet.UpdatePositionData(deployedFleet);
        changed |= playerFleet.UpdateMiningData(record.MiningSlot, BuffService);
        changed |= playerFleet.UpdateCargo(deployedFleet.CarriedCargo);
        changed |= playerFleet.UpdateBattleData(record.BattleStartDateTime, record.ClientBattleWon, record.ClientBattleOpponentFleetId);
        changed |= playerFleet.UpdateArmadaData(deployedFleet.ActiveArmadaAttack);
        changed |= playerFleet.UpdateStatusEffect(deployedFleet.StatusEffects, ActivatedAbilityService, playerFleet.ID);
        changed |= playerFleet.UpdateCounters(deployedFleet.StatusCounters);
        changed |= playerFleet.UpdateWaveDefenseState(GameWorldService.IsWaveDefenseSystem(deployedFleet.Address.System));

        if (playerFleet.UpdateDeployedFleetState(deployedFleet.CurrentState))
        {
            StartCombatTimer(playerFleet);
            changed = true;
        }

        changed |= playerFleet.UpdateStats(deployedFleet);
        playerFleet.UpdateCargoHold();
        return changed;
    }

    /// <summary>The fleet is home again.</summary>
    /// <inheritdoc cref="UpdateFleetWithDeploymentData"/>
    public bool UndeployFleet(FleetPlayerData playerFleet)
    {
        var changed = playerFleet.UpdateActiveCourse(null);
        changed |= playerFleet.UpdatePlannedCourse(null);
        changed |= playerFleet.UpdateWarpTime(null);
        changed |= playerFleet.UpdatePositionData(StarbaseService.PlayerStarbaseData);
        changed |= playerFleet.UpdateMiningData(null, BuffService);
        changed |= playerFleet.UpdateStatusEffect(null, ActivatedAbilityService, playerFleet.ID);
        changed |= playerFleet.UpdateCounters(null);
        changed |= playerFleet.UpdateWaveDefenseState(false);
        changed |= playerFleet.UpdateCargo(null);
        changed |= playerFleet.UpdateBattleData(null, null, null);
        if (playerFleet.ArmadaAttack is { } armada)
            playerFleet.RemoveArmadaTimer(armada);
        changed |= playerFleet.UpdateArmadaData(null);
        changed |= playerFleet.UpdateDeployedFleetState(null);
        return changed;
    }

    void StartCombatTimer(FleetPlayerData fleet)
    {
        if (SpecService.GetBattleConfig() is not { } config)
            return;

        switch (fleet.DeployedState)
        {
            case DeployedFleetState.PreBattle:
                // At stations and between players the first shot falls later than elsewhere, and the server says when.
                var now = DateTimeUtils.UtcNow;
                var wait = fleet.BattleData?.StartTime is { } start ? (start - now).TotalSeconds : config.PveCombatDelaySeconds;
                fleet.UpdateCombatTimer(now, (int)Math.Round(wait + config.CombatLengthSeconds));
                break;
            case DeployedFleetState.Battling:
                if (fleet.BattleData?.StartTime == null)
                    Debug.LogException($"[FleetService] Incoming battle state update to deployed fleet is missing required data 'battle_start_time' for fleet {fleet.ID}");
                fleet.UpdateCombatTimer(fleet.BattleData?.StartTime ?? DateTimeUtils.UtcNow, config.CombatLengthSeconds);
                break;
        }
    }

    void UndeployAndEvaluate(FleetPlayerData fleet)
    {
        if (!UndeployFleet(fleet))
            return;
        EvaluateFleetState(fleet);
        UpdateFleetRatings(fleet, calcNextTier: false);
    }

    /// <summary>The player's profile comes with the same reply as the first fleets, or after them.</summary>
    void OnAboutToSetLocalProfile(UserProfile? profile)
    {
        _localProfile = profile;
        foreach (var fleet in _playerFleetCacheList)
        {
            fleet.UpdateUser(profile);
            RateAndEvaluate(fleet);
        }
    }

    /// <summary>A fleet whose drive was disrupted can be called home again.</summary>
    void OnStatusEffectRemoved(StatusEffect effect)
    {
        if (effect is { EffectType: StatusEffectType.Debuffed, EntityType: EntityType.DeployedFleet } && GetFleetPlayerData(effect.EntityId) is { } fleet)
            EvaluateFleetState(fleet);
    }

    void OnCourseUpdated(List<CourseData> courses)
    {
        foreach (var course in courses)
        {
            if (GetFleetPlayerData(course.FleetID) is not { } fleet)
                continue;
            if (course.IsRecallCourse && course.NormalizedValue >= 1)
                UndeployAndEvaluate(fleet);
            else
                EvaluateFleetState(fleet);
        }
    }

    void OnDeployedFleetsUpdated(List<FleetDeployedData> deployedFleets)
    {
        foreach (var deployedFleet in deployedFleets)
        {
            // An armada may still name one that is in space no more.
            if (deployedFleet.IsLocalPlayer && DeploymentService.GetDeployedFleet(deployedFleet.ID) == deployedFleet
                && GetFleetPlayerData(deployedFleet.ID) is { } fleet && UpdateFleetWithDeploymentData(fleet, deployedFleet))
                EvaluateFleetState(fleet);
        }
    }

    void OnDeployedFleetsDeleted(List<FleetDeployedData> deployedFleets)
    {
        foreach (var deployedFleet in deployedFleets)
        {
            if (!deployedFleet.IsLocalPlayer || GetFleetPlayerData(deployedFleet.ID) is not { } fleet)
                continue;
            // The list of ships, which says that it is a wreck, comes later.
            if (deployedFleet.RemovalReason == FleetRemovalReason.Destroyed)
                fleet.LoseCargo();
            UndeployAndEvaluate(fleet);
        }
    }

    void OnPlayerStationUpdated(Starbase starbase)
    {
        foreach (var fleet in _playerFleetCacheList)
        {
            if (fleet.UpdateStationState(fleet.IsHome ? starbase.State : null))
                EvaluateFleetState(fleet);
        }
    }

    void OnJobCreated(IJob job) => UpdateJob(job, job);
    void OnJobDiscarded(IJob job) => UpdateJob(job, null);

    void UpdateJob(IJob job, IJob? current)
    {
        if (FindFleetOf(job) is { } fleet && fleet.UpdateJobData(current))
            EvaluateFleetState(fleet);
    }

    void OnJobsStateChanged(List<IJob> jobs)
    {
        foreach (var job in jobs)
        {
            if (FindFleetOf(job) is { } fleet)
                EvaluateFleetState(fleet);
        }
    }

    FleetPlayerData? FindFleetOf(IJob job) => job.Type switch
    {
        JobType.RepairFleet => GetFleetPlayerData(job.TargetId),
        JobType.ShipTierUp => GetFleetPlayerDataForShip(job.TargetId),
        _ => null
    };

    void NotificationsChangedEventHandler(NotificationProducerType producer)
    {
        if (producer != NotificationProducerType.IncomingFleet)
            return;

        foreach (var notification in Services.GetRequiredService<NotificationsService>().GetNotifications(producer))
        {
            if (notification.ExpiryTimestamp?.ToDateTime() <= DateTimeUtils.UtcNow || _toldAttacks.Contains(notification.Uuid))
                continue;

            // Each reply names all attacks that are under way.
            foreach (var fleet in _playerFleetCacheList.Where(fleet => IsTarget(fleet, notification.IncomingFleetParams)))
            {
                fleet.AddNotification(new FleetNotification(FleetNotificationType.RedAlert, 0));
                _toldAttacks.Add(notification.Uuid);
            }
        }
    }

    /// <summary>Fleets in their docks defend the station.</summary>
    static bool IsTarget(FleetPlayerData fleet, Notification.Types.IncomingFleetParams attack) => attack?.TargetType switch
    {
        NotificationIncomingAttackTargetType.Fleet => fleet.ID == attack.TargetFleetId,
        NotificationIncomingAttackTargetType.Station => fleet.CurrentState == FleetState.Docked,
        _ => false
    };

    /// <summary>An armada is also removed from view when the player looks at another star; the fleet belongs to it all the same.</summary>
    void SystemArmadaRemovedEventHandler(ICollection<ArmadaAttack> armadas, bool skipAnimation)
    {
        foreach (var armada in armadas)
        {
            long fleetId = -1;
            if (!armada.TryGetJoinedFleetId(_localProfile, ref fleetId) || GetFleetPlayerData(fleetId) is not { } fleet)
                continue;
            fleet.UpdateArmadaData(DeploymentService.GetDeployedFleet(fleetId)?.ActiveArmadaAttack);
            EvaluateFleetState(fleet);
        }
    }

    void OnSlotOfTypeUpdatedEventHandler(SlotType slotType)
    {
        if (slotType != SlotType.ForbiddenTech)
            return;

        foreach (var fleet in _playerFleetCacheList)
        {
            if (!fleet.HasShip)
                continue;
            ResolveForbiddenTechData(fleet);
            if (fleet.Ship.HasForbiddenTechSlots)
                UpdateFleetRatings(fleet, calcNextTier: false);
        }
    }

    /// <summary>Looks again, as a technology may have risen.</summary>
    void OnForbiddenTechsUpdated()
    {
        foreach (var fleet in _playerFleetCacheList)
        {
            if (fleet.Ship?.TryGetEquippedForbiddenTechId(out _) == true)
                RateAndEvaluate(fleet);
        }
    }

    void ClearNewFlag(NewFlagType type, long id)
    {
        if (type == NewFlagType.PlayerShips && GetShip(id) is { } ship)
            ship.IsNew = false;
    }
}
