using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Missions;

/// <summary>Which missions each player has accepted, and how far each of them is.</summary>
internal sealed class MissionLog
{
    private readonly Database _database;

    public MissionLog(Database database)
    {
        _database = database;
        _database.Table(
            "mission (player text, id int, step int, counter int, history text, state int, began text, paid int, fleet int default -1, primary key (player, id)) without rowid",
            // "Special Delivery" had another step before its two raiders.
            $"update mission set step = 500601, history = case state when {(int)MissionState.ObjectivesComplete} then '500601' else '' end where step = 500602",
            // "Forty Years of Oil" ended before its duel. Whoever had done all is paid without one.
            $"update mission set step = 500503, history = history || ' 500503' where step = 500502 and state = {(int)MissionState.ObjectivesComplete}",
            // "All Clocks at Once" and "Delivered" began with their visit.
            $"update mission set step = 520102, history = history || ' 520102' where step = 520101 and state = {(int)MissionState.ObjectivesComplete}",
            $"update mission set step = 520902, history = history || ' 520902' where step = 520901 and state = {(int)MissionState.ObjectivesComplete}");
    }

    /// <summary>The missions that the player has accepted, in that order, with those that are paid.</summary>
    public List<Errand> Of(Player player) => _database.All($"select id, step, counter, history, state, began, paid, fleet from mission where player = {player.Id} order by began, id", Read);

    public Errand? Find(Player player, long mission) =>
        _database.All($"select id, step, counter, history, state, began, paid, fleet from mission where player = {player.Id} and id = {mission}", Read).SingleOrDefault();

    public void Store(Player player, Errand errand) => _database.Run($"""
        insert or replace into mission (player, id, step, counter, history, state, began, paid, fleet)
        values ({player.Id}, {errand.Mission}, {errand.Step}, {errand.Counter}, {string.Join(' ', errand.History)}, {(int)errand.State}, {WireTime.Write(errand.Began)}, {errand.IsPaid}, {errand.Fleet})
        """);

    private static Errand Read(SqliteDataReader row) => new(
        row.GetInt64(0), row.GetInt64(1), row.GetInt64(2),
        [.. row.GetString(3).Split(' ', System.StringSplitOptions.RemoveEmptyEntries).Select(step => long.Parse(step, CultureInfo.InvariantCulture))],
        (MissionState)row.GetInt32(4), WireTime.Read(row.GetString(5)), row.GetBoolean(6), row.GetInt64(7));
}
