using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Tournaments;

/// <summary>Which round of an event there is at a time. It follows from the table alone, so it goes on for ever; only turns that somebody forced are stored.</summary>
internal sealed class Calendar
{
    private static readonly DateTime s_first = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>A round's number is its start, counted in these.</summary>
    private static readonly TimeSpan s_unit = TimeSpan.FromSeconds(10);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly StarbaseModules _modules;

    public Calendar(Database database, ServerClock clock, StarbaseModules modules)
    {
        (_database, _clock, _modules) = (database, clock, modules);
        _database.Table("event_turn (event text, number int, announced text, starts text, closes text, expires text, primary key (event, number)) without rowid");
    }

    /// <summary>The round that a player sees now, or saw at a moment; null for none.</summary>
    public Round? RoundOf(EventPlan plan, Player player, DateTime? moment = null)
    {
        if (plan.Module is { } module && _modules.LevelOf(player, module) == 0 || plan.IsForCompleteStations is { } complete && complete != _modules.AreComplete(player))
        {
            return null;
        }

        var now = moment ?? _clock.Now;
        if (!plan.IsForNewcomers)
        {
            return RoundOf(plan, now);
        }

        var forced = Forced(plan).FindLast(turn => turn.Announced <= now);
        var own = forced ?? Regular(plan, s_first + NumberOf(WireTime.Read(player.Created)) * s_unit);
        return now < own.Expires ? own : null;
    }

    /// <summary>The round of an event that is the same for everybody.</summary>
    public Round? RoundOf(EventPlan plan, DateTime? moment = null)
    {
        var now = moment ?? _clock.Now;
        var forced = Forced(plan).FindLast(turn => turn.Announced <= now);
        if (now < forced?.Expires)
        {
            return forced;
        }

        // A regular one that began before a forced one is over for good.
        return RoundAt(plan, now) is { } round && !(round.Starts < forced?.Expires) ? round : null;
    }

    /// <summary>Finds a round, even one that is long over.</summary>
    public Round Find(EventPlan plan, int number) => Forced(plan).Find(turn => turn.Number == number) ?? Regular(plan, s_first + number * s_unit);

    /// <summary>When it starts the next time after this round; null for never.</summary>
    public static DateTime? StartAfter(EventPlan plan, Round round)
    {
        if (plan.IsForNewcomers)
        {
            return null;
        }

        var since = Math.Max(0, (round.Expires - plan.Opens).Ticks);
        return plan.Opens + (since + plan.Every.Ticks - 1) / plan.Every.Ticks * plan.Every;
    }

    /// <summary>Finds the regular round of that time.</summary>
    public static Round? RoundAt(EventPlan plan, DateTime now)
    {
        var since = now - plan.Opens + plan.Announced;
        if (since < TimeSpan.Zero)
        {
            return null;
        }

        var round = Regular(plan, plan.Opens + since.Ticks / plan.Every.Ticks * plan.Every);
        return now < round.Expires ? round : null;
    }

    /// <summary>Lets it begin out of turn. Regular rounds go on after this one.</summary>
    public Round Force(EventPlan plan, DateTime starts, DateTime closes)
    {
        var number = Math.Max(NumberOf(starts), Forced(plan).LastOrDefault()?.Number + 1 ?? 0);
        return Store(plan, new Round(number, _clock.Now, starts, closes, closes + plan.Shown));
    }

    public Round End(EventPlan plan, Round round, DateTime? time = null) => Store(plan, round with { Closes = time ?? _clock.Now, Expires = (time ?? _clock.Now) + plan.Shown });

    private static Round Regular(EventPlan plan, DateTime starts) =>
        new(NumberOf(starts), starts - plan.Announced, starts, starts + plan.Lasts, starts + plan.Lasts + plan.Shown);

    private static int NumberOf(DateTime starts) => (int)((starts - s_first).Ticks / s_unit.Ticks);

    private Round Store(EventPlan plan, Round round)
    {
        _database.Run($"""
            insert or replace into event_turn (event, number, announced, starts, closes, expires)
            values ({plan.Key}, {round.Number}, {WireTime.Write(round.Announced)}, {WireTime.Write(round.Starts)}, {WireTime.Write(round.Closes)}, {WireTime.Write(round.Expires)})
            """);
        return round;
    }

    private List<Round> Forced(EventPlan plan) => _database.All(
        $"select number, announced, starts, closes, expires from event_turn where event = {plan.Key} order by number",
        row => new Round(row.GetInt32(0), WireTime.Read(row.GetString(1)), WireTime.Read(row.GetString(2)), WireTime.Read(row.GetString(3)), WireTime.Read(row.GetString(4))));
}
