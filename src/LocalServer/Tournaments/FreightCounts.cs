using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Tournaments;

/// <summary>
/// What a ship digs counts while it still is at its mine: when all ships of the player together have enough for a prize, when there is nothing more to dig, when a day ends, or an event that asks for
/// it, and when its owner leaves the alliance. Else it would be for whatever is on when the ship leaves.
/// </summary>
internal sealed class FreightCounts : IFeatWitness, IPartingFollower, IDue
{
    /// <summary>Events are over at their last moment. No shorter time is stored.</summary>
    private static readonly TimeSpan s_moment = TimeSpan.FromMilliseconds(1);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly EventBook _book;
    private readonly Calendar _calendar;
    private readonly Entries _entries;
    private readonly AccountBook _accounts;
    private readonly DeployedFleets _fleets;
    private readonly DockingPoints _places;
    private readonly Witnesses _witnesses;
    private readonly Timetable _timetable;

    public FreightCounts(
        Database database, ServerClock clock, EventBook book, Calendar calendar, Entries entries, AccountBook accounts, DeployedFleets fleets, DockingPoints places, Witnesses witnesses,
        Timetable timetable)
    {
        (_database, _clock, _book, _calendar, _entries, _accounts) = (database, clock, book, calendar, entries, accounts);
        (_fleets, _places, _witnesses, _timetable) = (fleets, places, witnesses, timetable);
        _database.Table("counted_freight (fleet integer primary key, amount int)");
    }

    public void See(Player player, Feat feat)
    {
        if (feat is Feat.BeganToMine { Place: { IsMine: true } free })
        {
            var mine = _places.Find(player.Instance, free.Id);
            _database.Run($"delete from counted_freight where fleet = {mine.Fleet}");
            // From now on several may dig for the same prize.
            CountAll(player, _clock.Moment);
            Plan(player, mine);
        }
        else if (feat is Feat.Mined { Place: { IsMine: true } left } mined)
        {
            Count(left, mined.Amount);
        }
    }

    public void FallDue(Subject fleet, DateTime due)
    {
        if (_fleets.Find(fleet.Id) is { } miner && MineOf(miner) is { } mine && _accounts.Find(miner.Owner) is { } player)
        {
            CountAll(player, due);
            Plan(player, mine);
        }
    }

    public void IsLeaving(Player player, Alliance alliance) => CountAll(player, _clock.Now);

    private void CountAll(Player player, DateTime time) => MinesOf(player).ForEach(mine => Count(mine, mine.MinedBy(time)));

    private List<DockingPoint> MinesOf(Player player) => [.. _fleets.Of(player.Id).Select(MineOf).OfType<DockingPoint>()];

    private DockingPoint? MineOf(FleetInSpace fleet) => _places.TryFind(fleet.Instance, fleet.DockingPoint) is { IsMine: true } mine ? mine : null;

    private void Plan(Player player, DockingPoint mine)
    {
        var now = _clock.Moment;
        if (mine.FullAt > now)
        {
            // At midnight other goals begin.
            _timetable.Set<FreightCounts>(mine.Fleet, _book.All.SelectMany(plan => MomentsOf(player, plan, mine)).Where(time => time > now).Concat([mine.FullAt, now.Date.AddDays(1)]).Min());
        }
    }

    /// <summary>When the ship has dug its part of what the next prize of an event takes, and before that ends; nothing where no freight counts.</summary>
    private IEnumerable<DateTime> MomentsOf(Player player, EventPlan plan, DockingPoint mine)
    {
        var each = plan.Rules.Where(static rule => rule.For.Feat == typeof(Feat.Dug)).Sum(static rule => rule.Points);
        if (each == 0 || _calendar.RoundOf(plan, player, _clock.Moment) is not { } round)
        {
            yield break;
        }

        yield return round.Closes - s_moment;
        var points = _entries.Find(player, plan, round)?.Points ?? 0;
        if (plan is { IsRace: false, IsForAlliances: false } && plan.Steps.FirstOrDefault(step => step.To > points) is { } prize)
        {
            var share = mine.Rate * mine.Bonus / MinesOf(player).Sum(static other => other.Rate * other.Bonus);
            yield return mine.TimeOf(CountedOf(mine) + (long)Math.Ceiling((prize.To - points) / each * share));
        }
    }

    private long CountedOf(DockingPoint mine) => _database.One($"select amount from counted_freight where fleet = {mine.Fleet}", row => row.GetInt64(0));

    /// <param name="dug">Since the fleet came.</param>
    private void Count(DockingPoint mine, long dug)
    {
        var more = dug - CountedOf(mine);
        if (more > 0)
        {
            _database.Run($"insert or replace into counted_freight (fleet, amount) values ({mine.Fleet}, {dug})");
            _witnesses.Tell(mine.Owner, new Feat.Dug(more));
        }
    }
}
