using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Fleets;

/// <summary>Raises ships to their next tier, once they have reached all levels of the last and their parts are done.</summary>
internal sealed class TierUps(StaticTables tables, Ships ships, ShipLevels levels, ActiveBuffs buffs, ResourceStock stock, Prices prices, JobBook jobs, Fitting fitting) : IJobKind
{
    private readonly Dictionary<int, BaseShipTierSpec> _tiers = tables.Get<StaticSyncBaseShipTierSpecsResponse>().BaseShipTierSpecs.ToDictionary();
    private readonly Dictionary<long, ShipTierSpec> _hullTiers = tables.Get<StaticSyncShipTierSpecsResponse>().ShipTierSpecs.ToDictionary();
    private readonly StaticSyncHullSpecsResponse _hulls = tables.Get<StaticSyncHullSpecsResponse>();

    public JobType Type => JobType.ShipTierUp;

    /// <param name="atOnce">Costs what the time is worth on top.</param>
    public void Start(Player player, long id, bool atOnce)
    {
        var ship = ships.AtHome(player, id);
        if (IsUnderWay(player, id))
        {
            throw HomeRefused.InUse();
        }

        if (ship.Tier >= _hulls.HullSpecs[ship.Hull].TierMax || !_tiers.TryGetValue(ship.Tier + 1, out var next))
        {
            throw HomeRefused.AtItsBest();
        }

        if (ship.Level < _tiers[ship.Tier].MaxShipLevel || !fitting.IsDone(ship))
        {
            throw HomeRefused.RequirementsNotMet();
        }

        var factors = _hullTiers.GetValueOrDefault(ship.Hull);
        var seconds = buffs.Time(player, ClientModifierType.ModTierUpSpeed, (int)((factors?.CostDurationFactor ?? 1) * next.Duration));
        var (cost, generation) = (next.BaseCosts.ToDictionary(), _hulls.HullSpecs[ship.Hull].Generation);
        if (atOnce)
        {
            var time = (prices.OfTime(Type, generation, seconds)?.Amount ?? 0) * (int)(factors?.CostResourceFactor ?? 1);
            cost[prices.HardCurrency] = cost.GetValueOrDefault(prices.HardCurrency) + time;
            stock.Pay(player, cost);
            Raise(ship, next.Tier);
            return;
        }

        jobs.CheckForWorker(player, Type);
        stock.Pay(player, cost);
        jobs.Start(player, new Job { Type = Type, Tier = generation, TierUpShipParams = new TierUpShipParams { ShipId = id, NewTier = next.Tier } }, seconds);
    }

    public bool IsUnderWay(Player player, long ship) => jobs.Of(player, Type).Exists(job => job.TierUpShipParams.ShipId == ship);

    public void Finish(Player player, Job job)
    {
        if (ships.Find(player, job.TierUpShipParams.ShipId) is { } ship)
        {
            Raise(ship, job.TierUpShipParams.NewTier);
        }
    }

    /// <summary>A ship may have earned the first level of the new tier already.</summary>
    private void Raise(Ship ship, int tier) => ships.Improve(ship, levels.Earn(ship with { Tier = tier }, 0));
}
