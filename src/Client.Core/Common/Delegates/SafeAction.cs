using System;

namespace Vantro.Client.Core;

/// <inheritdoc cref="SafeCallbacks{T}"/>
public class SafeAction : SafeCallbacks<Action>
{
    public SafeAction()
    {
    }

    public SafeAction(int capacity) : base(capacity)
    {
    }

    public void Trigger()
    {
        DropUnbound();
        for (var i = 0; i < Count; i++)
            this[i].Raise();
    }
}

/// <inheritdoc cref="SafeCallbacks{T}"/>
public class SafeAction<T> : SafeCallbacks<Action<T>>
{
    public SafeAction()
    {
    }

    public SafeAction(int capacity) : base(capacity)
    {
    }

    public void Trigger(T t)
    {
        DropUnbound();
        for (var i = 0; i < Count; i++)
            this[i].Raise(t);
    }
}

/// <inheritdoc cref="SafeCallbacks{T}"/>
public class SafeAction<T1, T2> : SafeCallbacks<Action<T1, T2>>
{
    public SafeAction()
    {
    }

    public SafeAction(int capacity) : base(capacity)
    {
    }

    public void Trigger(T1 t1, T2 t2)
    {
        DropUnbound();
        for (var i = 0; i < Count; i++)
            this[i].Raise(t1, t2);
    }
}
