using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine;

/// <summary>
/// Who hears a piece of news. The array is exchanged when somebody joins or leaves and never written to, so whoever tells them walks through the one it
/// began with, and asks here whether the next in it still listens.
/// </summary>
public sealed class Listeners<T> : IListeners where T : Delegate
{
    /// <summary>Beyond these each has its place on record: every label hears of a new language, and a screen brings hundreds.</summary>
    private const int Few = 32;

    private T[]? all = [];
    private Crowd? crowd;
    private bool hasComponents;

    public T[] All => all ??= crowd!.ToArray();

    /// <summary>Without those whose component has been destroyed.</summary>
    public T[] Present => Array.Exists(All, IsGone) ? all = Array.FindAll(All, static one => !IsGone(one)) : All;

    public void Join(T? listener)
    {
        if (listener is null)
        {
            return;
        }

        if (!hasComponents && listener.Target is EngineObject)
        {
            hasComponents = true;
            JoinedNews.Add(this);
        }

        if (crowd is { IsFull: false })
        {
            crowd.Remove(listener);
            crowd.Add(listener);
            all = null;
            return;
        }

        all = [.. Array.FindAll(All, one => IsStaying(one, listener)), listener];
        crowd = all.Length > Few ? new Crowd(all) : null;
    }

    /// <summary>Listeners whose component has been destroyed leave too.</summary>
    public void Leave(T? listener)
    {
        if (crowd is not null)
        {
            if (listener is not null && crowd.Remove(listener))
            {
                all = null;
            }
        }
        else if (!Array.TrueForAll(All, one => IsStaying(one, listener)))
        {
            all = Array.FindAll(All, one => IsStaying(one, listener));
        }
    }

    void IListeners.Leave(Delegate listener) => Leave((T)listener);

    void IListeners.ForgetDestroyed() => Forget(static listener => listener.Target is EngineObject { IsDestroyed: true });

    public void Forget(Predicate<Delegate> leaving)
    {
        if (crowd is not null)
        {
            if (crowd.Forget(leaving))
            {
                all = null;
            }
        }
        else if (Array.Exists(All, leaving))
        {
            all = Array.FindAll(All, one => !leaving(one));
        }
    }

    /// <summary>Most are still at the place where the raise found them.</summary>
    public bool Has(T listener, int place) => !IsGone(listener)
        && ((place < all?.Length && ReferenceEquals(all[place], listener)) || (crowd?.Has(listener) ?? Array.IndexOf(All, listener) >= 0));

    private static bool IsStaying(T one, T? leaving) => !one.Equals(leaving) && !IsGone(one);

    private static bool IsGone(T listener) => listener.Target is EngineObject { IsDestroyed: true };

    /// <summary>Many listeners, in the order in which they joined. Who leaves leaves a gap.</summary>
    private sealed class Crowd
    {
        private readonly List<T?> inOrder;
        private readonly Dictionary<T, int> places;

        public Crowd(T[] all)
        {
            inOrder = new(all.Length * 2);
            places = new(all.Length * 2);
            Array.ForEach(all, Add);
        }

        public bool IsFull => inOrder.Count == inOrder.Capacity;

        public void Add(T listener)
        {
            places.Add(listener, inOrder.Count);
            inOrder.Add(listener);
        }

        public bool Remove(T listener)
        {
            if (!places.Remove(listener, out var place))
            {
                return false;
            }

            inOrder[place] = null;
            return true;
        }

        public bool Forget(Predicate<Delegate> leaving)
        {
            var before = places.Count;
            for (var i = 0; i < inOrder.Count; i++)
            {
                if (inOrder[i] is { } one && leaving(one))
                {
                    Remove(one);
                }
            }

            return places.Count < before;
        }

        public bool Has(T listener) => places.ContainsKey(listener);

        public T[] ToArray() => [.. inOrder.OfType<T>().Where(static one => !IsGone(one))];
    }
}
