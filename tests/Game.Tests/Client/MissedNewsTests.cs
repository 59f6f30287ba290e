using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Whoever has played for a while, with a bad line, knows what somebody knows who comes in anew.</summary>
[Collection("one client")]
public sealed class MissedNewsTests : IDisposable
{
    private static readonly long[] s_stars = [1001, 1103, 1104, 1117, 1188, 1008];
    private static readonly int[] s_modules = [1, 2, 3, 5, 6, 10, 15, 16, 20, 25];

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void AClientOfLongStandingKnowsWhatANewOneDoes(int seed)
    {
        _bench.Tolerate("WebSocket got error");
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 18 1", "module 19 1", "ship 7 3 15", "ship 4" })
            _bench.Control("give " + gift);

        var dice = new Random(seed);
        var done = new List<string>();
        for (var turn = 0; turn < 24; turn++)
        {
            var (command, pause) = (Choose(dice), dice.Next(2) == 0 ? dice.Next(3) : dice.Next(90));
            done.Add($"{command}, {pause} s");
            _bench.Control(command);
            _bench.Pass(pause);
        }

        // All that was begun comes to its end.
        _bench.Control("clock 2000");
        // Nobody rules there, so nobody comes for the fleets between the two looks.
        _bench.Control("send 1001");
        _bench.Control("clock 2000");
        _bench.Control("heal");
        _bench.StepUntil(() => _bench.Control("status").Contains(" game", StringComparison.Ordinal), 60);
        _bench.Pass(3);
        var old = Describe();

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(2);
        Assert.True(Describe() == old, $"{string.Join('\n', done)}\n\nIt knew:\n{old}\n\nTrue is:\n{Describe()}");
    }

    private static string Choose(Random dice) => dice.Next(12) switch
    {
        0 or 1 => $"send {s_stars[dice.Next(s_stars.Length)]}",
        2 => $"clock {dice.Next(900)}",
        3 => "raid patrol",
        4 => "cut game",
        5 => "answer /push/ 503",
        6 => "heal",
        7 => $"give module {s_modules[dice.Next(s_modules.Length)]} {dice.Next(1, 4)}",
        8 => $"give research {dice.Next(1, 12)} 1",
        9 => "give chest 1",
        10 => $"give damage 0.{dice.Next(1, 9)}",
        _ => $"give resource {dice.Next(1, 7)} 50"
    };

    private static string Describe() => string.Join('\n', FleetsManager.Instance.GetAllPlayerFleets()
        .Select(static fleet => $"fleet {fleet.ID}: {fleet.CurrentState} {fleet.CurrentStateAttributes} {fleet.Address} {fleet.GalaxyPosition} {Vector3.Round(fleet.SystemPosition)} {fleet.ActiveCourse} hull {fleet.GetStat(StatType.CurrentHullHP).CurrentValue:0}")
        .Append(Line("resources", Service<ResourcesService>().GetAllPlayerResources().Select(static resource => $"{resource.ID}:{resource.Amount}")))
        .Append(Line("factions", Service<FactionsService>().AllFactionsData.Select(static faction => $"{faction.ID}:{faction.CurrentTierIndex}:{faction.Discovered}")))
        .Append(Line("modules", Service<StarbaseService>().GetBuiltModules().Select(static module => $"{module}:{Service<StarbaseService>().GetCurrentLevel(module)}")))
        .Append(Line("research", Enumerable.Range(1, 12).Select(static project => $"{project}:{Service<ResearchService>().GetResearchProject(project)?.CurrentLevel}")))
        .Append(Line("jobs", Enum.GetValues<JobType>().SelectMany(static type => Service<JobService>().GetJobs(type, false)).Select(static job => $"{job.Id}:{job.Type}:{job.State}")))
        .Append(Line("things", Enum.GetValues<InventoryId>()
            .SelectMany(static kind => (Service<InventoryService>().GetInventory(kind)?.Items ?? []).Select(item => $"{kind}:{item.RefId}:{item.Count}"))))
        .Append($"{Service<BattleResultService>().GetBattleReportHeaders().Count} reports"));

    private static string Line(string name, IEnumerable<string> entries) => $"{name}: {string.Join(' ', entries.Order(StringComparer.Ordinal))}";

    private static T Service<T>() where T : class => OrvexApp.Service<T>();
}
