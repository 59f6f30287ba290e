#nullable disable
using System.Collections.Generic;

namespace Vantro.Client.Core.Collections;

/// <summary>Keeps who joined and who left, until a system has seen it.</summary>
public abstract class TrackedRuntimeSet<T> : RuntimeSet<T>
{
    public List<T> AddedItems { get; private set; }
    public List<T> RemovedItems { get; private set; }

    public override bool Add(T thing)
    {
        var added = base.Add(thing);
        if (added)
            AddedItems.Add(thing);
        return added;
    }

    public override bool Remove(T thing)
    {
        var removed = base.Remove(thing);
        if (removed)
            RemovedItems.Add(thing);
        return removed;
    }

    public override void RemoveAt(int index)
    {
        var thing = _concreteItems[index];
        base.RemoveAt(index);
        RemovedItems.Add(thing);
    }

    /// <summary>Forgets members and changes alike.</summary>
    public override void Clear()
    {
        base.Clear();
        ClearTracked();
    }

    public void ClearTracked()
    {
        AddedItems.Clear();
        RemovedItems.Clear();
    }

    protected override void Initialize()
    {
        base.Initialize();
        AddedItems = new List<T>();
        RemovedItems = new List<T>();
    }
}
