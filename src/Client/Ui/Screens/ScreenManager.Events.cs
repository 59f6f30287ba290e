using System;

namespace Vantro.Client.UI;

/// <summary>What all screens tell. A handler is held once; adding it again moves it to the end.</summary>
public partial class ScreenManager
{
    public static HubEvent<CanvasController> CanvasInstantiatedEvent;
    public static HubEvent<CanvasController> AboutToShowEvent;
    public static HubEvent<CanvasController> DidShowEvent;
    public static HubEvent<CanvasController> AboutToHideEvent;
    public static HubEvent<CanvasController> DidHideEvent;

    /// <summary>The last moment to let go of a screen.</summary>
    public static HubEvent<CanvasController> AboutToDestroyCanvasEvent;
    public static HubEvent<bool> BackButtonToggledEvent;

    /// <summary>Who joined last hears of it first.</summary>
    public static HubEvent<ScreenOrientation> ScreenOrientationChangedEvent;

    public static void TriggerDidInstantiateEvent(CanvasController controller)
    {
        if (controller != null)
            CanvasInstantiatedEvent.Raise(controller);
    }

    /// <summary>
    /// What lies open over the place where the player is joins when it opens. The way back closes the last one before it leads on. False says that nothing was open.
    /// </summary>
    public static News<Func<bool>> ClosingOnBack;

    /// <param name="screen">Null for all screens.</param>
    /// <returns>False when nothing was open there.</returns>
    public static bool CloseLast(CanvasController? screen) => Array.FindLastIndex(ClosingOnBack.Present, close =>
        (screen == null || close.Target is Component part && part.Transform.IsChildOf(screen.Transform)) && close()) >= 0;

    static void ClearInternalStaticEvents()
    {
        ClosingOnBack = default;
        CanvasInstantiatedEvent = default;
        AboutToShowEvent = default;
        DidShowEvent = default;
        AboutToHideEvent = default;
        DidHideEvent = default;
        AboutToDestroyCanvasEvent = default;
        BackButtonToggledEvent = default;
        ScreenOrientationChangedEvent = default;
    }
}
