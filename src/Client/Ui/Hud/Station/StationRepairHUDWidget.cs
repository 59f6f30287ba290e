namespace Vantro.Orvex.HUD;

/// <summary>A button that opens the repair of a station: the player's own, or the alliance's.</summary>
public class StationRepairHUDWidget : Behaviour
{
    [Stored] Button _button;
    [Stored] SceneObject _repairDialog;
    [Stored] EntityType _entityType = EntityType.Player;

    protected override void OnCreated() => _button.Clicked.Add(() => ScreenManager.Show(_repairDialog, _entityType, UIPriority.Dialog, false, 0, UIFrame.Main));
}
