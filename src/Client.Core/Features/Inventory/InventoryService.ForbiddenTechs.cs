namespace Vantro.OrvexServer.Services;

/// <summary>All forbidden techs of the tables, found or not. What the player has of each is merged into them.</summary>
public partial class InventoryService
{
    ForbiddenTechService ForbiddenTechService => field ??= Services.GetRequiredService<ForbiddenTechService>();

    public Inventory InitialiseForbiddenTechInventory()
    {
        var inventory = new Inventory { Id = InventoryId.ForbiddenTech, AllowedTypes = { InventoryItemType.InventoryForbiddenTech } };
        _dataContainer.Add(InventoryId.ForbiddenTech, inventory);
        foreach (var spec in SpecService.GetForbiddenTechSpecs() ?? [])
        {
            if (ForbiddenTechService.TryGenerateForbiddenTech(spec.Id, out var tech))
                inventory.Items.Add(new InventoryItem(tech, isOwned: false));
        }

        return inventory;
    }

    public InventoryItem? GetForbiddenTechInventoryItemById(long id) =>
        GetInventory(InventoryId.ForbiddenTech) is { } techs && techs.TryGetItemByRefId(id, out var item, errorOnMissing: true) ? item : null;

    /// <summary>Finds the technology whose pieces an item holds.</summary>
    /// <param name="previousAmount">Of all pieces, before the change that is shown.</param>
    public void ResolveForbiddenTechReference(InventoryItem item, LerpableProgressData? previousAmount)
    {
        if (ForbiddenTechService.GetForbiddenTechById(item.RefId) is not { } tech)
            return;

        ForbiddenTechService.ResolveReferences(tech);
        item.ForbiddenTech = tech;
        var isNew = true;
        if (item.IsInstanceUnlocked)
            NewFlags?.IsKnown(NewFlagType.InventoryItemForbiddenTech, item.RefId, out isNew);
        if (item.MetadataParams != null)
            item.MetadataParams.IsNew = isNew;
        else
            item.MetadataParams = CreateForbiddenTechItemMetaDataParams(item, isNew);
        SetForbiddenTechShardProgress(item, previousAmount);
    }

    public MetadataInventoryItemParams CreateForbiddenTechItemMetaDataParams(InventoryItem item, bool isNewForbiddenTech)
    {
        if (item.ForbiddenTech == null)
            Debug.LogErrorFormat(LogGroup, "No Forbidden Tech for inventory item: {0}", item.ID);
        return new MetadataInventoryItemParams { IsNew = isNewForbiddenTech, PreviousCount = item.ForbiddenTech?.ShardCount ?? 0 };
    }

    public void SetForbiddenTechShardProgress(InventoryItem item, LerpableProgressData? previousAmount)
    {
        if (previousAmount == null || item.ForbiddenTech is not { ForbiddenTechSpec: { } spec } tech)
            return;

        item.SetInstanceShardCount(previousAmount);
        if (item.MetadataParams?.PreviousCount > 0 && item.GetProgress(InventoryItemViewState.CurrentInstanceShard) is LerpableProgressData progress)
        {
            (progress.CurrentValue, progress.MaxValue) = (previousAmount.PreviousValues.CurrentValue, spec.ShardsToUnlock);
            progress.ResetPrevious();
            progress.CurrentValue = previousAmount.CurrentValue;
        }

        if (item.WasJustUnlocked)
            tech.JustUnlocked = true;
    }
}
