using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Joins items with what they are items of, and makes items to show.</summary>
public partial class InventoryService
{
    /// <summary>Joins an item with what it is an item of.</summary>
    /// <param name="previousAmount">Of shards, before the change that is shown.</param>
    public void ResolveReference(InventoryItem? item, LerpableProgressData? previousAmount)
    {
        if (item == null)
            return;

        switch (item.ItemType)
        {
            case InventoryItemType.InventoryComponent:
                if (item.ComponentSpec == null)
                    item.ComponentSpec = SpecService.SearchForSpec(item.RefId == -1 ? item.ID : item.RefId);
                break;
            case InventoryItemType.InventoryBlueprint:
                ResolveBlueprintItem(item);
                break;
            case InventoryItemType.InventoryChest:
                foreach (var content in item.ChestParams?.ChestItems ?? [])
                    ResolveReference(content, null);
                break;
            case InventoryItemType.InventoryResource:
                if (ResourcesService.GetResourceSpec(item.RefId) is { } resource)
                    item.ResourceData = new ResourceData(resource, item.Count);
                else
                    Debug.LogErrorFormat(LogGroup, "No spec for resource: {0}", item.RefId);
                break;
            case InventoryItemType.InventoryConsumable:
                if (item.ConsumableSpec == null)
                    item.ConsumableSpec = SpecService.GetConsumableSpec(item.RefId);
                break;
            case InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard:
                if (item.Officer == null)
                    item.Officer = GetOfficerOfAnyTypeById(item.RefId);
                ShowShards(item, previousAmount, NewFlagType.InventoryItemOfficers);
                break;
            case InventoryItemType.InventoryCosmetics:
                if (item.Cosmetic == null)
                    item.Cosmetic = SpecService.GetCosmetic(item.RefId);
                break;
            case InventoryItemType.InventoryWorker:
                if (item.WorkerSpec == null)
                    item.WorkerSpec = SpecService.GetWorker(item.RefId);
                break;
            case InventoryItemType.InventoryForbiddenTechShard or InventoryItemType.InventoryForbiddenTech:
                ResolveForbiddenTechReference(item, previousAmount);
                break;
            case InventoryItemType.InventoryMissionAccess or InventoryItemType.InventoryConnectionUnlock or InventoryItemType.InventoryGalaxyTransition:
                break;
            default:
                Debug.LogErrorFormat(LogGroup, "Cannot resolve reference for type {0}", item.ItemType);
                break;
        }

        ResolveReference(item.SourceItem, null);
    }

    /// <summary>Finds what a blueprint builds, and its price.</summary>
    public void ResolveBlueprintItem(InventoryItem item)
    {
        var id = item.RefId == -1 ? item.ID : item.RefId;
        if (item.BlueprintSpec == null)
            item.BlueprintSpec = SpecService.GetBlueprintSpec(id) ?? SpecService.GetBlueprintSpecByOutputId(id);
        if (item.BlueprintSpec is not { } blueprint)
        {
            Debug.LogErrorFormat(LogGroup, "No spec for: {0}. Ask Game Design why this is not there!", item.RefId);
            return;
        }

        ResolveRequirements(blueprint);
        if (item.ComponentSpec == null)
            item.ComponentSpec = ComponentOf(blueprint);
        // What a crate has brought is as new as the player's own.
        if (item.MetadataParams == null && FindInventoryItemByRefId(InventoryId.Blueprints, item.RefId) is { } owned)
            item.MetadataParams = new MetadataInventoryItemParams { IsNew = owned.IsNew };
        item.ItemActionDataContainer ??= new ActionDataContainer(new CostList(), blueprint.Requirements.ToList<ActionRequirement>(), null, new TimerDataContext(0));
        if (blueprint.Hull != null)
            PriceShip(item, blueprint);
        UpdateBlueprintNewFlag(item);
    }

