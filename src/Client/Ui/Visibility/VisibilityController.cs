using System;

namespace Vantro.Client.UI;

/// <summary>Shows and hides a panel of a screen, by code, by a button of its own, or along with the screen.</summary>
public class VisibilityController : Behaviour, IVisibilityHandler, IBaseVisibilityHandler
{
    /// <summary>Stands before the names in an animator with several such layers.</summary>
    [Stored] string _customId = "";
    [Stored(Optional = true)] Button? _openCloseButton;

    /// <summary>Shows "Selected" while the panel is open.</summary>
    [Stored(Optional = true)] Animator? _selectableElement;
    [Stored] VisibilityStatePair _setOnCanvasShow = new();
    [Stored] VisibilityStatePair _setOnCanvasHide = new();

    /// <summary>For what the player opens over a page: Escape closes it before the page, and whoever leaves the page leaves it closed.</summary>
    [Stored] bool _closesFirst;

    Animator? _animator;
    bool _isInTransition;
    VisibilityState _state;

    /// <summary>What was asked last. The animator begins it a frame later, or when the object is active again.</summary>
    VisibilityState _asked;
    VisibilityAnimatorInfo _visibilityInfo;
    SelectableAnimatorInfo _selectableInfo;
    RefreshableAnimatorInfo _refreshableInfo;
    CanvasController? _canvasController;
    int _refreshLastStateHash;

    /// <summary>Lets it show and hide again though it is there already.</summary>
    public bool Force;

    public HubEvent<IVisibilityHandler, object?> AboutToShowEvent;
    public HubEvent<IVisibilityHandler, object?> DidShowEvent;
    public HubEvent<IVisibilityHandler, object?> AboutToHideEvent;
    public HubEvent<IVisibilityHandler, object?> DidHideEvent;

    event Action<IVisibilityHandler, object?> IVisibilityHandler.AboutToShowEvent { add => AboutToShowEvent += value; remove => AboutToShowEvent -= value; }
    event Action<IVisibilityHandler, object?> IVisibilityHandler.DidShowEvent { add => DidShowEvent += value; remove => DidShowEvent -= value; }
    event Action<IVisibilityHandler, object?> IVisibilityHandler.AboutToHideEvent { add => AboutToHideEvent += value; remove => AboutToHideEvent -= value; }
    event Action<IVisibilityHandler, object?> IVisibilityHandler.DidHideEvent { add => DidHideEvent += value; remove => DidHideEvent -= value; }

    public VisibilityState VisibilityState => _state;
    public bool IsShownOrShowing => _state is VisibilityState.Show or VisibilityState.Visible;
    public bool IsInTransition => _isInTransition;
    public int EntryPoint => _visibilityInfo.EntryPoint;
    public int ExitPoint => _visibilityInfo.ExitPoint;
    public Button? OpenCloseButton => _openCloseButton;

    public float AnimationSpeedMultiplier
    {
        set => _visibilityInfo.ShowSpeed = _visibilityInfo.HideSpeed = value;
    }

    /// <summary>In seconds; 0 is at once.</summary>
    public float AnimationSpeedDuration
    {
        set => AnimationSpeedMultiplier = 1 / Math.Max(0, value);
    }

    protected override void OnCreated()
    {
        Force = false;
        _animator = GetComponent<Animator>();
        _visibilityInfo = new VisibilityAnimatorInfo(_animator, _customId);
        _selectableInfo = new SelectableAnimatorInfo(_selectableElement);
        _refreshableInfo = new RefreshableAnimatorInfo(_animator);
        if (_openCloseButton != null)
            _openCloseButton.Clicked.Add(OnOpenButtonPressed);
    }

    protected override void OnEnabled()
    {
        _visibilityInfo.Enabled = true;
        EvaluateTransitions();
    }

    protected override void OnStarted()
    {
        if (!_setOnCanvasShow.Enable && !_setOnCanvasHide.Enable && !_closesFirst)
            return;

        _canvasController = GetComponentInParent<CanvasController>(true);
        if (_canvasController == null)
        {
            Debug.LogError("Gameobject with VisiblityController is not living inside a CanvasController.", this);
            return;
        }

        if (_setOnCanvasShow.Enable)
            _canvasController.AboutToShowEvent += OnCanvasAboutToShow;
        if (_setOnCanvasHide.Enable)
            _canvasController.AboutToHideEvent += OnCanvasAboutToHide;
        if (_closesFirst)
            _canvasController.AboutToHideEvent += CloseWithPage;

        // A screen that is shown as soon as it is loaded has said so before.
        if (_canvasController.TargetState == VisibilityState.Visible)
            Apply(_setOnCanvasShow);
    }

