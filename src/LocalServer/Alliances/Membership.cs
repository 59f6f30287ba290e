using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Alliances;

/// <summary>
/// How players found alliances, come into them, rise and go. Whoever acts is the one who is signed in, or somebody whom the server plays: the same rules hold for all.
/// </summary>
internal sealed class Membership(
    Components components, AllianceBook book, AllianceRules rules, AllianceWords words, Invitations invitations, Diplomacy diplomacy, AllianceNews news, ChatRooms rooms, AccountBook accounts, ProfileBook profiles,
    ResourceStock stock, ActiveBuffs buffs, LookAlikes looks)
{
    // Asked for late: some of them need to know who is a member.
    private List<IPartingFollower>? _followers;

    public Alliance Found(Player founder, Charter charter)
    {
        CheckIsFree(founder);
        var alliance = charter.Fill(new Alliance(0, founder.Home, "", "", "", "", 0, IsPublic: false, Level: 1), book, rules, words, looks);
        if (profiles.Of(founder).Level < rules.Limits.CreationMinimumLevel)
        {
            throw AllianceRefused.TooYoung();
        }

        if (!stock.TryPay(founder, rules.Limits.CreationCost))
        {
            throw AllianceRefused.CantPayFoundation();
        }

        alliance = book.Add(alliance);
        Enter(founder, alliance, rules.Leader);
        return alliance;
    }

    public Alliance Change(Player player, Charter charter)
    {
        var alliance = charter.Fill(Own(player, Right.ChangeSettings).Alliance, book, rules, words, looks);
        book.Store(alliance);
        return alliance;
    }

    public Alliance Join(Player player, long id)
    {
        CheckIsFree(player);
        var alliance = book.Find(id) is { } found && found.Instance == player.Home ? found : throw AllianceRefused.Gone();
        if (!alliance.IsPublic && !invitations.Of(player.Id).Contains(id))
        {
            throw AllianceRefused.ByInvitation();
        }

        CheckHasRoom(alliance);
        Enter(player, alliance, rules.Newcomer);
        return alliance;
    }

    public void CheckHasRoom(Alliance alliance)
    {
        if (book.Count(alliance.Id) >= rules.Level(alliance.Level).MemberCap)
        {
            throw AllianceRefused.Full();
        }
    }

    /// <summary>Invites a player. False when there is no such player, when they have an alliance, and when this one has invited as many as it can.</summary>
    public bool TryInvite(Player player, string other)
    {
        var (_, alliance) = Own(player, Right.CanInvite);
        if (accounts.Find(other) is not { } guest || guest.Home != alliance.Instance || book.MemberAt(other) != null || invitations.Open(alliance.Id) >= rules.Limits.PendingInviteLimit)
        {
            return false;
        }

        if (!invitations.Of(other).Contains(alliance.Id))
        {
            invitations.Send(other, alliance.Id);
            news.TellOfInvitation(other, alliance.Id);
        }

        return true;
    }

    /// <summary>Lets a player in without a question.</summary>
    public void Enter(Player player, Alliance alliance, long rank)
    {
        buffs.Change(player, () => book.Enter(player, alliance, rank));
        invitations.Forget(player.Id);
    }

    /// <summary>Takes a member out. The last one ends the alliance.</summary>
    public void Leave(Player player)
    {
        var (member, alliance) = Own(player);
        if (member.Rank == rules.Leader && book.Count(alliance.Id) > 1)
        {
            throw AllianceRefused.NeedsLeader();
        }

        Remove(player, alliance);
    }

    /// <summary>Takes out a player who is gone for good. When that was the leader, the one who comes next leads.</summary>
    public void Vanish(Player player)
    {
        invitations.Forget(player.Id);
        if (book.MemberAt(player.Id) is { } member && book.Find(member.Alliance) is { } alliance)
        {
            Remove(player, alliance);
            if (member.Rank == rules.Leader && book.Members(alliance.Id).OrderBy(other => rules.LevelOf(other.Rank)).FirstOrDefault() is { } next)
            {
                book.SetRank(next.Player, rules.Leader);
                news.TellOfLeader(alliance, next.Player);
            }
        }
    }

    public void Kick(Player player, string other)
    {
        var (_, alliance) = Own(player, Right.RemoveUser);
        _ = Subject(player, other);
        news.TellOfKick(alliance, other);
        Remove(accounts.Find(other)!, alliance);
    }

    /// <returns>The rank that the promoted member has now.</returns>
    /// <param name="player">Who promotes.</param>
    /// <param name="other">Who is promoted.</param>
    /// <param name="from">The rank that was shown to whoever promotes: a member who has another one by now keeps that.</param>
    public long Promote(Player player, string other, long from) => Move(player, other, from, Right.Promote, -1);

    /// <inheritdoc cref="Promote"/>
    public long Demote(Player player, string other, long from) => Move(player, other, from, Right.Demote, 1);

    public void HandOver(Player player, string other)
    {
        var (member, alliance) = Own(player, Right.TransferLeader);
        _ = member.Rank == rules.Leader ? Subject(player, other) : throw AllianceRefused.NotAllowed();
        book.SetRank(player.Id, rules.RankAt(1));
        book.SetRank(other, rules.Leader);
        news.TellOfLeader(alliance, other);
    }

    /// <summary>The player's membership, when its rank allows this.</summary>
    public (Member Member, Alliance Alliance) Own(Player player, Right? right = null)
    {
        var member = book.MemberAt(player.Id) ?? throw AllianceRefused.NoMember();
        return right is { } needed && !rules.Allows(member.Rank, needed) ? throw AllianceRefused.NotAllowed() : (member, book.Find(member.Alliance)!);
    }

    private void CheckIsFree(Player player)
    {
        if (book.MemberAt(player.Id) != null)
        {
            throw AllianceRefused.TakenAlready();
        }
    }

    /// <summary>Another member whom the player outranks or equals.</summary>
    private Member Subject(Player player, string other)
    {
        var own = book.MemberAt(player.Id)!;
        if (other == player.Id || book.MemberAt(other) is not { } member || member.Alliance != own.Alliance)
        {
            throw AllianceRefused.NoMember();
        }

        return rules.LevelOf(member.Rank) >= rules.LevelOf(own.Rank) ? member : throw AllianceRefused.NotAllowed();
    }

    private long Move(Player player, string other, long from, Right right, int step)
    {
        var (own, alliance) = Own(player, right);
        var member = Subject(player, other);
        if (member.Rank != from)
        {
            return member.Rank;
        }

        // The leader alone names a leader, and nobody raises others above themselves.
        var level = rules.LevelOf(member.Rank) + step;
        if (level < Math.Max(1, rules.LevelOf(own.Rank)) || level > rules.LevelOf(rules.Newcomer))
        {
            throw AllianceRefused.NotAllowed();
        }

        var rank = rules.RankAt(level);
        book.SetRank(other, rank);
        news.TellOfRank(alliance, other, member.Rank, rank);
        return rank;
    }

    private void Remove(Player player, Alliance alliance)
    {
        _followers ??= components.All<IPartingFollower>();
        _followers.ForEach(follower => follower.IsLeaving(player, alliance));
        buffs.Change(player, () => book.Leave(player.Id));
        rooms.Leave(player, alliance.Channel);
        _followers.ForEach(follower => follower.HasLeft(player, alliance));
        if (book.Count(alliance.Id) == 0)
        {
            invitations.Withdraw(alliance.Id);
            diplomacy.Forget(alliance.Id);
            book.Remove(alliance);
        }
    }
}
