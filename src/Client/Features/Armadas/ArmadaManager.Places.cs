using System;
using System.Numerics;
using Slot = Vantro.OrvexServer.Models.PlanetSlotsConfig.Types.Slot;

namespace Vantro.Orvex.Armadas;

/// <summary>Who is in the circle of an armada, and where in it a fleet that joins will wait.</summary>
public partial class ArmadaManager
{
    /// <summary>From so many times its radius a circle is seen together with its target.</summary>
    const float SightOfCircle = 8;

    float Radius => GetArmadasConfig()?.ArmadaAttackRadiusSize ?? 0;

    /// <summary>The target as the chosen fleet sees it. Null when it has left.</summary>
    public BattleTargetData? GetBattleTargetDataForArmada(ArmadaAttack armadaAttack)
    {
        var fleet = Fleets.GetSelectedFleetID();
        switch (armadaAttack.Target?.Type)
        {
            case ArmadaTargetType.Station:
                return Scanning.RetrieveBattleTargetDataForStarbase(fleet, armadaAttack.Target.TargetRef.EntityIdStr, true);
            case ArmadaTargetType.Fleet:
                return Scanning.RetrieveBattleTargetDataForFleet(fleet, armadaAttack.Target.FleetId, true);
            case ArmadaTargetType.AllianceStation:
                return Scanning.RetrieveBattleTargetDataForAllianceStarbase(fleet, armadaAttack.Target.TargetRef.EntityId, true);
            default:
                Debug.LogErrorFormat("An armada has a target that can't be attacked: {0}", armadaAttack.Target);
                return null;
        }
    }

    /// <summary>Whether one more member can be sure of a place. The leader always has one.</summary>
    public bool HasGuaranteedSlots(ArmadaAttack armada) => armada.GuaranteedSlots.Count < armada.FleetCapacity - 1;

    public bool IsFleetBattlingInArmada(FleetDeployedData? fleetDeployedData) => Service?.GetArmadaFromEligibleFleet(fleetDeployedData) is { IsAttacking: true };

    public bool IsWithinArmadaRadius(ILocationData entity, ArmadaAttack? armada) =>
        armada != null && entity.Address.InSameSystem(armada.NodeAddress) && Vector3.Distance(entity.SystemPosition, armada.SystemPosition) < Radius;

    /// <summary>The armada whose circle lies there on the map; null for none.</summary>
    /// <param name="point">In the scene.</param>
    public POI? CircleAt(Vector3 point) => POI.GetAround(point, InteractableType.Armada, Radius);

    /// <summary>The fleet is in the circle, but will fight only if somebody else drops out.</summary>
    public bool IsInReserve(FleetDeployedData? fleet, ArmadaAttack armada) =>
        fleet is { CurrentState: DeployedFleetState.Idle } && !armada.HasFleetAsEligible(fleet.ID) && IsWithinArmadaRadius(fleet, armada);

    /// <summary>The fleet belongs to the armada, but does something else at its star. It may come back in time.</summary>
    public bool IsAside(FleetDeployedData fleet, ArmadaAttack armada) => fleet.ActiveCourse is not { TargetAction: TargetAction.ArmadaAttackJoin }
        && (fleet.CurrentState is not (DeployedFleetState.Idle or DeployedFleetState.Moving) || !IsWithinArmadaRadius(fleet, armada));

    /// <summary>Whether the armada is about to attack, so that nobody can join or leave any more.</summary>
    public bool IsArmadaInImmunityPhase(ArmadaAttack? armada) => armada?.TimerDataContext is { } timer && timer.RemainingTime.TotalSeconds <= Immunity;

    /// <param name="time">In seconds.</param>
    public bool IsTimeEnoughToReachArmada(double time, ArmadaAttack? armada) => armada?.TimerDataContext is { } timer && time < timer.RemainingTime.TotalSeconds - Immunity;

    /// <summary>Anywhere in the circle. A fleet that is there stays where it is, and one that comes late stops on its way in.</summary>
    public Slot GetRandomPositionInArmadaRadius(BattleTargetData? battleTargetData, ArmadaAttack armada, NavigationArmadaSettings sharedSettings)
    {
        var centre = armada.SystemPosition;
        var margin = Radius * sharedSettings.JoinArmadaRadiusMargin;
        if (battleTargetData?.PlayerFleetData is not { } fleet)
            return At(Near(centre, margin));

        var isInSystem = fleet.Address?.System == armada.NodeAddress.System;
        if (isInSystem && Vector3.Distance(fleet.SystemPosition, centre) < Radius)
            return At(fleet.SystemPosition);
        if (battleTargetData.PlannedCourseToTarget is not { } course)
            return At(Near(centre, margin));

        // The circle may reach beyond the edge of the system.
        var system = GameWorldManager.Instance.GetSystemRadius(armada.NodeAddress.System);
        var inner = system > 0 && centre.Length() > system - Radius ? Math.Max(0, system - centre.Length()) : Radius;
        var spare = armada.TimerDataContext.RemainingTime - course.RemainingTime;
        if (inner == Radius && spare.TotalSeconds >= sharedSettings.JoinToClosestPointTimeTrigger)
            return At(Near(centre, margin));

        var way = (course.Sections is [.., var last] ? last.StartNode.SystemPosition : fleet.SystemPosition) - centre;
        if (way.Length() > inner)
            way *= inner / way.Length();
        return At(Near(centre + way / 2, inner * sharedSettings.JoinArmadaRadiusMargin / 2));
    }

    public void GoToArmada(long armadaId)
    {
        if (GetArmadaWithId(armadaId) is { } armada)
            GoToArmada(armada);
        else
            Debug.LogErrorFormat("Can't go to armada {0} because it does not exist.", armadaId);
    }

    /// <summary>Shows the armada's circle and its target, and chooses it, so that one reads at once when it begins, how strong it is, and how to join.</summary>
    public void GoToArmada(ArmadaAttack armada)
    {
        if (MapView.Zoom.OrNull() is { } zoom)
            zoom.SeeSystemFrom(Radius * SightOfCircle, MapView.Address is { } shown && shown.InSameSystem(armada.NodeAddress));
        Fleets.OnViewLocationInSpace(armada.NodeAddress, armada.SystemPosition, true, ZoomLevels.Far, armada.Id, false);
    }

    int Immunity => GetArmadasConfig()?.ArmadaAttackImmunityShieldTimer ?? 0;

    static Slot At(Vector3 place) => new() { X = place.X, Y = place.Z };

    static Vector3 Near(Vector3 centre, float radius)
    {
        var (distance, angle) = (MathF.Sqrt(Chance.Source.NextSingle()) * radius, Chance.Source.NextSingle() * MathF.Tau);
        return centre + new Vector3(distance * MathF.Cos(angle), 0, distance * MathF.Sin(angle));
    }
}
