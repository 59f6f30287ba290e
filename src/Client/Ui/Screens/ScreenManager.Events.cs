using System;
using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>What all screens tell. A handler is held once; adding it again moves it to the end.</summary>
public partial class ScreenManager
{
    static Action<CanvasController> _canvasInstantiatedEventDelegates;
    static Action<CanvasController> _aboutToShowEventDelegates;
    static Action<CanvasController> _didShowEventDelegates;
    static Action<CanvasController> _aboutToHideEventDelegates;
    static Action<CanvasController> _didHideEventDelegates;
    static Action<CanvasController> _aboutToDestroyCanvasEventDelegates;
    static Action<bool> _backButtonToggledEventDelegates;
    static readonly List<Action<ScreenOrientation>> _screenOrientationChangedDelegates = new();

    public static event Action<CanvasController> CanvasInstantiatedEvent
    {
        add => _canvasInstantiatedEventDelegates = _canvasInstantiatedEventDelegates - value + value;
        remove => _canvasInstantiatedEventDelegates -= value;
    }

    public static event Action<CanvasController> AboutToShowEvent
    {
        add => _aboutToShowEventDelegates = _aboutToShowEventDelegates - value + value;
        remove => _aboutToShowEventDelegates -= value;
    }

    public static event Action<CanvasController> DidShowEvent
    {
        add => _didShowEventDelegates = _didShowEventDelegates - value + value;
        remove => _didShowEventDelegates -= value;
    }

    public static event Action<CanvasController> AboutToHideEvent
    {
        add => _aboutToHideEventDelegates = _aboutToHideEventDelegates - value + value;
        remove => _aboutToHideEventDelegates -= value;
    }

    public static event Action<CanvasController> DidHideEvent
    {
        add => _didHideEventDelegates = _didHideEventDelegates - value + value;
        remove => _didHideEventDelegates -= value;
    }

    /// <summary>The last moment to let go of a screen.</summary>
    public static event Action<CanvasController> AboutToDestroyCanvasEvent
    {
        add => _aboutToDestroyCanvasEventDelegates = _aboutToDestroyCanvasEventDelegates - value + value;
        remove => _aboutToDestroyCanvasEventDelegates -= value;
    }

    public static event Action<bool> BackButtonToggledEvent
    {
        add => _backButtonToggledEventDelegates = _backButtonToggledEventDelegates - value + value;
        remove => _backButtonToggledEventDelegates -= value;
    }

    /// <summary>The newest handler hears of it first. Static functions are dropped.</summary>
    public static event Action<ScreenOrientation> ScreenOrientationChangedEvent
    {
        add
        {
            _screenOrientationChangedDelegates.Remove(value);
            _screenOrientationChangedDelegates.Add(value);
        }
        remove => _screenOrientationChangedDelegates.Remove(value);
    }

    public static void TriggerDidInstantiateEvent(CanvasController controller)
    {
        if (controller != null)
            _canvasInstantiatedEventDelegates?.Invoke(controller);
    }

    static void TellOrientation(ScreenOrientation orientation)
    {
        for (var i = _screenOrientationChangedDelegates.Count - 1; i >= 0; i = Math.Min(i, _screenOrientationChangedDelegates.Count) - 1)
        {
            if (_screenOrientationChangedDelegates[i].Target == null)
                _screenOrientationChangedDelegates.RemoveAt(i);
            else
                _screenOrientationChangedDelegates[i](orientation);
        }
    }

    static void ClearInternalStaticEvents()
    {
        _canvasInstantiatedEventDelegates = _aboutToShowEventDelegates = _didShowEventDelegates = null;
        _aboutToHideEventDelegates = _didHideEventDelegates = _aboutToDestroyCanvasEventDelegates = null;
        _backButtonToggledEventDelegates = null;
        _screenOrientationChangedDelegates.Clear();
    }
}
