using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>An event that is shared as an asset, so that who raises it and who follows it need not know each other.</summary>
public abstract class RuntimeEventAsset : SettingsAsset
{
    readonly List<RuntimeEventListener> _listeners = new();

    public void AddListener(RuntimeEventListener listener) => _listeners.Add(listener);
    public void RemoveListener(RuntimeEventListener listener) => _listeners.Remove(listener);

    /// <summary>Components come before code, and get no arguments.</summary>
    protected void RaiseListeners()
    {
        for (var i = 0; i < _listeners.Count; i++)
            _listeners[i].OnEventRaised();
    }
}
