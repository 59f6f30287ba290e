using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Core.SortingPredicates;

namespace Vantro.Orvex.Inventories;

/// <summary>What the inventory's screen lists in each of its tabs, in which order and below which headers.</summary>
public partial class InventoryManager
{
    const int SpeedupGroupIds = 6;
    const int RepairGroupIds = 5;
    const int AssignmentGroupIds = 20;
    const int BatchGroupIds = 16;
    const int FirstSpecialGroupIds = 7;

    static readonly long[] _gradeGroupIds = [0, 1, 2, 3, 4, 9, 10, 11];

    readonly SortFunction _materialSortData = SortFunction.Generate("grade", InventoryMaterialsPredicate);
    readonly SortFunction _speedUpsSortData = SortFunction.Generate("time", InventorySpeedupsPredicate);
    readonly SortFunction _resourceBatchesSortData = SortFunction.Generate("amount", InventoryResourceBatchPredicate);
    readonly SortFunction _specialSortData = SortFunction.Generate("name", InventorySpecialPredicate);
    readonly SortFunction _lootChestSortData = SortFunction.Generate("type", InventoryItemLootChestPredicate);
    readonly SortFunction _consumableSortData = SortFunction.Generate("type", InventoryConsumablesCategoryPredicate);

    List<IGroupingData>? _materialGroupingData;
    List<IGroupingData> _speedupGroupingData = [];
    List<IGroupingData> _specialGroupingData = [];
    List<IGroupingData> _consumablesGroupingData = [];

    public InventoryTabOptions CurrentTab => InventoryTabOptions.IndexToKey(Context.SelectedTabIndex);

    InventorySectionContext Context => _context!;

    public InventorySectionContext GetContextForInventoryTab(InventoryTabOptions tab)
    {
        SetInventoryTab(tab);
        return Context;
    }

    public void SetInventoryTab(InventoryTabOptions tab)
    {
        var resources = Resources.GetDefaultHUDResourcesWithCaps(true, 0, true);
        Context.SelectedTabIndex = tab.Index;
        InitGrouping();
        var (sort, groups) = OrderOf(tab);
        Context.UpdateGroupingOptions(groups);
        Context.UpdateSortOptions(sort == null ? [] : new List<SortComparer.ProcessingOption> { sort }, 0);
        UpdateShownItems();
        Context.UpdateResourceList(resources, Resources.GetMainHardCurrency());
    }

    /// <summary>Takes the names that links give the tabs. False leaves the one with the chests.</summary>
    public bool TryGetTabForName(string? name, out InventoryTabOptions tab)
    {
        var named = name switch
        {
            "loot_chests" => InventoryTabOptions.Lootcrates,
            "speedups" => InventoryTabOptions.Speedups,
            "materials" => InventoryTabOptions.Materials,
            "other" => InventoryTabOptions.Special,
            "resource_batches" => InventoryTabOptions.Resourcebatches,
            "territory_capture" => InventoryTabOptions.Territorycapture,
            "consumables" => InventoryTabOptions.Consumables,
            _ => (InventoryTabOptions?)null
        };
        tab = named ?? InventoryTabOptions.Lootcrates;
        return named != null;
    }

    public InventoryTabOptions TabForItem(InventoryItem item) => item switch
    {
        { ItemType: InventoryItemType.InventoryStack } => InventoryTabOptions.Lootcrates,
        { ResourceData.ResourceType: ResourceSubtype.Material or ResourceSubtype.RawMaterial or ResourceSubtype.RefinedMaterial or ResourceSubtype.ScrappedMaterial } =>
            InventoryTabOptions.Materials,
        { ClientSideType: InventoryItemType.InventorySpeedup } => InventoryTabOptions.Speedups,
        { ResourceData.ResourceType: ResourceSubtype.ResourceBatch } => InventoryTabOptions.Resourcebatches,
        { ItemType: InventoryItemType.InventoryChest } => InventoryTabOptions.Lootcrates,
        { ResourceData.ResourceType: ResourceSubtype.TerritoryCapture } => InventoryTabOptions.Territorycapture,
        { ItemType: InventoryItemType.InventoryConsumable } => InventoryTabOptions.Consumables,
        _ => InventoryTabOptions.Special
    };

    public void UpdateShownItems()
    {
        var tab = CurrentTab;
        var inventory = GetInventory(tab == InventoryTabOptions.Consumables ? InventoryId.Consumables
            : tab == InventoryTabOptions.Lootcrates ? InventoryId.Stacks
            : InventoryId.Resources);
        if (inventory == null)
            return;

        // Whoever works for the player stands among what is like nothing else.
        var workers = tab == InventoryTabOptions.Special ? GetInventory(InventoryId.Workers)?.Items ?? [] : [];
        foreach (var worker in workers)
            ResolveReference(worker, null);
        Context.UpdateInventoryList(inventory.Items.Concat(workers).Where(item => IsShown(item) && TabForItem(item) == tab).ToList(), inventory.ValidUntil);
        if (Context.SortOptions != null)
            Context.SortOptions.ClearDirtyFlag();
    }

    static bool IsShown(InventoryItem item)
    {
        var rule = item.ResourceSpec?.ShowInInventoryRule;
        return rule is null or ShowInInventoryRule.Always or ShowInInventoryRule.Owned
            && item.WorkerSpec?.ShowInInventoryRule is null or ShowInInventoryRule.Always or ShowInInventoryRule.Owned
            && (item.Amount != 0 || item.ItemType != InventoryItemType.InventoryStack && rule != ShowInInventoryRule.Owned);
    }

