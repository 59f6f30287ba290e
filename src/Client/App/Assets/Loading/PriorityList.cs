/*
 * Sorts on insertion, so that index 0 is the next in turn and readers can simply walk forward.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.AssetBundles;

/// <summary>What waits for its turn: the most urgent first, and among equals the one that came first.</summary>
sealed class PriorityList<T> where T : class
{
    readonly List<(ResourceLoadPriority Priority, T Item)> _entries = new();

    public int Count => _entries.Count;
    public T this[int index] => _entries[index].Item;

    public void Add(T item, ResourceLoadPriority priority)
    {
        var place = _entries.Count;
        // Stops at an equal priority, which keeps the order of arrival: a new 5 added to 9, 5, 1
        // lands between the 5 and the 1.
        while (place > 0 && _entries[place - 1].Priority < priority)
            place--;
        _entries.Insert(place, (priority, item));
    }

    public bool Remove(T item)
    {
        // Compares references, as T is an unconstrained class here.
        var place = _entries.FindIndex(entry => entry.Item == item);
        if (place >= 0)
            _entries.RemoveAt(place);
        return place >= 0;
    }

    public void RemoveAt(int index) => _entries.RemoveAt(index);

    public bool Exists(Predicate<T> match) => _entries.Exists(entry => match(entry.Item));

    public void Clear() => _entries.Clear();
}
