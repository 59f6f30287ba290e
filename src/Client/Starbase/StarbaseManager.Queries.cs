using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using OrvexLib.Shared;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Starbase;

/// <summary>What the rest of the game asks about the player's station.</summary>
public partial class StarbaseManager
{
    /// <summary>How far to follow requirements.</summary>
    const int DeepestRequirement = 5;

    public bool IsShielded => Service.IsShielded;
    public bool IsCeaseFireShielded => Service.PlayerStarbaseData?.IsCeaseFireActive ?? false;

    public ModuleData GetModuleData(int moduleID) => _starbaseServiceCache.Service?.GetModuleData(moduleID)!;
    public ModuleData GetRefineryModuleData() => GetModuleData(ModuleIDConsts.RefineryModuleId);
    public bool HasRefinery => GetRefineryModuleData() is { CurrentLevel: > 0 };
    public ModuleData GetCommandModuleData() => GetModuleData(ModuleIDConsts.DrevanersBuildingId);
    public ModuleData GetArmadaBuildingModuleData() => GetModuleData(ModuleIDConsts.ArmadaBuilding);
    public ModuleData GetShipyardModuleData() => GetModuleData(ModuleIDConsts.ShipyardModuleId);
    public ModuleData GetHangarModuleData() => GetModuleData(ModuleIDConsts.HangarModuleId);
    public ModuleData GetScrapyardModuleData() => GetModuleData(ModuleIDConsts.ScrapyardBuildingId);
    public List<int> GetBuiltModules() => Service.GetBuiltModules();
    public int GetCurrentOpsGeneration() => GetModuleData(OpsModuleId).CurrentLevelGeneration;

    public bool CanPerformRelocate() => GetRelocationCooldownRemaining().RemainingTime <= TimeSpan.Zero;
    public ITimerData GetRelocationCooldownRemaining() => Service.GetRelocationCooldownRemaining();
    public ResourceData GetRelocationCost() => Service.GetRelocationCost();
    public void RelocateStarbase(long nodeId, CallbackContainer<bool> callbacks) => Service.RelocateStarbase(nodeId, callbacks);
    public Vantro.OrvexServer.Models.Starbase GetLocalUserStarbase() => Service.GetLocalUserStarbase();
    public StarbaseData? GetHomeStarbaseData() => Service.GetLocalUserStarbaseData();
    public StarbaseShieldData? GetShield() => Service.GetShield();
    public NodeAddress GetStarbaseAddress() => _starbaseServiceCache.Service?.GetStarbaseAddress() ?? NodeAddress.InvalidAddress;
    public Vector3 GetStarbaseCoordinates() => Service.GetStarbaseCoordinates();
    public void ManuallyRemoveLocalPlayerShield() => Service.ManuallyRemoveLocalPlayerShield();
    public List<int> GetPlayerProducerModuleIds(List<int> returnList) => Service.GetPlayerProducerModuleIds(returnList);
    public int GetInterpolatedResourceCount(int moduleId) => Service.GetInterpolatedResourceCount(moduleId);
    public float GetModuleBuffValue(int moduleId, ClientModifierType buffType) => Service.GetModuleBuffValue(moduleId, buffType);
    public float GetModuleNormalizedProductionAmount(int moduleId) => Service.GetModuleNormalizedProductionAmount(moduleId);

    /// <summary>-1 when no fleet has the drydock.</summary>
    public long GetFleetIdForDrydock(int drydockId) => _fleetServiceCache.Required.GetFleetPlayerDataForDryDockID(drydockId)?.ID ?? -1;

    /// <summary>A ship that is being built has its place already.</summary>
    public int CountShipsInHangar() => _fleetServiceCache.Required.GetNumOwnedShips() + (Jobs.GetJobs(JobType.ShipConstruction, false).Count > 0 ? 1 : 0);

    public static bool IsShipHangarFull() =>
        Instance != null && Instance.GetHangarModuleData() is { } hangar && Instance.CountShipsInHangar() >= (int)hangar.GetStat(StatType.HangarShipCountLimit).CurrentValue;

    public void ShowHangarFullMessageBox() => MessageBox.Show(_localeSettings.HangarFullContext);

    /// <summary>The place in the row of drydocks of the last one that is built, or could be.</summary>
    public int GetMaxBuiltDryDockLevel()
    {
        for (var i = DrydockIDConsts.DryDockModuleIDs.Count - 1; i > 0; i--)
        {
            if (DrydockOf(DrydockIDConsts.DryDockModuleIDs[i]) is { } drydock
                && (drydock.CurrentLevel >= 1 || drydock.CurrentStatus == BuildStatus.ReadyToBuild || drydock.CurrentStatus == BuildStatus.UpgradeAvailable_Requirements_Met))
                return i;
        }

        return 0;
    }

    /// <summary>The first that waits for a ship.</summary>
    public ModuleData? GetEmptyDrydockModuleData()
    {
        var built = GetBuiltModules();
        var empty = DrydockIDConsts.DryDockModuleIDs.FirstOrDefault(id => built.Contains(id) && GetFleetIdForDrydock(id) < 0);
        return empty == 0 ? null : DrydockOf(empty);
    }

    public ModuleData? GetNextUnbuiltDrydockModuleData()
    {
        var built = GetBuiltModules();
        var next = DrydockIDConsts.DryDockModuleIDs.Where(id => !built.Contains(id)).Take(1).ToArray();
        return next.Length == 0 ? null : DrydockOf(next[0]);
    }

    /// <summary>Finds the next one of which a requirement is met.</summary>
    public ModuleData? GetNextUnbuiltPremiumDrydockModuleData()
    {
        var built = GetBuiltModules();
        return DrydockIDConsts.PremiumDryDockModuleIDs.Where(id => !built.Contains(id)).Select(DrydockOf)
            .FirstOrDefault(drydock => drydock?.ConfigData.Levels.FirstOrDefault()?.Requirements.Any(need =>
                need.Type == RequirementType.ModuleLevel && GetModuleData((int)need.TargetId)?.CurrentLevel >= need.Level) == true);
    }

    /// <summary>A station needn't have a place for each.</summary>
    ModuleData? DrydockOf(int moduleId) => Service.AllModules?.GetValueOrDefault(moduleId);

    /// <param name="includeUnbuiltModules">Counts the next one of each kind.</param>
    public int GetDrydockCount(bool includeUnbuiltModules) => _fleetServiceCache.Required.GetAllPlayerFleets().Count
        + (includeUnbuiltModules && GetNextUnbuiltDrydockModuleData() != null ? 1 : 0)
        + (includeUnbuiltModules && GetNextUnbuiltPremiumDrydockModuleData() != null ? 1 : 0);

    /// <summary>Follows what a module still needs to what the player can build first.</summary>
    public ModuleData? GetNextModuleToBuild(int moduleId, int depth)
    {
        var module = GetModuleData(moduleId);
        while (module != null && depth++ <= DeepestRequirement)
        {
            var missing = module.GetRequirements(ActionType.Upgrade)?.OfType<Requirement>().Where(static need => !need.IsMet).ToList() ?? [];
            if (missing.Exists(static need => need.TargetResearchProject != null) || missing.Find(static need => need.TargetModuleData != null) is not { } next)
                break;
            module = next.TargetModuleData;
        }

        return module;
    }
}
