using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;
using Standard_Assets.Vantro.Shared;

namespace Vantro.OrvexServer.Services;

/// <summary>What the common station digs up. It goes into the bank, as far as the depository has room for it.</summary>
public partial class AllianceStarbaseService
{
    const int Depository = ModuleIDConsts.ASBDepositoryModuleID;

    ResourceHarvesters? _producers;

    public void UpdateAllResourceProducersWithBuffData() => UpdateResourceProducerValues(_producers?.Producers.Keys.ToList() ?? []);

    public void UpdateResourceProducerValues(List<int> dirtyIds)
    {
        foreach (var id in dirtyIds)
        {
            if (AllModules?.GetValueOrDefault(id) is not { } module || _producers?.Producers.GetValueOrDefault(id) is not { } producer)
                continue;

            module.ResourceSpec = SpecService.GetResourceSpec(module.ConfigData.Attribute?.ResourceType ?? 0);
            module.UpdateResourceProducer(producer);
            if (module.ResourceSpec != null && RateOf(module) is not 0 and var rate && CapacityOf(module) is not 0 and var capacity)
                module.UpdateTimerDataContext(JobService.GetResourceProducerJob(module, producer, capacity, rate));
            module.UpdateActionData();
            _eventContainer.AddModuleDataChanged(module);
        }
    }

    /// <summary>How much of a resource the depository takes.</summary>
    public int GetDepositoryResourceCap(long resourceId) =>
        (int)(AllModules?.GetValueOrDefault(Depository)?.Buffs?.FirstOrDefault(buff => buff?.HasResourceID(resourceId) == true)?.Value ?? 0);

    public bool IsDepositoryFull(long resourceId) => HarvestedOf(resourceId) is { } harvested && harvested >= GetDepositoryResourceCap(resourceId);

    public int GetTotalResourceAmountRemaining(long resourceId) => _producers == null ? 0 : GetDepositoryResourceCap(resourceId) - (HarvestedOf(resourceId) ?? 0);

    /// <summary>What waits in the module now, as far as there is room for it.</summary>
    public int GetInterpolatedResourceCount(int moduleId)
    {
        if (_producers?.Producers.GetValueOrDefault(moduleId) is not { } producer || AllModules?.GetValueOrDefault(moduleId) is not { ResourceSpec: { } resource } module)
            return 0;

        var produced = producer.IsActive ? (int)((DateTimeUtils.UtcNow - producer.LastSnapshot).TotalHours * RateOf(module)) : 0;
        return Math.Max(0, Math.Min(producer.CurrentAmount + produced, Math.Min((int)CapacityOf(module), GetTotalResourceAmountRemaining(resource.Id))));
    }

    /// <summary>Always answers: whoever has nothing to collect, or no room for it, gets an error without words.</summary>
    public void AttemptHarvest(long moduleId, long allianceId, CallbackContainer<StarbaseService.HarvestEventArgs>? callbacks)
    {
        if (GetModuleData(moduleId) is not { ResourceSpec: { } resource, CanHarvest: true } module || IsDepositoryFull(resource.Id))
        {
            callbacks?.OnError?.Invoke(null);
            return;
        }

        HarvestResource((int)moduleId, allianceId, new CallbackContainer<StarbaseService.HarvestEventArgs>(harvest =>
        {
            _eventContainer.AddResourcesHarvested(module, new ResourceData(resource, harvest.amount));
            callbacks?.OnSuccess?.Invoke(harvest);
        }, callbacks?.OnError));
    }

    /// <returns>What should come of it.</returns>
    public int HarvestResource(int moduleId, long allianceId, CallbackContainer<StarbaseService.HarvestEventArgs> callbacks)
    {
        var module = GetModuleData(moduleId)!;
        var (resource, capacity) = (module.ResourceSpec, CapacityOf(module));
        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.HARVEST_STARBASE, SyncLevel.Regular, new HarvestRequest { ModuleId = moduleId, EntityRef = Of(allianceId) }), callbacks, () =>
        {
            var amount = Models.TakeVolatileModel<ResourcesDelta>()?.Resources.GetValueOrDefault(resource?.Id ?? 0) ?? 0;
            _eventContainer.AddModuleDataChanged(module);
            StarbaseEvents.TriggerResourceCollected(moduleId);
            return new StarbaseService.HarvestEventArgs(moduleId, resource, amount, capacity);
        });
        return GetInterpolatedResourceCount(moduleId);
    }

    void OnProducers(GSModel model)
    {
        _producers = (ResourceHarvesters)model;
        if (BuffService.HasData())
            UpdateAllResourceProducersWithBuffData();
    }

    void OnProducersPushed(RealtimeDataPayload payload)
    {
        if (_producers == null || string.IsNullOrEmpty(payload.Data) || !RealtimeJsonHelper.TryParseJsonData<Dictionary<int, ResourceProducer>>(false, payload.Data, out var producers))
            return;

        _producers.UpdateProducers(new ResourceProducers { Producers = producers });
        UpdateResourceProducerValues(producers.Keys.ToList());
    }

    /// <summary>What lies in the depository. Null for what no module digs for.</summary>
    int? HarvestedOf(long resource) => _producers?.Producers.Where(producer => AllModules?.GetValueOrDefault(producer.Key)?.ConfigData.Attribute?.ResourceType == resource)
        .Select(static producer => (int?)producer.Value.TotalAmount).Sum(static amount => amount);

    /// <summary>Units that the module makes in an hour.</summary>
    float RateOf(ModuleData module) => (float)BuffService.GetBuffedResourceProducerVal(ClientModifierType.ModResourceGeneration, module);

    float CapacityOf(ModuleData module) => (float)BuffService.GetBuffedResourceProducerVal(ClientModifierType.ModResourceProducerResourceStorage, module);

    [DataContract]
    struct HarvestRequest
    {
        [DataMember(Name = "module_id")] public int ModuleId;
        [DataMember(Name = "harvest_entity_ref")] public EntityReferenceLong EntityRef;
    }
}
