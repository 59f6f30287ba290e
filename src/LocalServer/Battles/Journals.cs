using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Battles;

/// <summary>The reports of all fights: a header for the inboxes of both sides, and the whole report for whoever opens it.</summary>
internal sealed class Journals : IPlayerState
{
    /// <summary>The client's mark for a fight with several targets.</summary>
    private const int SeveralTargets = 128;
    private const int RecentFights = 500;
    private const int MostBusySystems = 25;

    /// <summary>A newcomer's first fights don't make home a place to be afraid of.</summary>
    private const int FightsOfBusySystem = 5;

    private readonly Database _database;
    private readonly Ships _ships;
    private readonly ShipSpecs _specs;
    private readonly DeployedFleets _fleets;
    private readonly Bridge _bridge;
    private readonly Roster _roster;
    private readonly BattleConfig _config;

    public Journals(Database database, Ships ships, ShipSpecs specs, DeployedFleets fleets, Bridge bridge, Roster roster, StaticTables tables)
    {
        (_database, _ships, _specs, _fleets, _bridge, _roster) = (database, ships, specs, fleets, bridge, roster);
        _config = tables.Get<StaticSyncBattleConfResponse>().BattleConfig;
        _database.Table(
            "journal (id integer primary key autoincrement, initiator text, target text, type int, header text, report text)",
            // Only the reports named the ships that were there.
            $"""
            update journal set header = json_set(header, '$.fleet_summary[0].ship_ids', json_extract(report, '$.initiator_fleet_data.ship_ids'),
                '$.fleet_summary[1].ship_ids', json_extract(report, '$.target_fleet_data.ship_ids'))
            where type <> {(int)BattleKind.Hazard} and json_valid(header) and json_valid(report)
            """);
        _database.Table("journal_companion (player text, journal int, defends int default 0, primary key (player, journal)) without rowid");
        _database.Run($"create index if not exists journal_initiator on journal (initiator)");
        _database.Run($"create index if not exists journal_target on journal (target)");
    }

    // Adds all reports, always: the client forgets those that are missing.
    public void AddTo(GameReply reply, Player player)
    {
        reply.Json["battle_result_headers"] = HeadersOf(player, isHazard: false);
        reply.Json["hazard_result_headers"] = HeadersOf(player, isHazard: true);
    }

    /// <summary>Finds the report, for those who were there.</summary>
    public JsonNode? Find(Player player, long id)
    {
        var report = _database.One(
            $"""
            select report from journal where id = {id}
                and (initiator = {player.Id} or target = {player.Id} or exists (select 1 from journal_companion where journal = {id} and player = {player.Id}))
            """,
            row => JsonNode.Parse(row.GetString(0)));

        if (report?["losses"]?[player.Id] is { } own)
        {
            report["resources_transferred"] = own.DeepClone();
        }

        // What an alliance has lost is more than each of the winners has got. So is what older reports tell the owner of a wreck.
        if (report?["resources_lost"] is { } lost
            && ((string?)report["lost_by"] == player.Id || _database.One($"select defends from journal_companion where journal = {id} and player = {player.Id}", row => row.GetBoolean(0))))
        {
            report["resources_transferred"] = lost.DeepClone();
        }

        return report;
    }

    /// <summary>Where there were most fights since then, and how many.</summary>
    public List<(long System, int Fights)> BusiestSystems(DateTime since) => _database.All(
        $"""
        select json_extract(report, '$.system_id'), count(*) from (select * from journal where type <> {(int)BattleKind.Hazard} order by id desc limit {RecentFights})
        where json_extract(header, '$.battle_time') > {WireTime.Write(since)} group by 1 having count(*) >= {FightsOfBusySystem}
        order by 2 desc, max(id) desc limit {MostBusySystems}
        """,
        row => (row.GetInt64(0), row.GetInt32(1)));

