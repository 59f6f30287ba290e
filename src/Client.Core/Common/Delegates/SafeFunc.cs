using System;

namespace Vantro.Client.Core;

/// <summary>Holds one function that may be missing.</summary>
public class SafeFunc<T>
{
    Func<T>? _callback;

    /// <summary>Setting it replaces the function held. Reading it gives none.</summary>
    public Func<T>? Callback
    {
        get => null;
        set => _callback = value;
    }

    public void RemoveCallback(Func<T> callbackToRemove) => _callback -= callbackToRemove;

    public void ClearAllCallbacks() => _callback = null;

    public T? Trigger() => _callback == null ? default : _callback();
}
