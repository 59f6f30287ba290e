using System;
using System.Collections;
using System.Collections.Generic;
using System.Collections.ObjectModel;
using System.Diagnostics.CodeAnalysis;
using static Vantro.Client.Sorting.SelectableListDirtyFlags;

namespace Vantro.Client.Sorting;

/// <summary>
/// What a screen knows of one of its lists: the items as they came, filtered and sorted, and the current one. Every change answers
/// with what it touched. It is a changing value: keep it in a plain field.
/// </summary>
public struct SelectableListData<T>
{
    const int None = -1;

    readonly List<T> _rawList;
    readonly List<T> _sortedList;
    readonly ReadOnlyCollection<T> _readonlyList;
    int _currentIndex;
    int _lastMovementDirection;
    [AllowNull] SortComparer _comparer;
    DateTime _expiryTime;

    /// <param name="items">The list itself is kept, and later changed.</param>
    /// <param name="comparer">May be null.</param>
    /// <param name="expiryTime">When the items are to be asked for again, in UTC.</param>
    public SelectableListData(List<T> items, SortComparer? comparer, DateTime expiryTime)
    {
        _rawList = items;
        _sortedList = new List<T>(items.Count);
        _readonlyList = _sortedList.AsReadOnly();
        _currentIndex = None;
        _lastMovementDirection = 0;
        _comparer = comparer;
        _expiryTime = expiryTime;
        TrySort();
    }

    public readonly ReadOnlyCollection<T> List => _readonlyList;
    public readonly int Count => _sortedList.Count;
    public readonly int CurrentIndex => _currentIndex;
    public readonly T? CurrentElement => _currentIndex >= 0 && _currentIndex < Count ? _sortedList[_currentIndex] : default;

    /// <summary>1 towards the end, -1 towards the beginning, 0 after a reset.</summary>
    public readonly int LastMovementDirection => _lastMovementDirection;
    public readonly SortComparer SortOptions => _comparer;

    public readonly T this[int i] => _sortedList[i];

    public void Clear()
    {
        _rawList.Clear();
        _sortedList.Clear();
        Deselect();
        _expiryTime = DateTime.MinValue;
    }

    public int TrySetCurrentIndex(int desired)
    {
        if (desired == _currentIndex || desired >= Count || (desired < 0 && _currentIndex < 0))
            return 0;

        if (desired < 0)
            Deselect();
        else
            MoveTo(desired);
        return SELECTED_ELEMENT;
    }

    public int TrySetCurrentElement(T? element)
    {
        if (_currentIndex >= 0 && IsSame(element, CurrentElement))
            return 0;

        var index = PlaceOf(element);
        if (index < 0)
            Deselect();
        else
            MoveTo(index);
        return SELECTED_ELEMENT;
    }

    /// <param name="retainSelection">What is selected stays so, wherever it stands now.</param>
    public int TryUpdateElementList(List<T> items, bool retainSelection, DateTime expiryTime)
    {
        _expiryTime = expiryTime;
        if (ReferenceEquals(items, _rawList))
            return 0;

        var current = CurrentElement;
        _rawList.Clear();
        _rawList.AddRange(items);
        TrySort();
        if (retainSelection && IsSame(CurrentElement, current))
            return ELEMENT_LIST;

        Deselect();
        return ELEMENT_LIST | SELECTED_ELEMENT;
    }

    /// <summary>Sorts nothing yet.</summary>
    public int TryUpdateSortOptions(SortComparer? comparer)
    {
        if (ReferenceEquals(comparer, _comparer))
            return 0;

        _comparer = comparer;
        return SORT_OPTIONS_LIST;
    }

    /// <summary>What is selected stays so, unless it is filtered out.</summary>
    public int TrySort()
    {
        var (before, current) = (_sortedList.Count, CurrentElement);
        _sortedList.Clear();
        var changed = false;
        if (_comparer != null && _rawList.Count > 0)
        {
            changed = IListSorterHelper.AddRangeWithFilter(_sortedList, _rawList, _comparer);
            changed |= ((IList)_sortedList).SafeSort(_comparer);
        }
        else
        {
            _sortedList.AddRange(_rawList);
        }

        if (PlaceOf(current) is >= 0 and var place)
            _currentIndex = place;
        return changed || _sortedList.Count != before ? ELEMENT_LIST : 0;
    }

    public readonly bool RequiresUpdate(DateTime utcNow) => utcNow >= _expiryTime;

    static bool IsSame(T? a, T? b) => typeof(T).IsValueType ? EqualityComparer<T>.Default.Equals(a, b) : ReferenceEquals(a, b);

    readonly int PlaceOf(T? element) => element is null ? None : _sortedList.FindIndex(item => IsSame(item, element));

    void MoveTo(int index)
    {
        _lastMovementDirection = index > _currentIndex ? 1 : -1;
        _currentIndex = index;
    }

    void Deselect() => (_currentIndex, _lastMovementDirection) = (None, 0);
}
