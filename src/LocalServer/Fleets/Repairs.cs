using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Fleets;

/// <summary>Mends ships in their drydock, for the price and in the time that <see cref="Ships"/> quotes.</summary>
internal sealed class Repairs(ServerClock clock, Ships ships, ResourceStock resources, Prices prices, JobBook jobs, BattleBook battles, StaticTables tables) : IJobKind
{
    private readonly StaticSyncHullSpecsResponse _hulls = tables.Get<StaticSyncHullSpecsResponse>();

    public JobType Type => JobType.RepairFleet;

    public bool EndsByItself => true;

    public bool AreUnderWay(Player player, long fleet) => jobs.Of(player, Type).Exists(job => job.RepairFleetParams.FleetId == fleet);

    public void Mend(Player player, long fleet, bool atOnce)
    {
        if (!ships.HasFleet(player, fleet))
        {
            throw OrderRefused.NotYourFleet();
        }

        // What comes of a siege is decided already: a ship that it destroys would be mended in vain.
        if (ships.IsOut(fleet) || AreUnderWay(player, fleet) || battles.IsBesieged(player.Id))
        {
            throw OrderRefused.NotNow();
        }

        var crew = ships.In(fleet);
        if (crew.TrueForAll(ship => ship.Damage <= 0))
        {
            return;
        }

        var (cost, seconds, generation) = (Ships.RepairCost(crew), ships.RepairTime(player, crew), _hulls.HullSpecs[crew[0].Hull].Generation);
        if (!atOnce)
        {
            jobs.CheckForWorker(player, Type);
        }

        if (!resources.TryPay(player, atOnce ? new Dictionary<long, long> { [prices.HardCurrency] = prices.AtOnce(cost, Type, generation, seconds) } : cost))
        {
            throw OrderRefused.CantPay();
        }

        if (atOnce)
        {
            Restore(fleet);
        }
        else
        {
            jobs.Start(player, new Job { Type = Type, Tier = generation, RepairFleetParams = new RepairFleetParams { FleetId = fleet } }, seconds);
        }
    }

    public void Finish(Player player, Job job) => Restore(job.RepairFleetParams.FleetId);

    private void Restore(long fleet) => ships.In(fleet).ForEach(ship => ships.Store(ship with { Damage = 0, ShieldDamage = 0, Changed = clock.Moment }));
}
