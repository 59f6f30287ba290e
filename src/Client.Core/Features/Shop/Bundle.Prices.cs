using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Content;

/// <summary>What an offer costs, as the server says: one price for each number that can be had at once.</summary>
public partial class Bundle
{
    List<BundleCostHolder> _costs = [];

    /// <param name="Quantity">So many of the offer.</param>
    public sealed record BundleCostHolder(BundleCost BundleCost, uint Quantity);

    /// <param name="OldCost">Before it became cheaper. The server never says.</param>
    public sealed record BundleCost(ResourceCostData CurrentCost, ResourceCostData? OldCost = null);

    public IReadOnlyList<BundleCostHolder> RollCosts => _costs;
    public ResourceCostData? Tokens => _costs.Count > 0 ? _costs[0].BundleCost.CurrentCost : null;

    /// <summary>Whether the offer costs nothing.</summary>
    public bool IsGift => _costs is [] or [{ BundleCost.CurrentCost.Cost.Amount: 0 }];

    /// <summary>Null for a number that has no price of its own.</summary>
    public ResourceCostData? GetCostForQuantity(uint quantity) => _costs.FindLast(cost => cost.Quantity == quantity)?.BundleCost.CurrentCost;

    public bool TryGetCostAtIndex(int index, out ResourceData? resourceData) => (resourceData = _costs.ElementAtOrDefault(index)?.BundleCost.CurrentCost.Cost) is not null;

    void PopulateCosts(ResourcesService? resourcesService)
    {
        _costs = [];
        foreach (var price in resourcesService == null ? [] : Cost)
        {
            var resource = price.Cost_.FirstOrDefault();
            if (resource == null || !long.TryParse(resource.Id, out var id) || resourcesService!.GetResourceSpec(id) is not { } spec)
            {
                Debug.LogErrorFormat("Spec null - fetching for {0}", resource?.Id ?? "nothing");
                continue;
            }

            resourcesService.TryGetResourceByID(id, out var owned);
            _costs.Add(new BundleCostHolder(new BundleCost(new ResourceCostData(new ResourceData(spec, (long)resource.AmountUlong), owned)), price.Quantity));
        }
    }
}
