namespace Vantro.Orvex.ShipConstruction;

/// <summary>A hull that the player looks at before, while and after it is built.</summary>
public class ShipConstructionDetailsInventoryItem : IFullScreenStateContext, IReactiveObservable
{
    public static class DirtyFlagsConsts
    {
        public const int NEW_INVENTORY_ITEM = 2;
        public const int INVENTORY_ITEM_CHANGED = 4;
        public const int EVERYTHING = -1;
    }

    public ShipConstructionDetailsInventoryItem(InventoryItem inventoryItem)
    {
        InventoryItem = inventoryItem;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.NEW_INVENTORY_ITEM);
        if (inventoryItem.HullSpec == null)
            OrvexApp.Service<InventoryService>().ResolveReference(inventoryItem, null);

        Prestige = new PrestigeResearch(inventoryItem.HullSpec?.Id ?? 0);
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>The blueprint of the ship.</summary>
    public InventoryItem InventoryItem { get; }

    /// <summary>A fleet of this hull alone, as nobody has built it yet.</summary>
    public FleetPlayerData? SyntheticFleetPlayerData { get; private set; }
    public PrestigeResearch Prestige { get; }
    public bool ShowScreenState { get; set; } = true;
    public int FullscreenVisibilityEntryPoint { get; set; }
    public int FullscreenVisibilityExitPoint { get; set; }

    /// <summary>What a section is opened for, or was when the player left it.</summary>
    public static ShipConstructionDetailsInventoryItem? ForSection(SectionStorage storage, SectionID section)
    {
        var context = storage.LastTriggerArgs switch
        {
            InventorySectionContext { CurrentInventoryItem: { } current } => new ShipConstructionDetailsInventoryItem(current),
            ShipConstructionDetailsInventoryItem details => details,
            InventoryItem item => new ShipConstructionDetailsInventoryItem(item),
            _ => storage.GetState(section) as ShipConstructionDetailsInventoryItem
        };
        if (context == null)
        {
            Debug.LogErrorFormat((int)OrvexLogGroups.Ships, "Cannot change over to {0} as the data passed is null or not of type {1}! Returning null.", section, nameof(InventoryItem));
            return null;
        }

        context.SetSyntheticFleet();
        storage.SetState(section, context);
        return context;
    }

    /// <summary>Makes the fleet, so that there is a ship to show.</summary>
    public void SetSyntheticFleet()
    {
        if (InventoryItem.HullSpec is { } hull && OrvexApp.Service<FleetService>().CreateSyntheticFleet(hull) is { } fleet)
            SetFleetPlayerData(fleet);
    }

    public void SetFleetPlayerData(FleetPlayerData syntheticFleetPlayerData) => SyntheticFleetPlayerData = syntheticFleetPlayerData;
}
