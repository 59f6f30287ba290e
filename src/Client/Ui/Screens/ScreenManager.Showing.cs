/*
 * Creates screens from templates, orders them within sorting layers, and takes them down again.
 * The Show overloads and PreInstantiate copy a template and end in ShowInstance, which subscribes
 * to the controller's events, places the canvas, binds the context and adds the screen to
 * _screens. When a screen has hidden, OnDidHide either switches it off for later use or moves it
 * from _screens to _dismissed, according to ShouldDestroyOnHide. DestroyDismissed then destroys
 * what has gathered there, so hiding and destroying are separate steps.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>How screens come, stand above each other, and go.</summary>
public partial class ScreenManager
{
    const int nextCanvasSortOrderDelta = 10;

    /// <summary>
    /// The name of each priority is also the name of its sorting layer, so renaming a member of
    /// UIPriority changes the layer its screens are put on. Two members of equal value would make
    /// ToDictionary throw.
    /// </summary>
    static readonly Dictionary<int, string> UIPriorityStaticList = Enum.GetValues<UIPriority>().ToDictionary(static p => (int)p, static p => p.ToString());

    public static CanvasController? LoadingCanvas => Instance._loadingScreen;
    /// <summary>
    /// Tells that a loading screen exists, even while it is still coming or going;
    /// IsLoadingTransition tells those phases apart.
    /// </summary>
    public static bool IsLoadingVisible => LoadingCanvas != null;
    public static bool IsLoadingTransition => LoadingCanvas != null && LoadingCanvas.InTransition;

    public static bool IsDialogShowing => GetTopCanvas(UIPriority.Dialog, true) != null || GetTopCanvas(UIPriority.Error, true) != null;

    public static CanvasController? Show(SceneObject template) => Show(template, UIPriority.Default);

    public static CanvasController? Show(SceneObject template, UIPriority desiredPriority) =>
        Show(template, null, desiredPriority, false, 0, UIFrame.Main);

    public static CanvasController? Show(SceneObject template, object? dataContext, UIPriority desiredPriority, bool instant, int entryPoint, UIFrame frame) =>
        Instance.ShowInstance(MakeInstance(template), dataContext, desiredPriority, entryPoint, instant, false, frame);

    /// <summary>Makes a screen ready that somebody will show later.</summary>
    public static CanvasController? PreInstantiate(SceneObject template, UIPriority desiredPriority, UIFrame frame) =>
        Instance.ShowInstance(MakeInstance(template), null, desiredPriority, 0, false, true, frame);

    public static CanvasController? Show(AssetBundleResource resource) => Show(resource, null, UIPriority.Default, UIFrame.Main);

    public static CanvasController? Show(AssetBundleResource resource, UIPriority desiredPriority, UIFrame frame) => Show(resource, null, desiredPriority, frame);

    /// <summary>Null when the resource isn't a loaded screen.</summary>
    public static CanvasController? Show(AssetBundleResource resource, object? dataContext, UIPriority desiredPriority, UIFrame frame)
    {
        if (resource.IsEmpty)
            Debug.LogError($"[CanvasController::Show, Resource is empty: {resource.ResourcePath}");
        else if (!resource.IsLoaded)
            Debug.LogError($"[CanvasController::Show, Resource is not loaded: {resource.ResourcePath}");
        else if (resource.LoadedResource is not SceneObject template)
            Debug.LogError($"[SCREEN MANAGER] Invalid resource, not a gameObject: {resource.ResourcePath}");
        else
            return Instance.ShowInstance(MakeInactiveInstance(template), dataContext, desiredPriority, 0, false, false, frame);
        return null;
    }

    public static void ShowLoading() => ShowLoading(LoadingScreenResource);

    /// <summary>There is one loading screen at a time.</summary>
    public static void ShowLoading(AssetBundleResource resource)
    {
        // A second request while a loading screen exists is dropped, so _loadingScreen isn't
        // overwritten and HideLoading still reaches the first one.
        if (IsLoadingVisible || resource.IsEmpty)
            return;

        if (resource.LoadedResource is SceneObject template)
            Instance.ShowInstance(MakeInactiveInstance(template), null, UIPriority.Loading, 0, false, false, UIFrame.Main);
        else
            Debug.LogError("[SCREEN MANAGER] Invalid resource!");
    }

    public static void HideLoading()
    {
        if (LoadingCanvas != null)
            DismissModal(LoadingCanvas);
    }

    /// <summary>Above what its layer shows; the layer stays the same.</summary>
    public static void MoveOnTop(CanvasController controller, UIPriority sortingLayer)
    {
        // If the highest visible order in the layer is 20, the screen gets 30; with nothing
        // visible there it gets 10. A screen that is already on top keeps its order, so repeated
        // calls don't push it ever higher.
        var top = GetTopCanvas(sortingLayer, true);
        if (top != controller)
            OverrideSortingOrder(controller, (top == null ? 0 : top.sortingOrder) + nextCanvasSortOrderDelta);
    }

    public static void OverrideSortingOrder(CanvasController controller, int sortingOrder) => controller.CachedCanvas.SortingOrder = sortingOrder;

    /// <summary>Hides a screen for good.</summary>
    public static void DismissModal(CanvasController modalInstance)
    {
        // Must be set before Hide, because OnDidHide reads it to choose between destroying the
        // screen and switching it off.
        modalInstance.ShouldDestroyOnHide = true;
        modalInstance.Hide();
    }

    public static void DismissModal(SceneObject instance)
    {
        // Leaves ShouldDestroyOnHide as it is, so a screen without that flag is only switched off.
        // An object without a controller is ignored.
        if (instance.GetComponent<CanvasController>() is { } controller)
            controller.Hide();
    }

    public static void Destroy(CanvasController? controller)
    {
        if (controller != null)
            controller.Destroy();
    }

    /// <summary>Closes all popups: what they are about is over.</summary>
    public static void HideDialogs()
    {
        var layer = UIPriorityStaticList[(int)UIPriority.Dialog];
        // ToList takes a copy, since hiding can lead to OnDidHide, which removes from _screens and
        // would break the loop.
        foreach (var screen in Instance._screens.Where(screen => screen != null && screen.Visible && screen.sortingLayerName == layer).ToList())
            screen.Hide();
        MessageBox.CloseAllImmediately();
    }

    /// <summary>Ends a screen that can't be hidden any more.</summary>
    public void ForceDismiss(CanvasController controller)
    {
        if (controller == null)
            return;

        // Skips Hide and its events: searches no longer find the screen, and the next
        // DestroyDismissed ends it.
        _screens.Remove(controller);
        _dismissed.Add(controller);
    }

    public static void CacheInstance(CanvasController controller)
    {
        if (controller == null)
            return;

        // Hides first and lets go of the context afterwards, so that hiding begins while the
        // screen still has its data.
        controller.Hide();
        controller.ReleaseDataContext();
    }

    /// <summary>Takes over a screen that stands in a scene.</summary>
    public static void Register(CanvasController desiredInstance)
    {
        if (Instance._screens.Contains(desiredInstance))
            return;

        // Show makes a copy, and that copy joins _screens; the one in the scene is merely switched
        // off.
        Show(desiredInstance.SceneObject);
        desiredInstance.SceneObject.SetActive(false);
    }

    public static CanvasController? GetTopCanvas(bool visibleOnly) => GetTopCanvas(UIPriority.Default, visibleOnly);

    /// <summary>The one in front; of equals the older.</summary>
    public static CanvasController? GetTopCanvas(UIPriority priority, bool visibleOnly)
    {
        CanvasController? top = null;
        var layer = UIPriorityStaticList[(int)priority];
        foreach (var screen in Instance._screens)
            if (screen != null && (!visibleOnly || screen.Visible) && screen.sortingLayerName == layer && (top == null || screen.sortingOrder > top.sortingOrder))
                top = screen;
        return top;
    }

    public static CanvasController? FindCanvasInstance(SceneObject? template) => FindCanvasInstance(template == null ? "" : template.Name);

    public static CanvasController? FindCanvasInstance(string instanceName) =>
        string.IsNullOrEmpty(instanceName) ? null : Instance._screens.Find(screen => screen != null && screen.SceneObject.Name == instanceName);

    public static bool IsInstanceRegistered(SceneObject instance) => Instance._screens.Exists(screen => screen != null && screen.SceneObject == instance);

    public object? GetLastDismissedContext() => _dismissedContext;

    /// <summary>Ends every screen. Once a frame is enough.</summary>
    public void KillAll()
    {
        if (_lastKillFrame == Clock.Frame)
            return;

        _lastKillFrame = Clock.Frame;
        // Works on a copy because destroying a screen may change _screens. The list is cleared
        // afterwards for whatever is left in it.
        foreach (var screen in _screens.ToArray())
            Destroy(screen);
        _screens.Clear();
    }

    static SceneObject MakeInstance(SceneObject template)
    {
        var instance = Instantiate(template, Instance.m_canvasRoot);
        // FindCanvasInstance searches by the template's name, so the copy must bear exactly that
        // name.
        instance.Name = template.Name;
        return instance;
    }

    /// <summary>Makes a sleeping copy, which meets its context before its first hook runs.</summary>
    static SceneObject MakeInactiveInstance(SceneObject template)
    {
        // Switches off the template itself, and it stays off. The copy inherits that state, and
        // ShowInstance wakes only the copy.
        template.SetActive(false);
        return Instantiate(template, Instance.m_canvasRoot);
    }

    CanvasController? ShowInstance(SceneObject instance, object? dataContext, UIPriority priority, int entryPoint, bool instant, bool preInstantiateOnly, UIFrame frame)
    {
        // Copies from MakeInstance may arrive active; they sleep until they are placed and bound.
        instance.SetActive(false);
        var controller = instance.GetComponent<CanvasController>();
        if (controller == null)
        {
            Debug.LogException($"UI configuration error: Missing UI controller on {instance.Name}.");
            // The copy is of no use without a controller, so it is destroyed before it reaches
            // _screens, and callers get null.
            instance.DestroyWithAssets();
            return null;
        }

        if (priority == UIPriority.Loading)
            _loadingScreen = controller;

        // Subscribed before Show below, so that no event of this showing is missed.
        controller.AboutToShowEvent += OnAboutToShow;
        controller.DidShowEvent += OnDidShow;
        controller.AboutToHideEvent += OnAboutToHide;
        controller.DidHideEvent += OnDidHide;

        instance.Transform.SetParent(m_canvasRoot, false);
        instance.Transform.SiblingIndex = int.MaxValue;
        var canvas = controller.CachedCanvas;
        var layer = UIPriorityStaticList[(int)priority];
        // Reckoned before the screen joins _screens, so it doesn't count itself.
        canvas.SortingOrder = NextSortingIndex(layer);
        canvas.SortingLayer = layer;
        ResetRect(canvas.UiTransform!);
        if (!controller.IgnoreSafeArea)
            ApplySafeArea(controller);

        if (!preInstantiateOnly)
        {
            // The context comes before activation, so hooks that run on waking find their data.
            controller.BindDataContext(null, dataContext);
            instance.SetActive(true);
        }

        canvas.OverrideSorting = frame != UIFrame.Side;
        // Joins the list before Show, so handlers of the show events can already find the screen
        // through the searches here.
        _screens.Add(controller);
        if (!preInstantiateOnly)
            controller.Show(entryPoint, instant);
        return controller;
    }

    int NextSortingIndex(string layer)
    {
        // With orders 0 and 10 in the layer the result is 20; in an empty layer it is 0. Hidden
        // screens count too, so one that returns doesn't share its place with a newer one.
        var next = 0;
        foreach (var screen in _screens)
            if (screen != null && screen.sortingLayerName == layer && screen.sortingOrder >= next)
                next = screen.sortingOrder + nextCanvasSortOrderDelta;
        return next;
    }

    internal static void ResetRect(RectTransform rect)
    {
        rect.LocalScale = Vector3.One;
        // Anchors from 0 to 1 with no size of its own make the rect fill its parent.
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
        rect.Pivot = new Vector2(0.5f);
        rect.AnchoredPosition = rect.SizeDelta = Vector2.Zero;
    }

    void OnAboutToShow(IVisibilityHandler screen, object? context) => AboutToShowEvent.Raise((CanvasController)screen);
    void OnDidShow(IVisibilityHandler screen, object? context) => DidShowEvent.Raise((CanvasController)screen);
    void OnAboutToHide(IVisibilityHandler screen, object? context) => AboutToHideEvent.Raise((CanvasController)screen);

    void OnDidHide(IVisibilityHandler sender, object? context)
    {
        var screen = (CanvasController)sender;
        _dismissedContext = context;
        // A screen may hand back the control that should have the keyboard after it; other
        // contexts are only kept for GetLastDismissedContext.
        if (context is Selectable control && control != null)
            SetFocus(control.SceneObject);

        // Raised while the screen is still active and in _screens, so handlers can look it up.
        DidHideEvent.Raise(screen);
        if (!screen.ShouldDestroyOnHide)
            screen.SceneObject.SetActive(false);
        else if (_screens.Remove(screen) || !_dismissed.Contains(screen))
            _dismissed.Add(screen);
    }

    void DestroyDismissed()
    {
        if (_dismissed.Count == 0)
            return;

        // Copied and cleared first: a handler below may dismiss another screen, which then waits
        // for the next call and doesn't disturb this loop.
        var dismissed = _dismissed.ToArray();
        _dismissed.Clear();
        foreach (var screen in dismissed)
        {
            // A screen may have been destroyed by other means while it waited.
            if (screen == null)
                continue;
            AboutToDestroyCanvasEvent.Raise(screen);
            // At once: its assets may go with the event, and this frame is still to be drawn.
            DestroyNow(screen.SceneObject);
        }
    }
}
