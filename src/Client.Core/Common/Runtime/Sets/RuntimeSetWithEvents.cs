#nullable disable
using System;

namespace Vantro.Client.Core.Collections;

public abstract class RuntimeSetWithEvents<T> : RuntimeSet<T>
{
    public event Action<T> OnItemAddedToSet;
    public event Action<T> OnItemRemovedFromSet;
    public event Action OnResetSet;

    public override bool Add(T thing)
    {
        var added = base.Add(thing);
        if (added)
            OnItemAddedToSet?.Invoke(thing);
        return added;
    }

    public override bool Remove(T thing)
    {
        var removed = base.Remove(thing);
        if (removed)
            OnItemRemovedFromSet?.Invoke(thing);
        return removed;
    }

    public override void Reset() => OnResetSet?.Invoke();
}
