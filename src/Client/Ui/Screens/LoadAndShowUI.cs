/*
 * Leads one screen from its template to its end through _currentState, which each public call
 * checks first. LoadAndShow picks the way: it starts a load, leaves a wish with a running one, or
 * shows at once. OnAsyncUILoaded takes the template and calls Show, which reuses _controller or
 * has Spawn make one through ScreenManager. Adopt then joins the screen's events, so the state
 * also follows hides that others begin. LetGo undoes this and returns the state to Loaded or
 * NotLoaded.
 */
using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

/// <summary>
/// Opens a screen for a feature: loads its template, makes and shows it, and knows how far that is. A show that comes too
/// early waits for the template; a hide takes it back.
/// </summary>
public abstract class LoadAndShowUI<T> : Behaviour, ILoadAndShowUI, ISceneComponent
{
    public delegate void CanvasControllerEvent(CanvasController controller);
    public delegate void LoadAndShowUIEvent(LoadAndShowUI<T> loader);
    public delegate void OnLoadedAndShownEvent();

    /// <summary>
    /// Show passes from Loaded, Hidden and Hiding, so a screen that is closing can be turned round.
    /// Hide passes from Loaded, Showing and Shown, and in Loading takes back the wish to show.
    /// </summary>
    enum InternalState
    {
        NotLoaded, Loading, Loaded, Showing, Shown, Hidden, Hiding
    }

    [Stored] AssetBundleResource _resource = new();
    [Stored] bool _loadOnStart;
    [Stored] bool _showAfterLoad;
    [Stored] UIPriority _priority;
    [Stored] bool _overrideSorting;
    [Stored] int _sortingOrder;
    [Stored] UIFrame _frame = UIFrame.Main;

    [AllowNull] CanvasController _controller;
    [AllowNull] T _context;
    HeardNews _heard;
    InternalState _currentState;
    /// <summary>
    /// The wish for the load at hand, while _showAfterLoad is the stored setting that Load copies
    /// into it.
    /// </summary>
    bool _currentShowAfterLoad;
    bool _currentShowInstantAfterLoad;
    /// <summary>
    /// Makes Spawn create the next screen hidden. Spawn uses it up, and a LoadAndShow during the
    /// load clears it.
    /// </summary>
    bool _preInstantiate;
    bool _hasFailLoad;

    Routine? _loadingRoutine;
    SceneObject? _prefabTemplate;
    SceneObject? _loaderReference;

    public News<CanvasControllerEvent> OnHidden;
    public News<OnLoadedAndShownEvent> OnLoadedAndShown;
    public News<CanvasControllerEvent> DidLoadCanvas;
    public News<LoadAndShowUIEvent> DidLoadScreen;

    public CanvasController Controller => _controller;
    public AssetBundleResource Resource => _resource;
    public bool ShowAfterLoad => _showAfterLoad;
    public bool HasFailedLoad => _hasFailLoad;
    /// <summary>
    /// Also true when a screen exists although its resource is no longer loaded.
    /// </summary>
    public bool IsLoaded => _resource is { IsLoaded: true } || _controller != null;
    public bool InProgress => _currentState is InternalState.Loading or InternalState.Showing or InternalState.Hiding;
    public bool IsShownOrShowing => _currentState is InternalState.Showing or InternalState.Shown;
    public virtual UIFrame UIFrame => _frame;
    static UIManager Popups => UIManager.Instance;
    protected static SectionManager Sections => Hub.SectionManager;

    /// <summary>Reaches an open screen at once.</summary>
    [AllowNull]
    public T Context
    {
        get => _context;
        set
        {
            // Without a screen the value is just kept, and Show or Spawn passes it on later.
            _context = value;
            if (_controller == null)
                return;
            if (value is null)
                _controller.ReleaseDataContext();
            else
                _controller.BindDataContext(null, value);
        }
    }

    protected override void OnStarted()
    {
        // "|=" because LoadAndShow may have been called before the start, and its wish must
        // outlast a setting of false.
        _currentShowAfterLoad |= _showAfterLoad;
        // Joined before Load, so that a failure of that load is heard.
        _resource.DidFailLoadEvent += OnDidFailLoad;
        if (_loadOnStart)
            Load();
    }

    protected override void OnDestroyed()
    {
        _prefabTemplate = null;
        KillController();
    }

