using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Territories;

/// <summary>Fights for territories begin and end by the calendar: a few times a day there is something to do, and nothing in between.</summary>
internal sealed class TakeoversGoOn(
    TakeoverCalendar calendar, Takeovers takeovers, FightsCount counts, TerritoryServices services, Commanders commanders, AccountBook accounts, TerritoryNews news, Timetable timetable,
    Database database, ServerClock clock) : IDue
{
    /// <summary>Whoever comes back after a year finds a galaxy that went on for some weeks: it looks the same.</summary>
    private static readonly TimeSpan s_longestAbsence = TimeSpan.FromDays(56);

    private static readonly TimeSpan s_before = TimeSpan.FromDays(42);

    /// <summary>At the first start alliances have fought for a while already.</summary>
    public void Begin()
    {
        if (!timetable.IsPlanned<TakeoversGoOn>(""))
        {
            // Something damaged on the disk must not keep the game from starting.
            database.Try(() => Worlds().ForEach(BeginOn));
            timetable.Set<TakeoversGoOn>("", calendar.NextTurn(clock.Now));
        }
    }

    /// <summary>One turn after the other, also when several are due: fleets come to the relays in between.</summary>
    public void FallDue(Subject subject, DateTime due)
    {
        var turn = new[] { due, clock.Now - s_longestAbsence }.Max();
        if (turn > due)
        {
            // What was fought for when the last game ended is decided, however late the next one begins.
            Worlds().ForEach(instance => calendar.Between(due, due).Where(takeover => takeover.Starts < due).ToList().ForEach(takeover => Turn(instance, takeover, begins: false)));
        }

        Worlds().ForEach(instance => MakeUp(instance, turn, turn));
        timetable.Set<TakeoversGoOn>("", calendar.NextTurn(turn));
    }

    /// <summary>Somebody lives on this server now: its alliances have fought for a while, too.</summary>
    public void BeginOn(int instance) => MakeUp(instance, clock.Now - s_before, clock.Now);

    /// <summary>A fight out of turn. What is on at that place ends without a winner.</summary>
    public Takeover Call(Territory territory, DateTime starts, DateTime ends)
    {
        database.Run($"delete from takeover_side where territory = {territory.Id}");
        var takeover = calendar.Call(territory, starts, ends);
        timetable.Set<TakeoversGoOn>("", new[] { calendar.NextTurn(clock.Now), starts }.Min());
        Worlds().ForEach(instance => takeovers.Announce(instance, takeover, TerritoryNews.TakeoverChanged));
        return takeover;
    }

    private List<int> Worlds() => accounts.All().Select(static player => player.Instance).Distinct().ToList();

    private void MakeUp(int instance, DateTime from, DateTime now) => calendar.Between(from, now)
        .SelectMany(static takeover => new[] { (Time: takeover.Starts, Begins: true, takeover), (Time: takeover.Ends, Begins: false, takeover) })
        .Where(turn => turn.Time >= from && turn.Time <= now).OrderBy(static turn => turn.Time).ThenBy(static turn => turn.Begins).ToList()
        .ForEach(turn => Turn(instance, turn.takeover, turn.Begins));

    private void Turn(int instance, Takeover takeover, bool begins)
    {
        if (begins)
        {
            takeovers.End(instance, takeover.Territory);
            commanders.SidesOf(instance, takeover).ToList().ForEach(side => takeovers.Enter(side.Alliance, takeover.Territory, side.Aim));
            takeovers.Defend(instance, takeover.Territory);
            takeovers.Announce(instance, takeover, TerritoryNews.TakeoverChanged);
            ScoresGoOn.Watch(timetable, takeover.Territory, clock.Now);
            return;
        }

        // Whoever has as many points as its owner hasn't taken it.
        var owner = takeovers.OwnerOf(instance, takeover.Territory);
        counts.CountMiners(instance, takeover);
        var scores = takeovers.FinalScores(instance, takeover);
        takeovers.PayAtRelays(instance, takeover);
        var winner = scores.Where(side => side.Value > 0).OrderByDescending(side => side.Value).ThenByDescending(side => side.Key == owner).FirstOrDefault().Key;
        services.End(instance, takeover.Territory);
        news.TellTakeover(instance, takeover, () => scores, TerritoryNews.TakeoverChanged, joined: 0, winner == 0 ? owner : winner);
        if (winner != 0)
        {
            takeovers.Win(instance, takeover.Territory, winner, least => services.End(instance, least));
        }

        takeovers.End(instance, takeover.Territory);
    }
}
