using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Neighbours;

/// <summary>A few times a day all neighbours have got on as far as their days say: level, station, and what others count. In between nobody works anything out for them.</summary>
internal sealed class NeighboursGrow(
    NeighbourList list, ProfileBook profiles, StarbaseModules modules, ResearchLevels research, ResourceStock stock, Deeds deeds, AllianceBook alliances,
    Timetable timetable, StaticTables tables, ServerClock clock) : IDue
{
    private const long FirstTree = 1;

    private static readonly TimeSpan s_pause = TimeSpan.FromHours(6);
    private static readonly string[] s_deeds = [Deeds.BattlesWon, Deeds.BattlesLost, Deeds.HostilesBeaten, Deeds.FreightHome, Deeds.ChallengeRank];

    private readonly BattleConfig _battles = tables.Get<StaticSyncBattleConfResponse>().BattleConfig;

    /// <summary>The projects of the first tree: they make a station better, and no ship.</summary>
    private readonly List<ResearchProjectSpec> _projects = [.. research.Projects.Values.Where(project => project.ResearchTreeId == FirstTree
        && !research.IsForShips(project.Id)).OrderBy(static project => project.Id)];

    /// <summary>What stations look like, by the level of Operations.</summary>
    private readonly Dictionary<int, List<(long Module, int Level)>> _stations = [];

    public void Begin() => timetable.SetUnlessPlanned<NeighboursGrow>("", clock.Now + s_pause);

    public void FallDue(Subject subject, DateTime due)
    {
        var now = clock.Now;
        foreach (var player in list.Everybody)
        {
            var (neighbour, movedIn) = (list.Of(player), WireTime.Read(player.Created));
            var (from, to, (day, month)) = (Math.Max(0, (due - s_pause - movedIn).TotalDays), (now - movedIn).TotalDays, BeginsOf(now, movedIn));
            foreach (var deed in s_deeds)
            {
                var before = neighbour.DoneAfter(deed, from);
                deeds.Count(player.Id, deed, neighbour.DoneAfter(deed, to) - before,
                    neighbour.DoneAfter(deed, Math.Max(from, day)) - before, neighbour.DoneAfter(deed, Math.Max(from, month)) - before);
            }

            Grow(player, neighbour, from, to);
            alliances.See(player.Id);
        }

        timetable.Set<NeighboursGrow>(subject, now + s_pause);
    }

    /// <summary>Gives a neighbour all that was there before moving in.</summary>
    public void Begin(Player player, Neighbour neighbour)
    {
        var (day, month) = BeginsOf(clock.Now, WireTime.Read(player.Created));
        foreach (var deed in s_deeds)
        {
            deeds.Begin(player.Id, deed, neighbour.DoneAfter(deed, 0), neighbour.DoneAfter(deed, day), neighbour.DoneAfter(deed, month));
        }

        profiles.SetLevel(player, neighbour.Level);
        modules.RaiseTo(player, StationOf(neighbour, neighbour.Level));
        research.RaiseTo(player, StudiesOf(neighbour, neighbour.Level, 0));
        Dig(player);
        var might = (long)profiles.MightOf(player);
        deeds.Begin(player.Id, Deeds.Might, might, might, might);
    }

    /// <summary>When this day and this month began, in days since somebody moved in.</summary>
    private static (double Day, double Month) BeginsOf(DateTime now, DateTime movedIn) =>
        ((now.Date - movedIn).TotalDays, (now.Date.AddDays(1 - now.Day) - movedIn).TotalDays);

    private void Grow(Player player, Neighbour neighbour, double from, double to)
    {
        var level = neighbour.LevelAfter(to);
        if (neighbour.StudiesAfter(to) > neighbour.StudiesAfter(from))
        {
            research.RaiseTo(player, StudiesOf(neighbour, level, to));
        }

        if (level > neighbour.LevelAfter(from))
        {
            modules.RaiseTo(player, StationOf(neighbour, level));
            // Neighbours who have helped themselves by building may be further.
            if (level > profiles.Of(player).Level)
            {
                profiles.SetLevel(player, level);
            }
        }

        Dig(player);
        deeds.Measure(player.Id, Deeds.Might, (long)profiles.MightOf(player));
    }

    /// <summary>Raiders should find something. Half of the room that is left fills up each time.</summary>
    private void Dig(Player player)
    {
        foreach (var resource in _battles.StarbaseStealableResources.Distinct())
        {
            stock.Give(player, resource, stock.RoomFor(player, resource) / 2);
        }
    }

    private int OperationsAt(int level) => Math.Clamp(level * 3 / 4, 1, modules.Specs[Construction.Operations].Levels.Count);

    /// <summary>The modules of a neighbour; the neglected ones stay behind.</summary>
    private IEnumerable<(long Module, int Level)> StationOf(Neighbour neighbour, int level) => StationAt(level)
        .Select(module => module.Module == Construction.Operations ? module : (module.Module, neighbour.OwnLevelOf(module.Module, module.Level)));

    /// <summary>What a neighbour has studied: one level after the other, always of the project with the lowest. Neglected ones come last.</summary>
    private List<(long Project, int Level)> StudiesOf(Neighbour neighbour, int level, double days)
    {
        var operations = OperationsAt(level);
        var steps = _projects.SelectMany(project => project.Levels.TakeWhile(next => next.Requirements.All(need => need.Type != RequirementType.ModuleLevel || need.Level <= operations))
            .Select((_, place) => (Project: project.Id, Level: place + 1)));
        return [.. steps.OrderBy(step => neighbour.Neglects(step.Project)).ThenBy(static step => step.Level).ThenBy(static step => step.Project).Take(neighbour.StudiesAfter(days))
            .GroupBy(static step => step.Project).Select(static steps => (steps.Key, steps.Max(static step => step.Level)))];
    }

    private List<(long Module, int Level)> StationAt(int level)
    {
        var operations = OperationsAt(level);
        if (!_stations.TryGetValue(operations, out var station))
        {
            station = [.. modules.Specs.Where(spec => spec.Key is > Construction.Operations and <= Construction.LastModuleOfPlayers)
                .Select(spec => (spec.Key, spec.Value.Levels.TakeWhile(next => next.Requirements.All(IsMet)).Take(operations).Count()))
                .Where(module => module.Item2 > 0)
                .Prepend((Construction.Operations, operations))];
            _stations.Add(operations, station);
        }

        return station;

        bool IsMet(Requirement requirement) => requirement.Type != RequirementType.ModuleLevel || requirement.Level <= operations;
    }
}
