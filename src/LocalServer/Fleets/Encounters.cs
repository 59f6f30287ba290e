using System;

namespace Orvex.LocalServer.Fleets;

/// <summary>
/// Where fights begin. Nobody fights yet: the fleets lie side by side. A fight sets the state, the opponent and the start of both fleets, wears
/// their ships down with <see cref="Ships.Hurt"/>, and saves them.
/// </summary>
internal sealed class Encounters
{
    /// <summary>A fleet has reached the one that it was sent to attack.</summary>
    public void Meet(FleetInSpace attacker, FleetInSpace target, DateTime time)
    {
    }

    /// <summary>A fleet has reached the station that it was sent to attack.</summary>
    public void Besiege(FleetInSpace attacker, string owner, DateTime time)
    {
    }
}