    protected override void OnLateUpdate() => EvaluateTransitions();

    protected override void OnDisabled()
    {
        if (SceneObject.ActiveInHierarchy)
            _visibilityInfo.Enabled = true;
    }

    protected override void OnDestroyed()
    {
        if (_openCloseButton != null)
            _openCloseButton.Clicked.Remove(OnOpenButtonPressed);

        _visibilityInfo.Release();
    }

    public void Show() => Show(0, false);
    public void Show(bool instant) => Show(0, instant);
    public void Show(int entryPoint) => Show(entryPoint, false);

    public void Show(int entryPoint, bool instant)
    {
        if (IsShownOrShowing && _asked != VisibilityState.Hidden && entryPoint == EntryPoint && !Force)
            return;

        _asked = VisibilityState.Visible;
        _visibilityInfo.Instant = instant;
        _visibilityInfo.EntryPoint = entryPoint;
        AboutToShowEvent.Raise(this, null);
        _visibilityInfo.TriggerShow();
        _selectableInfo.Selected = true;
        if (_closesFirst)
            ScreenManager.ClosingOnBack += CloseOnBack;
        EvaluateTransitions();
    }

    public void Hide() => Hide(0, false);
    public void Hide(bool instant) => Hide(0, instant);
    public void Hide(int exitPoint) => Hide(exitPoint, false);

    public void Hide(int exitPoint, bool instant)
    {
        if (!Force && _asked != VisibilityState.Visible && _state is (VisibilityState.Hide or VisibilityState.Hidden))
            return;

        _asked = VisibilityState.Hidden;
        _visibilityInfo.Instant = instant;
        _visibilityInfo.ExitPoint = exitPoint;
        AboutToHideEvent.Raise(this, null);
        _visibilityInfo.TriggerHide();
        _selectableInfo.Selected = false;
        ScreenManager.ClosingOnBack -= CloseOnBack;
        EvaluateTransitions();
    }

    public void SwitchVisibility() => TrySwitchVisibility(false);

    public bool TrySwitchVisibility() => TrySwitchVisibility(false);

    /// <param name="allowTransitions">True leaves a panel alone that is on its way.</param>
    public bool TrySwitchVisibility(bool allowTransitions)
    {
        if (_state == VisibilityState.Unknown || allowTransitions && (_state is VisibilityState.Show or VisibilityState.Hide))
            return false;

        if (IsShownOrShowing)
            Hide();
        else
            Show();
        return true;
    }

    public void OnOpenButtonPressed()
    {
        _openCloseButton!.ChangeMeaning();
        TrySwitchVisibility(true);
    }

    /// <summary>Tells nobody, and leaves the animator as it is.</summary>
    public void OverrideState(VisibilityState state) => (_state, _asked) = (state, VisibilityState.Unknown);

    /// <summary>Plays the sign that the panel was redrawn.</summary>
    public void RefreshAppearance()
    {
        if (_refreshableInfo.Enabled)
            _refreshableInfo.TriggerRefresh(0);
    }

    void EvaluateTransitions()
    {
        if (_visibilityInfo.EvaluateState(ref _state))
        {
            _isInTransition = _state is VisibilityState.Show or VisibilityState.Hide;
            if (_state == VisibilityState.Hidden)
                DidHideEvent.Raise(this, null);
            else if (_state == VisibilityState.Visible)
                DidShowEvent.Raise(this, null);
        }

        var refresh = default(AnimatorStateInfo);
        if (_refreshableInfo.TryGetCurrentStateInfo(ref refresh) && refresh.NameHash != _refreshLastStateHash)
        {
            _refreshableInfo.Enabled = refresh.NameHash == RefreshableAnimatorInfo.PlayStateHash || refresh.TagHash == RefreshableAnimatorInfo.PlayStateHash;
            _refreshLastStateHash = refresh.NameHash;
        }
    }

    bool CloseOnBack()
    {
        Hide();
        return true;
    }

    /// <summary>At once: slowly, it would stop with the page, and end before the player's eyes next time.</summary>
    void CloseWithPage(IVisibilityHandler screen, object? context) => Hide(true);

    void OnCanvasAboutToShow(IVisibilityHandler screen, object? context) => Apply(_setOnCanvasShow);
    void OnCanvasAboutToHide(IVisibilityHandler screen, object? context) => Apply(_setOnCanvasHide);

    void Apply(VisibilityStatePair pair)
    {
        if (!pair.Enable || pair.State == VisibilityState.Unknown)
            return;

        if (pair.State is VisibilityState.Hide or VisibilityState.Hidden)
            Hide();
        else
            Show();
    }
}
