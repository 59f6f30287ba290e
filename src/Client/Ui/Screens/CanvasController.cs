/*
 * Runs the showing and hiding of one screen, with an animator as the clock. Show and Hide write
 * the wanted state into _visibilityInfo, announce the change and trigger the animator.
 * OnLateUpdate then reads the animator back into _state, and EvaluateTransitions announces the end
 * once state and target agree. Redraws asked for meanwhile are gathered in m_refresh and done
 * after that reading. The bound context goes out with the four visibility events, so it has to be
 * bound before Show if listeners to AboutToShowEvent are to get it.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

/// <summary>
/// The root of every screen. It shows and hides the screen through its animator, carries the screen's context to the
/// view controllers below, and redraws the widgets once a frame when somebody asked for it.
/// </summary>
public class CanvasController : Behaviour, IRefreshHandler, IVisibilityHandler, IBaseVisibilityHandler, IDataContextReceiver, IFocusHandler
{
    /// <summary>How long lists still fill and panels still open, which the player needn't see.</summary>
    const int FramesToSettle = 5;

    [Stored(Optional = true)] SceneObject? m_firstSelected;
    [Stored] bool m_exclusiveInput;
    /// <summary>
    /// Hide reads this for a screen whose object is switched off already: with true it goes on to
    /// Destroy, with false it returns without an event.
    /// </summary>
    [Stored] bool m_destroyOnHidden = true;
    [Stored] bool m_ignoreSafeArea;

    /// <summary>Parts that cover the whole display, also where the rest keeps away from its edges.</summary>
    [Stored(Optional = true)] RectTransform[] _fullscreenNoSafeAreaTransforms = [];

    Canvas? m_canvas;
    [AllowNull] Animator _targetAnimator;
    IDataContextProvider? m_dataProvider;
    object? _context;
    int m_playerIndex;
    int m_entryPoint;
    int m_exitPoint;
    bool m_isInTransition;
    bool m_refresh;
    /// <summary>
    /// Show sets it to 5 and OnLateUpdate counts it down, calling Activity.Hasten each time.
    /// Another Show starts again at 5.
    /// </summary>
    int _unsettledFrames;
    /// <summary>
    /// Where the animator was when last read. The target in _visibilityInfo is where it is meant to
    /// go, and the two differ while an animation is under way.
    /// </summary>
    VisibilityState _state;
    VisibilityAnimatorInfo _visibilityInfo;

    // A hide met a record that is switched off; it is triggered in the next frame.
    bool _setupAnimatorParamenters;

    Action<IRefreshHandler>? _aboutToRefreshEventDelegates;
    Action<IRefreshHandler>? _didRefreshEventDelegates;

    public HubEvent<IVisibilityHandler, object?> AboutToShowEvent;
    public HubEvent<IVisibilityHandler, object?> DidShowEvent;
    public HubEvent<IVisibilityHandler, object?> AboutToHideEvent;
    public HubEvent<IVisibilityHandler, object?> DidHideEvent;

    /// <summary>
    /// These join the public fields, so Tell reaches a listener whether it came through the
    /// interface or the class.
    /// </summary>
    event Action<IVisibilityHandler, object?> IVisibilityHandler.AboutToShowEvent { add => AboutToShowEvent += value; remove => AboutToShowEvent -= value; }
    event Action<IVisibilityHandler, object?> IVisibilityHandler.DidShowEvent { add => DidShowEvent += value; remove => DidShowEvent -= value; }
    event Action<IVisibilityHandler, object?> IVisibilityHandler.AboutToHideEvent { add => AboutToHideEvent += value; remove => AboutToHideEvent -= value; }
    event Action<IVisibilityHandler, object?> IVisibilityHandler.DidHideEvent { add => DidHideEvent += value; remove => DidHideEvent -= value; }

    /// <summary>The context was bound or released.</summary>
    public HubEvent CanvasContextWasBoundEvent;

    public event Action<IRefreshHandler> AboutToRefreshEvent
    {
        // Taking the listener out before adding it keeps it from being listed twice: with A and B
        // there, adding A again gives B, A. Without a list, null minus the value is null and the
        // sum is the value alone.
        add => _aboutToRefreshEventDelegates = _aboutToRefreshEventDelegates - value + value;
        remove => _aboutToRefreshEventDelegates -= value;
    }

    public event Action<IRefreshHandler> DidRefreshEvent
    {
        add => _didRefreshEventDelegates = _didRefreshEventDelegates - value + value;
        remove => _didRefreshEventDelegates -= value;
    }

    public VisibilityState VisibilityState => _state;
    public VisibilityState TargetState => _visibilityInfo.TargetState;
    /// <summary>
    /// Counts the opening animation as visible and the closing one as not, while InTransition is
    /// true in both.
    /// </summary>
    public bool Visible => _state is VisibilityState.Visible or VisibilityState.Show;
    public bool InTransition => m_isInTransition;
    public int EntryPoint => m_entryPoint;
    public int ExitPoint => m_exitPoint;
    public int PlayerIndex => m_playerIndex;
    public bool ExclusiveInput => m_exclusiveInput;
    public bool IgnoreSafeArea => m_ignoreSafeArea;
    public RectTransform[] FullscreenNoSafeAreaTransforms => _fullscreenNoSafeAreaTransforms;
    public Animator ScreenAnimator => _targetAnimator;
    public IDataContextProvider? DataProvider => m_dataProvider;
    public object? Context => _context;
    public string sortingLayerName => CachedCanvas == null ? "" : CachedCanvas.SortingLayer;
    public int sortingOrder => CachedCanvas == null ? 0 : CachedCanvas.SortingOrder;

    /// <summary>Hidden for good: the screen is destroyed then, not only switched off.</summary>
    public bool ShouldDestroyOnHide
    {
        get => m_destroyOnHidden;
        set => m_destroyOnHidden = value;
    }

    public SceneObject? FocusCandidate
    {
        get => m_firstSelected;
        set => m_firstSelected = value;
    }

    /// <summary>
    /// Null is possible in spite of the "!", when the object has no canvas of its own;
    /// sortingLayerName and sortingOrder check for that.
    /// </summary>
    public Canvas CachedCanvas => m_canvas != null ? m_canvas : m_canvas = GetComponent<Canvas>()!;

    /// <summary>Takes the screen off the display without hiding it.</summary>
    public bool ForceVisible
    {
        get => m_canvas != null && m_canvas.Enabled;
        set
        {
            // State, target and events stay untouched, so listeners don't hear of this as they
            // would of a hide.
            if (_targetAnimator != null)
                _targetAnimator.Enabled = value;
            if (m_canvas != null)
                m_canvas.Enabled = value;
        }
    }

    protected override void OnCreated()
    {
        m_canvas = GetComponentInChildren<Canvas>(true);
        if (m_canvas != null && ScreenManager.MainUICamera != null)
        {
            m_canvas.Camera = ScreenManager.MainUICamera;
            m_canvas.Mode = CanvasMode.Camera;
        }

        _targetAnimator = GetComponentInChildren<Animator>(true);
    }

    protected override void OnStarted()
    {
        // Show or Hide may have set a target before the start; a new record would lose it.
        if (_visibilityInfo.TargetState == VisibilityState.Unknown)
            _visibilityInfo = new VisibilityAnimatorInfo(_targetAnimator);
        if (_targetAnimator == null)
            Debug.LogError($"[CANVAS CONTROLLER] Animator configuration error: Missing Animator component on {SceneObject.Name}.", this);
    }

    protected override void OnEnabled()
    {
        _visibilityInfo.Rebind(_targetAnimator, true);
        EvaluateTransitions();
    }

    protected override void OnUpdate()
    {
        if (!_setupAnimatorParamenters)
            return;

        // The target is read now and not when the hide was put off, so what was asked for last
        // decides between the two triggers.
        _visibilityInfo.Rebind(_targetAnimator, true);
        _setupAnimatorParamenters = false;
        if (TargetState == VisibilityState.Visible)
            TriggerShow(_visibilityInfo.Instant);
        else if (TargetState == VisibilityState.Hidden)
            TriggerHide(false);
    }

    protected override void OnLateUpdate()
    {
        // Comes before the redraw, so a listener to DidShowEvent that asks for one still gets it
        // in this frame.
        if (_targetAnimator != null)
            EvaluateTransitions();

        if (m_refresh)
        {
            // Cleared before drawing: a widget that asks for another redraw while it is drawn gets
            // it in the next frame instead of losing it.
            m_refresh = false;
            RefreshAppearance(null);
        }

        if (_unsettledFrames > 0)
        {
            _unsettledFrames--;
            Activity.Hasten();
        }
    }

    public void Show() => Show(0, false);
    public void Show(int desiredEntryPoint) => Show(desiredEntryPoint, false);
    public void Show(bool instant) => Show(0, instant);

    public void Show(int desiredEntryPoint, bool instant)
    {
        // Target and entry point are set before anybody is told, so a listener that reads them
        // sees the new values. The object may still be switched off at that time.
        _visibilityInfo.TargetState = VisibilityState.Visible;
        m_entryPoint = desiredEntryPoint;
        Tell(AboutToShowEvent, "when its screen came");
        if (!IsActiveAndEnabled)
        {
            SceneObject.SetActive(true);
            _visibilityInfo.Rebind(_targetAnimator, true);
        }

        if (!_visibilityInfo.Enabled)
        {
            _visibilityInfo = new VisibilityAnimatorInfo(_targetAnimator);
            _visibilityInfo.Enabled = true;
        }

        TriggerShow(instant);
        // Needed even after a context was bound, as BindDataContext asks for no redraw while the
        // screen is switched off.
        m_refresh = true;
        _unsettledFrames = FramesToSettle;
    }

    public void Hide() => Hide(0, false);
    public void Hide(int desiredExitPoint) => Hide(desiredExitPoint, false);
    public void Hide(bool instant) => Hide(0, instant);

    public void Hide(int desiredExitPoint, bool instant)
    {
        _visibilityInfo.TargetState = VisibilityState.Hidden;
        m_exitPoint = desiredExitPoint;
        // A switched-off object gets no late update in which the end of an animation could be
        // noticed, so nothing is triggered here.
        if (!SceneObject.ActiveSelf)
        {
            if (ShouldDestroyOnHide)
                Destroy();
            return;
        }

        Tell(AboutToHideEvent, "when its screen went");
        // With a negative index there is no layer to wait for, and DidHideEvent follows at once
        // below.
        if (_visibilityInfo.LayerIndex >= 0)
        {
            if (!_visibilityInfo.Enabled)
            {
                _setupAnimatorParamenters = true;
                return;
            }

            // _state may date from the last late update, so it is read again before it decides.
            _visibilityInfo.EvaluateState(ref _state);
            if (_state != VisibilityState.Hidden)
            {
                TriggerHide(instant);
                return;
            }

            // The animator is hidden already, so no change would come for EvaluateTransitions to
            // report. The end is told below instead.
            _visibilityInfo.ForgetShow();
        }

        Tell(DidHideEvent, "when its screen had gone");
    }

    /// <summary>Called by controls of a template.</summary>
    public void DoHide() => Hide();

    /// <summary>Ends the screen without an animation. Whoever listens to <see cref="DidHideEvent"/> does the rest.</summary>
    public void Destroy()
    {
        // Set before the events, so that a listener who reads ShouldDestroyOnHide finds true.
        ShouldDestroyOnHide = true;
        if (_context != null)
            Tell(AboutToHideEvent, "when its screen went");
        Tell(DidHideEvent, "when its screen had gone");
    }

    public void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        // An equal context ends the call before the provider is stored, without event or redraw.
        // Null on top of null passes and raises the event again.
        if (_context != null && _context.Equals(dataContext))
            return;

        m_dataProvider = provider;
        _context = dataContext;
        // The range runs from 0 to 0, so an index of 2 becomes 0 as well. Without a player the
        // former index stays.
        if (dataContext is CanvasContext { Player: { } player } && player != null)
            m_playerIndex = Math.Clamp(player.Index, 0, 0);
        CanvasContextWasBoundEvent.Raise();
        // "|=" keeps a redraw that was asked for before, even if the screen is switched off now.
        m_refresh |= IsActiveAndEnabled;
    }

    /// <summary>
    /// Asks for no redraw, unlike a bind; listeners to the event have to react themselves.
    /// </summary>
    public void ReleaseDataContext()
    {
        m_dataProvider = null;
        _context = null;
        CanvasContextWasBoundEvent.Raise();
    }

    /// <summary>Redraws the whole screen at the end of the frame, however often it is asked for.</summary>
    public void RefreshAppearance() => m_refresh = true;

    /// <summary>Redraws a part of the screen at once.</summary>
    /// <param name="childToRefresh">Null for the whole screen.</param>
    public void RefreshAppearance(SceneObject? childToRefresh)
    {
        _aboutToRefreshEventDelegates?.Raise(this);
        var handlers = new List<IRefreshHandler>();
        (childToRefresh != null ? childToRefresh : SceneObject).GetComponentsInChildren(handlers, true);
        // The controller is a handler itself and has to be left out: its RefreshAppearance would
        // set m_refresh again and bring a redraw in every frame. A handler may also have been
        // destroyed by one drawn before it, hence the check for each.
        foreach (var handler in handlers)
            if (!ReferenceEquals(handler, this) && Alive.IsAlive(handler))
                OneByOne.Try(handler, "while it was drawn", static handler => handler.RefreshAppearance());
        _didRefreshEventDelegates?.Raise(this);
    }

    public bool ResetFocus()
    {
        // The first handler below that takes the focus ends the search. Without leaving itself
        // out, the method would call itself without end.
        foreach (var handler in GetComponentsInChildren<IFocusHandler>())
            if (!ReferenceEquals(handler, this) && handler.ResetFocus())
                return true;

        // The chosen element comes first, then this object if it can be selected. With neither the
        // result is false, and LeadKeys looks further.
        var target = m_firstSelected != null ? m_firstSelected : GetComponent<Selectable>() != null ? SceneObject : null;
        if (target != null)
            ScreenManager.SetFocus(m_playerIndex, target);
        return target != null;
    }

    /// <summary>Screen manager and HUD are among them: they have to hear of a screen whose own part fails, as nobody would get out of it otherwise.</summary>
    void Tell(in HubEvent<IVisibilityHandler, object?> news, string when) => OneByOne.Do(news.Present, when, listener => listener(this, _context));

    void TriggerShow(bool instant)
    {
        // The trigger takes no arguments, so entry point and instant have to be in the record
        // before it.
        _visibilityInfo.EntryPoint = m_entryPoint;
        _visibilityInfo.Instant = instant;
        _visibilityInfo.TriggerShow();
    }

    void TriggerHide(bool instant)
    {
        _visibilityInfo.ExitPoint = m_exitPoint;
        _visibilityInfo.Instant = instant;
        _visibilityInfo.TriggerHide();
    }

    void EvaluateTransitions()
    {
        if (!_visibilityInfo.EvaluateState(ref _state))
            return;

        m_isInTransition = _state is VisibilityState.Show or VisibilityState.Hide;
        // State and target must agree. If Show is called during a closing animation, the target is
        // Visible again, and reaching Hidden on the way isn't told as the end of a hide.
        if (_state == VisibilityState.Hidden && TargetState == VisibilityState.Hidden)
        {
            Tell(DidHideEvent, "when its screen had gone");
        }
        else if (_state == VisibilityState.Visible && TargetState == VisibilityState.Visible)
        {
            // The focus is set before listeners are told, so one that moves it has the last word.
            LeadKeys();
            Tell(DidShowEvent, "when its screen had come");
        }
    }

    /// <summary>Whoever comes back goes on where they were.</summary>
    void LeadKeys()
    {
        // What is seen at the station, and the edges of the screen, come and go by themselves.
        var comesByItself = Hub.Initialized && SectionSceneChangeController.IsStarbaseSection(Hub.SectionManager.CurrentSection) || GetComponent<HudVisibilityController>() != null;
        // Null stands for "don't lead the keys": such a screen still tries ResetFocus below, but
        // the event system isn't asked.
        var keys = comesByItself ? null : EventSystem.Current;
        // Three tries in order: back to where the keys were, then the screen's own choice, then
        // anywhere inside it. Each runs when the one before it failed.
        if ((keys == null || !keys.LeadKeysBackInto(Transform)) && !ResetFocus() && keys != null)
            keys.LeadKeysInto(Transform);
    }
}
