using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Profiles;

/// <summary>What players have done so far, counted for their pages, and since when: rankings begin anew with each month.</summary>
internal sealed class Deeds
{
    public const string BattlesWon = "battles_won";
    public const string BattlesLost = "battles_lost";
    public const string HostilesBeaten = "hostiles_beaten";
    public const string FreightHome = "freight_home";

    /// <summary>Points for what the player has put into the bank of the alliance.</summary>
    public const string Given = "given";

    /// <summary>How strong the player is: no deed, but ranked like one.</summary>
    public const string Might = "military_might";

    /// <summary>What the player has won on the ladders. The client asks for it by this name.</summary>
    public const string ChallengeRank = "de842c4ebe5f52e385fa80c3bcaff7b6466b9a90";

    private readonly Database _database;
    private readonly ServerClock _clock;

    public Deeds(Database database, ServerClock clock)
    {
        (_database, _clock) = (database, clock);
        // "counted" is the day of the last change, in days since 1970; the amount was "before_day" when that day began, and "before_month" when its month did.
        _database.Table("deed (player text, name text, amount int, counted int default 0, before_day int default 0, before_month int default 0, primary key (player, name)) without rowid");
    }

    private static (int Day, int Month) DaysOf(DateTime time) => (DayOf(time), DayOf(time.AddDays(1 - time.Day)));

    public void Count(string player, string deed, long amount = 1)
    {
        var (moment, (day, month)) = (DayOf(_clock.Moment), DaysOf(_clock.Now));
        Count(player, deed, amount, moment < day ? amount : 0, moment < month ? amount : 0);
    }

    /// <param name="beforeDay">How much of it was done before today, while the server was down.</param>
    /// <param name="beforeMonth">How much before this month.</param>
    public void Count(string player, string deed, long amount, long beforeDay, long beforeMonth)
    {
        var (day, month) = DaysOf(_clock.Now);
        _database.Run($"""
            insert into deed (player, name, amount, counted, before_day, before_month) values ({player}, {deed}, {amount}, {day}, {beforeDay}, {beforeMonth})
            on conflict do update set
                before_month = case when counted < {month} then amount else before_month end + {beforeMonth},
                before_day = case when counted < {day} then amount else before_day end + {beforeDay},
                counted = {day}, amount = amount + {amount}
            """);
    }

    /// <summary>Sets what is measured and not counted, such as how strong somebody is.</summary>
    public void Measure(string player, string deed, long amount)
    {
        // Whoever only looks writes nothing.
        if (amount - Of(player, deed) is not 0 and var more)
        {
            Count(player, deed, more);
        }
    }

    /// <summary>Sets a deed of many players at once.</summary>
    public void Measure(IEnumerable<(string Player, long Amount)> players, string deed)
    {
        var known = _database.All($"select player, amount from deed where name = {deed}", row => (row.GetString(0), row.GetInt64(1))).ToDictionary();
        foreach (var (player, amount) in players.Where(player => player.Amount != known.GetValueOrDefault(player.Player)))
        {
            Count(player, deed, amount - known.GetValueOrDefault(player));
        }
    }

    /// <summary>Gives a player a past.</summary>
    public void Begin(string player, string deed, long amount, long beforeDay, long beforeMonth) => _database.Run($"""
        insert or replace into deed (player, name, amount, counted, before_day, before_month) values ({player}, {deed}, {amount}, {DayOf(_clock.Now)}, {beforeDay}, {beforeMonth})
        """);

    /// <summary>How much a player has done; 0 for a deed that never happened.</summary>
    public long Of(string player, string deed) => _database.One($"select amount from deed where player = {player} and name = {deed}", row => row.GetInt64(0));

    /// <summary>How much everybody has done now, and how much it was when the day began.</summary>
    /// <param name="isOfMonth">What was done before this month doesn't count.</param>
    public List<(string Player, long Now, long Before)> All(string deed, bool isOfMonth)
    {
        var (day, month) = DaysOf(_clock.Now);
        return _database.All($"select player, amount, counted, before_day, before_month from deed where name = {deed}", row =>
        {
            var (amount, counted) = (row.GetInt64(1), row.GetInt32(2));
            var (before, start) = (counted < day ? amount : row.GetInt64(3), !isOfMonth ? 0 : counted < month ? amount : row.GetInt64(4));
            return (row.GetString(0), amount - start, Math.Max(0, before - start));
        });
    }

    private static int DayOf(DateTime time) => (int)(time - DateTime.UnixEpoch).TotalDays;
}
