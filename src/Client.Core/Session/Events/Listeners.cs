using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Engine;

namespace Vantro.OrvexServer.Events;

/// <summary>
/// Who hears a <see cref="HubEvent"/>. The array is exchanged when somebody joins or leaves and never written to, so a raise
/// walks through the one it began with, and asks here whether the next in it still listens.
/// </summary>
sealed class Listeners<T> : IListeners where T : Delegate
{
    /// <summary>Beyond these each has its place on record: every label hears of a new language, and a screen brings hundreds.</summary>
    const int Few = 32;

    T[]? _all = [];
    Crowd? _crowd;

    public T[] All => _all ??= _crowd!.ToArray();

    /// <summary>Without those whose component has been destroyed.</summary>
    public T[] Present => Array.Exists(All, IsGone) ? _all = Array.FindAll(All, static one => !IsGone(one)) : All;

    public void Join(T? listener)
    {
        if (listener == null)
            return;

        if (_crowd is { IsFull: false })
        {
            _crowd.Remove(listener);
            _crowd.Add(listener);
            _all = null;
            return;
        }

        _all = [.. Array.FindAll(All, one => IsStaying(one, listener)), listener];
        _crowd = _all.Length > Few ? new Crowd(_all) : null;
    }

    /// <summary>Listeners whose component has been destroyed leave too.</summary>
    public void Leave(T? listener)
    {
        if (_crowd != null)
        {
            if (listener != null && _crowd.Remove(listener))
                _all = null;
        }
        else if (!Array.TrueForAll(All, one => IsStaying(one, listener)))
            _all = Array.FindAll(All, one => IsStaying(one, listener));
    }

    void IListeners.Leave(Delegate listener) => Leave((T)listener);

    public void Forget(Predicate<Delegate> leaving)
    {
        if (_crowd != null)
        {
            if (_crowd.Forget(leaving))
                _all = null;
        }
        else if (Array.Exists(All, leaving))
            _all = Array.FindAll(All, one => !leaving(one));
    }

    /// <summary>Most are still at the place where the raise found them.</summary>
    public bool Has(T listener, int place) => !IsGone(listener)
        && ((place < _all?.Length && ReferenceEquals(_all[place], listener)) || (_crowd?.Has(listener) ?? Array.IndexOf(All, listener) >= 0));

    static bool IsStaying(T one, T? leaving) => !one.Equals(leaving) && !IsGone(one);

    static bool IsGone(T listener) => listener.Target is EngineObject { IsDestroyed: true };

    /// <summary>Many listeners, in the order in which they joined. Who leaves leaves a gap.</summary>
    sealed class Crowd
    {
        readonly List<T?> _inOrder;
        readonly Dictionary<T, int> _places;

        public Crowd(T[] all)
        {
            _inOrder = new(all.Length * 2);
            _places = new(all.Length * 2);
            Array.ForEach(all, Add);
        }

        public bool IsFull => _inOrder.Count == _inOrder.Capacity;

        public void Add(T listener)
        {
            _places.Add(listener, _inOrder.Count);
            _inOrder.Add(listener);
        }

        public bool Remove(T listener)
        {
            if (!_places.Remove(listener, out var place))
                return false;

            _inOrder[place] = null;
            return true;
        }

        public bool Forget(Predicate<Delegate> leaving)
        {
            var before = _places.Count;
            foreach (var one in _inOrder.ToArray())
            {
                if (one != null && leaving(one))
                    Remove(one);
            }

            return _places.Count < before;
        }

        public bool Has(T listener) => _places.ContainsKey(listener);

        public T[] ToArray() => [.. _inOrder.OfType<T>().Where(static one => !IsGone(one))];
    }
}
