using System;
using Vantro.Engine;

namespace Vantro.OrvexServer.Events;

/// <summary>
/// Who hears a <see cref="HubEvent"/>. The array is exchanged when somebody joins or leaves and never written to, so a raise
/// walks through the one it began with, and asks here whether the next in it still listens.
/// </summary>
sealed class Listeners<T> : IListeners where T : Delegate
{
    public T[] All { get; private set; } = [];

    /// <summary>Without those whose component has been destroyed.</summary>
    public T[] Present => Array.Exists(All, IsGone) ? All = Array.FindAll(All, static one => !IsGone(one)) : All;

    public void Join(T? listener)
    {
        if (listener != null)
            All = [.. Array.FindAll(All, one => IsStaying(one, listener)), listener];
    }

    /// <summary>Listeners whose component has been destroyed leave too.</summary>
    public void Leave(T? listener)
    {
        if (!Array.TrueForAll(All, one => IsStaying(one, listener)))
            All = Array.FindAll(All, one => IsStaying(one, listener));
    }

    void IListeners.Leave(Delegate listener) => Leave((T)listener);

    public void Forget(Predicate<Delegate> leaving) => All = Array.FindAll(All, one => !leaving(one));

    /// <summary>Most are still at the place where the raise found them.</summary>
    public bool Has(T listener, int place) =>
        !IsGone(listener) && ((place < All.Length && ReferenceEquals(All[place], listener)) || Array.IndexOf(All, listener) >= 0);

    static bool IsStaying(T one, T? leaving) => !one.Equals(leaving) && !IsGone(one);

    static bool IsGone(T listener) => listener.Target is EngineObject { IsDestroyed: true };
}
