namespace Vantro.Orvex.HUD;

/// <summary>Says for a screen over the map or the station which elements of the HUD go well with it. The others make room for as long as it is shown.</summary>
public class HudStateController : Behaviour
{
    [Stored] HUDElementsMask _visibleElements;

    CanvasController? _canvasController;

    public HUDElementsMask VisibleElements => _visibleElements;
    static HUDManager Hud => Hub.HudManager;

    protected override void OnCreated()
    {
        _canvasController = GetComponentInParent<CanvasController>(true);
        if (_canvasController == null)
            Debug.LogError("HudStateController requires a CanvasController", this);
    }

    protected override void OnEnabled()
    {
        if (_canvasController == null)
            return;

        Hear(ref _canvasController.AboutToShowEvent, OnAboutToShow);
        Hear(ref _canvasController.AboutToHideEvent, OnAboutToHide);

        // A screen that was asleep is woken after it has told that it is about to show.
        if (_canvasController.TargetState == VisibilityState.Visible)
            OnAboutToShow(_canvasController, null);
    }

    protected override void OnDisabled()
    {
        if (_canvasController == null)
            return;

        OnAboutToHide(_canvasController, null);
    }

    void OnAboutToShow(IVisibilityHandler screen, object? context)
    {
        if (Hud != null)
            Hud.MakeRoomFor(this);
    }

    void OnAboutToHide(IVisibilityHandler screen, object? context)
    {
        if (Hud != null)
            Hud.TakeRoomBackFrom(this);
    }
}
