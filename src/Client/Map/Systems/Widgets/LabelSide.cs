using System;

namespace Vantro.Client.Core.Systems;

/// <summary>Stations lie close around their planet. The names of those beside it lead away from it, so that they don't cover the others.</summary>
static class LabelSide
{
    /// <returns>As the canvas counts: 1 for a name that begins above its station, -1 for one that ends there, 0 for one with its middle there.</returns>
    public static int Of(StarbaseData station)
    {
        if (!GameWorldManager.Instance.TryGetPlanetarySystem(station.Address.System, station.PlanetId, out var planet))
            return 0;

        var way = station.SystemPosition - planet.NodeData.Coords.ToVec3XZ();
        return MathF.Abs(way.X) > MathF.Abs(way.Z) ? MathF.Sign(way.X) * Fonts.Side : 0;
    }
}
