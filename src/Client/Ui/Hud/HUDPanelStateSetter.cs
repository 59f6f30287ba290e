namespace Vantro.Orvex.HUD;

/// <summary>A button, anywhere, that opens or closes the panel of a HUD element.</summary>
public class HUDPanelStateSetter : Behaviour
{
    [Stored] Button _button;
    [Stored] HUDElements _hudElement;
    [Stored] PanelState _desiredState;

    protected override void OnCreated() => _button.Clicked.Add(OnClicked);

    void OnClicked() => Hub.HudManager.SetPanelState(_hudElement, _desiredState);
}
