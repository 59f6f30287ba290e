using System;
using System.Collections.Generic;
using Vantro.Engine;
using Vantro.OrvexServer.Events;

namespace Vantro.Client.UI;

/// <summary>What all screens tell. A handler is held once; adding it again moves it to the end.</summary>
public partial class ScreenManager
{
    static readonly List<Action<ScreenOrientation>> _screenOrientationChangedDelegates = new();

    public static HubEvent<CanvasController> CanvasInstantiatedEvent;
    public static HubEvent<CanvasController> AboutToShowEvent;
    public static HubEvent<CanvasController> DidShowEvent;
    public static HubEvent<CanvasController> AboutToHideEvent;
    public static HubEvent<CanvasController> DidHideEvent;

    /// <summary>The last moment to let go of a screen.</summary>
    public static HubEvent<CanvasController> AboutToDestroyCanvasEvent;
    public static HubEvent<bool> BackButtonToggledEvent;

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
            CanvasInstantiatedEvent.Raise(controller);
    }

    static void TellOrientation(ScreenOrientation orientation)
    {
        for (var i = _screenOrientationChangedDelegates.Count - 1; i >= 0; i = Math.Min(i, _screenOrientationChangedDelegates.Count) - 1)
        {
            if (_screenOrientationChangedDelegates[i].Target == null)
                _screenOrientationChangedDelegates.RemoveAt(i);
            else
                _screenOrientationChangedDelegates[i].Raise(orientation);
        }
    }

    /// <summary>What lies open over the place where the player is. The back button closes the last of them that is open before it asks whether to leave.</summary>
    public static List<Func<bool>> ClosingOnBack { get; } = [];

    static void ClearInternalStaticEvents()
    {
        ClosingOnBack.Clear();
        CanvasInstantiatedEvent = default;
        AboutToShowEvent = default;
        DidShowEvent = default;
        AboutToHideEvent = default;
        DidHideEvent = default;
        AboutToDestroyCanvasEvent = default;
        BackButtonToggledEvent = default;
        _screenOrientationChangedDelegates.Clear();
    }
}
