/*
 * Keeps one database row per player, event and round, with points, the time they were reached and
 * what has been claimed. A row means that the player takes part: Enter makes it, AddPoints and
 * SetClaimed change only a row that exists, and Forget removes those of a whole round. Times are
 * stored as text through WireTime and read back the same way.
 */
using System.Collections.Generic;
using System.Linq;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Events;

/// <summary>Which people take part in which round, with how many points, and what they have claimed.</summary>
internal sealed class Entries
{
    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly Timetable _timetable;

    public Entries(Database database, ServerClock clock, Timetable timetable)
    {
        (_database, _clock, _timetable) = (database, clock, timetable);
        // The key allows one row per player and round, on which Find and Enter rely. Without a
        // rowid SQLite stores rows in key order, so those of one round lie together.
        _database.Table("event_entry (event text, round int, player text, points real, reached text, claimed int, primary key (event, round, player)) without rowid");
    }

    /// <summary>
    /// Null when he doesn't take part.
    /// </summary>
    public Entry? Find(Player player, EventPlan plan, Round round) => _database.All(
        $"select player, points, reached, claimed from event_entry where event = {plan.Key} and round = {round.Number} and player = {player.Id}", Read).SingleOrDefault();

    public List<Entry> All(EventPlan plan, Round round) => _database.All(
        $"select player, points, reached, claimed from event_entry where event = {plan.Key} and round = {round.Number}", Read);

    /// <summary>Makes him take part, if he doesn't yet.</summary>
    public void Enter(Player player, EventPlan plan, Round round)
    {
        // A second call leaves the row alone, so points, time and claims survive.
        _database.Run($"""
            insert or ignore into event_entry (event, round, player, points, reached, claimed)
            values ({plan.Key}, {round.Number}, {player.Id}, 0, {WireTime.Write(_clock.Now)}, {Entry.NothingClaimed})
            """);
        // The first entry plans the round's expiry; later ones find it planned already.
        _timetable.SetUnlessPlanned<RoundExpires>(RoundExpires.Subject(plan, round), round.Expires);
    }

    /// <summary>
    /// The time moves with each gain, and among equal points the ranking puts the earlier one
    /// first. Without a row nothing happens, so callers enter the player before.
    /// </summary>
    public void AddPoints(Player player, EventPlan plan, Round round, double points) => _database.Run($"""
        update event_entry set points = points + {points}, reached = {WireTime.Write(_clock.Now)}
        where event = {plan.Key} and round = {round.Number} and player = {player.Id}
        """);

    /// <summary>
    /// Replaces the stored value and doesn't add to it.
    /// </summary>
    public void SetClaimed(Player player, EventPlan plan, Round round, int claimed) => _database.Run(
        $"update event_entry set claimed = {claimed} where event = {plan.Key} and round = {round.Number} and player = {player.Id}");

    public void Forget(EventPlan plan, Round round) => _database.Run($"delete from event_entry where event = {plan.Key} and round = {round.Number}");

    /// <summary>
    /// Reads by position, so both selects above must keep this order of columns.
    /// </summary>
    private static Entry Read(SqliteDataReader row) => new(row.GetString(0), row.GetDouble(1), WireTime.Read(row.GetString(2)), row.GetInt32(3));
}
