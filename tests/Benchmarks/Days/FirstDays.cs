/*
 * Plays the first days of a casual and of a keen player side by side, each with a Commander and so
 * a server of its own, and returns a table for each. Live fills every day with sittings and
 * pauses, then lets Describe close the day and turn it into a row. When all days are played, it
 * fits the columns to their widest cells and adds the lines of Sum, which judges the whole run by
 * the news of each day.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.People;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Starbase;

namespace Orvex.Benchmarks.Days;

/// <summary>
/// How players get on in their first week, or in as many days as ORVEX_DAYS says: one who plays half an hour a day, and one who plays four times as long.
/// Income is in what it is worth of the commonest material.
/// </summary>
public sealed class FirstDays : IMeasurement
{
    static readonly TimeSpan s_sitting = TimeSpan.FromMinutes(30);
    static readonly TimeSpan s_pause = TimeSpan.FromHours(3.5);

    /// <summary>Until then each day brings something anyway.</summary>
    const int Settled = 9;

    /// <summary>
    /// Seven unless the variable is set. Text that is no whole number throws, and the number must
    /// be at least 1, because Live takes the headings from the first day.
    /// </summary>
    static int Days => int.Parse(Environment.GetEnvironmentVariable("ORVEX_DAYS") ?? "7", CultureInfo.InvariantCulture);

    public string Name => $"first {Days} days of a player";

    // Each on a thread of its own, where nothing else has a context that a server could wait for.
    public string Measure() => "\n" + string.Join('\n', Task.WhenAll(
        Task.Run(static () => Live("casual, half an hour a day", 1)),
        Task.Run(static () => Live("keen, two hours a day", 4))).GetAwaiter().GetResult());

    static string Live(string name, int sittings)
    {
        // Stays open until the whole text is made, since Sum still asks its server after the last
        // day.
        using var commander = new Commander();
        var days = new List<(string Head, string Text)[]>();
        var news = new List<IReadOnlyList<string>>();
        while (days.Count < Days)
        {
            for (int sitting = 1; sitting <= sittings; sitting++)
            {
                commander.Play(s_sitting);
                // The rest after the last sitting fills the day up to 24 hours. With four sittings
                // that is 24 - 4 * 0.5 - 3 * 3.5 = 11.5 hours, with one it is 23.5.
                commander.Rest(sitting < sittings ? s_pause : TimeSpan.FromDays(1) - s_sitting * sittings - s_pause * (sittings - 1));
            }

            // Has to come before Describe, which ends the day and leaves an empty one in its
            // place.
            news.Add(commander.Day.News);
            days.Add([("day", Text(days.Count + 1)), .. Describe(commander, s_sitting.TotalHours * sittings)]);
        }

        // Cells are matched by their index in the first row, so each day must have the same
        // columns in the same order.
        var widths = days[0].Select((column, index) => days.Max(day => Math.Max(column.Head.Length, day[index].Text.Length))).ToList();
        // The later Prepend goes further up: first the name, then the headings, the days and the
        // summary.
        return string.Join('\n', days.Select(day => Line(day.Select(static column => column.Text))).Prepend(Line(days[0].Select(static column => column.Head))).Prepend(name).Append(Sum(commander, news))) + "\n";

        // The last column holds the news, which may be long, and gets no padding.
        string Line(IEnumerable<string> cells) => string.Join("  ", cells.Select((cell, index) => index < widths.Count - 1 ? cell.PadLeft(widths[index]) : cell));
    }

    /// <summary>
    /// Runs only while it is enumerated, and that ends the commander's day. Enumerate it once a
    /// day, as the spread in Live does.
    /// </summary>
    static IEnumerable<(string Head, string Text)> Describe(Commander commander, double hours)
    {
        var (ships, specs, deeds) = (commander.Get<Ships>(), commander.Get<ShipSpecs>(), commander.Get<Deeds>());
        // Damage is set to 0 so that strength and odds tell what the ship can do when whole. There
        // must be a fleet whose first ship is no miner.
        var best = ships.FleetsOf(commander.Player).Select(fleet => ships.In(fleet)[0] with { Damage = 0, ShieldDamage = 0 })
            .Where(ship => !Flights.IsMiner(specs.Of(ship))).MaxBy(ship => specs.Of(ship).Strength)!;
        // The order by level matters for both limits below. With odds of 6, 3 and 2 at levels 1, 2
        // and 3, the danger-free part ends at 2, even if a star of level 4 has better odds again.
        var stars = Flights.Reach(commander, best.Fleet, specs.Of(best), Flights.AnyTime)
            .Select(star => (star.Star.Level, Odds: Flights.OddsAt(commander, best, star.Star))).OrderBy(static star => star.Level).ToList();
        var day = commander.EndDay();
        double flying = day.Income.GetValueOrDefault(Source.Flying);
        long flown = day.Experience.GetValueOrDefault(Source.Flying);

        yield return ("level", Text(commander.Level));
        yield return ("station", Text(commander.Get<StarbaseModules>().LevelOf(commander.Player, Wishes.Operations)));
        yield return ("best ship", $"{commander.Get<StaticTables>().Get<StaticSyncHullSpecsResponse>().HullSpecs[best.Hull].Name} {best.Tier}.{best.Level}");
        yield return ("strength", Text(specs.Of(best).Strength));
        foreach (var source in Enum.GetValues<Source>())
            yield return ($"{source}".ToLowerInvariant(), Text(day.Income.GetValueOrDefault(source)));
        // Divides by the hours at play, not by the whole day, although what comes home during the
        // pauses counts as flying too. 6,000 in half an hour of play shows as 12,000.
        yield return ("an hour's flying", Text(flying / hours));
        yield return ("experience from flying", Text(flown));
        // Whatever didn't come under Flying, so crates and events are in it as well as the
        // station.
        yield return ("from building", Text(day.Experience.Values.Sum() - flown));
        yield return ("won", Text(deeds.Of(commander.Player.Id, Deeds.BattlesWon)));
        yield return ("lost", Text(deeds.Of(commander.Player.Id, Deeds.BattlesLost)));

        // By the strongest that lurk there.
        yield return ("no danger up to", Text(stars.TakeWhile(static star => star.Odds > Flights.NoDanger).LastOrDefault().Level));
        // When no star is below even odds, Find returns a default with level 0, which the pattern
        // tells apart from a real find.
        yield return ("too hard from", stars.Find(static star => star.Odds < Flights.Even) is { Level: > 0 and var level } ? Text(level) : "nowhere");
        yield return ("repairs", Text(day.Repairs));
        yield return ("armadas", Text(day.Armadas));

        yield return ("Ironvar", Text(commander.Owned(2)));
        yield return ("Crovanite", Text(commander.Owned(3)));
        yield return ("Vethrium", Text(commander.Owned(4)));
        yield return ("mission", string.Join(' ', commander.Get<MissionLog>().Of(commander.Player).Where(static errand => !errand.IsPaid).Select(static errand => errand.Step)));
        yield return ("lacks for the station", Wishes.ForTheStation(commander));
        yield return ("for that ship", Wishes.ForTheShip(commander, best));
        yield return ("for another", Wishes.ForAnotherShip(commander));
        yield return ("new", string.Join(", ", day.News));
    }

    /// <summary>Whether the game goes on for whoever stays. tests/README.md says which figures are good.</summary>
    static string Sum(Commander commander, List<IReadOnlyList<string>> news)
    {
        // Counts the days in a row without news that starts with "story". Story, none, none,
        // story, none gives stands of 0, 1, 2, 0, 1 and so a longest of 2.
        var (longest, stands) = (0, 0);
        foreach (var day in news)
            longest = Math.Max(longest, stands = day.Any(static told => told.StartsWith("story", StringComparison.Ordinal)) ? 0 : stands + 1);
        var roster = commander.Get<Roster>();
        // An officer who isn't found or has level 0 has not joined; the pattern drops both, so
        // Officer isn't null below.
        var joined = commander.Get<Cast>().All.Where(static person => person.Is("story")).Select(person => (person.Name, Officer: roster.Find(commander.Player, person.Id))).Where(static person => person.Officer is { Level: > 0 });
        // Only days after the ninth can count here, so a run of the usual seven always reports 0.
        return $"The story stood for {longest} days at most. After day {Settled} there were {news.Skip(Settled).Count(static day => day.Count == 0)} days with nothing new. "
            + string.Join(", ", joined.Select(static person => $"{person.Name}: rank {person.Officer!.Rank}, level {person.Officer.Level}, {person.Officer.Shards} recommendations"));
    }

    /// <summary>
    /// Rounds to whole numbers and groups thousands with commas in any locale: 12345.6 becomes
    /// 12,346.
    /// </summary>
    static string Text(double value) => value.ToString("#,0", CultureInfo.InvariantCulture);
}
