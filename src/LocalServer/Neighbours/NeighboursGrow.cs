using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Neighbours;

/// <summary>A few times a day all neighbours have got on as far as their days say: level, station, and what others count. In between nobody works anything out for them.</summary>
internal sealed class NeighboursGrow(
    NeighbourList list, ProfileBook profiles, StarbaseModules modules, ResourceStock stock, Deeds deeds, AllianceBook alliances, Timetable timetable, StaticTables tables, ServerClock clock) : IDue
{
    private static readonly TimeSpan s_pause = TimeSpan.FromHours(6);
    private static readonly string[] s_deeds = [Deeds.BattlesWon, Deeds.BattlesLost, Deeds.HostilesBeaten, Deeds.FreightHome, Deeds.ChallengeRank];

    private readonly BattleConfig _battles = tables.Get<StaticSyncBattleConfResponse>().BattleConfig;

    /// <summary>By the level of Operations.</summary>
    private readonly Dictionary<int, List<(long Module, int Level)>> _stations = [];

    public void Begin() => timetable.SetUnlessPlanned<NeighboursGrow>("", clock.Now + s_pause);

    public void FallDue(string subject, DateTime due)
    {
        var now = clock.Now;
        foreach (var player in list.Everybody)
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
        var (now, movedIn) = (clock.Now, WireTime.Read(player.Created));
        foreach (var deed in s_deeds)
        {
            deeds.Begin(player.Id, deed, neighbour.DoneAfter(deed, 0), neighbour.DoneAfter(deed, (now.Date - movedIn).TotalDays), neighbour.DoneAfter(deed, (now.Date.AddDays(1 - now.Day) - movedIn).TotalDays));
        }

        profiles.SetLevel(player, neighbour.Level);
        modules.RaiseTo(player, StationAt(neighbour.Level));
        Dig(player);
        var might = (long)profiles.MightOf(player);
        deeds.Begin(player.Id, Deeds.Might, might, might, might);
    }

    private void Grow(Player player, Neighbour neighbour, double from, double to)
    {
        Array.ForEach(s_deeds, deed => deeds.Count(player.Id, deed, neighbour.DoneAfter(deed, to) - neighbour.DoneAfter(deed, from)));
        if (neighbour.LevelAfter(to) is var level && level > neighbour.LevelAfter(from))
        {
            modules.RaiseTo(player, StationAt(level));
            // Who has helped himself by building may be further.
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
