using System;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Abilities;

/// <summary>What abilities have put on fleets, each until its end. Nobody has to take an effect off: the client counts down too.</summary>
internal sealed class StatusEffects
{
    private readonly Database _database;
    private readonly ServerClock _clock;

    public StatusEffects(Database database, ServerClock clock)
    {
        (_database, _clock) = (database, clock);
        _database.Table("status_effect (fleet int, effect int, ends int, primary key (fleet, effect)) without rowid");
    }

    public bool Has(long fleet, StatusEffectType effect) =>
        _database.One($"select 1 from status_effect where fleet = {fleet} and effect = {(int)effect} and ends > {Seconds(_clock.Moment)}", row => row.GetInt64(0)) != 0;

    /// <summary>Null for a fleet that hasn't got it.</summary>
    public DateTime? EndOf(long fleet, StatusEffectType effect) =>
        _database.One($"select ends from status_effect where fleet = {fleet} and effect = {(int)effect} and ends > {Seconds(_clock.Moment)}", row => row.GetInt64(0)) is > 0 and var end
            ? DateTime.UnixEpoch.AddSeconds(end) : null;

    /// <summary>One that lasts longer already stays as it is.</summary>
    public void Put(long fleet, StatusEffectType effect, DateTime end) => _database.Run($"""
        insert into status_effect (fleet, effect, ends) values ({fleet}, {(int)effect}, {Seconds(end)}) on conflict (fleet, effect) do update set ends = max(ends, excluded.ends)
        """);

    public void End(long fleet, StatusEffectType effect) => _database.Run($"delete from status_effect where fleet = {fleet} and effect = {(int)effect}");

    /// <summary>Forgets what was put on a fleet that has left space.</summary>
    public void Clear(long fleet) => _database.Run($"delete from status_effect where fleet = {fleet}");

    public JsonObject Of(long fleet) =>
        _database.All($"select effect, ends from status_effect where fleet = {fleet} and ends > {Seconds(_clock.Moment)}", row => (Effect: row.GetInt64(0), Ends: row.GetInt64(1)))
            .ToJsonMap(effect => effect.Effect, effect => effect.Ends);

    internal static long Seconds(DateTime time) => (long)(time - DateTime.UnixEpoch).TotalSeconds;
}
