using System;

namespace Vantro.OrvexServer.Events;

/// <summary>
/// News, and who listens to it. Join with += and leave with -=; a listener is held once, and one that joins again moves to
/// the end. A method of a component leaves by itself when the component is destroyed. Whoever has left is not told, not even by
/// a raise under way, and one that fails is logged and keeps the news from nobody. Lists that are handed over belong to who
/// raises the event: copy what you keep.
/// </summary>
public struct HubEvent : INews<Action>
{
    Listeners<Action>? _listeners;

    public readonly int Count => _listeners?.All.Length ?? 0;

    /// <summary>Who listens now, for those who tell them in a way of their own.</summary>
    public readonly Action[] Present => _listeners?.Present ?? [];

    public void operator +=(Action listener) => (_listeners ??= new()).Join(listener);
    public readonly void operator -=(Action listener) => _listeners?.Leave(listener);

    public readonly void Raise()
    {
        var told = _listeners?.All ?? [];
        for (var i = 0; i < told.Length; i++)
            Tell(told, i);
    }

    /// <summary>Who joined last hears it first.</summary>
    public readonly void RaiseBackwards()
    {
        var told = _listeners?.All ?? [];
        for (var i = told.Length - 1; i >= 0; i--)
            Tell(told, i);
    }

    readonly void Tell(Action[] told, int place)
    {
        try
        {
            if (_listeners?.Has(told[place], place) == true)
                told[place]();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
    }

    readonly void INews.Forget(Predicate<Delegate> leaving) => _listeners?.Forget(leaving);

    IListeners INews<Action>.Join(Action listener)
    {
        (_listeners ??= new()).Join(listener);
        return _listeners;
    }
}

/// <inheritdoc cref="HubEvent"/>
public struct HubEvent<T> : INews<Action<T>>
{
    Listeners<Action<T>>? _listeners;

    public readonly int Count => _listeners?.All.Length ?? 0;

    /// <summary>Who listens now, for those who tell them in a way of their own.</summary>
    public readonly Action<T>[] Present => _listeners?.Present ?? [];

    public void operator +=(Action<T> listener) => (_listeners ??= new()).Join(listener);
    public readonly void operator -=(Action<T> listener) => _listeners?.Leave(listener);

    public readonly void Raise(T news)
    {
        var told = _listeners?.All ?? [];
        for (var i = 0; i < told.Length; i++)
            Tell(told, i, news);
    }

    /// <summary>Who joined last hears it first.</summary>
    public readonly void RaiseBackwards(T news)
    {
        var told = _listeners?.All ?? [];
        for (var i = told.Length - 1; i >= 0; i--)
            Tell(told, i, news);
    }

    readonly void Tell(Action<T>[] told, int place, T news)
    {
        try
        {
            if (_listeners?.Has(told[place], place) == true)
                told[place](news);
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
    }

    readonly void INews.Forget(Predicate<Delegate> leaving) => _listeners?.Forget(leaving);

    IListeners INews<Action<T>>.Join(Action<T> listener)
    {
        (_listeners ??= new()).Join(listener);
        return _listeners;
    }
}

/// <inheritdoc cref="HubEvent"/>
public struct HubEvent<T1, T2> : INews<Action<T1, T2>>
{
    Listeners<Action<T1, T2>>? _listeners;

    public readonly int Count => _listeners?.All.Length ?? 0;

    /// <summary>Who listens now, for those who tell them in a way of their own.</summary>
    public readonly Action<T1, T2>[] Present => _listeners?.Present ?? [];

    public void operator +=(Action<T1, T2> listener) => (_listeners ??= new()).Join(listener);
    public readonly void operator -=(Action<T1, T2> listener) => _listeners?.Leave(listener);

    public readonly void Raise(T1 first, T2 second)
    {
        var told = _listeners?.All ?? [];
        for (var i = 0; i < told.Length; i++)
        {
            try
            {
                if (_listeners?.Has(told[i], i) == true)
                    told[i](first, second);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    readonly void INews.Forget(Predicate<Delegate> leaving) => _listeners?.Forget(leaving);

    IListeners INews<Action<T1, T2>>.Join(Action<T1, T2> listener)
    {
        (_listeners ??= new()).Join(listener);
        return _listeners;
    }
}

/// <inheritdoc cref="HubEvent"/>
public struct HubEvent<T1, T2, T3> : INews<Action<T1, T2, T3>>
{
    Listeners<Action<T1, T2, T3>>? _listeners;

    public readonly int Count => _listeners?.All.Length ?? 0;

    /// <summary>Who listens now, for those who tell them in a way of their own.</summary>
    public readonly Action<T1, T2, T3>[] Present => _listeners?.Present ?? [];

    public void operator +=(Action<T1, T2, T3> listener) => (_listeners ??= new()).Join(listener);
    public readonly void operator -=(Action<T1, T2, T3> listener) => _listeners?.Leave(listener);

    public readonly void Raise(T1 first, T2 second, T3 third)
    {
        var told = _listeners?.All ?? [];
        for (var i = 0; i < told.Length; i++)
        {
            try
            {
                if (_listeners?.Has(told[i], i) == true)
                    told[i](first, second, third);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    readonly void INews.Forget(Predicate<Delegate> leaving) => _listeners?.Forget(leaving);

    IListeners INews<Action<T1, T2, T3>>.Join(Action<T1, T2, T3> listener)
    {
        (_listeners ??= new()).Join(listener);
        return _listeners;
    }
}