    /// <summary>An item of its own, to show. Null for what can't be shown.</summary>
    public InventoryItem? GenerateInventoryModel(InventoryItem item)
    {
        if (item == null)
            return null;

        InventoryItem model;
        switch (item.ItemType)
        {
            case InventoryItemType.InventoryShip:
                model = new InventoryItem(SpecService.GetHull(item.RefId), item.Count, isOwned: false);
                break;
            case InventoryItemType.InventoryResource:
                ResolveReference(item, null);
                if (item.ResourceSpec == null)
                    return null;
                model = new InventoryItem(new ResourceData(item.ResourceSpec, item.SourceItem != null ? item.ResourceParams.Amount : item.Count), isOwned: false)
                {
                    MetadataParams = item.MetadataParams
                };
                break;
            case InventoryItemType.InventoryBlueprint:
                ResolveReference(item, null);
                model = new InventoryItem(item, isBaked: false, isOwned: true);
                break;
            case >= InventoryItemType.InventoryComponent and <= InventoryItemType.InventoryForbiddenTechShard or InventoryItemType.InventoryForbiddenTech:
                ResolveReference(item, null);
                model = new InventoryItem(item);
                break;
            default:
                Debug.LogErrorFormat(LogGroup, "Cannot generate {0} as the {1} is unhandled. Returning null.", nameof(InventoryItem), item.ItemType);
                return null;
        }

        return WithOwned(model);
    }

    /// <summary>Makes the item of an offer in the store. Null for what can't be shown.</summary>
    public InventoryItem? GenerateInventoryModel(ContentItem contentElement)
    {
        _ = long.TryParse(contentElement.Id, out var id);
        var model = contentElement.Type switch
        {
            "resource" => ResourcesService.GetResourceSpec(id) is { } resource ? new InventoryItem(new ResourceData(resource, contentElement.Quantity), isOwned: false) : null,
            "blueprint" => SpecService.GetBlueprintSpec(id) is { } blueprint
                ? new InventoryItem(blueprint, contentElement.Quantity, ComponentOf(blueprint), isOwned: false) { HullSpec = blueprint.Hull }
                : null,
            "consumable" or "officer_shard" or "forbidden_tech_shard" or "worker" or "cosmetic" or "mission" or "chest" or "A" or "U" =>
                new InventoryItem(contentElement, isBaked: false),
            not null when contentElement.Type.EndsWith("_specs", StringComparison.Ordinal) =>
                SpecService.SearchForSpec(id) is { } component ? new InventoryItem(component, contentElement.Quantity, isBaked: false, isOwned: false) : null,
            _ => null
        };
        if (model == null)
        {
            Debug.LogErrorFormat(LogGroup, "The inventory model couldn't be generated Type {0} ID {1}!", contentElement.Type, contentElement.Id);
            return null;
        }

        if (model.ItemType is InventoryItemType.InventoryConsumable or InventoryItemType.InventoryOfficerShard or InventoryItemType.InventoryForbiddenTechShard or
            InventoryItemType.InventoryWorker or InventoryItemType.InventoryCosmetics)
            ResolveReference(model, null);
        return WithOwned(model);
    }

    public void AppendResourcesToInventoryList(IDictionary<long, long> resources, List<InventoryItem> returnList)
    {
        foreach (var (id, amount) in resources)
        {
            if (amount > 0 && ResourcesService.GetResourceSpec(id) is { } spec)
                returnList.Add(new InventoryItem(new ResourceData(spec, amount), isOwned: false));
        }
    }

    ComponentSpec? ComponentOf(BlueprintSpec blueprint) =>
        blueprint.OutputType == BlueprintOutputType.BlueprintOutputHull ? null : SpecService.SearchForSpec(blueprint.OutputReference);

    void ResolveRequirements(BlueprintSpec blueprint)
    {
        foreach (var requirement in blueprint.Requirements)
            requirement.ResolveReference(ResourcesService, Services.GetRequiredService<ResearchService>(), Services.GetRequiredService<StarbaseService>(),
                Services.GetRequiredService<AllianceStarbaseService>(), Services.GetRequiredService<FactionsService>(), Services.GetRequiredService<AllianceServerService>(),
                Services.GetRequiredService<OfficerService>(), Services.GetRequiredService<DrevanerService>(), FleetService);
    }