    /// <summary>Who has attacked the player since then, the last one first: the owner, and what hostiles are called.</summary>
    public List<(string Owner, long Name)> AttackersOf(Player player, DateTime since, DateTime until) => _database.All(
        $"""
        select initiator, json_extract(header, '$.fleet_summary[0].fleet_ref_ids.loca_id') from journal
        where target = {player.Id} and json_extract(header, '$.battle_time') > {WireTime.Write(since)}
            and json_extract(header, '$.battle_time') <= {WireTime.Write(until)} order by id desc
        """,
        row => (row.GetString(0), row.GetInt64(1)));

    /// <summary>How many fights the other members of the player's alliance have begun and won since then. Those where the player's ships were along are told apart.</summary>
    public int VictoriesOf(long alliance, Player butNot, DateTime since, DateTime until) => _database.One(
        $"""
        select count(*) from journal where initiator in (select player from alliance_member where alliance = {alliance} and player <> {butNot.Id})
            and json_extract(header, '$.battle_time') > {WireTime.Write(since)} and json_extract(header, '$.battle_time') <= {WireTime.Write(until)}
            and json_extract(header, '$.initiator_wins')
            and not exists (select 1 from journal_companion where journal = journal.id and player = {butNot.Id})
        """,
        row => row.GetInt32(0));

    /// <summary>Describes one side for the report, while its ships are still as they were before the fight.</summary>
    /// <param name="fleets">For a station, its guns come first.</param>
    public JsonObject Side(Battle battle, IReadOnlyList<FleetInSpace> fleets)
    {
        var (first, isStation) = (fleets[0], IsStation(fleets[0]));
        var crew = fleets.SelectMany(fleet => _ships.In(fleet.Id)).Where(ship => battle.Left.ContainsKey(ship.Id)).ToList();
        var figures = crew.ConvertAll(_specs.Of);
        var left = crew.ConvertAll(ship => battle.Left[ship.Id]);
        return new JsonObject
        {
            ["battle_data_type"] = KindOf(battle, first),
            ["num_drydocks"] = isStation ? _ships.FleetsOf(first.Owner).Count : 0,
            ["armada_owner_id"] = LeaderOf(battle, first),
            ["cargo_max"] = first.HoldOf(figures.Sum(ship => ship.Cargo)),
            ["cargo_max_list"] = Each(figures, ship => ship.Cargo),
            ["initial_cargo"] = CargoOf(first),
            ["initial_cargo_list"] = CargoList(fleets, crew),
            ["ship_ids"] = Each(crew, ship => ship.Id),
            ["hull_ids"] = Each(crew, ship => ship.Hull),
            ["max_ship_hps"] = Each(figures, ship => (long)ship.Hull),
            ["max_ship_shps"] = Each(figures, ship => (long)ship.Shield),
            ["initial_ship_hps"] = Each(crew, ship => battle.Left[ship.Id].Hull + battle.Left[ship.Id].LossOf(ship, _specs.Of(ship))),
            ["initial_ship_shps"] = Each(crew, ship => (long)Math.Round(_specs.Of(ship).Shield - _ships.ShieldDamageOf(ship, battle.Start))),
            ["final_ship_hps"] = Each(left, ship => ship.Hull),
            ["final_ship_shps"] = Each(left, ship => ship.Shield),
            ["initial_ship_levels"] = Each(crew, ship => ship.Level),
            ["initial_ship_level_percentages"] = ProgressOf(crew),
            ["offense_rating"] = (long)figures.Sum(ship => ship.Firepower),
            ["defense_rating"] = (long)figures.Sum(ship => ship.Defence),
            ["health_rating"] = (long)figures.Sum(ship => ship.Hull + ship.Shield),
            ["officer_rating"] = crew.Sum(ship => _bridge.Of(ship).Rating),
            ["ref_ids"] = new JsonObject { ["loca_id"] = first.Name, ["art_id"] = first.Name },
            ["fleets_officers"] = fleets.ToJsonMap(fleet => fleet.Id, fleet => _roster.Describe(fleet.Id)),
            ["deployed_fleet"] = isStation ? _fleets.Describe(first) : null,
            ["deployed_fleets"] = fleets.Where(fleet => !IsStation(fleet)).ToJsonMap(fleet => fleet.Id, _fleets.Describe),
        };
    }

