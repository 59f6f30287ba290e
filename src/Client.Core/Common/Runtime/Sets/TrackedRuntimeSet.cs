using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core.Collections;

/// <summary>Keeps who joined and who left, until a system has seen it.</summary>
public abstract class TrackedRuntimeSet<T> : RuntimeSet<T> where T : class
{
    public List<T> AddedItems { get; } = [];
    public List<T> RemovedItems { get; } = [];

    public override bool Add([NotNullWhen(true)] T? thing)
    {
        if (!base.Add(thing))
            return false;
        AddedItems.Add(thing);
        return true;
    }

    public override bool Remove([NotNullWhen(true)] T? thing)
    {
        if (!base.Remove(thing))
            return false;
        RemovedItems.Add(thing);
        return true;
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
}
