/*
 * Gives access to the player's inventories and keeps them in step with the services they draw on.
 * RegisterEvents connects the data containers to the model registry, which is how server data
 * comes in. GetInventory is the way to read: it makes some inventories on demand and calls Sync on
 * those already there, so reading can change them. Changes of resources or inventories also lead
 * to Sync through OnInventoryUpdated. Events gathered in _eventContainer go out in Tick.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// The player's things. Items stay the same objects as long as the player has them. Their specs are joined when somebody asks for them by what
/// they are, or by <see cref="ResolveReference"/>.
/// </summary>
public partial class InventoryService : GSService
{
    const int LogGroup = (int)OrvexLogGroups.Services;

    readonly InventoryEventContainer _eventContainer = new();
    readonly InventoryDataContainer _dataContainer;

    /// <summary>
    /// _eventContainer has an initialiser, which runs before this body, so it can be passed on
    /// here.
    /// </summary>
    public InventoryService(ServerContext ctx) : base(ctx) => (_dataContainer, _officers) = (new InventoryDataContainer(_eventContainer), new OfficerDataContainer(this));

    /// <summary>
    /// These services are looked up at first use and then kept, so this one can be constructed
    /// before they are asked for.
    /// </summary>
    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    ResourcesService ResourcesService => field ??= Services.GetRequiredService<ResourcesService>();
    BuffService BuffService => field ??= Services.GetRequiredService<BuffService>();
    FleetService FleetService => field ??= Services.GetRequiredService<FleetService>();
    JobService JobService => field ??= Services.GetRequiredService<JobService>();
    internal InventoryEventContainer Events => _eventContainer;
    internal INewFlagsHandler<NewFlagType>? NewFlags => _dataContainer.NewFlagsHandler;

    /// <summary>Null as long as the server hasn't sent it.</summary>
    public Inventory? GetInventory(InventoryId inventoryId)
    {
        if (!_dataContainer.Inventories.TryGetValue(inventoryId, out var inventory))
        {
            // Officers, commanders and forbidden tech are made when first asked for and returned
            // without Sync. Stacks start empty and are filled by Sync below; for other ids the
            // answer is null.
            if (inventoryId == InventoryId.Officers)
                return InitialiseOfficerInventory();
            if (inventoryId == InventoryId.Commanders)
                return InitialiseCommanderInventory();
            if (inventoryId == InventoryId.ForbiddenTech)
                return InitialiseForbiddenTechInventory();
            if (inventoryId != InventoryId.Stacks)
                return null;
            inventory = new Inventory { Id = inventoryId, AllowedTypes = { InventoryItemType.InventoryStack } };
            _dataContainer.Inventories.Add(inventoryId, inventory);
        }

        Sync(inventoryId, inventory);
        return inventory;
    }

    /// <summary>
    /// A match by RefId anywhere wins over one by ID. With one item of RefId 5 and ID 7 and another
    /// of RefId 7 and ID 9, asking for 7 gives the second.
    /// </summary>
    public InventoryItem? FindInventoryItemByRefId(InventoryId inventoryId, long refId)
    {
        var items = GetInventory(inventoryId)?.Items ?? [];
        return items.FirstOrDefault(item => item.RefId == refId) ?? items.FirstOrDefault(item => item.ID == refId);
    }

    /// <summary>
    /// Goes to the container directly, since GetInventory could make an inventory just to empty it.
    /// </summary>
    public void ClearInventoryById(InventoryId inventoryId) => _dataContainer.Inventories.GetValueOrDefault(inventoryId)?.RemoveAll();

    protected override void RegisterEvents(ServerContext ctx)
    {
        var registry = (GameServerModelRegistry)ctx.Internals.ModelRegistry;
        registry.TryRegisterDataContainer(_dataContainer, EntityGroup.Types.Type.PlayerInventories);
        // The same container takes both groups, the officers and their active traits.
        registry.TryRegisterDataContainer(_officers, EntityGroup.Types.Type.Officers);
        registry.TryRegisterDataContainer(_officers, EntityGroup.Types.Type.ActiveOfficerTraits);
        registry.TryRegisterDataContainer(new ForbiddenTechDataContainer(this), EntityGroup.Types.Type.ForbiddenTechs);
        // Null if the handler is of another kind. It must be set before the next step, because
        // NewFlags reads it from the container.
        _dataContainer.NewFlagsHandler = ctx.Internals.NewFlagsHandler as INewFlagsHandler<NewFlagType>;
        if (NewFlags != null)
            Hear(ref NewFlags.NewFlagClearedEvent, OnNewFlagCleared);
        Services.GetService<NotificationsService>()?.AddPostProcessor(NotificationProducerType.PlatformChest, PostProcessGachaNotification);
        Hear(ref BuffEvents.GlobalBuffsUpdatedEvent, PriceShips);
        Hear(ref InventoryEvents.InventoryUpdatedEvent, OnInventoryUpdated);
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
        ListenToBank(ctx);
    }

    protected override void UnregisterEvents(ServerContext ctx)
    {
        _dataContainer.NewFlagsHandler = null;
    }

    /// <summary>
    /// Events wait in the container until the tick, rather than going out in the middle of a
    /// change.
    /// </summary>
    protected override void Tick() => _eventContainer.FireEvents();

    void OnResourcesChanged(PlayerResources resources) => OnInventoryUpdated();

    void OnInventoryUpdated()
    {
        // Looks the inventories up without GetInventory, so that an update doesn't create stacks
        // nobody has asked for.
        foreach (var id in (ReadOnlySpan<InventoryId>)[InventoryId.Resources, InventoryId.Stacks, InventoryId.Consumables])
        {
            if (_dataContainer.Inventories.TryGetValue(id, out var inventory))
                Sync(id, inventory);
        }
    }

    /// <summary>
    /// Ids without a case hold just what was put into them and need no work here.
    /// </summary>
    void Sync(InventoryId id, Inventory inventory)
    {
        switch (id)
        {
            case InventoryId.Resources:
                inventory.SyncResources(ResourcesService);
                break;
            case InventoryId.Stacks:
                inventory.SyncStacks(this, SpecService);
                break;
            case InventoryId.Consumables:
                inventory.SyncConsumables(this, SpecService);
                break;
            case InventoryId.Officers:
                AddNewOfficers(inventory, OfficerType.RegularOfficer);
                break;
            case InventoryId.Commanders:
                AddNewOfficers(inventory, OfficerType.Commander);
                break;
        }
    }

    void OnNewFlagCleared(NewFlagType type, long refId)
    {
        // A flag for something the player doesn't have is ignored.
        if (_dataContainer.TryGetOwnedData(refId, InventoryDataContainer.GetItemTypeFromNewFlagType(type), out var item))
            item.IsNew = false;
    }
}
