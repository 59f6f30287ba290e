using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Neighbours;

/// <summary>The gifts of neighbours to the bank of an alliance that has people in it.</summary>
internal sealed class Treats(AllianceRules rules, Bank bank, ResourceStock stock, Timetable timetable, ServerClock clock)
{
    /// <summary>First the people themselves can lift it to its next level.</summary>
    private static readonly TimeSpan s_first = TimeSpan.FromHours(2);

    public void Expect(Alliance alliance) => timetable.SetUnlessPlanned<NeighbourGives>(alliance.Id, clock.Now + s_first);

    /// <summary>The neighbour gives the middle one of the offers, from what was mined meanwhile.</summary>
    public void Give(Player neighbour, Alliance alliance)
    {
        var offers = rules.Level(alliance.Level).AllowedContributions.OrderBy(offer => offer.Value.PointsGained).ToList();
        var (resource, offer) = offers[offers.Count / 2];
        stock.Give(neighbour, resource, offer.Cost);
        bank.Contribute(neighbour, new Dictionary<long, long> { [resource] = offer.Cost });
    }
}
