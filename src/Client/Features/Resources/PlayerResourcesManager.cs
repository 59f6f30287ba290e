using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.PlayerResourceManagement;

/// <summary>What the player owns and what it is worth, for screens.</summary>
public class PlayerResourcesManager : MonoSingleton<PlayerResourcesManager>
{
    CachedService<ResourcesService> _resourceServiceCache;
    ResourceCostData? _towCostShortfallHardCostDataCached;

    /// <summary>One object for all prompts that ask to buy what is missing: whoever shows one writes the price into it.</summary>
    public MutableResourceData? TowCostShortfallHardCost => TowCostShortfallCostData?.MutableCost;

    /// <summary><see cref="TowCostShortfallHardCost"/> beside what the player has.</summary>
    public ResourceCostData? TowCostShortfallCostData
    {
        get
        {
            if (_towCostShortfallHardCostDataCached == null && GetMainHardCurrency() is { } currency)
                _towCostShortfallHardCostDataCached = new ResourceCostData(new MutableResourceData(currency), currency);
            return _towCostShortfallHardCostDataCached;
        }
    }

    ResourcesService ResourcesService => _resourceServiceCache.Required;

    public ResourceData? GetMainHardCurrency() => _resourceServiceCache.Service?.GetMainHardCurrency();

    public bool TryGetOwnedResourceByID(long resourceId, [NotNullWhen(true)] out ResourceData? resourceData)
    {
        resourceData = null;
        return _resourceServiceCache.Service?.TryGetResourceByID(resourceId, out resourceData) == true;
    }

    public long GetOwnedResourceAmount(long resourceId) => TryGetOwnedResourceByID(resourceId, out var owned) ? owned.Amount : 0;

    public bool TryGetResourceCap(long resourceId, out long maxValue)
    {
        maxValue = 0;
        return _resourceServiceCache.Service?.TryGetResourceCap(resourceId, out maxValue) == true;
    }

    public List<HudResourceData> GetDefaultHUDResourcesWithCaps(bool softOnly, int generation, bool ignoreGeneration) =>
        ResourcesService.GetDefaultHUDResourcesWithCaps(softOnly, generation, ignoreGeneration);

    public List<ResourceData> GetDefaultHUDResources(bool softOnly, int generation, bool ignoreGeneration) =>
        ResourcesService.GetDefaultHUDResources(softOnly, generation, ignoreGeneration);

    /// <summary>What is missing is bought for something, which follows the answer. The player stays with it until then.</summary>
    public void BuyResources(IList<ResourceData> resourceData, CallbackContainer<int> callbacks) => ResourcesService.BuyResources(resourceData,
        ScreenManager.Await(canGiveUp: false).Then<int>(static _ => { }, answer => callbacks.OnSuccess?.Invoke(answer), callbacks.OnError, callbacks.CallbackErrorHandling));

    public ResourceData? ResourceToHardCurrency(ResourceSpec resourceSpec, long amount) => ResourcesService.ResourceToHardCurrency(resourceSpec, amount);
}
