using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.HUD;

/// <summary>What of the HUD a section wants, and how its panels begin there.</summary>
public class HUDSettings : SettingsAsset
{
    [Stored] HUDElementsMask _visibleElements;
    [Stored] HUDPanelsState _hudPanelState = HUDPanelsState.IgnoreAll;

    public void SetState()
    {
        if (Hub.HudManager == null)
            return;

        Hub.HudManager.SetPanelsState(_hudPanelState);
        Hub.HudManager.SetElementsState(_visibleElements);
    }
}
