using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Tournaments;

/// <summary>The ranking of a round: who is how far ahead.</summary>
internal sealed class EventBoard(Entries entries, Rivals rivals, AllianceBook alliances, Worlds worlds, ServerClock clock)
{
    /// <summary>Everybody with points on a server, the best first.</summary>
    public List<Standing> Of(EventPlan plan, Round round, int instance) => plan.IsClash ? ServersIn(plan, round, instance)
        : plan.IsForAlliances ? Rank(SharesIn(plan, round, instance).Where(static share => share.Alliance != 0).GroupBy(static share => share.Alliance)
            .Select(static members => (members.Key.ToString(CultureInfo.InvariantCulture), members.Sum(static share => share.Points), members.Max(static share => share.Reached))), instance)
        : Rank(PeopleIn(plan, round, instance), instance);

    /// <summary>The ranking among those who gathered for one alliance.</summary>
    public List<Standing> MembersOf(EventPlan plan, Round round, int instance, long alliance) =>
        Rank(SharesIn(plan, round, instance).Where(share => share.Alliance == alliance).Select(static share => (share.Player, share.Points, share.Reached)), instance);

    /// <summary>
    /// The row of a player, or of the alliance or server for which the player has gathered most: joining the winners makes nobody one of them. Whoever has no points has no place.
    /// </summary>
    public Standing RowOf(Player player, EventPlan plan, Round round)
    {
        var side = SideOf(player, plan, round);
        var home = side?.Home ?? player.Home;
        var id = plan.IsClash ? Text(home) : plan.IsForAlliances ? (side?.Alliance ?? alliances.MemberAt(player.Id)?.Alliance)?.ToString(CultureInfo.InvariantCulture) ?? "" : player.Id;
        return Of(plan, round, home).Find(row => row.Id == id) ?? new Standing(id, home, 0, 0);
    }

    /// <summary>Whether the player has done something for their row.</summary>
    public bool HasGathered(Player player, EventPlan plan, Round round) => SideOf(player, plan, round) != null;

    private Share? SideOf(Player player, EventPlan plan, Round round) =>
        entries.Shares(plan, round).Where(share => share.Player == player.Id && (share.Alliance != 0 || !plan.IsForAlliances)).MaxBy(static share => share.Points);

    private static List<Standing> Rank(IEnumerable<(string Id, double Points, DateTime Reached)> rows, int instance) =>
        [.. rows.OrderByDescending(static row => Math.Floor(row.Points)).ThenBy(static row => row.Reached).ThenBy(static row => row.Id, StringComparer.Ordinal)
            .Select((row, place) => new Standing(row.Id, instance, place + 1, Math.Floor(row.Points)))];

    private static string Text(int world) => world.ToString(CultureInfo.InvariantCulture);

    /// <summary>A server and its rival. Both are first while they are equal.</summary>
    private List<Standing> ServersIn(EventPlan plan, Round round, int home)
    {
        var sides = new[] { home, worlds.RivalOf(home) }.OfType<int>().Select(world =>
            (World: world, Points: Math.Floor(SharesIn(plan, round, world)
                .Sum(static share => share.Points) + rivals.TogetherOn(world, plan, round, clock.Now < round.Closes ? clock.Now : round.Closes)))).ToList();
        return [.. sides.OrderByDescending(static side => side.Points).Select(side => new Standing(Text(side.World), side.World, sides.Count(other => other.Points > side.Points) + 1, side.Points))];
    }

    // A person's own points stay together: whoever has moved stands where they have gathered most.
    private IEnumerable<(string Id, double Points, DateTime Reached)> PeopleIn(EventPlan plan, Round round, int instance) =>
        entries.Shares(plan, round).Concat(RivalsIn(plan, round, instance)).GroupBy(static share => share.Player).Where(shares => shares.MaxBy(static share => share.Points)!.Home == instance)
            .Select(static shares => (shares.Key, shares.Sum(static share => share.Points), shares.Max(static share => share.Reached)));

    private IEnumerable<Share> SharesIn(EventPlan plan, Round round, int instance) =>
        entries.Shares(plan, round).Where(share => share.Home == instance).Concat(RivalsIn(plan, round, instance));

    // Only the events that everybody sees have a ranking; the others are each player's own.
    private IEnumerable<Share> RivalsIn(EventPlan plan, Round round, int instance) => plan.Category != EventCategories.Standard ? []
        : rivals.On(instance, plan, round, clock.Now).Select(rival => new Share(rival.Player.Id, instance, alliances.MemberAt(rival.Player.Id)?.Alliance ?? 0, rival.Points, round.Starts));
}