    /// <param name="sides">The initiator's and the target's, by <see cref="Side"/>.</param>
    /// <param name="spoils">What the winners took.</param>
    /// <param name="crate">What they found besides.</param>
    /// <param name="shared">What several armadas have got together.</param>
    /// <param name="defenders">Whoever reads it beside the target's owner.</param>
    public void Add(
        Battle battle, IReadOnlyList<FleetInSpace> initiators, IReadOnlyList<FleetInSpace> targets, JsonObject[] sides, Dictionary<long, long> spoils, JsonObject? crate = null,
        JsonObject? shared = null, IReadOnlyList<string>? defenders = null)
    {
        var (initiator, target) = (initiators[0], targets[0]);
        var type = battle.Armada != null ? IsCommon(target) ? BattleKind.ArmadaAgainstCommonStation : IsStation(target) ? BattleKind.ArmadaAgainstStation : BattleKind.ArmadaAgainstHostile
            : initiator.Type != DeployedFleetType.Player ? BattleKind.HostileAttacked
            : IsStation(target) ? BattleKind.Station
            : target.Type != DeployedFleetType.Player ? BattleKind.HostileWasAttacked
            : BattleKind.Fleet;
        var flags = battle.Flags | (battle.Armada is { Targets: > 0 } ? SeveralTargets : 0);
        Conclude(sides[0], initiators);
        Conclude(sides[1], targets);
        Store(initiator.Owner, target.Owner, type, id =>
        {
            var header = Header(id, battle.Start, type, battle.Course.InitiatorWins, Summary(battle, initiator, sides[0]), Summary(battle, target, sides[1]));
            var report = new JsonObject
            {
                ["id"] = id,
                ["battle_time"] = WireTime.Write(battle.Start),
                ["battle_duration"] = _config.CombatLengthSeconds,
                ["battle_type"] = (int)type,
                ["battle_log"] = new JsonArray([.. battle.Course.Log.Select(line => JsonValue.Create(line))]),
                ["coords"] = initiator.Position.ToJson(),
                ["system_id"] = initiator.System,
                ["initiator_id"] = initiator.Owner,
                ["target_id"] = target.Owner,
                ["initiator_wins"] = battle.Course.InitiatorWins,
                ["initiator_fired_first"] = battle.Course.InitiatorFiredFirst,
                ["initiator_fleet_data"] = sides[0],
                ["target_fleet_data"] = sides[1],
                ["resources_transferred"] = spoils.ToJsonMap(entry => entry.Key, entry => entry.Value),
                ["resources_dropped"] = new JsonObject(),
                ["battle_context_data"] = new JsonObject { ["context_data"] = new JsonObject { ["flags"] = flags } },
            };
            header["flags"] = flags;
            if (IsCommon(target) && battle.Course.InitiatorWins)
            {
                report["resources_lost"] = spoils.ToJsonMap(entry => entry.Key, entry => entry.Value);
                report["resources_transferred"] = spoils.ToJsonMap(entry => entry.Key, entry => entry.Value / initiators.Count);
            }
            else if ((battle.Course.InitiatorWins ? targets : initiators) is [{ Type: DeployedFleetType.Player }, ..] losers)
            {
                // Each reads only of their own.
                var losses = losers.GroupBy(static fleet => fleet.Owner).Select(own => (Owner: own.Key, Freight: FreightLostIn(own))).ToList();
                report["losses"] = new JsonObject(losses.Select(static loss =>
                    KeyValuePair.Create(loss.Owner, (JsonNode?)loss.Freight.ToJsonMap(static entry => entry.Key, static entry => entry.Value))));
                header["losses"] = new JsonObject(losses.Select(static loss => KeyValuePair.Create(loss.Owner, (JsonNode?)loss.Freight.Values.Sum())));
            }

            if (crate != null)
            {
                (header["chest_drop"], report["chest_drop"]) = (crate, crate.DeepClone());
            }

            if (battle.Armada is { Targets: > 0 } armada)
            {
                header["multi_target_armadas_info"] = new JsonObject
                {
                    ["size"] = armada.Targets, ["wins"] = Names(armada.Won), ["losses"] = Names(armada.Lost), ["chest_drop"] = shared,
                };
            }

            return (header, report);
        }, initiators.Skip(1).Select(static fleet => fleet.Owner).Where(player => player != initiator.Owner).Distinct(), defenders?.Where(player => player != target.Owner) ?? []);
    }

