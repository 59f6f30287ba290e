using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Google.Protobuf.WellKnownTypes;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>Who defends which star, and how it goes. Those who take part hear of each change, all others when somebody gathers there or goes home.</summary>
internal sealed class DefenceBook : IChannelFollower
{
    private const string Everywhere = "wave_defense:global";
    private const string OfAStar = "wave_defense:";

    /// <summary>Clients show how it ended after a moment, and some players close the game before.</summary>
    private static readonly TimeSpan s_untilRead = TimeSpan.FromSeconds(20);

    private readonly Database _database;
    private readonly GamePush _push;
    private readonly WavePlans _plans;
    private readonly AccountBook _accounts;
    private readonly Timetable _timetable;
    private readonly ServerClock _clock;

    public DefenceBook(Database database, GamePush push, WavePlans plans, AccountBook accounts, Timetable timetable, ServerClock clock)
    {
        (_database, _push, _plans, _accounts, _timetable, _clock) = (database, push, plans, accounts, timetable, clock);
        _database.Table("wave_defence (id integer primary key autoincrement, instance int, system int, state int, wave int, hull int, starts text, leader text, victories int)");
        _database.Table("wave_defender (fleet integer primary key, defence int, player text)");
        _database.Table("wave_victory (player text, plan int, won int, primary key (player, plan)) without rowid");

        // How it ended, for whoever hasn't read it.
        _database.Table("wave_result (player text primary key, system int, result text)");
    }

    public Defence? Find(long id) => _database.One($"select * from wave_defence where id = {id}", Read);

    public Defence? At(int instance, long system) => _database.One($"select * from wave_defence where instance = {instance} and system = {system}", Read);

    /// <summary>Where the player takes part, or null.</summary>
    public Defence? Of(string player) => _database.One($"select wave_defence.* from wave_defence join wave_defender on wave_defence.id = defence where player = {player}", Read);

    public List<Defence> All() => _database.All($"select * from wave_defence order by id", Read);

    /// <summary>In the order in which they came.</summary>
    public List<Defender> Defenders(Defence defence) =>
        _database.All($"select player, fleet from wave_defender where defence = {defence.Id} order by rowid", row => new Defender(row.GetString(0), row.GetInt64(1)));

    public List<string> Party(Defence defence) => [.. Defenders(defence).Select(static defender => defender.Player).Distinct()];

    public int VictoriesOf(string player, WavePlan plan) =>
        Math.Min(WavePlan.MostVictories, _database.One($"select won from wave_victory where player = {player} and plan = {plan.Id}", row => row.GetInt32(0)));

    public void CountVictory(string player, WavePlan plan) =>
        _database.Run($"insert into wave_victory (player, plan, won) values ({player}, {plan.Id}, 1) on conflict (player, plan) do update set won = won + 1");

    /// <param name="defence">With an id of 0.</param>
    public Defence Add(Defence defence)
    {
        _database.Run($"""
            insert into wave_defence (instance, system, state, wave, hull, starts, leader, victories)
            values ({defence.Instance}, {defence.System}, {(int)defence.State}, {defence.Wave}, {defence.Hull}, {WireTime.Write(defence.Starts)}, {defence.Leader}, {defence.Victories})
            """);
        return defence with { Id = _database.One($"select last_insert_rowid()", row => row.GetInt64(0)) };
    }

    public Defence Store(Defence defence)
    {
        _database.Run($"""
            update wave_defence set state = {(int)defence.State}, wave = {defence.Wave}, hull = {defence.Hull}, starts = {WireTime.Write(defence.Starts)}, leader = {defence.Leader} where id = {defence.Id}
            """);
        return defence;
    }

    public void Remove(Defence defence)
    {
        _database.Run($"delete from wave_defence where id = {defence.Id}");
        _database.Run($"delete from wave_defender where defence = {defence.Id}");
    }

    public void Enter(Defence defence, string player, long fleet) => _database.Run($"insert or replace into wave_defender (fleet, defence, player) values ({fleet}, {defence.Id}, {player})");

    public void Drop(long fleet) => _database.Run($"delete from wave_defender where fleet = {fleet}");

    /// <summary>Tells those who take part.</summary>
    public void Tell(Defence defence) => Party(defence).ForEach(player => _push.Send(player, "wave_defense_challenge:update", ToJson(defence)));

    /// <summary>Tells everybody who gathers where.</summary>
    public void Announce(int instance, WavePlan plan)
    {
        foreach (var player in _accounts.People().Where(player => player.Instance == instance && _push.Hears(player.Id)))
        {
            TellStateOf(plan, player);
        }
    }

    /// <summary>Kept until the player has read it.</summary>
    public void TellEnd(string player, Defence defence, bool isVictory, int held, IEnumerable<Find> rewards)
    {
        var result = new JsonObject
        {
            ["victory"] = isVictory,
            ["number_overcome_waves"] = held,
            ["rewards"] = new JsonArray([.. rewards.Select(static thing => new JsonObject
            {
                ["type"] = (int)thing.Type, ["count"] = thing.Amount, ["params"] = new JsonObject { ["id"] = thing.Id, ["ref_id"] = thing.Id, ["amount"] = thing.Amount, ["items"] = new JsonArray() },
            })]),
        };
        _timetable.Drop<EndIsRead>(player);
        _database.Run($"insert or replace into wave_result (player, system, result) values ({player}, {defence.System}, {result.ToJsonString()})");
        _push.Send(player, "wave_defense_system:ended", result);
    }

