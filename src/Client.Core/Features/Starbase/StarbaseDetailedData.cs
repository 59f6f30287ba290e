using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>The modules of the player's own station.</summary>
public class StarbaseDetailedData : StationModules
{
    /// <param name="modules">Those that the player has.</param>
    public StarbaseDetailedData(StarbaseConfig? starbaseConfig, Dictionary<int, ModuleState> modules, SpecService specService, FleetService fleetService,
        ResourceData? playerOwnedInstantResourceData, int resourceCollectionCooldown)
        : base(false, specService.GetModuleIds(), modules, specService, fleetService, playerOwnedInstantResourceData, resourceCollectionCooldown)
    {
        InteriorModulesList.AddRange(AllModules.Values.Where(static module => module.Section == StarbaseModuleSection.INTERIOR));
        ExteriorModulesList.AddRange(AllModules.Values.Where(static module => module.Section == StarbaseModuleSection.EXTERIOR));
    }

    public List<ModuleData> InteriorModulesList { get; } = new();
    public List<ModuleData> ExteriorModulesList { get; } = new();

    public JobType[] StarbaseRelatedJobTypes { get; } =
    [
        JobType.ShipConstruction, JobType.ComponentConstruction, JobType.ShipRefit, JobType.Research, JobType.StarbaseConstruction, JobType.RepairFleet, JobType.Refinement
    ];
}
