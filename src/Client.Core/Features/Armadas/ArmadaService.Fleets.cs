/*
 * Ties an armada to the live objects its ids stand for. SetBasicData creates the countdown and
 * profiles once; SetSystemData sets the positions, then finds the target and lastly calls
 * SetFleets, which resolves the members and picks those that will fight. Links run both ways: a
 * member fleet points to its armada, and the player's own fleets also carry its timer. LetGo
 * undoes these links, for fleets that left and, through Release, for all members.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.OrvexServer.Services;

/// <summary>Who leads an armada, what it attacks, and which fleets will fight.</summary>
public partial class ArmadaService
{
    /// <summary>The server chooses by the same rules.</summary>
    void SetFleets(ArmadaAttack armada)
    {
        // A copy is needed because the list is emptied and refilled in place, and the difference
        // shows which fleets left.
        var before = armada.MemberFleets.ToList();
        armada.MemberFleets.Clear();
        // Ids without a deployed fleet are passed over, so MemberFleets can be shorter than
        // MemberFleetIds.
        foreach (var id in armada.MemberFleetIds)
            if (DeploymentService?.GetDeployedFleet(id) is { } fleet)
                armada.MemberFleets.Add(fleet);
        // Asks the ids, not the resolved fleets, so the player counts as joined even when the
        // fleet isn't found among the deployed ones.
        armada.IsJoinedByLocalPlayer = armada.MemberFleetIds.Any(id => FleetService?.IsPlayerFleet(id) == true);

        var gone = before.Except(armada.MemberFleets).ToList();
        // Must come before the loop below: when a fleet returns as a new object with the same id,
        // its timer is removed by that id here and then put back.
        LetGo(armada, gone);
        foreach (var fleet in armada.MemberFleets)
        {
            fleet.ActiveArmadaAttack = armada;
            FleetService?.GetFleetPlayerData(fleet.ID)?.AddArmadaTimer(armada);
        }

        var ready = armada.MemberFleets.Where(fleet => IsReady(armada, fleet));
        // In a regular armada each user gets one fleet: the guaranteed one if it is ready,
        // otherwise the strongest. With ready fleets of 500 and 900 the 900 goes, unless the slot
        // names the 500. Other categories keep all ready fleets.
        if (armada.Target.Category == FleetArmadaCategory.Regular)
            ready = ready.GroupBy(static fleet => fleet.UserId).Select(own => own.FirstOrDefault(fleet => IsCertain(armada, fleet)) ?? own.MaxBy(static fleet => fleet.Strength)!);
        armada.CurrentEligibleFleets.Clear();
        // The leader's fleets come first, then guaranteed ones, then the strongest. With a
        // capacity of 2, a leader of 300 and a guaranteed 500 leave out a stronger 900.
        armada.CurrentEligibleFleets.AddRange(ready.OrderByDescending(fleet => fleet.UserId == armada.OwnerId).ThenByDescending(fleet => IsCertain(armada, fleet))
            .ThenByDescending(static fleet => fleet.GetStat(StatType.TotalStrength).CurrentValue).Take(armada.FleetCapacity));
        armada.RaiseEligibleFleetsDirtyFlag();
        // Fleets that left are announced too, as their link to the armada has just changed.
        if (armada.MemberFleets.Count + gone.Count > 0)
            DeploymentEvents.TriggerFleetsUpdatedEvent([.. armada.MemberFleets, .. gone]);
    }

    static bool IsCertain(ArmadaAttack armada, FleetDeployedData fleet) => armada.GuaranteedSlots.TryGetValue(fleet.UserId ?? "", out var certain) && certain == fleet.ID;

    /// <summary>Whether a fleet waits within the armada's circle.</summary>
    bool IsReady(ArmadaAttack armada, FleetDeployedData fleet)
    {
        // For the player's own fleets the local state decides, not the deployed one.
        var isIdle = FleetService?.GetFleetPlayerData(fleet.ID) is { } own ? own.CurrentState == FleetState.IdleInSpace : fleet.CurrentState == DeployedFleetState.Idle;
        // A fleet exactly on the rim counts. Without a Config the comparison with null is false,
        // so no fleet is ready.
        return isIdle && Vector3.Distance(fleet.SystemPosition, armada.SystemPosition) <= Config?.ArmadaAttackRadiusSize;
    }

    void Release(ArmadaAttack armada)
    {
        // The event gets this copy, not the armada's own list, which SetFleets refills in place.
        var fleets = armada.MemberFleets.ToList();
        LetGo(armada, fleets);
        armada.CurrentEligibleFleets.Clear();
        armada.RaiseEligibleFleetsDirtyFlag();
        if (fleets.Count > 0)
            DeploymentEvents.TriggerFleetsUpdatedEvent(fleets);
    }

    void LetGo(ArmadaAttack armada, List<FleetDeployedData> fleets)
    {
        foreach (var fleet in fleets)
        {
            FleetService?.GetFleetPlayerData(fleet.ID)?.RemoveArmadaTimer(armada);
            // The fleet may already point to another armada, and that link must stay.
            if (fleet.ActiveArmadaAttack == armada)
                fleet.ActiveArmadaAttack = null;
        }
    }

    void SetBasicData(ArmadaAttack armada)
    {
        // The countdown doubles as the mark that this was done. Later changes of the times reach
        // it through ArmadaDataContainer.Add.
        if (armada.TimerDataContext != null)
            return;

        armada.TimerDataContext = new TimerDataContext(armada.CreatedAt.ToDateTime(), armada.AttacksAt.ToDateTime());
        var owner = UserProfileService?.GetUserProfile(armada.OwnerId);
        var target = armada.Target?.TargetRef;
        switch (armada.Target?.Type)
        {
            case ArmadaTargetType.Station:
                armada.SetUserProfiles(owner, UserProfileService?.GetUserProfile(target?.EntityIdStr));
                break;
            case ArmadaTargetType.Fleet:
                // The giant's level is in its id; its name comes when it is seen or scanned.
                armada.SetUserProfiles(owner, DeploymentService?.GetFleetUserProfile(DeployedFleetType.Marauder, target?.EntityIdStr ?? "", IdRefs.Empty));
                break;
            // An alliance whose profile isn't found fails this guard and ends in the default case.
            case ArmadaTargetType.AllianceStation when AllianceService?.GetAllianceProfile(target?.EntityId ?? 0) is { } alliance:
                armada.SetUserProfiles(owner, alliance, AllianceService.GetLocalAllianceProfileId());
                break;
            default:
                Debug.LogErrorFormat("An armada has a target that can't be attacked: {0}", armada.Target);
                break;
        }
    }

    /// <summary>Where it gathers, and, as far as its system is known, its target and its fleets.</summary>
    void SetSystemData(ArmadaAttack armada)
    {
        // Comes first because SetFleets measures distances from the position set here.
        armada.SetNavigationPositions(GameWorldService?.GalaxyLoaded == true ? GameWorldService.GetGalaxyNode(armada.NodeAddress.System).GalaxyPosition : Vector3.Zero);
        var isOnView = armada.NodeAddress.System == SystemService?.ActiveSystemId;
        // A target that isn't found stays null and is looked for again at the next call; once
        // found, it is kept.
        if (isOnView && armada.TargetLocationData == null)
            FindTarget(armada);
        if (isOnView || armada.MemberFleetIds.Any(id => FleetService?.IsPlayerFleet(id) == true))
            SetFleets(armada);
    }

    void FindTarget(ArmadaAttack armada)
    {
        var target = armada.Target.TargetRef;
        switch (armada.Target.Type)
        {
            case ArmadaTargetType.Station:
                armada.TargetLocationData = SystemService?.GetStarbaseData(target.EntityIdStr);
                break;
            case ArmadaTargetType.Fleet when DeploymentService?.GetDeployedFleet(armada.Target.FleetId) is { } fleet:
                armada.TargetLocationData = fleet;
                // The user of the fleet now seen replaces the profile from SetBasicData, which
                // also refreshes the relation.
                armada.SetUserProfiles(armada.Owner, fleet.User);
                break;
            case ArmadaTargetType.AllianceStation when AllianceContainerService?.TryGetAllianceStarbaseData(target.EntityId, out var station) == true:
                armada.TargetLocationData = station;
                break;
        }
    }
}
