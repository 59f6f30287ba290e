using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Resource = Vantro.OrvexServer.Models.Resource;

namespace Vantro.OrvexServer.Services;

/// <summary>What resources are worth in hard currency, what is missing of a price, and the client's objects for the server's numbers.</summary>
public partial class ResourcesService
{
    /// <summary>One price out of two: the second one's lines, with what the first asks of the same, then the rest of the first.</summary>
    public static List<MutableResourceData> AddResourceDataLists(List<MutableResourceData> firstList, List<MutableResourceData> secondList)
    {
        var sum = secondList.ConvertAll(cost =>
            firstList.Find(other => other.ID == cost.ID) is { } same ? new MutableResourceData(same.Spec, same.Amount + cost.Amount) : cost);
        sum.AddRange(firstList.Where(cost => secondList.TrueForAll(other => other.ID != cost.ID)));
        return sum;
    }

    /// <summary>What so much is worth in hard currency: at least 1, unless it is worth nothing at all.</summary>
    /// <returns>False for what can't be bought.</returns>
    public bool TryGetResourceToLumeracAmount(long resourceID, long resourceAmount, out long lumeracAmount)
    {
        lumeracAmount = 0;
        if (SpecService == null || !SpecService.TryGetResourceConversionSpec(resourceID, out var conversion))
            return false;

        var value = ResourcesUtilities.InterpolateConversionMultiplier(resourceAmount, conversion.Rates) * resourceAmount;
        lumeracAmount = value == 0 ? 0 : value <= 0.5f ? 1 : (long)MathUtils.RoundDouble(value);
        return true;
    }

    /// <summary>0 for what can't be bought.</summary>
    public long ResourceToHardCurrencyAmount(ResourceData resource) => ToHardCurrency(resource.ID, resource.Amount);

    public MutableResourceData? ResourceToHardCurrency(IList<MutableResourceData> resources) => HardCurrency(resources.Sum(ResourceToHardCurrencyAmount));
    public ResourceData? ResourceToHardCurrency(IList<ResourceData> resources) => HardCurrency(resources.Sum(ResourceToHardCurrencyAmount));
    public MutableResourceData? ResourceToHardCurrency(IList<ResourceCostData> resources) => HardCurrency(resources.Sum(cost => ResourceToHardCurrencyAmount(cost.Cost)));
    public ResourceData? ResourceToHardCurrency(ResourceSpec resourceSpec, long amount) => HardCurrency(ToHardCurrency(resourceSpec.Id, amount));

    /// <summary>Adds the source's worth in hard currency to the target.</summary>
    public CurrencyConversionResult TryConvertToCurrency(ResourceData sourceResourceData, ref MutableResourceData? targetResourceData) =>
        targetResourceData is null ? CurrencyConversionResult.ErrorMissingTargetData : TryConvertToCurrency(sourceResourceData, targetResourceData.Spec, ref targetResourceData);

    /// <param name="targetData">Is made when there is none.</param>
    public CurrencyConversionResult TryConvertToCurrency(ResourceData sourceResourceData, ResourceSpec? targetSpec, ref MutableResourceData? targetData)
    {
        if (sourceResourceData is null)
            return CurrencyConversionResult.ErrorMissingSourceData;
        if (targetData is null)
        {
            if (targetSpec == null)
                return CurrencyConversionResult.ErrorUnknownTargetSpec;
            targetData = new MutableResourceData(targetSpec, 0);
        }

        if (!TryGetResourceToLumeracAmount(sourceResourceData.ID, sourceResourceData.Amount, out var amount))
            return CurrencyConversionResult.ErrorNotConvertible;

        targetData.UpdateAmount(targetData.Amount + amount);
        return CurrencyConversionResult.Success;
    }

    /// <summary>Ends at the first that can't be converted; what came before it stays added.</summary>
    public CurrencyConversionResult TryConvertToCurrency<T>(IList<T>? sourceData, ResourceSpec? targetSpec, ref MutableResourceData? targetData, out T? failedResource)
        where T : ResourceData
    {
        failedResource = null;
        if (sourceData == null)
            return CurrencyConversionResult.ErrorMissingSourceData;

        foreach (var source in sourceData)
        {
            var result = TryConvertToCurrency(source, targetSpec, ref targetData);
            if (result == CurrencyConversionResult.Success)
                continue;
            failedResource = source;
            return result;
        }

        return CurrencyConversionResult.Success;
    }

    /// <summary>What it costs to have something at once: what it asks for, and the time that it takes.</summary>
    public CurrencyConversionResult TryConvertToCurrency<T>(JobType jobType, IList<T>? sourceData, TimeSpan time, int generation, ref MutableResourceData? targetData,
        EntityType entityType) where T : ResourceData
    {
        var timePrice = Services.GetRequiredService<JobService>().TimeToResources(jobType, generation, (long)time.TotalSeconds, 1, respectFreeSkip: true, entityType).FirstOrDefault();
        var result = TryConvertToCurrency(sourceData, GetMainHardCurrency()?.Spec, ref targetData, out _);
        if (targetData is null)
            targetData = timePrice;
        else if (timePrice is not null)
            targetData.UpdateAmount(targetData.Amount + timePrice.Amount);
        return result;
    }

