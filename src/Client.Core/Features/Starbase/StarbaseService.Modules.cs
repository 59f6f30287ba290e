using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Keeps each module's price, time, requirements and job in step with what the player has.</summary>
public partial class StarbaseService
{
    const int HarvestCooldownBufferSeconds = 5;

    List<MutableResourceData> _upgradeCosts = new();

    /// <summary>Raises or builds a module. The server decides whether it may be.</summary>
    public void UpgradeStarbaseModule(int module, int level, bool instant, CallbackContainer<int> callbackContainer)
    {
        var request = new Dictionary<string, long> { ["module_id"] = module, ["level"] = level };
        var path = instant ? GameServerEndpoints.INSTANT_BUILD_MODULE : GameServerEndpoints.UPGRADE_STARBASE;
        Dispatch(Dispatcher.PostToGame(path, SyncLevel.Regular, request), new CallbackContainer<int>(
            id => callbackContainer?.OnSuccess?.Invoke(id),
            error =>
            {
                DidFailModuleUpgradeRequestEvent.Raise(module, level);
                callbackContainer?.OnError?.Invoke(error);
            }), () =>
        {
            LinkJob(GetModuleData(module));
            DidCompleteModuleUpgradeRequestEvent.Raise(module, level, instant);
            return module;
        });
    }

    protected override void OnModules(GSModel model)
    {
        var states = ((StarbaseModules)model).ModuleStates;
        if (!states.ContainsKey(CentralModule))
            return;

        _starbaseDetailedData ??= new StarbaseDetailedData(StarbaseConfig, states, SpecService, FleetService, ResourcesService.GetMainHardCurrency(),
            (SpecService.GetResourceConfig()?.HarvestCooldown ?? 0) + HarvestCooldownBufferSeconds);
        _starbaseDetailedData.Update(states, JobService.GetJobs(JobType.StarbaseConstruction, false), _eventContainer);

        var hasChanged = false;
        foreach (var module in _starbaseDetailedData.AllModules.Values)
        {
            _moduleTicker.Subscribe(module);
            Refresh(module);
            hasChanged |= _starbaseDetailedData.UpdateBuildable(module);
        }

        RefreshStarbaseData(tellsOthers: false);
        StarbaseEvents.TriggerStarbaseModulesChange(states.Keys.ToList());
        TellBuildable(hasChanged);

        // An open screen would show half of the old level until the next tick.
        foreach (var module in _starbaseDetailedData.AllModules.Values)
            module.PublishChanges();
        // What a level has brought is shown before anybody talks about it.
        _gateKeeper.ForceUpdateThisFrame = true;
    }

    /// <summary>In one reply modules come before the jobs and buffs that belong to them.</summary>
    void OnSyncCompleted()
    {
        if (_starbaseDetailedData == null)
            return;

        var hasChanged = false;
        foreach (var module in _starbaseDetailedData.AllModules.Values)
            hasChanged |= _starbaseDetailedData.UpdateBuildable(module);
        TellBuildable(hasChanged);

        // What a new level brought is told without waiting.
        _gateKeeper.ForceUpdateThisFrame = true;
    }

    protected override void OnJobsUpdated()
    {
        if (_starbaseDetailedData == null)
            return;

        _starbaseDetailedData.JobsUpdated(JobService.GetJobs(JobType.StarbaseConstruction, false));
        var related = _starbaseDetailedData.StarbaseRelatedJobData;
        related.Clear();
        related.AddRange(JobService.GetJobs(false, _starbaseDetailedData.StarbaseRelatedJobTypes));
        StarbaseEvents.OnDidChangeStarbaseRelatedJobsEvent(related);
    }

    protected override void OnBuffsUpdated()
    {
        foreach (var module in AllModules?.Values ?? Enumerable.Empty<ModuleData>())
            Refresh(module);
        UpdateAllResourceProducersWithBuffData();
    }

    void OnResourcesChanged(PlayerResources resources)
    {
        foreach (var module in AllModules?.Values ?? Enumerable.Empty<ModuleData>())
            ConfigureCosts(module);
    }

    void OnTotalOfficerLevelUpdated(long level) => AllModules?.GetValueOrDefault(OfficerModule)?.UpdateCurrentStatus();

    void Refresh(ModuleData module)
    {
        BindToGame(module);
        ConfigureCosts(module);
        module.UpdateActionData();
        LinkJob(module);
        module.UpdateCurrentStatus();
    }

    /// <summary>What a module does at its level, and what it asks for. Those that an alliance shares come here too.</summary>
    public void BindToGame(ModuleData module)
    {
        module.Buffs = module.ConfigData.BuffIds.Select(id =>
        {
            var buff = BuffService.GetBuffDataById(id);
            if (buff == null)
                return null;
            buff.UpdateRank(module.CurrentLevel);
            buff.ModuleData = module;
            return buff;
        }).ToArray();

        foreach (var requirement in module.ConfigData.Levels.SelectMany(static level => level.Requirements))
            requirement.ResolveReference(ResourcesService, Services.GetRequiredService<ResearchService>(), this, Services.GetRequiredService<AllianceStarbaseService>(),
                Services.GetRequiredService<FactionsService>(), Services.GetRequiredService<AllianceServerService>(), Services.GetRequiredService<OfficerService>(),
                Services.GetRequiredService<DrevanerService>(), FleetService);
    }

    /// <summary>What a level of the module costs this player.</summary>
    /// <returns>The seconds that it takes. What members build together takes as long for everybody.</returns>
    public int Price(ModuleData module, StarbaseSpec.Types.Level level, [NotNull] ref List<MutableResourceData>? costs)
    {
        ResourcesService.ConvertToMutableResourceData(level.Resources, ref costs, true);
        costs = BuffService.GetBuffedCost(costs, ClientModifierType.ModStarbaseModuleConstructionCost, module, false);
        return module.IsAllianceModule ? (int)level.BuildTimeInSeconds : (int)BuffService.GetBuffedTime(level.BuildTimeInSeconds, ClientModifierType.ModStarbaseModuleConstructionSpeed, module);
    }

    void ConfigureCosts(ModuleData module)
    {
        ModuleData.InstantBuildResourceDataReference ??= ResourcesService.GetMainHardCurrency();
        if (module.NextLevelData is not { } next)
        {
            module.UpdateUpgradeCosts(null, ResourcesService);
            module.InstantBuildCostData?.MutableCost?.UpdateAmount(0);
            return;
        }

        module.UpgradeDuration = Price(module, next, ref _upgradeCosts);
        module.UpdateUpgradeCosts(_upgradeCosts, ResourcesService);
        if (module.InstantBuildCostData?.MutableCost is not { } atOnce)
            return;

        // Worked out beside it: whoever watches the price sees no zero in between.
        MutableResourceData? price = new(atOnce.Spec, 0);
        ResourcesService.TryConvertToCurrency(
            JobType.StarbaseConstruction, _upgradeCosts, TimeSpan.FromSeconds((double)module.UpgradeDuration), module.NextLevelGeneration, ref price, EntityType.Player);
        atOnce.UpdateAmount(price?.Amount ?? 0);
    }

    void LinkJob(ModuleData? module)
    {
        if (module != null && JobService.GetJobForModule(module.ModuleID, JobType.StarbaseConstruction) is { } job)
            module.UpdateJob(job);
    }

    void TellBuildable(bool hasChanged)
    {
        if (hasChanged && _starbaseDetailedData != null)
            StarbaseEvents.OnDidMeetUpgradeRequirementEvent(_starbaseDetailedData.BuildableModules.Values.ToList());
    }
}
