using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Hulls, what is built into them, and what builds them.</summary>
public partial class SpecService
{
    const int LogGroup = (int)OrvexLogGroups.Services;

    public ICollection<long> HullIds => _dataContainer.HullSpecs?.Keys ?? [];

    public virtual HullSpec? GetHull(long hullId)
    {
        if (Find(_dataContainer.HullSpecs, hullId) is { } hull)
        {
            hull.ShipTierSpec = GetShipTierSpec(hullId);
            return hull;
        }

        Debug.LogErrorFormat(LogGroup, "SpecService::GetHull – Failed to find hull with ID {0}! The hullspec count is {1}. Returning null.",
            hullId, _dataContainer.HullSpecs?.Count ?? 0);
        return null;
    }

    public List<HullSpec?> GetHulls(IList<long> hullIds) => hullIds.Select(GetHull).ToList();

    public ShipTierSpec? GetShipTierSpec(long hullId) => Find(_dataContainer.ShipTierSpecs, hullId);

    public HullSpec? GetHullFromArtId(int artId) =>
        _dataContainer.HullSpecs?.Keys.Select(id => _dataContainer.HullSpecs[id]).FirstOrDefault(hull => hull.IdRefs?.ArtId == artId);

    /// <summary>-1 when there is none.</summary>
    public long GetArtId(long hullId) => GetHull(hullId)?.IdRefs?.ArtId ?? -1;

    public long GetLocaId(long hullId) => GetHull(hullId)?.IdRefs?.LocaId ?? -1;

    public ComponentSpec? GetComponentSpec(long id)
    {
        if (_dataContainer.ComponentSpecs == null)
            Debug.LogErrorFormat(LogGroup, "SPEC SERVICE::GetComponentSpec – Cannot return spec for ID {0} as the static data collection is null", id);
        else if (Find(_dataContainer.ComponentSpecs, id) is { } spec)
            return spec;
        else
            Debug.LogErrorFormat(LogGroup, "SPEC SERVICE::GetComponentSpec – Cannot return spec for ID {0} as it is not contained in the static data.", id);
        return null;
    }

    public ComponentSpec? SearchForSpec(long specId)
    {
        var spec = Find(_dataContainer.ComponentSpecs, specId);
        if (spec == null)
            Debug.LogErrorFormat(LogGroup, "SPEC SERVICE::SearchForSpec – Cannot find a component spec matching ID {0}", specId);
        return spec;
    }

    /// <summary>Null when the component doesn't fit where the caller wants it.</summary>
    public virtual ComponentSpec? GetComponentSpec(long id, ComponentType type)
    {
        var spec = GetComponentSpec(id);
        if (spec == null || spec.Type == type)
            return spec;

        Debug.LogErrorFormat(LogGroup,
            "SPEC SERVICE::GetComponentSpec({0}, {2}) Spec with Id {0} has type {1} - does NOT match type ({2}) required by caller.", id, spec.Type, type);
        return null;
    }

    public virtual ComponentSpec? GetWeaponSubSpec(long id, ComponentSubType subType)
    {
        var spec = GetComponentSpec(id, ComponentType.Weapon);
        if (spec == null || subType == ComponentSubType.WeaponAny || spec.Subtype == subType)
            return spec;

        Debug.LogErrorFormat(LogGroup,
            "GetWeaponSubSpec::Spec with Id {0} has SubType {1} - does NOT match SubType ({2}) required by caller.", id, spec.Subtype, subType);
        return null;
    }

    /// <summary>The part in each slot of a ship, null where it is empty.</summary>
    public List<ComponentSpec?> GetComponentSpecs(IList<long>? componentIds) => ComponentLayout.Layout
        .Select((type, slot) => slot < componentIds?.Count && componentIds[slot] != ComponentLayout.EmptySlot
            ? GetComponentSpec(componentIds[slot], type)
            : null)
        .ToList();

    public ComponentType[] GetComponentLayout() => ComponentLayout.Layout;

    /// <summary>The first slot of its kind.</summary>
    public int GetComponentSlotIndex(ComponentType type) => Array.IndexOf(ComponentLayout.Layout, type);

    public long GetComponentID(IList<long> components, ComponentType type) => components[GetComponentSlotIndex(type)];

    public int NumSlotsOfType(long hullId, ComponentType type)
    {
        var hull = GetHull(hullId);
        return hull == null ? 0 : ComponentLayout.Layout.Where((slotType, slot) => slotType == type && hull.Components.ContainsKey(slot)).Count();
    }

    /// <summary>The kind of weapon that the hull demands in a slot.</summary>
    public ComponentSubType GetSlotSubtype(long hullId, int slot)
    {
        if (GetHull(hullId) is not { } hull || !hull.Components.TryGetValue(slot, out var component))
            return ComponentSubType.WeaponAny;

        return component.Modifiers
            .Where(modifier => modifier is { Action: ComponentSlotAction.Enforce, Modifier: 0, Type: ComponentType.Weapon })
            .Select(modifier => modifier.SubType)
            .DefaultIfEmpty(ComponentSubType.WeaponAny)
            .Min();
    }

    public BlueprintSpec? GetBlueprintSpec(long id)
    {
        var blueprint = Find(_dataContainer.BlueprintSpecs, id);
        if (blueprint is not { OutputType: BlueprintOutputType.BlueprintOutputHull })
            return blueprint;

        blueprint.Hull = GetHull(blueprint.OutputReference);
        if (blueprint.Hull == null)
            Debug.LogErrorFormat(LogGroup,
                "[SpecService] Unable to find the hull for blueprint `{0}`. This can cause the game to break. Please contact GD and ask to check the data.",
                blueprint.Name);
        else
            blueprint.ResolveReferences(GetComponentSpecs(blueprint.Hull.ComponentDefaults));
        return blueprint;
    }

    public virtual BlueprintSpec? GetBlueprintSpecByOutputId(long outputId) =>
        _dataContainer.BlueprintSpecByOutputID?.TryGetValue(outputId, out var id) == true ? GetBlueprintSpec(id) : null;

    public IList<BlueprintSpec> GetBlueprintSpecs(BlueprintOutputType blueprintOutputType) =>
        (Find(_dataContainer.BlueprintSpecByOutputType, blueprintOutputType) ?? [])
        .Select(GetBlueprintSpec)
        .OfType<BlueprintSpec>()
        .OrderBy(blueprint => blueprint.SortingIndex)
        .ToList();

    public ShipLevelUpBonusBuffSpec? GetLevelUpBonusBuffSpecForHull(long hullId) => Find(_dataContainer.ShipLevelUpBonusBuffSpecs, hullId);

    public bool GetShipBonusSpecByHull(long hullId, [NotNullWhen(true)] out BuffSpec? spec) => (spec = Find(_dataContainer.ShipBonusSpecs, hullId)) != null;

    /// <summary>Null when the entry, or the whole table, isn't there.</summary>
    static V? Find<U, V>(IDictionary<U, V>? table, U key) where V : class => table?.TryGetValue(key, out var found) == true ? found : null;
}
