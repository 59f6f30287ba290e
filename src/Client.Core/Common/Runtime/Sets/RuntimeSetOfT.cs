using System;
using System.Collections.Generic;
using System.Collections.ObjectModel;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Vantro.Client.Core.Collections;

/// <summary>Members in the order in which they joined; one that joins twice is there twice.</summary>
public abstract class RuntimeSet<T> : RuntimeSet where T : class
{
    [Stored(Optional = true)] int _initialSize;

    protected readonly List<T> _concreteItems;

    protected RuntimeSet() : this([])
    {
    }

    RuntimeSet(List<T> items) : base(items, typeof(T)) => (_concreteItems, Items) = (items, items.AsReadOnly());

    public new ReadOnlyCollection<T> Items { get; }

    public int InitialSize => _initialSize;

    /// <summary>The members, for what walks over all of them each frame. It holds until the next change of the set.</summary>
    public ReadOnlySpan<T> Span => CollectionsMarshal.AsSpan(_concreteItems);

    public virtual bool Add([NotNullWhen(true)] T? thing)
    {
        if (!IsPresent(thing))
            return false;
        _concreteItems.Add(thing);
        return true;
    }

    public virtual void AddRange(IEnumerable<T> range)
    {
        foreach (var thing in range)
            Add(thing);
    }

    public virtual bool Remove([NotNullWhen(true)] T? thing) => thing != null && _concreteItems.TakeOut(thing);

    public virtual void RemoveAt(int index) => _concreteItems.RemoveAt(index);

    public virtual void Clear() => _concreteItems.Clear();

    /// <summary>Tells those who follow the set to begin anew. The members stay.</summary>
    public virtual void Reset()
    {
    }

    protected override void Initialize() => _concreteItems.EnsureCapacity(_initialSize);
}
