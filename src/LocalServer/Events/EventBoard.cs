using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Events;

/// <summary>Who is how far ahead in a round.</summary>
internal sealed class EventBoard(Entries entries, Rivals rivals, AccountBook accounts, AllianceBook alliances, Worlds worlds, ServerClock clock)
{
    /// <summary>Everybody with points on a server, the best first.</summary>
    public List<Standing> Of(EventPlan plan, Round round, int instance)
    {
        if (plan.IsClash)
        {
            return ServersIn(plan, round, instance);
        }

        var rows = PeopleIn(plan, round, instance);
        return Rank(!plan.IsForAlliances ? rows : rows.Select(row => (row, Alliance: alliances.MemberAt(row.Id)?.Alliance)).Where(static member => member.Alliance != null).GroupBy(static member => member.Alliance)
            .Select(static members => (members.Key!.Value.ToString(CultureInfo.InvariantCulture), members.Sum(static member => member.row.Points), members.Max(static member => member.row.Reached))), instance);
    }

    /// <summary>The members of one alliance among themselves.</summary>
    public List<Standing> MembersOf(EventPlan plan, Round round, int instance, long alliance) =>
        Rank(PeopleIn(plan, round, instance).Where(row => alliances.MemberAt(row.Id)?.Alliance == alliance), instance);

    /// <summary>The row of a player, or of his alliance. Whoever has no points has no place.</summary>
    public Standing RowOf(Player player, EventPlan plan, Round round)
    {
        var id = plan.IsClash ? Text(player.Home) : plan.IsForAlliances ? alliances.MemberAt(player.Id)?.Alliance.ToString(CultureInfo.InvariantCulture) ?? "" : player.Id;
        return Of(plan, round, player.Home).Find(row => row.Id == id) ?? new Standing(id, player.Home, 0, 0);
    }

    private static List<Standing> Rank(IEnumerable<(string Id, double Points, DateTime Reached)> rows, int instance) =>
        [.. rows.OrderByDescending(static row => Math.Floor(row.Points)).ThenBy(static row => row.Reached).ThenBy(static row => row.Id, StringComparer.Ordinal)
            .Select((row, place) => new Standing(row.Id, instance, place + 1, Math.Floor(row.Points)))];

    private static string Text(int world) => world.ToString(CultureInfo.InvariantCulture);

    /// <summary>A server and its rival. Both are first while they are equal.</summary>
    private List<Standing> ServersIn(EventPlan plan, Round round, int home)
    {
        var sides = new[] { home, worlds.RivalOf(home) }.OfType<int>().Select(world =>
            (World: world, Points: Math.Floor(PeopleIn(plan, round, world).Sum(static row => row.Points) + rivals.TogetherOn(world, plan, round, clock.Now < round.Closes ? clock.Now : round.Closes)))).ToList();
        return [.. sides.OrderByDescending(static side => side.Points).Select(side => new Standing(Text(side.World), side.World, sides.Count(other => other.Points > side.Points) + 1, side.Points))];
    }

    // Only the events that everybody sees have a ranking; the others are each player's own.
    private IEnumerable<(string Id, double Points, DateTime Reached)> PeopleIn(EventPlan plan, Round round, int instance) =>
        entries.All(plan, round).Where(entry => entry.Points > 0 && accounts.Find(entry.Player)?.Home == instance).Select(static entry => (entry.Player, entry.Points, entry.Reached))
            .Concat(plan.Category != EventCategories.Standard ? [] : rivals.On(instance, plan, round, clock.Now).Select(rival => (rival.Player.Id, rival.Points, round.Starts)));
}
