using System;
using System.Linq;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Neighbours;

/// <summary>
/// A neighbour puts something into the bank, also while the people of the alliance are away: it gets on by some levels in the first week. Now and then one buys a
/// crate for all.
/// </summary>
internal sealed class NeighbourGives(NeighbourList list, AllianceBook book, Comrades comrades, Treats treats, Presents presents, Timetable timetable, ServerClock clock, Random dice) : IDue
{
    private static readonly TimeSpan s_pause = TimeSpan.FromMinutes(100);

    /// <summary>Once a day.</summary>
    private const int GiftsForACrate = 14;

    private const int SupplyCrate = 1;

    /// <summary>Whoever comes back after a year finds no other world.</summary>
    private static readonly TimeSpan s_longestAbsence = TimeSpan.FromDays(14);

    public void FallDue(Subject subject, DateTime due)
    {
        var neighbours = comrades.Of(subject.Id);
        if (neighbours.Count > 0 && book.Of(neighbours[0].Id) is { } alliance && book.Members(alliance.Id).Exists(member => list.Find(member.Player) == null))
        {
            var neighbour = neighbours[dice.Next(neighbours.Count)];
            treats.Give(neighbour, alliance);
            if (dice.Next(GiftsForACrate) == 0)
            {
                presents.Give(neighbour, SupplyCrate, 1);
            }

            timetable.Set<NeighbourGives>(subject, new[] { due, clock.Now - s_longestAbsence }.Max() + s_pause);
        }
    }
}