    public bool IsOpen() => _controller != null && _controller.Visible;

    public void Load()
    {
        _currentShowAfterLoad = _showAfterLoad;
        StartLoad();
    }

    /// <summary>Loads the screen and makes it, hidden, so that it can come at once later.</summary>
    public void PreInstantiate()
    {
        if (_currentState != InternalState.NotLoaded)
            return;

        _preInstantiate = true;
        Load();
    }

    public void LoadAndShowWithContext(T? dataContext)
    {
        // The context comes first, as LoadAndShow may make the screen before it returns.
        Context = dataContext;
        LoadAndShow();
    }

    /// <summary>
    /// A context of another type becomes the default: a loader for strings that is given the number
    /// 5 gets null, and InitializeContext may then make one.
    /// </summary>
    void ILoadAndShowUI.LoadAndShowWithContext(object? dataContext) => LoadAndShowWithContext(dataContext is T context ? context : default);

    public virtual void LoadAndShow() => LoadAndShow(0, false);
    public virtual void LoadAndShow(int entryPoint) => LoadAndShow(entryPoint, false);
    public virtual void LoadAndShow(bool instant) => LoadAndShow(0, instant);

    /// <summary>The entry point counts only when the template is there already.</summary>
    public virtual void LoadAndShow(int entryPoint, bool instant)
    {
        // The state still says Loading although the template has arrived, because the routine
        // hasn't called back yet.
        if (_currentState == InternalState.Loading && _resource is { IsLoaded: true, LoadedResource: SceneObject template })
        {
            // The routine would hand it over later in this frame, but whoever goes on now counts on the screen.
            StopRoutine(_loadingRoutine);
            // Does the routine's work now; it was stopped so that this can't happen twice. The
            // state is then no longer Loading, and the call goes on below: a screen made ahead is
            // Hidden and gets shown, one that is Showing already is left alone by Show.
            OnAsyncUILoaded(template);
        }

        if (_currentState == InternalState.Loading)
        {
            // The screen may have been on its way only to be made ahead.
            (_currentShowAfterLoad, _preInstantiate) = (true, false);
        }
        else if (_currentState != InternalState.NotLoaded)
        {
            Show(entryPoint, instant, UIFrame.Main);
        }
        else if (_resource is { IsLoaded: true, IsLoading: false } || _controller != null)
        {
            // The template or the screen is there without a load by this loader. Show refuses
            // NotLoaded, so the state has to move first.
            _currentState = InternalState.Loaded;
            Show(instant);
        }
        else
        {
            // Both wishes are stored before the load starts, as OnAsyncUILoaded reads them.
            _currentShowInstantAfterLoad = instant;
            _currentShowAfterLoad = true;
            StartLoad();
        }
    }

    public void Show() => Show(0, false, UIFrame.Main);
    public void Show(int entryPoint) => Show(entryPoint, false, UIFrame.Main);
    public void Show(bool showInstantly) => Show(0, showInstantly, UIFrame.Main);

    /// <param name="frame">The loader's own frame counts.</param>
    public void Show(int entryPoint, bool showInstantly, UIFrame frame)
    {
        if (_currentState is InternalState.NotLoaded or InternalState.Showing or InternalState.Shown)
            return;

        if (_currentState == InternalState.Loading)
        {
            Debug.LogError($"LoadAndShowUI: Cannot Show - Resource \"{_resource.ResourcePath}\" Not yet Loaded", this);
            return;
        }

        // Set before any foreign code runs: a Show called from InitializeContext or by a listener
        // ends at the check above instead of making a second screen.
        _currentState = InternalState.Showing;
        if (_context is null)
            InitializeContext();

        if (_controller != null)
        {
            _controller.SceneObject.SetActive(true);
            // Bound before the show, so that listeners to AboutToShowEvent already get this
            // context.
            if (_context is not null)
                _controller.BindDataContext(null, _context);
            _controller.Show(entryPoint, showInstantly);
        }
        else if (!Spawn(entryPoint, showInstantly))
        {
            return;
        }

        OnLoadedAndShown.RaiseBy(static listener => listener());
    }

