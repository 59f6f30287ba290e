using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>Something that the owner of a territory can switch on there: what it does, what it costs the alliance's bank, and whether it is on.</summary>
public class TerritoryCaptureServiceData : IMutableNetworkData, IReactiveObservable
{
    public static class ServicesDirtyFlags
    {
        public const int Length = 1;
        public const int SERVICE_STATUS = 1;
        public const int SERVICE_RARITY = 2;
        public const int Everything = -1;
    }

    const int BuffKey = (int)ServicePerkType.BuffId;

    TerritoryServiceStatus _serviceStatus = TerritoryServiceStatus.Unknown;

    /// <summary>The item plays its change to active, and clears this.</summary>
    public bool SetActivationTrigger;

    public TerritoryServiceSpec? Spec { get; set; }

    /// <summary>Null when it grants none, or none that is known.</summary>
    public BuffData? BuffData { get; private set; }

    /// <summary>The key is the resource; each price stands beside what the alliance has of it.</summary>
    public Dictionary<long, ResourceCostData> Costs { get; } = [];

    public DataStatus FetchStatus { get; set; } = DataStatus.Unknown;
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    public long Id => Spec?.Id ?? -1;
    public IdRefs? IdRefs => Spec?.IdRefs;
    public Rarity Rarity => Spec?.Rarity ?? Rarity.Base;

    /// <summary>A service that couldn't be fetched keeps its status.</summary>
    public TerritoryServiceStatus TerritoryServiceStatus
    {
        get => _serviceStatus;
        set
        {
            if (_serviceStatus == value)
                return;

            if (FetchStatus == DataStatus.Error)
            {
                Debug.LogErrorFormat("Cannot update Service {0} from state {1} to {2} because the DataStatus was previously set to Error", Id, _serviceStatus, value);
                return;
            }

            _serviceStatus = value;
            DirtyFlagsObservable.SetFlag(ServicesDirtyFlags.SERVICE_STATUS);
        }
    }

    public void SetFetchStatus(DataStatus dataStatus) => FetchStatus = dataStatus;

    public void ResolveReferences(BuffService? buffService, ResourcesService? resourcesService, SpecService? specService, InventoryService? inventoryService, AllianceServerService? allianceService)
    {
        if (buffService == null || resourcesService == null || specService == null || inventoryService == null || allianceService == null)
        {
            Debug.LogError("TerritoryCaptureServiceData:ResolveReferences() Failed to resolve data due to NULL services.");
            return;
        }

        if (Spec == null)
        {
            Debug.LogError("TerritoryCaptureServiceData:ResolveReferences() Cannot perform operation as TerritoryServiceSpec is null");
            return;
        }

        BuffData = Spec.ServiceConfig.TryGetValue(BuffKey, out var buff) ? FindBuff(buff, buffService, specService) : null;
        Costs.Clear();
        var bank = allianceService.TryGetLocalAllianceProfile(out _) ? inventoryService.AllianceInventory : null;
        foreach (var (resource, amount) in Spec.Costs)
        {
            if (resourcesService.GetResourceSpec(resource) is not { } spec)
            {
                Debug.LogErrorFormat("TerritoryCaptureServiceData:ResolveReferences() Failed to find ResourceSpec with ID {0}, Service {1} will be missing a Cost", resource, Id);
                continue;
            }

            Costs[spec.Id] = new ResourceCostData(new MutableResourceData(spec, amount), new MutableResourceData(spec, FindIn(bank, spec.Id)?.Count ?? 0));
        }
    }

    /// <summary>What the bank doesn't mention has been spent.</summary>
    public void UpdateCosts(InventoryService? inventoryService)
    {
        if (inventoryService == null)
        {
            Debug.LogError("TerritoryCaptureServiceData:ResolveReferences() Failed to resolve data due to NULL services.");
            return;
        }

        if (inventoryService.AllianceInventory is not { } bank)
            return;

        foreach (var cost in Costs.Values)
        {
            if (cost.Owned is MutableResourceData owned)
                owned.UpdateAmount(FindIn(bank, owned.ID)?.Count ?? 0);
        }
    }

    static InventoryItem? FindIn(IEnumerable<InventoryItem>? bank, long resource) => bank?.FirstOrDefault(item => item.ResourceSpec?.Id == resource);

    BuffData? FindBuff(string text, BuffService buffs, SpecService specs)
    {
        if (!long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id))
            Debug.LogErrorFormat("TerritoryCaptureServiceData:ResolveReferences() Failed to parse BuffData with ID {0} as a long in ServiceSpec {1}", text, Id);
        else if (specs.GetBuffSpec(id, true) == null)
            Debug.LogErrorFormat("TerritoryCaptureServiceData:ResolveReferences() Failed to find a BuffSpec with ID {0} from ServiceSpec {1} in the list of BuffSpecs", text, Id);
        else if (buffs.GetBuffDataById(id) is { } buff)
            return buff;
        else
            Debug.LogErrorFormat("TerritoryCaptureServiceData:ResolveReferences() Failed to find BuffData with ID {0} in ServiceSpec {1}", id, Id);
        return null;
    }
}
