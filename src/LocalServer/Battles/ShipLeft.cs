using System;
using Orvex.LocalServer.Fleets;

namespace Orvex.LocalServer.Battles;

/// <param name="Lost">What the fight took of the hull; less than 0 when the crew has mended more. Null in a fight that an older server began.</param>
internal sealed record ShipLeft(long Hull, long Shield, long? Lost = null)
{
    /// <summary>What the fight takes of the ship, which still is as it was before.</summary>
    public long LossOf(Ship ship, ShipFigures figures) => Lost ?? (long)Math.Ceiling(figures.Hull - ship.Damage) - Hull;
}
