namespace Vantro.Orvex.HUD;

/// <summary>
/// On the root of an element's screen: shows and hides the screen, and the panel within it, as the <see cref="HUDManager"/> says, and
/// tells that what its buttons want.
/// </summary>
public class HudVisibilityController : Behaviour
{
    [Stored] HUDElements _hudElement;

    /// <summary>What may stay on the screen while this panel is open.</summary>
    [Stored] HUDElementsMask _visibleElements = HUDElementsMask.All;
    [Stored] CanvasController _canvasController;

    /// <summary>What the player sees of it while its panel is closed.</summary>
    [Stored(Optional = true)] RectTransform? _body;
    [Stored(Optional = true)] VisibilityController? _visibilityController;
    [Stored(Optional = true)] Button? _openButton;
    [Stored(Optional = true)] Button? _closeButton;

    /// <summary>Stands in place of the other two.</summary>
    [Stored(Optional = true)] Button? _panelSwitchButton;

    /// <summary>A tap elsewhere closes the panel.</summary>
    [Stored] OverridableBool _collapseOnTouch;

    public HubEvent<object?> AboutToShowPanelEvent;
    public HubEvent<object?> DidShowPanelEvent;
    public HubEvent<object?> AboutToHidePanelEvent;
    public HubEvent<object?> DidHidePanelEvent;

    public HUDElements Element => _hudElement;
    public RectTransform? Body => _body;
    public bool IsPanelOpen => _visibilityController != null && _visibilityController.IsShownOrShowing;
    static HUDManager Hud => Hub.HudManager;

    public bool CollapseOnTouch
    {
        get => _collapseOnTouch;
        set => _collapseOnTouch.TrySet(value);
    }

    protected override void OnStarted()
    {
        if (_visibilityController != null)
        {
            if (_panelSwitchButton != null)
            {
                _panelSwitchButton.Clicked.Add(Switch);
            }
            else if (_openButton != null && _closeButton != null)
            {
                _openButton.Clicked.Add(Open);
                _closeButton.Clicked.Add(Close);
            }

            _visibilityController.AboutToShowEvent += OnAboutToShow;
            _visibilityController.DidShowEvent += OnDidShow;
            _visibilityController.AboutToHideEvent += OnAboutToHide;
            _visibilityController.DidHideEvent += OnDidHide;
        }

        if (Hud != null)
            Hud.RegisterVisibilityController(_hudElement, this);
    }

    protected override void OnDestroyed()
    {
        if (Hud != null)
            Hud.UnregisterVisibilityController(_hudElement, this);
    }

    bool CloseOnBack()
    {
        if (!IsPanelOpen || TutorialManager.IsBlockingInput)
            return false;

        Hud.SetPanelState(_hudElement, PanelState.Collapsed);
        return true;
    }

    public void SetPanelState(PanelState state)
    {
        if (_visibilityController == null)
            return;

        if (state == PanelState.Collapsed)
            _visibilityController.Hide();
        else
            _visibilityController.Show((int)state);
    }

    /// <summary>A screen that is on its way to where the mask wants it isn't asked again.</summary>
    public void UpdateVisibilityFromMask(HUDElementsMask current, PanelState state)
    {
        if (_canvasController == null)
            return;

        var wanted = current.Contains(_hudElement);
        if (wanted && _canvasController.TargetState == VisibilityState.Hidden)
        {
            _canvasController.SceneObject.SetActive(true);
            _canvasController.Show();
            SetPanelState(state);
        }
        else if (!wanted && _canvasController.TargetState == VisibilityState.Visible)
        {
            _canvasController.Hide();
        }
    }

    /// <summary>What may be seen beside this panel.</summary>
    public HUDElementsMask GetVisibleMask(PanelState state) => state == PanelState.Collapsed ? HUDElementsMask.All : _visibleElements;

    void Open() => Hud.SetPanelState(_hudElement, PanelState.Open);

    void Close() => Hud.SetPanelState(_hudElement, PanelState.Collapsed);

    void Switch()
    {
        _panelSwitchButton.OrNull()?.ChangeMeaning();
        if (Hud.GetPanelState(_hudElement) == PanelState.Collapsed)
            Open();
        else
            Close();
        var name = _hudElement == HUDElements.PlayerProfile ? "QuickAccessBar" : _hudElement.ToString();
        if (_visibilityController != null)
            AnalyticsSystem.PostTap(name, _visibilityController.VisibilityState.ToString(), "VisibilityButton");
    }

    void OnAboutToShow(IVisibilityHandler panel, object? context)
    {
        // The list of work stays: what waits there to be collected is no menu that is in the way.
        if (_hudElement == HUDElements.FleetBar || _hudElement == HUDElements.PlayerProfile)
            ScreenManager.ClosingOnBack += CloseOnBack;
        AboutToShowPanelEvent.Raise(context);
    }

    void OnDidShow(IVisibilityHandler panel, object? context) => DidShowPanelEvent.Raise(context);
    void OnAboutToHide(IVisibilityHandler panel, object? context) => AboutToHidePanelEvent.Raise(context);
    void OnDidHide(IVisibilityHandler panel, object? context) => DidHidePanelEvent.Raise(context);
}
