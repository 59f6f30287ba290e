using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Factions;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Notifications;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Tournaments;

namespace Orvex.LocalServer.Shop;

/// <summary>Who may buy what, and what each has bought. Takes the price, hands out the goods and tells what they were.</summary>
internal sealed class Till
{
    // Modules.
    private const int Operations = 0;
    private const int Refinery = 31;

    // An order is one piece of work, and everybody else waits for it.
    private const uint MostAtOnce = 100;

    /// <summary>Whose crates bring one for each other member of the buyer's alliance.</summary>
    private const string SharedShelf = "alliances";

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly Offers _offers;
    private readonly ResourceStock _stock;
    private readonly Rewards _rewards;
    private readonly Chests _chests;
    private readonly Standings _standings;
    private readonly StarbaseModules _modules;
    private readonly LoyaltyTiers _loyalty;
    private readonly UnlockedResearch _research;
    private readonly MissionLog _missions;
    private readonly Notices _notices;
    private readonly Milestones _milestones;
    private readonly ProfileBook _profiles;
    private readonly Presents _presents;
    private readonly AllianceBook _alliances;
    private readonly Roster _roster;
    private readonly EventBook _events;

    /// <summary>The prices that each player has seen last. An order doesn't say which price it means.</summary>
    private readonly Dictionary<(string Player, long Offer), IReadOnlyList<(uint Quantity, long Resource, long Amount)>> _seenPrices = [];

    public Till(
        Database database, ServerClock clock, Offers offers, ResourceStock stock, Rewards rewards, Chests chests, Standings standings, StarbaseModules modules, LoyaltyTiers loyalty,
        UnlockedResearch research, MissionLog missions, Notices notices, Milestones milestones, ProfileBook profiles, Presents presents, AllianceBook alliances, Roster roster, EventBook events)
    {
        (_database, _clock, _offers, _stock, _rewards, _chests) = (database, clock, offers, stock, rewards, chests);
        (_standings, _modules, _loyalty, _research, _missions, _notices, _milestones, _profiles) = (standings, modules, loyalty, research, missions, notices, milestones, profiles);
        (_presents, _alliances, _roster, _events) = (presents, alliances, roster, events);
        _database.Table("bought_offer (player text, offer int, count int, since text, primary key (player, offer)) without rowid");
    }

    /// <summary>Null for an offer that the player doesn't see, or never again.</summary>
    public Supply? SupplyOf(Player player, Offer offer)
    {
        var now = _clock.Now;
        var (opens, ends) = Window(player, offer, now);
        if (ends <= now || !IsFor(player, offer, now))
        {
            return null;
        }

        DateTime? from = opens > now ? opens : null;
        DateTime? until = ends < DateTime.MaxValue ? ends : null;
        if (offer.Limit == 0)
        {
            return new Supply(-1, from, until);
        }

        var (count, since) = Series(player, offer, now);
        if (count < offer.Limit)
        {
            return new Supply(offer.Limit - count, from, until);
        }

        if (offer.Every > TimeSpan.Zero && (until == null || since + offer.Every < until))
        {
            return new Supply(offer.Limit, since + offer.Every, until);
        }

        return offer.Again > TimeSpan.Zero ? new Supply(offer.Limit, opens + offer.Again, ends + offer.Again) : null;
    }

    public void Show(Player player, Offer offer) => _seenPrices[(player.Id, offer.Id)] = offer.Prices;

    /// <summary>All of the order, or a refusal.</summary>
    public void Sell(Player player, IReadOnlyList<(long Offer, uint Quantity)> order)
    {
        if (order.Sum(static part => (long)part.Quantity) > MostAtOnce)
        {
            throw ShopRefused.OddQuantity();
        }

        var sold = order.Select(part => Sell(player, _offers.Find(part.Offer) ?? throw ShopRefused.Unknown(), part.Quantity)).ToList();
        var crates = new Queue<List<Find>>(_chests.Unpack(player, [.. sold.SelectMany(static part => Enumerable.Repeat(part.Crate, part.Crates))]));
        // Crates are told one by one, what comes with them in the first, and all else in one.
        var contents = sold.SelectMany(part => part.Crates == 0 ? [part.Goods] : Enumerable.Range(0, part.Crates).Select(turn => turn == 0 ? [.. part.Goods, .. crates.Dequeue()] : crates.Dequeue()));
        _notices.Tell(player.Id, Notices.Gift(contents.Select(static things => things.Select(static thing => thing.ToItem()))), stays: true);
    }

    private bool IsFor(Player player, Offer offer, DateTime now) =>
        _modules.LevelOf(player, Operations) >= offer.Operations
        && _modules.LevelOf(player, Refinery) >= offer.Refinery
        && (offer.Level == 0 || _profiles.Of(player).Level >= offer.Level)
        && (!offer.IsForMembers || _alliances.MemberAt(player.Id) != null)
        && (offer.PartOf == 0 || Series(player, _offers.Find(offer.PartOf)!, now).Count > 0)
        && offer.Goods.All(good => IsOfUse(player, good))
        && (offer.After is "" || _milestones.Reached(player, offer.After) != null)
        && (offer.Until is "" || _milestones.Reached(player, offer.Until) == null)
        && !_offers.All.Any(better => better.InsteadOf == offer.Id && SupplyOf(player, better) != null);

