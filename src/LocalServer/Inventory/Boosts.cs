using System;
using System.Collections.Generic;
using System.Linq;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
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
    private readonly Dictionary<long, ConsumableSpec> _specs;

    public Boosts(Database database, ServerClock clock, Timetable timetable, ActiveBuffs buffs, StarterKit kit, StaticTables tables)
    {
        (_database, _clock, _timetable, _buffs, _kit) = (database, clock, timetable, buffs, kit);
        _specs = tables.Get<StaticSyncConsumableSpecsResponse>().Spec.ToDictionary(spec => spec.Id);
        _database.Run($"create table if not exists consumable (player text, id int, count int, primary key (player, id)) without rowid");
        _database.Run($"create table if not exists boost (player text, buff int, since text, until text, primary key (player, buff)) without rowid");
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

    public void Use(Player player, long consumable)
    {
        if (!_specs.TryGetValue(consumable, out var spec) || spec.ConsumableBuffSpecParams is not { } effect || Of(player).TrueForAll(owned => owned.Id != consumable))
        {
            throw HomeRefused.Unknown();
        }

        var now = _clock.Now;
        var (since, until) = _database.All(
                $"select since, until from boost where player = {player.Id} and buff = {effect.BuffId}", row => (WireTime.Read(row.GetString(0)), WireTime.Read(row.GetString(1))))
            .Append((now, now)).First();
        until = (until > now ? until : now).AddSeconds(effect.DurationSeconds);
        _database.Run($"update consumable set count = count - 1 where player = {player.Id} and id = {consumable}");
        _buffs.Change(player, () => _database.Run($"""
            insert or replace into boost (player, buff, since, until) values ({player.Id}, {effect.BuffId}, {WireTime.Write(since)}, {WireTime.Write(until)})
            """));
        _timetable.Set<BoostEnds>($"{effect.BuffId} {player.Id}", until);
    }

    public void End(Player player, long buff) => _buffs.Change(player, () => _database.Run($"delete from boost where player = {player.Id} and buff = {buff}"));

    public IEnumerable<GlobalActiveBuff> BuffsOf(Player player) => _database.All($"select buff, since, until from boost where player = {player.Id}", row => new GlobalActiveBuff
    {
        BuffId = row.GetInt64(0),
        Level = 1,
        ActiveBuff = new ActiveBuff
        {
            BuffId = row.GetInt64(0), ActivationTime = Timestamp.FromDateTime(WireTime.Read(row.GetString(1))), ExpiryTime = Timestamp.FromDateTime(WireTime.Read(row.GetString(2))),
        },
    });
}