    public void Hide()
    {
        if (_currentState is InternalState.NotLoaded or InternalState.Hidden or InternalState.Hiding)
            return;

        if (_currentState == InternalState.Loading)
        {
            // The load itself goes on; the template arrives, the state becomes Loaded and a later
            // show needs no wait.
            _currentShowAfterLoad = false;
            return;
        }

        // Spawn looks for this state. A hide that comes while ScreenManager.Show is still running
        // finds no _controller here, and Spawn carries it out afterwards.
        _currentState = InternalState.Hiding;
        if (_controller != null)
        {
            _controller.Hide();
            return;
        }

        _controller = ScreenManager.FindCanvasInstance(_prefabTemplate);
        if (_controller != null)
            Adopt(_controller);
    }

    /// <summary>A screen that was to come as soon as its template is there doesn't come any more.</summary>
    public void KillController()
    {
        if (_controller == null)
        {
            _currentShowAfterLoad = false;
            return;
        }

        ScreenManager.Destroy(_controller);
        // If the destruction was announced, OnAboutToDestroyCanvas has called this already; a
        // second run finds the fields null.
        LetGo();
    }

    public virtual void ClearInternalState()
    {
        _heard.Forget();
        KillController();
        // KillController returns early without a screen, which would leave the tracker object of a
        // load behind.
        LetGo();
        _prefabTemplate = null;
        _context = default;
        _resource.Release(true);
        // Taken off after the release, so if that raises the event, OnReleaseResourceEvent can
        // still stop a running load.
        _resource.WillReleaseResourceEvent -= OnReleaseResourceEvent;

        // Comes last, because LetGo may have set Loaded.
        _currentState = InternalState.NotLoaded;
    }

    /// <summary>Called in <see cref="InitializeContext"/>, <c>Hear</c> lasts until the loader forgets its screen.</summary>
    protected sealed override void KeepHeard(IListeners joined, Delegate listener)
    {
        // What is kept in _heard outlasts KillController; ClearInternalState is where it is
        // forgotten.
        if (IsBeingEnabled)
            base.KeepHeard(joined, listener);
        else
            _heard.Keep(joined, listener);
    }

    /// <summary>Makes a context when nobody gave one.</summary>
    protected virtual void InitializeContext()
    {
    }

    protected virtual void OnCanvasControllerSpawned()
    {
    }

    void StartLoad()
    {
        if (_currentState != InternalState.NotLoaded)
            return;

        _currentState = InternalState.Loading;
        _hasFailLoad = false;
        if (_resource.IsEmpty)
        {
            Debug.LogError("LoadAndShowUI: Cannot Show - No Resource Specified", this);
            return;
        }

        _resource.WillReleaseResourceEvent += OnReleaseResourceEvent;
        // The tracker goes along with the request and is held until LetGo destroys it together
        // with its assets.
        _loaderReference = AssetBundleResource.CreateTrackerObject();
        _loaderReference.Name = SceneObject.Name;
        _loadingRoutine = _resource.GetLoadedResource<SceneObject>(this, OnAsyncUILoaded, null, _loaderReference);
    }

    void OnAsyncUILoaded(SceneObject template)
    {
        _prefabTemplate = template;
        if (_context is null)
            InitializeContext();

        // Has to come before Show, which answers Loading with an error and does nothing.
        _currentState = InternalState.Loaded;
        if (_currentShowAfterLoad || _preInstantiate)
            Show(_currentShowInstantAfterLoad);
        // A load without a show has no screen, so DidLoadCanvas is left out then, while
        // DidLoadScreen is raised either way.
        if (_controller != null)
            DidLoadCanvas.RaiseBy(listener => listener(_controller));
        DidLoadScreen.RaiseBy(listener => listener(this));
        _currentShowInstantAfterLoad = false;
        _loadingRoutine = null;
    }

    void OnDidFailLoad(AssetBundleResource resource, string error)
    {
        // Back in NotLoaded, the loader can try again; HasFailedLoad stays true until StartLoad
        // begins the next load.
        _hasFailLoad = true;
        (_currentState, _preInstantiate) = (InternalState.NotLoaded, false);
        _loadingRoutine = null;
        // A load that was only meant to be ready ahead fails without bothering the player.
        if (_currentShowAfterLoad)
            TellPlayer();
    }

