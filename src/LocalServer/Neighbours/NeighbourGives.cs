using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Neighbours;

/// <summary>A neighbour puts something into the bank, also while the people of the alliance are away: it gets on by some levels in the first week.</summary>
internal sealed class NeighbourGives(NeighbourList list, AllianceBook book, Comrades comrades, Treats treats, Timetable timetable, ServerClock clock, Random dice) : IDue
{
    private static readonly TimeSpan s_pause = TimeSpan.FromMinutes(100);

    /// <summary>Whoever comes back after a year finds no other world.</summary>
    private static readonly TimeSpan s_longestAbsence = TimeSpan.FromDays(4);

    public void FallDue(string subject, DateTime due)
    {
        var neighbours = comrades.Of(long.Parse(subject, CultureInfo.InvariantCulture));
        if (neighbours.Count > 0 && book.Of(neighbours[0].Id) is { } alliance && book.Members(alliance.Id).Exists(member => list.Find(member.Player) == null))
        {
            treats.Give(neighbours[dice.Next(neighbours.Count)], alliance);
            timetable.Set<NeighbourGives>(subject, new[] { due, clock.Now - s_longestAbsence }.Max() + s_pause);
        }
    }
}
