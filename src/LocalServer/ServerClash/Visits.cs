using System;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Tournaments;

namespace Orvex.LocalServer.ServerClash;

/// <summary>While servers clash people may visit the rival of theirs. Nobody stays there when it is over.</summary>
internal sealed class Visits(
    Clashes clashes, Tournaments.Calendar calendar, Worlds worlds, AccountBook accounts, Neighbourhood neighbourhood, Moves moves, GamePush push, Timetable timetable, ServerClock clock) : IMoveFollower
{
    /// <summary>A game that is on brings its player home some seconds before the end. This is for those who don't play just then.</summary>
    private static readonly TimeSpan s_grace = TimeSpan.FromSeconds(30);
    private static readonly TimeSpan s_firstGuest = TimeSpan.FromSeconds(20);

    /// <summary>A rival without people would be none.</summary>
    public void Prepare(Player player)
    {
        foreach (var (_, round) in clashes.Shown)
        {
            neighbourhood.Wake(player.Home);
            neighbourhood.Wake(worlds.RivalOf(player.Home) ?? player.Home);
            if (clock.Now < round.Closes)
            {
                timetable.SetUnlessPlanned<RivalsComeOver>(player.Home, (clock.Now < round.Starts ? round.Starts : clock.Now) + s_firstGuest);
            }
        }
    }

    /// <summary>Whoever plays on while called home by the server learns at once where they are.</summary>
    public void HasMoved(Player before, Player after)
    {
        if (before.IsAway)
        {
            push.AskToSync(after.Id);
        }
    }

    public void Begin(Player player, string clash, int world)
    {
        if (clashes.Current is not { } current || current.Plan.Key != clash)
        {
            throw EventRefused.NotOpen();
        }

        if (world != worlds.RivalOf(player.Home))
        {
            throw Refusal.Malformed("That is not the rival.");
        }

        var (resource, amount) = current.Plan.Way;
        moves.Visit(player, world, resource, amount);
        timetable.Set<VisitEnds>(player.Id, current.Round.Closes + s_grace);
    }

    /// <summary>Ends a visit whose time is over, unless the clash was prolonged.</summary>
    public void End(string id)
    {
        if (accounts.Find(id) is not { IsAway: true } guest)
        {
            return;
        }

        if (clashes.At(clock.Moment) is { } current)
        {
            timetable.Set<VisitEnds>(id, current.Round.Closes + s_grace);
            return;
        }

        // Tries until the player is at home, who may be on the way already while that server is closed.
        timetable.Set<VisitEnds>(id, clock.Now + s_grace);
        try
        {
            moves.GoHome(guest);
        }
        catch (Refusal)
        {
        }
    }

    /// <summary>Begins a clash out of turn. Whoever would have come over for the next regular one sets out now.</summary>
    public void Start(EventPlan plan, DateTime end)
    {
        calendar.Force(plan, clock.Now, end);
        var people = accounts.People();
        people.ForEach(player => timetable.Drop<RivalsComeOver>(player.Home));
        people.ForEach(Prepare);
    }

    /// <summary>The clash ends at another time than was planned.</summary>
    public void Change(EventPlan plan, Round round, DateTime end)
    {
        calendar.End(plan, round, end);
        accounts.All().FindAll(static player => player.IsAway).ForEach(guest => timetable.Set<VisitEnds>(guest.Id, end + s_grace));
    }
}
