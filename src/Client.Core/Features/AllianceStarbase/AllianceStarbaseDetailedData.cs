using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>The modules of the station that an alliance shares.</summary>
public class AllianceStarbaseDetailedData : StationModules
{
    /// <param name="modules">Those that are built; null for none.</param>
    public AllianceStarbaseDetailedData(Dictionary<int, ModuleState>? modules, SpecService specService, FleetService fleetService, ResourceData? playerOwnedInstantResourceData,
        int resourceCollectionCooldown)
        : base(true, specService.GetAllianceModuleIds(), modules, specService, fleetService, playerOwnedInstantResourceData, resourceCollectionCooldown) =>
        ModulesList = AllModules.Values.ToList();

    public List<ModuleData> ModulesList { get; }
    public JobType[] StarbaseRelatedJobTypes { get; } = [JobType.Research, JobType.StarbaseConstruction];
}