    /// <summary>Adds the worth of what the player lacks.</summary>
    public CurrencyConversionResult TryConvertCostShortfallToCurrency(IList<ResourceCostData> sourceData, ResourceSpec targetSpec, ref MutableResourceData? targetData,
        out ResourceData? other)
    {
        other = null;
        if (sourceData == null)
            return CurrencyConversionResult.ErrorMissingSourceData;

        IList<ResourceData>? missing = null;
        return TryGetCostShortfalls(sourceData, ref missing) ? TryConvertToCurrency(missing, targetSpec, ref targetData, out other) : CurrencyConversionResult.Unknown;
    }

    /// <summary>Adds what the player lacks to the list. False when everything can be paid.</summary>
    public bool TryGetCostShortfalls(IList<ResourceCostData> sourceData, ref IList<ResourceData>? resultsData)
    {
        var missing = ResourcesUtilities.GetShortfallResourceData(sourceData ?? []);
        if (missing.Count == 0)
            return false;

        resultsData ??= new List<ResourceData>(missing.Count);
        foreach (var resource in missing)
            resultsData.Add(resource);
        return true;
    }

    /// <summary>Leaves out what the game doesn't know, and what players don't get to see.</summary>
    public List<ResourceData> ConvertToResourceData(IEnumerable<KeyValuePair<long, long>> resources) => Known(resources)
        .Where(static resource => resource.Spec.ShowInInventoryRule != ShowInInventoryRule.Hidden)
        .Select(static resource => new ResourceData(resource.Spec, resource.Amount))
        .ToList();

    /// <summary>Leaves out what the game doesn't know.</summary>
    public List<MutableResourceData> ConvertToMutableResourceData(IEnumerable<KeyValuePair<long, long>> resources) =>
        Known(resources).Select(static resource => new MutableResourceData(resource.Spec, resource.Amount)).ToList();

    /// <inheritdoc cref="ConvertToMutableResourceData(IEnumerable{KeyValuePair{long, long}})"/>
    public void ConvertToMutableResourceData(IList<Resource> resourceList, [NotNull] ref List<MutableResourceData>? data, bool clearReferenceList)
    {
        data ??= new List<MutableResourceData>(resourceList.Count);
        if (clearReferenceList)
            data.Clear();

        foreach (var resource in resourceList)
        {
            if (GetResourceSpec(resource.ResourceId) is { } spec)
                data.Add(new MutableResourceData(spec, resource.Value));
            else
                LogUnknown("ConvertToResourceData", resource.ResourceId);
        }
    }

    /// <summary>Makes a line of each price, beside what the player owns.</summary>
    /// <returns>False when a resource isn't known; the others are there all the same.</returns>
    public bool TryConvertToResourceCost(IList<Resource> sourceCosts, [NotNull] ref List<ResourceCostData>? resultCosts, bool clearResultList)
    {
        resultCosts ??= new List<ResourceCostData>(sourceCosts.Count);
        if (clearResultList)
            resultCosts.Clear();

        var areAllKnown = true;
        foreach (var cost in sourceCosts)
        {
            if (TryGetVolatileCost(cost.ResourceId, cost.Value, out var line))
                resultCosts.Add(line);
            else
                areAllKnown = false;
        }

        return areAllKnown;
    }

    public ResourceCostData? TryConvertToResourceCost(ResourceData sourceCosts) => TryGetVolatileCost(sourceCosts.ID, sourceCosts.Amount, out var cost) ? cost : null;

    public bool TryGetVolatileCost(long resourceSpecId, long amount, [NotNullWhen(true)] out ResourceCostData? result)
    {
        result = GetOrCreate(resourceSpecId) is { } owned ? new ResourceCostData(new ResourceData(owned.Spec, amount), owned) : null;
        if (result == null)
            LogUnknown("ConvertToResourceCost", resourceSpecId);
        return result != null;
    }

    IEnumerable<(ResourceSpec Spec, long Amount)> Known(IEnumerable<KeyValuePair<long, long>> resources) =>

        from resource in resources ?? [] let spec = GetResourceSpec(resource.Key) where spec != null select (spec, resource.Value);

    long ToHardCurrency(long resourceId, long amount)
    {
        if (resourceId == GetMainHardCurrency()?.ID)
            return amount;
        TryGetResourceToLumeracAmount(resourceId, amount, out var worth);
        return worth;
    }

    MutableResourceData? HardCurrency(long amount) => GetMainHardCurrency() is { } currency ? new MutableResourceData(currency.Spec, amount) : null;

    static void LogUnknown(string operation, long resourceId) => Debug.LogErrorFormat(
        "ResourcesService::{0} –\u00a0Resource Spec is null because a spec matching resource ID {1} could not be found!", operation, resourceId);
}
