using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>The news that somebody hears for a while, and then all at once no more.</summary>
public struct HeardNews
{
    private List<(IListeners Listeners, Delegate Listener)>? heard;

    /// <summary>Whoever joins twice hears it once. Nothing here is generic: the compiler would make it anew for each kind of news, while the game starts.</summary>
    /// <param name="joined">What <see cref="INews{T}.Join"/> has answered.</param>
    public void Keep(IListeners joined, Delegate listener)
    {
        if (heard?.Contains((joined, listener)) != true)
        {
            (heard ??= []).Add((joined, listener));
        }
    }

    public readonly void Forget()
    {
        // Most components hear nothing.
        if (heard is null)
        {
            return;
        }

        foreach (var (listeners, listener) in heard)
        {
            listeners.Leave(listener);
        }

        heard.Clear();
    }
}
