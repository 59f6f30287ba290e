using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// One module of a starbase, built or not: what it is, how far it has risen, and what can be done with it now. It keeps its object for as long as the
/// player is in the game. Its service tells listeners of changes when it ticks it.
/// </summary>
public partial class ModuleData : IActionData, IDisposable, ITickable, IBuffComparer
{
    const int NoLevel = -1;

    static readonly ActionTypeMask _supportedActionTypes = ActionType.Harvest + ActionType.Upgrade + ActionType.View;

    readonly FleetService? _fleetService;
    readonly StarbaseSpec _configData;
    readonly int _harvestCooldownSeconds;
    readonly ActionDataContainer _upgradeDataContainer;
    readonly ResourceCostData? _instantBuildCostData;
    ActionDataContainer? _harvestDataContainer;
    int _currentLevel;
    BuildStatus _status = BuildStatus.Invalid;
    ResourceProducerJob? _resourceProducerJob;
    ResourceProducer? _resourceProducer;
    bool _warehouseFull;
    ActionStatus _toldHarvest;

    public ModuleData(FleetService fleetService, int currentLevel, StarbaseSpec conf, int resourceCollectionCooldown, ResourceData? playerOwnedInstantResourceData)
        : this(currentLevel, conf, resourceCollectionCooldown, playerOwnedInstantResourceData) => _fleetService = fleetService;

    /// <param name="resourceCollectionCooldown">Seconds between two harvests.</param>
    /// <param name="playerOwnedInstantResourceData">What pays for not waiting; may be missing.</param>
    public ModuleData(int currentLevel, StarbaseSpec conf, int resourceCollectionCooldown, ResourceData? playerOwnedInstantResourceData)
    {
        (_configData, _harvestCooldownSeconds, _currentLevel) = (conf, resourceCollectionCooldown, currentLevel);
        if (playerOwnedInstantResourceData is not null)
            _instantBuildCostData = new ResourceCostData(new MutableResourceData(playerOwnedInstantResourceData.Spec, 0), playerOwnedInstantResourceData);
        _upgradeDataContainer = new ActionDataContainer(new CostList(), [], _instantBuildCostData, new TimerDataContext(0));
        _upgradeDataContainer.DirtyFlagsObservable.Subscribe(OnUpgradeChanged);

        MaxLevel = conf.Levels.Count;
        NextLevel = currentLevel < MaxLevel ? currentLevel + 1 : NoLevel;
        UpdateCurrentStatus();
    }

    public static HubEvent<ModuleData> OnModuleDataStateChanged;
    public static HubEvent<ModuleData> OnModuleUpgradedStatic;

    /// <summary>What pays for not waiting.</summary>
    public static ResourceData? InstantBuildResourceDataReference { get; set; }

    public HubEvent<ActionType, ActionStatus> VisualUpdateRequest;
    public HubEvent<ModuleData> OnBuildStatusChanged;
    public HubEvent<ModuleData> OnModuleUpgraded;
    public HubEvent<Job> ModuleDataSpeedupJobCostChanged;
    public HubEvent CooldownTriggered;
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public BuffData?[]? Buffs { get; set; }

    /// <summary>Seconds to the next level, buffs included.</summary>
    public int UpgradeDuration { get; set; }

    /// <summary>What it makes; null for most modules.</summary>
    public ResourceSpec? ResourceSpec { get; set; }

    public StarbaseSpec ConfigData => _configData;

    /// <summary>0 before it is built.</summary>
    public int CurrentLevel => _currentLevel;
    public int PreviousLevel { get; private set; } = NoLevel;

    /// <summary>-1 at the last level.</summary>
    public int NextLevel { get; private set; }
    public int MaxLevel { get; set; }
    public bool IsMaxLevel => _currentLevel >= MaxLevel;
    public StarbaseSpec.Types.Level? CurrentLevelData => DataOf(_currentLevel);
    public StarbaseSpec.Types.Level? NextLevelData => DataOf(NextLevel);
    public StarbaseSpec.Types.Level? PreviousLevelData => DataOf(PreviousLevel);
    public int CurrentLevelGeneration => GetLevelGeneration(_currentLevel);
    public int NextLevelGeneration => GetLevelGeneration(NextLevel);
    public int PreviousLevelGeneration => GetLevelGeneration(PreviousLevel);
    public BuildStatus PreviousStatus { get; private set; } = BuildStatus.Invalid;

    public BuildStatus CurrentStatus
    {
        get => _status;
        private set
        {
            if (_status == value)
                return;
            (PreviousStatus, _status) = (_status, value);
            OnBuildStatusChanged.Raise(this);
            OnModuleDataStateChanged.Raise(this);
        }
    }

    public StarbaseModuleSection Section => (StarbaseModuleSection)_configData.Section;
    public bool IsAllianceModule => Section == StarbaseModuleSection.ALLIANCE;
    public Job? Job => _upgradeDataContainer.ActiveJob as Job;
    public ResourceCostData? InstantBuildCostData => _instantBuildCostData;

    [MemberNotNullWhen(true, nameof(ResourceSpec))]
    public bool IsResourceBuilding => ResourceSpec != null;
    public bool IsResourceProducerActive => _resourceProducer?.IsActive ?? true;
    public ResourceProducerJob? ResourceProducerJob => _resourceProducerJob;
    public ITimerData? ResourceProductionTimer => _resourceProducerJob;
    public IProgressData? ResourceProductionProgressData => _resourceProducerJob;