    static List<IGroupingData> Sorted(IEnumerable<IGroupingData> groups)
    {
        var sorted = groups.ToList();
        sorted.SafeSort(Comparer<IGroupingData>.Create(SortingOrderGroupingPredicate));
        return sorted;
    }

    static IdRefs Ids(long id) => new() { LocaId = id, ArtId = id };

    (SortFunction? Sort, List<IGroupingData>? Groups) OrderOf(InventoryTabOptions tab) =>
        tab == InventoryTabOptions.Lootcrates ? (_lootChestSortData, null)
        : tab == InventoryTabOptions.Speedups ? (_speedUpsSortData, _speedupGroupingData)
        : tab == InventoryTabOptions.Materials ? (_materialSortData, _materialGroupingData)
        : tab == InventoryTabOptions.Special ? (_specialSortData, _specialGroupingData)
        : tab == InventoryTabOptions.Resourcebatches ? (_resourceBatchesSortData, Sorted(BatchGroups()))
        : tab == InventoryTabOptions.Territorycapture ? (_materialSortData, _materialGroupingData)
        : tab == InventoryTabOptions.Consumables ? (_consumableSortData, _consumablesGroupingData)
        : (null, null);

    void InitGrouping()
    {
        if (_materialGroupingData != null)
            return;

        _materialGroupingData = _gradeGroupIds.Select(static IGroupingData (id, grade) => new InventoryGroup { GroupId = grade, Grade = grade, SortingOrder = grade, IdRefs = Ids(id) }).ToList();
        _speedupGroupingData =
        [
            new SpeedupGroup(0, Ids(SpeedupGroupIds), JobType.ShipConstruction), new SpeedupGroup(1, Ids(RepairGroupIds), JobType.RepairFleet),
            new SpeedupGroup(2, Ids(AssignmentGroupIds), JobType.AwayAssignment)
        ];
        _specialGroupingData = Sorted(System.Enum.GetValues<ResourceSubtype>().Select(static subtype =>
            new SpecialGroup(ResourceSubtypeToSortIndex(subtype), Ids((int)subtype + FirstSpecialGroupIds), subtype)));
        _consumablesGroupingData = Sorted(ConsumableManager.Instance.GetConsumableCategoryConfigs().Select(static config => new ConsumableGroup(config)));
    }

    /// <summary>Groups what the player has: new kinds of packages may come at any time.</summary>
    IEnumerable<IGroupingData> BatchGroups()
    {
        var ids = Ids(BatchGroupIds);
        return (GetInventory(InventoryId.Resources)?.Items ?? []).Where(static item => item is { ClientSideType: InventoryItemType.InventoryResourceBatch, ResourceSpec.BatchParams: not null })
            .Select(static item => item.ResourceSpec.BatchParams.ResourceId).Distinct()
            .Select(id => Specs.GetResourceSpec(id)).OfType<ResourceSpec>()
            .Select(content => new ResourceBatchGroup(content.SortingIndex, ids, content.Id,
                LocaleUtilities.Localize(new LocaleTextContext("resource_name_{0}", "materials") { IdentifierParameters = [content.IdRefs.LocaId] }, false, false)));
    }

    void ForgetGroups() => _materialGroupingData = null;

    void ContextReactiveEvent(int flags)
    {
        if ((flags & InventorySectionContext.DirtyFlags.Tab) != 0 && App.Services.HasService<OrvexServer.Services.ResourcesService>() && Resources.GetMainHardCurrency() is not null)
            SetInventoryTab(CurrentTab);
    }

    void InventoryChangedEventHandler(List<InventoryItem> created, List<InventoryItem> dismissed, List<InventoryItem> updated) => UpdateShownItems();
    void InventoryUpdatedEventHandler() => UpdateShownItems();
    void ResourcesChangedEventHandler(PlayerResources resources) => UpdateShownItems();

    void LifecycleUpdatedEventHandler()
    {
        if (_context == null || !_resourcesServiceCache.HasService)
            return;
        if (_context.SortOptions != null)
            _context.SortOptions.TriggerUpdatedStateEvent();
        _context.TriggerUpdatedStateEvent();
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._01_PrepareSectionActivation)
        {
            HidePopup();
            return CheckFeedback.Ignore;
        }

        if (phase != SectionEnterPhases._04_SectionActivated)
            return CheckFeedback.Ignore;

        LifecycleManagerEvents.LifecycleUpdatedEvent -= LifecycleUpdatedEventHandler;
        InventoryEvents.InventoryChangedEvent -= InventoryChangedEventHandler;
        InventoryEvents.InventoryUpdatedEvent -= InventoryUpdatedEventHandler;
        ResourcesEvents.ResourcesChangedEvent -= ResourcesChangedEventHandler;
        if (status.NextSection != SectionID.InventoryList)
            return CheckFeedback.Ignore;

        LifecycleManagerEvents.LifecycleUpdatedEvent += LifecycleUpdatedEventHandler;
        InventoryEvents.InventoryChangedEvent += InventoryChangedEventHandler;
        InventoryEvents.InventoryUpdatedEvent += InventoryUpdatedEventHandler;
        ResourcesEvents.ResourcesChangedEvent += ResourcesChangedEventHandler;
        return CheckFeedback.Ignore;
    }
}
