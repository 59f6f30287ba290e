using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Fleets;

/// <summary>Takes ships apart. The ship is gone at once, what is left of it comes when the work is done.</summary>
internal sealed class Scrapyard(StaticTables tables, Ships ships, Berths berths, ResourceStock stock, JobBook jobs) : IJobKind
{
    private readonly StaticSyncScrapyardSpecsResponse _specs = tables.Get<StaticSyncScrapyardSpecsResponse>();
    private readonly StaticSyncHullSpecsResponse _hulls = tables.Get<StaticSyncHullSpecsResponse>();

    public JobType Type => JobType.ShipScrap;

    public void Start(Player player, long id)
    {
        var ship = ships.AtHome(player, id);
        if (ships.CountOf(player) < 2)
        {
            throw HomeRefused.LastShip();
        }

        if (jobs.Of(player, JobType.ShipTierUp).Exists(job => job.TierUpShipParams.ShipId == id))
        {
            throw HomeRefused.InUse();
        }

        var spec = SpecOf(ship.Hull, ship.Level) ?? throw HomeRefused.Unknown();
        jobs.CheckForWorker(player, Type);
        ships.Remove(player, ship);
        berths.Fill(player);
        var job = new Job
        {
            Type = Type, Tier = _hulls.HullSpecs[ship.Hull].Generation, ScrapyardParams = new ScrapyardParams { HullId = ship.Hull, ShipId = id, Level = ship.Level },
        };
        jobs.Start(player, job, spec.ScrapTimeSeconds);
    }

    public void Finish(Player player, Job job)
    {
        foreach (var (resource, amount) in SpecOf(job.ScrapyardParams.HullId, job.ScrapyardParams.Level)!.Resources)
        {
            stock.GiveAll(player, resource, amount);
        }
    }

    private ScrapyardSpec? SpecOf(long hull, int level) => _specs.ScrapyardSpecs.FirstOrDefault(spec => spec.HullId == hull && spec.Level == level);
}