    /// <summary>A star has destroyed the fleet. There is nobody else to tell of.</summary>
    public void AddLossToHazard(FleetInSpace fleet, List<Ship> crew, DateTime time)
    {
        var side = new JsonObject { ["ship_ids"] = Each(crew, ship => ship.Id), ["hull_ids"] = Each(crew, ship => ship.Hull), ["final_ship_hps"] = Each(crew, _ => 0) };
        Store(fleet.Owner, "", BattleKind.Hazard, id =>
        {
            var header = Header(id, time, BattleKind.Hazard, false, Summary(null, fleet, side));
            header["hazard_info"] = new JsonObject { ["system_id"] = fleet.System };
            return (header, []);
        }, [], []);
    }

    private static bool IsCommon(FleetInSpace fleet) => fleet.Type == DeployedFleetType.Alliance;

    private static bool IsStation(FleetInSpace fleet) => fleet.Type == DeployedFleetType.Sentinel || IsCommon(fleet);

    private static int KindOf(Battle? battle, FleetInSpace fleet) => IsStation(fleet) ? 1 : battle?.Armada != null && fleet.Id == battle.Initiator ? 2 : 0;

    private static JsonArray Names(IEnumerable<string> players) => new([.. players.Select(static player => JsonValue.Create(player))]);

    private static JsonArray Each<T>(IEnumerable<T> things, Func<T, long> value) => new([.. things.Select(thing => JsonValue.Create(value(thing)))]);

    private static JsonObject CargoOf(FleetInSpace fleet) => new() { ["resources"] = fleet.Cargo.ToJsonMap(entry => entry.Key, entry => entry.Value) };

    /// <summary>What each ship carries. A fleet's cargo is with its first ship.</summary>
    private static JsonArray CargoList(IReadOnlyList<FleetInSpace> fleets, List<Ship> crew) => new([.. crew.Select((ship, place) =>
        place > 0 && crew[place - 1].Fleet == ship.Fleet ? new JsonObject { ["resources"] = new JsonObject() } : CargoOf(fleets.First(fleet => fleet.Id == ship.Fleet)))]);

    private static JsonObject Header(long id, DateTime time, BattleKind type, bool initiatorWins, params JsonObject[] summaries) => new()
    {
        ["id"] = id,
        ["battle_time"] = WireTime.Write(time),
        ["battle_type"] = (int)type,
        ["initiator_wins"] = initiatorWins,
        ["flags"] = 0,
        ["fleet_summary"] = new JsonArray([.. summaries]),
    };

    // Completes a side when the ships have their experience, and the winner what the loser carried.
    private void Conclude(JsonObject side, IReadOnlyList<FleetInSpace> fleets)
    {
        var fought = side["ship_ids"]!.AsArray().Select(id => (long)id!).ToHashSet();
        var crew = fleets.SelectMany(fleet => _ships.In(fleet.Id)).Where(ship => fought.Contains(ship.Id)).ToList();
        // Nothing stays in the hold of a wreck.
        side["final_cargo"] = IsWreck(side) ? new JsonObject { ["resources"] = new JsonObject() } : CargoOf(fleets[0]);
        side["final_cargo_list"] = CargoList(fleets, crew);
        side["final_ship_levels"] = Each(crew, ship => ship.Level);
        side["final_ship_level_percentages"] = ProgressOf(crew);
    }

