using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Tournaments;

/// <summary>The points of those whom the server plays itself: what they do by their days, by the rules that hold for everybody. Nothing of it is stored.</summary>
internal sealed class Rivals(NeighbourList neighbours)
{
    /// <summary>How many of them take part, in percent.</summary>
    private const int TakePart = 70;

    // Most do a little less than on other days, few do much more: whoever plays for hours has somebody to race with.
    private const double LeastZeal = 0.3;
    private const double MostZeal = 4.5;

    /// <summary>For how many people one neighbour counts in a clash of servers, so that somebody who plays much is felt.</summary>
    private const int Crew = 12;

    public IEnumerable<(Player Player, double Points)> On(int instance, EventPlan plan, Round round, DateTime now) =>
        neighbours.From(instance).Select(player => (player, PointsOf(player, plan, round, now))).Where(static rival => rival.Item2 > 0);

    /// <summary>
    /// What a server's own people have gathered in a clash. Every server counts as if as many lived there, and a short clash is fought as hard as a long one.
    /// </summary>
    public double TogetherOn(int instance, EventPlan plan, Round round, DateTime now)
    {
        var people = neighbours.From(instance).ToList();
        var pace = plan.Lasts / (round.Closes - round.Starts);
        var (full, then) = (round with { Closes = round.Starts + plan.Lasts }, round.Starts + (now - round.Starts) * pace);
        return people.Count == 0 ? 0 : people.Sum(player => PointsOf(player, plan, full, then)) * Crew / people.Count;
    }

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
        var zeal = LeastZeal + (MostZeal - LeastZeal) * Math.Pow(mood / 100 % 1000 / 1000.0, 3);
        var level = neighbour.LevelAfter(to);
        return Math.Floor(zeal * plan.Rules.Sum(rule => rule.Worth(rule.For.Pace(neighbour, to) - rule.For.Pace(neighbour, from), level)));
    }
}
