using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>The news that somebody hears for a while, and then all at once no more.</summary>
public struct HeardNews
{
    List<(IListeners Listeners, Delegate Listener)>? _heard;

    /// <summary>Joins an event. Whoever does so twice hears it once.</summary>
    public void Add<TNews, T>(ref TNews news, T listener) where TNews : struct, IHubEvent<T> where T : Delegate
    {
        var joined = (news.Join(listener), (Delegate)listener);
        if (_heard?.Contains(joined) != true)
            (_heard ??= []).Add(joined);
    }

    public readonly void Forget()
    {
        foreach (var (listeners, listener) in _heard ?? [])
            listeners.Leave(listener);
        _heard?.Clear();
    }
}
