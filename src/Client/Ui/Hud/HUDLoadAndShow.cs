namespace Vantro.Orvex.HUD;

/// <summary>
/// Base of the loaders of HUD elements. A derived one makes its context in <see cref="LoadAndShowUI{T}.InitializeContext"/>, listens
/// there to what concerns it, and stops listening in <see cref="ClearInternalState"/> and <see cref="OnDestroyed"/>.
/// </summary>
public abstract class HUDLoadAndShow<T> : LoadAndShowUI<T>, IHudLoadAndShow
{
    [Stored] HUDElements _element;

    public HUDElements Element => _element;
    public virtual HudVisibilityController? PanelVisibilityController { get; protected set; }

    public virtual void SetToggleEnabled(bool enabled)
    {
    }

    protected override void OnCanvasControllerSpawned()
    {
        PanelVisibilityController = Controller.GetComponent<HudVisibilityController>();
        if (PanelVisibilityController != null && Hub.HudManager != null)
            Hub.HudManager.RegisterContext(PanelVisibilityController.Element, Controller.Context);
    }
}
