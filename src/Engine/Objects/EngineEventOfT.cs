using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>An <see cref="EngineEvent"/> that hands over a value.</summary>
public sealed class EngineEvent<T> : IListeners
{
    [Stored] private List<StoredCall> calls = [];
    private Action<T>? listeners;

    /// <summary>What content files bind. A call without a constant gets the event's value, if its method takes one.</summary>
    public List<StoredCall> Calls => calls;

    /// <inheritdoc cref="EngineEvent.Add"/>
    public void Add(Action<T> listener) => listeners = listeners - listener + listener;

    public void Remove(Action<T> listener) => listeners -= listener;

    void IListeners.Leave(Delegate listener) => Remove((Action<T>)listener);

    public void Invoke(T value)
    {
        // Few events have stored calls, and only those need the value in a box.
        if (calls.Count > 0)
        {
            StoredCall.InvokeAll(calls, value, typeof(T));
        }

        listeners?.Raise(value);
    }
}
