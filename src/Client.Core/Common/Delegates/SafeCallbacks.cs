using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core;

/// <summary>
/// Callbacks that may be added and removed while they run. Those whose object is missing or destroyed are
/// dropped before each call, static functions among them.
/// </summary>
public abstract class SafeCallbacks<TCallback> where TCallback : Delegate
{
    readonly List<TCallback> _callbacks;

    protected SafeCallbacks() => _callbacks = new List<TCallback>();
    protected SafeCallbacks(int capacity) => _callbacks = new List<TCallback>(capacity);

    public int Capacity
    {
        get => _callbacks.Capacity;
        set => _callbacks.Capacity = value;
    }

    /// <summary>Setting it adds a callback, so that both = and += do. Reading it gives none.</summary>
    [DisallowNull]
    [Joinable("Each is called by Raise.")]
    public TCallback? Callback
    {
        get => null;
        set => _callbacks.Add(value);
    }

    public void RemoveCallback(TCallback callbackToRemove) => _callbacks.RemoveAll(callback => callback == callbackToRemove);

    public void ClearAllCallbacks() => _callbacks.Clear();

    protected int Count => _callbacks.Count;
    protected TCallback this[int index] => _callbacks[index];

    protected void DropUnbound() => _callbacks.RemoveAll(static callback => !Alive.IsAlive(callback?.Target));
}
