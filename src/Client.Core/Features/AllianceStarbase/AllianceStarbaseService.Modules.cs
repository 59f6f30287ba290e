using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;
using Standard_Assets.Vantro.Shared;

namespace Vantro.OrvexServer.Services;

/// <summary>The modules of the common station: what they cost the bank, and who is building them.</summary>
public partial class AllianceStarbaseService
{
    const int HarvestCooldownBufferSeconds = 5;

    /// <summary>What the bank has of each resource that some module asks for.</summary>
    readonly Dictionary<long, MutableResourceData> _owned = [];
    AllianceStarbaseDetailedData? _detailedData;
    List<MutableResourceData> _upgradeCosts = [];

    /// <summary>Null before the static data has come.</summary>
    public override Dictionary<int, ModuleData>? AllModules => _detailedData?.AllModules;
    public List<int>? AllModuleIDs => AllModules?.Keys.ToList();

    public AllianceStarbaseDetailedData? GetAllianceStarbaseDetailedData() => _detailedData ??= MakeDetailedData(null);

    /// <summary>Null for one that no alliance can have.</summary>
    public virtual ModuleData? GetModuleData(int moduleID)
    {
        if (GetAllianceStarbaseDetailedData() == null)
        {
            Debug.LogError("ASB Detailed data is null");
            return null;
        }

        if (AllModules!.TryGetValue(moduleID, out var module))
            return module;
        Debug.LogError("No ASB Module for ID " + moduleID);
        return null;
    }

    public ModuleData? GetModuleData(long moduleID) => GetModuleData((int)moduleID);
    public StarbaseSpec? GetModuleConfig(int moduleId) => AllModules?.GetValueOrDefault(moduleId)?.ConfigData;

    /// <summary>0 for what isn't built, -1 for what can't be.</summary>
    public int GetCurrentLevel(int moduleId) => AllModules?.GetValueOrDefault(moduleId)?.CurrentLevel ?? -1;

    /// <param name="instant">Only the first level of the core, which founds the station.</param>
    public void UpgradeAllianceStarbaseModule(int moduleId, int level, bool instant, long allianceId, CallbackContainer<int>? callbacks) =>
        Dispatch(Dispatcher.PostToGame(instant ? GameServerEndpoints.INSTANT_BUILD_MODULE : GameServerEndpoints.UPGRADE_STARBASE, SyncLevel.Regular,
            new AllianceStarbaseModuleUpgradeRequest { ModuleId = moduleId, Level = level, EntityRef = Of(allianceId) }), callbacks, () => moduleId);

    public BuffData? GetModuleBuffDataWithType(int moduleID, ClientModifierType buffType) =>
        GetModuleConfig(moduleID)?.BuffIds.Select(BuffService.GetBuffDataById).FirstOrDefault(buff => buff?.ModifierType == buffType);

    /// <summary>A reply has all that are built.</summary>
    protected override void OnModules(GSModel model)
    {
        if (model is StarbaseModules { ModuleStates: { } states } && !states.ContainsKey(ModuleIDConsts.OperationsModuleId))
            Update(states);
    }

    /// <summary>A push has those that have changed.</summary>
    void OnModulesPushed(RealtimeDataPayload payload)
    {
        if (string.IsNullOrEmpty(payload.Data) || !RealtimeJsonHelper.TryParseJsonData<Dictionary<int, ModuleState>>(false, payload.Data, out var states))
            return;

        var wasBuilt = _detailedData?.BuiltModules.ContainsKey(CoreModule) == true;
        Update(states);
        if (!wasBuilt && states.ContainsKey(CoreModule))
            AllianceEvents.TriggerAllianceStarbaseBuiltEvent();
        else
            AllianceEvents.TriggerAllianceModulesUpdatedEvent();
    }

    void Update(Dictionary<int, ModuleState> states)
    {
        if (GetAllianceStarbaseDetailedData() is not { } data)
            return;

        data.Update(states, JobService.GetJobs(JobType.StarbaseConstruction, true), _eventContainer);
        RefreshAll(data);
        StarbaseEvents.TriggerStarbaseModulesChange(states.Keys.ToList());
        _gateKeeper.ForceUpdateThisFrame = true;
    }

