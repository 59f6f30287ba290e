/*
 * Keeps the lists of rewards that are shown one after another, with a sorted copy of the present
 * one and a running sum of those that came up. A list becomes the present one through
 * SetCurrentItemList, which refills the sorted copy and merges the items into the sum; starting
 * anew and popping both go through it. This is a mutable struct: a copy shares the lists but not
 * the fields, so work on the owner's field and not on a copy.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.SharedFeatures;

/// <summary>
/// The lists behind an <see cref="IRewardContainer"/>, and the sum of all that was shown: like things together, rare finds first. What
/// changes it answers the bits that its owner has to raise. The lists stay the caller's own, and are emptied in place.
/// </summary>
public struct InternalRewardContainer
{
    const int SecondListChanged = 1;

    readonly int _currentItemFlags;
    readonly int _allItemFlags;
    readonly SortFunction? _sortFunction;
    List<InventoryItem>? _currentItemsList;
    List<InventoryItem>? _sortedCurrentItemsList;
    List<InventoryItem>? _flattenedItemsList;
    List<List<InventoryItem>>? _allItemsList;
    List<InventoryItem>? _secondRewardItemsList;

    /// <summary>
    /// Both flags stay 0 here, so only SetSecondRewardList can answer anything but 0. The sorted
    /// copy is empty until SetCurrentItemsSorted has run.
    /// </summary>
    public InternalRewardContainer(List<InventoryItem> list)
    {
        _currentItemsList = list;
        _sortedCurrentItemsList = new List<InventoryItem>(list.Count);
        _allItemsList = new List<List<InventoryItem>>(1);
        _flattenedItemsList = [];
        _secondRewardItemsList = [];
    }

    public InternalRewardContainer(int currentFlags, int allFlags, SortFunction? sortFunction)
    {
        (_currentItemFlags, _allItemFlags, _sortFunction) = (currentFlags, allFlags, sortFunction);
        _sortedCurrentItemsList = [];
        _flattenedItemsList = [];
        _secondRewardItemsList = [];
    }

    /// <summary>Null after the last one.</summary>
    public readonly List<InventoryItem>? CurrentItemsList => _currentItemsList;
    public List<InventoryItem> CurrentItemsListSorted => _sortedCurrentItemsList ??= [];
    public List<InventoryItem> FlattenedItemsList => _flattenedItemsList ??= [];
    public List<List<InventoryItem>> AllItemsList => _allItemsList ??= [];
    public readonly List<InventoryItem>? SecondRewardList => _secondRewardItemsList;

    /// <summary>How many lists there were.</summary>
    public int OriginalListSize { get; private set; }

    public readonly void Clear()
    {
        _currentItemsList?.Clear();
        _allItemsList?.Clear();
        _flattenedItemsList?.Clear();
        _secondRewardItemsList?.Clear();
    }

    public int SetAllItemsList(List<InventoryItem> list)
    {
        AllItemsList.Clear();
        AllItemsList.Add(list);
        return BeginAnew();
    }

    public int SetAllItemsList(List<List<InventoryItem>>? lists)
    {
        if (lists != null && ReferenceEquals(lists, _allItemsList))
            return 0;

        // Null becomes one empty list, so that the present list is empty and not null. The size is
        // read before BeginAnew takes the last list out: with three lists it is 3, and two still
        // wait.
        _allItemsList = lists ?? [[]];
        OriginalListSize = _allItemsList.Count;
        return BeginAnew();
    }

    public int SetCurrentItemList(List<InventoryItem>? list)
    {
        var isSame = ReferenceEquals(list, _currentItemsList);
        _currentItemsList = list;

        // The list may have been filled with other things.
        SetCurrentItemsSorted();
        MergeIntoFlattenedList(CurrentItemsListSorted);
        return isSame ? 0 : _currentItemFlags;
    }

    /// <param name="freshList">Empties the one that was shown.</param>
    public int PopList(ref List<InventoryItem>? list, bool freshList)
    {
        // Has to come before the present list is replaced, or the next one would be emptied
        // instead.
        if (freshList)
            _currentItemsList?.Clear();
        list = Pop();
        SetCurrentItemList(list);
        return _currentItemFlags;
    }

    /// <summary>Takes all lists that wait into the sum.</summary>
    /// <param name="partial">Shows nothing of the present list any more.</param>
    public int FlattenList(bool partial)
    {
        if (partial)
            _currentItemsList = [];
        // The present list went into the sum when it came up, so only the waiting ones are added.
        // Each sort turns the finds round, so it runs once, after the last list.
        foreach (var list in AllItemsList)
            MergeIntoFlattenedList(list, sort: false);
        SortForExplosionSummary();
        AllItemsList.Clear();
        SetCurrentItemsSorted();
        return _currentItemFlags;
    }

    public int SetSecondRewardList(List<InventoryItem> list)
    {
        if (ReferenceEquals(list, _secondRewardItemsList))
            return 0;
        _secondRewardItemsList = list;
        return SecondListChanged;
    }

    public void MergeIntoFlattenedList(List<InventoryItem>? list) => MergeIntoFlattenedList(list, sort: true);

    /// <summary>The last of several rare finds comes first.</summary>
    public void SortForExplosionSummary()
    {
        var all = FlattenedItemsList;
        var finds = all.FindAll(static item => item.Jackpot);
        if (finds.Count == 0)
            return;

        // With the finds J1 and J2, [a, J1, b, J2] becomes [J2, J1, a, b]; the others keep their
        // order.
        finds.Reverse();
        all.RemoveAll(static item => item.Jackpot);
        all.InsertRange(0, finds);
    }

    public void SetCurrentItemsSorted()
    {
        // The copy is refilled in place, so whoever holds it sees the new items. A null list
        // leaves it empty, and without a sort function the given order stays.
        var sorted = CurrentItemsListSorted;
        sorted.Clear();
        sorted.AddRange(_currentItemsList ?? []);
        if (_sortFunction != null)
            IListSorterHelper.SafeSort(sorted, (System.Collections.IComparer)_sortFunction);
    }

    int BeginAnew()
    {
        // The sum is emptied first, since SetCurrentItemList merges the first list into it. Both
        // sets of bits are returned even when the present list is the same as before.
        _flattenedItemsList?.Clear();
        SetCurrentItemList(Pop());
        return _currentItemFlags | _allItemFlags;
    }

    void MergeIntoFlattenedList(List<InventoryItem>? list, bool sort)
    {
        foreach (var item in list ?? [])
        {
            // The first of its kind goes in as a clone, so that later ones are merged into that
            // clone and not into the item of the caller's list.
            if (FlattenedItemsList.Find(item.IsMergeableForSummaryScreen) is { } same)
                same.FlattenIntoItem(item);
            else
                FlattenedItemsList.Add(item.Clone());
        }

        if (sort)
            SortForExplosionSummary();
    }

    List<InventoryItem>? Pop()
    {
        var lists = AllItemsList;
        if (lists.Count == 0)
            return null;

        var last = lists[^1];
        lists.RemoveAt(lists.Count - 1);
        return last;
    }
}
