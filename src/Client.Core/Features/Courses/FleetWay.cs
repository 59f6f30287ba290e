using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>What <see cref="WayPlanner"/> answers: by which way a fleet gets somewhere, how soon and for what, or why it doesn't.</summary>
/// <param name="Systems">From the fleet to the target, also when it can't fly there; empty without a way.</param>
/// <param name="Seconds">How long it flies.</param>
/// <param name="Tolls">One entry a resource; empty for a free way.</param>
/// <param name="FleetObstacle">Why the fleet can't set off.</param>
/// <param name="LaneObstacle">Why this way is closed to it.</param>
public sealed record FleetWay(IReadOnlyList<long> Systems, int Seconds, IReadOnlyList<ResourceCostData> Tolls, WayObstacle FleetObstacle, WayObstacle LaneObstacle)
{
    /// <summary>The one that the server would name.</summary>
    public WayObstacle Obstacle => FleetObstacle != WayObstacle.None ? FleetObstacle : LaneObstacle;

    public bool IsOpen => Obstacle == WayObstacle.None;
}
