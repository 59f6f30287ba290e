using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Events;

/// <summary>The points of those whom the server plays itself: what they do by their days, by the rules that hold for everybody. Nothing of it is stored.</summary>
internal sealed class Rivals(NeighbourList neighbours)
{
    // In percent.
    private const int TakePart = 70;
    private const int LeastZeal = 40;
    private const int MostZeal = 160;

    public IEnumerable<(Player Player, double Points)> On(int instance, EventPlan plan, Round round, DateTime now) =>
        neighbours.On(instance).Select(player => (player, PointsOf(player, plan, round, now))).Where(static rival => rival.Item2 > 0);

    /// <summary>0 for whoever stays out of it.</summary>
    public double PointsOf(Player player, EventPlan plan, Round round, DateTime now)
    {
        var mood = (uint)KeyHash.Of($"{player.Id} {plan.Key} {round.Number}");
        if (mood % 100 >= TakePart || now <= round.Starts)
        {
            return 0;
        }

        var (neighbour, movedIn) = (neighbours.Of(player), WireTime.Read(player.Created));
        var (from, to) = ((round.Starts - movedIn).TotalDays, ((now < round.Closes ? now : round.Closes) - movedIn).TotalDays);
        var zeal = (LeastZeal + mood / 100 % (MostZeal - LeastZeal)) / 100.0;
        return Math.Floor(zeal * plan.Rules.Sum(rule => rule.Points * rule.For switch
        {
            Deed.Beaten when neighbour.LevelAfter(to) is var level && level >= rule.From => level * (neighbour.FightsAfter(to) - neighbour.FightsAfter(from)),
            Deed.Mined => neighbour.FreightAfter(to) - neighbour.FreightAfter(from),
            _ => 0,
        }));
    }
}