    /// <summary>Nobody learns a lesson or gets a mission twice, or pays for officers who can't rise any more, or for the pass of a season that they have.</summary>
    private bool IsOfUse(Player player, Find good) => good.Type switch
    {
        InventoryItemType.InventoryMissionAccess => _missions.Find(player, good.Id) == null,
        InventoryItemType.InventoryOfficerShard => _roster.LackedBy(player).GetValueOrDefault(good.Id) > 0,
        InventoryItemType.InventoryResource when _events.All.Any(plan => plan.Pass == good.Id) => _stock.Of(player).GetValueOrDefault(good.Id) == 0,
        _ => _research.IsOfUse(player, good),
    };

    private static (DateTime Opens, DateTime Ends) Window(Player player, Offer offer, DateTime now)
    {
        if (offer.Newcomers > TimeSpan.Zero)
        {
            return (DateTime.MinValue, WireTime.Read(player.Created) + offer.Newcomers);
        }

        if (offer.Lasts == TimeSpan.Zero)
        {
            return (DateTime.MinValue, DateTime.MaxValue);
        }

        var opens = offer.Opens;
        if (offer.Again > TimeSpan.Zero && now >= opens + offer.Lasts)
        {
            // The last one that has begun, or the next when that is over.
            opens += offer.Again * Math.Floor((now - opens) / offer.Again);
            opens = now < opens + offer.Lasts ? opens : opens + offer.Again;
        }

        return (opens, opens + offer.Lasts);
    }

    /// <summary>Takes the price and hands out all but what is in crates.</summary>
    private (List<Find> Goods, long Crate, int Crates) Sell(Player player, Offer offer, uint quantity)
    {
        var supply = SupplyOf(player, offer) ?? throw ShopRefused.Gone();
        if (quantity == 0)
        {
            throw ShopRefused.OddQuantity();
        }

        if (supply.From > _clock.Now)
        {
            throw ShopRefused.NotYet();
        }

        if (supply.Left >= 0 && quantity > supply.Left)
        {
            throw ShopRefused.SoldOut();
        }

        if ((offer.Standing is { } standing && _standings.TierOf(player, standing.Faction) < standing.Tier)
            || (offer.Loyalty > 0 && _loyalty.Of(player) < offer.Loyalty)
            || (offer.IsRefined && _modules.LevelOf(player, Refinery) == 0))
        {
            throw ShopRefused.Locked();
        }

        var price = offer.Prices.FirstOrDefault(price => price.Quantity == quantity);
        if (price.Quantity == 0)
        {
            var one = offer.AnyQuantity ? offer.Prices.FirstOrDefault(static price => price.Quantity == 1) : default;
            price = one.Quantity == 1 ? (quantity, one.Resource, checked(one.Amount * quantity)) : throw ShopRefused.OddQuantity();
        }

        if (_seenPrices.TryGetValue((player.Id, offer.Id), out var seen) && seen != offer.Prices)
        {
            throw ShopRefused.OtherPrice();
        }

        if (!_stock.TryPay(player, new Dictionary<long, long> { [price.Resource] = price.Amount }))
        {
            throw ShopRefused.CantPay();
        }

        Note(player, offer, (int)quantity);
        var goods = offer.Goods.Select(good => good with { Amount = checked(good.Amount * quantity) }).ToList();
        _rewards.Give(player, goods);
        if (offer is { Category: SharedShelf, Crate: > 0 })
        {
            _presents.Give(player, offer.Crate, (int)quantity);
        }

        return (goods, offer.Crate, offer.Crate == 0 ? 0 : (int)quantity);
    }

    private void Note(Player player, Offer offer, int quantity)
    {
        if (offer.Limit > 0)
        {
            var (count, since) = Series(player, offer, _clock.Now);
            _database.Run($"""
                insert or replace into bought_offer (player, offer, count, since)
                values ({player.Id}, {offer.Id}, {count + quantity}, {WireTime.Write(count == 0 ? _clock.Now : since)})
                """);
        }
    }

    /// <summary>What the player has bought since the limit began to count.</summary>
    private (int Count, DateTime Since) Series(Player player, Offer offer, DateTime now)
    {
        var (count, since) = _database.One(
            $"select count, since from bought_offer where player = {player.Id} and offer = {offer.Id}", row => (row.GetInt32(0), WireTime.Read(row.GetString(1))));
        var isOver = (offer.Every > TimeSpan.Zero && now >= since + offer.Every) || (offer.Again > TimeSpan.Zero && since < Window(player, offer, now).Opens);
        return isOver ? default : (count, since);
    }
}
