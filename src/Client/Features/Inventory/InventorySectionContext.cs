/*
 * Keeps two lists for an inventory screen: the things as they were handed in, and the filtered and
 * sorted list that screens read. GenerateContext builds a context with its owner;
 * UpdateInventoryList copies new things in and rebuilds the visible list, through Sort when a sort
 * option is chosen. Changes that the comparer reports come back through OnSortComparerUpdated and
 * sort again. The selection is an index into the visible list, so each rebuild notes the selected
 * thing first and looks it up afterwards by its id.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Inventories;

/// <summary>
/// What a screen with a list of things shows: the things as their owner gave them, and as they are filtered, sorted and grouped; which one is
/// selected; the tabs and the resources. Screens hear of changes once a frame, when the owner calls <see cref="TriggerUpdatedStateEvent"/>.
/// </summary>
public class InventorySectionContext : IIndexed, IReactiveResourceList, IOwnedContext<IActionHandler>, ITabBar, ITitle
{
    const int None = -1;

    IList<IGroupingData>? _grouping;
    int _currentItemIndex = None;
    DateTime _expiryTime = DateTime.MaxValue;
    SortComparer? _comparer;
    /// <summary>
    /// Stands in whenever UpdateResourceList gets null or an empty list; it stays empty itself
    /// unless the longer GenerateContext fills it.
    /// </summary>
    List<HudResourceData> _defaultResourceList = [];
    int _selectedTabIndex;

    /// <summary>
    /// Bits to be combined: a changed order raises Any, Items and Order, 1 + 2 + 16 = 19. A new
    /// flag needs the next free power of two, 128.
    /// </summary>
    public static class DirtyFlags
    {
        public const int Any = 1;
        public const int Items = 2;
        public const int Selection = 4;
        public const int SortOptions = 8;
        public const int Order = 16;
        public const int Resources = 32;
        public const int Tab = 64;
    }

    public event Action<int> IndexChangedEvent { add => DirtyFlagsObservable.Subscribe(value); remove => DirtyFlagsObservable.Unsubscribe(value); }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public IActionHandler Owner { get => Late.Of(field); private set; }

    /// <summary>What the screens show, filtered and in order.</summary>
    public List<InventoryItem> InventoryItemList { get; private set; } = [];

    /// <summary>Where each group begins in the list; null without groups.</summary>
    public List<SimpleTuple<int, object>>? GroupingData { get; private set; }
    public SortComparer? SortOptions => _comparer;
    public GenericHudResourcesData ResourceList { get; private set; } = new();
    public int ResourceListFlag => DirtyFlags.Resources;

    /// <summary>A button for each tab.</summary>
    public IList? DataTabs { get; set; }
    public PipTypeFilter[]? Pips { get; set; }
    public int Pip => 0;
    public InputAction[]? ShortcutInputActions => null;
    public LocaleTextContext Title { get; set; } = new("inventory_title", "inventory") { OverrideBaseIdentifier = true };
    public LocaleTextContext? Narrative => null;
    public int ListCount => InventoryItemList.Count;

    /// <summary>The way in which the selection moved last.</summary>
    public bool LastMovementWasToIncrement { get; set; }

    public int SelectedTabIndex { get => _selectedTabIndex; set => DirtyFlagsObservable.Set(ref _selectedTabIndex, value, DirtyFlags.Tab); }

    public InventoryItem? CurrentInventoryItem
    {
        get => IsInList(_currentItemIndex) ? InventoryItemList[_currentItemIndex] : null;
        set
        {
            // The thing is sought by reference, so a copy with the same id isn't found. An unknown
            // thing leaves the selection alone; only null clears it.
            var index = value == null ? None : InventoryItemList.FindIndex(item => ReferenceEquals(item, value));
            if (index != None || value == null)
                CurrentInventoryItemIndex = index;
        }
    }

    public int CurrentInventoryItemIndex
    {
        get => _currentItemIndex;
        set
        {
            // Whatever lies outside the list means no selection: with 3 things, 3 and -5 both
            // become -1.
            var index = IsInList(value) ? value : None;
            if (index == _currentItemIndex)
                return;
            _currentItemIndex = index;
            DirtyFlagsObservable.SetFlag(DirtyFlags.Any | DirtyFlags.Selection);
        }
    }

    /// <summary>The selection as lists write it: it also tells which way they moved.</summary>
    public int CurrentIndex
    {
        get => _currentItemIndex;
        set
        {
            if (value == _currentItemIndex)
                return;
            // Compared before the index is overwritten: from 4 to 2 gives false, from no selection
            // (-1) to 0 gives true. An index outside the list clears the selection and leaves the
            // direction as it was.
            if (IsInList(value))
                LastMovementWasToIncrement = value > _currentItemIndex;
            _currentItemIndex = IsInList(value) ? value : None;
            DirtyFlagsObservable.SetFlag(DirtyFlags.Any | DirtyFlags.Selection);
        }
    }

    /// <summary>
    /// Sort starts from here each time, so things that one filter hid can return under the next.
    /// </summary>
    protected List<InventoryItem> RawItemList { get; private set; } = [];

    public static T GenerateContext<T>(IActionHandler owner, int itemCapacity) where T : InventorySectionContext, new()
    {
        var context = new T { Owner = owner, RawItemList = new(itemCapacity), InventoryItemList = new(itemCapacity) };
        // With all flags set, the first trigger reports everything as changed, though no setter
        // has run.
        context.DirtyFlagsObservable.SetFlag(DirtyFlagsObservable.AllFlags);
        return context;
    }

    public static T GenerateContext<T>(IActionHandler owner, List<InventoryItem> items, IList<SortFunction>? sortPredicates, IList<ResourceData> defaultResources,
        ResourceData? hardResource, DateTime expiryTime) where T : InventorySectionContext, new()
    {
        var context = GenerateContext<T>(owner, items.Count);
        context.UpdateInventoryList(items, expiryTime);
        if (sortPredicates is { Count: > 0 })
            context.UpdateSortOptions(sortPredicates.Select(static sort => (SortComparer.ProcessingOption)sort).ToList(), 0);
        context._defaultResourceList = defaultResources.Select(static resource => new HudResourceData(resource)).ToList();
        context.UpdateResourceList(context._defaultResourceList, hardResource);
        return context;
    }

    /// <returns>False for the very list that the context holds.</returns>
    public bool UpdateInventoryList(IList<InventoryItem> itemList, DateTime expiryTime)
    {
        // Taken over even for the list already held: its expiry can be moved while the call still
        // returns false.
        _expiryTime = expiryTime;
        if (ReferenceEquals(itemList, RawItemList))
            return false;

        // Copies into the list at hand. For the held list itself, Clear would empty the source
        // before AddRange reads it, hence the check above.
        RawItemList.Clear();
        RawItemList.AddRange(itemList);
        if (RawItemList.Count > 0 && _comparer is { SelectedSortingOptionIndex: >= 0 })
        {
            Sort();
        }
        else
        {
            // Read before the list is emptied, as the getter looks the index up in that very list.
            // The groups go too, since their starting points belong to the old order.
            var current = CurrentInventoryItem;
            InventoryItemList.Clear();
            InventoryItemList.AddRange(RawItemList);
            GroupingData = null;
            FindAgain(current);
        }

        DirtyFlagsObservable.SetFlag(DirtyFlags.Any | DirtyFlags.Items);
        return true;
    }

    public void Sort()
    {
        if (_comparer == null)
            return;

        // The list is refilled in place, so the old order needs a copy for the comparison at the
        // end, and the selected thing must be read while its index still fits.
        var (before, current) = (InventoryItemList.ToArray(), CurrentInventoryItem);
        InventoryItemList.Clear();
        SortingPredicates.ClearCache();
        if (RawItemList.Count > 0)
            IListSorterHelper.AddRangeWithFilter(InventoryItemList, RawItemList, _comparer);
        IListSorterHelper.SafeSort((IList)InventoryItemList, _comparer);
        FindAgain(current);
        // Grouping has to wait for the sort, since it notes where each group begins.
        GroupingData = _grouping == null ? null : GroupFunction.GroupList(InventoryItemList, _grouping);
        // Things with the same values are still others.
        if (!before.SequenceEqual(InventoryItemList, ReferenceEqualityComparer.Instance))
            DirtyFlagsObservable.SetFlag(DirtyFlags.Any | DirtyFlags.Items | DirtyFlags.Order);
    }

    /// <summary>The owner has to list the things anew.</summary>
    public bool RequiresUpdate(DateTime utcNow) => utcNow >= _expiryTime;

    /// <param name="newSortOptionIndex">The first options select their first.</param>
    public bool UpdateSortOptions(IList<SortComparer.ProcessingOption> options, int newSortOptionIndex)
    {
        if (_comparer == null)
        {
            // Built with a copy of the options, and subscribed to only afterwards, so building it
            // doesn't set off a sort here.
            _comparer = new SortComparer(options.ToList(), true);
            _comparer.OnUpdatedEvent += OnSortComparerUpdated;
        }
        else if (ReferenceEquals(options, _comparer.ListProcessingOptions))
        {
            return false;
        }
        else
        {
            _comparer.ListProcessingOptions = options;
            _comparer.SelectedSortingOptionIndex = newSortOptionIndex;
        }

        DirtyFlagsObservable.SetFlag(DirtyFlags.Any | DirtyFlags.SortOptions);
        return true;
    }

    public bool UpdateSortOptions(SortComparer sortComparer)
    {
        if (ReferenceEquals(sortComparer, _comparer))
            return false;

        // Otherwise the old comparer would go on sorting this context whenever it changes. Nothing
        // is sorted here; a caller that wants the new order at once calls Sort.
        if (_comparer != null)
            _comparer.OnUpdatedEvent -= OnSortComparerUpdated;
        _comparer = sortComparer;
        _comparer.OnUpdatedEvent += OnSortComparerUpdated;
        DirtyFlagsObservable.SetFlag(DirtyFlags.Any | DirtyFlags.SortOptions);
        return true;
    }

    /// <summary>Keeps the groups for the next sort.</summary>
    public void UpdateGroupingOptions(IList<IGroupingData>? groups) => _grouping = groups;

    /// <param name="resources">Null for those that the context began with.</param>
    public bool UpdateResourceList(IList<ResourceData>? resources, ResourceData? hardResource) =>
        UpdateResourceList(resources?.Select(static resource => new HudResourceData(resource)).ToList(), hardResource);

    /// <inheritdoc cref="UpdateResourceList(IList{ResourceData}, ResourceData)"/>
    public bool UpdateResourceList(IList<HudResourceData>? resources, ResourceData? hardResource)
    {
        ResourceList.UpdateData(resources is { Count: > 0 } ? resources : _defaultResourceList, hardResource);
        DirtyFlagsObservable.SetFlag(DirtyFlags.Any | DirtyFlags.Resources);
        return true;
    }

    /// <summary>Lets go of the things, and of whoever listens.</summary>
    public void Clear()
    {
        RawItemList.Clear();
        InventoryItemList.Clear();
        // Written past the setter, which would raise the Selection flag. Comparer, grouping
        // options and default resources stay for the next filling.
        _currentItemIndex = None;
        ResourceList.Clear();
        DirtyFlagsObservable.ClearSubscribers();
    }

    public void TriggerUpdatedStateEvent() => DirtyFlagsObservable.TriggerReactiveEvent();

    /// <summary>Things are made anew each time, but keep their ids.</summary>
    void FindAgain(InventoryItem? current)
    {
        // Unlike the setter of CurrentInventoryItem, this matches by id. If thing 7 was at 2 and
        // now stands at 0, the index becomes 0 and the Selection flag is raised; without a match
        // FindIndex gives -1 and the index is left alone.
        if (current != null && InventoryItemList.FindIndex(item => item.ID == current.ID) is >= 0 and var index)
            CurrentInventoryItemIndex = index;
    }

    bool IsInList(int index) => index >= 0 && index < InventoryItemList.Count;

    void OnSortComparerUpdated(int changes)
    {
        if (changes != 0)
            Sort();
    }
}
