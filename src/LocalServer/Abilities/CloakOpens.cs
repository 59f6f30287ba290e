using System;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Abilities;

/// <summary>The time of a cloak is over, wherever the fleet has flown meanwhile.</summary>
internal sealed class CloakOpens(DeployedFleets fleets, StatusEffects effects) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        if (fleets.Find(subject.Id) is { State: not DeployedFleetState.Warping } fleet && !effects.Has(fleet.Id, StatusEffectType.Cloaked))
        {
            fleets.Show(fleet);
        }
    }
}
