using System;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Fleets;

/// <summary>What a ship can do by its hull and parts.</summary>
/// <param name="WarpSpeed">Lane distance a second.</param>
/// <param name="WarpRange">The longest lane that it can fly.</param>
/// <param name="Impulse">Speed inside a system.</param>
/// <param name="ShieldRefill">From empty to full.</param>
/// <param name="MiningGrade">0 for a ship that can't mine.</param>
/// <param name="MiningBonus">1 is the plain rate.</param>
/// <param name="Warp">Holds the ship's special abilities too.</param>
internal sealed record ShipFigures(
    float WarpSpeed, int WarpRange, float Impulse, double Hull, double Shield, TimeSpan ShieldRefill, long Cargo, int MiningGrade, float MiningBonus, double Firepower, WarpSpec? Warp)
{
    /// <summary>One figure to compare ships by.</summary>
    public double Strength => Firepower * 4 + (Hull + Shield) / 10;
}
