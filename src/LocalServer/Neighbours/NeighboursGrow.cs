using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Neighbours;

/// <summary>A few times a day all neighbours have got on as far as their days say: level, station, and what others count. In between nobody works anything out for them.</summary>
internal sealed class NeighboursGrow(
    NeighbourList list, ProfileBook profiles, StarbaseModules modules, Deeds deeds, AllianceBook alliances, Timetable timetable, ServerClock clock) : IDue
{
    private static readonly TimeSpan s_pause = TimeSpan.FromHours(6);

    /// <summary>By the level of Operations.</summary>
    private readonly Dictionary<int, List<(long Module, int Level)>> _stations = [];

    public void Begin() => timetable.SetUnlessPlanned<NeighboursGrow>("", clock.Now + s_pause);

    public void FallDue(string subject, DateTime due)
    {
        var now = clock.Now;
        foreach (var player in list.On(Player.FirstInstance))
        {
            var movedIn = WireTime.Read(player.Created);
            Grow(player, list.Of(player), Math.Max(0, (due - s_pause - movedIn).TotalDays), (now - movedIn).TotalDays);
            alliances.See(player.Id);
        }

        timetable.Set<NeighboursGrow>(subject, now + s_pause);
    }

    /// <summary>All that he had before he moved in.</summary>
    public void Begin(Player player, Neighbour neighbour)
    {
        Count(player, neighbour.FightsAfter(0), neighbour.FreightAfter(0));
        profiles.SetLevel(player, neighbour.Level);
        modules.RaiseTo(player, StationAt(neighbour.Level));
    }

    private void Grow(Player player, Neighbour neighbour, double from, double to)
    {
        Count(player, neighbour.FightsAfter(to) - neighbour.FightsAfter(from), neighbour.FreightAfter(to) - neighbour.FreightAfter(from));
        if (neighbour.LevelAfter(to) is var level && level > neighbour.LevelAfter(from))
        {
            modules.RaiseTo(player, StationAt(level));
            // Who has helped himself by building may be further.
            if (level > profiles.Of(player).Level)
            {
                profiles.SetLevel(player, level);
            }
        }
    }

    // Most of them are against hostiles, and one of six is lost.
    private void Count(Player player, long fights, long freight)
    {
        deeds.Count(player.Id, Deeds.BattlesWon, fights - fights / 6);
        deeds.Count(player.Id, Deeds.BattlesLost, fights / 6);
        deeds.Count(player.Id, Deeds.HostilesBeaten, fights * 2 / 3);
        deeds.Count(player.Id, Deeds.FreightHome, freight);
    }

    private List<(long Module, int Level)> StationAt(int level)
    {
        var highest = modules.Specs[Construction.Operations].Levels.Count;
        var operations = Math.Clamp(level * 3 / 4, 1, highest);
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
