using System.Collections.Generic;
using System.Linq;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Tournaments;

/// <summary>Which people take part in which round, with how many points, and what they have claimed.</summary>
internal sealed class Entries
{
    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly Timetable _timetable;
    private readonly AllianceBook _alliances;

    public Entries(Database database, ServerClock clock, Timetable timetable, AllianceBook alliances)
    {
        (_database, _clock, _timetable, _alliances) = (database, clock, timetable, alliances);
        _database.Table("event_entry (event text, round int, player text, points real, reached text, claimed int, primary key (event, round, player)) without rowid");
        _database.Table("event_share (event text, round int, player text, home int, alliance int, points real, reached text, primary key (event, round, player, home, alliance)) without rowid");
    }

    public Entry? Find(Player player, EventPlan plan, Round round) => _database.All(
        $"select player, points, reached, claimed from event_entry where event = {plan.Key} and round = {round.Number} and player = {player.Id}", Read).SingleOrDefault();

    public List<Entry> All(EventPlan plan, Round round) => _database.All(
        $"select player, points, reached, claimed from event_entry where event = {plan.Key} and round = {round.Number}", Read);

    /// <summary>Makes the player take part, once.</summary>
    public void Enter(Player player, EventPlan plan, Round round)
    {
        _database.Run($"""
            insert or ignore into event_entry (event, round, player, points, reached, claimed)
            values ({plan.Key}, {round.Number}, {player.Id}, 0, {WireTime.Write(_clock.Moment)}, {Entry.NothingClaimed})
            """);
        _timetable.SetUnlessPlanned<RoundExpires>(RoundExpires.Subject(plan, round), round.Expires);
    }

    /// <summary>Who has gathered what for which server and alliance. Whoever changes sides takes nothing along.</summary>
    public List<Share> Shares(EventPlan plan, Round round) => _database.All($"""
        select entry.player, coalesce(share.home, player.home), coalesce(share.alliance, member.alliance, 0), coalesce(share.points, entry.points), coalesce(share.reached, entry.reached)
        from event_entry entry join player on player.id = entry.player left join alliance_member member on member.player = entry.player
        left join event_share share on share.event = entry.event and share.round = entry.round and share.player = entry.player
        where entry.event = {plan.Key} and entry.round = {round.Number} and entry.points > 0
        """, static row => new Share(row.GetString(0), row.GetInt32(1), row.GetInt64(2), row.GetDouble(3), WireTime.Read(row.GetString(4))));

    public void AddPoints(Player player, EventPlan plan, Round round, double points)
    {
        var alliance = _alliances.MemberAt(player.Id)?.Alliance ?? 0;
        // What was gathered before shares were kept.
        _database.Run($"""
            insert into event_share (event, round, player, home, alliance, points, reached)
            select event, round, player, {player.Home}, {alliance}, points, reached from event_entry entry
            where event = {plan.Key} and round = {round.Number} and player = {player.Id} and points > 0
            and not exists (select * from event_share share where share.event = entry.event and share.round = entry.round and share.player = entry.player)
            """);
        _database.Run($"""
            insert into event_share (event, round, player, home, alliance, points, reached)
            values ({plan.Key}, {round.Number}, {player.Id}, {player.Home}, {alliance}, {points}, {WireTime.Write(_clock.Moment)})
            on conflict do update set points = points + excluded.points, reached = excluded.reached
            """);
        _database.Run($"""
            update event_entry set points = points + {points}, reached = {WireTime.Write(_clock.Moment)}
            where event = {plan.Key} and round = {round.Number} and player = {player.Id}
            """);
    }

    public void SetClaimed(Player player, EventPlan plan, Round round, int claimed) => _database.Run(
        $"update event_entry set claimed = {claimed} where event = {plan.Key} and round = {round.Number} and player = {player.Id}");

    public void Forget(EventPlan plan, Round round)
    {
        _database.Run($"delete from event_entry where event = {plan.Key} and round = {round.Number}");
        _database.Run($"delete from event_share where event = {plan.Key} and round = {round.Number}");
    }

    private static Entry Read(SqliteDataReader row) => new(row.GetString(0), row.GetDouble(1), WireTime.Read(row.GetString(2)), row.GetInt32(3));
}
