using System;
using System.Collections.Generic;
using System.Linq;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.ForbiddenTechs;

/// <summary>The forbidden techs that players have found, and what they do for a ship.</summary>
internal sealed class TechShelf : IPlayerState
{
    private readonly Database _database;
    private readonly Dictionary<long, BuffSpec> _buffs;

    public TechShelf(Database database, StaticTables tables)
    {
        _database = database;
        Specs = tables.Get<StaticSyncForbiddenTechSpecsResponse>().ForbiddenTechSpecs.ToDictionary(spec => spec.Id);
        _buffs = tables.Get<StaticSyncForbiddenTechBuffsSpecsResponse>().ForbiddenTechBuffsSpecs.ToDictionary();
        _database.Table("""
            tech (player text, id int, level int default 0, tier int default 0, shards int default 0, failures int default 0, primary key (player, id)) without rowid
            """);
    }

    public IReadOnlyDictionary<long, ForbiddenTechSpec> Specs { get; }

    public FoundTech? Find(string player, long id) =>
        _database.All($"select id, level, tier, shards, failures from tech where player = {player} and id = {id}", Read).SingleOrDefault();

    /// <summary>Refused for one that the player hasn't put together.</summary>
    public FoundTech Complete(Player player, long id) => Specs.ContainsKey(id) && Find(player.Id, id) is { Level: > 0 } tech ? tech : throw HomeRefused.Unknown();

    public IReadOnlyList<long> OfRarity(Rarity rarity) => [.. Specs.Values.Where(spec => spec.Rarity == rarity).Select(spec => spec.Id).Order()];

    /// <summary>How many pieces of each tech the player lacks.</summary>
    public Dictionary<long, long> LackedBy(Player player)
    {
        var found = _database.All($"select id, level, tier, shards, failures from tech where player = {player.Id}", Read).ToDictionary(static tech => tech.Id);
        return Specs.Values.ToDictionary(
            static spec => spec.Id, spec => found.GetValueOrDefault(spec.Id) is { } tech ? tech.Level > 0 ? 0 : spec.ShardsToUnlock - tech.Shards : spec.ShardsToUnlock);
    }

    /// <summary>Gives pieces of a tech. Enough of them make it whole.</summary>
    public void GiveShards(Player player, long tech, long count)
    {
        var needed = Specs.GetValueOrDefault(tech)?.ShardsToUnlock ?? throw new FormatException($"There is no forbidden tech {tech}.");
        _database.Run($"insert into tech (player, id, shards) values ({player.Id}, {tech}, {count}) on conflict do update set shards = shards + {count}");
        _database.Run($"update tech set level = 1, tier = 1 where player = {player.Id} and id = {tech} and level = 0 and shards >= {needed}");
    }

    public void Store(Player player, FoundTech tech) =>
        _database.Run($"update tech set level = {tech.Level}, tier = {tech.Tier}, failures = {tech.Failures} where player = {player.Id} and id = {tech.Id}");

    public FoundTech? CarriedBy(Ship ship) => ship.Tech > 0 && Specs.ContainsKey(ship.Tech) ? Find(ship.Owner, ship.Tech) : null;

    /// <summary>Each tier adds what it can do, and its level makes all of it stronger.</summary>
    public IEnumerable<ShipBonus> BonusesOf(Ship ship) => CarriedBy(ship) is not { } tech ? []
        : Specs[tech.Id].Tiers.Take(tech.Tier).SelectMany(tier => tier.BuffEffectsIds).Select(buff => new ShipBonus(_buffs[buff], [tech.Level - 1]) { Tech = tech.Id });

    public void AddTo(GameReply reply, Player player) => reply.AddOwn(EntityGroup.Types.Type.ForbiddenTechs, new ForbiddenTechsResponse
    {
        ForbiddenTechs = { _database.All($"select id, level, tier, shards, failures from tech where player = {player.Id} order by id", Read).Select(ToRecord) },
    });

    public static ForbiddenTech ToRecord(FoundTech tech) => new() { Id = tech.Id, Level = tech.Level, Tier = tech.Tier, ShardCount = (int)Math.Min(tech.Shards, int.MaxValue) };

    private static FoundTech Read(SqliteDataReader row) => new(row.GetInt64(0), row.GetInt32(1), row.GetInt32(2), row.GetInt64(3), row.GetInt32(4));
}
