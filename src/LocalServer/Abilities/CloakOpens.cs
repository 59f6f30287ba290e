using System;
using System.Globalization;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Abilities;

/// <summary>The time of a cloak is over, wherever the fleet has flown meanwhile.</summary>
internal sealed class CloakOpens(DeployedFleets fleets, StatusEffects effects) : IDue
{
    public void FallDue(string subject, DateTime due)
    {
        if (fleets.Find(long.Parse(subject, CultureInfo.InvariantCulture)) is { State: not DeployedFleetState.Warping } fleet && !effects.Has(fleet.Id, StatusEffectType.Cloaked))
        {
            fleets.Show(fleet);
        }
    }
}
