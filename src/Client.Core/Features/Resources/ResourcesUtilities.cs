using System.Collections.Generic;
using System.Linq;

/// <summary>What a list of costs adds up to.</summary>
public static class ResourcesUtilities
{
    public static bool CanAfford(IList<ResourceCostData> costData) => costData.All(static cost => cost.CanAfford);

    /// <summary>Other costs don't count.</summary>
    public static bool CanAfford(IList<ResourceCostData> costData, ResourceSubtype subType) => costData.All(cost => cost.SubType != subType || cost.CanAfford);

    public static bool CanAffordSoftCurrency(IList<ResourceCostData> costData) => CanAfford(costData, ResourceSubtype.Soft);
    public static bool CanAffordHardCurrency(IList<ResourceCostData> costData) => CanAfford(costData, ResourceSubtype.Hard);

    public static bool CanAffordMaterials(IList<ResourceCostData> costData) =>
        CanAfford(costData, ResourceSubtype.RefinedMaterial) && CanAfford(costData, ResourceSubtype.Material);

    public static int GetShortfallResourceCount(IList<ResourceCostData> costData) => costData.Count(static cost => !cost.CanAfford);

    /// <summary>Lists the costs that the player can't pay.</summary>
    public static List<ResourceCostData> GetShortfallList(IList<ResourceCostData> costData) => costData.Where(static cost => !cost.CanAfford).ToList();

    /// <inheritdoc cref="GetShortfallList"/>
    public static List<ResourceCostData> GetMissingResourceCostData(IList<ResourceCostData> costData) => GetShortfallList(costData);

    /// <summary>How much is missing of each.</summary>
    public static List<ResourceData> GetShortfallResourceData(IList<ResourceCostData> costData) =>
        GetShortfallList(costData).ConvertAll(static cost => cost.Owned == null ? cost.Cost : cost.Shortfall);

    public static long GetTotalCost(IList<ResourceCostData> costData) => costData.Sum(static cost => cost.Cost.Amount);
    public static long GetTotalOwned(IList<ResourceCostData> costData) => costData.Sum(OwnedAmount);
    public static long GetTotalShortfall(IList<ResourceCostData> costData) => GetShortfallList(costData).Sum(static cost => cost.Cost.Amount - OwnedAmount(cost));

    /// <summary>What is left of a resource after paying; 0 for one that isn't asked for.</summary>
    public static long GetRemainingBalance(IList<ResourceCostData> costData, ResourceSpec spec) =>
        costData.FirstOrDefault(cost => ReferenceEquals(cost.Spec, spec)) is { } cost ? OwnedAmount(cost) - cost.Cost.Amount : 0;

    /// <summary>Negative when it isn't enough.</summary>
    public static long GetRemainingBalance(IList<ResourceCostData> costData, ResourceSubtype subType) =>
        costData.Where(cost => cost.SubType == subType).Sum(static cost => OwnedAmount(cost) - cost.Cost.Amount);

    /// <summary>Counts the other as the same resource, whatever it is.</summary>
    public static ResourceData Add(ResourceData source, ResourceData other) => new(source.Spec, source.Amount + other.Amount);

    public static bool IsNullOrFree(ResourceData? costData) => costData is not { Amount: > 0 };
    public static bool IsNullOrFree(ResourceCostData? costData) => costData is not { Cost.Amount: > 0 };

    /// <summary>Parts money from materials, for screens that show them apart. What money buys stands in neither list.</summary>
    public static void GenerateCostList(IList<ResourceCostData>? costInResources, ref List<ResourceCostData> resourceCost, ref List<ResourceCostData> materialCost)
    {
        (resourceCost ??= []).Clear();
        (materialCost ??= []).Clear();
        foreach (var cost in costInResources ?? [])
        {
            switch (cost?.SubType)
            {
                case null:
                    break;
                case ResourceSubtype.Soft:
                    resourceCost.Add(cost);
                    break;
                case ResourceSubtype.RawMaterial or ResourceSubtype.RefinedMaterial or ResourceSubtype.Token or ResourceSubtype.Material
                    or ResourceSubtype.ScrappedMaterial or ResourceSubtype.TerritoryCapture:
                    materialCost.Add(cost);
                    break;
                case var subType:
                    Debug.LogErrorFormat("ResourceUtilities::GenerateCostList – Cannot add currency of type {0} to the supplied lists.", subType);
                    break;
            }
        }
    }

    /// <summary>
    /// What one unit is worth when so many are exchanged. Between two thresholds the price of a unit, which is the multiplier's
    /// reciprocal, moves in a straight line. The last multiplier holds from the last threshold but one on.
    /// </summary>
    /// <param name="conversionRates">By rising threshold.</param>
    public static float InterpolateConversionMultiplier(long currentAmount, IList<ResourceConversionRate> conversionRates)
    {
        if (conversionRates is not { Count: > 0 })
            return 1;

        var (next, last) = (0, conversionRates.Count - 1);
        while (next < last && conversionRates[next].Threshold <= currentAmount)
            next++;

        var to = conversionRates[next];
        if (next == 0 || next == last)
            return to.Multiplier;
        var from = conversionRates[next - 1];
        var share = (currentAmount - from.Threshold) / (to.Threshold - from.Threshold);
        return 1 / (1 / from.Multiplier + share * (1 / to.Multiplier - 1 / from.Multiplier));
    }

    static long OwnedAmount(ResourceCostData cost) => cost.Owned?.Amount ?? 0;
}
