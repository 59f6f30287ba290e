namespace Vantro.Orvex.HUD;

public sealed class StationRepairViewControllerSample : ScreenSample
{
    public override object Make() => EntityType.Player;
}
