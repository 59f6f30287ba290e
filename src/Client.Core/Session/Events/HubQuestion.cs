using System;
using Vantro.Engine;

namespace Vantro.OrvexServer.Events;

/// <summary>A question to all who listen. They join and leave as with a <see cref="HubEvent"/>; whoever asks decides what their answers mean.</summary>
/// <typeparam name="T">A <c>Func</c>: only those can be handed to <c>Hear</c>.</typeparam>
public struct HubQuestion<T> : IHubEvent<T> where T : Delegate
{
    Listeners<T>? _listeners;

    public readonly int Count => _listeners?.All.Length ?? 0;

    /// <summary>Whom to ask.</summary>
    public readonly T[] Present => _listeners?.Present ?? [];

    public void operator +=(T listener) => (_listeners ??= new()).Join(listener);
    public readonly void operator -=(T listener) => _listeners?.Leave(listener);

    readonly void IHubEvent.Forget(Predicate<Delegate> leaving) => _listeners?.Forget(leaving);

    IListeners INews<T>.Join(T listener)
    {
        (_listeners ??= new()).Join(listener);
        return _listeners;
    }
}
