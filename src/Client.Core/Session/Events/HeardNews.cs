using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>The news that somebody hears for a while, and then all at once no more.</summary>
public struct HeardNews
{
    List<(IListeners Listeners, Delegate Listener)>? _heard;

    /// <summary>Whoever joins twice hears it once. Nothing here is generic: the compiler would make it anew for each kind of news, while the game starts.</summary>
    /// <param name="joined">What <see cref="IHubEvent{T}.Join"/> has answered.</param>
    public void Keep(IListeners joined, Delegate listener)
    {
        if (_heard?.Contains((joined, listener)) != true)
            (_heard ??= []).Add((joined, listener));
    }

    public readonly void Forget()
    {
        foreach (var (listeners, listener) in _heard ?? [])
            listeners.Leave(listener);
        _heard?.Clear();
    }
}
