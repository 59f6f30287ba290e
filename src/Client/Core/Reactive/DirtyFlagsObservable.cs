using System;

namespace Vantro.Client.Core;

/// <summary>
/// Collects what changed in a model as bits and hands them to the listeners in one call: at the next
/// trigger, or at every mark in immediate mode.
/// </summary>
public sealed class DirtyFlagsObservable
{
    int _dirtyFlags;
    bool _enableImmediateMode;
    Action<int> _reactiveEvent;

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
    public void Subscribe(Action<int> action)
    {
        _reactiveEvent -= action;
        _reactiveEvent += action;
    }

    public void Unsubscribe(Action<int> action) => _reactiveEvent -= action;

    public void ClearSubscribers() => _reactiveEvent = null;

    public bool HasFlag(int flagValue) => (_dirtyFlags & flagValue) != 0;

    public void SetFlag(int flagValue)
    {
        _dirtyFlags |= flagValue;
        if (_enableImmediateMode)
            TriggerReactiveEvent();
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
        _reactiveEvent?.Invoke(flags);
    }
}
