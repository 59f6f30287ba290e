/*
 * Runs the screens' share of each frame and links them to the rest of the client. The update
 * handles the back key; the late update refreshes the screens when input changes, destroys
 * dismissed ones, advances the shared ticker and closes the frame of the frame manager. Initialize
 * must have run before any of that, since it finds the canvas root, sets up the frame manager and
 * subscribes to the asset and pause notices. New asset indexes start the loading of shared
 * resources, and a coming unload of the bundles kills all screens. Static calls about frames are
 * passed on through Instance to the one UIFrameManager.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>
/// Owns every screen. It makes them from their templates, stacks them by priority, shows them, and destroys them when they
/// were hidden for good. Its frame ends after everybody else's, so that a screen can go in the middle of its own events.
/// </summary>
[ExecutionOrder(10000)]
public partial class ScreenManager : MonoSingleton<ScreenManager>, WillUnloadAllAssetBundlesListener
{
    sealed class InternalTicker(int capacity) : Ticker(capacity);

    [Stored] AssetBundleResource m_loadingScreenResource = new();
    [Stored] AssetBundleResource m_messageBoxResource = new();
    [Stored] AssetBundleResource m_autosaveSpinnerResource = new();
    [Stored] AssetBundleResource m_transientMessageResource = new();
    [Stored] AssetBundleResource m_screenSettingsResource = new();
    [Stored(Optional = true)] Sprite? m_emptySprite;
    /// <summary>
    /// The null! only quiets the compiler: the field is optional and may stay empty, which is why
    /// IsBlocked tests it before it asks IsOpen.
    /// </summary>
    [Stored(Optional = true)] GenericLoadAndShowUI m_blockingSpinner = null!;
    [Stored(Optional = true)] RectTransform? m_canvasRoot;
    [Stored(Optional = true)] CanvasScaler? m_canvasRootScaler;
    [Stored(Optional = true)] Camera? _mainUICamera;
    [Stored(Optional = true)] Image _fadeToBlackImage = null!;
    [Stored] UIFrameManager _frameManager = new();

    // The widgets keep the first one for good, so the next manager goes on with it.
    static readonly InternalTicker _refreshTicker = new(100);
    readonly List<CanvasController> _screens = new();
    readonly List<CanvasController> _dismissed = new();
    EventSystem? _eventSystem;
    CanvasController? _loadingScreen;
    object? _dismissedContext;
    int _lastKillFrame = -1;
    /// <summary>
    /// Starts as true without BackButtonToggledEvent, so a listener has to read BackButtonEnabled
    /// once to learn the first state.
    /// </summary>
    bool _backButtonEnabledInternal = true;

    /// <summary>
    /// These accessors go straight to Instance, without the Initialized test that IsBlocked and
    /// MainUICamera make, so call them only once the manager exists.
    /// </summary>
    public static AssetBundleResource LoadingScreenResource => Instance.m_loadingScreenResource;
    public static AssetBundleResource MessageBoxResource => Instance.m_messageBoxResource;
    public static AssetBundleResource AutosaveSpinnerResource => Instance.m_autosaveSpinnerResource;
    public static AssetBundleResource TransientMessageResource => Instance.m_transientMessageResource;
    public static AssetBundleResource ScreenSettingsResource => Instance.m_screenSettingsResource;
    public static Sprite? EmptySprite => Instance.m_emptySprite;

    /// <summary>The sign of <see cref="Await"/> lies over everything, and takes the back key first.</summary>
    public static bool IsBlocked => Initialized && Instance.m_blockingSpinner != null && Instance.m_blockingSpinner.IsOpen();

    /// <summary>Draws all screens. Null before the first scene is there.</summary>
    public static Camera? MainUICamera => Initialized ? Instance._mainUICamera : null;

    public static int ScreenCount => Instance._screens.Count;

    /// <summary>Advances everything that moves by itself, once a frame after all updates.</summary>
    public ITicker RefreshTicker => _refreshTicker;

    public bool IsSideFrameAllowed => _frameManager.IsSideFrameAllowed();

    /// <summary>Whether the back key and the back buttons work.</summary>
    public bool BackButtonEnabled
    {
        get => _backButtonEnabledInternal;
        set
        {
            // Goes out with every assignment, even of the same value, and before the field
            // changes: a handler should use the value it is handed, because the property still
            // returns the old one.
            BackButtonToggledEvent.Raise(value);
            _backButtonEnabledInternal = value;
        }
    }

    protected override void Initialize()
    {
        // A root set in the scene wins. The search by name leaves null when there is no such
        // object or its transform is no RectTransform.
        if (m_canvasRoot == null)
            m_canvasRoot = SceneObject.Find("CanvasRoot")?.Transform as RectTransform;
        if (m_canvasRootScaler != null)
            _canvasRootOriginalReferenceResolution = m_canvasRootScaler.ReferenceResolution;

        _previousOrientation = Orientation;
        _eventSystem = GetComponentInChildren<EventSystem>(true);
        Widget.InitializeRefreshTicker(_refreshTicker);
        AssetLookupManager.DidRegisterAssetIndexes += OnDidRegisterAssetIndexes;
        LifecycleManagerEvents.ApplicationPauseEvent += OnApplicationPause;
        AssetBundleManager.AddWillUnloadAllAssetBundlesListener(this);
        // Has to follow the search for the root above, because the frame manager is given whatever
        // m_canvasRoot holds now.
        _frameManager.Initialize(m_canvasRoot);
        _frameManager.Enable();
        HideSideFrame();
    }

    protected override void OnDestroyed()
    {
        _frameManager.Disable();
        AssetBundleManager.RemoveWillUnloadAllAssetBundlesListener(this);
        // Handlers in static events would otherwise outlive this manager and be called for the
        // next one.
        ClearInternalStaticEvents();
        _waiting = null;
        // Stops the routine that OnDidRegisterAssetIndexes started, so that it doesn't go on
        // loading for a destroyed manager.
        this.SafeStopCoroutine(ref _screenSettingsLoadRoutine);
    }

    protected override void OnApplicationPrepareReload() => Hub.FrameSectionManager.TriggerCloseFrameSection();

    protected override void OnUpdate()
    {
        // The order matters, as && stops at the first false. Hub.Initialized guards the calls on
        // Hub behind it, and CloseLast stands after the tests for dialogs and the spinner because
        // it acts and doesn't just ask. Only when it returns false does the key get as far as the
        // section. With a screen to close, one press closes that screen and the section stays; the
        // next press may then leave the section. The tutorial test comes last, so here it holds
        // back only the section's step.
        if (_backButtonEnabledInternal && Hub.Initialized && AssetBundleManager.Initialized && !Hub.ErrorDialogMan.IsDialogDisplayed
            && Keyboard.WentDown(Key.Escape) && !IsBlocked && !IsDialogShowing && Hub.SectionManager.InBackButtonExitSection()
            && !CloseLast(null) && !TutorialManager.IsBlockingInput)
            Hub.SectionManager.BackButtonPressed();
    }

    protected override void OnLateUpdate()
    {
        UpdateOrientation();
        // The pattern is false for null too, so nothing is refreshed while there are no input
        // types. The loop runs over a copy, because a screen that opens or closes another in
        // RefreshAppearance would change _screens and break the enumeration.
        if (InputTypes is { IsPlayerInputChanged: true })
            foreach (var screen in _screens.ToArray())
                screen.RefreshAppearance();

        // Comes before the tick, so that what is dismissed has been dealt with when the ticker
        // calls its subscribers.
        DestroyDismissed();
        _refreshTicker.Tick(Clock.Delta);
        // Checked every frame: whoever switches the camera's object off gets it back at the next
        // late update, so screens can't be hidden that way.
        if (_mainUICamera != null && !_mainUICamera.SceneObject.ActiveSelf)
            _mainUICamera.SceneObject.SetActive(true);
        _frameManager.EndFrame();
        UndrawnWidgets.Look();
    }

    /// <summary>The point of the screen in the plane of an element.</summary>
    public static Vector3 UIScreenToWorld(RectTransform targetRect, Vector2 widgetPosition) => new(widgetPosition, targetRect.Position.Z);

    public static void UpdateControllerFrame(CanvasController controller, UIFrame frame) => Instance._frameManager.UpdateControllerFrame(controller, frame);

    /// <summary>In shares of the display.</summary>
    public static Rect GetUiFrameViewport(UIFrame frame) => Instance._frameManager.GetFrame(frame).Viewport;

    public static bool IsInFrame(Transform target, UIFrame frame) => Instance._frameManager.IsInFrame(target, frame);

    public static bool IsScreenPositionOverUiFrame(Vector2 screenPosition, UIFrame frame) => Instance._frameManager.IsScreenPositionOverFrame(screenPosition, frame);

    public static void ShowSideFrame() => Instance._frameManager.ShowSideFrame();

    public static void HideSideFrame() => Instance._frameManager.HideSideFrame();

    /// <summary>
    /// The notice comes before the unloading, so the screens go while the assets they show are
    /// still there.
    /// </summary>
    void WillUnloadAllAssetBundlesListener.OnWillUnloadAllAssetBundles() => KillAll();

    void OnDidRegisterAssetIndexes()
    {
        // Runs again with each registration of indexes, not just the first. A resource that is not
        // configured is skipped.
        foreach (var resource in new[] { m_messageBoxResource, m_transientMessageResource })
            if (!resource.IsEmpty)
                resource.Load<SceneObject>(SceneObject);
        // The handle is kept in the field so that OnDestroyed can stop the routine.
        this.SafeStartCoroutine(LoadScreenSettings(), ref _screenSettingsLoadRoutine);
    }
}
