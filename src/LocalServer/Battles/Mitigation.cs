using System;
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Battles;

/// <summary>How much of a hit a ship wards off. The client estimates it by the same formula, against a usual opponent.</summary>
internal sealed class Mitigation(StaticTables tables)
{
    // A defence that is this many times what pierces it wards off half of what it can at most.
    private const double HalfAt = 1.1;
    private const double Steepness = 2;

    private readonly MitigationCapsSpec _caps = tables.Get<StaticSyncMitigationCapsSpecResponse>().MitigationCapsSpec;

    /// <param name="guard">What the defences are worth at the moment; 1 is as ever.</param>
    /// <returns>The share of the damage that comes through.</returns>
    public double Remaining(ShipFigures target, Weapon weapon, double guard = 1) =>
        (1 - WardedOff("dodge", target.Type, target.Dodge * guard, weapon.Accuracy))
        * (1 - WardedOff("plating", target.Type, target.Plating * guard, weapon.Penetration))
        * (1 - WardedOff("absorption", target.Type, target.Absorption * guard, weapon.Modulation));

    private double WardedOff(string defence, HullType hull, double value, double piercing)
    {
        var cap = _caps.MitigationCaps.FirstOrDefault(cap => cap.Name == defence)?.Caps.TryGetValue((int)hull, out var most) == true ? most : 0;
        return value <= 0 ? 0 : piercing <= 0 ? cap : cap / (1 + Math.Pow(2, -Steepness * (value / piercing - HalfAt)));
    }
}
