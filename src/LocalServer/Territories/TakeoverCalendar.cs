using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Territories;

/// <summary>When each territory is fought for. It follows from the table alone, week after week; only fights that somebody has called for out of turn are stored.</summary>
internal sealed class TakeoverCalendar
{
    private const int DaysOfAWeek = 7;

    private readonly Database _database;
    private readonly TerritoryMap _map;

    public TakeoverCalendar(Database database, TerritoryMap map)
    {
        (_database, _map) = (database, map);
        _database.Table("takeover_turn (territory int, starts text, ends text, primary key (territory, starts)) without rowid");
    }

    /// <summary>The one that is on, or else the next one.</summary>
    public Takeover Next(Territory territory, DateTime now) => From(territory, now).First(takeover => takeover.Ends > now);

    /// <summary>The fights that end at a moment or after it and begin before another one, in their order.</summary>
    public IEnumerable<Takeover> Between(DateTime from, DateTime to) =>
        _map.All.SelectMany(territory => From(territory, from).TakeWhile(takeover => takeover.Starts <= to).Where(takeover => takeover.Ends >= from));

    /// <summary>Tells when the next takeover begins or ends.</summary>
    public DateTime NextTurn(DateTime now) => _map.All.Select(territory => Next(territory, now)).Min(takeover => takeover.Starts > now ? takeover.Starts : takeover.Ends);

    public Takeover Call(Territory territory, DateTime starts, DateTime ends)
    {
        _database.Run($"delete from takeover_turn where territory = {territory.Id} and ends > {WireTime.Write(starts)}");
        _database.Run($"insert into takeover_turn (territory, starts, ends) values ({territory.Id}, {WireTime.Write(starts)}, {WireTime.Write(ends)})");
        return new Takeover(territory, starts, ends);
    }

    /// <summary>All fights for a territory from a moment on, for ever. One out of turn takes the place of those that would overlap it.</summary>
    private IEnumerable<Takeover> From(Territory territory, DateTime from)
    {
        var called = _database.All(
            $"select starts, ends from takeover_turn where territory = {territory.Id} and ends > {WireTime.Write(from.AddDays(-1))} order by starts",
            row => new Takeover(territory, WireTime.Read(row.GetString(0)), WireTime.Read(row.GetString(1))));
        var earliest = DateTime.MinValue;
        for (var week = from.AddDays(-DaysOfAWeek); ; week = week.AddDays(DaysOfAWeek))
        {
            var weekEnds = week.Date.AddDays(DaysOfAWeek - (int)week.DayOfWeek);
            var turns = territory.Windows.Select(window => new Takeover(territory, window.In(week), window.In(week).AddMinutes(window.Minutes)))
                .Where(turn => !called.Exists(other => turn.Starts < other.Ends && turn.Ends > other.Starts))
                .Concat(called.Where(turn => turn.Starts >= earliest && turn.Starts < weekEnds)).OrderBy(turn => turn.Starts).ToList();
            foreach (var turn in turns)
            {
                yield return turn;
            }

            earliest = weekEnds;
        }
    }
}
