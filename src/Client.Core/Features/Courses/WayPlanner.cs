using static Vantro.OrvexServer.Models.WayObstacle;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// Whether a fleet can go somewhere, and why not. Every screen, order and fight asks here, and the server refuses what is refused here
/// for the same reasons.
/// </summary>
public static class WayPlanner
{
    /// <summary>All that there is to know of a planned course, as the fleet is now.</summary>
    public static FleetWay WayOf(FleetPlayerData? fleet, CourseData? course)
    {
        var obstacle = ObstacleOf(fleet);
        if (obstacle == None && course is { IsWarpCourse: true } && fleet!.HasActiveStatusEffect(StatusEffectType.Debuffed))
            obstacle = Disrupted;
        return new FleetWay(course?.PathFinderResult?.Nodes ?? [], course?.TravelSeconds ?? 0, course?.TollCost ?? [], obstacle, ObstacleOn(course));
    }

    /// <summary>What keeps a fleet from setting off, wherever it is to go.</summary>
    public static WayObstacle ObstacleOf(FleetPlayerData? fleet) => fleet switch
    {
        null => NoFleet,
        { CurrentState: FleetState.Battling } => Fighting,
        { CurrentState: FleetState.WarpCharging } or { ActiveCourse.IsWarpCharging: true } => WarpCharging,
        { CurrentState: FleetState.Warping } => Warping,
        { IsDeployed: true } or { CanLaunch: true } => None,
        { HasShip: false } => NoShip,
        { IsRepairing: true } => Repairing,
        { IsDestroyed: true } => Destroyed,
        _ => fleet.HasAttribute(FleetStateAttributes.NoCaptain) ? NoCaptain : InDock
    };

    /// <summary>What closes a planned way. Of several things the last one counts.</summary>
    public static WayObstacle ObstacleOn(CourseData? course) => course?.PathFinderResult?.Result switch
    {
        PathFindResult.Ok => None,
        PathFindResult.OutOfRange => TooFar,
        PathFindResult.Inaccessible => Locked,
        _ => NoWay
    };

    /// <summary>Whether some lane is too long for the fleet of the course, also where something else closes the way.</summary>
    public static bool IsTooFar(CourseData? course) =>
        ((BaseFleet?)course?.DeployedFleet ?? course?.PlayerFleet) is { } fleet && fleet.GetStat(StatType.WarpDistance).CurrentValue < course!.LargestWarpDistance;

    /// <summary>Whether a fleet that is out can be called home. Nobody leaves while the waves are coming.</summary>
    public static bool CanRecall(FleetPlayerData? fleet) => fleet is { IsHeldByWaves: false, IsHeldAbroad: false } && (fleet.CurrentState & FleetState.CanRecall) != 0;
}
