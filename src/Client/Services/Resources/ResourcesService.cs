using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>What the player owns of each resource.</summary>
public class ResourcesService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>One price out of two: the second one's lines, with what the first asks of the same, then the rest of the first.</summary>
    public static List<MutableResourceData> AddResourceDataLists(List<MutableResourceData> firstList, List<MutableResourceData> secondList)
    {
        var sum = secondList.ConvertAll(cost =>
            firstList.Find(other => other.ID == cost.ID) is { } same ? new MutableResourceData(same.Spec, same.Amount + cost.Amount) : cost);
        sum.AddRange(firstList.Where(cost => secondList.TrueForAll(other => other.ID != cost.ID)));
        return sum;
    }

    public ResourceSpec GetResourceSpec(long resourceId) => Services.GetService<SpecService>().GetResourceSpec(resourceId);

    /// <summary>Leaves out what the game doesn't know.</summary>
    public List<ResourceData> ConvertToResourceData(IEnumerable<KeyValuePair<long, long>> resources) => (resources ?? [])
        .Where(resource => GetResourceSpec(resource.Key) != null)
        .Select(resource => new ResourceData(GetResourceSpec(resource.Key), resource.Value))
        .ToList();

    /// <summary>Makes a line of each price, beside what the player owns.</summary>
    /// <returns>False when a resource isn't known; the others are there all the same.</returns>
    public bool TryConvertToResourceCost(List<Resource> sourceCosts, ref List<ResourceCostData> resultCosts, bool clearResultList)
    {
        resultCosts ??= new List<ResourceCostData>(sourceCosts.Count);
        if (clearResultList)
            resultCosts.Clear();

        var areAllKnown = true;
        foreach (var cost in sourceCosts)
        {
            if (GetResourceSpec(cost.ResourceId) is { } spec)
            {
                TryGetResourceByID(cost.ResourceId, out var owned);
                resultCosts.Add(new ResourceCostData(new ResourceData(spec, cost.Value), owned));
                continue;
            }

            Debug.LogErrorFormat("ResourcesService::TryConvertToResourceCost – There is no resource {0}", cost.ResourceId);
            areAllKnown = false;
        }

        return areAllKnown;
    }

    /// <inheritdoc cref="ConvertToResourceData"/>
    public List<MutableResourceData> ConvertToMutableResourceData(IEnumerable<KeyValuePair<long, long>> resources) => (resources ?? [])
        .Where(resource => GetResourceSpec(resource.Key) != null)
        .Select(resource => new MutableResourceData(GetResourceSpec(resource.Key), resource.Value))
        .ToList();

    [NotBuilt]
    public bool TryGetResourceByID(long resourceId, out ResourceData resourceData)
    {
        resourceData = null;
        return false;
    }

    [NotBuilt] public ResourceData GetMainHardCurrency() => null;

    /// <summary>The price of what is given, in the currency that buys everything.</summary>
    [NotBuilt]
    public bool TryConvertToCurrency(List<MutableResourceData> resources, out long amount)
    {
        amount = 0;
        return false;
    }
}
