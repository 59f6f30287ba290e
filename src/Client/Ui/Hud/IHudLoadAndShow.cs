namespace Vantro.Orvex.HUD;

/// <summary>Opens one element of the HUD.</summary>
public interface IHudLoadAndShow : ILoadAndShowUI, ISceneComponent
{
    HUDElements Element { get; }

    /// <summary>Null until the screen is there.</summary>
    HudVisibilityController? PanelVisibilityController { get; }

    void SetToggleEnabled(bool enabled);
    void ClearInternalState();
}