    public WaveDefenseSyncDataResponse StarsFor(Player player) => new()
    {
        WaveDefenseSystems = { _plans.All.ToDictionary(static plan => plan.Star.Id,
            plan => new WaveDefenseSystem { SystemId = plan.Star.Id, ChallengeId = ChallengeFor(player, plan), Status = (int)StateAt(player, plan) }) },
    };

    public WaveDefenseChallengeDataResponse Describe(Defence? defence) => new() { WaveDefenseChallenge = defence == null ? null : ToRecord(defence) };

    /// <summary>Describes a defence that is over and of whose end the player hasn't heard, to tell it when the player listens again.</summary>
    public WaveDefenseChallengeDataResponse DescribeUnheard(Player player) => new()
    {
        WaveDefenseChallenge = UnheardOf(player.Id) is { System: > 0 and var system } && _plans.At(system) is { } plan
            ? new WaveDefenseChallenge
            {
                ChallengeId = ChallengeFor(player, plan), SystemId = system, Status = (int)DefenceState.Over, Leader = player.Id,
                PlayerFleetsMap = { [player.Id] = new PlayerFleetList() }
            }
            : null,
    };

    // A line that broke has missed what happened meanwhile.
    public void Joined(Player player, string channel)
    {
        if (channel == Everywhere)
        {
            foreach (var plan in _plans.All)
            {
                TellStateOf(plan, player);
            }
        }
        else if (channel.StartsWith(OfAStar, StringComparison.Ordinal))
        {
            if (Of(player.Id) is { State: not DefenceState.Over } defence)
            {
                _push.Send(player.Id, "wave_defense_challenge:update", ToJson(defence));
            }
            else if (UnheardOf(player.Id) is { Result: { } result })
            {
                _push.Send(player.Id, "wave_defense_system:ended", JsonNode.Parse(result)!);
            }
        }
    }

    // Clients stop to listen to a star when they know how it ended. Others may gather there by then.
    public void Left(Player player, string channel)
    {
        if (channel.StartsWith(OfAStar, StringComparison.Ordinal) && channel != Everywhere)
        {
            _timetable.Set<EndIsRead>(player.Id, _clock.Now + s_untilRead);
            if (long.TryParse(channel.AsSpan(OfAStar.Length), CultureInfo.InvariantCulture, out var system) && _plans.At(system) is { } plan)
            {
                TellStateOf(plan, player);
            }
        }
    }

    /// <summary>Whoever has gone meanwhile is told again.</summary>
    public void ForgetEnd(string player)
    {
        if (_push.Hears(player))
        {
            _database.Run($"delete from wave_result where player = {player}");
        }
    }

    private static Defence Read(SqliteDataReader row) => new(
        row.GetInt64(0), row.GetInt32(1), row.GetInt64(2), (DefenceState)row.GetInt32(3), row.GetInt32(4), row.GetInt32(5), WireTime.Read(row.GetString(6)), row.GetString(7), row.GetInt32(8));

    private (long System, string? Result) UnheardOf(string player) =>
        _database.One($"select system, result from wave_result where player = {player}", row => (row.GetInt64(0), (string?)row.GetString(1)));

    private DefenceState StateAt(Player player, WavePlan plan) => At(player.Instance, plan.Star.Id)?.State ?? DefenceState.None;

    private long ChallengeFor(Player player, WavePlan plan) => plan.IdAfter(At(player.Instance, plan.Star.Id)?.Victories ?? VictoriesOf(player.Id, plan));

    private void TellStateOf(WavePlan plan, Player player) => _push.Send(player.Id, "wave_defense_system:update", new JsonObject
    {
        ["challenge_id"] = ChallengeFor(player, plan), ["status"] = (int)StateAt(player, plan), ["system_id"] = plan.Star.Id, ["party_id"] = At(player.Instance, plan.Star.Id)?.Id ?? 0,
    });

    private WaveDefenseChallenge ToRecord(Defence defence)
    {
        var plan = _plans.At(defence.System)!;
        return new WaveDefenseChallenge
        {
            Id = defence.Id, ChallengeId = plan.IdAfter(defence.Victories), SystemId = defence.System, TotalWaves = plan.Waves.Count, CurrentWave = defence.Wave, Status = (int)defence.State,
            CentralEntityHp = defence.Hull, StartTime = Timestamp.FromDateTime(defence.Starts), Leader = defence.Leader,
            PlayerFleetsMap = { FleetsOf(defence).ToDictionary(static own => own.Key, static own => new PlayerFleetList { FleetList = { own } }) },
        };
    }

    private JsonObject ToJson(Defence defence) => new()
    {
        ["start_time"] = WireTime.Write(defence.Starts),
        ["system_id"] = defence.System,
        ["challenge_id"] = _plans.At(defence.System)!.IdAfter(defence.Victories),
        ["status"] = (int)defence.State,
        ["current_wave"] = defence.Wave,
        ["central_entity_hp"] = defence.Hull,
        ["player_fleets_map"] = new JsonObject(FleetsOf(defence)
            .Select(static own => KeyValuePair.Create(own.Key, (JsonNode?)new JsonArray([.. own.Select(static fleet => JsonValue.Create(fleet))])))),
        ["leader"] = defence.Leader,
    };

    private IEnumerable<IGrouping<string, long>> FleetsOf(Defence defence) => Defenders(defence).GroupBy(static defender => defender.Player, static defender => defender.Fleet);
}
