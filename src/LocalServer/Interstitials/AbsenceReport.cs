using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.AwayTeams;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Texts;
using Orvex.LocalServer.Tournaments;
using Calendar = Orvex.LocalServer.Tournaments.Calendar;

namespace Orvex.LocalServer.Interstitials;

/// <summary>What happened while a player was away: who attacked, what was finished, what waits to be collected, and what the alliance did. A line for each, in the player's language.</summary>
internal sealed class AbsenceReport(
    Absences absences, Journals journals, AccountBook accounts, JobBook jobs, Ships ships, DeployedFleets fleets, DockingPoints places, Producers producers,
    TaskBoard tasks, ResearchLevels research, StaticTables tables, AllianceBook alliances, EventBook events, Calendar calendar,
    ServerClock clock, TextBook texts, ServerLog log)
{
    /// <summary>More names don't fit.</summary>
    private const int MostNames = 3;

    private static readonly TimeSpan s_longAbsence = TimeSpan.FromDays(3);

    private readonly StaticSyncHullSpecsResponse _hulls = tables.Get<StaticSyncHullSpecsResponse>();

    /// <returns>Null when the player wasn't away for so long, or has missed nothing in a short time.</returns>
    public Bulletin? Write(Bulletin bulletin, Player player)
    {
        if (absences.EndedJustNow(player) is not (var since, var until) || until - since < bulletin.AfterAbsence)
        {
            return null;
        }

        var attackers = journals.AttackersOf(player, since, until)
            .ConvertAll(attacker => accounts.Find(attacker.Owner) is { } rival ? _ => rival.Name : Named("navigation", $"marauder_name_only_{attacker.Name}"));
        var over = jobs.Of(player).FindAll(job => JobBook.EndOf(job) is var end && end > since && end <= until);
        var idleMiners = fleets.Of(player.Id).Select(fleet => (fleet.Id, Mine: places.TryFind(fleet.Instance, fleet.DockingPoint)))
            .Where(miner => miner.Mine is { IsMine: true } mine && mine.FullAt <= clock.Now)
            .ToLookup(miner => miner.Mine!.IsEmptied, miner => NameOf(ships.In(miner.Id)[0].Hull));
        var (alliance, victories) = alliances.Of(player.Id) is { } own ? (own.Name, journals.VictoriesOf(own.Id, player, since, until)) : ("", 0);
        List<Func<string, string>> lines =
        [
            .. Line("attacks", attackers),
            .. Line("finished", over.Select(NewThing)),
            .. Line("refitted", over.Select(job => job.TierUpShipParams is { } work ? NameOf(ships.Find(player, work.ShipId)?.Hull) : null)),
            .. Line("teams", over.Select(job => job.AwayAssignmentParams is { } work && tasks.TaskOf(player, work.AwayAssignmentInstanceId) is { } task ? Named("away_teams", $"task_{task}") : null)),
        ];
        if (victories > 0 && Named(BulletinWriter.Category, "away_alliance") is { } line)
        {
            lines.Add(language => string.Format(CultureInfo.InvariantCulture, line(language), alliance, victories));
        }

        // Some module is full nearly every morning, which alone is no news; a ship that could have gone on mining is. After days everybody wants to hear something.
        if (lines.Count == 0 && idleMiners.Count == 0 && until - since < s_longAbsence)
        {
            return null;
        }

        // These say more about what is told anyway.
        if ((until - since).Days is > 0 and var days)
        {
            lines.InsertRange(0, Line("since", [_ => days.ToString(CultureInfo.InvariantCulture)]));
        }

        lines.AddRange(Line("season", events.All.Where(plan => plan is { Season: not "", Pass: 0 } && calendar.RoundOf(plan, player, until)?.Starts > since)
            .Select(plan => Named("event", $"title_{plan.Key}"))));
        lines.AddRange(Line("full", idleMiners[false]));
        lines.AddRange(Line("empty", idleMiners[true]));
        lines.AddRange(Line("waiting", producers.FullOf(player).Select(module => Named("starbase_modules", $"starbase_module_{module}_name"))));
        // Each absence is told once.
        return bulletin with
        {
            Id = string.Create(CultureInfo.InvariantCulture, $"{bulletin.Id}.{since.Ticks}"),
            Words = language => string.Join('\n', lines.Select(line => line(language))),
            // The other one leads to the reports.
            Buttons = attackers.Count > 0 ? bulletin.Buttons : [bulletin.Buttons[0]],
        };
    }

    private IEnumerable<Func<string, string>> Line(string about, IEnumerable<Func<string, string>?> names)
    {
        var all = names.OfType<Func<string, string>>().ToList();
        if (all.Count > 0 && Named(BulletinWriter.Category, $"away_{about}") is { } line && Named(BulletinWriter.Category, "away_next") is { } both)
        {
            yield return language =>
            {
                var different = all.Select(name => name(language)).Distinct().ToList();
                var told = different.Take(MostNames).Aggregate((before, next) => string.Format(CultureInfo.InvariantCulture, both(language), before, next));
                return string.Format(CultureInfo.InvariantCulture, line(language), told + (different.Count > MostNames ? "…" : ""));
            };
        }
    }

    /// <summary>Null for what nobody waits for, such as repairs, and for what has no name.</summary>
    private Func<string, string>? NewThing(Job job) => job.ParamsCase switch
    {
        Job.ParamsOneofCase.StarbaseConstructionParams when job.StarbaseConstructionParams is var work => WithLevel(Named("starbase_modules", $"starbase_module_{work.ModuleId}_name"), work.Level),
        Job.ParamsOneofCase.ResearchParams => NameOf(job.ResearchParams),
        Job.ParamsOneofCase.ShipConstructionParams => NameOf(job.ShipConstructionParams.ReferenceId),
        _ => null,
    };

    private Func<string, string>? NameOf(long? hull) => hull is { } id && _hulls.HullSpecs.TryGetValue(id, out var spec) ? Named("ships", $"ship_name_{spec.IdRefs.LocaId}") : null;

    /// <summary>Looks and some others have the texts of what they bring, and a single level that nobody counts.</summary>
    private Func<string, string>? NameOf(ResearchParams work)
    {
        var spec = research.Projects.GetValueOrDefault(work.ProjectId);
        var name = Named("research", $"research_project_name_{spec?.IdRefs?.LocaId ?? work.ProjectId}");
        return spec is { Levels.Count: 1 } ? name : WithLevel(name, work.Level);
    }

    private static Func<string, string>? WithLevel(Func<string, string>? name, long level) => name == null ? null : language => $"{name(language)} {level}";

    /// <summary>Null for what has no text: that is left out, and all else told.</summary>
    private Func<string, string>? Named(string category, string key)
    {
        if (texts.Categories.GetValueOrDefault(category)?.Entries.FirstOrDefault(entry => entry.Key == key) is { } text)
        {
            return text.In;
        }

        log.Error($"\"{key}\" has no text in {category}, so it is left out of what happened while somebody was away");
        return null;
    }
}
