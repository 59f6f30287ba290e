using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Modules that fill up with a resource until it is collected. The server tells its last count; what came since follows from rate and time.</summary>
public partial class StarbaseService
{
    ResourceProducers? _resourceProducers;

    public void UpdateAllResourceProducersWithBuffData() => UpdateResourceProducerValues(_resourceProducers?.Producers.Keys.ToList() ?? []);

    public void UpdateResourceProducerValues(List<int> dirtyIds)
    {
        foreach (var id in dirtyIds)
        {
            if (AllModules?.GetValueOrDefault(id) is not { } module)
                continue;

            if (module.CurrentLevelData?.ResourceType is > 0 and var resource)
            {
                module.ResourceSpec = SpecService.GetResourceSpec(resource);
                module.UpdateResourceProducer(_resourceProducers?.Producers[id]);
                UpdateProducerJob(module, RateOf(module), CapacityOf(module));
                module.UpdateActionData();
            }

            _eventContainer.AddModuleDataChanged(module);
        }
    }

    /// <summary>What waits in the module now.</summary>
    public int GetInterpolatedResourceCount(int moduleId)
    {
        if (_resourceProducers == null || !_resourceProducers.Producers.TryGetValue(moduleId, out var producer) || GetModuleData(moduleId) is not { } module)
            return 0;

        var produced = (long)((DateTimeUtils.UtcNow - producer.LastSnapshot).TotalHours * RateOf(module));
        return (int)Math.Clamp(produced + producer.CurrentAmount, 0, (long)CapacityOf(module));
    }

    /// <summary>How full the module's store is, from 0 to 1.</summary>
    public float GetModuleNormalizedProductionAmount(int moduleId) =>
        GetCurrentLevel(moduleId) >= 1 && GetInterpolatedResourceCount(moduleId) is >= 1 and var amount && GetModuleData(moduleId) is { } module
            ? Math.Clamp(amount / CapacityOf(module), 0, 1)
            : 0;

    /// <summary>What the module's own buff is worth for its resource.</summary>
    public float GetModuleBuffValue(int moduleID, ClientModifierType buffType)
    {
        if (GetModuleData(moduleID) is not { CurrentLevelData: { } data, CurrentLevel: var level } module)
            return 0;
        var buff = module.ConfigData.BuffIds.Select(BuffService.GetBuffDataById)
            .FirstOrDefault(buff => buff?.ModifierType == buffType && buff.HasResourceID(data.ResourceType));
        return buff == null ? 0 : buff.RankedType == BuffRankedValueType.Chance ? buff.GetChanceAtRank(level) : (float)buff.GetValueAtRank(level);
    }

    public BuffData? GetModuleBuffDataWithType(int moduleID, ClientModifierType buffType) =>
        GetModuleData(moduleID)?.ConfigData.BuffIds.Select(BuffService.GetBuffDataById).FirstOrDefault(buff => buff?.ModifierType == buffType);

    /// <param name="returnList">Is cleared, or made.</param>
    public List<int> GetPlayerProducerModuleIds(List<int> returnList)
    {
        returnList ??= new List<int>();
        returnList.Clear();
        if (_resourceProducers != null)
            returnList.AddRange((_starbaseDetailedData?.InteriorModulesList ?? []).Select(static module => module.ModuleID).Where(_resourceProducers.Producers.ContainsKey));
        return returnList;
    }

    /// <summary>Always answers: whoever has nothing to collect, or no room for it, gets an error without words.</summary>
    public void AttemptHarvest(int moduleId, CallbackContainer<HarvestEventArgs> callbacks)
    {
        if (GetModuleData(moduleId) is not { ResourceSpec: { } resource, CanHarvest: true } module || IsWarehouseFull(resource.Id))
        {
            callbacks?.OnError?.Invoke(null);
            return;
        }

        StarbaseEvents.TriggerRequestHarvestResourcesStateEvent(module);
        HarvestResource(moduleId, new CallbackContainer<HarvestEventArgs>(
            harvest =>
            {
                _eventContainer.AddResourcesHarvested(module, new ResourceData(SpecService.GetResourceSpec(harvest.Resource), harvest.amount));
                callbacks?.OnSuccess?.Invoke(harvest);
            }, callbacks?.OnError));
    }

    /// <returns>What should come of it.</returns>
    public int HarvestResource(int moduleId, CallbackContainer<HarvestEventArgs> callbacks)
    {
        if (GetModuleData(moduleId) is not { } module)
            return 0;
        var (rate, capacity) = (RateOf(module), CapacityOf(module));
        var request = Dispatcher.PostToGame(GameServerEndpoints.HARVEST_STARBASE, SyncLevel.Regular, new Dictionary<string, long> { ["module_id"] = moduleId });
        Dispatch(request, callbacks, () =>
        {
            var resource = module.ResourceSpec;
            var amount = Models.TakeVolatileModel<ResourcesDelta>()?.Resources.GetValueOrDefault(resource?.Id ?? 0) ?? 0;
            _eventContainer.AddModuleDataChanged(module);
            UpdateProducerJob(module, rate, capacity);
            StarbaseEvents.TriggerResourceCollected(moduleId);
            return new HarvestEventArgs(moduleId, resource, amount, capacity);
        });
        return GetInterpolatedResourceCount(moduleId);
    }

    void OnProducersUpdated(GSModel model)
    {
        _resourceProducers = (ResourceProducers)model;
        if (BuffService.HasData())
            UpdateAllResourceProducersWithBuffData();
    }

    void UpdateProducerJob(ModuleData module, float rate, float capacity)
    {
        if (rate != 0 && capacity != 0 && _resourceProducers?.Producers.TryGetValue(module.ModuleID, out var producer) == true)
            module.UpdateTimerDataContext(JobService.GetResourceProducerJob(module, producer, capacity, rate));
    }

    bool IsWarehouseFull(long resource) =>
        ResourcesService.TryGetResourceCap(resource, out var cap) && ResourcesService.TryGetResourceByID(resource, out var owned) && owned.Amount >= cap;

    /// <summary>Units that the module makes in an hour.</summary>
    float RateOf(ModuleData module) => (float)BuffService.GetBuffedResourceProducerVal(ClientModifierType.ModResourceGeneration, module);

    float CapacityOf(ModuleData module) => (float)BuffService.GetBuffedResourceProducerVal(ClientModifierType.ModResourceProducerResourceStorage, module);
}
