using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>An <see cref="EngineEvent"/> that hands over a value.</summary>
public sealed class EngineEvent<T>
{
    [Stored] private List<StoredCall> calls = [];
    private Action<T>? listeners;

    /// <summary>What content files bind. A call without a constant gets the event's value, if its method takes one.</summary>
    public List<StoredCall> Calls => calls;

    public void Add(Action<T> listener) => listeners += listener;

    public void Remove(Action<T> listener) => listeners -= listener;

    /// <summary>Forgets those added by code.</summary>
    public void RemoveAll() => listeners = null;

    public void Invoke(T value)
    {
        for (var i = 0; i < calls.Count; i++)
        {
            try
            {
                calls[i].Invoke(value, typeof(T));
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }

        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(value);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }
    }
}
