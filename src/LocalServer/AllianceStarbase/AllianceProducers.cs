using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.AllianceStarbase;

/// <summary>Modules of alliances that dig for what there is at the mooring. Members bring it to the bank, as far as the common hold has room for it. Only the last count is stored, as for the players' own.</summary>
internal sealed class AllianceProducers
{
    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly StarMap _map;
    private readonly AllianceStations _stations;
    private readonly Membership _members;
    private readonly Bank _bank;
    private readonly Dictionary<long, StarbaseSpec> _specs;
    private readonly Dictionary<long, BuffSpec> _buffs;

    public AllianceProducers(Database database, ServerClock clock, StarMap map, AllianceStations stations, Membership members, Bank bank, StarbaseModules modules, StaticTables tables)
    {
        (_database, _clock, _map, _stations, _members, _bank, _specs) = (database, clock, map, stations, members, bank, modules.Specs);
        _buffs = tables.Get<StaticSyncStarbaseBuffsSpecsResponse>().StarbaseBuffsSpecs.ToDictionary();
        _database.Table("alliance_producer (alliance int, module int, amount int, counted text, harvested text, primary key (alliance, module)) without rowid");
        _database.Run($"delete from alliance_producer where alliance not in (select id from alliance)");
    }

    /// <summary>Brings what a module has made into the hold. What doesn't fit stays where it is.</summary>
    public (long Resource, long Amount) Harvest(Player player, long module)
    {
        var alliance = _members.Own(player, Right.CollectAllianceHarvester).Alliance;
        var producer = Of(alliance.Id).Find(producer => producer.Module == module) ?? throw HomeRefused.NothingThere();
        var waiting = Count(alliance.Id, producer);
        var taken = Bring(alliance, producer);
        if (taken < 1)
        {
            throw waiting < 1 || !IsAtWork(alliance.Id, producer) ? HomeRefused.NothingThere() : HomeRefused.StoreFull();
        }

        Tell(alliance);
        return (producer.Resource, taken);
    }

    /// <summary>Changes the place. What was made at the old one comes into the hold before: at the new one the module may have nothing to do, and then nobody can take anything from it.</summary>
    public void Move(Alliance alliance, Action move)
    {
        Of(alliance.Id).ForEach(producer => Bring(alliance, producer));
        Change(alliance, move);
    }

    /// <summary>What nobody has brought to the bank yet, by resource.</summary>
    public Dictionary<long, long> Waiting(Alliance alliance) => Of(alliance.Id).GroupBy(static producer => producer.Resource)
        .Select(same => (same.Key, Amount: same.Sum(producer => Count(alliance.Id, producer)))).Where(static entry => entry.Amount > 0).ToDictionary();

    /// <summary>Takes away what raiders have carried off.</summary>
    public void Lose(Alliance alliance, IReadOnlyDictionary<long, long> spoils)
    {
        var left = spoils.ToDictionary();
        Change(alliance, () => Of(alliance.Id).ForEach(producer =>
        {
            var taken = Math.Min(producer.Amount, left.GetValueOrDefault(producer.Resource));
            left[producer.Resource] = left.GetValueOrDefault(producer.Resource) - taken;
            Store(alliance.Id, producer with { Amount = producer.Amount - taken });
        }));
    }

    /// <summary>Changes levels. What was made until then counts by the old ones.</summary>
    public void Change(Alliance alliance, Action change)
    {
        Of(alliance.Id).ForEach(producer => Store(alliance.Id, producer with { Amount = Count(alliance.Id, producer), Counted = _clock.Moment }));
        change();
        Tell(alliance);
    }

    public JsonObject Describe(Alliance alliance) => Of(alliance.Id).ToJsonMap(static producer => producer.Module, producer => new JsonObject
    {
        ["current_amount"] = producer.Amount,
        ["last_harvest"] = WireTime.Write(producer.Harvested),
        ["last_snapshot"] = WireTime.Write(producer.Counted),
        ["is_active"] = IsAtWork(alliance.Id, producer),

        // What lies in the hold, whoever has brought it there.
        ["total_amount"] = Held(alliance.Id, producer.Resource),
    });

    /// <returns>How much there was room for.</returns>
    private long Bring(Alliance alliance, Producer producer)
    {
        var waiting = Count(alliance.Id, producer);
        var taken = Math.Min(waiting, Worth(alliance.Id, ClientModifierType.ModDepositoryStorage, producer.Resource) - Held(alliance.Id, producer.Resource));
        if (taken < 1 || !IsAtWork(alliance.Id, producer))
        {
            return 0;
        }

        Store(alliance.Id, producer with { Amount = waiting - taken, Counted = _clock.Moment, Harvested = _clock.Moment });
        _bank.Put(alliance, new Dictionary<long, long> { [producer.Resource] = taken });
        return taken;
    }

    private void Tell(Alliance alliance) => _stations.Tell(alliance, "resource_production:update", Describe(alliance));

    private bool IsAtWork(long alliance, Producer producer) => _map.FindBody(_stations.PlaceOf(alliance)).Body?.Resource == producer.Resource;

    private long Held(long alliance, long resource) => _bank.Of(alliance).Find(item => item.CommonParams.Id == resource)?.Count ?? 0;

    private long Count(long alliance, Producer producer)
    {
        var made = IsAtWork(alliance, producer) ? (long)((_clock.Moment - producer.Counted).TotalHours * (float)Worth(alliance, ClientModifierType.ModResourceGeneration, producer.Resource)) : 0;
        return Math.Clamp(made + producer.Amount, 0, Worth(alliance, ClientModifierType.ModResourceProducerResourceStorage, producer.Resource));
    }

    private long Worth(long alliance, ClientModifierType type, long resource) => (long)_stations.Modules(alliance).Sum(module => _specs[module.Id].BuffIds.Select(id => _buffs[id])
        .Where(buff => buff.ModifierCode == (long)type && buff.Attributes?.Resources.Contains(resource) == true)
        .Sum(buff => buff.RankedBuffValues[Math.Min(module.Level, buff.RankedBuffValues.Count) - 1]));

    /// <summary>A new module begins to fill now.</summary>
    private List<Producer> Of(long alliance)
    {
        var known = _database
            .All(
                $"select module, amount, counted, harvested from alliance_producer where alliance = {alliance}",
                row => new Producer(row.GetInt64(0), 0, row.GetInt64(1), WireTime.Read(row.GetString(2)), WireTime.Read(row.GetString(3))))
            .ToDictionary(static producer => producer.Module);
        var producers = new List<Producer>();
        foreach (var (id, _) in _stations.Modules(alliance))
        {
            if (_specs[id].Attribute?.ResourceType is not (> 0 and var resource))
            {
                continue;
            }

            if (!known.TryGetValue(id, out var producer))
            {
                Store(alliance, producer = new Producer(id, resource, 0, _clock.Moment, _clock.Moment));
            }

            producers.Add(producer with { Resource = resource });
        }

        return producers;
    }

    private void Store(long alliance, Producer producer) => _database.Run($"""
        insert or replace into alliance_producer (alliance, module, amount, counted, harvested)
        values ({alliance}, {producer.Module}, {producer.Amount}, {WireTime.Write(producer.Counted)}, {WireTime.Write(producer.Harvested)})
        """);

    private sealed record Producer(long Module, long Resource, long Amount, DateTime Counted, DateTime Harvested);
}
