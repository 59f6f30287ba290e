using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.People;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Officers;

/// <summary>The officers of all players, and in which ships they sit.</summary>
internal sealed class Roster : IPlayerState
{
    public const int Seats = 10;

    private readonly Database _database;
    private readonly HashSet<long> _byStory;

    /// <summary>Fleets that have a crew. All others need no look into the store, and ships ask often.</summary>
    private readonly HashSet<long> _manned;

    public Roster(Database database, StaticTables tables, Cast cast)
    {
        _database = database;
        _byStory = [.. cast.All.Where(person => person.Is("story")).Select(person => person.Id)];
        Specs = tables.Get<StaticSyncOfficerSpecsResponse>().OfficerSpecs.ToDictionary();
        _database.Table("""
            officer (
                player text, id int, level int default 0, rank int default 1, shards int default 0, fleet int default 0, seat int default 0, task int default 0,
                primary key (player, id)) without rowid
            """);
        _database.Run($"create index if not exists officer_fleet on officer (fleet)");
        _manned = [.. _database.All($"select distinct fleet from officer where fleet <> 0", row => row.GetInt64(0))];
    }

    public IReadOnlyDictionary<long, OfficerSpec> Specs { get; }

    /// <summary>The officers who have joined, and those of whom shards were found.</summary>
    public List<Recruit> Of(string player) =>
        _database.All($"select id, level, rank, shards, fleet, seat, task from officer where player = {player} order by id", Read);

    public Recruit? Find(Player player, long id) => Find(player.Id, id);

    public Recruit? Find(string player, long id) =>
        _database.All($"select id, level, rank, shards, fleet, seat, task from officer where player = {player} and id = {id}", Read).SingleOrDefault();

    /// <summary>Lists the crew by their seats.</summary>
    public List<Recruit> In(long fleet) => !_manned.Contains(fleet) ? []
        : _database.All($"select id, level, rank, shards, fleet, seat, task from officer where fleet = {fleet} order by seat", Read);

    /// <summary>A crew as others see it: an entry for each seat, null for an empty one.</summary>
    public JsonArray Describe(long fleet)
    {
        var crew = In(fleet).ToDictionary(officer => officer.Seat);
        return new([.. Enumerable.Range(0, crew.Keys.DefaultIfEmpty(-1).Max() + 1).Select(seat => crew.TryGetValue(seat, out var officer)
            ? new JsonObject { ["id"] = officer.Id, ["level"] = officer.Level, ["rank"] = officer.Rank }
            : null)]);
    }

    /// <returns>-1 for a fleet without one.</returns>
    public long CaptainOf(long fleet) => In(fleet) is [{ Seat: 0 } captain, ..] ? captain.Id : -1;

    /// <summary>Some join by what happens in the story. From then on they too are found, or they could never rise.</summary>
    public IReadOnlyList<long> InCrates(Rarity rarity, Player player) => [.. Specs.Values
        .Where(spec => spec.Rarity == rarity && spec.OfficerType == OfficerType.RegularOfficer && (!_byStory.Contains(spec.Id) || Find(player, spec.Id) is { Level: > 0 }))
        .Select(spec => spec.Id).Order()];

    /// <summary>How many shards each officer lacks for the last rank.</summary>
    public Dictionary<long, long> LackedBy(Player player)
    {
        var held = Of(player.Id).ToDictionary(static officer => officer.Id, static officer => officer.Shards);
        return Specs.ToDictionary(static spec => spec.Key, spec => (spec.Value.Ranks.LastOrDefault()?.ShardsRequired ?? 0) - held.GetValueOrDefault(spec.Key));
    }

    /// <summary>Gives shards of an officer, who joins when there are enough.</summary>
    public void GiveShards(Player player, long officer, long count)
    {
        var needed = Specs.GetValueOrDefault(officer)?.Ranks[0].ShardsRequired ?? throw new FormatException($"There is no officer {officer}.");
        _database.Run($"""
            insert into officer (player, id, shards) values ({player.Id}, {officer}, {count}) on conflict do update set shards = shards + {count}
            """);
        _database.Run($"update officer set level = 1 where player = {player.Id} and id = {officer} and level = 0 and shards >= {needed}");
    }

    /// <summary>Takes an officer on at once.</summary>
    public void Recruit(Player player, long officer)
    {
        var held = Find(player, officer)?.Shards ?? 0;
        GiveShards(player, officer, Math.Max(0, Specs[officer].Ranks[0].ShardsRequired - held));
    }

    public void Store(Player player, Recruit officer) => _database.Run($"""
        update officer set level = {officer.Level}, rank = {officer.Rank}, shards = {officer.Shards}, task = {officer.Task} where player = {player.Id} and id = {officer.Id}
        """);

    /// <summary>Whoever sat there gets up, and whoever sat elsewhere leaves that place empty.</summary>
    /// <param name="crew">By seat; 0 for an empty one.</param>
    public void Seat(Player player, long fleet, IReadOnlyList<long> crew)
    {
        Clear(fleet);
        for (var seat = 0; seat < crew.Count; seat++)
        {
            if (crew[seat] != 0)
            {
                _database.Run($"update officer set fleet = {fleet}, seat = {seat} where player = {player.Id} and id = {crew[seat]}");
            }
        }

        _manned.Add(fleet);
    }

    /// <summary>Gives a fleet without a captain the best of those who have nothing to do, if there is somebody.</summary>
    public void Man(string player, long fleet)
    {
        if (CaptainOf(fleet) < 0 && Of(player).Where(officer => officer.IsFree && Specs.GetValueOrDefault(officer.Id)?.OfficerType == OfficerType.RegularOfficer)
            .OrderByDescending(officer => officer.Level).ThenBy(officer => Specs[officer.Id].SortIndex).FirstOrDefault() is { } captain)
        {
            _database.Run($"update officer set fleet = {fleet}, seat = 0 where player = {player} and id = {captain.Id}");
            _manned.Add(fleet);
        }
    }

    /// <summary>Takes an officer off the ship; the seat stays empty.</summary>
    public void Leave(Player player, long officer) => _database.Run($"update officer set fleet = 0, seat = 0 where player = {player.Id} and id = {officer}");

    public void Clear(long fleet) => _database.Run($"update officer set fleet = 0, seat = 0 where fleet = {fleet}");

    // Zeros don't arrive: the client merges each record into the officer that it has.
    public void AddTo(GameReply reply, Player player) => reply.AddOwn(EntityGroup.Types.Type.Officers, new OfficersResponse
    {
        Officers =
        {
            Of(player.Id).Select(officer => new Officer
            {
                Id = officer.Id, Level = officer.Level, RankIndex = officer.Rank, ShardCount = (int)Math.Min(officer.Shards, int.MaxValue),
                AssignedFleetId = officer.Fleet, AwayAssignmentInstanceId = officer.Task,
            }),
        },
    });

    private static Recruit Read(SqliteDataReader row) =>
        new(row.GetInt64(0), row.GetInt32(1), row.GetInt32(2), row.GetInt64(3), row.GetInt64(4), row.GetInt32(5), row.GetInt64(6));
}