    private JsonArray ProgressOf(List<Ship> crew) => new([.. crew.Select(ship => JsonValue.Create(_ships.ProgressOf(ship)))]);

    /// <summary>Empty for whoever is attacked by the armada.</summary>
    private static string LeaderOf(Battle? battle, FleetInSpace fleet) => battle?.Armada is { } armada && fleet.Id == battle.Initiator ? armada.Leader : "";

    private JsonObject Summary(Battle? battle, FleetInSpace fleet, JsonObject side) => new()
    {
        ["user_id"] = fleet.Owner,
        ["armada_owner_id"] = LeaderOf(battle, fleet),
        ["fleet_id"] = fleet.Id,
        ["deployed_fleet_type"] = (int)fleet.Type,
        ["fleet_data_type"] = KindOf(battle, fleet),
        ["fleet_ref_ids"] = new JsonObject { ["loca_id"] = fleet.Name, ["art_id"] = fleet.Name },
        ["captain_id"] = _roster.CaptainOf(fleet.Id),
        ["ship_ids"] = side["ship_ids"]!.DeepClone(),
        ["hull_ids"] = side["hull_ids"]!.DeepClone(),
        ["final_ship_hps"] = side["final_ship_hps"]!.DeepClone(),
        ["cargo_lost"] = fleet.Type == DeployedFleetType.Player && IsWreck(side) ? fleet.Cargo.Values.Sum() : 0,
    };

    /// <summary>What was aboard the wrecks among them, without what came to its owner.</summary>
    private Dictionary<long, long> FreightLostIn(IEnumerable<FleetInSpace> fleets) => fleets
        .Where(fleet => _ships.In(fleet.Id).TrueForAll(_ships.IsDestroyed)).SelectMany(static wreck => wreck.Cargo).Where(static entry => entry.Value > 0)
        .GroupBy(static entry => entry.Key, static entry => entry.Value).ToDictionary(static entry => entry.Key, static entry => entry.Sum());

    private static bool IsWreck(JsonObject side) => side["final_ship_hps"]!.AsArray().All(static left => (long)left! <= 0);

    private void Store(string initiator, string target, BattleKind type, Func<long, (JsonObject Header, JsonObject Report)> write, IEnumerable<string> companions, IEnumerable<string> defenders)
    {
        _database.Run($"insert into journal (initiator, target, type) values ({initiator}, {target}, {(int)type})");
        var id = _database.One($"select last_insert_rowid()", row => row.GetInt64(0));
        var (header, report) = write(id);
        // Some may have attacked first and joined their opponents later, in the same fight.
        foreach (var (player, isDefender) in companions.Select(static player => (player, false)).Concat(defenders.Select(static player => (player, true))))
        {
            _database.Run($"insert or ignore into journal_companion (player, journal, defends) values ({player}, {id}, {isDefender})");
        }

        _database.Run($"update journal set header = {header.ToJsonString()}, report = {report.ToJsonString()} where id = {id}");
    }

    private JsonArray HeadersOf(Player player, bool isHazard) => new([.. _database.All(
        $"""
        select header, type, id in (select journal from journal_companion where player = {player.Id} and defends) from journal
        where (initiator = {player.Id} or target = {player.Id} or id in (select journal from journal_companion where player = {player.Id})) and (type = {(int)BattleKind.Hazard}) = {isHazard}
        order by id desc limit {_config.ResultLimit}
        """,
        row =>
        {
            var header = JsonNode.Parse(row.GetString(0))!;
            if (header["losses"]?[player.Id] is { } lost)
            {
                header["fleet_summary"]![(bool)header["initiator_wins"]! ? 1 : 0]!["cargo_lost"] = lost.DeepClone();
            }

            if (row.GetInt32(1) == (int)BattleKind.ArmadaAgainstCommonStation)
            {
                // The player may be in another alliance by now.
                header["defends"] = row.GetBoolean(2);
            }

            return header;
        })]);
}
