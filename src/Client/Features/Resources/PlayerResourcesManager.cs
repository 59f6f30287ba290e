using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.PlayerResourceManagement;

/// <summary>What the player owns, for screens.</summary>
[NotBuilt]
public class PlayerResourcesManager
{
    public static PlayerResourcesManager Instance { get; } = new();

    public MutableResourceData TowCostShortfallHardCost => null;
    public ResourceCostData TowCostShortfallCostData => null;

    public ResourceData GetMainHardCurrency() => null;
    public long GetOwnedResourceAmount(long resourceId) => 0;

    public bool TryGetOwnedResourceByID(long resourceId, out ResourceData owned)
    {
        owned = null;
        return false;
    }

    public bool TryGetResourceCap(long resourceId, out long maxValue)
    {
        maxValue = 0;
        return false;
    }

    public List<HudResourceData> GetDefaultHUDResourcesWithCaps(bool softOnly, int generation, bool ignoreGeneration) => [];
    public List<ResourceData> GetDefaultHUDResources(bool softOnly, int generation, bool ignoreGeneration) => [];
    public MutableResourceData ResourceToHardCurrency(IList<MutableResourceData> resources) => null;
    public MutableResourceData ResourceToHardCurrency(IList<ResourceCostData> costs) => null;
    public ResourceData ResourceToHardCurrency(IList<ResourceData> resources) => null;
    public ResourceData ResourceToHardCurrency(ResourceSpec resourceSpec, long amount) => null;

    public void BuyResources(IList<ResourceData> resourceData, CallbackContainer<int> callbacks)
    {
    }
}
