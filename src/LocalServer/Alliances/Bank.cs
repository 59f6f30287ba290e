using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Alliances;

/// <summary>What the members of an alliance have given. Gifts earn points, and points raise the alliance's level.</summary>
internal sealed class Bank : IPartingFollower
{
    /// <summary>Whoever has just read what the last level asked for may still give it: another gift can end that level between look and press.</summary>
    private static readonly TimeSpan s_moment = TimeSpan.FromMinutes(1);

    private readonly Dictionary<long, DateTime> _risen = [];
    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly AllianceBook _book;
    private readonly AllianceRules _rules;
    private readonly Membership _members;
    private readonly ResourceStock _stock;
    private readonly GamePush _push;
    private readonly Witnesses _witnesses;
    private readonly Deeds _deeds;

    public Bank(Database database, ServerClock clock, AllianceBook book, AllianceRules rules, Membership members, ResourceStock stock, GamePush push, Witnesses witnesses, Deeds deeds)
    {
        (_database, _clock, _book, _rules, _members, _stock, _push, _witnesses, _deeds) = (database, clock, book, rules, members, stock, push, witnesses, deeds);
        _database.Table("alliance_resource (alliance int, id int, amount int, primary key (alliance, id)) without rowid");
        _database.Run($"delete from alliance_resource where alliance not in (select id from alliance)");
    }

    /// <param name="player">Needs the right, and has to have it all.</param>
    /// <param name="gift">Amounts by resource, at the offers of the alliance's level.</param>
    /// <returns>The alliance afterwards.</returns>
    public Alliance Contribute(Player player, IReadOnlyDictionary<long, long> gift)
    {
        var (member, alliance) = _members.Own(player, Right.Contribute);
        var points = PointsFor(gift, alliance.Level);
        if (points == 0 && _risen.GetValueOrDefault(alliance.Id) + s_moment > _clock.Now)
        {
            points = PointsFor(gift, alliance.Level - 1);
        }

        if (points == 0)
        {
            throw AllianceRefused.NotWanted();
        }

        if (!_stock.TryPay(player, gift))
        {
            throw AllianceRefused.CantPay();
        }

        _book.SetPoints(player.Id, member.Points + points);
        _stock.Give(player, _rules.Reputation, points);
        _deeds.Count(player.Id, Deeds.Given, points);
        _witnesses.Tell(player.Id, new Feat.Gave(points));
        Put(alliance, gift);
        return Rise(player, alliance);
    }

    /// <summary>What the alliance has made or won itself.</summary>
    public void Put(Alliance alliance, IReadOnlyDictionary<long, long> goods)
    {
        foreach (var (resource, amount) in goods)
        {
            _database.Run($"""
                insert into alliance_resource (alliance, id, amount) values ({alliance.Id}, {resource}, {amount}) on conflict do update set amount = amount + {amount}
                """);
        }

        Tell(alliance, goods);
    }

    /// <summary>Takes a price from the bank, or refuses when it hasn't got enough. The caller checks whether the player's rank may spend it.</summary>
    public void Pay(Alliance alliance, IReadOnlyDictionary<long, long> price)
    {
        foreach (var (resource, amount) in price)
        {
            if (amount > 0 && _database.Run($"update alliance_resource set amount = amount - {amount} where alliance = {alliance.Id} and id = {resource} and amount >= {amount}") == 0)
            {
                throw AllianceRefused.BankIsShort();
            }
        }

        Tell(alliance, price);
    }

    public List<InventoryItem> Of(long alliance) => _database.All($"select id, amount from alliance_resource where alliance = {alliance}", row => new InventoryItem
    {
        Type = InventoryItemType.InventoryResource, Count = row.GetInt64(1), CommonParams = new CommonInventoryItemParams { Id = row.GetInt64(0), RefId = row.GetInt64(0) },
        ResourceParams = new ResourceInventoryItemParams { Amount = row.GetInt64(1) },
    });

    /// <summary>What was given to this alliance ranks nobody among the givers of the next one.</summary>
    public void HasLeft(Player player, Alliance alliance)
    {
        if (_deeds.Of(player.Id, Deeds.Given) is not 0 and var given)
        {
            _deeds.Begin(player.Id, Deeds.Given, given, given, given);
        }
    }

    /// <summary>0 when a part of it isn't what a level asks for.</summary>
    private long PointsFor(IReadOnlyDictionary<long, long> gift, int level)
    {
        var (offers, points) = (_rules.Level(level).AllowedContributions, 0L);
        foreach (var (resource, amount) in gift)
        {
            if (!offers.TryGetValue(resource, out var offer) || amount < offer.Cost || amount % offer.Cost != 0)
            {
                return 0;
            }

            points += amount / offer.Cost * offer.PointsGained;
        }

        return points;
    }

    /// <summary>Each level begins with what was given beyond the one before it, which counts for the last giver.</summary>
    private Alliance Rise(Player giver, Alliance alliance)
    {
        while (alliance.Level < _rules.HighestLevel && _book.Points(alliance.Id).Sum(giver => giver.Points) - _rules.Level(alliance.Level).PointsThreshold is >= 0 and var rest)
        {
            alliance = alliance with { Level = alliance.Level + 1 };
            _book.Store(alliance);
            _book.ForgetPoints(alliance.Id);
            _risen[alliance.Id] = _clock.Now;
            _book.SetPoints(giver.Id, rest);
        }

        return alliance;
    }

    private void Tell(Alliance alliance, IReadOnlyDictionary<long, long> changed)
    {
        if (_book.Members(alliance.Id).FindAll(member => _push.Hears(member.Player)) is { Count: > 0 } listeners)
        {
            var news = Describe(Of(alliance.Id).FindAll(item => changed.ContainsKey(item.CommonParams.Id)));
            listeners.ForEach(member => _push.Send(member.Player, "resources:change", news));
        }
    }

    private static JsonObject Describe(List<InventoryItem> items) => new()
    {
        ["resources"] = new JsonArray([.. items.Select(item => new JsonObject
        {
            ["type"] = (int)item.Type, ["count"] = item.Count, ["params"] = new JsonObject { ["ref_id"] = item.CommonParams.RefId },
        })]),
    };
}