    /// <summary>Renews only prices that somebody has looked at.</summary>
    void PriceShips()
    {
        foreach (var item in _dataContainer.Inventories.GetValueOrDefault(InventoryId.Blueprints)?.Items ?? [])
        {
            if (item is { ItemActionDataContainer: not null, BlueprintSpec.Hull: not null })
                PriceShip(item, item.BlueprintSpec);
        }
    }

    void PriceShip(InventoryItem item, BlueprintSpec blueprint)
    {
        var ship = FleetService.CreateSyntheticShip(blueprint.Hull, cacheResult: true);
        var costs = BuffService.GetBuffedCost(ResourcesService.ConvertToMutableResourceData(blueprint.CraftCosts), ClientModifierType.ModShipConstructionCost, ship,
            excludeFactionBuffs: false);
        var seconds = (long)Math.Round(BuffService.GetBuffedTime(blueprint.CraftTime, ClientModifierType.ModShipConstructionSpeed, ship));
        var atOnce = ResourcesService.ResourceToHardCurrency(costs);
        if (JobService.TimeToResources(JobType.ShipConstruction, blueprint.Hull.Generation, seconds, 1, respectFreeSkip: true, EntityType.Player) is [var time, ..])
            atOnce?.UpdateAmount(atOnce.Amount + time.Amount);

        item.ItemActionDataContainer.Duration?.SetNewData(seconds);
        item.ItemActionDataContainer.Costs.UpdateList(costs, ResourcesService);
        item.ItemActionDataContainer.UpdateInstantCost(atOnce, ResourcesService.GetMainHardCurrency());
    }

    void UpdateBlueprintNewFlag(InventoryItem item)
    {
        var isNew = false;
        if (NewFlags != null && item.BlueprintStatus == InventoryItem.BlueprintState.UnlockedSchematics && item.AreAllRequirementsMet() &&
            !NewFlags.IsKnown(NewFlagType.InventoryItemBlueprints, item.RefId, out isNew))
            NewFlags.SetNew(NewFlagType.InventoryItemBlueprints, item.RefId, showBreadcrumb: true);
        item.IsNew = isNew;
    }

    void ShowShards(InventoryItem item, LerpableProgressData? previousAmount, NewFlagType flag)
    {
        if (item.ItemType != InventoryItemType.InventoryOfficerShard)
            return;
        var isNew = false;
        if (item.IsInstanceUnlocked)
            NewFlags?.IsKnown(flag, item.RefId, out isNew);
        item.MetadataParams ??= new MetadataInventoryItemParams { PreviousCount = (long)(item.Officer?.Progress?.CurrentValue ?? 0) };
        item.MetadataParams.IsNew = isNew;
        if (previousAmount == null)
            return;
        item.SetInstanceShardCount(previousAmount);
        if (item.Officer != null && item.GetProgress(InventoryItemViewState.CurrentInstanceShard) is LerpableProgressData progress)
        {
            // The bar glides from what there was, also from nothing.
            var isLimited = false;
            ServiceOf(item.Officer).CalculateShardProgress(item.Officer, (int)previousAmount.PreviousValues.CurrentValue, progress, ref isLimited);
            progress.ResetPrevious();
            ServiceOf(item.Officer).CalculateShardProgress(item.Officer, (int)previousAmount.CurrentValue, progress, ref isLimited);
        }

        if (item is { WasJustUnlocked: true, Officer: { } officer })
            officer.JustUnlocked = true;
    }

    InventoryItem WithOwned(InventoryItem model)
    {
        if (_dataContainer.TryGetOwnedData(model.RefId, model.ItemType, out var owned))
            model.Owned = owned;
        return model;
    }
}
