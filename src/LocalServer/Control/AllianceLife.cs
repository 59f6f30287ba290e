/*
 * Runs one alliance action for every player and prints a line for each. Run splits off the
 * action's name, Try turns a refusal into that player's line, and Do carries the action out.
 * Inviting, withdrawing and joining look an alliance up by its tag; the other actions need the
 * player's own alliance and, for asking, helping and giving, the players in it whom the server
 * plays. Words that make no sense throw a FormatException, which ends the whole command and not
 * just one player's line.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Control;

/// <summary>What others do to the players in alliances, now and on demand.</summary>
internal sealed class AllianceLife(
    AccountBook accounts, AllianceBook book, AllianceRules rules, Membership members, Invitations invitations, AllianceNews news, HelpDesk desk, Bank bank,
    JobBook jobs, ResourceStock stock, GamePush push) : Command
{
    /// <summary>
    /// The length given to a neighbour's building job, so that it is still running when others are
    /// to help with it.
    /// </summary>
    private const long LongJob = 3600;

    public override string Usage => "alliance invite|withdraw|join TAG, alliance kick|lead, alliance rank 0-4, alliance ask|help, alliance give RESOURCE TIMES"
        + " - to every player: from an alliance, from the player's own, or by a neighbour in it, who asks for help, helps, or gives to the bank";

    public override string Run(ReadOnlySpan<string> words)
    {
        // The first word is read before the rest is sliced: without words this throws the
        // IndexOutOfRangeException that ControlHandler answers with the usage line. The rest
        // becomes an array because a lambda can't capture a span.
        var (what, more) = (words[0], words[1..].ToArray());
        return string.Join('\n', accounts.People().Select(player => $"{player.Name}: {Try(player, what, more)}"));
    }

    /// <summary>
    /// Only a Refusal is caught, so one player whom the game turns down doesn't keep the others
    /// from their turn.
    /// </summary>
    private string Try(Player player, string what, string[] more)
    {
        try
        {
            return Do(player, what, more);
        }
        catch (Refusal refusal)
        {
            return refusal.Message;
        }
    }

    private string Do(Player player, string what, string[] more)
    {
        switch (what)
        {
            case "invite":
                invitations.Send(player.Id, Named(player, more[0]).Id);
                news.TellOfInvitation(player.Id, Named(player, more[0]).Id);
                return "invited";
            case "withdraw":
                invitations.Withdraw(player.Id, Named(player, more[0]).Id);
                return "not invited any more";
            case "join":
                // The check comes before the player leaves the old alliance, so a refusal here
                // leaves the membership as it was.
                members.CheckHasRoom(Named(player, more[0]));
                members.Vanish(player);
                members.Enter(player, Named(player, more[0]), rules.Newcomer);
                push.AskToSync(player.Id);
                return "a member";
        }

        var (member, alliance) = members.Own(player);
        // Members without an account are dropped, and so are real players: only those whom the
        // server plays may act for the command.
        var neighbours = book.Members(alliance.Id).Select(other => accounts.Find(other.Player)).OfType<Player>().Where(other => other.IsPlayedByServer).ToList();
        switch (what)
        {
            case "kick":
                // The news goes out before the membership ends, while the player still belongs to
                // the alliance.
                news.TellOfKick(alliance, player.Id);
                members.Vanish(player);
                return "out";
            case "rank":
                var rank = rules.RankAt(int.Parse(more[0], CultureInfo.InvariantCulture));
                book.SetRank(player.Id, rank);
                news.TellOfRank(alliance, player.Id, member.Rank, rank);
                return "has another rank";
            case "lead":
                // Whoever leads now steps down to the rank at 1 before the player is raised. In
                // this order a player who leads already ends as leader again; the other way round
                // he would be demoted.
                book.Members(alliance.Id).FindAll(other => other.Rank == rules.Leader).ForEach(other => book.SetRank(other.Player, rules.RankAt(1)));
                book.SetRank(player.Id, rules.Leader);
                news.TellOfLeader(alliance, player.Id);
                return "leads";
            case "ask":
                // A neighbour is free if none of his building jobs has time left, which also holds
                // if he has no jobs. One who has just asked is busy, so asking again picks the
                // next neighbour.
                return neighbours.Find(other => jobs.Of(other, JobType.StarbaseConstruction).TrueForAll(job => jobs.TimeLeft(job) == TimeSpan.Zero)) is { } free ? Ask(free) : "all have asked";
            case "help":
                // The search does the helping: each neighbour in turn tries all open jobs of this
                // player, and the first who helps with at least one ends it and is named.
                return neighbours.Find(other => desk.Open(alliance.Id).FindAll(job => job.UserId == player.Id && desk.TryHelp(other, alliance, job)).Count > 0)?.Name ?? "nobody can help";
            case "give":
                return neighbours.FirstOrDefault() is { } giver
                    ? Give(giver, alliance, long.Parse(more[0], CultureInfo.InvariantCulture), long.Parse(more[1], CultureInfo.InvariantCulture))
                    : "he is alone";
            default:
                throw new FormatException();
        }
    }

    /// <summary>
    /// Looks only among the alliances of the player's own instance; an unknown tag ends in the
    /// usage line.
    /// </summary>
    private Alliance Named(Player player, string tag) => book.All(player.Instance).Find(alliance => alliance.Tag == tag) ?? throw new FormatException();

    private string Ask(Player neighbour)
    {
        // Jobs whose time is up are finished first, so that the new job is the one found at index
        // 0 when help is asked for.
        jobs.Of(neighbour, JobType.StarbaseConstruction).ForEach(done => jobs.Finish(neighbour, done));
        jobs.Start(neighbour, new Job { Type = JobType.StarbaseConstruction, Tier = 1, StarbaseConstructionParams = new StarbaseConstructionParams { ModuleId = 0, Level = 1 } }, LongJob);
        desk.Ask(neighbour, jobs.Of(neighbour, JobType.StarbaseConstruction)[0].Uuid);
        return neighbour.Name + " asks for help";
    }

    private string Give(Player neighbour, Alliance alliance, long resource, long times)
    {
        // The amount is the cost of one contribution at the alliance's level, times the number
        // asked: a cost of 50 given 3 times makes 150. A resource that the level doesn't take
        // throws.
        var gift = new Dictionary<long, long> { [resource] = (rules.Level(alliance.Level).AllowedContributions.GetValueOrDefault(resource) ?? throw new FormatException()).Cost * times };
        // The neighbour is given exactly what he is about to contribute, so his own stock doesn't
        // limit the gift.
        stock.Give(neighbour, resource, gift[resource]);
        return $"{neighbour.Name} gives, and the level is {bank.Contribute(neighbour, gift).Level}";
    }
}
