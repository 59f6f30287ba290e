using System;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Neighbours;

/// <summary>The neighbours' alliances ask players who have none, each once: the open one soon, the others those who have got far enough.</summary>
internal sealed class Recruiters
{
    /// <summary>In which newcomers are left alone.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(12);

    private readonly Database _database;
    private readonly NeighbourList _list;
    private readonly AllianceBook _book;
    private readonly AllianceRules _rules;
    private readonly Membership _members;
    private readonly FirstAlliances _first;
    private readonly ProfileBook _profiles;
    private readonly Presence _presence;
    private readonly SmallTalk _talk;
    private readonly ServerClock _clock;

    public Recruiters(
        Database database, NeighbourList list, AllianceBook book, AllianceRules rules, Membership members, FirstAlliances first, ProfileBook profiles, Presence presence, SmallTalk talk,
        ServerClock clock)
    {
        (_database, _list, _book, _rules, _members, _first, _profiles, _presence, _talk, _clock) = (database, list, book, rules, members, first, profiles, presence, talk, clock);
        _database.Table("alliance_recruit (player text, alliance int, primary key (player, alliance)) without rowid");
    }

    public void LookAt(Player player)
    {
        if ((player.IsNewAt(_clock.Now) && _presence.StayOf(player) < s_patience) || _book.MemberAt(player.Id) != null)
        {
            return;
        }

        var level = _profiles.Of(player).Level;
        foreach (var alliance in _first.InvitingOn(player.Home, level).ToList())
        {
            if (_book.Count(alliance.Id) < _rules.Level(alliance.Level).MemberCap
                && _book.Members(alliance.Id).Find(member => member.Rank == _rules.Leader) is { } leads && _list.Find(leads.Player) is { } leader
                && _database.Run($"insert or ignore into alliance_recruit (player, alliance) values ({player.Id}, {alliance.Id})") == 1 && _members.TryInvite(leader, player.Id))
            {
                _talk.Say(leader, ChatMessage.PrivatePrefix + player.Id, "invites", player);
                return;
            }
        }
    }
}
