using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Whoever has moved to another server hears soon that somebody lives there.</summary>
internal sealed class NewcomerIsGreeted(AccountBook accounts, NeighbourList list, Presence presence, SmallTalk talk, Timetable timetable, ServerClock clock) : IDue, IMoveFollower
{
    private static readonly TimeSpan s_settled = TimeSpan.FromSeconds(25);

    public void HasMoved(Player before, Player after)
    {
        if (!after.IsAway && after.Home != before.Home)
        {
            timetable.Set<NewcomerIsGreeted>(after.Id, clock.Now + s_settled);
        }
    }

    public void FallDue(Subject subject, DateTime due)
    {
        if (presence.IsHere(subject) && accounts.Find(subject) is { } newcomer && list.On(newcomer.Instance).Where(neighbour => list.Of(neighbour).Hulls.Count > 0).ToList() is { Count: > 0 } around)
        {
            talk.Say(talk.Choose(around, newcomer), ChatRooms.GeneralPrefix + newcomer.Instance.ToString(CultureInfo.InvariantCulture), "arrives", newcomer);
        }
    }
}
