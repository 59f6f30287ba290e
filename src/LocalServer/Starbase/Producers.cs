using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Starbase;

/// <summary>Modules that fill up with a resource. Only the last count is stored: what came since follows from the rate and the time, as on the client.</summary>
internal sealed class Producers : IPlayerState, IBuffFollower
{
    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly StarbaseModules _modules;
    private readonly ActiveBuffs _buffs;
    private readonly ResourceStock _stock;

    public Producers(Database database, ServerClock clock, StarbaseModules modules, ActiveBuffs buffs, ResourceStock stock)
    {
        (_database, _clock, _modules, _buffs, _stock) = (database, clock, modules, buffs, stock);
        _database.Table("producer (player text, module int, amount int, counted text, harvested text, primary key (player, module)) without rowid");
    }

    /// <summary>What doesn't fit into the warehouse stays where it is.</summary>
    public (long Resource, long Amount) Harvest(Player player, long module)
    {
        var producer = Of(player).Find(producer => producer.Module == module) ?? throw HomeRefused.NothingThere();
        var waiting = Count(player, producer);
        var taken = Math.Min(waiting, _stock.RoomFor(player, producer.Resource));
        if (taken < 1)
        {
            throw waiting < 1 ? HomeRefused.NothingThere() : HomeRefused.StoreFull();
        }

        _stock.Give(player, producer.Resource, taken);
        Store(player, producer with { Amount = waiting - taken, Counted = _clock.Moment, Harvested = _clock.Moment });
        return (producer.Resource, taken);
    }

    /// <summary>Modules that make nothing more until the player collects.</summary>
    public IEnumerable<long> FullOf(Player player) =>
        Of(player).Where(producer => Count(player, producer) is > 0 and var waiting && waiting == StorageOf(player, producer)).Select(static producer => producer.Module);

    public void BeforeChange(Player player) => Of(player).ForEach(producer => Store(player, producer with { Amount = Count(player, producer), Counted = _clock.Moment }));

    public void AfterChange(Player player) => Of(player);

    public void AddTo(GameReply reply, Player player) => reply.Json["resource_producers"] = Of(player).ToJsonMap(producer => producer.Module, producer => new JsonObject
    {
        ["current_amount"] = producer.Amount,
        ["last_harvest"] = WireTime.Write(producer.Harvested),
        ["last_snapshot"] = WireTime.Write(producer.Counted),
        ["is_active"] = true,
        ["total_amount"] = producer.Amount,
    });

    private long Count(Player player, Producer producer)
    {
        var made = (long)((_clock.Moment - producer.Counted).TotalHours * (float)_buffs.Value(player, ClientModifierType.ModResourceGeneration, producer.Resource));
        return Math.Max(0, Math.Min(made + producer.Amount, StorageOf(player, producer)));
    }

    private long StorageOf(Player player, Producer producer) => (long)_buffs.Value(player, ClientModifierType.ModResourceProducerResourceStorage, producer.Resource);

    /// <summary>A new one begins to fill now.</summary>
    private List<Producer> Of(Player player)
    {
        var known = _database
            .All(
                $"select module, amount, counted, harvested from producer where player = {player.Id}",
                row => new Producer(row.GetInt64(0), 0, row.GetInt64(1), WireTime.Read(row.GetString(2)), WireTime.Read(row.GetString(3))))
            .ToDictionary(producer => producer.Module);
        var producers = new List<Producer>();
        foreach (var (id, level) in _modules.Of(player))
        {
            if (level < 1 || !_modules.Specs.TryGetValue(id, out var spec) || spec.Levels[level - 1].ResourceType is not (> 0 and var resource))
            {
                continue;
            }

            if (!known.TryGetValue(id, out var producer))
            {
                Store(player, producer = new Producer(id, resource, 0, _clock.Moment, _clock.Moment));
            }

            producers.Add(producer with { Resource = resource });
        }

        return producers;
    }

    private void Store(Player player, Producer producer) => _database.Run($"""
        insert or replace into producer (player, module, amount, counted, harvested)
        values ({player.Id}, {producer.Module}, {producer.Amount}, {WireTime.Write(producer.Counted)}, {WireTime.Write(producer.Harvested)})
        """);

    private sealed record Producer(long Module, long Resource, long Amount, DateTime Counted, DateTime Harvested);
}
