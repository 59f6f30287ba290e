using System;
using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>
/// Stations lie close around their planet. Their names lead away from it, so that they don't cover the others. That of a giant leads away from the star, as whoever
/// comes to attack it gathers between the two.
/// </summary>
static class LabelSide
{
    /// <returns>As the canvas counts: 1 for a name that begins above its station, -1 for one that ends there, 0 for one with its middle there.</returns>
    public static int Of(StarbaseData station) => MathF.Sign(WayOf(station).X) * Fonts.Side;

    /// <summary>Whether its name stands below it, as its neighbours are above.</summary>
    public static bool IsBelow(StarbaseData station) => WayOf(station) is var way && -way.Z > MathF.Abs(way.X);

    public static bool IsBelow(FleetDeployedData fleet) => IsWaitingGiant(fleet) && fleet.SystemPosition.Z < 0;

    /// <summary>In a fight its name stands above its shield, as that of any ship.</summary>
    public static bool IsWaitingGiant(FleetDeployedData fleet) => fleet is { IsArmadaAttackable: true, CurrentState: not (DeployedFleetState.PreBattle or DeployedFleetState.Battling) };

    /// <summary>From the edge of a thing to the middle of its sign, in units of the canvas.</summary>
    /// <param name="side">As one sees it: (0, 1) above, (1, 0) at the right, and a corner of the sign between them.</param>
    public static Vector2 Beside(Vector2 side, float gap, Vector2 size) =>
        (side * gap + Vector2.Clamp(side * 2, -Vector2.One, Vector2.One) * size / 2) * new Vector2(Fonts.Side, 1);

    /// <summary>From its planet.</summary>
    static Vector3 WayOf(StarbaseData station) => GameWorldManager.Instance.TryGetPlanetarySystem(station.Address.System, station.PlanetId, out var planet)
        ? station.SystemPosition - planet.NodeData.Coords.ToVec3XZ() : default;
}
