using System.Collections.Generic;
using System.Linq;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Inventory;

/// <summary>Consumables: how many each player has, and those that are at work. A second one of a kind prolongs the first.</summary>
internal sealed class Boosts : IBuffGiver, INewPlayer
{
    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly Timetable _timetable;
    private readonly ActiveBuffs _buffs;
    private readonly StarterKit _kit;
    private readonly BoostPlaces _places;
    private readonly AllianceBoosts _forAlliances;
    private readonly Dictionary<long, ConsumableSpec> _specs;
    private readonly Dictionary<long, BuffSpec> _forShips;

    /// <summary>Players who have any. All others need no look into the store, and ships ask often.</summary>
    private readonly HashSet<string> _boosted;

    public Boosts(Database database, ServerClock clock, Timetable timetable, ActiveBuffs buffs, StarterKit kit, BoostPlaces places, AllianceBoosts forAlliances, StaticTables tables)
    {
        (_database, _clock, _timetable, _buffs, _kit, _places, _forAlliances) = (database, clock, timetable, buffs, kit, places, forAlliances);
        _specs = tables.Get<StaticSyncConsumableSpecsResponse>().Spec.ToDictionary(spec => spec.Id);
        _database.Table("consumable (player text, id int, count int, primary key (player, id)) without rowid");
        _database.Table("boost (player text, buff int, since text, until text, primary key (player, buff)) without rowid");
        _forShips = tables.Get<StaticSyncConsumableBuffsSpecsResponse>().ConsumableBuffsSpecs.Where(buff => buff.Value.TriggerCode == ShipSpecs.Launch).ToDictionary();
        _boosted = [.. _database.All($"select distinct player from boost", row => row.GetString(0))];
    }

    public void Welcome(Player player)
    {
        foreach (var (id, count) in _kit.Consumables)
        {
            Give(player, id, count);
        }
    }

    public void Give(Player player, long consumable, long count) => _database.Run($"""
        insert into consumable (player, id, count) values ({player.Id}, {consumable}, {count}) on conflict do update set count = count + {count}
        """);

    public List<(long Id, long Count)> Of(Player player) =>
        _database.All($"select id, count from consumable where player = {player.Id} and count > 0", row => (row.GetInt64(0), row.GetInt64(1)));

    /// <param name="place">Where it works; 0 for one that needs no place. What worked there before is lost, and more of the same goes on for longer.</param>
    public void Use(Player player, long consumable, long place)
    {
        if (!_specs.TryGetValue(consumable, out var spec) || spec.ConsumableBuffSpecParams is not { } effect || Of(player).TrueForAll(owned => owned.Id != consumable))
        {
            throw HomeRefused.Unknown();
        }

        if (spec.TargetType == EntityType.Alliance)
        {
            _forAlliances.Use(player, consumable, place);
            Take(player, consumable);
            return;
        }

        var held = spec.RequiresSlot ? MakeRoom(player, spec, place) : null;

        var now = _clock.Now;
        var (since, until) = _database.All(
                $"select since, until from boost where player = {player.Id} and buff = {effect.BuffId}", row => (WireTime.Read(row.GetString(0)), WireTime.Read(row.GetString(1))))
            .Append((now, now)).First();
        until = (until > now ? until : now).AddSeconds(effect.DurationSeconds);
        Take(player, consumable);
        _buffs.Change(player, () => _database.Run($"""
            insert or replace into boost (player, buff, since, until) values ({player.Id}, {effect.BuffId}, {WireTime.Write(since)}, {WireTime.Write(until)})
            """));
        _boosted.Add(player.Id);
        _timetable.Set<BoostEnds>(Subject(player, effect.BuffId), until);
        if (held != null)
        {
            _places.Fill(player, held, consumable, until);
        }
    }

    /// <summary>Ends a boost, whose place is free again.</summary>
    public void End(Player player, long buff)
    {
        Stop(player, buff);
        foreach (var place in _places.Of(player).Where(place => BuffIn(place) == buff).ToList())
        {
            _places.Empty(player, place);
        }
    }

    public void End(Player player, EntitySlot place)
    {
        if (BuffIn(place) is { } buff)
        {
            End(player, buff);
        }
    }

    public IEnumerable<GlobalActiveBuff> BuffsOf(Player player) => _database.All($"select buff, since, until from boost where player = {player.Id}", row => new GlobalActiveBuff
    {
        BuffId = row.GetInt64(0),
        Level = 1,
        ActiveBuff = new ActiveBuff
        {
            BuffId = row.GetInt64(0), ActivationTime = Timestamp.FromDateTime(WireTime.Read(row.GetString(1))), ExpiryTime = Timestamp.FromDateTime(WireTime.Read(row.GetString(2))),
        },
    });

    /// <summary>What somebody's boosts do for that player's ships: buffs, each at its rank, from 0 on.</summary>
    public IEnumerable<ShipBonus> ForShipsOf(string player) => !_boosted.Contains(player) ? []
        : _database.All($"select buff from boost where player = {player}", row => row.GetInt64(0)).Where(_forShips.ContainsKey).Select(buff => new ShipBonus(_forShips[buff], 0));

    private void Take(Player player, long consumable) => _database.Run($"update consumable set count = count - 1 where player = {player.Id} and id = {consumable}");

    private static string Subject(Player player, long buff) => $"{buff} {player.Id}";

    private long? BuffIn(EntitySlot place) => place.SlotItemId is { } boost ? _specs.GetValueOrDefault(boost)?.ConsumableBuffSpecParams?.BuffId : null;

    private void Stop(Player player, long buff)
    {
        _timetable.Drop<BoostEnds>(Subject(player, buff));
        _buffs.Change(player, () => _database.Run($"delete from boost where player = {player.Id} and buff = {buff}"));
    }

    private EntitySlot MakeRoom(Player player, ConsumableSpec boost, long place)
    {
        var places = _places.Of(player).ToList();
        var wanted = places.Find(slot => slot.Id == place);
        if (wanted == null || !_places.Takes(wanted, boost))
        {
            throw HomeRefused.Unknown();
        }

        if (places.Exists(slot => slot.SlotItemId == boost.Id && slot.Id != place))
        {
            throw HomeRefused.InUse();
        }

        if (wanted.SlotItemId != boost.Id && BuffIn(wanted) is { } replaced)
        {
            Stop(player, replaced);
        }

        return wanted;
    }
}
