using System;
using System.Linq;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Fleets;

/// <summary>The star takes its share of the ships that stay.</summary>
internal sealed class HazardHurts(DeployedFleets fleets, Ships ships, ShipSpecs specs, Hazards hazards, Miners miners, Journals journals, Aftermath aftermath, FleetOrders orders, GamePush push) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        if (fleets.Find(subject.Id) is not { } fleet || fleet.State == DeployedFleetState.Warping || hazards.DamageAt(fleet.System) is not (> 0 and var damage))
        {
            return;
        }

        // What comes of a fight is decided already.
        if (fleet.IsFighting)
        {
            hazards.Threaten(fleet, due);
            return;
        }

        // Hazards go through shields.
        var crew = ships.In(fleet.Id).Select(ship => ships.HurtHull(ship, damage * Math.Max(0, 1 - specs.ShareOf(ship, ClientModifierType.ModHazardBaseMitigation)))).ToList();
        if (crew.TrueForAll(ships.IsDestroyed))
        {
            crew.ForEach(ship => ships.Store(ship with { IsBurnt = true }));
            miners.Leave(fleet, due);
            journals.AddLossToHazard(fleet, crew, due);
            aftermath.Rescue(fleet);
            orders.Forget(fleet, due);
            fleets.Remove(fleet, DamageSources.Hazard);
            push.AskToSync(fleet.Owner);
            return;
        }

        fleets.Save(fleet);
        hazards.Threaten(fleet, due);
    }
}