    /// <summary>Whether the player owns as much of the product as the store holds.</summary>
    public bool WarehouseFull { get => _warehouseFull; set => DirtyFlagsObservable.Set(ref _warehouseFull, value, DirtyFlagsConsts.HarvestStatus); }

    /// <summary>Something is there, and the last harvest was long enough ago.</summary>
    public bool CanHarvest => IsResourceProducerActive && _resourceProducerJob is { HasProducedResources: true } && DateTimeUtils.UtcNow > GetHarvestCooldownPassedTime();

    public int ModuleID => (int)_configData.Id;
    public long Id => ModuleID;
    public Domain Domain => Domain.Modules;
    public bool IsStarbaseModule => true;
    public long ResourceID => ResourceSpec?.Id ?? -1;

    public static void TriggerOnModuleDataStateChanged(ModuleData module) => OnModuleDataStateChanged.Raise(module);
    public static void TriggerOnModuleUpgradedStatic(ModuleData module) => OnModuleUpgradedStatic.Raise(module);

    /// <summary>-1 for a level that it doesn't have.</summary>
    public int GetLevelGeneration(int level) => DataOf(level)?.Generation ?? -1;

    /// <returns>Whether it is another one than before.</returns>
    public bool ConfigureLevel(int level)
    {
        if (level < 0 || level > _configData.Levels.Count)
        {
            (_currentLevel, NextLevel) = (NoLevel, NoLevel);
            return false;
        }

        var hasChanged = level != _currentLevel;
        if (hasChanged)
            PreviousLevel = _currentLevel;
        (_currentLevel, MaxLevel) = (level, _configData.Levels.Count);
        NextLevel = level < MaxLevel ? level + 1 : NoLevel;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Level);
        return hasChanged;
    }

    /// <summary>Tells the screens bound to the module what changed.</summary>
    public void PublishChanges() => DirtyFlagsObservable.TriggerReactiveEvent();

    public void TriggerUpgrade()
    {
        OnModuleUpgraded.Raise(this);
        OnModuleUpgradedStatic.Raise(this);
    }

    public void UpdateCurrentStatus()
    {
        var isBuilt = _currentLevel != 0;
        var status = _currentLevel == MaxLevel ? BuildStatus.MaxUpgradeReached : _upgradeDataContainer.EvaluateActionStatus() switch
        {
            ActionStatus.Disabled_Requirement => isBuilt ? BuildStatus.UpgradeAvailable_Requirements_Not_Met : BuildStatus.BuildAvailable_Requirements_Not_Met,
            ActionStatus.Ready => isBuilt ? BuildStatus.UpgradeAvailable_Requirements_Met : BuildStatus.ReadyToBuild,
            ActionStatus.InProgress or ActionStatus.InProgress_Free or ActionStatus.InProgress_AskForHelp => BuildStatus.UpgradeInProgress,
            ActionStatus.Complete => BuildStatus.UpgradeComplete,
            _ => BuildStatus.Invalid
        };
        DirtyFlagsObservable.SetFlag(status != _status ? DirtyFlagsConsts.BuildStatus | DirtyFlagsConsts.Requirements : DirtyFlagsConsts.Requirements);
        CurrentStatus = status;
    }

    /// <summary>A timer that has started goes on counting; it follows the server's news by itself.</summary>
    public void UpdateTimerDataContext(ResourceProducerJob resourceProducerJob)
    {
        _resourceProducerJob ??= resourceProducerJob;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.HarvestStatus);
    }

    public void UpdateResourceProducer(ResourceProducer? resourceProducer) => _resourceProducer = resourceProducer;

    /// <summary>The earliest date when it makes nothing. Whatever changes the rate begins the count anew, but only a harvest begins the pause.</summary>
    public DateTime GetHarvestCooldownPassedTime() => _resourceProducerJob == null ? DateTime.MinValue
        : (_resourceProducer is { LastHarvest: var harvested } && harvested != default ? harvested : _resourceProducerJob.StartTime).AddSeconds(_harvestCooldownSeconds);

    public void UpdateHarvestData()
    {
        if (GetHarvestStatus() is var status && status == _toldHarvest)
            return;
        _toldHarvest = status;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.HarvestStatus);
    }

    public bool Tick(float deltaTime)
    {
        foreach (var stat in _currentStats.Values)
            stat.Tick();
        if (_resourceProducerJob != null)
            UpdateHarvestData();
        DirtyFlagsObservable.TriggerReactiveEvent();
        return true;
    }

    public void Dispose() => JobEvents.UserJobsStateChangedEvent -= UserJobsStateChangedEventHandler;

    public override bool Equals(object? obj) => obj is ModuleData other && other.ModuleID == ModuleID;
    public override int GetHashCode() => ModuleID;

    StarbaseSpec.Types.Level? DataOf(int level) => level >= 1 && level <= _configData.Levels.Count ? _configData.Levels[level - 1] : null;

    void UserJobsStateChangedEventHandler(List<IJob> jobs)
    {
        if (Job is { } job && jobs.Exists(changed => changed.Uuid == job.Uuid))
            UpdateCurrentStatus();
    }

    public static class DirtyFlagsConsts
    {
        public const int HarvestStatus = 1;
        public const int BuildStatus = 2;
        public const int Level = 4;
        public const int SupportedActions = 8;
        public const int ActionStatus = 2;
        public const int ActionCost = 16;
        public const int ActionTimeCost = 32;
        public const int Requirements = 64;
        public const int InstantCost = 128;
        public const int CanDoInstantAction = 256;
        public const int JobStatus = 512;
        public const int HelpStatus = 1024;
        public const int Everything = -1;
    }
}