    AllianceStarbaseDetailedData? MakeDetailedData(Dictionary<int, ModuleState>? modules)
    {
        if (SpecService.GetResourceConfig() is not { } config)
        {
            Debug.LogError("<color=yellow>AllianceStarbaseService</color> : _resourceConfigCache is null.");
            return null;
        }

        var data = new AllianceStarbaseDetailedData(modules, SpecService, FleetService, ResourcesService.GetMainHardCurrency(), config.HarvestCooldown + HarvestCooldownBufferSeconds);
        data.ModulesList.ForEach(_moduleTicker.Subscribe);
        _detailedData = data;
        RefreshAll(data);
        return data;
    }

    void RefreshAll(AllianceStarbaseDetailedData data)
    {
        var hasChanged = false;
        foreach (var module in data.ModulesList)
        {
            StarbaseService.BindToGame(module);
            ConfigureModuleCostData(module);
            module.UpdateActionData();
            if (JobService.GetJobForModule(module.ModuleID, JobType.StarbaseConstruction) is { } job)
                module.UpdateJob(job);
            module.UpdateCurrentStatus();
            hasChanged |= data.UpdateBuildable(module);
        }

        if (hasChanged)
            StarbaseEvents.OnDidMeetUpgradeRequirementEvent(data.BuildableModules.Values.ToList());
    }

    /// <summary>The player's own research makes it cheaper; the bank pays.</summary>
    void ConfigureModuleCostData(ModuleData module)
    {
        if (module.NextLevelData is not { } next)
        {
            module.UpdateUpgradeCosts(null, OwnedOf);
            module.InstantBuildCostData?.MutableCost?.UpdateAmount(0);
            return;
        }

        module.UpgradeDuration = StarbaseService.Price(module, next, ref _upgradeCosts);
        module.UpdateUpgradeCosts(_upgradeCosts, OwnedOf);
    }

    ResourceData? OwnedOf(long resource)
    {
        if (!_owned.TryGetValue(resource, out var owned) && SpecService.GetResourceSpec(resource) is { } spec)
            _owned.Add(resource, owned = new MutableResourceData(spec, AmountInBank(resource)));
        return owned;
    }

    long AmountInBank(long resource) => AllianceServerService.GetLocalAllianceProfileId() == 0 ? 0
        : AllianceServerService.AllianceInventory?.FirstOrDefault(item => item.CommonParams?.RefId == resource && item.Type == InventoryItemType.InventoryResource)?.Count ?? 0;

    void OnBankChanged()
    {
        foreach (var (resource, owned) in _owned)
            owned.UpdateAmount(AmountInBank(resource));
        foreach (var module in _detailedData?.ModulesList ?? [])
            module.DirtyFlagsObservable.SetFlag(ModuleData.DirtyFlagsConsts.ActionCost);
    }

    /// <summary>The alliance may have reached a level for which a module has waited.</summary>
    void OnContributed(AllianceProfile profile)
    {
        if (_detailedData is { } data)
            RefreshAll(data);
    }

    protected override void OnJobsUpdated()
    {
        if (_detailedData is not { } data)
            return;

        data.JobsUpdated(JobService.GetJobs(JobType.StarbaseConstruction, true));
        foreach (var module in data.ModulesList)
            data.UpdateBuildable(module);
    }

    protected override void OnBuffsUpdated()
    {
        if (_detailedData is not { } data)
            return;

        RefreshAll(data);
        UpdateAllResourceProducersWithBuffData();
        AllianceEvents.TriggerAllianceModulesUpdatedEvent();
    }

    [DataContract]
    struct AllianceStarbaseModuleUpgradeRequest
    {
        [DataMember(Name = "module_id")] public int ModuleId;
        [DataMember(Name = "level")] public int Level;
        [DataMember(Name = "starbase_entity_ref")] public EntityReferenceLong EntityRef;
    }
}
