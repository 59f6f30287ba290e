namespace Vantro.Orvex.Inventories;

/// <summary>Leads to the inventory: to the tab of a thing, to one by its name, or to the one from which the player went on.</summary>
public class InventoryDirector : SectionDirectorLoadAndShow
{
    [Stored] InventoryTab _defaultInventoryTab;
    [Stored] InventoryLocaleSettings _localeSettings;
    [Stored] ServerClashPeaceShieldLocales _serverClashPeaceShieldLocales;
    [Stored(Optional = true)] BundleDataLocaleSettings? _bundleDataLocaleSettings;

    /// <summary>The tabs as content files write them, by their place in the bar.</summary>
    enum InventoryTab
    {
        Chests, Time, Materials, Special, Packages, Territory, Boosts
    }

    static InventoryManager Inventory => Hub.InventoryManager;

    protected override void OnStarted()
    {
        base.OnStarted();
        Inventory.Init(_localeSettings, _serverClashPeaceShieldLocales, _bundleDataLocaleSettings);
    }

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        InventoryTabOptions tab = InventoryTabOptions.IndexToKey((int)_defaultInventoryTab);
        if (storage.LastTriggerArgs is InventoryItem item)
            tab = Inventory.TabForItem(item);
        else if (Inventory.TryGetTabForName(storage.LastTriggerArgs as string, out var named))
            tab = named;
        else if (storage.GetState(MySectionId) is InventoryTabOptions last)
            tab = last;
        var context = Inventory.GetContextForInventoryTab(tab);
        if (storage.LastTriggerArgs is InventoryItem wanted)
        {
            // Its place counts in the order in which the player will see them.
            context.Sort();
            if (context.InventoryItemList.FindIndex(thing => thing.RefId == wanted.RefId) is >= 0 and var place)
                context.CurrentIndex = place;
        }

        return context;
    }

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // Whoever went on from here comes back to the same tab. Whoever has closed it begins at the first one again.
        if (status.isGoBackStep)
            storage.RemoveState(MySectionId);
        else
            storage.SetState(MySectionId, Inventory.CurrentTab);
        return base.OnSectionExitSleep(status, storage, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (status.CurrentSection == MySectionId)
            storage.RemoveState(MySectionId);
        return base.OnSectionExitDrop(status, storage, ref answer);
    }
}
