using System.Linq;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Galaxy;

/// <summary>
/// Turns the star map into the parallel lists that travel: an entry for each star in some, for each lane or each condition of a lane in others.
/// </summary>
internal static class GalaxyPacker
{
    public static OptimisedGalaxy Pack(StarMap map, Looks looks, HostileKinds hostiles, Giants giants)
    {
        var galaxy = new OptimisedGalaxy();
        foreach (var system in map.Systems)
        {
            galaxy.NodeIds.Add(system.Id);
            galaxy.TransIds.Add(system.Id);
            galaxy.AssetIds.Add(looks.AssetOf(Looks.Star, system.Star));
            galaxy.XCoords.Add(system.X);
            galaxy.YCoords.Add(system.Y);
            galaxy.Levels.Add(system.Level);
            galaxy.Priorities.Add(system.Priority);
            galaxy.Factions.Add(system.Faction);
            galaxy.FactionInfluences.Add(system.Influence);
            galaxy.IsDeepSpace.Add(system.DeepSpace);
            galaxy.IsWaveDefense.Add(system.IsDefended);
            galaxy.HazardsEnabled.Add(system.Hazard >= 0);
            galaxy.HazardId.Add(system.Hazard);
            galaxy.HazardsLevel.Add(system.Hazard >= 0 ? system.HazardLevel : -1);
            galaxy.Mines.Add(new GalaxyNodeMineSetups
            {
                MiningSetups = { system.Bodies.Where(body => body.IsMine).Select(body => body.Resource).Distinct().Order() },
            });
            var there = hostiles.In(system).Select(camp => HostileKinds.InfoId(camp.Kind, system.LevelAt(camp.Camp)))
                .Concat(giants.In(system).Select(giant => HostileKinds.InfoId(giant.Kind, system.Level)));
            galaxy.Marauders.Add(new GalaxyNodeMarauderInfo { MarauderInfoId = { there.Distinct().Order() } });
            galaxy.ConnectionsOffset.Add(galaxy.SourceIds.Count);
            galaxy.ConnectionsCount.Add(system.Lanes.Count);
            system.Lanes.ForEach(lane => Add(galaxy, system, lane));
        }

        return galaxy;
    }

    private static void Add(OptimisedGalaxy galaxy, StarSystem from, Lane lane)
    {
        if (lane.Highway)
        {
            galaxy.SuperHighwaysIndices.Add(galaxy.SourceIds.Count);
        }

        galaxy.SourceIds.Add(from.Id);
        galaxy.DestIds.Add(lane.To);
        galaxy.Distances.Add(lane.Distance);
        galaxy.UnlockOffset.Add(galaxy.UnlockReqTypes.Count);
        (GraphNodeConnectionRequirementType Type, long Source, long Quantity)[] conditions =
        [
            (GraphNodeConnectionRequirementType.Mission, lane.Mission, 0),
            (GraphNodeConnectionRequirementType.Resource, lane.TollResource, lane.TollAmount),
        ];
        var wanted = conditions.Where(condition => condition.Source != 0).ToList();
        galaxy.UnlockReqCount.Add(wanted.Count);
        galaxy.UnlockReqTypes.AddRange(wanted.Select(condition => condition.Type));
        galaxy.UnlockReqSources.AddRange(wanted.Select(condition => condition.Source));
        galaxy.UnlockReqQuantities.AddRange(wanted.Select(condition => condition.Quantity));
    }
}
