using System.Linq;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Notifications;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Alliances;

/// <summary>Tells members what has happened in their alliance: the one whom it concerns, and those who are there.</summary>
internal sealed class AllianceNews(AllianceBook book, AllianceRules rules, Notices notices, GamePush push)
{
    public void TellOfInvitation(string player, long alliance) => notices.Tell(player, News(alliance, NotificationAllianceType.Invite, new()));

    public void TellOfRank(Alliance alliance, string player, long from, long to)
    {
        var hasRisen = rules.LevelOf(to) < rules.LevelOf(from);
        Tell(alliance, player, new() { ChangedUserId = player, OldRankId = from, NewRankId = to },
            hasRisen ? NotificationAllianceType.Promotion : NotificationAllianceType.Demotion,
            hasRisen ? NotificationAllianceType.MemberPromoted : NotificationAllianceType.MemberDemoted);
    }

    /// <summary>To be called while the player still is a member, as it tells the members.</summary>
    public void TellOfKick(Alliance alliance, string player) =>
        Tell(alliance, player, new() { ChangedUserId = player }, NotificationAllianceType.Kicked, NotificationAllianceType.MemberKicked, stays: true);

    public void TellOfLeader(Alliance alliance, string player) =>
        Tell(alliance, player, new() { ChangedUserId = player, NewRankId = rules.Leader }, NotificationAllianceType.NewLeader, NotificationAllianceType.LeadershipTransferred);

    /// <summary>Tells all members who are in the game, but one.</summary>
    public void TellOthers(long alliance, string butNot, Notification notice) => book.Members(alliance)
        .Where(member => member.Player != butNot && push.Hears(member.Player)).ToList().ForEach(member => notices.Tell(member.Player, notice));

    public static Notification News(long alliance, NotificationAllianceType what, Notification.Types.AllianceParams about)
    {
        about = about.Clone();
        (about.AllianceId, about.AllianceNotificationType) = (alliance, what);
        return new Notification { ProducerType = NotificationProducerType.Alliance, AllianceParams = about };
    }

    private void Tell(Alliance alliance, string player, Notification.Types.AllianceParams about, NotificationAllianceType toHim, NotificationAllianceType toOthers, bool stays = false)
    {
        notices.Tell(player, News(alliance.Id, toHim, about), stays);
        TellOthers(alliance.Id, player, News(alliance.Id, toOthers, about));
    }
}
