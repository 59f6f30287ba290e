namespace Vantro.Orvex.ShipManagement;

/// <summary>Asks for the next tier of a ship: what it brings, what it takes, now or in its time.</summary>
public class ShipActionViewController : ActionViewController<ShipUpgradeContext>
{
    [Stored] ShipTierUpWidget _shipTierUpWidget;

    protected override IActionData? GetTarget() => CanvasContext.CurrentShip;

    protected override void AboutToShow() => _shipTierUpWidget.Present(this, CanvasContext);

    protected override void AboutToHide() => _shipTierUpWidget.Drop();
}
