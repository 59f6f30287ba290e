using System;

namespace Vantro.OrvexServer.Events;

/// <summary>
/// The listeners of one event of a static hub. Join with += and leave with -=; a listener is held once, and one that joins
/// again moves to the end. Lists that are handed over belong to who raises the event: copy what you keep.
/// </summary>
public readonly struct HubEvent
{
    internal const string Listeners = nameof(_listeners);

    readonly Action _listeners;

    HubEvent(Action listeners) => _listeners = listeners;

    public static HubEvent operator +(HubEvent hubEvent, Action listener) => new(hubEvent._listeners - listener + listener);
    public static HubEvent operator -(HubEvent hubEvent, Action listener) => new(hubEvent._listeners - listener);

    /// <summary>A listener that fails ends the raise, and its exception reaches the caller.</summary>
    public void Raise() => _listeners?.Invoke();
}

/// <inheritdoc cref="HubEvent"/>
public readonly struct HubEvent<T>
{
    readonly Action<T> _listeners;

    HubEvent(Action<T> listeners) => _listeners = listeners;

    public static HubEvent<T> operator +(HubEvent<T> hubEvent, Action<T> listener) => new(hubEvent._listeners - listener + listener);
    public static HubEvent<T> operator -(HubEvent<T> hubEvent, Action<T> listener) => new(hubEvent._listeners - listener);

    public void Raise(T news) => _listeners?.Invoke(news);
}

/// <inheritdoc cref="HubEvent"/>
public readonly struct HubEvent<T1, T2>
{
    readonly Action<T1, T2> _listeners;

    HubEvent(Action<T1, T2> listeners) => _listeners = listeners;

    public static HubEvent<T1, T2> operator +(HubEvent<T1, T2> hubEvent, Action<T1, T2> listener) => new(hubEvent._listeners - listener + listener);
    public static HubEvent<T1, T2> operator -(HubEvent<T1, T2> hubEvent, Action<T1, T2> listener) => new(hubEvent._listeners - listener);

    public void Raise(T1 first, T2 second) => _listeners?.Invoke(first, second);
}

/// <inheritdoc cref="HubEvent"/>
public readonly struct HubEvent<T1, T2, T3>
{
    readonly Action<T1, T2, T3> _listeners;

    HubEvent(Action<T1, T2, T3> listeners) => _listeners = listeners;

    public static HubEvent<T1, T2, T3> operator +(HubEvent<T1, T2, T3> hubEvent, Action<T1, T2, T3> listener) => new(hubEvent._listeners - listener + listener);
    public static HubEvent<T1, T2, T3> operator -(HubEvent<T1, T2, T3> hubEvent, Action<T1, T2, T3> listener) => new(hubEvent._listeners - listener);

    public void Raise(T1 first, T2 second, T3 third) => _listeners?.Invoke(first, second, third);
}
