using System.Linq;

namespace Vantro.Orvex.HeadsUpDisplay;

/// <summary>What free builders do best. Nothing helps as much as another fleet: what leads to the next drydock comes first.</summary>
public static class NextBuilding
{
    /// <returns>Null when nothing can be built.</returns>
    public static ModuleData? Find()
    {
        var buildable = Hub.App.Services.GetService<StarbaseService>()?.GetStarbaseDetailedData()?.BuildableModules.Values.Where(static module => module.CurrentStatus != BuildStatus.UpgradeInProgress).ToList() ?? [];
        var station = StarbaseManager.Instance;
        var towardsFleet = station != null && station.GetNextUnbuiltDrydockModuleData() is { } drydock ? station.GetNextModuleToBuild(drydock.ModuleID, 0) : null;
        return buildable.Find(module => module == towardsFleet) ?? buildable.FirstOrDefault();
    }
}
