namespace Vantro.Orvex.Loyalty;

public class HudLoyaltyViewControllerSample : ScreenSample
{
    public override object Make() => new HudLoyaltyContext();
}
