using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Fleets;

/// <summary>What a ship can do by its hull and parts.</summary>
/// <param name="WarpSpeed">Lane distance a second.</param>
/// <param name="WarpRange">The longest lane that it can fly.</param>
/// <param name="Impulse">Speed inside a system.</param>
/// <param name="ShieldRefill">From empty to full.</param>
/// <param name="MiningGrade">0 for a ship that can't mine.</param>
/// <param name="MiningBonus">1 is the plain rate.</param>
/// <param name="SafeCargo">Stays with its owner when the ship is lost.</param>
/// <param name="Warp">Holds the ship's special abilities too.</param>
internal sealed record ShipFigures(
    float WarpSpeed, int WarpRange, float Impulse, double Hull, double Shield, TimeSpan ShieldRefill, long Cargo, long SafeCargo, int MiningGrade, float MiningBonus, WarpSpec? Warp)
{
    public required HullType Type { get; init; }

    /// <summary>Whoever has less moves first in a fight.</summary>
    public required int Initiative { get; init; }

    public required IReadOnlyList<Weapon> Weapons { get; init; }

    public required double Dodge { get; init; }

    public required double Plating { get; init; }

    public required double Absorption { get; init; }

    public double Firepower => Weapons.Sum(weapon => weapon.DamagePerRound);

    public double Defence => Dodge + Plating + Absorption;

    /// <summary>A figure to compare ships by.</summary>
    public double Strength => Firepower + Defence + Hull + Shield;
}
