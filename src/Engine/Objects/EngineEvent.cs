using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>
/// An event that code listens to and that content files bind to calls. Stored calls come first; a listener that throws doesn't
/// keep the others from being called.
/// </summary>
public sealed class EngineEvent : IListeners
{
    [Stored] private List<StoredCall> calls = [];
    private Action? listeners;

    /// <summary>What content files bind.</summary>
    public List<StoredCall> Calls => calls;

    /// <summary>Whoever joins twice hears it once.</summary>
    public void Add(Action listener) => listeners = listeners - listener + listener;

    public void Remove(Action listener) => listeners -= listener;

    void IListeners.Leave(Delegate listener) => Remove((Action)listener);

    /// <summary>Forgets those added by code.</summary>
    public void RemoveAll() => listeners = null;

    public void Invoke()
    {
        StoredCall.InvokeAll(calls, null, null);
        listeners?.Raise();
    }
}
