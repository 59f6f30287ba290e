namespace Vantro.Orvex.HUD;

/// <summary>What of the HUD a section wants, and how its panels begin there.</summary>
public class HUDSettings : SettingsAsset
{
    [Stored] HUDElementsMask _visibleElements;
    [Stored] HUDPanelsState _hudPanelState = HUDPanelsState.IgnoreAll;

    static HUDManager Hud => Hub.HudManager;

    public void SetState()
    {
        if (Hud == null)
            return;

        Hud.SetPanelsState(_hudPanelState);
        Hud.SetElementsState(_visibleElements);
    }
}
