using System;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Fleets;

/// <summary>Harms the fleets that stay at dangerous stars, again and again. Hostiles know how to live there.</summary>
internal sealed class Hazards(StarMap map, StaticTables tables, Timetable timetable)
{
    private readonly StaticSyncHazardSpecsResponse _specs = tables.Get<StaticSyncHazardSpecsResponse>();

    /// <summary>Plans the next harm, if the fleet is where there is any.</summary>
    public void Threaten(FleetInSpace fleet, DateTime time)
    {
        if (fleet.Type == DeployedFleetType.Player && SpecAt(fleet.System) is { } hazard)
        {
            timetable.Set<HazardHurts>(fleet.Id, time.AddSeconds(hazard.Rate));
        }
    }

    /// <summary>What each ship loses at one time, or 0.</summary>
    public double DamageAt(long system) => SpecAt(system) is { } hazard ? hazard.BaseDamage * hazard.Levels[map.Find(system)!.HazardLevel - 1].Strength : 0;

    private HazardSpec? SpecAt(long system) => _specs.HazardSpecs.TryGetValue(map.Find(system)!.Hazard, out var hazard) ? hazard : null;
}
