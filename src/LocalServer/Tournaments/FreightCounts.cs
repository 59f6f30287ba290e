using System;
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
/// What a ship digs counts while it still is at its mine: when there is nothing more to dig, when an event ends that asks for it, and when its owner leaves the alliance. Else it would be for
/// whatever is on when the ship leaves.
/// </summary>
internal sealed class FreightCounts : IFeatWitness, IPartingFollower, IDue
{
    /// <summary>Events are over at their last moment. No shorter time is stored.</summary>
    private static readonly TimeSpan s_moment = TimeSpan.FromMilliseconds(1);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly EventBook _book;
    private readonly Calendar _calendar;
    private readonly AccountBook _accounts;
    private readonly DeployedFleets _fleets;
    private readonly DockingPoints _places;
    private readonly Witnesses _witnesses;
    private readonly Timetable _timetable;

    public FreightCounts(
        Database database, ServerClock clock, EventBook book, Calendar calendar, AccountBook accounts, DeployedFleets fleets, DockingPoints places, Witnesses witnesses, Timetable timetable)
    {
        (_database, _clock, _book, _calendar, _accounts, _fleets, _places, _witnesses, _timetable) = (database, clock, book, calendar, accounts, fleets, places, witnesses, timetable);
        _database.Table("counted_freight (fleet integer primary key, amount int)");
    }

    public void See(Player player, Feat feat)
    {
        if (feat is Feat.BeganToMine { Place: { IsMine: true } free })
        {
            var mine = _places.Find(player.Instance, free.Id);
            _database.Run($"delete from counted_freight where fleet = {mine.Fleet}");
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
            Count(mine, mine.MinedBy(due));
            Plan(player, mine);
        }
    }

    public void IsLeaving(Player player, Alliance alliance) => _fleets.Of(player.Id).Select(MineOf).OfType<DockingPoint>().ToList().ForEach(mine => Count(mine, mine.MinedBy(_clock.Now)));

    private DockingPoint? MineOf(FleetInSpace fleet) => _places.TryFind(fleet.Instance, fleet.DockingPoint) is { IsMine: true } mine ? mine : null;

    private void Plan(Player player, DockingPoint mine)
    {
        var now = _clock.Moment;
        if (mine.FullAt > now)
        {
            _timetable.Set<FreightCounts>(mine.Fleet, _book.All.Where(static plan => plan.Rules.Any(static rule => rule.For.Feat == typeof(Feat.Dug)))
                .Select(plan => _calendar.RoundOf(plan, player, now)?.Closes - s_moment).OfType<DateTime>().Where(end => end > now).Append(mine.FullAt).Min());
        }
    }

    /// <param name="dug">Since the fleet came.</param>
    private void Count(DockingPoint mine, long dug)
    {
        var more = dug - _database.One($"select amount from counted_freight where fleet = {mine.Fleet}", row => row.GetInt64(0));
        if (more > 0)
        {
            _database.Run($"insert or replace into counted_freight (fleet, amount) values ({mine.Fleet}, {dug})");
            _witnesses.Tell(mine.Owner, new Feat.Dug(more));
        }
    }
}
