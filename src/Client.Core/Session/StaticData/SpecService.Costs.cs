/*
 * Turns ids, jobs and components into prices and times. Raw amounts come from blueprints, upgrade
 * tables or configs and are joined with their resource specs, either by GenerateCost, which adds
 * the player's own stock, or by Price, which gives changeable amounts. Both depend on
 * GetResourceSpec, which logs unknown resources. Lists leave such resources out instead of
 * failing. The conversion found for a job and generation is remembered by its id.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>What things cost, in resources and in time, and what one is worth in the other.</summary>
public partial class SpecService
{
    /// <summary>
    /// Maps job type and generation to the id of the conversion spec. Only hits are stored, so a
    /// miss is searched for again at the next call.
    /// </summary>
    readonly Dictionary<(JobType, int), long> _timeConversionSpecs = new();
    /// <summary>
    /// Made when first needed and then reused while there is no banding data.
    /// </summary>
    IPVPBandingData<IPVPBand>? _emptyData;

    public ResourceSpec? GetResourceSpec(long id)
    {
        var spec = Find(_dataContainer.ResourceSpecs, id);
        if (spec == null)
            Debug.LogErrorFormat(LogGroup, _dataContainer.ResourceSpecs == null
                ? "SPEC SERVICE::GetResourceSpec Unable to return resource spec for id:{0} as the static data is null or not present"
                : "SPEC SERVICE::GetResourceSpec Unable to return resource spec for id:{0} as this id is not present in the data", id);
        return spec;
    }

    public bool TryGetResourceConversionSpec(long id, [NotNullWhen(true)] out ResourceConversionSpec? conversionSpec) =>
        (conversionSpec = Find(_dataContainer.ResourceConversionSpecs, id)) != null;

    /// <summary>
    /// Without a table the left side is null, which isn't true, so nothing counts as convertible.
    /// </summary>
    public bool IsResourceConvertible(long id) => _dataContainer.ResourceConversionSpecs?.ContainsKey(id) == true;

    public JobSpeedupResourceSpec? GetJobSpeedupResourceSpec(int id)
    {
        var spec = Find(_dataContainer.JobSpeedupResourceSpecs, id);
        if (spec == null)
            Debug.LogErrorFormat(LogGroup, "SPEC SERVICE::GetJobSpeedupResourceSpec – No job speedup resource spec found with ID {0}! Returning null.", id);
        return spec;
    }

    /// <summary>How the time of a job is turned into a price.</summary>
    public ResourceConversionSpec? GetTimeConversionSpec(JobType jobType, int generation)
    {
        // Just the id is remembered, so the spec itself is read from the current table.
        if (_timeConversionSpecs.TryGetValue((jobType, generation), out var id))
            return Find(_dataContainer.ResourceConversionSpecs, id);

        // This fails when the job has no time conversion at all, and also when it has some but
        // none of this generation.
        if (!GetTimeConversionSpecForJobType((int)jobType).TryGetValue(generation, out var spec))
        {
            Debug.LogErrorFormat(LogGroup, "SpecService::GetTimeConversionSpec – cannot find a spec matching jobtype {0}! Returning null.", jobType);
            return null;
        }

        _timeConversionSpecs[(jobType, generation)] = spec.Id;
        return spec;
    }

    /// <summary>The key is the generation.</summary>
    public Dictionary<int, ResourceConversionSpec> GetTimeConversionSpecForJobType(int jobType)
    {
        var found = new Dictionary<int, ResourceConversionSpec>();
        foreach (var (_, spec) in _dataContainer.ResourceConversionSpecs ?? new Dictionary<long, ResourceConversionSpec>())
        {
            // When two specs share a generation, TryAdd keeps the one met first.
            if (spec.ConversionType == ResourceConversionType.Time && spec.Subtype == jobType)
                found.TryAdd(spec.Generation, spec);
        }

        return found;
    }

    /// <summary>
    /// The component is what the blueprint produces, so the search goes by output id. Without a
    /// blueprint the time is 0, the same as for one that takes no time.
    /// </summary>
    public float GetCraftTime(long componentId) => GetBlueprintSpecByOutputId(componentId)?.CraftTime ?? 0;
    public float GetRefitTimeCost(long componentId) => GetBlueprintSpecByOutputId(componentId)?.RefitTime ?? 0;
    public float GetRepairTimeCost(long componentId) => GetBlueprintSpecByOutputId(componentId)?.RepairTime ?? 0;
    /// <summary>
    /// Without a blueprint the list is empty. GetCraftResourceCost differs in giving null for a
    /// component that isn't known.
    /// </summary>
    public List<MutableResourceData> GetRefitResourceCost(long componentId) => Price(GetBlueprintSpecByOutputId(componentId)?.RefitCosts);
    public List<MutableResourceData> GetRepairResourceCost(long componentId) => Price(GetBlueprintSpecByOutputId(componentId)?.RepairCosts);

    /// <summary>Basic parts cost nothing.</summary>
    public List<MutableResourceData>? GetCraftResourceCost(long componentId) => SearchForSpec(componentId) switch
    {
        null => null,
        { Rarity: Rarity.Base } => [],
        _ => Price(GetBlueprintSpecByOutputId(componentId)?.CraftCosts)
    };

    /// <summary>The price, and beside it what the player owns, as far as that is known. Null for an unknown resource.</summary>
    public ResourceCostData? GenerateCost(long resourceId, long amount)
    {
        if (GetResourceSpec(resourceId) is not { } spec)
            return null;

        // Stays null without a resources service, and the price is still returned.
        ResourceData? owned = null;
        Services.GetService<ResourcesService>()?.TryGetResourceByID(resourceId, out owned);
        return new ResourceCostData(new ResourceData(spec, amount), owned);
    }

    /// <summary>
    /// GenerateCost gives null for an unknown resource and OfType drops it: of two costs with one
    /// unknown, one entry remains.
    /// </summary>
    public List<ResourceCostData> GetUnlockForbiddenTechSlotCost(HullSpec hull) =>
        hull.ForbiddenTechSlot1Cost.Select(cost => GenerateCost(cost.Key, cost.Value)).OfType<ResourceCostData>().ToList();

    /// <summary>
    /// Null in gives null out, so a caller can tell a missing cost record from one that asks for
    /// nothing.
    /// </summary>
    public List<ResourceCostData>? GenerateForbiddenTechUpgradeCosts(ForbiddenTechCost? forbiddenTechCost) =>
        forbiddenTechCost?.Costs.Select(cost => GenerateCost(cost.Key, cost.Value)).OfType<ResourceCostData>().ToList();

    public bool TryGetForbiddenTechUpgradeCostSpecByRarity(Rarity rarity, [NotNullWhen(true)] out ForbiddenTechUpgradeCostSpec? upgradeCostSpec) =>
        (upgradeCostSpec = Find(_dataContainer.ForbiddenTechUpgradeCostSpecs, rarity)) != null;

    public ForbiddenTechSpec? GetForbiddenTechSpecById(long forbiddenTechId) =>
        _dataContainer.ForbiddenTechSpecs?.FirstOrDefault(spec => spec.Id == forbiddenTechId);

    /// <summary>
    /// Hull and level must both match exactly; there is no falling back to a lower level.
    /// </summary>
    public ScrapyardSpec? GetScrapSpecForLevel(long hullID, int level)
    {
        var spec = _dataContainer.ScrapyardSpecs?.FirstOrDefault(spec => spec.HullId == hullID && spec.Level == level);
        if (spec == null)
            Debug.LogErrorFormat(LogGroup, "[SpecService] No scrapping spec defined for hull {0} with level {1}.", hullID, level);
        return spec;
    }

    /// <summary>
    /// A miss isn't logged, since GetCreateArmadaResourceCost uses it to choose between the group's
    /// own price and the general table.
    /// </summary>
    public bool GetArmadaPveSpec(long marauderGroupId, [NotNullWhen(true)] out ArmadaPveSpec? pveSpec) =>
        (pveSpec = Find(_dataContainer.ArmadaPVEAttackSpecs?.Spec, marauderGroupId)) != null;

    /// <summary>
    /// Gives 0 both when the config is missing and when the type has no entry in it.
    /// </summary>
    public int GetArmadaLimitForTargetType(ArmadaTargetType targetType) =>
        _dataContainer.ArmadasConfig?.ArmadaAttackLimitPerTarget.GetValueOrDefault((int)targetType) ?? 0;

    /// <summary>
    /// Null when no refresh cost is set, and also when GenerateCost doesn't know the resource.
    /// </summary>
    public ResourceCostData? GetAwayAssignmentRefreshmentCost() =>
        _dataContainer.AwayAssignmentSpec?.RefreshCost is { } cost ? GenerateCost(cost.ResourceId, cost.Value) : null;

    /// <summary>Seconds after the start of the day.</summary>
    public List<long>? GetAwayAssignmentRefreshTimes() => _dataContainer.AwayAssignmentSpec?.RefreshTimePeriodsList;

    /// <summary>Who may attack whom.</summary>
    public IPVPBandingData<IPVPBand> GetPVPBandingData() => _dataContainer.PVPBandingData ?? (_emptyData ??= new EmptyPVPData());

    /// <summary>
    /// Unknown resources are logged by GetResourceSpec and then dropped, so the list can be shorter
    /// than the amounts. Null amounts give an empty list.
    /// </summary>
    List<MutableResourceData> Price(IEnumerable<KeyValuePair<long, long>>? amounts) => (amounts ?? [])
        .Select(amount => GetResourceSpec(amount.Key) is { } spec ? new MutableResourceData(spec, amount.Value) : null)
        .OfType<MutableResourceData>()
        .ToList();
}
