/*
 * Presents one starbase module through the action, stat, buff, tick and dispose interfaces. The
 * settable properties, callbacks among them, are plain storage that no method here reads or
 * writes. The remaining members are fixed answers or empty methods, so the update methods have no
 * order to keep, and the constructor arguments do not show in ConfigData or CurrentLevel. Missing
 * identifiers read -1, missing objects null and stats ProgressData.Zero, so each group of results
 * needs its own check.
 */
using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.Lerping;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Services;

namespace Vantro.OrvexServer.Models;

/// <summary>One module of a starbase, built or not.</summary>
[NotBuilt]
public class ModuleData : IActionData, IDisposable, IStatData, ITickable, IBuffComparer
{
    /// <summary>
    /// Differs from the other constructor only in taking a FleetService; neither keeps its
    /// arguments.
    /// </summary>
    public ModuleData(FleetService fleetService, int currentLevel, StarbaseSpec conf, int resourceCollectionCooldown, ResourceData playerOwnedInstantResourceData)
    {
    }

    public ModuleData(int currentLevel, StarbaseSpec conf, int resourceCollectionCooldown, ResourceData playerOwnedInstantResourceData)
    {
    }

    /// <summary>
    /// Static, so it belongs to the class and not to one module. The accessors store no handler,
    /// and the static Trigger methods call none.
    /// </summary>
    public static event Action<ModuleData> OnModuleDataStateChanged { add { } remove { } }
    public static event Action<ModuleData> OnModuleUpgradedStatic { add { } remove { } }

    /// <summary>
    /// A delegate property, not an event: any code can invoke it, and assigning with = drops
    /// handlers added earlier. Add with += and check for null before invoking.
    /// </summary>
    public Action<ActionType, ActionStatus> VisualUpdateRequest { get; set; }
    public Action<ModuleData> OnBuildStatusChanged { get; set; }
    public Action<ModuleData> OnModuleUpgraded { get; set; }
    public Action<Job> ModuleDataSpeedupJobCostChanged { get; set; }
    public Action CooldownTriggered { get; set; }
    /// <summary>
    /// Null until set, so check it before enumerating.
    /// </summary>
    public BuffData[] Buffs { get; set; }
    public int UpgradeDuration { get; set; }
    public ResourceSpec ResourceSpec { get; set; }
    public bool WarehouseFull { get; set; }
    public bool CanHarvest { get; set; }
    /// <summary>
    /// Stored independently of IsMaxLevel, which does not compare CurrentLevel with it.
    /// </summary>
    public int MaxLevel { get; set; }

    public StarbaseSpec ConfigData => null;
    public int CurrentLevel => 0;
    public int PreviousLevel => -1;
    /// <summary>
    /// -1, and not CurrentLevel + 1, which would be 1. Check for a negative level before using it
    /// as an index.
    /// </summary>
    public int NextLevel => -1;
    public bool IsMaxLevel => false;
    public StarbaseSpec.Types.Level CurrentLevelData => null;
    public StarbaseSpec.Types.Level NextLevelData => null;
    public StarbaseSpec.Types.Level PreviousLevelData => null;
    public int CurrentLevelGeneration => -1;
    public int NextLevelGeneration => -1;
    public int PreviousLevelGeneration => -1;
    public BuildStatus CurrentStatus => default;
    public BuildStatus PreviousStatus => default;
    public StarbaseModuleSection Section => default;
    public bool IsAllianceModule => false;
    public bool IsResourceBuilding => false;
    public bool IsResourceProducerActive => false;
    /// <summary>
    /// Null, so check it before reaching for the job's timer or costs.
    /// </summary>
    public Job Job => null;
    public ResourceCostData InstantBuildCostData => null;
    public DirtyFlagsObservable DirtyFlagsObservable => null;

    public long Id => -1;
    public Domain Domain => default;
    public ActionTypeMask SupportedActions => default;
    public ActionTypeMask EnabledActions => default;
    /// <summary>
    /// The identifiers here use -1, so test for a negative value and not for 0.
    /// </summary>
    public int ModuleID => -1;
    public long FactionID => -1;
    public long HullID => -1;
    public HullType HullType => HullType.Any;
    public int Grade => -1;
    public bool IsDeployed => false;
    public bool IsDestroyed => false;
    public bool IsStarbaseModule => false;
    public long ResourceID => -1;
    public List<IBuffData> AdditionalBuffs => null;

    public static void TriggerOnModuleDataStateChanged(ModuleData module)
    {
    }

    public static void TriggerOnModuleUpgradedStatic(ModuleData module)
    {
    }

    /// <summary>
    /// The same -1 for every level, in range or not, so an unknown level does not throw.
    /// </summary>
    public int GetLevelGeneration(int level) => -1;
    public bool ConfigureLevel(int level) => false;

    /// <summary>Tells the screens bound to the module what changed.</summary>
    public void PublishChanges()
    {
    }

    public void TriggerUpgrade()
    {
    }

    public void UpdateCurrentStatus()
    {
    }

    public void UpdateActionData()
    {
    }

    public void UpdateHarvestData()
    {
    }

    public void UpdateJob(IJob job)
    {
    }

    public void ClearJob()
    {
    }

    public void UpdateUpgradeCosts(List<MutableResourceData> costs, ResourcesService resourcesService)
    {
    }

    public void SetSupportedStats(StatType[] stats)
    {
    }

    public DateTime GetHarvestCooldownPassedTime() => default;
    public bool CanAffordAllUpgradeCosts() => false;
    /// <summary>
    /// The list is not read, so a null or empty one gives false as well.
    /// </summary>
    public bool CanAffordAllUpgradeCosts(IList<InventoryItem> itemList) => false;

    /// <summary>
    /// Unsupported for every action type, in keeping with the null costs, requirements and job
    /// below. Check the status before asking for those.
    /// </summary>
    public ActionStatus GetActionStatus(ActionType type) => ActionStatus.Unsupported;
    public IReadOnlyList<ResourceCostData> GetActionCost(ActionType type) => null;
    public IReadOnlyList<ResourceCostData> GetActionCost(ActionType type, int index) => null;
    public ITimerData GetActionTimeCost(ActionType type) => null;
    public ITimerData GetActionTimeCost(ActionType type, int index) => null;
    public IReadOnlyList<ActionRequirement> GetRequirements(ActionType type) => null;
    public IReadOnlyList<ActionRequirement> GetRequirements(ActionType type, int index) => null;
    public ResourceCostData GetInstantCost(ActionType type) => null;
    public bool CanDoInstantAction(ActionType type) => false;
    public IJob GetActionJob(ActionType type) => null;
    public int RemapReactiveFlag(int type) => 0;
    public int GetGeneration() => 0;

    /// <summary>
    /// All three overloads return ProgressData.Zero whatever the type, level or tier, so an
    /// unsupported stat can't be told from one that is zero.
    /// </summary>
    public IProgressData GetStat(StatType type) => ProgressData.Zero;
    public IProgressData GetStat(StatType type, int level) => ProgressData.Zero;
    public IProgressData GetStat(StatType type, int level, int tier) => ProgressData.Zero;
    public bool IsHighlighted(StatType type) => false;
    public bool IsHighlighted(StatType type, int level) => false;
    /// <summary>
    /// An empty array, so a loop over it does not run; InventoryItem returns null for the same
    /// question.
    /// </summary>
    public StatType[] GetSupportedStats() => [];

    public bool Tick(float deltaTime) => false;

    /// <summary>
    /// Releases nothing, so repeated calls have no effect.
    /// </summary>
    public void Dispose()
    {
    }
}
