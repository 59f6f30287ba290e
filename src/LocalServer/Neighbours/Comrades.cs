/*
 * Lets the neighbours of an alliance act towards its other members, one round with each call of
 * LookAfter. A member counts as a neighbour if the NeighbourList finds him, and as one of the
 * people if not. Each round greets, promotes, helps, thanks and follows gifts, in that order.
 * Thank and Follow compare the present state with an Impression of the alliance, which is kept in
 * memory and begins with what is so at the first look. Greet keeps nothing and reads the chat
 * instead.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Factions;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Neighbours;

/// <summary>What neighbours do for the people in their alliance: they greet who is new, promote who has stayed, help who asks, thank who has helped, and give when others do.</summary>
internal sealed class Comrades(
    NeighbourList list, AllianceBook book, AllianceRules rules, Membership membership, Standings standings, HelpDesk desk, Treats treats, SmallTalk talk, ChatRooms rooms,
    AccountBook accounts, Timetable timetable, ServerClock clock, Random dice)
{
    /// <summary>
    /// The number of neighbours' lines naming a newcomer after which no more greetings come.
    /// </summary>
    private const int Greetings = 2;

    private static readonly TimeSpan s_isNew = TimeSpan.FromMinutes(30);
    private static readonly TimeSpan s_isGuest = TimeSpan.FromDays(3);
    private static readonly TimeSpan s_firstRequest = TimeSpan.FromMinutes(4);

    /// <summary>
    /// By alliance id. It isn't stored, so after a restart the first look sets a new starting
    /// point, and what happened in between gets no remark.
    /// </summary>
    private readonly Dictionary<long, Impression> _known = [];

    /// <summary>
    /// Find gives null for people, and OfType drops these, so an alliance without neighbours gives
    /// an empty list.
    /// </summary>
    public List<Player> Of(long alliance) => [.. book.Members(alliance).Select(member => list.Find(member.Player)).OfType<Player>()];

    public void LookAfter(Alliance alliance)
    {
        var members = book.Members(alliance.Id);
        List<Player> neighbours = [.. members.Select(member => list.Find(member.Player)).OfType<Player>()];
        // The steps below draw from this list; with none in it, Help would ask for element 0 of an
        // empty list and throw.
        if (neighbours.Count == 0)
        {
            return;
        }

        // Has an effect only if nothing of this kind is planned for the alliance yet, so calling
        // it in each round doesn't push the time back.
        timetable.SetUnlessPlanned<NeighbourSpeaksUp>(alliance.Id, clock.Now + s_firstRequest);
        treats.Expect(alliance);
        var people = members.FindAll(member => list.Find(member.Player) == null);
        Greet(alliance, neighbours, people);
        Promote(neighbours, people);
        Help(alliance, neighbours);
        Thank(alliance);
        Follow(alliance, neighbours, people);
    }

    // The chat itself remembers who was greeted.
    private void Greet(Alliance alliance, List<Player> neighbours, List<Member> people)
    {
        foreach (var member in people.Where(member => member.Joined > clock.Now - s_isNew))
        {
            var newcomer = accounts.Find(member.Player)!;
            // A line counts as a greeting if a neighbour wrote it in the alliance's channel since
            // the member joined and it holds the name in exactly this spelling.
            var greeters = rooms.Since(member.Joined).FindAll(line => line.Channel == alliance.Channel && list.Find(line.Sender) != null && line.Text.Contains(newcomer.Name, StringComparison.Ordinal))
                .ConvertAll(static line => line.Sender);
            // Each round adds at most one greeting per newcomer: with none so far it is "welcome",
            // with one it is "welcome_too" from somebody else, and with two there is no more.
            if (greeters.Count < Greetings && neighbours.FindAll(neighbour => !greeters.Contains(neighbour.Id)) is { Count: > 0 } others)
            {
                var leader = neighbours.Find(neighbour => book.MemberAt(neighbour.Id)?.Rank == rules.Leader);
                // The leader gets the first word in about half the cases, if a neighbour leads.
                // Otherwise SmallTalk chooses among those who haven't greeted yet.
                talk.TrySay(greeters.Count == 0 && leader != null && dice.Next(2) == 0 ? leader
                    : talk.Choose(others, newcomer), alliance, greeters.Count == 0 ? "welcome"
                    : "welcome_too", newcomer, matters: true);
            }
        }
    }

    /// <summary>Whoever has stayed for some days and has given something is no guest any more, and may spend what the alliance has. Where people lead, they decide whom they trust.</summary>
    private void Promote(List<Player> neighbours, List<Member> people)
    {
        // Promotions are made in the leader's name, so a neighbour must hold that rank.
        if (neighbours.Find(neighbour => book.MemberAt(neighbour.Id)?.Rank == rules.Leader) is not { } leader)
        {
            return;
        }

        // All three must hold: still a newcomer, joined more than three days ago, and a tier above
        // 0 with the alliance's faction.
        foreach (var member in people.Where(member => member.Rank == rules.Newcomer && member.Joined < clock.Now - s_isGuest
            && standings.TierOf(accounts.Find(member.Player)!, rules.Limits.AllianceFactionId) > 0))
        {
            membership.Promote(leader, member.Player, member.Rank);
        }
    }

    // Neighbours help one after the other, so that all have come within a minute or two.
    private void Help(Alliance alliance, List<Player> neighbours)
    {
        foreach (var job in desk.Open(alliance.Id).Where(job => list.Find(job.UserId) == null))
        {
            // One neighbour is drawn for each job and round. If TryHelp declines, nobody else is
            // tried until the next round.
            var helper = neighbours[dice.Next(neighbours.Count)];
            if (desk.TryHelp(helper, alliance, job))
            {
                book.See(helper.Id);
                talk.TrySay(helper, alliance, "on_it", accounts.Find(job.UserId));
            }
        }
    }

    private void Thank(Alliance alliance)
    {
        var impression = ImpressionOf(alliance);
        foreach (var job in desk.Open(alliance.Id))
        {
            // Add must stay last: it notes the pair and is false if the pair was there already, so
            // each helper is thanked once per job. Placed earlier, it would also note pairs that
            // get no thanks.
            foreach (var helper in desk.HelpersOf(job).Where(helper => list.Find(job.UserId) != null && list.Find(helper) == null && impression.Thanked.Add((job.Uuid, helper))))
            {
                talk.TrySay(list.Find(job.UserId)!, alliance, "thanks_for_help", accounts.Find(helper), matters: true);
            }
        }
    }

    /// <summary>Whoever gives isn't the only one for long, and a new level is noticed.</summary>
    private void Follow(Alliance alliance, List<Player> neighbours, List<Member> people)
    {
        var impression = ImpressionOf(alliance);
        var given = people.ToDictionary(member => member.Player, member => member.Points);
        // A new level goes before gifts. If the level rises from 3 to 4 and somebody's points from
        // 100 to 150 in the same round, only the level is mentioned, and the 150 is already the
        // new starting point.
        if (alliance.Level > impression.Level)
        {
            talk.TrySay(talk.Choose(neighbours), alliance, "level", matters: true);
        }
        else if (people.Find(member => member.Points > impression.Given.GetValueOrDefault(member.Player)) is { } giver)
        {
            // One neighbour answers per round, however many people have given. Only people's
            // points are compared, so this gift doesn't call forth another.
            var other = talk.Choose(neighbours);
            treats.Give(other, alliance);
            talk.TrySay(other, alliance, "gives_too", accounts.Find(giver.Player));
        }

        (impression.Level, impression.Given) = (alliance.Level, given);
    }

    // What was so when they first looked is no news.
    private Impression ImpressionOf(Alliance alliance)
    {
        if (!_known.TryGetValue(alliance.Id, out var impression))
        {
            // Takes in the present level, points and helpers, so the first round finds no rise and
            // thanks nobody for earlier help.
            impression = new Impression
            {
                Level = alliance.Level,
                Given = book.Members(alliance.Id).ToDictionary(member => member.Player, member => member.Points),
                Thanked = [.. desk.Open(alliance.Id).SelectMany(job => desk.HelpersOf(job).Select(helper => (job.Uuid, helper)))],
            };
            _known.Add(alliance.Id, impression);
        }

        return impression;
    }

    private sealed class Impression
    {
        public required int Level { get; set; }

        /// <summary>
        /// Points by player. Follow replaces the whole dictionary each round, so a gift is measured
        /// against the round before.
        /// </summary>
        public required Dictionary<string, long> Given { get; set; }

        public required HashSet<(string Job, string Helper)> Thanked { get; init; }
    }
}
