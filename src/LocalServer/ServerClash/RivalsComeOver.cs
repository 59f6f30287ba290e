using System;
using System.Linq;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.ServerClash;

/// <summary>While servers clash, neighbours of the rival move in close to where people play, one after the other: whoever stays at home has somebody to fight, too.</summary>
internal sealed class RivalsComeOver(
    Clashes clashes, Worlds worlds, NeighbourList neighbours, Presence presence, ProfileBook profiles, Starbases starbases, StarMap map, Ships ships, Moves moves, SmallTalk talk, Timetable timetable,
    ServerClock clock, Random dice) : IDue
{
    private const int Most = 6;

    /// <summary>In lanes from the station of somebody who plays.</summary>
    private const int Farthest = 2;

    /// <summary>Nobody leaves before the people do.</summary>
    private static readonly TimeSpan s_stay = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(75);

    /// <param name="subject">The server that is visited.</param>
    /// <param name="due">Nobody makes up for visits that no one has seen.</param>
    public void FallDue(Subject subject, DateTime due)
    {
        var world = (int)subject.Id;
        var hosts = presence.People().FindAll(player => player.Instance == world && !player.IsAway);
        if (clashes.Current is not { } clash || worlds.RivalOf(world) is not { } rival || hosts.Count == 0)
        {
            return;
        }

        var guests = neighbours.From(rival).Where(player => player.Instance == world).ToList();
        if (guests.Count < Most)
        {
            var host = hosts[dice.Next(hosts.Count)];
            var near = map.Around(starbases.HomeSystem(host), Farthest).FindAll(star => !star.DeepSpace && starbases.HasRoomIn(world, star.Id));
            var guest = neighbours.From(rival).Where(player => !player.IsAway && neighbours.Of(player).Hulls.Count > 0).MinBy(player => Math.Abs(profiles.Of(player).Level - profiles.Of(host).Level));
            if (guest != null && near.Count > 0 && moves.TrySend(guest, world, near[dice.Next(near.Count)].Id))
            {
                timetable.Set<VisitEnds>(guest.Id, clash.Round.Closes + s_stay);
                ships.FleetsOf(guest).ForEach(fleet => timetable.Set<NeighbourDecides>(fleet, clock.Now.AddSeconds(5 + dice.Next(20))));
                if (guests.Count == 0 && neighbours.On(world).Where(player => !player.IsAway && neighbours.Of(player).Hulls.Count > 0).ToList() is { Count: > 0 } natives)
                {
                    talk.Say(talk.Choose(natives, host), ChatRooms.GeneralPrefix + subject, "rivals_come", guest);
                }
            }
        }

        timetable.Set<RivalsComeOver>(subject, clock.Now + s_pause);
    }
}
