using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Vantro.Client.Core;

/// <summary>
/// Collects what changed in a model as bits and hands them to the listeners in one call: at the next
/// trigger, or at every mark in immediate mode. Whoever has left isn't told, not even by a call under way, and one that fails is logged
/// and keeps the news from nobody.
/// </summary>
public sealed class DirtyFlagsObservable : IListeners
{
    public const int AllFlags = -1;

    int _dirtyFlags;
    bool _enableImmediateMode;

    // Whoever comes or goes while listeners are called changes a copy.
    List<(Action<int> Action, int Flags)>? _listeners;
    bool _areListenersCalled;

    public DirtyFlagsObservable(bool enableImmediateMode) => _enableImmediateMode = enableImmediateMode;

    public int DirtyFlags => _dirtyFlags;

    public bool EnableImmediateMode
    {
        get => _enableImmediateMode;
        set
        {
            _enableImmediateMode = value;
            if (value)
                TriggerReactiveEvent();
        }
    }

    /// <summary>A listener is held once; subscribing again moves it to the end.</summary>
    /// <param name="flags">What it wants to hear of. It gets all bits of a change that has one of these.</param>
    public void Subscribe(Action<int> action, int flags = AllFlags)
    {
        Unsubscribe(action);
        (_listeners ??= new()).Add((action, flags));
    }

    public void Unsubscribe(Action<int> action)
    {
        if (_listeners == null)
            return;
        if (_areListenersCalled)
            (_listeners, _areListenersCalled) = ([.. _listeners], false);

        for (var i = _listeners.Count - 1; i >= 0; i--)
        {
            // A widget that was bound but never shown isn't told of its end, so it can't leave by itself.
            if (_listeners[i].Action == action || _listeners[i].Action.Target is EngineObject { IsDestroyed: true })
                _listeners.RemoveAt(i);
        }
    }

    void IListeners.Leave(Delegate listener) => Unsubscribe((Action<int>)listener);

    public void ClearSubscribers() => (_listeners, _areListenersCalled) = (null, false);

    public bool HasFlag(int flagValue) => (_dirtyFlags & flagValue) != 0;

    public void SetFlag(int flagValue)
    {
        _dirtyFlags |= flagValue;
        if (_enableImmediateMode)
            TriggerReactiveEvent();
    }

    /// <summary>Marks the flag when the value is another than before.</summary>
    public void Set<T>(ref T place, T value, int flag)
    {
        if (EqualityComparer<T>.Default.Equals(place, value))
            return;
        place = value;
        SetFlag(flag);
    }

    public void RemoveFlag(int flagValue) => _dirtyFlags &= ~flagValue;

    public void ClearFlags() => _dirtyFlags = 0;

    public void TriggerReactiveEvent()
    {
        if (_dirtyFlags == 0)
            return;

        // Cleared before the call, so that a listener's own marks start a new batch.
        var flags = _dirtyFlags;
        _dirtyFlags = 0;

        var (called, wereCalled) = (_listeners, _areListenersCalled);
        _areListenersCalled = called != null;
        foreach (ref readonly var listener in CollectionsMarshal.AsSpan(called))
        {
            if ((listener.Flags & flags) == 0 || _listeners != called && !IsListening(listener.Action))
                continue;
            try
            {
                listener.Action(flags);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }

        if (_listeners == called)
            _areListenersCalled = wereCalled;
    }

    bool IsListening(Action<int> action)
    {
        foreach (ref readonly var listener in CollectionsMarshal.AsSpan(_listeners))
        {
            if (listener.Action == action)
                return true;
        }

        return false;
    }
}