    /// <summary>Somebody waits for the screen. Only the box that says so can't say it of itself.</summary>
    void TellPlayer()
    {
        // Initialized is asked first because Popups reaches for the manager's instance.
        if (UIManager.Initialized && Popups.TransientBoxPopup != this)
            Popups.ShowTransientBox(LanguageLoader.ContentRequestFailureStatusKey, LanguageLoader.ContentStatusCategory);
    }

    bool Spawn(int entryPoint, bool showInstantly)
    {
        if (_resource.LoadedResource is not SceneObject template)
        {
            Debug.LogError($"Incoherent Load and show (No LoadedResource on Show) name: {_resource.ResourcePath} guid:{_resource.Guid}", this);
            _currentState = InternalState.NotLoaded;
            return false;
        }

        if (_preInstantiate)
        {
            _preInstantiate = false;
            _controller = ScreenManager.PreInstantiate(template, _priority, UIFrame);
            // Replaces the Showing that Show has set. The next Show then passes its check and
            // finds _controller, so it doesn't spawn again.
            _currentState = InternalState.Hidden;
        }
        else
        {
            _controller = ScreenManager.Show(template, _context, _priority, showInstantly, entryPoint, UIFrame);
        }

        if (_controller == null)
        {
            Debug.LogError($"LoadAndShowUI: Cannot spawn resource {_resource.ResourcePath}({_resource.Guid}) from {SceneObject.Name}", this);
            return false;
        }

        Adopt(_controller);
        OnCanvasControllerSpawned();
        // Whoever was given the context may have led on to another section at once.
        if (_currentState == InternalState.Hiding)
            _controller.Hide();
        return true;
    }

    void Adopt(CanvasController controller)
    {
        if (_overrideSorting)
            ScreenManager.OverrideSortingOrder(controller, _sortingOrder);
        // LetGo has to take off each handler joined here, or a screen that was let go would still
        // change the state.
        controller.DidShowEvent += OnDidShow;
        controller.AboutToHideEvent += OnAboutToHide;
        controller.DidHideEvent += OnDidHide;
        ScreenManager.AboutToDestroyCanvasEvent += OnAboutToDestroyCanvas;
    }

    void OnDidShow(IVisibilityHandler screen, object? context) => _currentState = InternalState.Shown;
    /// <summary>
    /// Also hears hides that didn't start in this loader, such as the screen's own DoHide.
    /// </summary>
    void OnAboutToHide(IVisibilityHandler screen, object? context) => _currentState = InternalState.Hiding;

    void OnDidHide(IVisibilityHandler screen, object? context)
    {
        // Set before listeners are told: one that shows the screen again moves the state to
        // Showing, which a later assignment would overwrite.
        _currentState = InternalState.Hidden;
        OnHidden.RaiseBy(listener => listener((CanvasController)screen));
    }

    void OnAboutToDestroyCanvas(CanvasController screen)
    {
        // The event is ScreenManager's and can concern another loader's screen, hence the
        // comparison.
        if (screen == _controller)
            LetGo();
    }

    /// <summary>Lets go of the screen and its assets. The template may stay loaded.</summary>
    void LetGo()
    {
        if (_controller != null)
        {
            _controller.DidShowEvent -= OnDidShow;
            _controller.AboutToHideEvent -= OnAboutToHide;
            _controller.DidHideEvent -= OnDidHide;
        }

        if (_loaderReference != null)
            _loaderReference.DestroyWithAssets();
        (_controller, _loaderReference) = (null, null);
        // Decides what the next LoadAndShow does: from Loaded it spawns a new screen at once, from
        // NotLoaded it may have to load again.
        _currentState = _resource is { IsLoaded: true } ? InternalState.Loaded : InternalState.NotLoaded;
        ScreenManager.AboutToDestroyCanvasEvent -= OnAboutToDestroyCanvas;
    }

    void OnReleaseResourceEvent(AssetBundleResource resource)
    {
        // Comes before the state is set, as LetGo may still find the resource loaded and choose
        // Loaded, although the template is about to go.
        KillController();
        (_currentState, _preInstantiate) = (InternalState.NotLoaded, false);
        _prefabTemplate = null;
        // A load still running would otherwise call OnAsyncUILoaded later and bring the state back
        // to Loaded.
        if (_loadingRoutine != null)
            StopRoutine(_loadingRoutine);
        _loadingRoutine = null;
    }
}
